/*
 * Routes the server's battle messages to the battle, its fighters and its screen. Listen registers
 * the handlers in groups, and HearEach unpacks messages that carry a list of records. A handler
 * looks its fighter up by object id and passes the record to one of the fighter's controllers, or
 * to the battle itself. Whatever needs the battle's screen goes through OnScreen, which runs it
 * later, so such work keeps copies of its data and may have to check again whether it still
 * applies.
 */
#include "battle/flow/battle_notices.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/conditions/barrier_controller.h"
#include "battle/conditions/condition_controller.h"
#include "battle/hud/battle_hud.h"
#include "battle/skills/battle_skill_param.h"
#include "boot/common_dialog_template.h"
#include "field/map/block_manager.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "net/vectors.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "social/talk/real_time_talk_manager.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

/// Whether the fighter uses this skill all the time. Such skills aren't announced.
bool IsRegularSkill(const BattleObjectData& user, std::uint64_t code)
{
    // For fighters other than mobs, slots 0 to 8 are regular, and a skill from slot 9 on is
    // announced. For a mob, the first entry of its skill list is the regular one.
    constexpr std::uint32_t regularSlots = 9;
    if (!user.IsMob()) return user.GetSkillSlotFromServerId(code) < regularSlots;
    return !user.mobData->skilSlot.empty() && user.mobData->skilSlot[0].id == code;
}

// The order of the tests is a ranking: death comes before healing, healing before low HP, and low
// HP before the size of the hit.
std::uint32_t TalkOf(const battle_damage_struct& hit, const BattleObjectData& victim)
{
    if (hit.reaction.id == enum_reaction::dead) return TalkKind::Dead;
    if (hit.damagetype == enum_damage_type::recover) return TalkKind::Recover;
    if (victim.PercentageHP() <= 10) return TalkKind::DyingDamage;
    // The quarter is an integer division. With MaxHp 1003 the limit is 250, so a hit of 250 is
    // ordinary and one of 251 is critical. cmp_greater compares correctly even if one side is
    // signed and the other isn't.
    return std::cmp_greater(hit.damage.value, victim.MaxHp / 4) ? TalkKind::CriticalDamage : TalkKind::Damage;
}

// True for the one hit that takes the victim across 30 percent of its HP, so that the warning
// isn't repeated with each later hit. NowHp() is taken as the HP left after the hit, and adding
// the damage gives the HP before it.
bool BringsIntoDanger(const battle_damage_struct& hit, const BattleObjectData& victim)
{
    // Both sides are scaled by 100 to avoid fractions, in 64 bits so that large HP don't overflow.
    // With MaxHp 1000 the limit is 30000: 250 HP left after a hit of 100 gives 25000 and 35000,
    // which crosses it. After a hit of 20 it is 25000 and 27000, so the victim was in danger
    // before.
    const std::int64_t after = victim.NowHp(), danger = std::int64_t{victim.MaxHp} * 30;
    const bool hurts = hit.damagetype == enum_damage_type::physics || hit.damagetype == enum_damage_type::magic;
    return hurts && after > 0 && after * 100 <= danger && (after + hit.damage.value) * 100 > danger;
}

// `show` is taken by value, so it lives in the routine's frame during the wait. The battle is held
// by reference and must outlive the routine.
Routine WhenScreenIsSettled(const BattleManager& battle, std::function<void()> show)
{
    co_await Until([&battle] { return battle.IsScreenSettled(); });
    show();
}

} // namespace

// The type of the message is deduced from the member pointer, so naming the list is enough to
// choose the message. The handler is copied into the listener and called as const.
template <class Message, class Record, class Handler>
void BattleNotices::HearEach(std::vector<Record> Message::* list, Handler handler)
{
    Hear<Message>([list, handler](const Message& message) {
        for (const Record& record : message.*list) handler(record);
    });
}

// Null has two meanings here: the fighter is unknown, or it has no remote controller. The callers
// treat both alike.
RemoteObjectController* BattleNotices::RemoteOf(std::uint32_t objectId) const
{
    const BattleObjectData* one = battle.GetBattleData(objectId);
    return one ? one->RemoteCtrl.Get() : nullptr;
}

