#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class RewardLadder;

/// The rewards for scores, with a mark at the next score that the player can reach.
class UILegendaryBossRewardWindow : public FieldWindow {
public:
    void InitializeOpen(std::uint32_t bossCode, std::uint32_t damagePoint, bool isAreaBoss);

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::DailyBossMenu}); }

    Field<Ref<UILabel>> rankLabel{"rankLabel"}, scoreLabel{"scoreLabel"};
    Field<Ref<SceneObject>> rankWidgetObject{"rankWidgetObject"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
};

} // namespace yondel
