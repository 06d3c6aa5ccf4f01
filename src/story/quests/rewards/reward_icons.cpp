/*
 * Draws a reward's icon with a count and opens the item's details on a tap. The icon keeps the
 * item it was last given, because the tap comes later and carries no data. The reward cell turns
 * an item code into item data and leaves the drawing to the icon.
 */
#include "story/quests/rewards/reward_icons.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIQuestDetailIcon::UIQuestDetailIcon() = default;

void UIQuestDetailIcon::Setup(const IYondelItemData& data, std::uint32_t count, bool isReceive)
{
    // Stored before the check, so that an icon cleared for empty data also ignores taps.
    itemData = data;
    if (!data) return icon->Clear();
    icon->Show(data, isReceive ? ItemIconDetails{.receiveCount = count} : ItemIconDetails{.possessionCount = count});
}

void UIQuestDetailIcon::Set(std::uint64_t itemCode)
{
    itemData = ItemTableHelper::GetItemData(itemCode, true);
    if (itemData)
        icon->Show(itemData);
    else
        icon->Clear();
}

void UIQuestDetailIcon::OnClickRewardIcon()
{
    if (!itemData) return;
    // The possession count is looked up at the time of the tap, not taken from the count that
    // Setup displayed.
    WindowManager::CreateAndOpen<&UIQuestRewardDetailWindow::Setup>(
        itemData, ItemInventoryModel::Get().GetPossessionCount(itemData.Code), true);
}

void UIQuestOrderRewardCell::Setup(std::uint64_t itemCode, std::uint32_t count)
{
    // Some rewards contain a character's base code.
    const IYondelItemData item = ItemTableHelper::GetItemData(itemCode, true);
    // The call is qualified because the cell's own Setup overloads hide the one in the base class.
    UIQuestDetailIcon::Setup(
        item ? item : IYondelItemData(CharacterTableHelper::GetBaseCharacterData(itemCode)), count, true);
}

void UIQuestOrderRewardCell::Setup(const StackItemInventoryInfo& item) { Setup(item.ItemCode, item.Count); }

} // namespace yondel
