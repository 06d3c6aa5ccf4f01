/*
 * Shows an episode's details, conditions, rewards and chest, using the story model and
 * StoryConditions for the player's status. StoryDetails fills one UIStoryCondition per condition
 * and passes it the close callback, which runs when a link to another story is followed. A tap on
 * a chest only sends a request; the chest opens when the model announces the reward, so a refused
 * request leaves it unchanged.
 */
#include "story/chapters/story_views.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "story/chapters/story_conditions.h"
#include "story/chapters/story_model.h"
#include "story/chapters/ui_story_window.h"
#include "story/quests/rewards/reward_icons.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

void StoryChest::OnAppear()
{
    Hear(StoryModel::Get().OnReceiveCharacterStoryReward, [this](std::uint64_t rewarded, const auto&, const auto&) {
        if (rewarded == code) Show(true);
    });
}

void StoryChest::SetUp(const CharacterStoryInfo& info)
{
    // Show reads isCleared, so both fields are set before it is called. The code also tells this
    // chest which reward events are its own.
    code = info.Data->code;
    isCleared = info.IsCleared();
    object.SetActive(info.Data->storyRewardCode != 0);
    Show(StoryModel::Get().IsReceivedReward(info.Data));
}

// Exactly one of the three objects is active: the open chest once the reward is received, else the
// button if the episode is cleared, else the closed chest.
void StoryChest::Show(bool isReceived)
{
    SetActive(openChest, isReceived);
    SetActive(rewardButton, !isReceived && isCleared);
    SetActive(closeChest, !isReceived && !isCleared);
}

void StoryChest::OnClickRewardButton() const
{
    if (isCleared) StoryModel::SendStoryGetBounty(code);
}

StoryRewardStrip::StoryRewardStrip() = default;

StoryRewardStrip::Items StoryRewardStrip::RewardsOf(const CharacterStoryData& episode)
{
    Items items;
    for (const QuestRewardData& reward : QuestRewardTableHelper::GetRewards(episode.storyRewardCode))
        items.push_back({reward.itemCode, reward.count});
    return items;
}

void StoryRewardStrip::Show(const Items& items)
{
    cells.Fill(rewardGrid, rewardCell, items,
        [](UIQuestOrderRewardCell& cell, const auto& item) { cell.Setup(item.itemcode, item.count); });
}

UIStoryConditionIcon::UIStoryConditionIcon() = default;

void UIStoryConditionIcon::SetUp(const CharacterStoryConditionData& condition)
{
    SetLabelText(kindLabel, StoryConditions::Title(condition));
    SetActive(achievedMark, StoryConditions::GetAchievedStatus(condition));
}

UIStoryCondition::UIStoryCondition() = default;

void UIStoryCondition::Setup(Row<CharacterStoryConditionData> data, std::function<void()> close)
{
    conditionData = data;
    CloseAction = std::move(close);
    const std::string text = data ? StoryConditions::Text(*data) : "";
    SetLabelText(
        descriptionLabel, data ? UITextAnalysis::Analysis(data->description) : TextOf("DIC_STORY_NO_CONDITION"));
    SetLabelText(conditionLabel, text);
    SetActive(conditionLabel, !text.empty());
    // The icon needs a condition to read, so without data it gets a substitute of the type FREE.
    conditionIcon->SetUp(data ? *data : CharacterStoryConditionData{.conditionType = CharacterStoryCondition::FREE});
    // The link needs a value to lead to. OnClickStoryLinkButton relies on this test and reads the
    // first value without one of its own.
    SetActive(storyLinkButton, data && data->conditionType == CharacterStoryCondition::ACHIEVED_STORY &&
                                   !data->conditionValues.empty() && !StoryConditions::GetAchievedStatus(*data));
}

void UIStoryCondition::OnClickStoryLinkButton() const
{
    const auto story = CharacterStoryTableHelper::GetCharacterStory(conditionData->conditionValues[0]);
    const auto hero = story ? CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode) : nullptr;
    // If the story or its hero is unknown, nothing opens and the current view stays.
    if (!hero) return;
    UIStoryWindow::OpenStoryWindow(*hero, UIStoryWindow::TabType::MainStory, {});
    SafeInvoke(CloseAction);
}

StoryDetails::StoryDetails() = default;

void StoryDetails::Show(const CharacterStoryData& episode, const std::function<void()>& close)
{
    SetLabelText(storyTitle, UITextAnalysis::Analysis(episode.title));
    SetLabelText(storyDescription, UITextAnalysis::Analysis(episode.description));
    contentsScroll->ResetPosition();
    auto conditions =
        All(CharacterStoryCondtionTableHelper::GetCharacterStoryCondtions(episode.characterStoryConditionCode));
    // The added row is null, which makes Setup write the text for no condition, so the list has at
    // least one line.
    if (conditions.empty()) conditions.emplace_back();
    lines.Fill(conditionTable, storyCondition, conditions,
        [&](UIStoryCondition& line, const auto& condition) { line.Setup(condition, close); });
    const auto items = StoryRewardStrip::RewardsOf(episode);
    SetActive(rewardArea, !items.empty());
    rewards->Show(items);
}

} // namespace yondel