// The message that led to the call may be gone when `show` runs, so `show` must capture what it
// needs by value.
void BattleNotices::OnScreen(std::function<void()> show) { battle.Start(WhenScreenIsSettled(battle, std::move(show))); }

void BattleNotices::Listen()
{
    ListenToMovesAndSkills();
    ListenToConditions();
    ListenToTheCourse();
    Hear<&BattleNotices::OnRecvJoinPlayer, &BattleNotices::OnRecvLeavePlayer, &BattleNotices::OnRecvBattlePlayerRecover,
        &BattleNotices::OnRecvBattlePlayerReturn, &BattleNotices::OnRecvVisitorEntryBattle>();
    HearEach(&A2C_battle_update_playerorder::player_order, [this](const auto& order) { OnRecvPlayerOrder(order); });
    Hear(ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo,
        [](const auto&, const auto& updated, const auto& added) {
            if (const auto& library = CharacterLibraryManager::GetInstance())
                library->UpdateLibraryDataStatus(updated, added);
        });
}

void BattleNotices::ListenToMovesAndSkills()
{
    HearEach(&A2C_battle_move_notfiy::moves, [this](const auto& move) { OnRecvMove(move, false); });
    HearEach(&A2C_battle_skillmove::moves, [this](const auto& move) { OnRecvMove(move, true); });
    HearEach(&A2C_battle_move_cancel_notfiy::stops, [this](const auto& stop) {
        if (auto* remote = RemoteOf(stop.objectid)) remote->OnRecvMoveCancelNotify(stop.position);
    });
    // The last position of the rejected move is where the effect appears. A move without positions
    // has no such place and is skipped.
    HearEach(&A2C_battle_move_speed_errors::error_moves, [this](const auto& move) {
        if (!move.positions.empty()) battle.CreateMoveErrorEffect(s3cVector(move.positions.back()));
    });
    HearEach(&A2C_battle_update_skill::skill, [this](const auto& update) {
        if (BattleObjectData* one = battle.GetBattleData(update.objectid))
            for (const auto& skill : update.skill) one->OnRecvUpdateSkill(skill);
    });
    HearEach(&A2C_battle_skill_use::skills, [this](const auto& use) { PlaySkillUse(battle, use); });
    // The target is looked up separately and may be unknown, in which case the controller receives
    // null for it.
    HearEach(&A2C_battle_skillaction::skillactions, [this](const auto& action) {
        if (auto* remote = RemoteOf(action.objectid))
            remote->OnRecvSkillAction(action, battle.GetBattleData(action.targetid));
    });
    HearEach(&A2C_battle_skill_retarget::retarget_data, [this](const auto& retarget) {
        const battle_skillaction_struct& action = retarget.skill_action;
        if (auto* remote = RemoteOf(action.objectid))
            remote->OnRecvSkillRetarget(action, battle.GetBattleData(action.targetid), retarget.next_hit_time);
    });
    HearEach(&A2C_battle_cancel_skill::skills, [this](const auto& cancel) {
        if (auto* remote = RemoteOf(cancel.objectid)) remote->RequestCancelSkill();
    });
    // The message counts only if it names the fighter whose skill is being prepared. IsPreparing
    // is asked first, before the owner is dereferenced.
    Hear<A2C_battle_cancel_pause_ai>([this](const auto& message) {
        if (battle.IsPreparing() && battle.PreparationSkillOwner->ObjectID == message.objectid)
            battle.CancelPreparationSkill(0);
    });
}

void BattleNotices::ListenToConditions()
{
    HearEach(&A2C_battle_damage::damages, [this](const auto& hit) { OnRecvDamage(hit); });
    HearEach(&A2C_battle_condition_damage::damages, [this](const auto& damage) { OnRecvConditionDamage(damage); });
    // The id is passed on without a lookup, because a death may arrive before its fighter has been
    // created.
    HearEach(&A2C_battle_deadobject::deadobjects, [this](std::uint32_t id) { battle.ReserveDeath(id); });
    HearEach(&A2C_battle_update_condition::update_conditions, [this](const auto& update) {
        if (const auto* one = battle.GetBattleData(update.objectid); one && one->ConditionCtrl)
            one->ConditionCtrl->OnRecvUpdateCondition(update);
    });
    HearEach(&A2C_battle_stack_fluctuation::fluctuations, [this](const auto& change) {
        if (const auto* one = battle.GetBattleData(change.targetobjectid); one && one->ConditionCtrl)
            one->ConditionCtrl->StackFluctuation(change.condition, change.fluctuation);
    });
    HearEach(&A2C_battle_update_barrier::update_barriers, [this](const auto& update) {
        if (const auto* one = battle.GetBattleData(update.objectid); one && one->BarrierCtrl)
            one->BarrierCtrl->OnRecvUpdateBarrier(update);
    });
}

