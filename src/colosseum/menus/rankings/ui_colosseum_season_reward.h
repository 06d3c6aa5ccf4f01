#pragma once
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class EffectController;
class RankClassView;

/// Shows the player's result in a season that has ended, behind a curtain that opens.
class UIColosseumSeasonReward final : public WindowBase {
public:
    UIColosseumSeasonReward(); // defined where its widgets' classes are complete
    /// Does nothing while the animation for another season's result is running.
    void PlaySeasonReward(const new_colosseum_season_struct& seasonInfo);
    void OnClickClose();
    void OnClickPresentBox();
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    void OnDisappear() override;
    Routine Present(new_colosseum_season_struct seasonInfo);
    void Set(const new_colosseum_season_struct& seasonInfo);

    Field<Ref<UILabel>> highScoreLabel{"highScoreLabel"}, scoreLabel{"scoreLabel"}, orderLabel{"orderLabel"};
    Field<Ref<RankClassView>> rankClass{"rankClass"};
    Field<Ref<UITexture>> localizedClassTexture{"localizedClassTexture"};
    // Pictures of the rank classes, beginning with id 1.
    Field<std::vector<std::string>> colosseumRankSpriteNames{"colosseumRankSpriteNames"},
        duelRankSpriteNames{"duelRankSpriteNames"};
    Field<Ref<SceneObject>> resultPanel{"resultPanel"};
    Field<std::vector<Ref<SceneObject>>> buttonList{"buttonList"};
    Handlers<&UIColosseumSeasonReward::OnClickClose, &UIColosseumSeasonReward::OnClickPresentBox> handlers;
    BackKey<&UIColosseumSeasonReward::OnClickClose> backKey;

    Ref<EffectController> curtainEffect, messageEffect;
    Running seasonRewardProduction;
    bool coversScreen = false;
};

} // namespace yondel
