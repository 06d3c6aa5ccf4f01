/*
 * Lets the player pick a chat icon in the character library. Heroes and monsters lead to a second
 * window for the rarity, other entries are taken at once, and both ways end in Choose.
 */
#include "social/chat/settings/chat_icon_selecter.h"

#include "characters/pickers/ui_character_rarity_window.h"
#include "items/libraries/character_library_model.h"
#include "items/libraries/ui_character_library_window.h"
#include "social/chat/chat_log_model.h"
#include "ui/window/window_manager.h"

namespace yondel {

void ChatIconSelecter::Open(std::function<void()> onClose)
{
    WindowManager::CreateAndOpen<UICharacterLibraryWindow>([onClose](UICharacterLibraryWindow& library) {
        library.OnTapCell.SetOnly(library, &OnClickLibraryCell);
        library.ActionOnClose.SetOnly(library, [onClose](WindowBase& closed) {
            // The library's actions are removed before the caller is told, so they don't outlast
            // this choice.
            closed.ClearAction();
            onClose();
        });
        library.ToggleToHeroTab();
    });
}

void ChatIconSelecter::OnClickLibraryCell(const CharacterLibraryData& entry)
{
    if (!entry.IsHero() && !entry.IsMonster()) return Choose(entry.Data.Icon);
    // A monster without an opened rarity has nothing to choose from, so the tap is ignored and the
    // library stays open.
    if (entry.IsMonster() && !entry.HasAnyOpenedRarity) return;
    WindowManager::CreateAndOpen<UICharacterRarityWindow>([entry](UICharacterRarityWindow& rarities) {
        rarities.OnTapCell.SetOnly(rarities, [&rarities](const IconData& icon) {
            rarities.ClearAction();
            rarities.Close();
            Choose(icon);
        });
        rarities.Setup(entry, false);
    });
}

void ChatIconSelecter::Choose(const IconData& icon)
{
    // Closing the library also leads to the caller's `onClose`, by which time the new icon is set.
    ChatLogModel::GetChatLog().SetSelfIcon(icon);
    WindowManager::Close(WindowIndex::CharacterLibraryWindow);
}

} // namespace yondel
