/*
 * Drives three windows: one lists requests for help from guild members and friends, one shows the
 * points earned, and one reports help received. In the first, Refresh sorts the feeds into two
 * lists and works out the points, and UpdateCells draws one of those lists, so Refresh has to run
 * first. OnClickSupport uses the points from the latest Refresh. In the result window, the tab
 * callback filters `infos`, so SetUp fills that list before it selects a tab.
 */
#include "social/friends/ui_support_window.h"

#include "core/names.h"
#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/structs.h"
#include "social/feed/feed_model.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UISupportWindow::OnCreate()
{
    tabs.Connect(*this, {guildTab, friendTab}, [this](Tab tab) { UpdateCells(tab); });
}
void UISupportWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::FriendWindow});
    // Keeps the open tab when feeds change, while SetUp may switch to another one.
    Hear(FeedModel::GetInstance().OnUpdateFeedInfo, [this](auto&, auto) {
        Refresh();
        UpdateCells(tabs.Current());
    });
}
/// Friends who are also in the guild are listed with the guild.
void UISupportWindow::Refresh()
{
    // Both lists are rebuilt on every call. Without the clearing, each feed update would add the
    // same requests again and raise the points.
    guildSupportFeeds.clear();
    friendSupportFeeds.clear();
    for (const auto& [id, feed] : FeedModel::GetInstance().FeedBaseInfos) {
        // The cast gives null for feeds of other kinds, which are skipped.
        const auto request = std::dynamic_pointer_cast<FeedSupportInfo>(feed);
        if (!request) continue;
        // The `else` makes each request count once. A request from somebody who is neither a
        // member nor a friend lands in no list and earns no points.
        if (const auto member = GuildModel::Get().GetGuildMember(request->AccountId))
            guildSupportFeeds.emplace_back(request, member);
        else if (const auto info = FriendModel::Get().GetFriend(request->AccountId))
            friendSupportFeeds.emplace_back(request, info);
    }
    // Counts both tabs, not just the open one: 3 guild requests and 2 from friends give 5 times
    // GuildHelpContribute.
    guildPoint = GameSettingsHelper::GuildHelpContribute *
                 static_cast<std::uint32_t>(guildSupportFeeds.size() + friendSupportFeeds.size());
    SetTextKey(guildPointGetNum, "DIC_GUILD_POINT_GET", guildPoint);
}

void UISupportWindow::SetUp()
{
    Refresh();
    // A tab is forced only if it alone has requests: 0 from the guild and 2 from friends open the
    // friend tab. If both lists are filled or both are empty, the current tab stays.
    const bool onlyFriends = guildSupportFeeds.empty() && !friendSupportFeeds.empty();
    const bool onlyGuild = !guildSupportFeeds.empty() && friendSupportFeeds.empty();
    tabs.Select(onlyFriends ? Tab::Friend : onlyGuild ? Tab::Guild : tabs.Current());
}

void UISupportWindow::UpdateCells(Tab tab)
{
    // Generic because the two lists pair the feed with different types of person.
    const auto fill = [this](const auto& requests) {
        cells.Fill(uiTable, supportCellPrefab, requests,
            [](UISupportCell& cell, const auto& request) { cell.Setup(*request.second, *request.first); });
    };
    if (tab == Tab::Guild)
        fill(guildSupportFeeds);
    else
        fill(friendSupportFeeds);
    // The badges show both counts whichever tab is open. The button and the empty notice follow
    // the list just drawn, so they come after `fill`.
    guildBadgeCtrl->SetNumber(static_cast<int>(guildSupportFeeds.size()));
    friendBadgeCtrl->SetNumber(static_cast<int>(friendSupportFeeds.size()));
    supportButton->SetEnabled(cells.size() > 0);
    noSupportRequest->SetActive(cells.size() == 0);
}

void UISupportWindow::OnClickSupport()
{
    // An empty tab plays no effect, sends no request and opens no dialog.
    if (cells.size() == 0) return;
    EffectRootController::CreateOneShotUIEffect({.id = EffectId}, WhileAlive(*this, [this](EffectController& effect) {
        // Without an EffectRoot the effect stays where it was created.
        if (EffectRoot) effect.transform.SetPosition(EffectRoot->transform.Position());
        SetLayerRecursively(effect.object, LayerUtility::GuiFront.Layer);
        effect.transform.SetLocalScale(Vec3(float(EffectScale)));
    }));
    FeedModel::GetInstance().RequestSupportFeed();
    // The points are copied into the callback, so a feed update that recalculates guildPoint later
    // can't change the number in the dialog.
    WindowManager::CreateAndOpen<UISupportSendDialog>(
        [points = guildPoint](UISupportSendDialog& dialog) { dialog.SetUp(points); });
}

