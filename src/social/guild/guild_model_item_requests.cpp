/*
 * Works out when the player may next ask the guild for an item, and gathers the notices about item
 * requests for the field menu's ticker. SetItemRequestNotification passes one list through three
 * steps, which append to it. The steps for presents and for members' requests compare dates with
 * one kept in the game config and then raise it, so that an event isn't told twice. The step for
 * the player's own wait relies on flags in the model instead.
 */
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "items/notices/field_notices.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "player/user_info_model.h"
#include "protocol/enums.h"
#include "social/guild/guild_model.h"
#include "social/guild/history/guild_history_info.h"
#include "social/player_text.h"
#include "ui/window/if_open.h"

#include <algorithm>

namespace yondel {
namespace {

// Text that isn't a number gives 0, so any later date counts as new.
std::uint64_t DateIn(const Config::StringDataSaveAs& stored)
{
    return Parse<std::uint64_t>(stored.Value()).value_or(0);
}

} // namespace

// A wait of 8 hours adds 28'800'000 ms, multiplied in 64 bits so that long waits don't overflow.
DateTime GuildModel::ItemRequestEnd(DateTime askedAt)
{
    return askedAt + TimeSpan{std::int64_t{GameSettingsHelper::GuildItemRequestWaitHour.Value()} * 3'600'000};
}

// An end that is 999 ms away already counts as reached.
bool GuildModel::IsAhead(DateTime end) { return end - GameTime::DateNow() >= TimeSpan{1000}; }

void GuildModel::SetItemRequestTime()
{
    const auto self = SelfGuildMemberInfo();
    if (!self) return;
    DateTime askedAt = self->RequestDate;
    for (const auto& entry : GuildHistoryDict)
        if (entry->LogType == enum_guild_log_type::item_request && entry->AccountId == self->AccountId)
            askedAt = std::max(askedAt, entry->CreatedAt);
    // The maximum keeps an older record from shortening a wait that is already known.
    itemRequestDate = std::max(itemRequestDate, ItemRequestEnd(askedAt));
}

void GuildModel::SetItemRequestNotification()
{
    const auto* menu = IfOpen<UIFieldMenu>(WindowIndex::FieldMenu);
    // Leave before collecting: the steps below also mark events as told, so with the menu closed
    // their notices would be used up unseen.
    if (!IsBelongingGuild() || !menu) return;
    std::vector<std::string> notices;
    NotePresents(notices);
    NoteMembersRequests(notices);
    NoteOwnWait(notices);
    if (auto* ticker = menu->ItemRequestNotification(); ticker && !notices.empty()) ticker->Enqueue(notices);
}

void GuildModel::NotePresents(std::vector<std::string>& notices) const
{
    auto& stored = Config::GetGameConfig().ItemRequestMemberPresentDate;
    std::uint64_t latest = 0;
    for (const auto& present : GuildItemRequestHistoryInfoList) latest = std::max(latest, present.RequestDateRoot);
    // One notice covers all new presents. An empty list leaves `latest` at 0 and ends here.
    if (latest <= DateIn(stored)) return;
    stored = std::to_string(latest);
    notices.push_back(TextOf("DIC_GUILD_ITEM_REQUEST_NOTIFICATION_MEMBER_PRESENT"));
}

void GuildModel::NoteMembersRequests(std::vector<std::string>& notices) const
{
    auto& stored = Config::GetGameConfig().ItemRequestMemberRequestDate;
    // Stays fixed during the loop. With 100 stored and requests at 120 and 150, both members are
    // named and 150 is stored; a comparison with the growing `latest` could skip the 120.
    const std::uint64_t told = DateIn(stored);
    std::uint64_t latest = told;
    for (const auto& [id, member] : GuildMemberInfoDict) {
        if (id == UserInfoModel::Get().AccountId || member->RequestDateRoot <= told ||
            !IsAhead(ItemRequestEnd(member->RequestDate)))
            continue;
        latest = std::max(latest, member->RequestDateRoot);
        notices.push_back(TextOf("DIC_GUILD_ITEM_REQUEST_NOTIFICATION_MEMBER_REQUEST",
            PlayerText::Literal(PlayerText::OneLine(member->Name))));
    }
    if (latest > told) stored = std::to_string(latest);
}

void GuildModel::NoteOwnWait(std::vector<std::string>& notices)
{
    if (!SelfGuildMemberInfo()) return;
    SetItemRequestTime();
    const bool wasWaiting = std::exchange(IsInItemRequest, IsAhead(itemRequestDate));
    // Tells the player when a wait has just ended, or once if no wait was running at the first
    // check.
    if (IsInItemRequest || (!wasWaiting && isCanItemRequestNotification)) return;
    isCanItemRequestNotification = true;
    notices.push_back(TextOf("DIC_GUILD_ITEM_REQUEST_NOTIFICATION_CAN_REQUEST"));
}

} // namespace yondel
