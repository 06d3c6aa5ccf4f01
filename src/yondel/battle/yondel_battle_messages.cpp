/*
 * Applies the battle server's messages to the battle's state and sends the player's requests back.
 * Listen() ties the message types to handlers, which look fighters up by object id and skip
 * entries whose fighter is missing or, for damage, conditions and flags, dead. Fighters aren't
 * built here: their descriptions go into the two creation queues, and records for fighters that
 * don't exist yet wait in reservedBaseInformationList. What the interface has to show leaves
 * through the onRecv events, usually after the state has been changed, so that listeners see the
 * new values.
 */
#include "core/ui_utility.h"
#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "field/objects/ground.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "net/network_manager.h"
#include "net/vectors.h"
#include "protocol/yondel_battle.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/fighters/yondel_battle_parts_field_data.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/results/team_member_result_info.h"
#include "yondel/hud/results/yondel_battle_result_window.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/device_clock.h"
#include "engine/platform/platform.h"

// Messages from the battle server, and requests to it.
namespace yondel {

namespace {

// Positions and directions come from other players' clients and have to be checked.
bool IsPlace(const vector4_struct& place) { return yondel::IsPlace(s4cVector3(place)) && std::isfinite(place.w); }

} // namespace

void YondelBattleManager::Listen()
{
    using Manager = YondelBattleManager;
    // OnUpdateAI, OnSkillUse, OnSkillUseCount and OnLuaOrder aren't declared in the manager itself
    // but come from its base classes.
    Hear<&Manager::OnSync, &Manager::OnPositions, &Manager::OnActions, &Manager::OnDamages,
        &Manager::OnConditionDamages, &Manager::OnStartCountdown, &Manager::OnPop, &Manager::OnBattleEnd,
        &Manager::OnUpdateAI, &Manager::OnSkillUse, &Manager::OnSkillUseCount, &Manager::OnLuaOrder,
        &Manager::OnTeamResult, &Manager::OnDestruction, &Manager::OnScore, &Manager::OnSystemMessage,
        &Manager::OnTutorialEnd, &Manager::OnSucideAnswer, &Manager::OnConditions, &Manager::OnFlags,
        &Manager::OnPlayerJoined, &Manager::OnPlayerLeft>();
    Hear<T2C_yondelbattle_update_eventlocation>(
        [this](const auto& message) { OnUpdateEventLocation(message.eventlocations); });
    // Both conquest messages are only passed on as events; no state of the manager changes here.
    Hear<T2C_yondelbattle_conquest_joinarea_notify>(
        [this](const auto& message) { onRecvConquestAreaUpdate(message.areainfo); });
    Hear<T2C_yondelbattle_conquest_conquestarea_notify>(
        [this](const auto& message) { onRecvAreaDominated(message.time, message.areainfo); });
    // The sender is looked up among the current players. For an unknown account the listeners get
    // a player whose members are all zero, so they have to cope with an empty sender.
    Hear<T2C_yondelbattle_stamp_notify>([this](const auto& message) {
        onRecvStamp(message.mode, FindFieldPlayer(message.accountid), message.stampcode);
    });
    Hear<T2C_yondelbattle_chat_notify>(
        [this](const auto& message) { onRecvChat(message.mode, FindFieldPlayer(message.accountid), message.message); });
    Hear<T2C_yondelbattle_marker_notify>([this](const auto& message) {
        const Vec3 place = s3cVector(message.position);
        // A marker with an unusable position is dropped as a whole, before any listener can place
        // something there.
        if (yondel::IsPlace(place)) onRecvMarker(FindFieldPlayer(message.accountid), message.stampcode, place);
    });
    Hear<T2C_yondelbattle_update_gametime>([this](const auto& message) {
        // The comparison comes before the subtraction, so an end before the start gives 0. Whole
        // seconds are kept: a start of 10,000 and an end of 100,500 give 90.
        RoundTimeLeft = message.endtime < message.starttime ? 0 : float((message.endtime - message.starttime) / 1000);
    });
    // The round goes on while the app is in the background, where it may have no frames. Tutorials wait for the player,
    // and after a countdown OnRoundStart() is told how late the round begins.
    Hear(Platform::Current().onPause, [this, since = TimeSpan(), played = 0.0](bool isAway) mutable {
        const double now = Scene::Current().time.now;
        if (isAway) {
            // Both clocks are noted on leaving, because on return only the difference between them
            // counts: the scene clock may have advanced a little while the app was away.
            since = DeviceUptime();
            played = now;
        } else if (IsRoundStart() && !IsTutorial()) {
            // The time the device counted minus the time the scene counted is what the round clock
            // has missed. After 40 seconds away in which the scene advanced by 3, 37 seconds are
            // taken off.
            const double missed = (DeviceUptime() - since).TotalSeconds() - (now - played);
            // The inner limit keeps the round from getting longer if the scene clock ran ahead of
            // the device's, the outer one keeps the remaining time from falling below zero.
            RoundTimeLeft = std::max(0.0f, RoundTimeLeft - std::max(0.0f, float(missed)));
        }
    });
}

// Gives null both for an unknown id and for a dead fighter, so callers need a single test.
// Handlers that must also reach the dead, such as OnSync() and OnDestruction(), use
// GetFieldCharacter() instead.
YondelBattleFieldCharacterBase* YondelBattleManager::GetLivingCharacter(std::uint32_t objectId) const
{
    Character* character = GetFieldCharacter(objectId);
    return character && !character->IsDead() ? character : nullptr;
}

void YondelBattleManager::OnSync(const T2C_yondelbattle_update_object& message)
{
    for (const yondelbattle_baseinformation_struct& fighter : message.yondels) {
        // An unusable position discards the whole record, including its other values.
        if (!IsPlace(fighter.position)) continue;
        // A record for a fighter that doesn't exist yet is kept under its object id. A later one
        // replaces it, so at most the newest waits for each fighter.
        if (Character* character = GetFieldCharacter(fighter.objectid))
            character->SyncPlayerInfo(fighter);
        else
            reservedBaseInformationList[fighter.objectid] = fighter;
    }
}

void YondelBattleManager::OnPositions(const T2C_yondelbattle_update_position& message)
{
    for (const yondelbattle_object_position_sturct& position : message.positions) {
        Character* character = GetFieldCharacter(position.objectid);
        // Fighters of this client are left out, since their movement is decided here and an echo
        // from the server would pull them back to an older place. Position and speed must both be
        // usable, or the update is ignored.
        if (character && !character->IsLocalCharacter && IsPlace(position.position) && IsPlace(position.vec))
            character->OnRecvRemotePositionUpdate(position);
    }
}

void YondelBattleManager::OnActions(const T2C_yondelbattle_action_notify& message)
{
    for (const yondelbattle_action_struct& action : message.actions)
        if (IsPlace(action.position_begin) && IsPlace(action.position_end) &&
            yondel::IsPlace(s3cVector(action.position_direction)))
            PlayAction(action);
}

// Works in two steps: the weapon reacts to the shot for local and remote shooters alike, then a
// bullet is created for remote shooters only.
void YondelBattleManager::PlayAction(const yondelbattle_action_struct& action)
{
    Character* shooter = GetFieldCharacter(action.objectid);
    // BattleData is dereferenced for the bullet below, so a shooter without it can't be shown.
    if (!shooter || !shooter->BattleData) return;
    const auto part = YondelBattleTableHelper::GetYondelBattlePartData(action.partsid);
    // Being dead only suppresses the weapon's reaction. A remote shooter's bullet still appears if
    // the shooter has died in the meantime.
    if (const auto& slots = shooter->BattleData->FieldPartsController; slots && part && !shooter->IsDead()) {
        const auto* weapon = slots->GetPartCharacter(YondelBattleYondelPartsSlot(action.slotid));
        if (weapon && weapon->fieldPartData) weapon->fieldPartData->OnPartFired();
    }
    // This client has already shown the shots of its own fighters.
    if (shooter->IsLocalCharacter) return;
    const auto skill = YondelBattleTableHelper::GetYondelBattleSkillData(action.skillcode);
    // Only skills of the damage type create bullets here; an unknown skill code creates none.
    if (!skill || skill->skillType != enum_yondelbattle_skill_type::damage) return;
    const Character* target = GetFieldCharacter(action.targetibjectid);
    // A target that is unknown or no longer there is passed as null, and the bullet still gets its
    // end position.
    bulletManager->CreateBullet(*shooter->BattleData, skill, part, s4cVector3(action.position_begin),
        s3cVector(action.position_direction), s4cVector3(action.position_end),
        target ? target->BattleData.Get() : nullptr, false);
}

void YondelBattleManager::OnDamages(const T2C_yondelbattle_update_damage_notify& message)
{
    for (const yondelbattle_damage_notifiy_struct& damage : message.damages) {
        Character* target = GetLivingCharacter(damage.objectid);
        const auto skill = YondelBattleTableHelper::GetYondelBattleSkillData(damage.skillcode);
        if (!target || !skill || !IsPlace(damage.position)) continue;
        // The target takes the damage before the attacker is looked up, so a hit by a fighter
        // unknown to this client still counts. Only MakeDamage() and the hit marker are left out
        // then.
        target->OnRecvDamage(damage, *skill);
        const Character* attacker = GetFieldCharacter(damage.fromobjectid);
        if (!attacker) continue;
        MakeDamage(damage, target->BattleData.Get(), attacker->BattleData.Get());
        // The hit marker is for hits by the player's own yondel, and is skipped while the field
        // menu isn't there.
        if (!attacker->IsSelfYondel) continue;
        if (auto* hud = WindowManager::GetWindow<YondelBattleFieldMenu>()) hud->firing.ShowHitMarker();
    }
}

// Unlike in OnDamages(), no attacker is involved: the target alone is passed on, and there is no
// hit marker.
void YondelBattleManager::OnConditionDamages(const T2C_yondelbattle_update_conditiondamage_notify& message)
{
    for (const yondelbattle_conditiondamage_notifiy_struct& damage : message.damages) {
        Character* target = GetLivingCharacter(damage.objectid);
        if (!target || !YondelBattleTableHelper::GetConditionData(damage.conditioncode)) continue;
        target->OnRecvConditionDamage(damage);
        MakeConditionDamage(damage, target->BattleData.Get());
    }
}

void YondelBattleManager::OnStartCountdown(const T2C_yondelbattle_start_countdown& message)
{
    // Without a callback the message is ignored entirely, and RoundTimeLeft keeps its value.
    if (!onRecvRoundStartCountDown) return;
    RoundTimeLeft = message.endtime < message.starttime ? 0 : float((message.endtime - message.starttime) / 1000);
    // The callback gets the server's times unchanged, even where RoundTimeLeft was limited to 0.
    onRecvRoundStartCountDown(message.starttime, message.endtime);
}

// Only appends to the queues, which keeps the order of arrival.
void YondelBattleManager::OnPop(const T2C_yondelbattle_pop_yondelobject& message)
{
    std::ranges::copy(message.yondels, std::back_inserter(yondelCreateQueue));
    std::ranges::copy(message.npcs, std::back_inserter(mobCreateQueue));
}

void YondelBattleManager::OnBattleEnd(const T2C_yondelbattle_pve_battle_end& message)
{
    OnRoundEnd();
    // Message and account are captured by value, so setting up the window doesn't depend on the
    // message still existing when it opens.
    WindowManager::CreateAndOpen<YondelBattleResultWindow>(
        [message, selfId = SelfAccountID](YondelBattleResultWindow& window) {
            window.Setup(message.gamecode, selfId, message.before_exp, message.reward_exp, message.awards,
                message.memberscores, message.rewards);
        });
}

void YondelBattleManager::OnTutorialEnd(const T2C_yondelbattle_turotial_battle_end&)
{
    OnRoundEnd();
    WindowManager::CreateAndOpen<&YondelBattleResultWindow::SetupSimple>();
}

void YondelBattleManager::OnTeamResult(const T2C_yondelbattle_response_result& message)
{
    std::vector<YondelBattleTeamMemberResultInfo> members;
    // Flattens the teams into one list in which each member carries its team's id: two teams of
    // three become six entries. The event is raised even if the list is empty.
    for (const yondelbattle_team_result_struct& team : message.resultdata)
        for (const yondelbattle_team_member_result_struct& member : team.memberresult)
            members.emplace_back(member, team.teamid);
    onRecvIntervalTeamResult(members);
}

void YondelBattleManager::OnDestruction(const T2C_yondelbattle_object_destruction& message)
{
    for (const yondelbattle_object_destruction_struct& destruction : message.destructionobjects) {
        Character* destroyed = GetFieldCharacter(destruction.destruction_objectid);
        if (!destroyed) continue;
        const double seconds = (GameTime(destruction.respawntime) - GameTime::Now()).TotalSeconds();
        // A respawn time already past would be negative, and converting a negative number to an
        // unsigned type is undefined, hence the limit first. Fractions are cut off: 7.9 seconds
        // become 7.
        destroyed->OnRecvDestoried(static_cast<std::uint64_t>(std::max(seconds, 0.0)));
        // Raised after the victim has processed its destruction. The killer is null if its id
        // isn't known here.
        onRecvObjectDead(GetFieldCharacter(destruction.from_objectid), *destroyed);
    }
}

void YondelBattleManager::OnScore(const T2C_yondelbattle_update_score& message) { UpdateScores(message.teamdatas); }

void YondelBattleManager::UpdateScores(const std::vector<yondelbattle_team_score>& scores)
{
    // CheckTeam() adds unknown teams, so a score isn't lost if it is the first sign of a team. The
    // event follows once, after all scores are in place.
    for (const yondelbattle_team_score& team : scores) CheckTeam(team.teamid).Score = team.score;
    onRecvTeamScoreUpdate();
}

void YondelBattleManager::OnSystemMessage(const T2C_yondelbattle_systemmessage_notify& message)
{
    // Team 0 addresses everybody; other notices are only for their own team.
    if (message.team_id != 0 && message.team_id != SelfTeamID) return;
    onRecvSystemNotify({message.icon_id, TextOf(message.strtablekey), message.args});
}

void YondelBattleManager::OnConditions(const T2C_yondelbattle_update_object_condition& message)
{
    for (const yondelbattle_update_object_condition_struct& change : message.conditions)
        if (Character* character = GetLivingCharacter(change.objectid)) character->UpdateConditions(change.condition);
}

void YondelBattleManager::OnFlags(const T2C_yondelbattle_update_objectflag& message)
{
    for (const yondelbattle_update_objectflag_struct& change : message.privateflags)
        if (Character* character = GetLivingCharacter(change.objectid)) character->UpdateFlags(change.privateflags);
}

void YondelBattleManager::OnPlayerJoined(const T2C_yondelbattle_join_battleplayer& message)
{
    // FindFieldPlayer() returns account 0 for somebody not in the list. The player's own account
    // and those already listed are ignored together with their yondels, which would otherwise be
    // queued twice.
    if (message.player.accountid == SelfAccountID || FindFieldPlayer(message.player.accountid).accountid != 0) return;
    players.push_back(message.player);
    std::ranges::copy(message.yondels, std::back_inserter(yondelCreateQueue));
}

void YondelBattleManager::OnPlayerLeft(const T2C_yondelbattle_leave_battleplayer& message)
{
    const auto left = [&](const yondelbattle_player_struct& player) { return player.accountid == message.playerid; };
    // If the player wasn't listed, the fighters named in the message stay as well, so a repeated
    // message has no effect.
    if (std::erase_if(players, left) == 0) return;
    // Only a spectator's camera may need a new target, so for others it stays null and the test
    // below is false.
    const CameraControl* camera = IsVisitor ? CameraUtil::GetCameraControl() : nullptr;
    bool wasWatched = false;
    for (const std::uint32_t objectId : message.removeobjects) {
        Character* character = GetFieldCharacter(objectId);
        if (!character) continue;
        character->DeleteEffectAll();
        if (character->BattleData) {
            // Has to be checked before the object is deleted, while the camera's target can still
            // be compared with it.
            wasWatched |= camera && camera->IsTargetObject(&character->BattleData->object);
            UIUtility::DeleteObject(&character->BattleData->object);
        }
        // An id found among the players' yondels is removed there, otherwise from the AI fighters.
        // This comes last, because erasing may destroy the character used above.
        if (FieldYondelCharacters.erase(objectId) == 0) FieldAICharacters.erase(objectId);
    }
    // Waits until all the player's fighters have left the maps.
    if (wasWatched) CameraUtil::SetTargetObject(GetCameraLookTargetObject()); // the spectator goes on to another yondel
}

// Requests to the battle server.

void YondelBattleManager::C2T_yondelbattle_update_position(std::uint32_t objectId, Vec3 position, float rotYaw,
    Vec3 speed, enum_yondelbattle_object_update_type::type type, std::uint32_t param)
{
    yondelbattle_object_position_sturct place{.objectid = objectId,
        .position = c3sVector4(position),
        .vec = c3sVector4(speed),
        .type = static_cast<std::uint32_t>(type),
        .state = param};
    // The yaw travels in the position's otherwise unused fourth component. This is why IsPlace()
    // also requires a finite w of what is received.
    place.position.w = rotYaw;
    // The message type has the same name as this method, which would be found first inside the
    // class, so the namespace has to be written out.
    Sender().Send(protocol::C2T_yondelbattle_update_position{place});
}

void YondelBattleManager::RequestSendFire(std::uint32_t objectId, std::uint64_t partId,
    YondelBattleYondelPartsSlot slotId, std::uint64_t skillCode, Vec3 startPos, Vec3 diretion, Vec3 targetPos,
    std::uint32_t targetId)
{
    // The message holds a list of actions, here with just one. Its fields are those that
    // PlayAction() reads on the receiving side.
    Sender().Send(C2T_yondelbattle_action{{{.objectid = objectId,
        .slotid = static_cast<std::uint32_t>(slotId),
        .partsid = partId,
        .position_begin = c3sVector4(startPos),
        .position_direction = c3sVector(diretion),
        .position_end = c3sVector4(targetPos),
        .skillcode = skillCode,
        .targetibjectid = targetId}}});
}

void YondelBattleManager::C2T_yondelbattle_end_result() { Sender().Send(protocol::C2T_yondelbattle_end_result{}); }
void YondelBattleManager::RequestTeamResult() { Sender().Send(C2T_yondelbattle_request_result{}); }
void YondelBattleManager::SendStamp(std::uint64_t stampCode)
{
    Sender().Send(C2T_yondelbattle_stamp{.stampcode = stampCode});
}

bool YondelBattleManager::SendChat(const std::string& message)
{
    std::string text = NgwordTableHelper::AnalysisNGWord(message);
    // Filtering may leave nothing of the text, so the result is tested, not the input.
    if (text.empty()) return false;
    Sender().Send(C2T_yondelbattle_chat{.message = std::move(text)});
    return true;
}

void YondelBattleManager::RequestLeaveBattle()
{
    Ask(IsVisitor ? "DIC_Qvx_DIALOG_REQUEST_END_VISIT" : "DIC_Qvx_DIALOG_REQUEST_LEAVE_BATTLE",
        WhileAlive(*this, [this] {
            // The connection may have ended while the question was open. Then nothing happens, and
            // the round isn't ended locally either.
            if (!NetworkManager::ExistSender()) return;
            Sender().Send(C2T_yondelbattle_request_battle_end{});
            // Spectators and players on the shooting range leave at once; all others wait for the battle's result.
            if (!IsVisitor && !IsMode(YondelBattleGameMode::ShootingRange)) return;
            OnRoundEnd();
            WindowManager::Close({WindowIndex::YondelBattleFieldMenu, WindowIndex::YondelBattleOptionMenu});
        }));
}

void YondelBattleManager::RequestSendSucide()
{
    // SelfObjectID is read when the player agrees, not when the question appears, so the request
    // names the yondel that is current at that moment.
    Ask("DIC_Qvx_REQUEST_SUCIDE_DIALOG",
        WhileAlive(*this, [this] { Sender().Send(C2T_yondelbattle_request_sucide{SelfObjectID}); }));
}

void YondelBattleManager::OnSucideAnswer(const T2C_yondelbattle_response_sucide& message)
{
    // Result 0 means that the server has accepted; only the option menu has to close.
    if (message.result == 0) return WindowManager::Close(WindowIndex::YondelBattleOptionMenu);
    // The cursor stays visible while the notice is open. The callback below takes this back, so
    // the two calls must remain a pair.
    AddShowCursorWindow(WindowIndex::YondelBattleFieldMenu, true);
    Tell("DIC_Qvx_REQUEST_SUCIDE_FAILD_DIALOG",
        {.then = WhileAlive(*this, [this] { AddShowCursorWindow(WindowIndex::YondelBattleFieldMenu, false); })});
}

} // namespace yondel