void BattleNotices::ListenToTheCourse()
{
    Hear<A2C_battle_pop_character>([this](const auto& pop) { battle.PopBattleCharacter(pop.characters); });
    // Monsters and gimmicks are created by routines that the battle runs, whereas
    // PopBattleCharacter above is called directly.
    Hear<A2C_battle_pop_monster>([this](const auto& pop) { battle.Start(battle.CreateBattleBlockMob(pop.monsters)); });
    Hear<A2C_battle_pop_gimmick>(
        [this](const auto& pop) { battle.Start(battle.CreateBattleBlockGimmick(pop.gimmicks)); });
    Hear<&BattleNotices::OnRecvPlayDrama, &BattleNotices::OnRecvUpdateSequenceIndex>();
    Hear<A2C_end_drama>([](const auto&) { UIDrama::EndForServer(); });
    Hear<A2C_battle_update_information>([this](const auto& message) { UpdateBattleWaveInfomation(message.text); });
    Hear<A2C_battle_update_wave_information>([this](const auto& wave) { UpdateWave(wave.now, wave.max); });
    Hear<A2C_response_battle_use_stackeditem>([this](const auto& use) {
        OnScreen([use] { BattleHud::OnUpdateBoostItem(use.result, use.itemcode, use.effecttype, use.value); });
    });
}

void BattleNotices::OnRecvMove(const battle_move_struct& move, bool isOfSkill)
{
    // A move for a fighter that doesn't exist yet is kept. One for a fighter that exists but has
    // no remote controller is dropped below.
    if (!battle.GetBattleData(move.objectid)) return battle.ReserveMove(move);
    RemoteObjectController* remote = RemoteOf(move.objectid);
    if (!remote) return;
    // Moves of a skill carry no states to pass on, and the differing flag tells the controller
    // which kind it gets.
    if (isOfSkill)
        remote->OnRecvMoveNotify(move.time, move.positions, false, false);
    else
        remote->OnRecvMoveNotify(move.time, move.states, move.positions, true, false);
}

void BattleNotices::PlaySkillUse(BattleManager& battle, const battle_skill_struct& use)
{
    constexpr float calledOutFor = 2;
    BattleObjectData* user = battle.GetBattleData(use.objectid);
    if (!user) return;
    auto skill = user->GetSkill(user->GetSkillSlotFromServerId(use.skillcode));
    // The slot found for the code may hold a different skill. The skill is then looked up among
    // the fighter's others by its code.
    if (!skill || !skill->ContainSkill(use.skillcode)) skill = user->GetAnotherSkill(use.skillcode);
    // The server has now confirmed the use, so a preparation of the same skill by this fighter is
    // over.
    if (battle.PreparationSkillOwner == user && skill->IsSameSkill(battle.PreparationSkillParam.get()))
        battle.CancelPreparationSkill(0);
    // The cooldown is taken from the server's values, and this also happens for fighters without a
    // remote controller, which skip the last step.
    skill->OnUseSkill(use.cooltime.availabletime, use.cooltime.skillcooltime);
    const auto& blocks = BlockManager::GetInstance();
    if (blocks && skill->GetSkillData() && !IsRegularSkill(*user, use.skillcode))
        blocks->ShowMessageBalloon(use.objectid, std::string(skill->GetSkillData()->name), false, calledOutFor);
    if (user->RemoteCtrl) user->RemoteCtrl->OnRecvUseSkillNotify(use, battle.GetBattleData(use.targetid));
}

