/*
 * Shows the rewards for kinds of content as cells and lets the player claim them. SetUp requests
 * the list, the model's events fill the cells or open the result window, and a tap on a cell leads
 * either to a menu of that content or to a claim through the model.
 */
#include "menus/presents/contents_reward_windows.h"

#include "menus/campaigns/banner_errands.h"
#include "menus/presents/ui_present_box_window.h"
#include "protocol/quests.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"

namespace yondel {

using RewardType = ContentsRewardInfo::RewardType;
using RewardStatus = ContentsRewardInfo::RewardStatus;

void UIContentsRewardCell::SetUp(const ContentsRewardInfo& info)
{
    currentInfo = info;
    // Counting starts at 1, so the first picture belongs to RewardType(1), and at most one picture
    // is shown.
    for (int type = 1; const auto& picture : contentsTypePictures)
        UIUtility::SetActive(picture, RewardType(type++) == info.Type);
    const bool hasReward = info.Status == RewardStatus::HasReward;
    // Duel and Colosseum rewards aren't claimed here: OnTapButton opens their menus instead, so
    // the cell offers a check rather than a claim.
    const bool hasOwnMenu = info.Type == RewardType::Duel || info.Type == RewardType::Colosseum;
    UIUtility::SetActive(checkRewardContents, hasReward && hasOwnMenu);
    UIUtility::SetActive(claimRewardContents, hasReward && !hasOwnMenu);
    UIUtility::SetActive(hasRewardEffect, hasReward);
    UIUtility::SetActive(inactiveFilter, !hasReward);
    UIUtility::SetActive(rewardStatusLabel, !hasReward);
    // The text is set even while the label is hidden; with a reward waiting it isn't seen.
    SetTextKey(rewardStatusLabel,
        info.Status == RewardStatus::Joined ? "DIC_CONTENTS_REWARD_RECEIVED" : "DIC_CONTENTS_REWARD_NOTJOIN");
}

void UIContentsRewardCell::OnTapButton()
{
    switch (currentInfo.Type) {
    case RewardType::None:
        return;
    case RewardType::Duel:
        // If the duel menu doesn't open, this window stays, so the player isn't left without
        // either.
        if (!BannerErrands::OpenDuelMenu()) return;
        break;
    case RewardType::Colosseum:
        BannerErrands::OpenColosseumMenu();
        break;
    default:
        // The server decides whether there is a reward.
        return ContentsRewardModel::Get().RequestGetContentsReward(currentInfo.Type);
    }
    WindowManager::Close(WindowIndex::ContentsRewardWindow);
}

void UIContentsRewardWindow::SetUp()
{
    ContentsRewardModel::Get().RequestContentsRewardList();
    // Only shows that a reply is awaited; the cells are filled by the model's event, not by this
    // routine.
    StartRoutine(ShowWaitFor<A2C_response_contents_reward_list>());
}

void UIContentsRewardWindow::OnAppear()
{
    CoverMenus();
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::SwitchHomeButton}});
    ContentsRewardModel& model = ContentsRewardModel::Get();
    Hear(model.OnUpdateContentsReward, [this] {
        cells.Fill(rewardGrid, rewardCell, ContentsRewardModel::Get().RewardArray, &UIContentsRewardCell::SetUp);
    });
    // The received item is ignored, since the result window shows the same announcement for each
    // reward.
    Hear(model.OnRecieveGetContentsReward,
        [] { WindowManager::CreateAndOpen<&UIContentsRewardResultWindow::PlaySeasonReward>(); });
    Hear(model.OnRefused, [] { Tell("DIC_PRESENT_BOX_RECEIVED_NOTHING_MESSAGE"); });
}

void UIContentsRewardResultWindow::OnClickPresentBox()
{
    WindowManager::CreateAndOpen<&UIPresentBoxWindow::SetUp>();
    Close();
}

} // namespace yondel
