/*
 * Shows how much of the block is explored and lets the player collect the reward for it. The panel
 * and the reward window both derive their state from CurrentReward instead of keeping a copy, and
 * both redraw when BlockManager reports a change. A claim is only sent from the window; its result
 * arrives through OnMapFogRewardUpdate.
 */
#include "menus/maps/expand/ui_map_fog_panel.h"

#include "field/map/block_manager.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "menus/maps/expand/fog_reward.h"
#include "modes/war_models.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// Without a BlockManager the result is None, which hides the reward on the panel and makes the
// window's button just close it.
FogReward CurrentReward()
{
    const auto& blocks = BlockManager::GetInstance();
    return blocks
               ? FogRewardOf(blocks->IsFogRewardExist(), blocks->IsReceivedFogReward, blocks->IsCanReceiveFogReward())
               : FogReward::None;
}

} // namespace

void UIMapFogPanel::OnAppear()
{
    if (const auto& blocks = BlockManager::GetInstance()) {
        Hear<&UIMapFogPanel::UpdateFogInfo>(blocks->OnMapFogSetup);
        Hear<&UIMapFogPanel::UpdateFogInfo>(blocks->OnMapFogUpdate);
        Hear<&UIMapFogPanel::UpdateFogInfo>(blocks->OnMapFogRewardUpdate);
    }
    // The events report only later changes, so the present state is drawn once here.
    UpdateFogInfo();
}

void UIMapFogPanel::UpdateFogInfo()
{
    const auto& blocks = BlockManager::GetInstance();
    // In a war the rate is hidden, although its text is still kept up to date.
    fogReleaseRaitoLabel->object.SetActive(blocks && !WarModel::Get().IsNowWarMode());
    if (blocks) SetTextKey(fogReleaseRaitoLabel, "DIC_UIMAP_RELEASE_RATE_FORMAT", blocks->GetMapFogReleaseRate());
    const FogReward reward = CurrentReward();
    fogRewardObject->SetActive(reward != FogReward::None);
    receivedFogRewardObject->SetActive(reward == FogReward::Received);
    unreceivedFogRewardObject->SetActive(reward != FogReward::Received);
    fogRewardNotificationControler->SetVisible(reward == FogReward::Receivable);
}

void UIMapFogPanel::OnClickFogReward() { WindowManager::PerformedToCreateAndWindow<&UIMapFogRewardWindow::Play>(); }

void UIMapFogRewardWindow::OnAppear()
{
    const auto& blocks = BlockManager::GetInstance();
    if (blocks) Hear<&UIMapFogRewardWindow::OnMapFogRewardUpdate>(blocks->OnMapFogRewardUpdate);
    const Row<BlockData> block = blocks ? blocks->CurrentRewardBlockData : nullptr;
    // Without a block the list is filled from an empty row and shows no items.
    ItemCellList.Fill(itemTable, itemCell, OrEmpty(block).fogRewardList,
        [](UISimpleGetItemCell& cell, const BlockData::RewardData& reward) {
            cell.Setup(reward.itemCode, reward.count);
        });
    UpdateReceiveInfo();
}

void UIMapFogRewardWindow::UpdateReceiveInfo()
{
    // Indexed by the value of FogReward, so the texts must keep the order of that enum, and a new
    // value needs a text at its position.
    constexpr const char* descriptions[] = {"DIC_UIMAP_FOG_REWARD_MSG_NONREWARD", "DIC_UIMAP_FOG_REWARD_MSG_RECEIVED",
        "DIC_UIMAP_FOG_REWARD_MSG_RECEIVE", "DIC_UIMAP_FOG_REWARD_MSG_UNOPENED"};
    // Each refresh allows a new request, so a claim that left the reward receivable can be
    // repeated.
    isSendRequested = false;
    const FogReward reward = CurrentReward();
    SetTextKey(descriptionLabel, descriptions[static_cast<int>(reward)]);
    SetTextKey(buttonLabel, reward == FogReward::Receivable ? "DIC_UIMAP_FOG_REWARD_RECEIVE_BUTTON_LABEL"
                                                            : "DIC_UIMAP_FOG_REWARD_CLOSE_BUTTON_LABEL");
}

void UIMapFogRewardWindow::OnClickConfirm()
{
    if (CurrentReward() != FogReward::Receivable) return Close();
    // The exchange returns the old flag: the first tap reads false and sends, a second one before
    // the next refresh reads true and doesn't. BlockManager exists at this point, since
    // CurrentReward returns Receivable only with one.
    if (!std::exchange(isSendRequested, true)) BlockManager::GetInstance()->SendMapFogRewardGet();
}

void UIMapFogRewardWindow::OnMapFogRewardUpdate()
{
    UpdateReceiveInfo();
    // The same event can report other states, so the notice appears only once the reward counts as
    // received.
    if (CurrentReward() == FogReward::Received) Tell("DIC_UIMAP_FOG_REWARD_RECEIVE_MSG");
}

} // namespace yondel