void BattleNotices::OnRecvDamage(const battle_damage_struct& hit)
{
    BattleObjectData* victim = battle.GetBattleData(hit.targetobjectid);
    if (victim && victim->RemoteCtrl) victim->RemoteCtrl->OnRecvDamageNotify(hit);
    // Either sign of death is enough: no HP left, or the reaction. An unknown victim has its death
    // reserved too, while one that is already dead isn't reserved again.
    const bool kills = hit.targetobjecthp == 0 || hit.reaction.id == enum_reaction::dead;
    if (kills && (!victim || !victim->IsDead())) battle.ReserveDeath(hit.targetobjectid);
    battle.OnDamage(hit);
    // The talk comes last because its choice of line depends on the victim's HP after the hit.
    if (victim) TalkAbout(hit, *victim);
}

void BattleNotices::TalkAbout(const battle_damage_struct& hit, BattleObjectData& victim) const
{
    const std::uint32_t talk = TalkOf(hit, victim);
    RealTimeTalkManager::Request(talk, victim, false);
    // Breaking a part of a raid monster lets the attacker speak as well. OrEmpty covers victims
    // without a monster record, such as players.
    const bool breaksPart =
        talk == TalkKind::Dead && battle.RaidData && OrEmpty(victim.mobData).mobType == MOB_TYPE::PARTS;
    if (BattleObjectData* attacker = breaksPart ? battle.GetBattleData(hit.fromobjectid) : nullptr)
        RealTimeTalkManager::Request(TalkKind::RaidPartsBreak, *attacker, false);
    // Independent of the line chosen above, so one hit can request both.
    if (victim.IsYondel() && BringsIntoDanger(hit, victim)) RealTimeTalkManager::Request(TalkKind::YondelDangerous);
}

void BattleNotices::OnRecvConditionDamage(const battle_condition_damage_struct& damage)
{
    battle.OnConditionDamage(damage);
    // A fighter with a remote controller gets the notice there, and no death is reserved here. For
    // the others, including unknown ones, 0 HP reserves the death.
    if (auto* remote = RemoteOf(damage.targetobjectid))
        remote->OnRecvConditionDamage(damage);
    else if (damage.targetobjecthp == 0)
        battle.ReserveDeath(damage.targetobjectid);
}

void BattleNotices::OnRecvPlayDrama(const A2C_play_drama& message)
{
    // The target is given up before the drama starts.
    battle.ResetTarget(false);
    UIDrama::PlayForServer(message.drama);
}

void BattleNotices::UpdateBattleWaveInfomation(const std::string& text)
{
    std::string shown = UITextAnalysis::Analysis(text);
    // The test looks at the analysed text, so a text of which the analysis leaves nothing also
    // gets the default line.
    if (shown.empty()) shown = TextOf("WAVETEXT_0_0");
    OnScreen([shown] { BattleHud::SetupInformation(shown); });
}

void BattleNotices::UpdateWave(std::uint32_t now, std::uint32_t max)
{
    // The display of the wave waits for the screen, but the boss's HP bar and the talk don't. The
    // bar also needs a battle camera, and without one it isn't created here.
    OnScreen([=] { BattleHud::SetupWave(now, max); });
    if (BattleCameraControl::Current()) battle.CreateBossHpBar();
    RealTimeTalkManager::Request(TalkKind::WaveUpdate);
}

void BattleNotices::OnRecvJoinPlayer(const A2C_battle_join_player& message)
{
    // The player is listed at once, before the screen is ready, so that the work below can tell
    // whether they are still present when it runs.
    battle.CurrentPlayersInfo[message.player.objectid] = message.player;
    battle.UpdateBattlePlayersInfo(message.join_info);
    OnScreen([this, message] {
        // The player may have been taken off the list during the wait. Their fighters must not
        // appear then.
        if (!battle.CurrentPlayersInfo.contains(message.player.objectid)) return;
        if (message.player.inbattle) {
            battle.PopBattleCharacter(message.characters);
            // A player who joins without characters is shown with the code 0, since front() of an
            // empty list is undefined.
            BattleHud::ReceiveAnotherPlayerJoin(
                message.player, message.characters.empty() ? 0 : message.characters.front().characterinfo.code);
            battle.PlayBattleBGM(true, true);
        } else {
            BattleHud::ReceiveAnotherPlayerVisit(message.player);
        }
        battle.OnDontEscape(1);
        // A body code of 0 means that the player brings no yondel.
        if (message.yondel.bodycode != 0) battle.Start(battle.CreateBattleBlockYondel({message.yondel}));
    });
}

