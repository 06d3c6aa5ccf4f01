/*
 * Fills three windows: the rankings, the enemies of a stage and the guild's board. The ranking
 * window asks for its data when it appears, keeps the reply and draws from it whenever the tab
 * changes, so changing tabs sends no new request. The enemy window builds one cell for each known
 * monster and passes taps to Select, which moves the mark and the details together. The board
 * window leaves its contents to the guild history view and records when the player looked at it.
 */
#include "modes/enigma/menu/information_windows.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/skills/ui_condition_resist_window.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/enigma/menu/ui_enigma_top_menu.h"
#include "modes/enigma_model.h"
#include "modes/shared/ranking_list.h"
#include "social/guild/guild_model.h"
#include "social/guild/history/ui_guild_history.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

// A smaller rank is better: from 5 to 3 gives "▲", from 3 to 5 gives "▼". A previous rank of 0
// means there is nothing to compare with, so the text stays empty.
std::string RankChange(std::uint32_t rank, std::uint32_t previousRank)
{
    if (previousRank == 0) return "";
    return rank < previousRank ? "▲" : rank > previousRank ? "▼" : "−";
}

RankingRows RowsOf(const std::vector<enigma_guild_ranking_struct>& guilds)
{
    RankingRows rows;
    for (const auto& guild : guilds) {
        rows.push_back({.Rank = guild.rank,
            .Score = guild.score,
            .GuildName = guild.guild_name,
            .GuildId = guild.guild_id,
            .GuildFlagId = guild.flag_id,
            .Detail = RankChange(guild.rank, guild.previous_rank)});
    }
    return rows;
}

RankingRow MemberRow(const enigma_player_ranking_struct& player)
{
    RankingRow row{.Rank = player.rank, .Name = player.name, .Score = player.score, .AccountId = player.account_id};
    // An account that is not in the guild's member list keeps the row's default AuthLevel.
    if (const auto member = GuildModel::Get().GuildMemberInfoDict.Find(player.account_id))
        row.AuthLevel = member->AuthLevel;
    return row;
}

// Builds the player's own row when the ranking does not list them. Rank and score are not given
// and so keep their defaults, and without a member record the whole row is empty.
RankingRow UnrankedMember()
{
    const auto self = GuildModel::Get().SelfGuildMemberInfo();
    return self ? MemberRow({.account_id = self->AccountId, .name = self->Name}) : RankingRow{};
}

RankingRow UnlistedGuild(const enigma_score_information_struct& standing)
{
    // Without a guild there is no standing to show, so the row stays empty.
    if (!GuildModel::Get().IsBelongingGuild()) return {};
    return RankingRow::OfGuild(standing.rank, standing.score, OwnGuildDisplay());
}

void UpdateLastCheckedEnigmaBoardTime() { EnigmaModel::SetLastCheckedEnigmaBoardTime(GameTime::Now().time); }

} // namespace

void UIEnigmaRankingWindow::OnCreate()
{
    tabs.Connect(*this, rankingTab, [this](RankingType) { UpdateRankingCells(); });
}

void UIEnigmaRankingWindow::OnAppear()
{
    // The listener is set up before the request goes out, so that the reply cannot be missed.
    // Selecting the current tab again redraws the list with the new answer.
    Hear(EnigmaModel::Get().OnUpdateEnigmaRanking, [this](const A2C_response_enigma_ranking& reply) {
        answer = reply;
        tabs.Select(tabs.Current());
    });
    EnigmaModel::Get().RequestEnigmaRanking();
}

void UIEnigmaRankingWindow::SetUp() { seasonTime->Show(); }

