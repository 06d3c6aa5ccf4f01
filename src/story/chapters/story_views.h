#pragma once
#include "masterdata/records.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

class CharacterStoryInfo;
class UIQuestOrderRewardCell;

/// An episode's reward chest: closed, ready or open. A tap requests the reward.
class StoryChest : public UIView {
public:
    /// Hidden if the episode has no reward.
    void SetUp(const CharacterStoryInfo& info);
    UIButton* RewardButton() const { return rewardButton.Get(); }
    void OnClickRewardButton() const;

private:
    void OnAppear() override;
    void Show(bool isReceived);

    Field<Ref<SceneObject>> openChest{"openChest"}, closeChest{"closeChest"};
    Field<Ref<UIButton>> rewardButton{"bountyChest"};
    Handlers<&StoryChest::OnClickRewardButton> handlers;

    std::uint64_t code = 0;
    bool isCleared = false;
};

/// A row of items.
class StoryRewardStrip : public YondelBehaviour {
public:
    using Items = std::vector<stack_item_struct>;

    StoryRewardStrip(); // defined where the classes of its widgets are complete
    static Items RewardsOf(const CharacterStoryData& episode);
    void Show(const Items& items);

private:
    Field<Ref<UITable>> rewardGrid{"rewardGrid"};
    Field<Template<UIQuestOrderRewardCell>> rewardCell{"rewardCell"};
    CellList<UIQuestOrderRewardCell> cells;
};

/// An icon for the type of a condition, highlighted when the condition is met.
class UIStoryConditionIcon : public YondelBehaviour {
public:
    UIStoryConditionIcon(); // defined where the classes of its widgets are complete
    void SetUp(const CharacterStoryConditionData& condition);

private:
    Field<Ref<UILabel>> kindLabel{"kindLabel"};
    Field<Ref<SceneObject>> achievedMark{"achievedMark"};
};

/// The text of one condition. If it requires another story, a link leads there.
class UIStoryCondition : public YondelBehaviour {
public:
    UIStoryCondition(); // defined where the classes of its widgets are complete
    /// Without data, shows that there is no condition. `close` is called when the player follows the link.
    void Setup(Row<CharacterStoryConditionData> data, std::function<void()> close);
    void OnClickStoryLinkButton() const;

private:
    Field<Ref<UILabel>> descriptionLabel{"descriptionLabel"}, conditionLabel{"conditionLabel"};
    Field<Ref<UIStoryConditionIcon>> conditionIcon{"conditionIcon"};
    Field<Ref<SceneObject>> storyLinkButton{"storyLinkButton"};
    Handlers<&UIStoryCondition::OnClickStoryLinkButton> handlers;

    Row<CharacterStoryConditionData> conditionData;
    std::function<void()> CloseAction;
};

/// The details of an episode: title, text, conditions and rewards.
class StoryDetails : public YondelBehaviour {
public:
    StoryDetails(); // defined where the classes of its widgets are complete
    /// `close` is called when the player follows a link to another story.
    void Show(const CharacterStoryData& episode, const std::function<void()>& close);

private:
    Field<Ref<UILabel>> storyTitle{"storyTitle"}, storyDescription{"storyDescription"};
    Field<Ref<UIScrollView>> contentsScroll{"contentsScroll"};
    Field<Ref<UITable>> conditionTable{"conditionTable"};
    Field<Template<UIStoryCondition>> storyCondition{"storyCondition"};
    Field<Ref<SceneObject>> rewardArea{"rewardArea"};
    Field<Ref<StoryRewardStrip>> rewards{"rewards"};
    CellList<UIStoryCondition> lines;
};

} // namespace yondel
