/*
 * Shows battles on the field and handles the player's part in them. StartBattle and EndBattle are
 * counterparts that notify the labels, change effects and motions, and keep the list of battles;
 * effects and list entries share the monster's object ID as their key. The Confirm methods open a
 * window or answer for the autopilot, and the FieldManager methods send the replies to the server.
 */
#include "field/objects/manager/field_battles.h"

#include "battle/formations/questions/ui_battle_select_team_window.h"
#include "battle/hud/ui_battle_join_window.h"
#include "core/names.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/states/object_state_controller.h"
#include "modes/dungeon_models.h"
#include "net/network_manager.h"
#include "protocol/battle.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/if_open.h"

#include "engine/effects/effect_instance.h"
#include "engine/scene_object.h"

namespace yondel {

void FieldBattles::StartBattle(const FieldManager::BattleInfo& battle)
{
    for (const auto& player : battle.PlayerInfos) field.NotifyFieldUIEvent(EventActionName::BattleStart, player);
    CreateEffects(battle);
    // A further start for the same monster replaces the entry, just as CreateEffects replaces its
    // effects.
    field.BattleInfoList[battle.MobObjectId] = battle;
    SwitchBattleMotion(battle, true);
    field.UpdateMiniMapEffect();
}

void FieldBattles::EndBattle(const FieldManager::BattleInfo& battle)
{
    for (const auto& player : battle.PlayerInfos) field.NotifyFieldUIEvent(EventActionName::BattleEnd, player);
    effects.erase(battle.MobObjectId);
    field.BattleInfoList.erase(battle.MobObjectId);
    // The monster may already have left the field when its battle ends, so it is looked up again
    // and may be null.
    if (FieldObjectData* mob = field.GetFieldData(battle.MobObjectId))
        mob->RemainingBattleCount = std::numeric_limits<int>::max(); // the number of players is no longer limited
    SwitchBattleMotion(battle, false);
    field.UpdateMiniMapEffect();
}

void FieldBattles::CreateEffects(const FieldManager::BattleInfo& battle)
{
    constexpr float footArrowEffectRange = 5;
    // Kept as a Ref because the callback below captures it and tests it again when the effect's
    // controller is handed over.
    const Ref<FieldObjectData> mob = field.GetFieldData(battle.MobObjectId);
    auto& shown = effects[battle.MobObjectId];
    // Drops the effects of an earlier call, so an update of a running battle doesn't stack a
    // second set of markers.
    shown.clear();
    const auto show = [&](int id, Vec3 place, std::optional<Vec3> lookAt = {}) {
        EffectRootController* root = EffectRootController::FindEffectRoot();
        // Leaves before a slot is added, so `shown` gets no entry for an effect that was never
        // requested.
        if (!root) return;
        root->CreateEffectToController({.id = id, .loop = true, .pos = place, .lookAt = lookAt},
            shown.emplace_back().Expect([mob](EffectController& effect) {
                if (auto* instance = effect.object.FirstBelow<EffectInstance>(); instance && mob)
                    instance->target = &mob->transform;
            }));
    };
    // One marker serves all fighters: blue while another player can still join, red once
    // RemainingPlayer is 0.
    const int marker = battle.RemainingPlayer != 0 ? EffectID::FieldCharacterInBatleBlueEffect
                                                   : EffectID::FieldCharacterInBatleRedEffect;
    if (mob) {
        show(marker, mob->Position());
        mob->RemainingBattleCount = static_cast<int>(battle.RemainingPlayer);
    }
    for (const auto& info : battle.PlayerInfos) {
        const FieldObjectData* player = field.GetFieldData(info.objectid);
        if (!player) continue;
        show(marker, player->Position());
        // Without the monster the players still get markers, but no line. A player 3 units away
        // gets the line and turns to the monster; at exactly 5 neither happens.
        if (!mob || glm::distance(player->Position(), mob->Position()) >= footArrowEffectRange) continue;
        show(EffectID::BattleDragLineToEnemy, player->Position(), mob->Position());
        if (player->StateCtrl) player->StateCtrl->SetFreeRotateAngle(YawOf(mob->Position() - player->Position()));
    }
}

void FieldBattles::SwitchBattleMotion(const FieldManager::BattleInfo& battle, bool start)
{
    const auto change = [&](std::uint32_t objectId) {
        const FieldObjectData* fighter = field.GetFieldData(objectId);
        // Objects in the pool keep their state, as they aren't on the field at the moment.
        if (!fighter || fighter->IsInPool || !fighter->StateCtrl) return;
        if (start)
            fighter->StateCtrl->RequestState(OBJECT_STATE::REPEAT_SWING);
        else
            fighter->StateCtrl->ForceChangeState(OBJECT_STATE::IDLE);
    };
    change(battle.MobObjectId);
    for (const auto& player : battle.PlayerInfos) change(player.objectid);
}

void FieldBattles::ConfirmTeamNo()
{
    // The server asks once for each touch, and the player can touch a monster again before a slow server asks.
    const auto* question = IfOpen(WindowIndex::BattleNormalSelectTeamWindow);
    // A window that is already closing doesn't count as open, so a new question from the server is
    // still shown.
    if (question && !question->isDuringCloseAnimation()) return;
    if (field.Self) field.SendObjectMoveStopRequest(*field.Self);
    WaitUIProcessController::CloseWindowsWhenEventStart();
    UIBattleNormalSelectTeamWindow::Show();
}

void FieldBattles::ConfirmVisitBattle(const battle_join_info_struct& info)
{
    using Mode = FieldManager::VisitMode;
    const bool hasRoom = info.remain_join_num != 0;
    // The autopilot answers without a window: it joins if there is room and declines otherwise,
    // and it never chooses to watch.
    if (const auto& autopilot = AutopilotManager::GetInstance(); autopilot && autopilot->IsAutopilotActive())
        return FieldManager::VisitBattle(hasRoom ? Mode::Join : Mode::Decline);
    if (field.Self) field.SendObjectMoveStopRequest(*field.Self);
    const InstanceDungeonModel& dungeon = InstanceDungeonModel::Get();
    const bool onlyWatches = dungeon.IsNowInstanceDungeon() && dungeon.IsSpectateMode();
    // Joining and watching are offered separately. A spectator in an instance dungeon with 2
    // places left to join and none to watch gets neither choice.
    UIBattleJoinWindow::Show(hasRoom && !onlyWatches, info.remain_visit_num != 0);
}

void FieldManager::VisitBattle(VisitMode mode)
{
    // The enum's number itself is sent, so the values of VisitMode are part of the protocol and
    // can't be reordered freely.
    Sender().Send(C2A_response_battle_visit{static_cast<std::uint32_t>(mode)});
}

void FieldManager::SendBattleTeamRegulation(const battleformation_struct& team, std::uint32_t flag)
{
    Sender().Send(C2A_response_battle_team_regulation{.result = flag, .customteam = team});
}

void FieldManager::SendBattleMemories(std::uint32_t memoriesCode, const battleformation_struct& team)
{
    // Set as soon as the request is sent, not when the battle is over, whatever the name suggests.
    IsEndMemoriesBattle = true;
    Sender().Send(C2A_request_battle_memories_create{.memoriescode = memoriesCode, .customteam = team});
}

} // namespace yondel
