/*
 * Keeps the arena's state and sends its requests. Most requests store a callback beside a
 * PendingRequest; the matching handler ends the request, updates the state and then runs the
 * callback. The top information comes first, since it supplies the season, the characters already
 * used and the attack power, on which the search for opponents and the recommended team depend.
 * Starting a battle sets a flag that later brings the player back to the list of opponents.
 */
#include "modes/arena/arena_model.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "battle/formations/recommended_formations.h"
#include "boot/common_dialog_template.h"
#include "colosseum/menus/notices/ui_field_duel_held_notification.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "modes/arena/ui_arena_opponent_window.h"
#include "modes/arena/ui_arena_season_result_window.h"
#include "modes/arena/ui_arena_top_menu.h"
#include "modes/shared/owned_characters.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

constexpr std::string_view offSeason = "DIC_ARENA_MENU_DAILOG_FIALED_REQUEST_INFO_OFF_SEASON",
                           busy = "DIC_ARENA_MENU_DAILOG_FIALED_REQUEST_INFO_BUSY";

/// A callback for a request that has timed out: drops the request's own callback, since the player may be elsewhere
/// when a late reply arrives.
template <class Awaited> std::function<void()> GiveUp(Awaited& awaited)
{
    // The reference lasts because the callers pass callbacks that are members of the model.
    return [&awaited] {
        awaited = {};
        // otherwise the list of opponents would open at the next change of area
        ArenaModel::Get().ReopenArenaOpponentWnd = false;
        CommonDialogTemplate::TellSilence();
    };
}

} // namespace

void ArenaModel::Listen()
{
    Hear<&ArenaModel::OnTopInformation, &ArenaModel::OnPreviousSeason, &ArenaModel::OnRanking,
        &ArenaModel::OnEnemyDecks, &ArenaModel::OnBattleRefused, &ArenaModel::OnDefenseStored,
        &ArenaModel::OnHistory>();
    // A successful start is answered by the battle itself, so the request ends here;
    // OnBattleRefused ends it otherwise.
    Hear<A2C_battle_initialize>([this](const auto&) { startRequest.End(); });
}

std::string ArenaModel::GetRankString(std::uint32_t rank) { return TextOf("DIC_ARENA_MENU_RANK_SIMPLE", rank); }

bool ArenaModel::IsArenaAvaliable()
{
    const std::string_view key = UserFlagKey::IndexSinarioContentsOpenArena;
    // Nothing sets this back to false, so an arena once found open stays open for the life of the
    // model.
    if (GameSettingsHelper::ReadParams(key) && UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetBitValue(key))
        isArenaAvaliable = true;
    return isArenaAvaliable;
}

void ArenaModel::RequestOpenArenaTopMenu()
{
    ArenaModel& arena = Get();
    if (!arena.IsArenaAvaliable()) return Tell("DIC_ARENA_DIALOG_ARENA_UNOPENED");
    FieldManager::ForceSelfMoveStop(false);
    arena.SendRequestDefaultTopArenaInfo([&arena] {
        // OnTopInformation fills SeasonResultInfo before it runs this callback, so a result takes
        // the place of the menu.
        if (arena.SeasonResultInfo) return arena.ShowSeasonResult();
        WindowManager::CreateAndOpen<&UIArenaTopMenu::SetupAsDefaultTop>();
    });
}

void ArenaModel::ReOpenArenaMenu()
{
    SendRequestDefaultTopArenaInfo([this] {
        const UIFieldMenu* menu = UIFieldMenu::Current();
        if (auto* notice = menu ? menu->GetDuelHeldNotification() : nullptr; notice && notice->IsActiving())
            notice->Close();
        // Can be read without a check, as OnTopInformation has just set it.
        if (CurrentArenaInfo->IsInBattle()) return RequestOpenOpponentWindow();
        ReopenArenaOpponentWnd = false;
        Tell(offSeason, {.then = [] { Get().ShowSeasonResult(); }});
    });
}

void ArenaModel::ShowSeasonResult()
{
    // Taken out before it is shown, so a second call does nothing until another reply brings a
    // result.
    const auto result = std::exchange(SeasonResultInfo, {});
    if (!result) return;
    WindowManager::Close(WindowIndex::ArenaTopMenu);
    WindowManager::CreateAndOpen<&UIArenaSeasonResultWindow::SetupData>(*result);
}

void ArenaModel::SendRequestDefaultTopArenaInfo(std::function<void()> onRecv)
{
    // If Send declines, the new callback is dropped and the one already waiting stays in place.
    if (topRequest.Send(C2A_request_arena_top_information{}, GiveUp(onTop))) onTop = std::move(onRecv);
}

