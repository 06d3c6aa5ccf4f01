/*
 * Declares the cells of a story row and the content that owns them. Each cell keeps its episode
 * and a callback; the content supplies the callback, so a click on a cell ends in the content's
 * OnClickStoryCell, which moves the frame to that cell and refreshes the details. SetUp must come
 * first, as it provides the cells and the selection that the buttons act on.
 */
#pragma once
#include "story/chapters/story_model.h"
#include "story/chapters/story_views.h"

namespace yondel {

/// One episode in the row of a hero's story.
class UIMainStoryCell : public YondelBehaviour {
public:
    UIMainStoryCell(); // defined where the classes of its widgets are complete
    void SetUp(const CharacterData& hero, const CharacterStoryInfo& story, std::function<void()> cellCallback);
    // SetUp turns the frame off; the content then turns it on for the cell whose episode is
    // selected.
    void EnableCellFrame(bool isEnabled) { UIUtility::SetActive(cellFrame, isEnabled); }
    UIButton* RewardButton() const { return treasureChest->RewardButton(); }
    void OnClickStory() { SafeInvoke(OnClickCell); }
    void OnClickRewardButton() const { treasureChest->OnClickRewardButton(); }

    // Replaced by each SetUp. The content reads it to find the selected cell and the first one
    // with a reward to claim.
    CharacterStoryInfo CharacterStory;

private:
    Field<Ref<UILabel>> stageLabel{"stageLabel"};
    Field<Ref<UISprite>> backGroundSprite{"backGroundSprite"};
    Field<Ref<SceneObject>> unknownMark{"unknownMark"}, clearObj{"clearObj"}, currentPoint{"currentPoint"},
        cellFrame{"cellFrame"};
    Field<Ref<SceneObject>> regulationSprite{"regulationSprite"}, restrictionSprite{"restrictionSprite"},
        cutSceneSprite{"cutSceneSprite"};
    Field<Ref<UIItemDataIcon>> joinCharacterIcon{"joinCharacterIcon"};
    Field<Ref<StoryChest>> treasureChest{"treasureChest"};
    Handlers<&UIMainStoryCell::OnClickStory> handlers;

    // Set by SetUp and run by OnClickStory.
    std::function<void()> OnClickCell;
};

/// A row of a hero's own episodes, with the details of the selected one below.
class UIMainStoryContent : public YondelBehaviour {
public:
    UIMainStoryContent(); // defined where the classes of its widgets are complete
    void SetUp(Row<CharacterData> hero, const std::vector<CharacterStoryInfo>& stories);
    /// The first episode with an unclaimed reward, or none.
    UIMainStoryCell* GetClearCell() const;

    void OnClickStoryButton() const;
    void OnClickQuestDetail() const;
    void OnClickActiveQuest() const;

private:
    // Returns without any change if the episode is already selected, so a repeated click neither
    // refills the details nor sends the read flag again.
    void OnClickStoryCell(const CharacterStoryInfo& info);
    // Reads selectedStoryInfo, so the selection must be stored before this is called.
    void ShowQuest();

    Field<Ref<UITable>> storyGrid{"storyGrid"}, conditionTypeGrid{"conditionTypeGrid"};
    Field<Template<UIMainStoryCell>> storyCellBase{"storyCellBase"};
    Field<Template<UIStoryConditionIcon>> conditionIcon{"conditionIcon"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UILabel>> characterName{"characterName"}, selectedStoryTitle{"selectedStoryTitle"}, newLabel{"newLabel"},
        questName{"questName"}, bpLabel{"bpLabel"}, activeButtonLabel{"activeButtonLabel"};
    Field<Ref<SceneObject>> rewardWidget{"rewardWidget"}, questInfoGo{"questInfoGo"};
    Field<Ref<StoryRewardStrip>> rewards{"rewards"};
    Field<Ref<StoryChest>> chest{"chest"};
    Handlers<&UIMainStoryContent::OnClickStoryButton, &UIMainStoryContent::OnClickQuestDetail,
        &UIMainStoryContent::OnClickActiveQuest>
        handlers;

    CellList<UIMainStoryCell> mainStoryCells;
    CellList<UIStoryConditionIcon> conditionIcons;
    // A copy of the selected episode's info. SetUp resets it before it fills the row, and the
    // three button handlers take their episode from it.
    CharacterStoryInfo selectedStoryInfo;
};

} // namespace yondel
