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

    /// Starts with the phrases of the master data; empty before they are loaded.
    ChatShortcutWordSetting();
    /// Replaces commands, such as that for the player's name, in phrases that still are those of the master data.
    /// Phrases that the player wrote stay.
    void ExpandInitialMessages();
    /// Replaces the commands in a text. The UI sets it.
    static inline std::function<std::string(const std::string&)> expandText;
};

} // namespace yondel
