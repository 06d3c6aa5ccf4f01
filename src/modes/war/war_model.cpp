/*
 * Sends the war's requests and takes the server's replies, which update the season, both groups
 * and the player's records or open the window that shows them. Each request goes out through a
 * PendingRequest, which the handler of its reply ends; a member list or a defence deck that wasn't
 * awaited is dropped. Listen ties the messages to their handlers, so nothing is received before it
 * has run. The static functions at the end turn species, ranks and counts into texts, sprite names
 * and colours for the windows.
 */
#include "modes/war_models.h"

#include "battle/formations/versus/ui_war_battle_confirmation_window.h"
#include "battle/formations/views/ui_team_formation_view_window.h"
#include "core/settings/game_settings_helper.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/field_manager.h"
#include "masterdata/lookup.h"
#include "menus/field_menu/ui_field_menu.h"
#include "modes/war/field/ui_war_field_situation_window.h"
#include "modes/war/menu/ui_war_menu_window.h"
#include "modes/war/menu/ui_war_player_list_window.h"
#include "modes/war/results/ui_war_round_result_window.h"
#include "modes/war/results/ui_war_season_result_window.h"
#include "player/user_flag_model.h"
#include "protocol/war.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

// Shows a round's result, and runs `afterwards`, if there is one, once that window has closed. The
// lambda holds copies of both, so it doesn't depend on the message outliving this call.
template <class Result> void Announce(const Result& result, bool isIntermediate, std::function<void()> afterwards = {})
{
    // Leaving the yondel's editor closes windows, so leave it before the result window opens.
    UIFieldMenu* menu = UIFieldMenu::Current();
    if (menu && WindowManager::IsActiveWindow(WindowIndex::YondelFacilityEdit)) menu->OnClickGameMenu();
    WindowManager::CreateAndOpen<UIWarRoundResultWindow>([=](UIWarRoundResultWindow& window) {
        window.PlayProduction(
            {result.self_group_info, result.enemy_group_info, result.self_score, result.other_player}, isIntermediate);
        if (afterwards) OnceClosed(window, afterwards);
    });
}

// Shows two windows in turn: closing the round's result closes the situation windows and opens the
// season's result. The message is captured by copy, since that second step runs after this handler
// has returned.
void AnnounceSeason(const A2C_response_war_season_result& result)
{
    Announce(result, false, [result] {
        WindowManager::Close({WindowIndex::WarFieldSituationListWindow, WindowIndex::WarFieldSituationWindow});
        WindowManager::CreateAndOpen<&UIWarSeasonResultWindow::PlayResultAnnouncement>(
            result.species_info, WarSpecies(result.self_group_info.species));
    });
}

/// A number that isn't a species counts as None.
std::size_t IndexOf(WarSpecies species)
{
    // Keeps the index within 0 to 4, because the five-entry tables below are read without a check
    // of their own: Ork gives 4, while 5 or -1 gives 0. A new species needs this upper bound moved
    // and an entry in each of those tables.
    return species >= WarSpecies::None && species <= WarSpecies::Ork ? std::size_t(species) : 0;
}

} // namespace

void WarModel::Listen()
{
    Hear<&WarModel::OnRecvResponseWarTopInformation, &WarModel::OnRecvResponseWarGroupMember,
        &WarModel::OnRecvResponseWarUpdateDefenseDeck, &WarModel::OnRecvResponseWarDefenseDeckInformation,
        &WarModel::OnRecvOpenWarTeamConfirm>();
    Hear<A2C_notify_war_round_end>(
        [](const auto&) { EffectRootController::CreateOneShotUIEffect({.id = EffectID::WarRoundEnd}); });
    Hear<A2C_response_war_round_interval_result>([](const auto& result) { Announce(result, true); });
    Hear<A2C_response_war_round_result>([](const auto& result) { Announce(result, false); });
    Hear<A2C_response_war_season_result>(AnnounceSeason);
    ListenInArea();
}

void WarModel::RequestWarMenuOpen()
{
    const std::string_view key = UserFlagKey::IndexSinarioContentsOpenWar;
    // The game's settings and the player's own flag must both allow the war; if either doesn't, no
    // request is sent.
    if (!GameSettingsHelper::ReadParams(key) ||
        !UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetBitValue(key))
        return Tell("DIC_WAR_UNOPENED");
    FieldManager::ForceSelfMoveStop(false);
    RequestWarData(true);
}

void WarModel::RequestWarData(bool openMenu)
{
    // Set before sending, since the handler of the reply reads it to decide whether to open the
    // menu.
    IsRequestOpenMenu = openMenu;
    const C2A_request_war_top_information request;
    if (openMenu)
        topRequest.SendOrTell(request);
    else
        topRequest.Send(request);
}

