/*
 * Fills the guild window's first page from the models and passes its buttons on to other tabs and
 * windows. OnAppear subscribes to the models and to server replies; Setup then redraws the whole
 * page, and the smaller Show methods redraw the parts that a single event touches. Setup does its
 * work only while the page is listening, and otherwise leaves a note for the next OnAppear. The
 * wait for the next item request arrives last, by a signal from the log, and overrides what Setup
 * has shown.
 */
#include "social/guild/ui_guild_info.h"

#include "core/game_time.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "modes/enigma_model.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "shop/ui_shop_window.h"
#include "social/feed/feed_model.h"
#include "social/friends/ui_support_window.h"
#include "social/guild/guild_views.h"
#include "social/guild/history/ui_guild_history.h"
#include "social/guild/members/ui_guild_member_window.h"
#include "social/guild/missions/ui_guild_mission_select.h"
#include "social/guild/search/guild_application.h"
#include "social/guild/support/ui_guild_item_support_window.h"
#include "social/guild/ui_guild_effect_contribute.h"
#include "social/guild/ui_guild_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Tab = UIGuildWindow::GuildTabType;
using UIUtility::SetActive;

constexpr std::uint32_t guildShopCategory = 40;

/// The contribution for today's stamp, which depends on the days in a row. The player gets the same number of guild
/// points.
std::uint32_t AttendanceReward()
{
    // Picks the first band that holds the member's DailyContinue; a continueDayMax of 0 means no
    // upper limit. With bands 1 to 3 and 4 to 0, a count of 5 fails the first (5 > 3) and matches
    // the second. If no band matches, or the player is not among the members, the first band is
    // used.
    const auto& bands = GuildDailyTableHelper::GuildDailyTable();
    const auto self = GuildModel::Get().SelfGuildMemberInfo();
    const auto band = First(bands, [&](const GuildDailyData& row) {
        return self && row.continueDayMin <= self->DailyContinue &&
               (row.continueDayMax == 0 || self->DailyContinue <= row.continueDayMax);
    });
    // The band's serial leads to the reward. Without a reward for it the first row of the reward
    // table counts, and an empty row if the table has none.
    const auto reward = GuildDailyRewardTableHelper::Get(OrEmpty(band ? band : First(bands)).serial);
    return OrEmpty(reward ? reward : First(GuildDailyRewardTableHelper::GuildDailyRewardTable())).contribute;
}

} // namespace

UIGuildInfo::UIGuildInfo() = default;

UIGuildHistory& UIGuildInfo::History() const { return *uiGuildHistory; }

void UIGuildInfo::OnAppear()
{
    // These subscriptions cover what can change while the page is shown. A change of the guild
    // itself redraws everything, whereas members, stacked items and feeds redraw only their own
    // part.
    GuildModel& model = GuildModel::Get();
    // Members and settings change later in the same frame.
    Hear(model.OnUpdateGuildInfoDict, [this] { DelayNextFrame(*this, [this] { Setup(); }); });
    Hear<&UIGuildInfo::ShowFigures>(model.OnUpdateGuildMemberData);
    Hear<&UIGuildInfo::ShowFigures>(model.OnUpdateGuildMemberInfoDict);
    Hear<&UIGuildInfo::OnUpdateGuildLoginCount>(model.OnUpdateLoginMemberCount);
    // The log knows when the player may request again, so the page waits for its signal instead of
    // asking the model in Setup.
    Hear<&UIGuildInfo::SetItemRequestWait>(uiGuildHistory->OnSetItemRequestWait);
    Hear<&UIGuildInfo::ShowFigures>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Hear<&UIGuildInfo::ShowSupportBadge>(FeedModel::GetInstance().OnUpdateFeedInfo);
    Hear<A2C_guild_aplly_result>([this](const auto& reply) {
        if (IsHidden(object)) return; // another window has sent the application
        Tell(reply.result == enum_result_state::success ? "DIC_GUILD_DIALOG_SEND_APPLY_OK"
                                                        : "DIC_GUILD_DIALOG_SEND_APPLY_NG");
    });
    // A successful item response reloads the log, so that it shows the new state of the request.
    Hear<A2C_guild_response_item>([this](const auto& reply) {
        if (reply.result == enum_result_state::success) uiGuildHistory->Setup(UIGuildHistory::ListType::all);
    });
    Hear<A2C_response_event_ranking_list>(
        [this](const auto& reply) { bannerManager->ShowStandings(reply.ranking_list); });
    // The reply updates the stacked items, which runs ShowFigures again through the subscription
    // above.
    ItemInventoryModel::Get().RequestItemInventory(ItemInventoryModel::Stacked);
    if (isSetupOwed) DelayNextFrame(*this, [this] { Setup(); });
}

