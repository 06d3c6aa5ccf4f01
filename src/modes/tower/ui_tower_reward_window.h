#pragma once
#include "modes/shared/reward_ladder.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The rewards for a tower's ranks at the end of the season, and for its floors.
class UITowerRewardWindow : public FieldWindow {
public:
    /// A `currentRank` of 0 means no rank. A tower that the player has cleared has no `currentFloor`.
    void SetUp(std::uint32_t towerCode, std::uint32_t currentRank, std::uint64_t currentScore,
        std::optional<std::uint32_t> currentFloor);

private:
    enum class RewardKind { Season, Floor };
    void OnCreate() override;

    Field<Ref<UILabel>> headLineLabel{"headLineLabel"}, currentScoreLabel{"currentScoreLabel"},
        currentRankLabel{"currentRankLabel"}, currentFloorLabel{"currentFloorLabel"};
    Field<Ref<SceneObject>> currentScoreRoot{"currentScoreRoot"};
    Field<Ref<UIToggle>> selectViewToggle{"selectViewToggle"}, floorViewToggle{"floorViewToggle"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
    Tabs<RewardKind> tabs;
    std::vector<RewardStep> seasonSteps, floorSteps;
};

} // namespace yondel