void ArenaModel::OnTopInformation(const A2C_response_arena_top_information& top)
{
    // A reply that is no longer awaited still updates the state below, but runs no callback.
    const bool isAwaited = topRequest.End();
    CurrentArenaInfo = ArenaInfo::Of(top.season_info);
    CalculateBp();
    SeasonResultInfo.reset();
    if (!top.last_season_result.empty())
        SeasonResultInfo = {top.last_season_result.front().rank, top.last_season_result.front().score};
    ParticipatedCharacaterList.clear();
    ParticipatedHeroCount = 0;
    for (const std::uint32_t serial : top.used_chara_serial) {
        const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(serial);
        // Characters whom the player no longer owns are skipped. Monsters are listed as used but
        // not counted, since the count is compared with the number of heroes.
        if (!character) continue;
        ParticipatedCharacaterList.push_back(serial);
        if (!character->IsMonster()) ++ParticipatedHeroCount;
    }
    TakeDefenseTeams(top.self_defense_deck);
    // Emptied before the call, so the callback can itself send another top request without its new
    // callback being lost.
    if (const auto then = std::exchange(onTop, {}); isAwaited) SafeInvoke(then);
}

void ArenaModel::RequestPreviousSeason(std::function<void()> onRecv)
{
    if (previousRequest.SendOrTell(C2A_request_arena_previous_season_information{})) onPrevious = std::move(onRecv);
}

void ArenaModel::OnPreviousSeason(const A2C_response_arena_previous_season_information& reply)
{
    // Taken out before the checks, so a reply that ends in a message leaves no callback behind.
    const auto then = std::exchange(onPrevious, {});
    if (!previousRequest.End()) return;
    const ArenaInfo season = ArenaInfo::Of(reply.season_info);
    if (reply.result == enum_result_state::error_arena_high_load) return Tell(busy);
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    if (season.IsEmpty()) return Tell(offSeason);
    // The stored rankings are keyed by type alone, so those of another season would be mistaken
    // for this one's.
    if (PreviosArenaInfo && PreviosArenaInfo->ArenaTableCode != season.ArenaTableCode) PreviousRankDict.clear();
    PreviosArenaInfo = season;
    SafeInvoke(then);
}

// Reads CurrentArenaInfo, which OnTopInformation must have set. A player who hasn't entered, or
// has no teams, gets no defence formation, and the editor's draft is replaced in either case.
void ArenaModel::TakeDefenseTeams(const std::vector<battleformation_struct>& teams)
{
    if (CurrentArenaInfo->IsEntried && !teams.empty()) {
        // The teams are replaced, but the player's choice of the active one is kept; the first
        // time it is 1.
        DefenseFormation =
            BattleFormation(ArenaDeckMaxMember, DefenseFormation ? DefenseFormation->ActiveFormationId : 1, teams);
        DefenseFormation->CheckNullSlots();
        DefenseFormation->SortTeamsByFormationId();
    } else {
        DefenseFormation.reset();
    }
    EditDefenseTeam.Take(DefenseFormation);
    // Only the client can compute the current battle power of the teams.
    if (!std::exchange(hasToldDefensePower, true)) RequestEditDefenseTeam();
}

// Estimates the attack power from the strongest characters, not from the attack team.
// RequestOpenOpponentWindow relies on it, as it is sent with the request for opponents.
void ArenaModel::CalculateBp()
{
    const auto& formations = BattleFormationModel::Get().OwnBattleFormationList();
    // Compares only the last two digits of the codes: 105 beats 203, because 5 is more than 3. Of
    // equals the first wins.
    const auto best = std::ranges::max_element(formations, {}, [](std::uint64_t code) { return code % 100; });
    auto strongest = StrongestCharacters();
    // Only ever shortens the list: with 4 characters it stays at 4, so no empty entry is added for
    // the loop to dereference.
    strongest.resize(std::min<std::size_t>(strongest.size(), ArenaDeckMaxMember));
    std::uint32_t power = 0;
    for (const auto& character : strongest) power += BattlePowerUtility::GetCharacterBattlePower(*character);
    SelfAttackTeamBP = BattlePowerUtility::GetPartyBattlePower(
        power, BattlePowerUtility::GetYondelBattlePower(), best == formations.end() ? 0 : *best);
}