void WarModel::OnRecvResponseWarTopInformation(const A2C_response_war_top_information& top)
{
    // Whether the reply was awaited matters only for opening the menu at the end. The data is
    // taken over in either case.
    const bool isAwaited = topRequest.End();
    SetWar(top.war_code);
    if (WarData) AttackCountMax = WarData->attackCount;
    WarPhase = enum_war_phase::type(top.phase);
    IsEntried = top.is_entry != 0;
    if (IsEntried && !top.deck_data.empty())
        SetDefenseTeam(top.deck_data);
    else
        DefenseTeam.reset();
    // Comes after DefenseTeam has been replaced or cleared, so that the editor's draft starts from
    // the server's state.
    EditDefenseTeam.Take(DefenseTeam);

    Round = top.round;
    const war_time_information_struct& times = top.time_information;
    RoundBattleStartTime = GameTime(times.round_start_time);
    RoundBattleEndTime = GameTime(times.round_end_time);
    SeasonStartTime = GameTime(times.season_start_time);
    SeasonEndTime = GameTime(times.season_end_time);
    EntryPreiodEndTime = GameTime(times.entry_end_time);
    OnRecvUpdateRecordInfo(top.self_record);
    SelfScore = top.self_score;

    // The reply may lack either group, so the species of the previous reply are cleared first. The
    // other fields of a group that is missing keep their old values.
    AllyGroup.Species = EnemyGroup.Species = WarSpecies::None;
    if (!top.self_group_info.empty()) SetGroup(AllyGroup, top.self_group_info.front());
    if (!top.enemy_group_info.empty()) SetGroup(EnemyGroup, top.enemy_group_info.front());
    const auto own =
        std::ranges::find(top.species_info, std::uint32_t(AllyGroup.Species), &war_species_information_struct::species);
    // Without a group of its own the player's species is None, which is 0, and a row numbered 0
    // would match the search. The check for a group keeps such a row from being shown as the
    // player's ranking.
    const bool isRanked = !top.self_group_info.empty() && own != top.species_info.end();
    SpeciesRanking = isRanked ? own->ranking : 0;
    SpeciesRankingScore = isRanked ? own->score : 0;

    // In the war's area these two values come with other messages, so this one must not reset them.
    if (!isNowWarMode) {
        ParticipatedCharacaterList.clear();
        AttackCount = 0;
    }
    // The exchange stands first so that the flag is cleared even if the reply wasn't awaited;
    // otherwise a later reply could open the menu unasked.
    if (std::exchange(IsRequestOpenMenu, false) && isAwaited) WindowManager::CreateAndOpen<&UIWarMenuWindow::Setup>();
}

void WarModel::SetWar(std::uint32_t code)
{
    WarCode = code;
    // A code that isn't in the table leaves no row, and DefenseDeckCountMax then falls back to 1.
    WarData = Find(Master().PartialData->WarTable, code);
}

// `side` must be AllyGroup or EnemyGroup itself, not a copy: its address decides which event is
// raised, and anything but AllyGroup counts as the enemy.
void WarModel::SetGroup(WarGroupInfo& side, const war_group_information_struct& group)
{
    // WarGroupInfo::Of returns a record without conditions, so the present ones are set aside and
    // put back after the assignment.
    auto conditions = std::move(side.ConditionList);
    side = WarGroupInfo::Of(group);
    side.ConditionList = std::move(conditions);
    (&side == &AllyGroup ? OnUpdateFieldAllyCharacterCount : OnUpdateFieldEnemyCharacterCount)();
}

void WarModel::OnRecvUpdateRecordInfo(const war_player_record_struct& record)
{
    SelfWinCount = record.win_count;
    SelfLoseCount = record.lose_count;
    SelfRanking = record.ranking;
}

void WarModel::RequestWarSituationWIndow() { WindowManager::CreateAndOpen<UIWarFieldSituationWindow>(); }

void WarModel::RequestWarRoundStart()
{
    const auto start = [] { Get().startRequest.SendOrTell(C2A_request_war_start{}); };
    if (!FieldPartyModel::Get().isJoiningParty()) return start();
    // The request to leave the party goes out before the one to start. It is sent only if the
    // player answers yes.
    const auto leaveAndStart = [start] {
        FieldPartyModel::Get().SendRequestLeaveParty();
        start();
    };
    Ask("DIC_WAR_LEAVE_PARTY", Answers{.yes = leaveAndStart, .commonLayer = true});
}

void WarModel::RequestGroupMemberInfo(std::uint32_t groupId)
{
    memberRequest.SendOrTell(C2A_request_war_group_member{groupId});
}

void WarModel::OnRecvResponseWarGroupMember(const A2C_response_war_group_member& reply)
{
    // End comes first in the condition, so an empty reply also finishes the request.
    if (!memberRequest.End() || reply.members.empty()) return;
    const std::uint32_t id = reply.members.front().group_id;
    // The first member's group stands for the whole list. An id that belongs to neither side gives
    // a blank group, and the members are still shown.
    const WarGroupInfo group = id == EnemyGroup.ID ? EnemyGroup : id == AllyGroup.ID ? AllyGroup : WarGroupInfo{};
    WindowManager::CreateAndOpen<&UIWarPlayerListWindow::ShowPlayerList>(group, reply.members);
}

