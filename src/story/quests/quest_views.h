#pragma once
#include "core/common.h"
#include "story/quests/quest_info.h"
#include "ui/forward.h"

namespace yondel {

/// Mixin for cells and windows that show a quest's name and icon.
class QuestHeading {
protected:
    QuestHeading();
    void ShowHeading(const QuestData& quest);

    Field<Ref<UILabel>> difficultyLabel{"difficultyLabel"};

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, ownerNameLabel{"ownerNameLabel"},
        clearCategoryLabel{"clearCategoryLabel"};
    Field<Ref<UISprite>> categoryIconSprite{"categoryIconSprite"};
    Field<Ref<UIIcon>> characterIcon{"characterIcon"}; // the hero of a story
};

/// Also shows the progress of an accepted quest, and the buttons for it.
class QuestControls : public QuestHeading {
public:
    /// Sets the caption of the button that starts tracking a quest and leads the player to it.
    static void SetActiveButtonName(const QuestInfo& info, const Ref<UILabel>& label);
    static std::string GetAutoMoveButtonText(bool isAutoMove);

protected:
    QuestControls();
    void ShowQuest(const Shared<QuestInfo>& info, bool showsCount);
    // These parts of the display change over time. Without a quest these functions do nothing.
    void ShowButtons();
    void ShowLibraryButton();
    /// Call in each frame; the text is updated once per second.
    void FollowTime();
    /// `then` is called after the request has been sent.
    void AskToGiveUp(std::function<void()> then = {}) const;

    Shared<QuestInfo> questInfo;

private:
    void ShowTime();

    Field<Ref<UIButton>> activeButton{"activeButton"}, clearButton{"clearButton"}, cancelButton{"cancelButton"},
        storyLinkButton{"storyLinkButton"}, libraryDetailButton{"libraryDetailButton"};
    Field<Ref<SceneObject>> activeMark{"activeMark"}, achievementArea{"achievementArea"};
    Field<Ref<UILabel>> activeButtonLabel{"activeButtonLabel"}, limitTimeLabel{"limitTimeLabel"};
    Field<Ref<UILabel>> achievementCountLabel{"achievementCountLabel"},
        achievementMaxCountLabel{"achievementMaxCountLabel"};
    std::uint64_t shownSecond = 0;
};

/// How much the weekly count must still rise for the mission's next level; none at the last level.
std::optional<std::uint32_t> UntilNextWeeklyLevel(std::uint32_t questCode);

} // namespace yondel