void ArenaModel::SendRequestRankInfo(
    std::uint32_t arenaCode, RankingKind type, std::function<void(const RankingRows&)> onRecv)
{
    // Noted even when the answer is already known, because OnRanking drops replies that don't
    // match the latest choice.
    askedRanking = type;
    askedArena = arenaCode;
    const auto known = PreviousRankDict.find(type);
    // Rows are stored only while PreviosArenaInfo is set, so a hit means that it can be
    // dereferenced.
    if (known != PreviousRankDict.end() && PreviosArenaInfo->ArenaTableCode == arenaCode) {
        // The known rows answer the player, so a ranking still under way is no longer awaited.
        rankingRequest.End();
        return SafeInvoke(onRecv, known->second);
    }
    if (rankingRequest.Send(C2A_request_arena_ranking{arenaCode, std::uint32_t(type), ArenaRequestRankCount}))
        onRanking = std::move(onRecv);
}

void ArenaModel::OnRanking(const A2C_response_arena_ranking& reply)
{
    // The player may have chosen another ranking meanwhile.
    if (reply.ranking_type != std::uint32_t(askedRanking) || reply.arena_code != askedArena) return;
    rankingRequest.End();
    RankingRows rows;
    for (const arena_ranking_struct& line : reply.ranking_data) {
        const guild_display_information_struct guild{line.guild_id, line.guild_name, line.flag_id};
        rows.push_back(askedRanking == RankingKind::guild
                           ? RankingRow::OfGuild(line.ranking, line.score, guild)
                           : RankingRow::OfPlayer(line.ranking, line.account_id, line.account_name, line.score, guild));
    }
    // An empty ranking is stored too, and so isn't requested again for that season.
    if (PreviosArenaInfo && PreviosArenaInfo->ArenaTableCode == askedArena) PreviousRankDict[askedRanking] = rows;
    SafeInvoke(onRanking, rows);
}

void ArenaModel::RequestBattleHistory(
    HistoryType type, std::function<void(HistoryType, std::vector<ArenaBattleHistoryInfo>)> onRecv)
{
    if (!historyRequest.SendOrTell(C2A_request_arena_battle_history{std::uint32_t(type)})) return;
    // The type is compared before End is called, so a reply of another type leaves the current
    // request waiting.
    onHistory = [this, type, then = std::move(onRecv)](
                    HistoryType answered, std::vector<ArenaBattleHistoryInfo> history) {
        // This may be a late reply to an earlier request.
        if (answered == type && historyRequest.End()) SafeInvoke(then, answered, std::move(history));
    };
}

void ArenaModel::OnHistory(const A2C_response_arena_battle_history& reply)
{
    SafeInvoke(onHistory, HistoryType(reply.history_type),
        std::vector<ArenaBattleHistoryInfo>(reply.history.begin(), reply.history.end()));
}

void ArenaModel::RequestOpenOpponentWindow()
{
    const auto show = [](const ArenaOpponents& opponents) {
        WindowManager::CreateAndOpen<&UIArenaOpponentWindow::Setup>(opponents);
    };
    // Uses the known opponents instead of asking again. If the list was cleared while a refresh
    // time is set, the window opens with an empty list.
    if (PrevOpponentDeckInfoList || RefreshOpponentTimeLeft)
        return show(PrevOpponentDeckInfoList.value_or(ArenaOpponents()));
    SendRequestEnemyDeck(show);
}

void ArenaModel::SendRequestEnemyDeck(std::function<void(const ArenaOpponents&)> onRecv)
{
    if (opponentRequest.Send(C2A_request_arena_enemy_decks{SelfAttackTeamBP}, GiveUp(onOpponents)))
        onOpponents = std::move(onRecv);
}

void ArenaModel::OnEnemyDecks(const A2C_response_arena_enemy_decks& reply)
{
    // Unlike the top information, a reply that is no longer awaited is dropped whole.
    if (!opponentRequest.End()) return;
    ReopenArenaOpponentWnd = false;
    if (reply.result == enum_result_state::error_arena_not_season) return Tell(offSeason);
    if (reply.result == enum_result_state::error_arena_high_load) return Tell(busy);
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);

    constexpr float opponentRefreshMinTime = 10;
    ArenaOpponents opponents;
    for (const auto& deck : reply.enemy_decks) opponents.push_back(ArenaOpponentDeckInfo::Of(deck, SelfAttackTeamBP));
    // The wait lasts at least 10 seconds: a setting of 3 gives 10, one of 30 gives 30.
    RefreshOpponentTimeLeft = GameTime::Now().AddSeconds(
        std::max<float>(GameSettingsHelper::ArenaOpponentRefreshTime, opponentRefreshMinTime));
    PrevOpponentDeckInfoList = opponents;
    SafeInvoke(onOpponents, opponents);
}

