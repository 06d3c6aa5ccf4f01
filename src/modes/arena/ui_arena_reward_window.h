#pragma once
#include "modes/shared/reward_ladder.h"
#include "ui/window/field_window.h"

namespace yondel {

struct ArenaInfo;

/// The rewards for the scores of a season.
class UIArenaRewardWindow : public FieldWindow {
public:
    void Setup(const ArenaInfo& season);

private:
    void OnAppear() override;

    Field<Ref<UILabel>> rankLabel{"rankLabel"}, attackScoreLabel{"attackScoreLabel"},
        defenseScoreLabel{"defenseScoreLabel"}, totalScoreLabel{"totalScoreLabel"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
};

} // namespace yondel
