#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/date_time.h"

#include <optional>
#include <string>
#include <vector>

namespace yondel {

/// An entry of the guild's log, or a message on the enigma's board.
struct GuildHistoryInfo {
    struct ReplayTeamData {
        std::uint32_t AccountId = 0, AuthLevel = 0;
        leader_character_struct LeaderCharacter{};
        std::string Name;
        std::uint32_t Result = 0;
    };
    /// A duel between members.
    struct ReplayData {
        std::uint32_t HistoryId = 0;
        std::uint64_t StartDate = 0;
        std::optional<ReplayTeamData> Team1Data, Team2Data; // none: the text couldn't be parsed
    };
    struct ShareReplayTeamData {
        std::uint32_t accountId = 0;
        std::string name, guildName;
        std::uint32_t guildFlag = 0;
        std::int32_t score = 0;
    };
    /// The replay of a battle that a member shares with the guild.
    struct ShareReplayData {
        std::string comment;
        std::uint32_t historyId = 0, replayRank = 0, seasonId = 0;
        std::uint64_t startTime = 0;
        std::optional<ShareReplayTeamData> team1, team2; // none: the text couldn't be parsed
    };

    GuildHistoryInfo() = default;
    explicit GuildHistoryInfo(const guild_history_data_struct& entry);
    GuildHistoryInfo(const enigma_board_message_struct& message, std::uint32_t guildId);
    /// Empty if the server has sent fewer keywords.
    std::string Keyword(std::size_t index) const { return index < Keywords.size() ? Keywords[index] : ""; }

    std::uint32_t HistoryId = 0, GuildId = 0, AccountId = 0;
    std::vector<std::string> Keywords;
    std::uint32_t LogType = 0; // enum_guild_log_type
    guild_item_request_struct ItemRequest{};
    std::uint64_t CreatedAtRoot = 0; // seconds
    DateTime CreatedAt;
    std::optional<ReplayData> Replay;
    std::optional<ShareReplayData> ShareReplay;
    bool IsAddDraw = false; // stands for older entries that the log doesn't show yet
};

} // namespace yondel
