#pragma once
#include "modes/shared/reward_ladder.h"
#include "ui/layout/icon.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The rewards for wins, for the player's rank, and for the rank of the player's species.
class UIWarRewardWindow : public FieldWindow {
private:
    enum class Category { Group, Player, Species };
    void OnCreate() override;
    void OnAppear() override;
    static std::vector<RewardStep> StepsOf(Category category);

    Field<Ref<UILabel>> recordLabel{"recordLabel"}, rankingLabel{"rankingLabel"}, scoreLabel{"scoreLabel"},
        powerScoreLabel{"powerScoreLabel"}, powerRankingLabel{"powerRankingLabel"};
    Field<Ref<UIRaceIcon>> speciesIcon{"speciesIcon"};
    Field<Ref<UIToggle>> groupTab{"groupTab"}, playerTab{"playerTab"}, speciesTab{"speciesTab"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
    Tabs<Category> tabs;
};

} // namespace yondel
