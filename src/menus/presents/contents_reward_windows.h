#pragma once
#include "menus/presents/contents_reward_model.h"
#include "menus/presents/reward_window.h"
#include "modes/shared/season_curtain.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// One kind of content, and whether its reward waits.
class UIContentsRewardCell : public YondelBehaviour {
public:
    void SetUp(const ContentsRewardInfo& info);
    void OnTapButton();

private:
    // One picture for each kind of content, starting with the duel.
    Field<std::vector<Ref<SceneObject>>> contentsTypePictures{"contentsTypePictures"};
    Field<Ref<SceneObject>> claimRewardContents{"claimRewardContents"}, checkRewardContents{"checkRewardContents"},
        hasRewardEffect{"hasRewardEffect"}, inactiveFilter{"inactiveFilter"};
    Field<Ref<UILabel>> rewardStatusLabel{"rewardStatusLabel"};
    Handlers<&UIContentsRewardCell::OnTapButton> handlers;
    ContentsRewardInfo currentInfo;
};

/// Lists the kinds of content whose seasons have rewards.
class UIContentsRewardWindow : public RewardListWindow {
public:
    void SetUp();

private:
    void OnAppear() override;

    Field<Ref<UITable>> rewardGrid{"rewardGrid"};
    Field<Template<UIContentsRewardCell>> rewardCell{"rewardCell"};
    CellList<UIContentsRewardCell> cells;
};

/// Announces, behind a curtain that opens, that a reward is in the present box.
class UIContentsRewardResultWindow : public FieldWindow {
public:
    void PlaySeasonReward() { StartRoutine(curtain.Play(&object, panel, buttonList)); }
    void OnClickPresentBox();

private:
    void OnDisappear() override { curtain.DeleteEffect(); }

    Field<Ref<SceneObject>> panel{"panel"}, buttonList{"buttonList"};
    Handlers<&UIContentsRewardResultWindow::OnClickPresentBox> handlers;
    SeasonCurtain curtain;
};

} // namespace yondel