void UIGuildInfo::Setup()
{
    // Noted before anything is drawn: a page that isn't listening would miss the replies to the
    // requests below. OnAppear sees the flag and calls Setup in the next frame, which clears it.
    isSetupOwed = !IsHearing();
    if (isSetupOwed) return;
    const GuildModel& model = GuildModel::Get();
    const bool isMember = model.IsBelongingGuild();
    ShowFigures();
    ShowAttendance(model.CanGuildLogin());
    ShowEntries(isMember);
    // A player without a guild gets flag 0.
    ShowGuildFlag(GuildFlagIcon, isMember ? model.FlagID() : 0);
    bannerManager->Setup(GuildMissionSeasonTableHelper::GetOpenMissions(), isMember);
    notJoinRoot->SetActive(!isMember);
    SetActive(uiGuildHistory, isMember);
    // The log and the two requests below concern members only, so nothing is sent for a player
    // without a guild.
    if (!isMember) return;
    uiGuildHistory->Setup(UIGuildHistory::ListType::all);
    GuildModel::RequestGuildRequests();
    // The reply reaches the banners through the handler in OnAppear, after bannerManager->Setup
    // has run.
    Sender().Send(C2A_request_event_ranking_list{});
}

void UIGuildInfo::ShowFigures()
{
    const GuildModel& model = GuildModel::Get();
    const GuildInfo guild = model.GuildInfo.value_or(GuildInfo());
    // Without a guild, GuildId is 0 and each label set through this helper shows a dash instead of
    // the defaults of an empty GuildInfo.
    const auto show = [&](const Ref<UILabel>& label, const std::string& text) {
        ShowPlayersName(label, guild.GuildId != 0 ? text : "-");
    };
    const auto master = model.GetGuildMaster();
    const std::uint32_t members = model.GetGuildMemberNum();
    show(GuildLvLabel, std::to_string(guild.GuildLevel));
    show(GuildNameLabel, guild.GuildName);
    show(GuildMasterNameLabel, master ? master->Name : "-");
    show(GuildMemberLabel, Format("{0}/{1}", members, guild.MemberMax));
    show(GuildExpLabel, std::to_string(guild.GuildExp));
    show(GuildOnlineMemberLabel, Format("{0}/{1}", model.GetOnlineGuildMemberNum(), members));
    show(GuildLoginCountLabel, Format("{0}/{1}", guild.LoginMemberCount, members));
    show(GuildColosseumCountLabel, "0"); // the servers don't send this number
    // The points and the stamp's reward bypass the helper, so they show a number even without a
    // guild.
    GuildPointLabel->SetText(std::to_string(GuildModel::GetGuildPointNum()));
    GuildLoginButtonPointLabel->SetText(Format("{0}pt", AttendanceReward()));
}

void UIGuildInfo::ShowAttendance(bool canAttend)
{
    // The button and its badge go together. The label says that the stamp has been taken only to a
    // member who can't attend; a player without a guild sees the ordinary text on a disabled
    // button.
    GuildLoginButton->SetEnabled(canAttend);
    loginBadge->SetVisible(canAttend);
    SetTextKey(GuildLoginLabel, !canAttend && GuildModel::Get().IsBelongingGuild() ? "DIC_GUILD_MENU_ATTENDANCED"
                                                                                   : "DIC_GUILD_MENU_ATTENDANCE");
}

void UIGuildInfo::ShowSupportBadge()
{
    supportBadge->SetVisible(GuildModel::Get().IsBelongingGuild() && FeedModel::GetInstance().IsHaveSupportFeed());
}

