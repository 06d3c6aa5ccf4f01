/*
 * Announces the start or the end of an episode in one shared window. SetupStart and SetupEnd both
 * go through Show, which fills in the texts, hero and rewards and picks one group of buttons by
 * status; each then adds what is special to its case. Show also starts a looping effect, held in
 * effectCtrl until the window disappears or a reward's detail window becomes active. The player's
 * choice to start is left in IsStart, to be read from outside.
 */
#include "story/chapters/ui_story_start_end_window.h"

#include "core/settings/game_settings_helper.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "social/chat/ui_chat_window.h"
#include "story/chapters/story_conditions.h"
#include "story/chapters/story_lists.h"
#include "story/chapters/story_model.h"
#include "story/chapters/story_views.h"
#include "story/chapters/ui_story_window.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UIStoryStartEndWindow::UIStoryStartEndWindow() = default;

void UIStoryStartEndWindow::OnAppear() { UIChatWindow::CloseChatWindowCompletly(false); }

void UIStoryStartEndWindow::OnUpdate()
{
    // The effect would cover the window that a tap on a reward's icon opens.
    if (effectCtrl && WindowManager::IsActiveWindow(WindowIndex::QuestRewardDetailWindow))
        ClearEffectControllerOnDormancy();
}

void UIStoryStartEndWindow::SetupStart(Row<CharacterStoryData> story, OPEN_STATUS status)
{
    // Cleared on each setup, so that a choice from an earlier use of the window can't count for
    // this episode.
    IsStart = false;
    Show(story, status);
    // The button is hidden in one case: the episode has a synchronous flag index and StoryModel
    // reports it as a sync story. With the index 0 the model isn't asked.
    SetActive(startButton, story->synchronousFlagIndex == 0 || !StoryModel::Get().IsSyncStory(*story));
}

void UIStoryStartEndWindow::SetupEnd(Row<CharacterStoryData> story)
{
    Show(story, OPEN_STATUS::END);
    const auto& tutorials = TutorialManager::GetInstance();
    // The tutorial starts after Show has filled the window, and just for episodes whose code is in
    // the settings' list.
    if (tutorials && std::ranges::count(GameSettingsHelper::GetTutorialStoryQuestCodeList(), story->code) > 0)
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialStoryQuestReward);
}

void UIStoryStartEndWindow::Show(Row<CharacterStoryData> story, OPEN_STATUS status)
{
    storyData = story;
    const bool isEnd = status == OPEN_STATUS::END;
    const auto hero = CharacterTableHelper::GetBaseCharacterData(story->baseCharacterCode);
    SetTextKey(titleLabel, isEnd ? "DIC_STORY_END_TITLE" : "DIC_STORY_START_TITLE");
    UIUtility::SetLabelText(storyTitle, UITextAnalysis::Analysis(story->title));
    // A missing hero is replaced by an empty record for the name, while the icon below is cleared,
    // so no former hero's picture is left.
    UIUtility::SetLabelText(characterName, std::string(OrEmpty(hero).name));
    if (hero)
        characterIcon->Setup(hero);
    else
        characterIcon->Clear();
    const auto items = StoryRewardStrip::RewardsOf(*story);
    rewards->Show(items);
    // Rewards are listed at the start as well, but the message goes with them at the end alone,
    // and not if the list is empty.
    SetActive(rewardMessage, isEnd && !items.empty());
    SetActive(regulationSprite, !isEnd && HasRegulation(*story));
    SetActive(restrictionArea, !isEnd && story->synchronousFlagIndex != 0);
    // The three statuses exclude each other, so exactly one of these groups is visible.
    SetActive(yesButton, status == OPEN_STATUS::YES);
    SetActive(openButtons, status == OPEN_STATUS::YESNO);
    SetActive(endButtons, isEnd);
    // The effect loops and wouldn't stop by itself, so its handle must be released. It is placed
    // 200 units above the origin of its parent once it is delivered.
    EffectRootController::CreateOneShotUIEffect(
        {.id = isEnd ? EffectID::StoryEndEffect : EffectID::StoryStartEffect, .loop = true},
        effectCtrl.Expect([](EffectController& effect) { effect.transform.SetLocalPosition({0, 200, 0}); }));
}

void UIStoryStartEndWindow::OnClickStart()
{
    // Set before Close, so that code run by the closing already sees the choice.
    IsStart = true;
    Close();
}

void UIStoryStartEndWindow::OnClickOpenStoryWindow()
{
    Close();
    // Without a base hero the window just closes and no story window follows.
    if (const auto hero = CharacterTableHelper::GetBaseCharacterData(storyData->baseCharacterCode))
        UIStoryWindow::OpenStoryWindow(*hero, UIStoryWindow::TabType::MainStory, {});
}

void UIStoryStartEndWindow::OnClickRestrictionDetail() const
{
    UIStoryRestrictionDetailWindow::OpenRestrictionWindow(*storyData);
}

} // namespace yondel
