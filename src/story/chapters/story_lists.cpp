/*
 * Fills the cells of two list windows, one for episodes tied to the same synchronous flag and one
 * for a list of conditions. Each window passes its rows, a cell template and a setup function to
 * its CellList, and the cell then looks up its own texts and icons. The cells don't listen for
 * changes, so new progress shows only after another setup.
 */
#include "story/chapters/story_lists.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/chapters/story_conditions.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIStoryRestriction::UIStoryRestriction() = default;

void UIStoryRestriction::Setup(Row<CharacterStoryData> story)
{
    // The hero may be missing from the table. The icon is then cleared, so that a cell set up
    // again doesn't keep the previous picture.
    const auto hero = CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode);
    if (hero)
        characterIcon->Setup(hero);
    else
        characterIcon->Clear();
    storyTitleLabel->SetText(UITextAnalysis::Analysis(story->title));
}

UIStoryRestrictionDetailWindow::UIStoryRestrictionDetailWindow() = default;

void UIStoryRestrictionDetailWindow::OpenRestrictionWindow(const CharacterStoryData& episode)
{
    const auto stories =
        CharacterStoryTableHelper::GetSyncrousStory(episode.synchronousFlagIndex, episode.synchronousBitPosition);
    if (stories.empty()) return;
    WindowManager::CreateAndOpen<UIStoryRestrictionDetailWindow>([stories](UIStoryRestrictionDetailWindow& window) {
        window.cells.Fill(window.restrictionGrid, window.cellTemplate, stories, &UIStoryRestriction::Setup);
    });
}

UIStoryConditionCell::UIStoryConditionCell() = default;

void UIStoryConditionCell::SetUp(const CharacterStoryConditionData& data, bool achieved)
{
    UIUtility::SetActive(achievedStamp, achieved);
    title->SetText(StoryConditions::Title(data));
    description->SetText(StoryConditions::ListText(data));
    if (data.icon)
        icon->Set(*data.icon);
    else
        icon->Clear();
}

UIStoryConditionWindow::UIStoryConditionWindow() = default;

void UIStoryConditionWindow::SetUp(List<CharacterStoryConditionData> conditions, bool activeQuest)
{
    cells.Fill(
        table, baseCell, conditions, [=](UIStoryConditionCell& cell, const CharacterStoryConditionData& condition) {
            // With activeQuest false the status isn't even queried, so no cell gets a stamp, not
            // even for a condition that is met.
            cell.SetUp(condition, activeQuest && StoryConditions::GetAchievedStatus(condition));
        });
}

} // namespace yondel
