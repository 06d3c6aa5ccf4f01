/*
 * Turns the server's messages into changes of the current battle, whether they arrive live or come
 * from a recording. Each kind of message has a Notice with two ways in: `hear` subscribes the
 * handler to the receiver, and `play` decodes a recorded frame and calls the same handler. HearAll
 * subscribes all of them, while Play picks one by its command id. InBattle and ForEach look up the
 * battle for each message and drop the message if there is none, so their handlers can rely on it.
 * Handlers for single entries find their unit by object id and mostly ignore an entry whose unit
 * doesn't exist.
 */
#include "colosseum/battle/colosseum_notices.h"

#include "battle/battle_manager.h"
#include "battle/conditions/condition_controller.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/hud/ui_colosseum_battle_main_online.h"
#include "colosseum/menus/matching/matching_windows.h"
#include "colosseum/replays/colosseum_replay_controller.h"
#include "core/game_time.h"
#include "field/objects/remote_object_controller.h"
#include "net/network_manager.h"
#include "net/replay.h"
#include "protocol/battle.h"
#include "protocol/colosseum.h"
#include "protocol/frame.h"
#include "protocol/session.h"
#include "social/talk/real_time_talk_manager.h"
#include "social/talk/talk_kind.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/log.h"

namespace yondel {

namespace {

using Battle = ColosseumBattle;
using Units = ColosseumInventoryController;

Replay& Recorder() { return NetworkManager::GetInstance()->GetReplay(); }

void StartConnection(const B2C_colosseum_initialize& message)
{
    // This is the one handler that runs without a current battle, since it sets one up. That is
    // why it is registered through Always and not through InBattle.
    Battle& battle = ColosseumManager::GetInstance()->Setup();
    battle.IDAndFlag.ColosseumStartDate = message.startdate;
    // Recording begins before the entry is started, so that the player's and the opponent's data,
    // which come in later messages, find a record to go into.
    if (ColosseumManager::DoRecord(battle.IDAndFlag.ColosseumType()))
        Recorder().StartRecord(Replay::RecordType::Colosseum, GameTime::Now().time);
    battle.Entry.RcvConnectionColosseum(message);
}

void StartInitialize(Battle& battle, const B2C_send_colosseum_character_data& message)
{
    ColosseumIDAndFlag& state = battle.IDAndFlag;
    state.ColosseumStartDate = message.startdate;
    // Every value but 2 counts as team 1, so TeamID is 1 or 2 from here on. Other code relies on
    // this by comparing it with 1 alone.
    state.TeamID = message.teamid == 2 ? 2 : 1;
    state.PlayerInfo = message.playerdata.playerinfo;
    state.PlayerTeamInfo = message.playerdata.usedeck;
    state.PlayerDeck = message.playerdata.nowdeck;
    // Units distinguish friends from enemies by the player's team.
    if (const auto& fights = BattleManager::GetInstance()) fights->SelfTeamID = state.TeamID;
    Recorder().SetPlayerData(message.playerdata.characters);
    // Last, because the queued step reads the TeamID set above to collect the player's units.
    battle.Entry.RcvInitializeColosseum(message.playerdata);
}

void StartInitializeEnemy(Battle& battle, const B2C_response_all_character_data& message)
{
    battle.IDAndFlag.EnemyInfo = message.playerdata.playerinfo;
    battle.IDAndFlag.EnemyTeamInfo = message.playerdata.usedeck;
    battle.IDAndFlag.EnemyDeck = message.playerdata.nowdeck;
    Recorder().SetEnemyData(message.playerdata.characters);
    battle.Entry.RcvInitializeColosseumEnemy(message.playerdata);
}

void RcvYundelCharacterData(Battle& battle, const B2C_response_colosseum_yondels& message)
{
    battle.Entry.RcvMakingYondelColosseum(message.yondel);
}

void RcvMatchingTimer(Battle&, const B2C_response_colosseum_matching_time& message)
{
    if (auto* room = WindowManager::GetWindow<UIColosseumWaitDuelRoomWindow>()) room->SetMatchingTime(message.waittime);
    if (auto* window = WindowManager::GetWindow<UIColosseumMatchingWindow>()) window->SetMatchingTime(message.waittime);
}

void RcvConditionNotify(Battle& battle, const B2C_response_colosseum_state& message)
{
    constexpr std::uint32_t matching = 2, matched = 3, over = 6;
    auto* window = WindowManager::GetWindow<UIColosseumMatchingWindow>();
    // In a replay, or without the window, the state for matching fails this test and both of the
    // following ones, so nothing happens. The cancel button is thus offered only in a live battle,
    // and it is withdrawn as soon as an opponent is found.
    if (message.state == matching && window && !battle.IsReplay()) {
        window->SetActiveCnacelButton(true);
        ColosseumManager::GetInstance()->OnRequestMatchingTime();
    } else if (message.state == matched) {
        WindowManager::Delete(WindowIndex::ColosseumWaitDuelRoomWindow);
        if (window) window->SetActiveCnacelButton(false);
        CommonDialogManager::ForceClose();
    } else if (auto* screen = WindowManager::GetWindow<UIColosseumBattleMainOnline>();
        screen && message.state == over) {
        screen->HiddenUI();
    }
}

void RcvBeforeBattleCountDownTimer(Battle& battle, const B2C_response_colosseum_start_countdown& message)
{
    // Set before the battle is told, so that whoever reacts to the last count already sees the
    // battle as started.
    if (message.startcount == 0) battle.IDAndFlag.IsAlreadyStart = true;
    // The entry keeps the count, and its loading routine waits for it to fall to firstShownCount.
    battle.Entry.BeforeBattleCountDown(message.startcount);
    battle.OnBeforeBattleCountDownTimer(message.startcount);
}

void RcvSpawnTimer(Battle& battle, const B2C_response_colosseum_battle_countdown& message)
{
    battle.OnUpdateColosseumSpawnTimer();
    battle.OnUpdateColosseumGameTimer(message.battlecount);
}

void RcvUpdateElixir(Battle& battle, const B2C_response_colosseum_add_elixir& message)
{
    // The amounts are stored first, because the event carries none and its listeners have to read
    // them from the inventory.
    battle.RootInventoryController.SetElixir(message.team1_elixir, message.team2_elixir);
    battle.OnElixirUpdate();
}

void RcvCreateCharacterSuccess(Battle& battle, const B2C_response_colosseum_set_characters& message)
{
    battle.OnCreateCharacterSuccess(message.result, message.index, message.next_chara);
}

void RcvEnemySetCharacter(Battle& battle, const B2C_response_colosseum_enemy_set_characters& message)
{
    battle.OnEnemySetCharacter(message.index, message.next_chara);
}

void RcvAddDeckCharacter(Battle& battle, const B2C_response_colosseum_add_deck_character& message)
{
    battle.OnAddDeckCharacter(message.teamid, message.chara);
}

void RcvStartCharacter(Battle& battle, const B2C_response_start_character& message)
{
    battle.RootInventoryController.StartCharacter(message.objectid);
}

void RcvBreakTower(Battle& battle, const B2C_response_colosseum_break_tower& message)
{
    ColosseumIDAndFlag& state = battle.IDAndFlag;
    // The message counts by team, the screen by player and enemy. With team1_count 1 and
    // team2_count 2, a player of team 2 gets a PlayerScore of 2 and an EnemyScore of 1.
    state.PlayerScore = state.TeamID == 1 ? message.team1_count : message.team2_count;
    state.EnemyScore = state.TeamID == 1 ? message.team2_count : message.team1_count;
    battle.OnBreakTower();
}

void RcvChatStamp(Battle& battle, const B2C_recv_chat_messsage& message)
{
    battle.OnUpdateChatStamp(message.account_id, message.message);
}

void RcvBattleResult(Battle& battle, const B2C_response_colosseum_result& message)
{
    // The first result stands: a later message doesn't replace it, though the event is raised
    // again. Setting it also ends the waits in ColosseumEntry.
    if (!battle.IDAndFlag.Result) battle.IDAndFlag.Result = message.result;
    battle.OnBattleResult();
}

void RcvForceExit(Battle&, const A2C_reconnect_address&) { ColosseumManager::GetInstance()->Remove(); }

// A message has an entry for each unit. The following functions handle a single entry.

bool IsWalkable(const battle_move_struct& move)
{
    // One position off the map rejects the whole move. A move without positions passes, since
    // all_of is true for an empty list.
    return std::ranges::all_of(move.positions, IsOnEarth<vector3_struct>);
}

void Create(Units& units, const colosseum_create_character_struct& entry)
{
    units.SetObjectIDMatchingCardSlotNumber(entry);
}
void PopCharacter(Units& units, const battle_characterinformation_struct& entry) { units.PopBattleCharacter(entry); }
void PopGimmick(Units& units, const battle_gimmick_struct& entry) { units.PopBattleGimmick(entry, false); }

void Move(Units& units, const battle_move_struct& move)
{
    if (!IsWalkable(move)) return;
    if (BattleObjectData* unit = units.GetRemoteCharacter(move.objectid))
        return ColosseumNotices::PlayMove(*unit, move);
    // The unit isn't there yet, so the move is kept under its object id instead of being lost. A
    // further move for the same id replaces it, so only the latest remains.
    units.moveDictionary[move.objectid] = move;
}

void CancelMove(Units& units, const battle_move_cancel_struct& stop)
{
    if (!IsOnEarth(stop.position)) return;
    if (BattleObjectData* unit = units.GetRemoteCharacter(stop.objectid))
        return unit->RemoteCtrl->OnRecvMoveCancelNotify(stop.position);
    // Kept like a move that comes too early, but in a dictionary of its own, so a stop doesn't
    // overwrite the move it belongs to.
    units.cancelDictionary[stop.objectid] = stop;
}

void SkillMove(Units& units, const battle_move_struct& move)
{
    BattleObjectData* actor = units.GetActor(move.objectid);
    if (!actor || !IsWalkable(move)) return;
    // In a replay the move has to be fitted to the replay's clock, which PlayMove does; parts of a
    // yondel are excepted and take the plain path below. Unlike Move, an entry without an actor is
    // dropped and not kept.
    if (Battle::IsReplay() && !actor->IsYondelParts()) return ColosseumNotices::PlayMove(*actor, move);
    actor->RemoteCtrl->OnRecvMoveNotify(move.time, move.positions, false, false);
}

void UseSkill(Units& units, const battle_skill_struct& skill)
{
    if (BattleObjectData* actor = units.GetActor(skill.objectid);
        actor && IsOnEarth(skill.position) && IsOnEarth(skill.targetpos))
        actor->RemoteCtrl->OnRecvUseSkillNotify(skill, units.GetRemoteCharacter(skill.targetid));
}

void SkillAction(Units& units, const battle_skillaction_struct& action)
{
    if (BattleObjectData* actor = units.GetActor(action.objectid);
        actor && IsOnEarth(action.position) && IsOnEarth(action.targetpos))
        actor->RemoteCtrl->OnRecvSkillAction(action, units.GetRemoteCharacter(action.targetid));
}

void Retarget(Units& units, const battle_skill_retarget_struct& change)
{
    const battle_skillaction_struct& action = change.skill_action;
    // The entry wraps an ordinary skill action and adds the time of the next hit. HearAll
    // subscribes this handler outside the recorded list, so a replay doesn't play it.
    if (BattleObjectData* actor = units.GetActor(action.objectid))
        actor->RemoteCtrl->OnRecvSkillRetarget(action, units.GetRemoteCharacter(action.targetid), change.next_hit_time);
}

void CancelSkill(Units& units, const battle_cancel_skill_struct& skill)
{
    if (BattleObjectData* unit = units.GetRemoteCharacter(skill.objectid)) unit->RemoteCtrl->RequestCancelSkill();
}

// Lets the victim speak, using the hit points left after the hit; Damage must therefore apply the
// hit first.
void Cry(BattleObjectData& victim, const battle_damage_struct& hit)
{
    constexpr int dyingPercent = 15;
    constexpr double dangerous = 0.3;
    const std::int64_t damage = hit.damage.value;
    // The first match wins. With a MaxHp of 1000, a hit of 260 that leaves 600 is critical,
    // because 260 is more than 250. If it leaves 150, which is 15 percent, the victim speaks as
    // dying instead. Healing is sorted out before either test.
    RealTimeTalkManager::Request(hit.damagetype == enum_damage_type::recover ? TalkKind::Recover
                                 : victim.PercentageHP() <= dyingPercent     ? TalkKind::DyingDamage
                                 : damage > victim.MaxHp / 4                 ? TalkKind::CriticalDamage
                                                                             : TalkKind::Damage,
        victim, false);
    const bool hurts = hit.damagetype == enum_damage_type::physics || hit.damagetype == enum_damage_type::magic;
    const double left = victim.NowHp(), line = victim.MaxHp * dangerous;
    // True only for the hit that crosses the line, so the warning isn't repeated with each further
    // hit. With a MaxHp of 1000 the line is 300: a hit of 100 that leaves 250 came from 350 and
    // warns, while the next hit of 50 came from 250 and doesn't. A hit that leaves nothing gives
    // no warning.
    if (victim.IsYondel() && hurts && left > 0 && left <= line && left + static_cast<double>(damage) > line)
        RealTimeTalkManager::Request(TalkKind::YondelDangerous);
}

void Damage(Units& units, const battle_damage_struct& hit)
{
    BattleObjectData* victim = units.GetRemoteCharacter(hit.targetobjectid);
    if (!victim || !IsOnEarth(hit.targetobjectpostion)) return;
    victim->RemoteCtrl->OnRecvDamageNotify(hit);
    Cry(*victim, hit);
}

void ConditionDamage(Units& units, const battle_condition_damage_struct& hit)
{
    if (BattleObjectData* victim = units.GetRemoteCharacter(hit.targetobjectid))
        victim->RemoteCtrl->OnRecvConditionDamage(hit);
}

void UpdateSkill(Units& units, const battle_object_skill_struct& update)
{
    if (BattleObjectData* unit = units.GetRemoteCharacter(update.objectid))
        for (const auto& skill : update.skill) unit->OnRecvUpdateSkill(skill);
}

/// The condition's times count from when the message was sent, which for a replay is long ago.
void UpdateCondition(Units& units, battle_condition_notify_struct notice)
{
    const std::uint64_t now = GameTime::Now().time;
    for (battle_condition_struct& condition : notice.update_conditions) {
        // Shifts the start and the end by the time since the message was sent, which keeps the
        // remaining time. Sent at 5000 with an end at 9000 and played at 105000, the condition is
        // moved by 100000 and ends at 109000, still 4000 ahead. The notice is taken by value
        // because these times are changed.
        condition.started_at += now - condition.copied_at;
        if (condition.expired_at != 0) condition.expired_at += now - condition.copied_at; // 0: without an end
    }
    // A unit can exist without a ConditionCtrl, since a colosseum character gets it only in
    // Embody.
    if (BattleObjectData* unit = units.GetRemoteCharacter(notice.objectid); unit && unit->ConditionCtrl)
        unit->ConditionCtrl->OnRecvUpdateCondition(notice);
}

void StackFluctuation(Units& units, const battle_stack_fluctuation_struct& change)
{
    if (BattleObjectData* unit = units.GetRemoteCharacter(change.targetobjectid); unit && unit->ConditionCtrl)
        unit->ConditionCtrl->StackFluctuation(change.condition, change.fluctuation);
}

void Die(Units& units, std::uint32_t objectId)
{
    BattleObjectData* unit = units.GetRemoteCharacter(objectId);
    if (!unit) return;
    if (!unit->StateCtrl) return Units::RemoveCreatedCharacter(*unit); // removed before its model was loaded
    unit->RemoteCtrl->Dead(*unit, unit->CollisionRootTransform().Position());
}

// Hides the type of the message behind two functions, so that the notices of all messages fit into
// one list.
struct Notice {
    std::uint64_t commandId;
    std::function<void(const Tracked&)> hear;
    std::function<void(std::span<const std::uint8_t>)> play;
};

template <class M> Notice Always(std::function<void(const M&)> handler)
{
    return {M::commandId, [handler](const Tracked& owner) { Receiver().On<M>(owner, handler); },
        [handler](std::span<const std::uint8_t> frame) {
            // Decoded outside of Guard, so an error in reading the frame goes to the caller of
            // Play, while one in the handler stays with Guard, as it concerns this message alone.
            const M message = Decode<M>(frame);
            Guard(TypeName<M>(), [&] { handler(message); });
        }};
}

template <class M> Notice InBattle(void (*handler)(Battle&, const M&))
{
    return Always<M>([handler](const M& message) {
        // Looked up anew for each message and not captured, because the subscription can outlast a
        // battle and a stored pointer would then dangle.
        if (Battle* battle = Battle::Current()) handler(*battle, message);
    });
}

/// An entry that fails doesn't stop the others from being handled.
template <class M, class Entry, class Handler> Notice ForEach(std::vector<Entry> M::* entries, Handler handler)
{
    // The message and entry types are deduced from the pointer to the member, so the table needs
    // to name only the list and its handler.
    return Always<M>([=](const M& message) {
        if (Battle* battle = Battle::Current())
            for (const Entry& entry : message.*entries)
                Guard(TypeName<M>(), [&] { handler(battle->RootInventoryController, entry); });
    });
}

const std::vector<Notice>& Recorded()
{
    // Built on the first call and shared afterwards. Play depends on getting the same list each
    // time, since it compares an iterator from one call with the end from another. A message
    // belongs here if a recording should be able to play it.
    static const std::vector<Notice> notices = {Always<B2C_colosseum_initialize>(StartConnection),
        InBattle(StartInitialize), InBattle(StartInitializeEnemy), InBattle(RcvYundelCharacterData),
        InBattle(RcvConditionNotify), InBattle(RcvBeforeBattleCountDownTimer), InBattle(RcvSpawnTimer),
        InBattle(RcvUpdateElixir), InBattle(RcvCreateCharacterSuccess), InBattle(RcvEnemySetCharacter),
        InBattle(RcvAddDeckCharacter), InBattle(RcvStartCharacter), InBattle(RcvBreakTower), InBattle(RcvChatStamp),
        InBattle(RcvBattleResult), ForEach(&B2C_colosseum_create_characters::setcharacters, Create),
        ForEach(&A2C_battle_pop_character::characters, PopCharacter),
        ForEach(&A2C_battle_pop_gimmick::gimmicks, PopGimmick), ForEach(&A2C_battle_move_notfiy::moves, Move),
        ForEach(&A2C_battle_move_cancel_notfiy::stops, CancelMove), ForEach(&A2C_battle_skill_use::skills, UseSkill),
        ForEach(&A2C_battle_skillaction::skillactions, SkillAction), ForEach(&A2C_battle_skillmove::moves, SkillMove),
        ForEach(&A2C_battle_cancel_skill::skills, CancelSkill), ForEach(&A2C_battle_damage::damages, Damage),
        ForEach(&A2C_battle_condition_damage::damages, ConditionDamage),
        ForEach(&A2C_battle_update_skill::skill, UpdateSkill),
        ForEach(&A2C_battle_update_condition::update_conditions, UpdateCondition),
        ForEach(&A2C_battle_deadobject::deadobjects, Die)};
    return notices;
}

} // namespace

void ColosseumNotices::HearAll(const Tracked& owner)
{
    for (const Notice& notice : Recorded()) notice.hear(owner);
    // These are heard live only. They aren't in Recorded, so Play passes over their ids.
    for (const Notice& notice : {InBattle(RcvMatchingTimer), InBattle(RcvForceExit),
             ForEach(&A2C_battle_skill_retarget::retarget_data, Retarget),
             ForEach(&A2C_battle_stack_fluctuation::fluctuations, StackFluctuation)})
        notice.hear(owner);
}

void ColosseumNotices::Play(std::uint64_t commandId, std::span<const std::uint8_t> frame)
{
    const auto notice = std::ranges::find(Recorded(), commandId, &Notice::commandId);
    // A record with an id that isn't in the list is skipped without an error.
    if (notice == Recorded().end()) return;
    // The frame carries an id of its own. It is compared before decoding, because the notice would
    // otherwise read the bytes as a different message.
    if (CommandId(frame) != commandId) throw Error(ErrorKind::Format, "a record holds another message than it says");
    notice->play(frame);
}

void ColosseumNotices::PlayMove(BattleObjectData& unit, const battle_move_struct& move)
{
    if (!Battle::IsReplay())
        return unit.RemoteCtrl->OnRecvMoveNotify(move.time, move.states, move.positions, true, false);
    // How far the move lies ahead of the replay's clock. The result is signed, because a move can
    // already be past: a time of 5000 with the clock at 5200 gives -200, which is passed on as
    // -0.2.
    const auto ahead =
        static_cast<std::int64_t>(move.time - ColosseumManager::GetInstance()->RootReplayController->ReplayTime());
    unit.RemoteCtrl->OnColosseumReplayMove(static_cast<float>(ahead) / 1000, move.states, move.positions, true);
}

} // namespace yondel
