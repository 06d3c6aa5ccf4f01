/*
 * Declares the detail window of a quest and the marker that it repeats for each stage of the
 * quest's group. Setup supplies the quest, after which the buttons act on it and OnUpdate keeps
 * its time display going through QuestControls. The marker has no logic of its own: the window
 * works out its flags.
 */
#pragma once
#include "story/quests/quest_views.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

// A forward declaration is enough here; the .cpp includes the full type for filling the reward
// cells.
class UIQuestOrderRewardCell;

/// One stage of a quest that has several.
class UIQuestProgress : public YondelBehaviour {
public:
    // Finished stages lie before the current one, so isFinish and isCurrent exclude each other.
    // The last stage has isGoal, whatever its other flags.
    struct Stage {
        bool isFinish, isCurrent, isGoal;
    };
    void Setup(const Stage& stage);

private:
    Field<Ref<SceneObject>> finishSprite{"finishSprite"}, currentPosition{"currentPosition"}, goalSprite{"goalSprite"};
};

/// The details of an accepted quest.
class UIQuestDetailWindow : public FieldWindow, protected QuestControls {
public:
    // Defined in the .cpp, where the reward cell is a complete type.
    UIQuestDetailWindow();
    void Setup(const Shared<QuestInfo>& info);

    // Virtual, so that a derived window can replace the action. The handler below refers to it by
    // member pointer, which still calls the override.
    virtual void OnClickActiveButton();
    void OnClickClearButton();
    void OnClickCancel();
    void OnClickStoryLinkButton();
    void OnClickLibraryDetail();
    void OnClickExtendRewardButton();

protected:
    void OnAppear() override;

private:
    void OnUpdate() override { FollowTime(); }
    void SetupQuestProgress(const QuestData& quest);
    void SetQuestRewards(const QuestData& quest);

    Field<Ref<UILabel>> currentDescriptionLabel{"currentDescriptionLabel"};
    Field<Ref<UILabel>> baseQuestDescriptionHeaderLabel{"baseQuestDescriptionHeaderLabel"},
        baseQuestDescriptionLabel{"baseQuestDescriptionLabel"};
    Field<Ref<UITable>> progressGrid{"progressGrid"}, rewardsGrid{"rewardsGrid"};
    Field<Template<UIQuestProgress>> stageProgress{"stageProgress"};
    Field<Ref<UILabel>> currentCount{"currentCount"}, endCount{"endCount"}, progressLabel{"progressLabel"};
    Field<Ref<SceneObject>> rewardAreaGo{"rewardAreaGo"}, extendQuestRewardButton{"extendQuestRewardButton"};
    Field<Template<UIQuestOrderRewardCell>> rewardCell{"rewardCell"};
    using Window = UIQuestDetailWindow;
    Handlers<&Window::OnClickActiveButton, &Window::OnClickClearButton, &Window::OnClickCancel,
        &Window::OnClickStoryLinkButton, &Window::OnClickLibraryDetail, &Window::OnClickExtendRewardButton>
        handlers;
    CellList<UIQuestProgress> stages;
    CellList<UIQuestOrderRewardCell> rewards;
};

} // namespace yondel
