/*
 * Fills two kinds of cells in the guild's log, one for duels between members and one for battles
 * shared with the guild. Both call SetBattle first, which clears what a reused cell still holds,
 * and then fill their labels. If the cell's object is active, they finally start ResetButtons,
 * which asks the replay server through SearchFile and then shows the fitting buttons. That routine
 * is kept in `searching`, where the next SetBattle stops it.
 */
#include "colosseum/replays/guild_history_replay_cells.h"

#include "colosseum/colosseum_manager.h"
#include "core/game_time.h"
#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "player/user_info_model.h"
#include "social/guild/guild_model.h"
#include "social/guild/history/guild_history_info.h"
#include "ui/layout/icon.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

std::string AgeText(DateTime createdAt)
{
    constexpr std::int64_t day = 86'400'000;
    // Counts full periods of 24 hours, not calendar days. An age of 30 hours gives 108,000,000 /
    // 86,400,000 = 1 and shows as one day; an entry from 23:00 read at 08:00 the next morning
    // gives 0 and shows "23:00".
    const std::int64_t days = (GameTime::DateTimeNow() - createdAt).milliseconds / day;
    return days > 0 ? TextOf("DIC_PLAYER_DETAIL_LAST_LOGIN_DAY", days) : Calendar(createdAt, Zone::Local).Text("HH:mm");
}

} // namespace

GuildLeaderInfo::GuildLeaderInfo() = default;

void GuildLeaderInfo::SetUp(
    const std::string& name, std::optional<std::uint32_t> authLevel, std::uint64_t leaderCode, std::uint32_t gender)
{
    const auto leader = CharacterTableHelper::GetCharacterData(leaderCode, gender);
    UIUtility::SetActive(LeaderIcon, leader != nullptr);
    if (leader) LeaderIcon->Show(leader);
    // Tests for presence, not for the value, so a level of 0 still gets its icon.
    UIUtility::SetActive(LeaderRankIcon, authLevel.has_value());
    if (authLevel) GuildModel::SetRankIcon(*authLevel, LeaderRankIcon, LeaderRankLabel);
    ShowPlayersName(LeaderNameLabel, name);
}

UIGuildHistoryReplayCell::UIGuildHistoryReplayCell() = default;

void UIGuildHistoryReplayCell::SetData(const Shared<GuildHistoryInfo>& info)
{
    // value() throws std::bad_optional_access if the entry has no Replay.
    const GuildHistoryInfo::ReplayData& battle = info->Replay.value();
    const std::uint32_t viewer = UserInfoModel::Get().AccountId;
    // These are copies, so swapping them leaves the entry itself unchanged. A missing team becomes
    // a default one.
    auto left = battle.Team1Data.value_or(GuildHistoryInfo::ReplayTeamData{}),
         right = battle.Team2Data.value_or(GuildHistoryInfo::ReplayTeamData{});
    // With accounts 7 and 9 and viewer 9, account 9 moves to the left. From here on `left` decides
    // the result shown, the file name and isMine.
    if (right.AccountId == viewer) std::swap(left, right);
    SetBattle(battle.HistoryId, enum_colosseum_type::guild);
    leftLeaderInfo->SetUp(left.Name, left.AuthLevel, left.LeaderCharacter.code, left.LeaderCharacter.gender);
    rightLeaderInfo->SetUp(right.Name, right.AuthLevel, right.LeaderCharacter.code, right.LeaderCharacter.gender);
    UIUtility::SetLabelText(dateLabel, AgeText(info->CreatedAt));
    ShowResult(left.Result);

    // Must follow SetBattle, which clears the path. The left player's file is the first guess;
    // SearchFile replaces it if it finds a recording on the server.
    replayFilePath = ColosseumManager::GetReplayFileName(battle.StartDate, left.AccountId);
    const bool isMine = left.AccountId == viewer;
    // An inactive cell starts no search, so its buttons stay hidden until SetData runs again while
    // it is active.
    if (object.Active())
        searching = StartRoutine(ResetButtons(
            battle.StartDate, isMine ? std::vector{viewer} : std::vector{left.AccountId, right.AccountId}, isMine));
}

Routine UIGuildHistoryReplayCell::ResetButtons(
    std::uint64_t startTime, std::vector<std::uint32_t> recorders, bool isMine)
{
    // For the viewer's own battle only their own recording is looked up, so finding it means that
    // it is shared. For other battles the answer isn't used: without a find, OfferFile works with
    // the path that SetData has set.
    const bool isShared = co_await SearchFile(startTime, std::move(recorders));
    if (isMine)
        OfferSharing(isShared);
    else
        OfferFile();
}

UIGuildHistoryShareReplayCell::UIGuildHistoryShareReplayCell() = default;

void UIGuildHistoryShareReplayCell::SetUp(const Shared<GuildHistoryInfo>& info)
{
    namespace Result = enum_colosseum_result_state;
    const GuildHistoryInfo::ShareReplayData& battle = info->ShareReplay.value();
    const std::array teams = {battle.team1.value_or(GuildHistoryInfo::ShareReplayTeamData{}),
        battle.team2.value_or(GuildHistoryInfo::ShareReplayTeamData{})};
    SetBattle(battle.historyId, enum_colosseum_type::duel);
    // A sharer who is no longer among the members gets a placeholder name and, through the empty
    // level, no rank icon.
    if (const auto member = GuildModel::Get().GetGuildMember(info->AccountId))
        memberInfo->SetUp(member->Name, member->AuthLevel, member->LeaderCharacterCode, member->LeaderCharacterGender);
    else
        memberInfo->SetUp("----", std::nullopt, 0, 0);
    SetTextKey(replayRankRabel, "DIC_GUILD_ITEM_SHARE_REPLAY_RANK_TITLE",
        OrEmpty(DuelRankingTableHelper::Get(battle.replayRank)).name);
    UIUtility::SetLabelText(timeLabel, AgeText(info->CreatedAt));
    ShowPlayersName(commentLabel, battle.comment);
    // at() throws if one of the lists has fewer than two entries, so the layout must fill both
    // sides.
    for (std::size_t side = 0; side < teams.size(); ++side) {
        ShowGuildFlag(guildFlagIcons.at(side), teams[side].guildFlag);
        ShowPlayersName(guildNameLabels.at(side), teams[side].guildName);
        ShowPlayersName(nameLabels.at(side), teams[side].name);
    }
    // The result is derived from the scores as seen by the first team, which stays on the left
    // whoever is looking: 12 to 9 is a win, 9 to 12 a loss, equal scores a draw.
    ShowResult(teams[0].score > teams[1].score   ? Result::win
               : teams[0].score < teams[1].score ? Result::lose
                                                 : Result::draw);
    // Must follow SetBattle, which sets the historyId used here and hides both cool objects.
    OfferCool(battle.seasonId);
    if (object.Active())
        searching = StartRoutine(ResetButtons(battle.startTime, {teams[0].accountId, teams[1].accountId}));
}

Routine UIGuildHistoryShareReplayCell::ResetButtons(std::uint64_t startTime, std::vector<std::uint32_t> recorders)
{
    // If neither player's recording is on the server, the cell offers neither play nor download,
    // even if the device has a file.
    if (co_await SearchFile(startTime, std::move(recorders))) OfferFile();
}

} // namespace yondel
