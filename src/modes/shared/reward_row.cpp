/*
 * Resolves reward codes to items with counts, and shows items as a row of icons or in a window. A
 * pack's code leads through its draws to lists of items, while another code stands for itself.
 * RewardRow::Show keeps its icons between calls and fills them again, so it has to hide those that
 * a shorter list leaves over.
 */
#include "modes/shared/reward_row.h"

#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/pack_items.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

bool IsPack(std::uint64_t code) { return DataUtility::ToCodeToken(code) == enum_item_code_token::packitem; }

auto DrawsOf(std::uint64_t packCode) { return OrEmpty(LotteryTableHelper::GetLotteryData(packCode)).lotteryDrawList; }

RewardItems ItemsOf(std::uint32_t itemListCode)
{
    RewardItems items;
    for (const LotteryItemData& item : LotteryTableHelper::GetLotteryItemList(itemListCode))
        items.push_back({.code = item.itemCode, .count = item.itemCount});
    return items;
}

} // namespace

RewardItems Rewards::AllOf(std::uint64_t rewardCode)
{
    if (rewardCode == 0) return {};
    // A plain code carries no count, so it stands for one item.
    if (!IsPack(rewardCode)) return {{.code = rewardCode, .count = 1}};
    RewardItems items;
    // If the first draw has 2 of an item and the second has 5, the item comes once, with 7.
    for (const auto& [code, count] : PackItems(rewardCode)) items.push_back({.code = code, .count = count});
    return items;
}

RewardItems Rewards::FirstDrawOf(std::uint64_t rewardCode)
{
    // Other codes go through AllOf, so that 0 still gives no items.
    return IsPack(rewardCode) ? ItemsOf(OrEmpty(First(DrawsOf(rewardCode))).lotteryItemDataCode) : AllOf(rewardCode);
}

RewardItems Rewards::LastDrawOf(std::uint64_t rewardCode)
{
    // Adds nothing up: with draws of 2 and then 5 of an item, this gives 5.
    return IsPack(rewardCode) ? ItemsOf(OrEmpty(Last(DrawsOf(rewardCode))).lotteryItemDataCode) : AllOf(rewardCode);
}

RewardItems Rewards::Of(List<std::uint64_t> codes, List<std::uint32_t> counts)
{
    RewardItems items;
    // Stops at the shorter column, so 3 codes with 2 counts make 2 items.
    for (std::size_t i = 0; i < std::min(codes.size(), counts.size()); ++i)
        items.push_back({.code = codes[i], .count = counts[i]});
    return items;
}

void Rewards::Present(const RewardItems& items, std::string title, std::string description)
{
    UISimpleGetItemWindow::Items shown;
    for (const ItemCountData& item : items) shown.emplace_back(item.code, item.count);
    WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>(
        [=](UISimpleGetItemWindow& window) { window.Play(shown, title, description); });
}

void RewardRow::Show(const RewardItems& items)
{
    // Counts the icons filled so far rather than the position in `items`, so a skipped item leaves
    // no gap.
    std::size_t used = 0;
    for (const ItemCountData& reward : items) {
        const IYondelItemData item = ItemTableHelper::GetItemData(reward.code);
        if (!item) continue;
        // `used` is never above the number of icons, so adding one is enough.
        if (used == icons.size()) icons.emplace_back(&itemDataIcon.Make(&itemTable->transform));
        UIItemDataIcon& shown = *icons[used++];
        shown.object.SetActive(true);
        shown.ShowCollider(true);
        shown.Show(item, {.receiveCount = reward.count != 0 ? std::optional(reward.count) : std::nullopt});
        // Captures the item by value, as `items` belongs to the caller and may be gone when the
        // player taps. A count of 0 reaches the detail window as 1.
        shown.onClick.SetOnly(*this, [reward] {
            WindowManager::CreateAndOpen<&UIQuestRewardDetailWindow::Setup>(
                ItemTableHelper::GetItemData(reward.code), std::max(reward.count, 1u), false);
        });
    }
    // After a row of 9 items, a row of 1 hides eight icons, which a later call can use again.
    for (; used < icons.size(); ++used) UIUtility::SetActive(icons[used], false);
    itemTable->Reposition();
}

} // namespace yondel
