#pragma once
#include "core/common.h"
#include "story/quests/quest_info.h"
#include "ui/forward.h"

namespace yondel {

/// Fields of a cell or window that says which quest it is about.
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

/// The same for a quest that the player has: how far it is, and what he can do with it.
class QuestControls : public QuestHeading {
public:
    /// What the button that takes a quest up says.
    static void SetActiveButtonName(const QuestInfo& info, const Ref<UILabel>& label);
    static std::string GetAutoMoveButtonText(bool isAutoMove);

protected:
    QuestControls();
    void ShowQuest(const Shared<QuestInfo>& info, bool showsCount);
    // These change by themselves. They do nothing without a quest.
    void ShowButtons();
    void ShowLibraryButton();
    /// In each frame; it writes once in a second.
    void FollowTime();
    /// `then` follows the request.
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

/// So much the week's count lacks for the mission's next level; none at the last.
std::optional<std::uint32_t> UntilNextWeeklyLevel(std::uint32_t questCode);

} // namespace yondel
