/*
 * Shows a list of reward steps and scrolls it to the one marked as the player's. RankBandTexts
 * makes steps out of bands of ranks, and RewardLadder::Show hands the steps to its cells, which
 * draw them.
 */
#include "modes/shared/reward_ladder.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

RewardStep RankBandTexts::Step(std::uint32_t first, std::uint32_t last, std::uint32_t ownRank, RewardItems items) const
{
    // With an own rank of 150, the band 146 to 150 is current and 151 to 155 isn't.
    return {.title = TextOf(first == last ? singleKey : rangeKey, first, last),
        .items = std::move(items),
        .isCurrent = ownRank != 0 && first <= ownRank && ownRank <= last};
}

void RewardLadderCell::Draw(const RewardStep& step)
{
    titleLabel->SetText(step.title);
    UIUtility::SetActive(pointIcon, step.pointItemCode != 0);
    if (step.pointItemCode != 0) pointIcon->Set(ItemTableHelper::GetItemData(step.pointItemCode).Icon);
    rewards->Show(step.items);
    UIUtility::SetActive(activeSymbol, step.isCurrent);
    UIUtility::SetActive(clearedSymbol, step.isCleared);
}

void RewardLadder::Show(std::vector<RewardStep> steps)
{
    const auto current = std::ranges::find_if(steps, &RewardStep::isCurrent);
    // Must be computed before the steps are moved into the list below. Without a current step it
    // is 0, and no scrolling is asked for.
    const int index = current == steps.end() ? 0 : static_cast<int>(current - steps.begin());
    cells.Fill(tableView, cellTemplate, std::move(steps), &RewardLadderCell::Draw);
    if (index > 0) tableView->FocusScrollPosition(scrollView.Get(), index);
}

} // namespace yondel
