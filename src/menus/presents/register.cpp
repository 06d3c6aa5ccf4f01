/*
 * Pairs each window index with the window class that serves it and with the cell and part classes
 * that go with that window. In a RegisterFor call the window comes first and its parts follow, so
 * the type list shows what a window is built from. The calls use no results of one another, and
 * the blank lines only group them by subject. A class that joins one of these windows belongs in
 * the type list of that window's index.
 */
#include "menus/presents/register.h"

#include "boot/avatar/ui_avatar_component.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "menus/achievements/honor_titles.h"
#include "menus/achievements/ui_achievement_window.h"
#include "menus/achievements/ui_field_achievement_notification.h"
#include "menus/announcements/event_bonus_windows.h"
#include "menus/announcements/ui_daily_announce_window.h"
#include "menus/campaigns/banners.h"
#include "menus/campaigns/ui_anniversary_info_window.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "menus/campaigns/ui_event_info_window.h"
#include "menus/campaigns/ui_news_window.h"
#include "menus/campaigns/ui_world_challenge_window.h"
#include "menus/guide/ui_adventurer_guide_detail_window.h"
#include "menus/guide/ui_adventurer_guide_window.h"
#include "menus/presents/contents_reward_windows.h"
#include "menus/presents/ui_present_box_window.h"
#include "menus/widgets/small_widgets.h"
#include "menus/widgets/ui_event_info_button.h"
#include "resources/resources_manager.h"
#include "story/quests/rewards/reward_icons.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterRewardWindows()
{
    // The box fills its carousel with UIPresentItemCell rows, so the cell is registered along with
    // the window.
    RegisterFor<UIPresentBoxWindow, UIPresentItemCell>(WindowIndex::PresentBoxWindow);
    // No cell type is needed here, as the window shows a single present through its own count
    // label and icon.
    RegisterFor<UIPresentReceivedWindow>(WindowIndex::PresentReceivedWindow);
    // The present box opens this window and hands it the current filter with a callback that takes
    // the new one.
    RegisterFor<UIPresentBoxFilterWindow>(WindowIndex::PresentBoxFilterWindow);
    RegisterFor<UIContentsRewardWindow, UIContentsRewardCell, UIBannerContentsReward>(
        WindowIndex::ContentsRewardWindow);
    RegisterFor<UIContentsRewardResultWindow>(WindowIndex::ContentsRewardResultWindow);

    RegisterFor<UIEventBonusWindow, UIEventBonusItemCell>(WindowIndex::EventBonusWindow);
    RegisterFor<UIGotEventBonusWindow, UIGotEventBonusInfoPart, UIGotEventBonusItemCell>(
        WindowIndex::GotEventBonusWindow);
    RegisterFor<UIDailyAnnounceWindow, UIDailyAnnounceItemCell>(WindowIndex::DailyAnnounceWindow);

    // The band has no window index, so it is registered as a component alone.
    RegisterComponent<UICampaignBand>();
    RegisterFor<UINewsWindow>(WindowIndex::NewsWindow);
    RegisterFor<UIAnniversaryInfoWindow>(WindowIndex::AnniversaryInfoWindow);
    RegisterFor<UIEventInfoWindow, UIEventInfoPage, UIEventInfoCurrency>(WindowIndex::EventInfo);
    RegisterFor<UIWorldChallengeWindow, UIWorldChallengeCell, WorldChallengeBg>(WindowIndex::WorldChallenge);

    RegisterFor<UIAchievementWindow, UIAchievementScrollViewItem>(WindowIndex::AchievementWindow);
    // Both notification classes go under this one index.
    RegisterFor<UIAchievementNotificationWindow, UIFieldAchievementNotification, UIFishAchievementNotification>(
        WindowIndex::AchievementNotificationWindow);
    RegisterFor<UIHonorInformationWindow, UIHonorColumn, UIHonorCell>(WindowIndex::HonorInformationWindow);

    RegisterFor<UIAdventurerGuideWindow, UIAdventureGuideList, UIAdventurerGuideCell, UIAdventureGuideCharacter,
        UIAdventureGuideCharacterCell, GuideMarks>(WindowIndex::AdventurerGuideWindow);
    RegisterFor<UIAdventurerGuideDetailWindow>(WindowIndex::AdventurerGuideDetailWindow);
}

} // namespace yondel
