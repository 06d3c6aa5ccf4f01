/*
 * Lists the achievements for defeating monsters and shows the details of a tapped one. Cells and
 * the detail window share a heading, which looks up the monster and the title from the
 * achievement's code. Opening the details of an achievement with an unclaimed reward requests it.
 * The reply arrives later through OnRcvReward, which refreshes the list and enables the button for
 * wearing the title.
 */
#include "story/bookshelf/ui_beat_guide_window.h"

#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "menus/achievements/achievement_model.h"
#include "menus/achievements/honor_titles.h"
#include "net/network_manager.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

using Status = AchievementModel::AchievementItemStatus;

const AchievementTable& RowOf(std::uint32_t code)
{
    // OrEmpty lets callers read fields without checking whether the code has a row.
    return OrEmpty(DatabaseAsset::GetInstance().GetAchievementData(code));
}
Status StatusOf(std::uint32_t code) { return AchievementModel::Get().ActiveStatus(code); }

// Only the first reward counts; 0 means that there is none.
std::uint64_t FirstRewardOf(std::uint32_t code)
{
    const auto rewards = QuestRewardTableHelper::GetRewards(RowOf(code).reward_code);
    return rewards.empty() ? 0 : rewards[0].itemCode;
}

} // namespace

BeatGuideHeading::BeatGuideHeading() = default;

void BeatGuideHeading::ShowHeading(std::uint32_t achievement)
{
    code = achievement;
    // The reward's item code is also the key of the title table, so a reward of another kind finds
    // no row.
    titleData = Find(Master().TitleTable, FirstRewardOf(code));
    // A missing title or monster has to clear its widgets, since the heading can be filled again
    // for another achievement.
    SetActive(rewardHonor, bool(titleData));
    if (titleData) rewardHonor->Show(titleData);
    const auto monster = MobTableHelper::GetMobData(static_cast<std::uint32_t>(RowOf(code).index_1));
    SetLabelText(beatGuideInfo, monster ? TextOf("DIC_BEAT_GUIDE_ACHIEVEMENT_TITLE_FORMAT", monster->name) : "");
    if (monster)
        mobIcon->SetupOnlyIcon(monster->Icon());
    else
        mobIcon->Clear();
}

UIBeatGuideScrollViewItem::UIBeatGuideScrollViewItem() = default;

void UIBeatGuideScrollViewItem::Initialize(std::uint32_t achievement)
{
    ShowHeading(achievement);
    const Status status = StatusOf(code);
    // An achievement with a waiting reward isn't covered by the filter; it gets the badge instead.
    SetActive(disableFilter, status != Status::Receipt && status != Status::UnReceipt);
    notificationBadgeController->SetVisible(status == Status::UnReceipt);
}

void UIBeatGuideScrollViewItem::OnClickDetail() const
{
    WindowManager::CreateAndOpen<&UIBeatGuideDetailWindow::Setup>(code);
}

UIBeatGuideWindow::UIBeatGuideWindow() = default;

void UIBeatGuideWindow::OnAppear()
{
    // A reward is claimed in the detail window, so the cells here learn of their new status only
    // through this event.
    Hear(AchievementModel::Get().OnRcvReward, [this] { items.Refresh(); });
}

void UIBeatGuideWindow::Setup()
{
    std::vector<std::uint32_t> codes;
    for (const auto& entity : AchievementModel::Get().GetEntity(AchievementModel::TabCategory::BeatGuide))
        codes.push_back(entity.Code);
    // Achievements with the same display_order keep the order in which the model lists them.
    std::ranges::stable_sort(codes, {}, [](std::uint32_t code) { return RowOf(code).display_order; });
    items.Fill(uiTable, scrollViewItemTemplate, std::move(codes), &UIBeatGuideScrollViewItem::Initialize);
}

UIBeatGuideDetailWindow::UIBeatGuideDetailWindow() = default;

void UIBeatGuideDetailWindow::OnAppear()
{
    // Setup only sends the request. The status changes with the reply, and the button has to
    // follow it then.
    Hear<&UIBeatGuideDetailWindow::UpdateSetHonorButtonState>(AchievementModel::Get().OnRcvReward);
}

void UIBeatGuideDetailWindow::Setup(std::uint32_t achievement)
{
    ShowHeading(achievement);
    SetLabelText(achievementDescriptionLabel, std::string(RowOf(code).description));
    // A code of 0 is caught here, as there is no item to describe.
    SetLabelText(titleDescriptionLabel,
        FirstRewardOf(code) != 0 ? std::string(ItemTableHelper::GetItemData(FirstRewardOf(code)).Description) : "");
    UpdateSetHonorButtonState();
    // A reward that was already received, or isn't earned yet, is not requested.
    if (StatusOf(code) != Status::UnReceipt) return;
    AchievementModel::Get().RequestReward(code);
    // The window holds the effect's handle, so that OnDisappear can release an effect that is
    // still playing.
    EffectRootController::CreateOneShotUIEffect({.id = EffectID::AchievementReceive}, effect.Expect());
}

void UIBeatGuideDetailWindow::UpdateSetHonorButtonState()
{
    setTitleButton->SetEnabled(StatusOf(code) == Status::Receipt);
}

void UIBeatGuideDetailWindow::OnClickSetHonor()
{
    // Without a title nothing is sent, but the window closes all the same. It doesn't wait for the
    // server's answer.
    if (titleData) Sender().Send(C2A_request_title_equip{.code = titleData->code});
    Close();
}

} // namespace yondel
