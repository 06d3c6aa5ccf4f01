/*
 * Fills ranking rows into cells according to a RankingStyle. RankingList::Show passes the rows to
 * a carousel list with a set-up function that calls RankingCell::Set and routes a tap to OnTapRow
 * with that row. The player's own row goes through the same Set, but sits in a separate cell.
 */
#include "modes/shared/ranking_list.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/shared/guild_flag.h"
#include "social/guild/guild_model.h"
#include "social/player_text.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

void ShowPlayersName(const Ref<UILabel>& label, std::string_view name)
{
    if (!label) return;
    // Markup is turned off because players choose these names; otherwise codes in a name would be
    // interpreted.
    label->SetMarkup(false);
    label->SetText(PlayerText::OneLine(name));
}
void ShowGuildsName(const Ref<UILabel>& label, std::string_view name)
{
    ShowPlayersName(label, name);
    SetActive(label, !name.empty());
}

void RankingCell::Set(const RankingRow& row, const RankingStyle& style)
{
    constexpr Color placeColors[] = {{1, 0.83f, 0.3f, 1}, {0.8f, 0.85f, 0.9f, 1}, {0.9f, 0.6f, 0.4f, 1}, {1, 1, 1, 1}};
    // The substitute texts apply only to rank 0, and only if the style provides them.
    const auto lacks = [&](std::string_view key) { return row.Rank == 0 && !key.empty(); };
    SetTextKey(rankLabel, lacks(style.noRankKey) ? style.noRankKey : style.rankKey, row.Rank);
    // Ranks 1 to 3 take the first three colours, later ranks the last. Rank 0 wraps round to the
    // largest unsigned value and so also gets the last one.
    if (style.honoursFirst) UIUtility::SetLabelColor(rankLabel, placeColors[std::min(row.Rank - 1, 3u)]);
    SetLabelText(pointLabel, lacks(style.noScoreKey) ? TextOf(style.noScoreKey) : Format(style.score, row.Score));
    SetLabelText(detailLabel, row.Detail);
    SetActive(detailLabel, !row.Detail.empty());

    // A row without a player's name stands for a guild: the guild's name moves to the main label
    // and the guild label is hidden.
    const bool isGuild = row.Name.empty();
    ShowPlayersName(nameLabel, isGuild ? row.GuildName : row.Name);
    ShowGuildsName(guildLabel, isGuild ? "" : row.GuildName);
    // Flag id 0 hides the icon for a row without a guild.
    ShowGuildFlag(guildFlagIcon, row.GuildName.empty() ? 0 : row.GuildFlagId);
    // Hidden first, since a refilled cell may still show the icon of an earlier row.
    SetActive(memberClassIcon, false);
    if (row.AuthLevel) GuildModel::SetRankIcon(*row.AuthLevel, memberClassIcon, memberClassLabel);
    SetActive(pointIcon, style.pointItemCode != 0);
    if (pointIcon && style.pointItemCode != 0) pointIcon->Set(ItemTableHelper::GetItemData(style.pointItemCode).Icon);
    // Without the check for 0, a player without a guild could match other rows that have none.
    const bool isMate = style.marksGuildMates && row.GuildId != 0 && row.GuildId == OwnGuildDisplay().guild_id;
    SetActive(ownMark, isMate || (style.marksOwn && row.IsOwn()));
}

void RankingList::Show(RankingRows rows, const RankingStyle& style)
{
    SetActive(noDataSymbol, rows.empty());
    const auto setUp = [this, style](RankingCell& cell, const RankingRow& row) {
        cell.Set(row, style);
        cell.onClick = [this, row] { OnTapRow(row); };
    };
    // If the server sends the same ranking again, the list stays where the player has scrolled it.
    const auto who = [](const RankingRow& row) { return std::tie(row.AccountId, row.GuildId, row.Name); };
    // Only account, guild and name are compared, in order. If just scores change, the cells are
    // refilled in place; if two rows swap places, the list is filled anew.
    if (std::ranges::equal(rows, cells.Entries(), {}, who, who))
        cells.Refill(tableView, cellTemplate, std::move(rows), setUp);
    else
        cells.Fill(tableView, cellTemplate, std::move(rows), setUp);
}

void RankingList::Clear()
{
    // The sign is hidden because an empty list here means that the reply is still to come.
    SetActive(noDataSymbol, false);
    cells.Clear();
}

void RankingList::ShowOwn(const RankingRows& own, const RankingStyle& style)
{
    SetActive(ownRankCell, true);
    ownRankCell->Set(own.empty() ? RankingRow::Unranked() : own.front(), style);
}

void RankingList::ScrollTo(int index)
{
    tableView->FocusScrollPosition(tableView->object.Above<UIScrollView>(), index);
}

void RankingList::HideOwn() { SetActive(ownRankCell, false); }

} // namespace yondel