void UIGuildInfo::ShowEntries(bool isMember)
{
    // These buttons depend on membership alone. The item request button may be disabled again
    // later by SetItemRequestWait, so this must run before the log's signal arrives.
    for (const auto* button : {&GuildEnigmaButton, &GuildMemberButton, &GuildHelpButton, &GuildItemRequestButton,
             &GuildShopButton, &bbsButton})
        UIUtility::EnableButton(*button, isMember);
    // Needs more than membership: it is also disabled during enigma mode.
    GuildColosseumButton->SetEnabled(isMember && !EnigmaModel::Get().IsNowEnigmaMode());
    ShowSupportBadge();
    enigmaResultBadge->SetVisible(UserInfoModel::Get().IsExsistNewEnigmaResult);
    const bool isInSession = EnigmaSeasonTableHelper::IsExsistInsessionSeasonData();
    enigmaInsessionRoot->SetActive(isInSession);
    enigmaNotInsessionRoot->SetActive(!isInSession);
    // Whether the player must wait is known once the log has arrived.
    itemRequestWait.Stop();
    // The old countdown is stopped first so that it can't write into the label that is emptied
    // here. The badge stays hidden until the wait is known.
    itemRequestBadge->SetVisible(false);
    GuildItemRequestWaitTimeLabel->SetText("");
}

void UIGuildInfo::OnClickGuildLoginButton()
{
    // Kept before sending, because OnUpdateGuildLoginCount shows it only after the reply.
    stampReward = AttendanceReward();
    SendAndWait<A2C_guild_response_daily_stamp>(C2A_guild_request_daily_stamp{}); // blocks a second tap
}

void UIGuildInfo::OnUpdateGuildLoginCount()
{
    ShowFigures();
    // Disables the button at once, without asking the model again. The effect gets the same number
    // twice, as contribution and as guild points.
    ShowAttendance(false);
    UIGuildEffectContribute::Create(uiGuildEffectContribute, stampReward, stampReward, EffectRoot);
}

void UIGuildInfo::SetItemRequestWait()
{
    const DateTime end = GuildModel::Get().ItemRequestDate();
    const bool isWaiting = GuildModel::IsAhead(end);
    // Must come before Start, since it stops the countdown and empties the label. With an end that
    // has passed, this call alone enables the button and shows the badge.
    ShowItemRequestWait(isWaiting);
    if (isWaiting)
        itemRequestWait.Start(GuildItemRequestWaitTimeLabel, GameTime(UnixTime::Convert(end)),
            GuildViews::HoursAndMinutes, [this] { ShowItemRequestWait(false); });
}

void UIGuildInfo::ShowItemRequestWait(bool isWaiting)
{
    // Also called when the countdown ends, to remove the remaining time and enable the button
    // without a new message from the server.
    itemRequestWait.Stop();
    GuildItemRequestWaitTimeLabel->SetText("");
    GuildItemRequestButton->SetEnabled(!isWaiting);
    itemRequestBadge->SetVisible(!isWaiting);
}

// These three change the tab within the open guild window, whereas the methods below open windows
// or menus of their own.
void UIGuildInfo::OnClickSearch() { UIGuildWindow::ToggleTo(Tab::Search); }
void UIGuildInfo::OnClickMaintenance() { UIGuildWindow::ToggleTo(Tab::Member); }
void UIGuildInfo::OnClickJumpBbs() { UIGuildWindow::ToggleTo(Tab::Bbs); }

void UIGuildInfo::OnClickColosseum()
{
    // MayEnterColosseum is asked at the tap, apart from the button's state, which was set when the
    // page was last redrawn.
    if (GuildViews::MayEnterColosseum())
        WindowManager::CreateAndOpen(WindowIndex::GuildColosseumSettingWindow, WindowIndex::GuildWindow);
}

void UIGuildInfo::OnClickEnigma()
{
    // Hides only the badge. The flag in UserInfoModel is not changed here, so ShowEntries shows
    // the badge again for as long as the flag is set.
    enigmaResultBadge->SetVisible(false);
    EnigmaModel::Get().OpenEnigmaTopMenu();
}

void UIGuildInfo::OnClickMember()
{
    WindowManager::CreateAndOpen<&UIGuildMemberWindow::Setup>(UIGuildMemberCell::CellType::Member);
}

void UIGuildInfo::OnClickSupport() { WindowManager::CreateAndOpen<&UISupportWindow::SetUp>(); }

void UIGuildInfo::OnClickItemRequest()
{
    WindowManager::CreateAndOpen<UIGuildItemSupportWindow>(&UIGuildItemSupportWindow::Setup, WindowIndex::GuildWindow);
}

void UIGuildInfo::OnClickShop()
{
    UIShopWindow::OpenShopWindow(GameSettingsHelper::GuildShopCode, guildShopCategory, {}, {}, false, {});
}

} // namespace yondel
