#pragma once
#include "masterdata/item_data.h"
#include "masterdata/records.h"

namespace yondel {

/// The menu that the player has in the field.
class UIFieldMenu {
public:
    /// There was no room for the gold of what should have been sold by itself. Nothing while there is no menu.
    static void CreateFailureAutoSellNotification();
    // Its rows with the newest lines of the chat; nothing while there is no menu.
    static void HideChatMessages();
    static void ClearChatMessages();
    /// As if the player had tapped its game-menu button, when its bar is closed.
    static void OpenClosedMenuBar();
    static void ClearQuestObjective();
    static void StartFieldSightNotification(const std::string& text);
    static void ResetFieldStasisMessage();
    static void SetQuestObjective(const std::string& text);
    // The player has gathered something, or could not.
    static void RegisterDungeonResult(const masterdata::StackItem& item, std::uint32_t count);
    static void PushMaterialNotification(const masterdata::StackItem& item, std::uint32_t count, std::uint32_t bonus);
    static void CreateFailureMaterialNotification();
    static void OnEnigmaCharacterNotAvailable();
};

} // namespace yondel
