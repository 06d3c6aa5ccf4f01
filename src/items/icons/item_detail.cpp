/*
 * Chooses the window that shows an item's details by the kind that DataUtility reads from the
 * item's code. OpenItemDetail either calls a window's own opener or goes through WindowManager
 * with a callback that fills the new window. Its result is false just for a character that the
 * library was asked for and didn't find, so a kind without a window still counts as handled.
 */
#include "items/icons/item_detail.h"

#include "items/libraries/character_library_manager.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "items/libraries/ui_equipment_library_detail_window.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/types.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/enums.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/window/window_manager.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"

namespace yondel {
namespace {

void OpenTitle(Row<TitleTableData> title)
{
    WindowManager::CreateAndOpen<UIQuestRewardDetailWindow>([title](auto& window) {
        if (!title) return;
        const bool isOwned = UserFlagModel::GetCategory(UserFlagKey::CategoryHonorTitle)
                                 .GetFlag(title->flagIndex, static_cast<std::uint32_t>(title->flagBitCount));
        // A title has no stock, so its user flag becomes a count of 1 or 0.
        window.Setup(title, isOwned ? 1 : 0, false);
    });
}

void OpenYondelPart(std::uint64_t code, std::uint32_t serial)
{
    // The code and serial are captured by value, so the callback doesn't depend on this function's
    // arguments.
    WindowManager::CreateAndOpen<UIYondelPartsExteriorInfo>([=](auto& window) {
        if (serial != 0)
            window.SetReinforce(serial, false);
        else
            window.Set(code, false);
    });
}

bool OpenCharacter(Row<CharacterData> character)
{
    const auto& library = CharacterLibraryManager::GetInstance();
    // Without a library the answer is true, as for a kind without a window; false is kept for a
    // failed search.
    if (!library) return true;
    // The search uses the code of the base character, not that of the item itself.
    const auto entry = library->FindCharacter(OrEmpty(character).baseCharacterCode);
    if (!entry) return false;
    UICharacterLibraryDetailWindow::Show(*entry);
    return true;
}

} // namespace

bool OpenItemDetail(const ItemOfInterest& asked)
{
    const IYondelItemData& item = asked.item;
    switch (DataUtility::ToCodeToken(item.Code)) {
    case enum_item_code_token::equipment:
        // Equipment without a row in the master data opens nothing, yet the result stays true.
        if (const auto equipment = ItemTableHelper::GetItem(item.Code))
            UIEquipmentLibraryDetailWindow::Open(*equipment);
        break;
    case enum_item_code_token::material:
    case enum_item_code_token::evolution:
    case enum_item_code_token::payment:
    case enum_item_code_token::rune:
    case enum_item_code_token::stack:
    case enum_item_code_token::anima2:
        UIMaterialLibraryDetailWindow::OpenByStackItemId(item.Code, asked.isAcquirable, true);
        break;
    case enum_item_code_token::title:
        OpenTitle(DatabaseAsset::GetInstance().GetTitleHonorData(item.Code));
        break;
    case enum_item_code_token::yondel_parts:
        OpenYondelPart(item.Code, asked.serial);
        break;
    case enum_item_code_token::character:
        return OpenCharacter(item.As<CharacterData>());
    case enum_item_code_token::anima:
        // The callback holds its own copy of the item, since `item` refers to the caller's data.
        WindowManager::CreateAndOpen<UIMaterialLibraryDetailWindow>(
            [item](auto& window) { window.SetupByAnimaData(item); });
        break;
    default:
        break;
    }
    return true;
}

} // namespace yondel