void BattleNotices::OnRecvLeavePlayer(const A2C_battle_leave_player& message)
{
    OnScreen([this, message] {
        // erase returns how many entries it removed, so the fighters are destroyed only for a
        // player who was still listed. The screen and the list of players are updated in either
        // case.
        if (battle.CurrentPlayersInfo.erase(message.player.objectid) != 0) {
            for (const auto& hero : message.characters)
                battle.RequestDestoryCharacter(hero.baseinformation.battleobjectid);
            battle.RequestDestoryCharacter(message.yondel.baseinformation.battleobjectid);
        }
        battle.UpdateBattlePlayersInfo(message.join_info);
        BattleHud::ReceiveAnotherPlayerLeave(message.player);
    });
}

void BattleNotices::OnRecvBattlePlayerRecover(const A2C_battle_player_recover& message)
{
    // Done for the recovery of whichever player it is. The steps after the next check concern the
    // player's own fighters.
    if (battle.IsBattleInitializeFinished) battle.OnFinishInitializeBattle();
    if (message.ownerid != battle.SelfPlayerInfo().playerid) return;
    for (const battle_character_recovery_struct& recovery : message.characters) {
        BattleObjectData* one = battle.GetBattleData(recovery.battleobjectid);
        if (!one || one->IsGimmick()) continue;
        // The HP and the flag are set before the state changes, so that the resurrection starts
        // with the new HP and without the mark of death.
        one->SetNowHp(recovery.hp);
        one->StateCtrl->isRecvServerDead = false;
        one->StateCtrl->ForceChangeState(OBJECT_STATE::RESURRECTION);
    }
    RealTimeTalkManager::Request(TalkKind::PlayerRecover);
}

void BattleNotices::OnRecvBattlePlayerReturn(const A2C_battle_player_return& message)
{
    // Brings a returning player up to date by the same two paths that the ordinary wave messages
    // take.
    const battle_player_return_struct& info = message.player_return;
    UpdateWave(info.now_wave, info.max_wave);
    UpdateBattleWaveInfomation(info.informaiton_text);
    // Both kinds of boss share one flag. It is raised here for a match and otherwise left as it
    // is.
    if (info.content_type == enum_battle_content_type::dailyboss ||
        info.content_type == enum_battle_content_type::legendaryboss)
        battle.IsDailyBossBattle = true;
}

void BattleNotices::OnRecvUpdateSequenceIndex(const A2C_battle_update_sequence_index& message)
{
    if (!battle.BattleData) return;
    // The name is copied, so the tutorial's request doesn't depend on the battle's record.
    // Finishing a step reports the next one: after step 3 the server is sent 4.
    WindowManager::PerformedToCreateAndWindow<UITutorialControl>(
        [name = std::string(battle.BattleData->eventName), step = message.index](UITutorialControl& tutorial) {
            tutorial.RequestBattleTutorial(name, step, [step] { BattleManager::SendSetSequenceIndex(step + 1); });
        },
        WindowIndex::TutorialControl);
}

void BattleNotices::OnRecvVisitorEntryBattle(const A2C_response_join_battle& message)
{
    // The rest handles refusals: two have messages of their own, and the others share the general
    // dialog.
    if (message.result == enum_result_state::success) return;
    if (message.result == enum_result_state::error_join_battle)
        Tell("DIC_BATTLE_VISITOR_NOT_BATTLE");
    else if (message.result == enum_result_state::error_battle_join_limit)
        Tell("DIC_BATTLE_VISITOR_PLAYER_LIMIT");
    else
        CommonDialogTemplate::TellRefusal(message.result);
    battle.InitializeInteractive(); // the player goes on watching
}

void BattleNotices::OnRecvPlayerOrder(const battle_player_order& order)
{
    BattleObjectData* hero = battle.GetBattleData(order.battleobjectid);
    if (!hero) return;
    hero->IsActiveTarget = order.target_set;
    hero->CanSetTarget = order.can_set_target;
    // An unknown target id leaves the hero's earlier target in place.
    if (BattleObjectData* target = battle.GetBattleData(order.targetobjectid)) hero->Target = target;
}

} // namespace yondel
