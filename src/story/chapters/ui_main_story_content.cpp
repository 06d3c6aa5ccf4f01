/*
 * Fills a row with one hero's episodes and shows the details, rewards, chest and quest of the
 * selected one. SetUp builds the cells and then selects an episode through OnClickStoryCell, the
 * same path that a click takes through the cell's callback. The selection is kept in
 * selectedStoryInfo, from which ShowQuest and the button handlers read, so it has to be stored
 * before they run. Cells and selection are matched by the Data of their episodes.
 */
#include "story/chapters/ui_main_story_content.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/chapters/story_conditions.h"
#include "story/chapters/ui_story_log_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/quest_views.h"
#include "story/quests/ui_quest_detail_window.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

/// The episode in progress; without one, the last episode if all are cleared, else the first.
const CharacterStoryInfo& ChosenAtFirst(const std::vector<CharacterStoryInfo>& stories)
{
    // Searched from the back: if episodes 2 and 4 of 5 are in progress, episode 4 is chosen.
    const auto playing = std::find_if(stories.rbegin(), stories.rend(), std::mem_fn(&CharacterStoryInfo::IsProgress));
    if (playing != stories.rend()) return *playing;
    // The list must not be empty, since both back() and front() need an element; SetUp checks this
    // before it calls.
    return std::ranges::all_of(stories, &CharacterStoryInfo::IsCleared) ? stories.back() : stories.front();
}

} // namespace

UIMainStoryCell::UIMainStoryCell() = default;

void UIMainStoryCell::SetUp(
    const CharacterData& hero, const CharacterStoryInfo& story, std::function<void()> cellCallback)
{
    CharacterStory = story;
    OnClickCell = std::move(cellCallback);
    const CharacterStoryData& episode = *story.Data;
    // An episode counts as reached while in progress and after it is cleared. One that is neither
    // gets the unknown mark, though its title is still shown.
    const bool isReached = story.IsProgress() || story.IsCleared();
    EnableCellFrame(false);
    SetLabelText(stageLabel, UITextAnalysis::Analysis(episode.title));
    SetActive(backGroundSprite, true);
    UIUtility::SetSprite(backGroundSprite, isReached ? std::string(episode.backGroundSprite) : "");
    SetActive(unknownMark, !isReached);
    SetActive(currentPoint, story.IsProgress());
    SetActive(clearObj, story.IsCleared());
    SetActive(restrictionSprite, episode.synchronousFlagIndex != 0 && episode.synchronousBitPosition != 0);
    SetActive(regulationSprite, HasRegulation(episode));
    SetActive(cutSceneSprite, episode.isCutscene);
    SetActive(joinCharacterIcon, episode.joinCharacter);
    if (episode.joinCharacter) joinCharacterIcon->SetupOnlyIcon(IYondelItemData(Row<CharacterData>(&hero)).Icon);
    treasureChest->SetUp(story);
}

UIMainStoryContent::UIMainStoryContent() = default;

void UIMainStoryContent::SetUp(Row<CharacterData> hero, const std::vector<CharacterStoryInfo>& stories)
{
    // Forget the old selection, or OnClickStoryCell would return early when the same episode is
    // chosen again and the refilled cells would be left without a frame.
    selectedStoryInfo = {};
    characterIcon->SetupOnlyIcon(IYondelItemData(hero).Icon);
    SetLabelText(characterName, std::string(hero->name));
    mainStoryCells.Fill(storyGrid, storyCellBase, stories, [&](UIMainStoryCell& cell, const CharacterStoryInfo& story) {
        // The callback holds its own copy of the story, so it stays valid after the caller's
        // vector is gone.
        cell.SetUp(*hero, story, [this, story] { OnClickStoryCell(story); });
    });
    if (!stories.empty()) OnClickStoryCell(ChosenAtFirst(stories));
}

void UIMainStoryContent::OnClickStoryCell(const CharacterStoryInfo& info)
{
    if (selectedStoryInfo.Data == info.Data) return;
    selectedStoryInfo = info;
    const CharacterStoryData& episode = *info.Data;
    for (const auto& cell : mainStoryCells) cell->EnableCellFrame(cell->CharacterStory.Data == info.Data);
    // The label is set before the read flag is sent, so an unread episode is still marked as new
    // on the click that reads it.
    SetLabelText(newLabel, info.IsAlreadyRead() ? "" : TextOf("DIC_CMN_NEW"));
    if (!info.IsAlreadyRead()) info.SendAlreadyReadFlag();
    SetLabelText(selectedStoryTitle, UITextAnalysis::Analysis(episode.title));
    conditionIcons.Fill(conditionTypeGrid, conditionIcon,
        CharacterStoryCondtionTableHelper::GetCharacterStoryCondtions(episode.characterStoryConditionCode),
        &UIStoryConditionIcon::SetUp);
    const auto items = StoryRewardStrip::RewardsOf(episode);
    SetActive(rewardWidget, !items.empty());
    rewards->Show(items);
    chest->SetUp(info);
    ShowQuest();
}

void UIMainStoryContent::ShowQuest()
{
    // Without a held quest the quest area is hidden and its labels keep their former texts.
    const auto quest = HeldStoryQuestOf(*selectedStoryInfo.Data, true);
    SetActive(questInfoGo, bool(quest));
    if (!quest) return;
    QuestControls::SetActiveButtonName(*quest, activeButtonLabel);
    SetLabelText(questName, QuestTexts::Name(*quest->QuestData));
    SetLabelText(bpLabel, QuestTexts::Difficulty(*quest->QuestData));
}

UIMainStoryCell* UIMainStoryContent::GetClearCell() const
{
    // Cells are searched in the order of the row. Whether a reward was received is asked of
    // StoryModel on each call, not remembered in the cell.
    for (const auto& cell : mainStoryCells)
        if (cell->CharacterStory.IsCleared() && !StoryModel::Get().IsReceivedReward(cell->CharacterStory.Data))
            return cell.Get();
    return nullptr;
}

void UIMainStoryContent::OnClickStoryButton() const { UIStoryLogWindow::OpenStoryLogWindow(selectedStoryInfo); }

void UIMainStoryContent::OnClickQuestDetail() const
{
    // Looked up again at the click, so the window isn't opened for a quest that was held when the
    // episode was selected but no longer is.
    if (const auto quest = HeldStoryQuestOf(*selectedStoryInfo.Data, true))
        WindowManager::CreateAndOpen<&UIQuestDetailWindow::Setup>(quest);
}

void UIMainStoryContent::OnClickActiveQuest() const
{
    if (const auto quest = HeldStoryQuestOf(*selectedStoryInfo.Data, true)) QuestModel::TakeUp(quest);
}

} // namespace yondel
