/*
 * Fills the labels, icons and buttons that display a quest. ShowQuest is the entry: it stores the
 * quest, draws heading and progress, then runs the parts that can change later. Derived classes
 * can repeat those parts on their own and call FollowTime in each frame, all working on the stored
 * questInfo. The quest's state and Traits decide which controls appear, while the counts come from
 * QuestModel.
 */
#include "story/quests/quest_views.h"

#include "core/game_time.h"
#include "items/libraries/character_library_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "net/messages.h"
#include "protocol/quests.h"
#include "story/chapters/story_model.h"
#include "story/quests/quest_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

QuestHeading::QuestHeading() = default;
QuestControls::QuestControls() = default;

void QuestHeading::ShowHeading(const QuestData& quest)
{
    UIUtility::SetLabelText(titleLabel, QuestTexts::Name(quest));
    UIUtility::SetLabelText(difficultyLabel, QuestTexts::Difficulty(quest));
    UIUtility::SetLabelText(
        ownerNameLabel, std::string(OrEmpty(FieldNpcTableHelper::GetFieldNpcData(quest.ownerCode)).name));
    UIUtility::SetLabelText(clearCategoryLabel, QuestModel::GetQuestClearString(quest.category));
    UIUtility::SetSprite(categoryIconSprite, std::string(quest.useIconSpriteName));

    // Only a story quest looks for a hero. If the story, the character or the person data is
    // missing, null and OrEmpty carry that through to an empty face, which hides the icon.
    const auto story =
        quest.category == enum_quest_category::story_quest ? StoryModel::Get().GetStoryDataByQuestData(quest) : nullptr;
    const auto hero = story ? CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode) : nullptr;
    const auto face = OrEmpty(OrEmpty(hero).personData).icon;
    SetActive(characterIcon, bool(face));
    if (face && characterIcon) characterIcon->Set(*face);
}

std::string QuestControls::GetAutoMoveButtonText(bool isAutoMove)
{
    return TextOf(isAutoMove ? "DIC_CMN_AUTO" : "DIC_CMN_ACTIVE");
}

void QuestControls::SetActiveButtonName(const QuestInfo& info, const Ref<UILabel>& label)
{
    using Button = ClearTypeTraits::Button;
    // The auto-move override is tested first and beats the button that the clear type would give.
    switch (info.isAutoMoveRegardlessOfClearType() ? Button::Walk : info.Traits().button) {
    case Button::Walk:
        return UIUtility::SetLabelText(label, GetAutoMoveButtonText(info.QuestData->IsAutoMove()));
    case Button::Active:
        return SetTextKey(label, "DIC_CMN_ACTIVE");
    case Button::Chat:
        return SetTextKey(label, "DIC_CMN_CHAT");
    case Button::Menu:
        return SetTextKey(label, "DIC_CMN_MENU");
    case Button::Blank:
        return UIUtility::SetLabelText(label, "");
    }
}

void QuestControls::ShowQuest(const Shared<QuestInfo>& info, bool showsCount)
{
    // Has to be stored before the calls below, since ShowButtons, ShowLibraryButton and ShowTime
    // read questInfo and not the parameter.
    questInfo = info;
    ShowHeading(*info->QuestData);
    const auto count = QuestModel::GetAchievementCount(*info);
    const auto goal = QuestModel::GetAchievementMaxCount(*info);
    // Tests whether both numbers exist, not their values: 0 of 5 is shown, while a quest without a
    // count hides the area and its labels just receive 0.
    SetActive(achievementArea, showsCount && count && goal);
    UIUtility::SetLabelText(achievementCountLabel, std::to_string(count.value_or(0)));
    UIUtility::SetLabelText(achievementMaxCountLabel, std::to_string(goal.value_or(0)));
    ShowButtons();
    ShowLibraryButton();
    ShowTime();
}

void QuestControls::ShowButtons()
{
    if (!questInfo) return;
    const QuestInfo& info = *questInfo;
    // This button and clearButton exclude each other: as soon as the reward can be claimed, one
    // gives way to the other. A cleared quest does not show this one either.
    SetActive(activeButton, !info.IsCleared() && !info.CanClaimReward());
    SetActive(activeMark, info.IsActive());
    SetActiveButtonName(info, activeButtonLabel);
    SetActive(clearButton, info.CanClaimReward());
    SetActive(cancelButton, info.QuestData->revocation);
    // The quest's revocation decides whether the button is visible, its state whether it can be
    // pressed.
    UIUtility::EnableButton(cancelButton, info.Stateflag == quest_list_flag::order);
    SetActive(storyLinkButton, info.Category() == enum_quest_category::story_quest);
}

void QuestControls::ShowLibraryButton()
{
    if (!questInfo) return;
    SetActive(libraryDetailButton, questInfo->Traits().hasLibrary);
    if (!questInfo->Traits().hasLibrary) return;
    const auto entry = QuestModel::GetCharacterLibraryDataByQuestInfo(*questInfo);
    // A known kind of quest keeps the button visible but disabled while its library entry is
    // absent or Unknown.
    UIUtility::EnableButton(libraryDetailButton, entry && entry->Status != LibraryDataStatus::Unknown);
}

void QuestControls::FollowTime()
{
    const std::uint64_t second = GameTime::Now().time / 1000;
    // The exchange runs only when there is a quest, and remembers the second just drawn. Times
    // 5000 and 5999 both give 5, so the text is next rebuilt at 6000.
    if (questInfo && std::exchange(shownSecond, second) != second) ShowTime();
}

void QuestControls::ShowTime()
{
    // Relies on its callers for a quest: ShowQuest has just stored one and FollowTime has checked
    // for it.
    const auto text = QuestTexts::RemainingTime(*questInfo);
    SetActive(limitTimeLabel, text.has_value());
    UIUtility::SetLabelText(limitTimeLabel, text.value_or(""));
}

void QuestControls::AskToGiveUp(std::function<void()> then) const
{
    // The code is copied when the question is put, so the request names the quest asked about even
    // if questInfo changes before the answer.
    Ask("DIC_QUEST_DESTROY_CONFIRM", [code = questInfo->Code(), then = std::move(then)] {
        Sender().Send(C2A_request_destroy_quest{code});
        SafeInvoke(then);
    });
}

std::optional<std::uint32_t> UntilNextWeeklyLevel(std::uint32_t questCode)
{
    const auto level = WeeklyMissionTableHelper::GetWeeklyMissionQuestData(questCode);
    if (!level || !WeeklyMissionTableHelper::HasNextQuest(level->category, questCode)) return std::nullopt;
    // The weekly count may be updated earlier than the quests.
    const auto count = std::min(
        QuestModel::GetCurrentWeeklyMissionAchievedCount(level->category), std::uint64_t{level->upperValue} + 1);
    // With an upperValue of 10 and a weekly count already at 25, the cap passes on 11, one past
    // the end of this level, instead of a number that belongs to a later one.
    return level->GetUntilNextQuestValue(static_cast<std::uint32_t>(count));
}

} // namespace yondel
