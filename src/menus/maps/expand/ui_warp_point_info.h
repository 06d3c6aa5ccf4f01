/*
 * Keeps the selected warp point and derives the rest from it: both click handlers and the reward
 * display start from the stored id, so SetupWarpPointInfo has to run first.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"

namespace yondel {

class UIFavoriteWarpButton;
enum class FogReward;

/// On the map of a region: the warp point that the player has tapped, with the reward for exploring its block.
class UIWarpPointInfo final : public YondelBehaviour {
public:
    /// Shows the panel for this warp point.
    void SetupWarpPointInfo(std::uint32_t warpPointId);
    void OnClickWarpPointInfoGetFogReward();
    void OnClickWarpPointInfoWarp();

private:
    Row<BlockData> SelectedBlockData() const;
    // Worked out anew at each call, so a state that has changed meanwhile counts at the next
    // click.
    FogReward Reward() const;
    void ShowReward();
    // Answers the request sent by OnClickWarpPointInfoGetFogReward; items that found no room
    // arrive in a list of their own.
    void OnRewardAnswer(std::uint32_t result, const std::vector<stack_item_struct>& items,
        const std::vector<stack_item_struct>& itemsWithoutRoom);

    Field<Ref<UILabel>> warpPointNameLabel{"warpPointNameLabel"};
    Field<Ref<UILabel>> warpPointInfoReleaseRateLabel{"warpPointInfoReleaseRateLabel"};
    Field<Ref<UIButton>> warpPointInfoRewardButton{"warpPointInfoRewardButton"};
    Field<Ref<UILabel>> warpPointInfoRewardLabel{"warpPointInfoRewardLabel"},
        warpPointInfoRewardUnRecievableLabel{"warpPointInfoRewardUnRecievableLabel"};
    Field<Ref<UINotificationBadgeController>> warpPointInfoRewardBadgeCtrl{"warpPointInfoRewardBadgeCtrl"};
    // The filter is active in each state but Receivable, while the sprite's picture differs only
    // for Received.
    Field<Ref<UISprite>> warpPointInfoGotButtonSprite{"warpPointInfoGotButtonSprite"},
        warpPointInfoGotButtonFilterSprite{"warpPointInfoGotButtonFilterSprite"};
    Field<Ref<UIFavoriteWarpButton>> favoriteButton{"favoriteButton"};
    Handlers<&UIWarpPointInfo::OnClickWarpPointInfoGetFogReward, &UIWarpPointInfo::OnClickWarpPointInfoWarp> handlers;
    // 0 until SetupWarpPointInfo stores an id.
    std::uint32_t areaMapSelectedWarpPoint = 0;
};

} // namespace yondel
