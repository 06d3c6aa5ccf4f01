/*
 * Builds log entries from what the server sends. Two types carry a replay as JSON in their first
 * keyword, which the constructor parses at once. The readers throw on bad data, and IfReadable
 * turns that into an empty optional, so that one broken replay doesn't spoil the whole log.
 * UIGuildHistory::GroupOf later leaves out entries whose replay is empty.
 */
#include "social/guild/history/guild_history_info.h"

#include "protocol/enums.h"
#include "social/guild/guild_records.h"

#include "engine/error.h"
#include "engine/json.h"
#include "engine/numbers.h"

namespace yondel {
namespace {

using History = GuildHistoryInfo;

/// These readers accept numbers as texts and texts as numbers. They throw if a value is missing or has another type.
std::string TextIn(const Json& value)
{
    if (value.IsText()) return value.Text();
    if (value.IsNumber()) return value.Dump();
    throw Error(ErrorKind::Format, "a replay lacks a value");
}

// Goes through the text, so 12 and "12" both give 12.
template <class T = std::uint32_t> T NumberIn(const Json& value)
{
    if (const auto number = Parse<T>(TextIn(value))) return *number;
    throw Error(ErrorKind::Format, "a replay has a value that is no number");
}

// The size is a minimum that makes the callers' fixed indices valid; longer lists are accepted.
const Json::Array& ListIn(const Json& value, std::size_t size)
{
    if (value.Items().size() < size) throw Error(ErrorKind::Format, "a replay has a list that is too short");
    return value.Items();
}

// Just Error counts as unreadable; other exceptions pass through.
template <class Read, class From> auto IfReadable(Read read, const From& from) -> std::optional<decltype(read(from))>
{
    try {
        return read(from);
    } catch (const Error&) {
        return {};
    }
}

History::ReplayTeamData GetReplayTeamData(const Json& team)
{
    const auto& leader = ListIn(team["leader_character"], 3);
    // The values are matched to the struct's fields by position, so the order here must follow the
    // declaration.
    return {NumberIn(team["account_id"]), NumberIn(team["authlevel"]),
        {NumberIn<std::uint64_t>(leader[0]), NumberIn(leader[1]), NumberIn(leader[2])}, TextIn(team["name"]),
        NumberIn(team["result"])};
}

History::ReplayData GetReplayData(const std::string& text)
{
    const Json replay = Json::Parse(text);
    // The teams are guarded one by one: a broken team is left empty and the other survives. A bad
    // id or date throws out of this function, and the constructor then drops the whole replay.
    return {NumberIn(replay["history_id"]), NumberIn<std::uint64_t>(replay["startdate"]),
        IfReadable(GetReplayTeamData, replay["team1data"]), IfReadable(GetReplayTeamData, replay["team2data"])};
}

History::ShareReplayTeamData GetShareReplayTeamData(const Json& team)
{
    const auto& values = ListIn(team, 5);
    // Here a team is a plain list, read by position: account, name, guild name, flag and score.
    // The score is signed and may be negative.
    return {NumberIn(values[0]), TextIn(values[1]), TextIn(values[2]), NumberIn(values[3]),
        NumberIn<std::int32_t>(values[4])};
}

History::ShareReplayData GetShareReplayData(const std::string& text)
{
    const Json replay = Json::Parse(text);
    // This format spells its keys differently from the one above, such as "historyid" for
    // "history_id", so the two can't share a reader.
    return {TextIn(replay["comment"]), NumberIn(replay["historyid"]), NumberIn(replay["replayrank"]),
        NumberIn(replay["seasonid"]), NumberIn<std::uint64_t>(replay["starttime"]),
        IfReadable(GetShareReplayTeamData, replay["team1"]), IfReadable(GetShareReplayTeamData, replay["team2"])};
}

} // namespace

GuildHistoryInfo::GuildHistoryInfo(const guild_history_data_struct& entry)
    : HistoryId(entry.history_id), GuildId(entry.guild_id), AccountId(entry.account_id), Keywords(entry.keyword),
      LogType(entry.type), ItemRequest(entry.item_request), CreatedAtRoot(entry.created_at),
      CreatedAt(GuildDate(entry.created_at))
{
    // Runs after the members are initialised, since it reads both LogType and Keywords.
    if (LogType == enum_guild_log_type::duel_battle_end) Replay = IfReadable(GetReplayData, Keyword(0));
    if (LogType == enum_guild_log_type::replay_share) ShareReplay = IfReadable(GetShareReplayData, Keyword(0));
}

// The message becomes the first keyword of a comment entry, where the comment view also finds the
// text of guild comments. The caller supplies the guild's id.
GuildHistoryInfo::GuildHistoryInfo(const enigma_board_message_struct& message, std::uint32_t guildId)
    : HistoryId(message.id), GuildId(guildId), AccountId(message.account_id), Keywords{message.message},
      LogType(enum_guild_log_type::comment), CreatedAtRoot(message.created_at), CreatedAt(GuildDate(message.created_at))
{
}

} // namespace yondel
