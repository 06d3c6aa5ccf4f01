/*
 * Declares a row of the quest list that combines a view with the shared quest controls. Setup
 * fills the row and may be called again with another quest, since the reward cells are refilled
 * each time. The public click methods are bound through `handlers`, so a new one must be added to
 * that list as well.
 */
#pragma once
#include "story/quests/quest_views.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

class UIQuestOrderRewardCell;

/// One row of the quest window.
class UIQuestListCell : public UIView, private QuestControls {
public:
    UIQuestListCell();
    void Setup(const Shared<QuestInfo>& info);

    void OnClickDetailsOpen();
    void OnClickChangeActiveButton();
    void OnClickClearButton();
    void OnClickDestroyButton();
    void OnClickStoryLinkButton();
    void OnClickExtendRewardButton();
    void OnClickLibraryDetail();

private:
    void OnAppear() override;
    // Runs on each update so that time-dependent parts keep up without another Setup.
    void OnUpdate() override { FollowTime(); }
    void ShowWhereToReport(const QuestInfo& info);

    Field<Ref<UISprite>> bannerSprite{"bannerSprite"}, speciesIcon{"speciesIcon"};
    Field<Ref<UILabel>> informationLabel{"informationLabel"}, untilNextLevelLabel{"untilNextLevelLabel"};
    Field<Ref<UILabel>> reporterName{"reporterName"}, reportLocationName{"reportLocationName"};
    Field<Ref<SceneObject>> bountyFilterGo{"bountyFilterGo"}, bountyReportFilterGo{"bountyReportFilterGo"},
        clearedObjectRoot{"clearedObjectRoot"}, extendRewardGo{"extendRewardGo"};
    Field<Ref<UITable>> rewardGrid{"rewardGrid"};
    // The template from which `rewards` makes its cells inside rewardGrid.
    Field<Template<UIQuestOrderRewardCell>> rewardCell{"rewardCell"};
    using Cell = UIQuestListCell;
    Handlers<&Cell::OnClickDetailsOpen, &Cell::OnClickChangeActiveButton, &Cell::OnClickClearButton,
        &Cell::OnClickDestroyButton, &Cell::OnClickStoryLinkButton, &Cell::OnClickExtendRewardButton,
        &Cell::OnClickLibraryDetail>
        handlers;
    // Holds the reward cells between calls of Setup, which refills them.
    CellList<UIQuestOrderRewardCell> rewards;
};

} // namespace yondel