void UIEnigmaRankingWindow::UpdateRankingCells()
{
    constexpr RankingStyle style{.rankKey = "DIC_CMN_RANKING_FORMAT", .noRankKey = "DIC_CMN_EMPTY_NUM", .score = "{0}"};
    // A tab can be drawn before the first reply is here; the list is then left empty.
    if (!answer) return ranking->Clear();
    const bool ofMembers = tabs.Current() == RankingType::guildMember;
    RankingRows rows;
    if (ofMembers)
        std::ranges::transform(answer->in_guild_ranking, std::back_inserter(rows), MemberRow);
    else
        rows = RowsOf(tabs.Current() == RankingType::myGuild ? answer->self_guild_ranking : answer->top_ranking);
    // The iterator points into rows, so ShowOwn has to copy the row before Show takes the vector
    // away. If the player or guild is not listed, the row comes from the member record or from
    // self_score, depending on the tab.
    const auto own = std::ranges::find_if(rows, &RankingRow::IsOwn);
    ranking->ShowOwn({own != rows.end() ? *own
                         : ofMembers    ? UnrankedMember()
                                        : UnlistedGuild(answer->self_score)},
        style);
    ranking->Show(std::move(rows), style);
}

// The mob must not be null, since its icon, attribute and name are read at once. The window
// filters its list for this reason.
void UIEnigmaEnemyInformationCell::SetUp(Row<MobData> mob, std::function<void()> onTap)
{
    mobData = mob;
    tapped = std::move(onTap);
    itemIcon->SetupOnlyIcon(mob->Icon());
    elementIcon->SetAttribute(static_cast<int>(mob->attribute));
    nameLabel->SetText(std::string(mob->name));
}

void UIEnigmaEnemyInformationCell::OnClickConditionResistInfo()
{
    if (mobData) WindowManager::CreateAndOpen<&UIConditionResistWindow::SetUp>(mobData, false, 0u);
}

void UIEnigmaEnemyInformationWindow::SetUp(std::uint32_t enigmaCode)
{
    SetTextKey(
        titleLabel, "DIC_ENIGMA_ENEMY_INFORMATION_TITLE", OrEmpty(EnigmaTableHelper::GetEnigmaData(enigmaCode)).name);
    // Drops enemies whose monster is missing from the master data. The cells and Select both use
    // the result of GetMobData without checking it again.
    const auto enemies = All(EnigmaEnemyInformationTableHelper::GetEnigmaEnemyInformationDataList(enigmaCode),
        [](const EnigmaEnemyInformationData& enemy) { return MobTableHelper::GetMobData(enemy.mobCode) != nullptr; });
    cells.Fill(
        table, cellBase, enemies, [this](UIEnigmaEnemyInformationCell& cell, Row<EnigmaEnemyInformationData> enemy) {
            // The row is captured by value because the tap comes long after the fill; the cell's
            // address serves Select as its identity.
            cell.SetUp(MobTableHelper::GetMobData(enemy->mobCode), [this, &cell, enemy] { Select(&cell, *enemy); });
        });
    // The first enemy is chosen through its own tap handler, so its mark and details are set just
    // as by a tap. With no enemies, Select clears the name and description.
    if (enemies.empty())
        Select(nullptr, {});
    else
        cells[0].OnClickButton();
}

void UIEnigmaEnemyInformationWindow::Select(
    const UIEnigmaEnemyInformationCell* chosen, const EnigmaEnemyInformationData& enemy)
{
    for (const auto& cell : cells) cell->SetSelected(cell.Get() == chosen);
    nameLabel->SetText(chosen ? std::string(MobTableHelper::GetMobData(enemy.mobCode)->name) : "");
    descriptionLabel->SetText(std::string(enemy.description));
}

void UIEnigmaBoardWindow::SetUp()
{
    uiGuildHistory->SetupEnigma();
    UpdateLastCheckedEnigmaBoardTime();
}

void UIEnigmaBoardWindow::Close()
{
    // The time is stored again on closing, so that messages read while the board was open count as
    // seen. A window that is not open leaves the stored time unchanged.
    if (IsOpen()) UpdateLastCheckedEnigmaBoardTime();
    FieldWindow::Close();
}

} // namespace yondel