void WarModel::RequestMemberDefenseTeamDeck(std::uint32_t defensePlayerId)
{
    deckRequest.SendOrTell(C2A_request_war_defense_deck_information{defensePlayerId});
}

void WarModel::OnRecvResponseWarDefenseDeckInformation(const A2C_response_war_defense_deck_information& reply)
{
    if (!deckRequest.End()) return;
    if (reply.deck_detail.formation.empty()) return Tell("DIC_WAR_MEMBER_LIST_GET_DEFENSE_DECK_MISSING");
    // A temporary record that only serves to unpack the deck. UpdateDeckInfo must run before
    // UpdateAliveCharacterCount, which counts the characters that the former has stored.
    WarModelEnemyPlayerInfo player;
    player.UpdateDeckInfo(reply.deck_detail);
    player.UpdateAliveCharacterCount();
    WindowManager::CreateAndOpen<UITeamFormationViewWindow>([player](UITeamFormationViewWindow& view) {
        view.Setup(player.DefenseFormationTeams, player.GetCharacterHpData(), player.TeamBPList);
        view.SetupCharaCountLabel(true, player.AliveCharacterCount, player.TotalCharacterCount);
    });
}

void WarModel::OnRecvOpenWarTeamConfirm(const A2C_request_war_team_confirm& question)
{
    // The server may reply to the request for a battle with this question, if another player has begun to fight the
    // enemy.
    startRequest.End();
    FieldManager::ForceSelfMoveStop(false);
    WarModelEnemyPlayerInfo enemy;
    // The enemy may be absent from the list of the field; UpdateBattleInfo accepts null and then
    // uses the message alone.
    enemy.UpdateBattleInfo(question.enemy_detail, GetEnemyGroupPlayerByObjectID(question.enemy_detail.objectid));
    WindowManager::CreateAndOpen<UIWarBattleConfirmationWindow>(
        [enemy, isInBattle = question.is_in_battle](UIWarBattleConfirmationWindow& window) {
            WindowManager::Close(WindowIndex::OthersPopupMenuWindow);
            window.Setup(enemy, isInBattle);
        });
}

void WarModel::OnClickWarEndMatching()
{
    FieldManager::ForceSelfMoveStop(false);
    EffectRootController::CreateOneShotUIEffect({.id = EffectID::WarEndMatching});
}

std::string WarModel::GetSpeciesName(WarSpecies species)
{
    constexpr std::array keys{"DIC_WAR_MENU_TAB_NONE", "DIC_WAR_MENU_TAB_HUMAN", "DIC_WAR_MENU_TAB_ELF",
        "DIC_WAR_MENU_TAB_DWARF", "DIC_WAR_MENU_TAB_ORK"};
    return TextOf(keys[IndexOf(species)]);
}

std::string WarModel::GetTeamNameWithWorld(const war_group_information_struct& group)
{
    // World 0 means that no world is shown, only the plain name. For world 3 the text
    // DIC_WORLD_NAME_3 is combined with the name.
    if (group.world_id == 0) return group.name;
    return TextOf(
        "DIC_WAR_MENU_TEAM_WITH_WORLD", TextOf("DIC_WORLD_NAME_" + std::to_string(group.world_id)), group.name);
}

std::string WarModel::GetWarFieldMapEnemyNumberSpriteName(std::uint32_t number)
{
    // The number is padded to two digits: 7 gives gvg_enemy07 and 12 gives gvg_enemy12.
    return Format("gvg_enemy{0:00}", number);
}

std::string WarModel::GetWarSpeciesBannerSpriteName(WarSpecies species)
{
    constexpr std::array names{"none", "human", "elf", "dwarf", "ork"};
    return Format("banner_{0}", names[IndexOf(species)]);
}

Color WarModel::GetWarSpeciesBannerLabelEffectColor(WarSpecies species)
{
    constexpr Color colors[] = {
        {0, 0, 0}, {0.29f, 0.29f, 0.3f}, {0.25f, 0.27f, 0.2f}, {0.42f, 0.29f, 0.06f}, {0.18f, 0.28f, 0.22f}};
    return colors[IndexOf(species)];
}

std::string WarModel::GetBattleRecordString2(std::uint32_t wins, std::uint32_t losses)
{
    return TextOf("DIC_WAR_MENU_BATTLE_RECORD_FORMAT_2", wins, losses);
}

std::string WarModel::GetRankingString(std::uint32_t rank) { return TextOf("DIC_CMN_RANKING_FORMAT", rank); }

std::string WarModel::GetRemaingingPeopleString(std::uint32_t current, std::uint32_t max)
{
    return TextOf("DIC_WAR_MEMBER_LIST_REMAINING_PEOPLE_FORMAT", current, max);
}

} // namespace yondel
