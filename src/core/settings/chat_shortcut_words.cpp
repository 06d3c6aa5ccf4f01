/*
 * Builds the player's phrase slots from the master data, then expands the commands in slots that
 * still hold the original phrase.
 */
#include "core/settings/chat_shortcut_words.h"

#include "core/settings/game_settings_helper.h"

namespace yondel {

ChatShortcutWordSetting::ChatShortcutWordSetting()
{
    if (!GameSettingsHelper::IsLoaded()) return;
    ShortcutWords.resize(std::min(GameSettingsHelper::ChatShortcutMaxCount.Value(), 1000u));
    for (std::size_t i = 0; i < ShortcutWords.size() && i < GameSettingsHelper::ChatShortcutInitialCount; ++i)
        ShortcutWords[i] = {GameSettingsHelper::ChatInitialShortcutMessage(static_cast<int>(i) + 1), true};
    ExpandInitialMessages();
}

void ChatShortcutWordSetting::ExpandInitialMessages()
{
    if (!expandText) return;
    for (std::size_t i = 0; i < ShortcutWords.size(); ++i) {
        std::string& message = ShortcutWords[i].Message;
        // Slots count from 0, phrases from 1: slot 2 is compared with phrase 3. A phrase that
        // expansion changed no longer matches, so a repeated call leaves it.
        if (!message.empty() && message == GameSettingsHelper::ChatInitialShortcutMessage(static_cast<int>(i) + 1))
            message = expandText(message);
    }
}

} // namespace yondel
