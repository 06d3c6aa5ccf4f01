/*
 * Tells the window system which classes belong to which window index or resource, for chat, mail,
 * friends, profile, feed, party and talk. RegisterSocialWindows is one straight run of calls
 * without branches or state of its own: RegisterFor takes the classes as template arguments and
 * the index as its parameter, while RegisterComponent takes classes alone. Item icons and guild
 * windows are left to functions of their own, called from the same run. Since each class is named
 * as a template argument, its header has to be included above.
 */
#include "social/register.h"

#include "characters/cells/character_cells.h"
#include "characters/panels/character_stats.h"
#include "colosseum/menus/notices/duel_banners.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/register.h"
#include "items/icons/ui_item_data_icon.h"
#include "menus/achievements/honor_titles.h"
#include "menus/campaigns/banners.h"
#include "menus/options/option_widgets.h"
#include "resources/resources_manager.h"
#include "social/chat/channels/ui_channel_window.h"
#include "social/chat/settings/ui_chat_config_window.h"
#include "social/chat/settings/ui_chat_window_size_setting.h"
#include "social/chat/ui_chat_category_tab.h"
#include "social/chat/ui_chat_message.h"
#include "social/chat/ui_chat_shortcut_windows.h"
#include "social/chat/ui_chat_stamp.h"
#include "social/chat/ui_chat_window.h"
#include "social/chat/ui_chat_wisper_window.h"
#include "social/chat/ui_message_balloon.h"
#include "social/feed/cells/ui_active_quest_feed.h"
#include "social/feed/feed_banner_strip.h"
#include "social/feed/ui_active_feed_list.h"
#include "social/feed/ui_feed_order_option_window.h"
#include "social/feed/ui_quest_active_feed_window.h"
#include "social/friends/ui_friend_request_window.h"
#include "social/friends/ui_friend_window.h"
#include "social/friends/ui_support_window.h"
#include "social/guild/register.h"
#include "social/mail/ui_mail_main_window.h"
#include "social/mail/ui_mail_user_info_list_window.h"
#include "social/others/ui_others_popup_menu_window.h"
#include "social/party/tabs/ui_field_party_part_create.h"
#include "social/party/tabs/ui_field_party_part_explorer.h"
#include "social/party/tabs/ui_field_party_part_ivite.h"
#include "social/party/tabs/ui_field_party_part_management.h"
#include "social/party/tabs/ui_field_party_part_option.h"
#include "social/party/ui_field_party_auto_anounce.h"
#include "social/party/ui_field_party_notifycation_window.h"
#include "social/party/ui_field_party_simple_view_window.h"
#include "social/party/ui_field_party_window.h"
#include "social/profile/ui_user_information.h"
#include "social/profile/ui_user_information_character_window.h"
#include "social/talk/ui_real_time_talk_balloon.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterSocialWindows()
{
    // UIChatWisperToggleCell is registered with the main chat window, whereas UIChatWisperWindow
    // further down has a cell class of its own, UIChatWisperCell.
    RegisterFor<UIChatWindow, UIChatMessage, UIChatCategoryToggleCell, UIChatWisperToggleCell, UIChatWindowSizeSetting>(
        WindowIndex::ChatWindow);
    // The one entry here keyed by a ResourceID; the other RegisterFor calls use a WindowIndex.
    RegisterFor<UIMessageBalloon>(ResourceID::MessageBalloon);
    RegisterFor<UIChatStamp>(WindowIndex::ChatStamp);
    RegisterFor<UIChatWisperWindow, UIChatWisperCell>(WindowIndex::ChatWisperWindow);
    RegisterFor<UIChatConfigWindow, UIChatFilterCategoryCell, UIChatFilterEditCell, UIChatShortcutWordCell>(
        WindowIndex::ChatConfigWindow);
    RegisterFor<UIChatShortcutWindow>(WindowIndex::ChatShortcutWindow);
    RegisterFor<UIChatShortcutLocationWindow>(WindowIndex::ChatShortcutLocationWindow);
    RegisterFor<UIChatShortcutFieldPartyRecruitWindow>(WindowIndex::ChatShortcutFieldPartyRecruitWindow);
    RegisterFor<UIChatShortcutGuildRecruitWindow>(WindowIndex::ChatShortcutGuildRecruitWindow);
    RegisterFor<UIChannelWindow, UIChannelCell>(WindowIndex::ChannelWindow);

    // The class name ends in WIndow with a capital I, while its index is spelled MailMainWindow.
    RegisterFor<UIMailMainWIndow, UIMailInfoCell, UIMailInfoCellList, UIMailInfoDetail, UIMailInfoCreate,
        UIMailInfoReply>(WindowIndex::MailMainWindow);
    RegisterFor<UIMailUserInfoListWindow, UIMailUserInfoCell>(WindowIndex::MailUserInfoListWindow);

    RegisterItemIcons();
    RegisterFor<UIFriendWindow, UIFriendCell, UIFriendSearchCell>(WindowIndex::FriendWindow);
    RegisterFor<UIFriendRequestWindow>(WindowIndex::FriendRequestWindow);
    RegisterFor<UITutorialFriend>(WindowIndex::TutorialFriend);
    RegisterFor<UISupportWindow, UISupportCell>(WindowIndex::SupportWindow);
    RegisterFor<UISupportSendDialog>(WindowIndex::SupportSendDialog);
    RegisterFor<UISupportResultWindow, UISupportResultCell>(WindowIndex::SupportResultWindow);

    RegisterFor<UIUserInformation>(WindowIndex::UserInformation);
    // Only the window class itself is named; the small cell, the sort button and the stats view
    // that its fields refer to are not part of this call.
    RegisterFor<UIUserInformationCharacterWindow>(WindowIndex::UserInformationCharacter);
    RegisterFor<UIOthersPopupMenuWindow>(WindowIndex::OthersPopupMenuWindow);

    // The index has its words in another order than the class, OptionFeedOrderWindow for
    // UIFeedOrderOptionWindow, so a search for one misses the other.
    RegisterFor<UIFeedOrderOptionWindow, UIFeedOrderOptionCell>(WindowIndex::OptionFeedOrderWindow);
    RegisterFor<UIQuestActiveFeedWindow, UIQuestActiveFeedView>(WindowIndex::QuestActiveFeedWindow);
    // No index is passed for these. UIActiveQuestFeed belongs to this group and is easily confused
    // with UIQuestActiveFeedWindow, which has an index in the call before.
    RegisterComponent<UIActiveFeedList, FeedBannerStrip, UIActiveFeed, UIActiveFeedLabel, UIActiveTimerFeed,
        UIActiveQuestFeed, UIActiveFeedQuestEmpty, UIActiveRaidFeed, UIActiveRaidFeedManager, UIDuelBannerManager,
        UIBannerDuel, UIBannerDuelTournament, UIBannerManager, UIBannerCell, UIBannerSpecialWeather>();

    // The five part classes are registered together with the window, not under indices of their
    // own.
    RegisterFor<UIFieldPartyWindow, UIFieldPartyPartManagement, UIFieldPartyPartExplorer, UIFieldPartyPartIvite,
        UIFieldPartyPartCreate, UIFieldPartyPartOption, UIFieldPartyCell, UIFieldPartyMemberInfo,
        UIFieldPartyAutoAnounce, UIOptionSettingToggle, UIOptionSettingToggleGroup>(WindowIndex::FieldPartyWindow);
    RegisterFor<UIFieldPartyNotifycationWindow>(WindowIndex::FieldPartyNotifycationWindow);
    RegisterFor<UIFieldPartySimpleViewWindow>(WindowIndex::FieldPartySimpleViewWindow);
    // RealTimeTalkManager asks the window manager about this same index to find out whether the
    // balloon is still open, so the two must agree.
    RegisterFor<UIRealTimeTalkBalloon>(WindowIndex::RealTimeTalkBalloon);
    RegisterGuildWindows();
}

} // namespace yondel