void ArenaModel::ReqeustStartBattle(const ArenaOpponentDeckInfo& opponent,
    std::function<void()> onDetectedParticipateChara, std::function<void()> onFailed)
{
    const auto team = GetAttackFormationTeam();
    if (!team) return;
    // Without a callback this check is skipped, and the request goes out even with characters
    // already used.
    if (onDetectedParticipateChara &&
        std::ranges::any_of(team->GetCharacters(), [this](std::uint32_t serial) { return IsCharacterUsed(serial); }))
        return onDetectedParticipateChara();
    const C2A_request_arena_battle_start request{
        opponent.CachedDeckTime, team->GetBattleFormationStruct(), opponent.DeckId, opponent.IsChallengeBattle};
    if (!startRequest.Send(request, GiveUp(onStartRefused))) return;
    // Changed only once the request has been accepted, so a declined one leaves the list of
    // opponents and its refresh time as they were.
    RefreshOpponentTimeLeft.reset();
    ReopenArenaOpponentWnd = true;
    onStartRefused = std::move(onFailed);
}

void ArenaModel::OnBattleRefused(const A2C_response_arena_battle_start& reply)
{
    startRequest.End();
    ReopenArenaOpponentWnd = false;
    RefreshOpponentTimeLeft.reset();
    // Stands for each result that has no text of its own below.
    std::string_view key = "DIC_ARENA_MENU_DAILOG_FIALED_START_BATTLE";
    if (reply.result == enum_result_state::error_arena_not_season) key = offSeason;
    if (reply.result == enum_result_state::error_arena_deck_updated)
        key = "DIC_ARENA_MENU_DAILOG_FIALED_START_BATTLE_UPDATED";
    // The callback moves into the dialog, so none is left for a later refusal to run again.
    Tell(key, {.then = std::exchange(onStartRefused, {})});
}

// Comparing counts is enough, because OnTopInformation counts only used heroes whom the player
// still owns.
bool ArenaModel::ExistAttackTeam() const { return ParticipatedHeroCount < ItemInventoryModel::Get().HeroCount(); }

BattleFormation ArenaModel::GetAttackFormation()
{
    // Built when first needed and then kept until it is reset. Without a season or its defence
    // deck data the result is an empty formation, which callers must expect.
    if (!AttackFormation) {
        if (!CurrentArenaInfo || CurrentArenaInfo->DefenseDeckSetDataList.empty()) return {};
        AttackFormation = BattleFormation(0, 1,
            RecommendedFormations::AutoCreateRecommandBattleFormationForArena(
                {CurrentArenaInfo->DefenseDeckSetDataList[0].defenseDeckCode}, ParticipatedCharacaterList, 0, true));
    }
    AttackFormation->ActiveFormationId = 1;
    // The kept team may contain characters lost since it was built, so its slots are checked at
    // each call.
    if (BattleFormationTeam* team = AttackFormation->GetActiveFormation()) EmptySlotsOfLostCharacters(*team);
    return *AttackFormation;
}

std::optional<BattleFormationTeam> ArenaModel::GetAttackFormationTeam()
{
    // A copy, so changes to the returned team don't reach AttackFormation.
    const auto teams = GetAttackFormation().FormationTeams;
    return teams.empty() ? std::nullopt : std::optional(teams.front());
}

bool ArenaModel::ReCreateAttackFomration()
{
    // Without the reset, GetAttackFormation would return the team it already has.
    AttackFormation.reset();
    return GetAttackFormationTeam().has_value();
}

void ArenaModel::RequestEditDefenseTeam()
{
    const std::optional<BattleFormation>& edited = *EditDefenseTeam;
    if (!edited) return;
    C2A_request_arena_update_self_defense_deck request{edited->GetBattleFormationStructs()};
    // Adds one power for each team, in the order of FormationTeams.
    for (const BattleFormationTeam& team : edited->FormationTeams)
        request.battle_power.push_back(BattlePowerUtility::GetPartyBattlePower(team));
    // The draft counts as sent only if the request was accepted; OnDefenseStored then settles it
    // through Answer.
    if (defenseRequest.Send(request)) EditDefenseTeam.Send(edited);
}

void ArenaModel::OnDefenseStored(const A2C_response_arena_update_self_defense_deck& reply)
{
    defenseRequest.End();
    EditDefenseTeam.Answer(reply.result == enum_result_state::success);
    if (reply.result != enum_result_state::success) return Tell("DIC_ARENA_MENU_DAILOG_FIALED_EDIT_TEAM");
    // Reached only on success, so after a refusal DefenseFormation still holds the teams last
    // confirmed.
    DefenseFormation = *EditDefenseTeam;
}

} // namespace yondel
