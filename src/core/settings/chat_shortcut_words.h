#pragma once
#include <functional>
#include <string>
#include <vector>

namespace yondel {

/// The phrases that the player sends with one tap, by slot.
struct ChatShortcutWordSetting {
    struct Word {
        std::string Message;
        bool Active = false;
        void Fields(auto& f) { f("Message", Message), f("Active", Active); }
    };
    std::vector<Word> ShortcutWords;
    void Fields(auto& f) { f("ShortcutWords", ShortcutWords); }

    /// With the master data's first phrases; empty before they are loaded.
    ChatShortcutWordSetting();
    /// Fills the player's name and the like into first phrases that still wait for it. What the player wrote stays.
    void ExpandInitialMessages();
    /// Replaces the commands in a text. The UI sets it.
    static inline std::function<std::string(const std::string&)> expandText;
};

} // namespace yondel
