/*
 * Shows one warp point with the fog reward of its block, and handles claiming that reward and
 * warping there. The stored warp point id leads to the rest: the block's row, the reward's state
 * and the release rate are looked up from it again at each use. A claim goes out through the
 * BlockManager, and its answer comes back to a callback that redraws the reward before it tells
 * the result.
 */
#include "menus/maps/expand/ui_warp_point_info.h"

#include "boot/common_dialog_template.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/expand/fog_reward.h"
#include "menus/maps/warp/ui_favorite_warp_button.h"
#include "menus/maps/warp/warp_point_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

void ShowItems(UISimpleGetItemWindow::Items items, const char* detailKey)
{
    // The lambda copies the items, but of detailKey only the pointer, so pass a string that
    // outlives the window's creation, such as a literal.
    WindowManager::PerformedToCreateAndWindow<UISimpleGetItemWindow>([=](UISimpleGetItemWindow& window) {
        window.Play(items, TextOf("DIC_CMN_REWARD"), TextOf("DIC_UIMAP_FOG_REWARD_BUTTON_LABEL"), TextOf(detailKey));
    });
}

} // namespace

void UIWarpPointInfo::SetupWarpPointInfo(std::uint32_t warpPointId)
{
    areaMapSelectedWarpPoint = warpPointId;
    object.SetActive(true);
    warpPointNameLabel->SetText(std::string(OrEmpty(WarpPointTableHelper::Get(warpPointId)).name));
    favoriteButton->SetWarpPoint(warpPointId);
    ShowReward();
}

// Null if the warp point has no row, so callers use OrEmpty or rule that out first.
Row<BlockData> UIWarpPointInfo::SelectedBlockData() const
{
    const auto point = WarpPointTableHelper::Get(areaMapSelectedWarpPoint);
    return point ? BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(point->worldAreaCode, point->areaBlockId)
                 : nullptr;
}

FogReward UIWarpPointInfo::Reward() const
{
    const auto fog = BlockManager::GetBlockFogData(areaMapSelectedWarpPoint);
    return FogRewardOf(
        !OrEmpty(SelectedBlockData()).fogRewardList.empty(), fog.IsReceivedReward, fog.IsCanReceiveReward());
}

void UIWarpPointInfo::ShowReward()
{
    const FogReward reward = Reward();
    // Exactly one of the two labels below is active: the first for a reward still to be had, the
    // second for one received or none at all.
    const bool exists = reward != FogReward::None, isToCome = exists && reward != FogReward::Received;
    warpPointInfoRewardButton->SetEnabled(exists);
    warpPointInfoRewardLabel->object.SetActive(isToCome);
    warpPointInfoRewardUnRecievableLabel->object.SetActive(!isToCome);
    SetTextKey(warpPointInfoRewardUnRecievableLabel,
        exists ? "DIC_UIMAP_FOG_REWARD_RECEIVED_BUTTON_LABEL" : "DIC_UIMAP_FOG_REWARD_EMPTY_BUTTON_LABEL");
    warpPointInfoGotButtonFilterSprite->object.SetActive(reward != FogReward::Receivable);
    warpPointInfoRewardBadgeCtrl->SetVisible(reward == FogReward::Receivable);
    warpPointInfoGotButtonSprite->SetSpriteName(reward == FogReward::Received ? "story_iconbox2" : "story_iconbox1");
    const std::uint32_t rate = BlockManager::GetBlockFogData(areaMapSelectedWarpPoint).FogReleaseRate;
    SetTextKey(warpPointInfoReleaseRateLabel, "DIC_UIMAP_WARPINFO_RELEASE_RATIO", exists ? std::to_string(rate) : "-");
}

void UIWarpPointInfo::OnClickWarpPointInfoGetFogReward()
{
    const FogReward reward = Reward();
    const auto& blocks = BlockManager::GetInstance();
    if (reward == FogReward::None || !blocks) return;
    // Relies on FogRewardOf giving None for an empty reward list, which is also what a missing row
    // leads to.
    const BlockData& block = *SelectedBlockData();
    if (reward == FogReward::Receivable) {
        // Set before the request goes out, so that the answer finds its handler.
        blocks->onRecvGetRewardMapFog.SetOnly(*this, std::bind_front(&UIWarpPointInfo::OnRewardAnswer, this));
        return BlockManager::SendMapFogRewardGet(block.areaCode, block.blockId);
    }
    UISimpleGetItemWindow::Items items;
    for (const BlockData::RewardData& item : block.fogRewardList) items.emplace_back(item.itemCode, item.count);
    ShowItems(items,
        reward == FogReward::Received ? "DIC_UIMAP_FOG_REWARD_MSG_RECEIVED" : "DIC_UIMAP_FOG_REWARD_MSG_UNOPENED");
}

void UIWarpPointInfo::OnRewardAnswer(std::uint32_t result, const std::vector<stack_item_struct>& items,
    const std::vector<stack_item_struct>& itemsWithoutRoom)
{
    // Comes before the check of the result, so that the panel is redrawn after a refusal too.
    ShowReward();
    if (result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(result);
    UISimpleGetItemWindow::Items got;
    // Items without room are listed after the others, so the window shows both.
    for (const auto* list : {&items, &itemsWithoutRoom})
        for (const stack_item_struct& item : *list) got.emplace_back(item.itemcode, item.count);
    SoundManager::OneShotSE(Sound::SEID::GetYondelTalkAnima);
    ShowItems(got, "DIC_UIMAP_FOG_REWARD_RECEIVE_MSG");
}

void UIWarpPointInfo::OnClickWarpPointInfoWarp()
{
    const std::uint32_t id = areaMapSelectedWarpPoint;
    // An empty text means that nothing stands in the way.
    if (const std::string obstacle = WarpPointModel::IsValidWarpPoint(id); !obstacle.empty())
        return CommonDialogManager::Open_Ok(obstacle);
    // Captures the id, not the panel: the warp goes to the point selected at the click, even if
    // another is selected before the answer.
    WarpPointModel::ConfirmWarp([id](bool leaves) {
        if (!leaves || !FieldScene::GetInstance()) return;
        AutoMoveModel::Get().Clear(true);
        AutoMoveModel::Get().CancelHabitatAutoMove();
        FieldScene::GetInstance()->RequestWarp(id);
    });
}

} // namespace yondel