void UISupportWindow::Close()
{
    FieldWindow::Close();
    ClearAction();
}

void UISupportSendDialog::SetUp(std::uint32_t pointGetNum)
{
    SetTextKey(guildPointGetNum, "DIC_GUILD_POINT_GET_PLUS", pointGetNum);
}

void UISupportResultWindow::OnCreate()
{
    // The toggles stand at the positions given by the values of Group. These begin at 1, so
    // nullptr fills position 0.
    tabs.Connect(*this, {nullptr, friendTab, guildTab}, [this](Group group) {
        std::vector<SupportResultInfo> shown;
        // An entry whose GroupType is neither 1 nor 2 appears in no tab, but its time still counts
        // in the messages.
        std::ranges::copy_if(infos, std::back_inserter(shown),
            [=](const SupportResultInfo& info) { return info.GroupType == static_cast<std::uint32_t>(group); });
        cells.Fill(uiTable, supportResultCellPrefab, std::move(shown),
            [](UISupportResultCell& cell, const SupportResultInfo& info) { cell.Setup(info); });
    });
}

void UISupportResultWindow::SetUp(const std::vector<support_history_struct>& supportHistoryData)
{
    infos = {supportHistoryData.begin(), supportHistoryData.end()};
    const bool hasGuild = std::ranges::any_of(infos,
        [](const SupportResultInfo& info) { return info.GroupType == static_cast<std::uint32_t>(Group::Guild); });
    // Ends a series of messages that is still running. Otherwise the old and the new series would
    // show their messages in turn.
    playCoroutine.Stop();
    playCoroutine = StartRoutine(PlayShortenedTimeMessage(ShortenedTimeMessages(infos)));
    // The friend tab also opens when there are no entries at all.
    tabs.Select(hasGuild ? Group::Guild : Group::Friend);
}

std::vector<std::string> UISupportResultWindow::ShortenedTimeMessages(const std::vector<SupportResultInfo>& infos)
{
    // The order matters: SupportType 1 takes the first key and SupportType 4 the last. Other types
    // produce no message.
    constexpr std::string_view keys[] = {"DIC_SUPPORT_RESULT_FACILITY_REDUCE_TIME",
        "DIC_SUPPORT_RESULT_EXTERIOR_REDUCE_TIME", "DIC_SUPPORT_RESULT_EQUIPMENT_REDUCE_TIME",
        "DIC_SUPPORT_RESULT_TRAINING_REDUCE_TIME"};
    std::vector<std::string> messages;
    for (std::uint32_t kind = 1; kind <= std::size(keys); ++kind) {
        // Kept apart from the sum, so that a kind whose entries add up to 0 seconds still gets its
        // message, while a kind without entries gets none.
        bool hasAny = false;
        std::uint32_t seconds = 0;
        for (const SupportResultInfo& info : infos) {
            if (info.SupportType != kind) continue;
            hasAny = true;
            seconds += info.HelpTime;
        }
        if (!hasAny) continue;
        // Picks the shortest format that fits: 3725 seconds give 1, 2 and 5, 125 seconds give 2
        // and 5, and 59 seconds give just 59. Exactly 3600 already uses the format with hours.
        const std::string time =
            seconds >= 3600
                ? TextOf("DIC_SUPPORT_RESULT_SHORTENED_TIME_FORMAT1", seconds / 3600, seconds % 3600 / 60, seconds % 60)
            : seconds >= 60 ? TextOf("DIC_SUPPORT_RESULT_SHORTENED_TIME_FORMAT2", seconds / 60, seconds % 60)
                            : TextOf("DIC_SUPPORT_RESULT_SHORTENED_TIME_FORMAT3", seconds);
        messages.push_back(TextOf(keys[kind - 1], time));
    }
    return messages;
}

Routine UISupportResultWindow::PlayShortenedTimeMessage(std::vector<std::string> messages)
{
    for (const std::string& message : messages) {
        UIWarningMessageWindow::OpenWarningMessageWindow(message);
        co_await Seconds(5);
    }
}

// The routine doesn't depend on the window, so without this stop the remaining messages would go
// on appearing every five seconds.
void UISupportResultWindow::OnDisappear() { playCoroutine.Stop(); }
void UISupportResultWindow::Close()
{
    FieldWindow::Close();
    ClearAction();
}

} // namespace yondel
