#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A challenge's background, with a picture for each view.
class WorldChallengeBg : public YondelBehaviour {
public:
    void Show(std::size_t view);

private:
    Field<Ref<SceneObject>> objBgMine{"objBgMine"}, objBgWorld{"objBgWorld"}, objBgAllWorld{"objBgAllWorld"};
};

/// A reward on the track; it gets a stamp once the score has reached it.
class UIWorldChallengeCell : public YondelBehaviour {
public:
    void Setup(Row<WorldChallengeRewardData> newReward, bool stamped, const Color& color);
    void PlayEffect();
    void EndEffect() { ShowStamp(true); }
    void OnClickMine();
    /// Empty while the window plays its animation.
    std::function<void()> onTap;

private:
    void ShowStamp(bool stamped);
    void OnDisable() override { ShowStamp(false); }

    Field<Ref<UILabel>> labelCount{"labelCount"}, labelName{"labelName"}, labelScore{"labelScore"};
    Field<Ref<UIItemDataIcon>> iconItem{"iconItem"};
    Field<Ref<SceneObject>> objGaugeBack{"objGaugeBack"}, objStamp{"objStamp"};
    Field<Ref<UIWidget>> gaugeSprite{"gaugeSprite"};
    Handlers<&UIWorldChallengeCell::OnClickMine> handlers;
    Row<WorldChallengeRewardData> reward;
    EffectHandle stampEffect, gaugeEffect;
};

/// The scores of the player, their world and all worlds in a challenge. Progress since the last visit is animated.
class UIWorldChallengeWindow : public FieldWindow {
public:
    enum eViewType : std::size_t { mine, world, allworld };

    void Setup(std::uint32_t code);
    void OnClickViewButton(int view);
    void OnClickSkipButton();
    void OnClickScrollResetButton() { MoveScroll(rewardCountNow); }

private:
    void OnDisappear() override { Clear(); }
    void OnUpdate() override;
    void Clear();
    Routine Load();
    std::uint32_t RewardCodeOf(std::size_t view) const;
    void ChangeViewType(std::size_t view);
    Routine Present(bool countsUp, std::size_t stamped);
    void End();
    void ShowScore(std::uint64_t score);
    void MoveScroll(std::size_t count);

    Field<Ref<SceneObject>> rootPrefabObj{"rootPrefabObj"};
    Field<Ref<UITable>> scrollRootObj{"scrollRootObj"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UIWorldChallengeCell>> scrollPrefabObj{"scrollPrefabObj"};
    Field<Ref<UILabel>> labelScore{"labelScore"}, labelEndAt{"labelEndAt"};
    Field<std::vector<Ref<UIButton>>> viewButtons{"viewButtons"};
    Field<std::vector<Ref<SceneObject>>> viewFrames{"viewFrames"};
    Field<Ref<UIButton>> leftScrollResetButton{"leftScrollResetButton"},
        rightScrollResetButton{"rightScrollResetButton"}, skipButton{"skipButton"};
    Field<float> countUpTime{"countUpTime", 2}, stampTime{"stampTime", 2};
    Field<int> scrollViewMoveOffset{"scrollViewMoveOffset", 3}; // number of stamped cells that stay in sight
    using Self = UIWorldChallengeWindow;
    Handlers<&Self::OnClickViewButton, &Self::OnClickSkipButton, &Self::OnClickScrollResetButton> handlers;

    Row<WorldChallengeData> baseData;
    std::array<std::uint64_t, 3> scores{};
    std::uint64_t viewScore = 0;
    std::size_t rewardCountNow = 0;
    float restingX = 0; // x of the track when it shows the current score
    Ref<WorldChallengeBg> bgData;
    CellList<UIWorldChallengeCell> itemDatas;
    Running loading, presenting;
    EffectHandle clearEffect;
};

} // namespace yondel
