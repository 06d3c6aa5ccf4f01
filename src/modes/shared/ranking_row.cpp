/*
 * Builds the uniform rows that ranking lists show and tells which of them are the player's. Which
 * id is set decides the kind of a row: OfPlayer sets AccountId and OfGuild sets GuildId, and IsOwn
 * relies on that. The player's own account and guild are read from the models at each call.
 */
#include "modes/shared/ranking_row.h"

#include "player/user_info_model.h"
#include "protocol/structs.h"
#include "social/guild/guild_model.h"

namespace yondel {

RankingRow RankingRow::OfPlayer(std::uint32_t rank, std::uint32_t accountId, std::string name, std::uint64_t score,
    const guild_display_information_struct& guild)
{
    return {.Rank = rank,
        .Name = std::move(name),
        .Score = score,
        .GuildName = guild.guild_name,
        .AccountId = accountId,
        .GuildFlagId = guild.flag_id};
}

RankingRow RankingRow::OfGuild(std::uint32_t rank, std::uint64_t score, const guild_display_information_struct& guild)
{
    return {.Rank = rank,
        .Score = score,
        .GuildName = guild.guild_name,
        .GuildId = guild.guild_id,
        .GuildFlagId = guild.flag_id};
}

RankingRow RankingRow::Unranked()
{
    const UserInfoModel& player = UserInfoModel::Get();
    return OfPlayer(0, player.AccountId, player.Name, 0, OwnGuildDisplay());
}

bool RankingRow::IsOwn() const
{
    // For a player's row the account alone decides, so a guild mate's row isn't the player's own.
    if (AccountId != 0) return AccountId == UserInfoModel::Get().AccountId;
    // Without the check for 0, an empty row would match a player who has no guild.
    return GuildId != 0 && GuildId == OwnGuildDisplay().guild_id;
}

RankingRows SortedByRank(RankingRows rows)
{
    std::ranges::stable_sort(rows, {}, &RankingRow::Rank);
    return rows;
}

guild_display_information_struct OwnGuildDisplay()
{
    const GuildModel& guild = GuildModel::Get();
    // GuildInfo is dereferenced only after this check.
    if (!guild.IsBelongingGuild()) return {};
    return {guild.GuildInfo->GuildId, guild.GuildInfo->GuildName, guild.FlagID()};
}

} // namespace yondel
