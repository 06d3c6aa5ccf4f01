/*
 * Two tutorials about quests. The first points at the automatic movement button of the first quest
 * in the feed, once there is a real one. The second takes over when a story has just ended: it
 * lets the paused drama go on, opens the list of stories and leads to the reward of the cleared
 * one. It ends quietly if the window or the cleared story isn't there.
 */
#include "menus/tutorials/ui_tutorial_script.h"

#include "field/objects/field_manager.h"
#include "menus/field_menu/ui_field_menu.h"
#include "resources/resources_manager.h"
#include "social/feed/cells/ui_active_quest_feed.h"
#include "social/feed/ui_active_feed_list.h"
#include "story/chapters/ui_main_story_content.h"
#include "story/chapters/ui_story_start_end_window.h"
#include "story/chapters/ui_story_window.h"
#include "story/ui_drama.h"
#include "ui/widgets.h"

namespace yondel {

/// Shows the button that walks the character to a quest.
class UITutorialQuestAuto final : public UITutorialScript {
    Routine Script() override
    {
        // Automatic movement is switched off first, so that the button has something to start.
        FieldMenu().OnClickAutoMoveOff();
        FieldMenu().object.SetActive(true);
        FieldManager::GetInstance()->ResetDraggedMoveInfo(true);
        // The feed is asked again for each look, and its first cell may change between them. Null
        // stands for a quest that hasn't arrived yet.
        co_await SpotlightFound(
            [] { return FirstFeed() ? FirstFeed()->GetAutoButton() : nullptr; }, "DIC_TUTORIAL_QUEST_AUTO_10", 1);
        Ref(FirstFeed())->OnClickActiveFeedButton();
    }

    /// None if the first feed is only the placeholder for a missing quest.
    static UIActiveFeed* FirstFeed()
    {
        const auto& cells = Ref(UIActiveFeedList::Current())->activeFeedCells;
        // An empty list gives null, and the cast of null below gives null again, so both cases end
        // in the same answer as the placeholder.
        UIActiveFeed* first = cells.empty() ? nullptr : cells.front().Get();
        return dynamic_cast<UIActiveFeedQuestEmpty*>(first) ? nullptr : first;
    }
};

/// Leads from the end of a story to its reward.
class UITutorialStoryQuestReward final : public UITutorialScript {
    Routine Script() override
    {
        const Ref<UIStoryStartEndWindow> ending = &GetWindow<UIStoryStartEndWindow>();
        if (!ending->IsOpen()) co_return;
        ending->ClearEffectControllerOnDormancy();
        // The window about the story's end has paused and hidden the story's drama, which continues now.
        if (const Ref<UIDrama> drama = UIDrama::Instance) {
            // Has to happen before the next drama part is played, or the story's drama would stay
            // paused and hidden.
            drama->IsPause = false;
            WindowManager::SetTemporarilyHideWindow(*drama, WindowIndex::Drama, false);
        }
        co_await Pause();
        co_await Talk(0, 0, {WindowIndex::StoryStartEndWindow});
        co_await Spotlight(ending->EndOpenButton(), "DIC_TUTORIAL_STORY_QUEST_REWARD_10");
        ending->OnClickOpenStoryWindow();
        const auto stories = co_await WaitFor<UIStoryWindow>();
        const Ref<UIMainStoryCell> cleared = Ref(stories->MainStoryContent())->GetClearCell();
        // No cleared story means no reward button to lead to.
        if (!cleared) co_return;
        co_await Spotlight(cleared->RewardButton(), "DIC_TUTORIAL_STORY_QUEST_REWARD_20");
        cleared->OnClickRewardButton();
        // The window must first have appeared, since waiting for its closing would otherwise have
        // nothing to wait for.
        co_await WaitForWindow(WindowIndex::QuestReward, 0);
        co_await LetPlayerClose(WindowIndex::QuestReward);
        co_await Talk(1, 0);
    }
};

void RegisterQuestTutorials()
{
    RegisterFor<UITutorialQuestAuto>(WindowIndex::TutorialQuestAuto);
    RegisterFor<UITutorialStoryQuestReward>(WindowIndex::TutorialStoryQuestReward);
}

} // namespace yondel
