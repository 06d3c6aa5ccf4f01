/*
 * Gathers the effects at work on the player, changed looks first and then boosts, and shows each
 * in a cell with a countdown. Setup takes the list once and fills the cells; a routine then lets
 * each cell work out its time anew every second. Expiry times are kept in whole seconds, so
 * millisecond values are divided by 1000 on the way in.
 */
#include "items/boosts/ui_show_using_item_window.h"

#include "core/game_time.h"
#include "core/ui_utility.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/structs.h"
#include "ui/widgets.h"

#include "engine/field_types.h"

#include <algorithm>

namespace yondel {
namespace {

// Gives at most one entry, since the first match wins: a super staff hides a plain one, and both
// hide a monster's looks. Only the plain staff carries an expiry time.
std::optional<UsingItemInfo> ChangedLooks(const SelfPlayerFieldData& player)
{
    if (player.IsInUseSuperChangeStaff()) return UsingItemInfo(TextOf("DIC_INVENTORY_COMMON_CHANGE_STAFF"));
    if (player.IsInUseChangeStaff())
        return UsingItemInfo(TextOf("DIC_INVENTORY_COMMON_CHANGE_STAFF"), player.GetChangeStaffExpiredTime());
    if (player.charaData && CharacterTableHelper::IsMonster(player.charaData->baseCharacterCode))
        return UsingItemInfo(TextOf("DIC_INVENTORY_COMMON_CHANGE_AVATER_ITEM"));
    return {};
}

bool IsEndless(const boost_struct& boost)
{
    const auto type = static_cast<StackBoostItem::Boost>(boost.type);
    // Relies on the order of the enumerators: one inserted between these two would count as
    // endless as well.
    return type >= StackBoostItem::Boost::ZumbrelBuffExp && type <= StackBoostItem::Boost::ZumbrelBuffBeastGet;
}

} // namespace

void UIShowUsingItemCell::SetUp(const UsingItemInfo& info)
{
    expiredSeconds = info.ExpiredSeconds;
    itemNameText->SetText(info.ItemName);
    UIUtility::SetActive(remainingTime, !info.isUnlimitedTime);
    UpdateRemainingTime();
}

void UIShowUsingItemCell::UpdateRemainingTime()
{
    // The subtraction is unsigned, so min stops it at zero: expiry 100 at time 130 gives 0 instead
    // of a huge number. Expiry 225 at time 100 gives 125, shown as 2 and 5.
    const std::uint64_t seconds = expiredSeconds - std::min(expiredSeconds, GameTime::Now().time / 1000);
    SetTextKey(remainingTime, "DIC_PLAYER_DETAIL_IS_USING_ITEM_REMAINING_TIME", seconds / 60, seconds % 60);
}

std::vector<UsingItemInfo> UIShowUsingItemWindow::GetUsingItemInfos()
{
    std::vector<UsingItemInfo> infos;
    const auto& field = FieldManager::GetInstance();
    if (!field) return infos;
    if (const auto looks = field->Self ? ChangedLooks(*field->Self) : std::nullopt) infos.push_back(*looks);
    for (const boost_struct& boost : field->SelfBoosts) {
        const auto row = StackedItemBoostTableHelper::GetStackBoostItem(boost.from_item_code);
        // A boost whose item has no row in the table has no text to show.
        if (!row) continue;
        const std::string name = TextOf("DIC_CHARACTER_MENU_CUSTOMER_USING_BOOST_ITEM_TEXT_COLOR", row->description);
        infos.push_back(IsEndless(boost) ? UsingItemInfo(name) : UsingItemInfo(name, boost.expired_at / 1000));
    }
    // False sorts before true, so limited effects come first, the soonest to end leading. Ties
    // keep the order of collection.
    std::ranges::stable_sort(
        infos, {}, [](const UsingItemInfo& info) { return std::pair(info.isUnlimitedTime, info.ExpiredSeconds); });
    return infos;
}

void UIShowUsingItemWindow::Setup()
{
    cells.Fill(itemCellGrid, itemCell, GetUsingItemInfos(), &UIShowUsingItemCell::SetUp);
    UIUtility::SetActive(unusingItemRoot, cells.size() == 0);
    // Setup may run again while the countdown is going; a second routine would only repeat its
    // work.
    if (cells.size() > 0 && countdown.Done()) countdown = StartRoutine(UpdateRemainingTime());
}

Routine UIShowUsingItemWindow::UpdateRemainingTime()
{
    for (;;) {
        co_await Seconds(1);
        for (const auto& cell : cells) cell->UpdateRemainingTime();
    }
}

} // namespace yondel
