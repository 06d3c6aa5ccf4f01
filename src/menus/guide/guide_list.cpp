/*
 * Fills and refreshes the list of guide goals, one cell per goal, with badges for goals that can
 * be claimed or are new. The list hands each goal to its cell's SetUp, which draws the fixed parts
 * and leaves those that change to UpdateCellInfo. That method runs again on the model's update
 * event, so a claimed reward shows up without refilling the list.
 */
#include "menus/guide/guide_list.h"

#include "items/icons/ui_item_data_icon.h"
#include "menus/guide/ui_adventurer_guide_detail_window.h"
#include "ui/widgets.h"

namespace yondel {

void GuideMarks::Show(const AdventurerGuideModel::Goals& goals, First first)
{
    const bool isReady = std::ranges::any_of(goals, [](const auto& goal) { return goal->CanRewardRecived(); });
    const bool isNew = std::ranges::any_of(goals, [](const auto& goal) { return goal->IsShowNewBadge(); });
    // If both hold, `first` decides: Ready shows the ready badge and empties the text of the
    // other, New does the reverse. If only one holds, its badge shows whatever `first` is.
    readyBadge->SetVisible(isReady && (first == First::Ready || !isNew));
    newBadge->SetText(isNew && (first == First::New || !isReady) ? TextOf("DIC_CMN_NEW") : "");
}

void UIAdventurerGuideCell::OnAppear()
{
    Hear<&UIAdventurerGuideCell::UpdateCellInfo>(AdventurerGuideModel::Get().OnUpdateAdventurerInfo);
}

void UIAdventurerGuideCell::SetUp(const Shared<AdventurerGuideInfo>& info)
{
    goal = info;
    icon->Set(OrEmpty(goal->Data->icon));
    titleLabel->SetText(AdventurerGuideModel::GetShortTitleText(*goal->Data));
    const auto rewards = goal->GetRewardsData();
    if (rewards.empty())
        rewardIcon->Clear();
    else
        rewardIcon->Show(rewards.front()->itemCode);
    UpdateCellInfo();
}

void UIAdventurerGuideCell::UpdateCellInfo()
{
    // The handler is registered when the cell appears, whether or not SetUp has given it a goal
    // yet.
    if (!goal) return;
    UIUtility::SetActive(receivedSprite, goal->IsRewardRecived());
    marks->Show({goal}, GuideMarks::First::Ready);
}

void UIAdventurerGuideCell::OnClickCell()
{
    // Done before the branch, so a tap counts as a look whether it claims or opens the details.
    goal->SetAlreadyLookedFlag();
    if (goal->CanRewardRecived())
        AdventurerGuideModel::Get().RequestAdventurerGuideBounty(goal->Data->code);
    else
        UIAdventurerGuideDetailWindow::OpenAdventurerGuideDetailWindow(goal);
}

void UIAdventureGuideList::SetUp(AdventurerGuideModel::Goals sortedInfos)
{
    object.SetActive(true);
    cells.Fill(tableView, guideTableCellPrefab, std::move(sortedInfos), &UIAdventurerGuideCell::SetUp);
}

void UIAdventureGuideList::HideReceived()
{
    auto open = cells.Entries();
    std::erase_if(open, [](const auto& goal) { return goal->IsRewardRecived(); });
    SetUp(std::move(open));
}

void UIAdventureGuideList::UpdateAllReserveLookedInfoList()
{
    // The exchange empties the member before the loop, so a second call finds nothing to mark.
    for (const auto& goal : std::exchange(reserveLookedInfoList, {})) goal->SetAlreadyLookedFlag();
}

} // namespace yondel
