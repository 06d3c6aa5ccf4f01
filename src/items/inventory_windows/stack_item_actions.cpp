/*
 * Decides from a stacked item's master data, and for quest items also from the player's accepted
 * quests, what can be done with it. Using comes before merging: an item that can be used doesn't
 * count as mergeable even if it is convertible.
 */
#include "items/inventory_windows/stack_item_actions.h"

#include "masterdata/helpers/item_table_helper.h"
#include "protocol/enums.h"
#include "story/quests/quest_model.h"

namespace yondel {

bool StackItemActions::IsUsable(const StackItem& item)
{
    return item.category == StackItem::Category::Other && item.displayUseButtonToWarehouse;
}

bool StackItemActions::IsUseBlocked(const StackItem& item)
{
    return item.effectType == enum_stackeditem_effect_type::quest_order &&
           QuestModel::Get().IsQuestAccepted(static_cast<std::uint32_t>(item.effectParam));
}

bool StackItemActions::IsMergeable(const StackItem& item)
{
    return !IsUsable(item) && StackedItemConvertTableHelper::IsConvertableItem(item.groupId);
}

bool StackItemActions::MergesIntoEquipment(const StackItem& item)
{
    // Whether the item is mergeable at all isn't checked here.
    return !ItemTableHelper::GetItemByGroupId(StackedItemConvertTableHelper::GetOutgoingId(item.groupId)).empty();
}

} // namespace yondel
