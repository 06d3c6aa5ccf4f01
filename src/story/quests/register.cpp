/*
 * Lists the quest UI's behaviour types for registration. Each RegisterFor call pairs one
 * WindowIndex value with a window type and, where there are some, the cells and helper types named
 * beside it. Two field components are registered at the end without an index. The types are
 * template arguments, so their headers have to be included here.
 */
#include "story/quests/register.h"

#include "characters/cells/character_cells.h"
#include "items/filters/mask_group.h"
#include "items/icons/ui_item_data_icon.h"
#include "resources/resources_manager.h"
#include "story/quests/field_quest_notices.h"
#include "story/quests/filters/filter_windows.h"
#include "story/quests/filters/quest_sort_button.h"
#include "story/quests/list/ui_quest_list_cell.h"
#include "story/quests/list/ui_quest_memories.h"
#include "story/quests/list/ui_quest_story_view.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/rewards/reward_icons.h"
#include "story/quests/rewards/ui_quest_extend_reward_window.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "story/quests/ui_quest_order_window.h"
#include "story/quests/ui_quest_progress_notification_window.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "story/quests/ui_weekly_mission_window.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterQuestWindows()
{
    // The first type is the window itself. The others are the parts that belong to the quest list,
    // including its sort button and the story and memories views.
    RegisterFor<UIQuestWindow, UIQuestListCell, QuestSortButton, UIQuestStoryView, UIQuestStoryCell, UIQuestMemories,
        UIQuestMemoriesTabCell, UiQuestMemoriesCell>(WindowIndex::QuestList);
    // These two types come in through another header, so trimming the includes above can break
    // this line.
    RegisterFor<UIQuestDetailWindow, UIQuestProgress>(WindowIndex::QuestDetailWindow);
    RegisterFor<UIWeeklyMissionWindow, UIWeeklyMissionCell>(WindowIndex::WeeklyMissionWindow);
    RegisterFor<UIQuestOrderWindow>(WindowIndex::QuestOrder);
    // The reward cell derives from UIQuestDetailIcon, and both are named. The order, detail and
    // extended reward windows also have templates of this cell.
    RegisterFor<UIQuestRewardWindow, UIQuestOrderRewardCell, UIQuestDetailIcon>(WindowIndex::QuestReward);
    RegisterFor<UIQuestRewardDetailWindow>(WindowIndex::QuestRewardDetailWindow);
    RegisterFor<UIQuestExtendRewardWindow, UIQuestExtendRewardCell>(WindowIndex::QuestExtendRewardWindow);
    RegisterFor<UIQuestSortFilterWindow, MaskGroup, QuestTaskMask, QuestStateMask>(WindowIndex::QuestSortFilterWindow);
    RegisterFor<UIQuestSortEventFilterWindow, UIQuestEventFilterCell>(WindowIndex::QuestSortEventFilterWindow);
    RegisterFor<UIQuestSortStoryFilterWindow>(WindowIndex::QuestSortStoryFilterWindow);
    RegisterFor<UIQuestProgressNotificationWindow>(WindowIndex::QuestProgressNotification);
    // These two have no WindowIndex, unlike the types above.
    RegisterComponent<UIFieldQuestClearNotification>();
    RegisterComponent<UIFieldQuestObjective>();
}

} // namespace yondel
