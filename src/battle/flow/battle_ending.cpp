/*
 * Runs the end of a battle as one routine. The kind of result is first turned into a Style, and
 * the steps that follow read that Style instead of the result: slow motion, the wait for the
 * camera, clearing the battlefield, the result window and the end of automatic play. The answer of
 * the window decides whether the fighters are cleared away after a defeat, and it goes back to the
 * caller.
 */
#include "battle/flow/battle_ending.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/skills/bullet_manager.h"
#include "characters/models/actions/action_controller.h"
#include "core/scope_exit.h"
#include "core/settings/game_settings_helper.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/presentation/shake_effect_component.h"
#include "input_sound/sound/sound_manager.h"

#include "engine/scene.h"

namespace yondel {
namespace {

/// How the end of a battle is presented. Victories, defeats and other endings differ in this.
struct Style {
    bool isSlowed = false;   // the last blow is shown in slow motion
    bool mayRecover = false; // the player can choose to recover; until then the fighters stay
    bool endsAutoMove = true, endsAutopilot = true;
    bool isSuccess = false; // plays a victory's music, and an automatic walk remembers its quest
};

Style StyleOf(const DataResultWin&)
{
    // A victory leaves the automatic walk and the autopilot running, so automatic play can go on
    // after the result.
    return {.isSlowed = true, .endsAutoMove = false, .endsAutopilot = false, .isSuccess = true};
}
Style StyleOf(const DataResultLose&) { return {.mayRecover = true}; }
Style StyleOf(const DataRaidBattleResult& raid)
{
    const bool isWin = raid.result == enum_raid_battle_result_type::victory;
    return {.isSlowed = true, .endsAutopilot = false, .isSuccess = isWin};
}
// Running out of time counts as a success here, so it gets the victory's music as well.
Style StyleOf(const DataDailyBossBattleResult& boss) { return {.isSuccess = boss.isWin || boss.isTimeUp}; }
// Overload resolution prefers the exact matches above, so this template serves the remaining kinds
// of result, which must have isWin.
Style StyleOf(const auto& ofMode) { return {.isSuccess = ofMode.isWin}; }

Routine WaitPlayEffectSlow()
{
    constexpr float soundChange = 0.1f;
    Time& time = Scene::Current().time;
    time.scale = GameSettingsHelper::BattleFinishEffectTimeScale;
    SoundManager::ChangeMixerSnapshot("Finish", soundChange);
    {
        // The guard restores the pace and the sound when the block is left, also by an exception,
        // so the game can't stay slow.
        const ScopeExit usualPace([&time] {
            time.scale = 1;
            SoundManager::ChangeMixerSnapshot("Default", soundChange);
        });
        co_await Seconds(GameSettingsHelper::BattleFinishEffectWaitTime);
    }
    co_await NextFrame();
}

Routine WaitBattleCameraAnimation()
{
    const Ref<BattleCameraControl> camera = BattleCameraControl::Current();
    // A camera that disappears during the wait counts as still. Otherwise the routine would wait
    // for it without end.
    const auto isStill = [camera] { return !camera || !(camera->UseSkill || camera->IsAnimationRunning); };
    if (!isStill()) {
        co_await Until(isStill);
        if (camera) camera->InitializeCameraPosition();
    }
    co_await NextFrame();
}

/// Closes the battle's screen, and removes its effects and all fighters except the player's own, who appear in the
/// result. Summoned fighters are removed, too.
void RemoveBattleObjectsBeforeResult(BattleManager& battle)
{
    BattleHud::Close();
    for (const BattleObjectData* one : battle.Characters())
        if (one->IsSummon || !(one->IsSelf() || one->IsYondelParts())) battle.RequestDestoryCharacter(one->ObjectID);
    if (const auto& bullets = BulletManager::GetInstance()) bullets->DestroyAll();
    battle.DeleteEffectsBeforeBattleResult();
    if (CameraUtil::IsAttachedShakeEffectComponent()) CameraUtil::GetShakeEffectComponent()->StopEffect();
    battle.DeleteUIBeforeBattleResult();
}

void EndAutomation(const Style& style)
{
    // This comes before Clear, because ForgetQuestOfMonster has to see whether the walk is still
    // under way.
    if (!style.isSuccess) BattleEnding::ForgetQuestOfMonster();
    if (style.endsAutoMove) AutoMoveModel::Get().Clear(true);
    const auto& autopilot = AutopilotManager::GetInstance();
    if (style.endsAutopilot && autopilot && autopilot->IsAutopilotActive()) autopilot->DeactivateAutopilot();
}

void ResetCameraRootTransform()
{
    if (const CameraRootComponent* root = CameraUtil::FindCameraRoot())
        CameraUtil::PlaceCameraRoot(root->transform, Vec3(0), noTurn);
}

} // namespace

void BattleEnding::StopCamera(bool stop)
{
    if (CameraComponent* camera = CameraUtil::FindCameraComponent()) camera->Stop = stop;
}

void BattleEnding::ForgetQuestOfMonster()
{
    AutoMoveModel& walk = AutoMoveModel::Get();
    if (!walk.IsAutoMoving()) walk.SetAutoQuestId({});
}

RoutineOf<BattleHud::FinishAnswer> BattleEnding::Present(BattleManager& battle, BattleResult result)
{
    const Style style = std::visit([](const auto& kind) { return StyleOf(kind); }, result);
    if (style.isSlowed) co_await WaitPlayEffectSlow();
    if (style.isSlowed || style.mayRecover) co_await WaitBattleCameraAnimation();

    BattleHud::FinishAnswer answer;
    // Without a fight of one's own the answer keeps its default values, and neither the window nor
    // the music starts.
    const bool hasFought = battle.SelfPlayerInfo().inbattle;
    if (hasFought) {
        if (!style.mayRecover) RemoveBattleObjectsBeforeResult(battle);
        battle.PlayResultBGM(style.isSuccess);
        answer = co_await BattleHud::ShowFinish(std::move(result));
        answer.recovers = answer.recovers && style.mayRecover;
        // After a defeat the clearing waits for the answer, since a player who recovers needs the
        // fighters again.
        if (style.mayRecover && !answer.recovers) RemoveBattleObjectsBeforeResult(battle);
    }
    // Skipped for a player who recovers, and for spectators of an ending without slow motion. A
    // spectator of a raid gets here, one of a lost tower battle doesn't.
    if (!answer.recovers && (hasFought || style.isSlowed)) {
        EndAutomation(style);
        for (const BattleObjectData* one : battle.Characters())
            if (one->ActionCtrl) one->ActionCtrl->Restart();
    }
    ResetCameraRootTransform();
    co_return answer;
}

} // namespace yondel
