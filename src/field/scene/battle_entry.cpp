/*
 * Takes the player into a battle and out of it again. The messages for ordinary, enigma, raid and
 * visited battles all lead to Begin, which stores the battle's data in BattleManager at once and
 * then starts InitializeBattle for the slow part. That routine clears the old place, loads map,
 * fighters and windows in that order, and reports to the server. The countdown runs in a routine
 * of its own that waits for the loading, so its message may come early. BattleManager carries the
 * state between these steps, and Leave releases what they created.
 */
#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/formations/versus/ui_war_battle_start.h"
#include "battle/hud/battle_hud.h"
#include "battle/skills/bullet_manager.h"
#include "boot/game_main_object.h"
#include "core/scope_exit.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/scene/place_entry.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "modes/enigma_model.h"
#include "modes/raids/raid_manager.h"
#include "modes/war_models.h"
#include "net/game_date_time_manager.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/dungeons.h"
#include "protocol/raids.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "resources/resources_manager.h"
#include "social/chat/chat_log_model.h"
#include "social/party/field_party_model.h"
#include "story/quests/ui_quest_progress_notification_window.h"
#include "ui/dialog/notices.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"

namespace yondel {

using namespace EntrySteps;

namespace {

/// Enters a battle, in the order of the server's messages:
///     A2C_battle_initialize: Begin, then InitializeBattle loads the battle and sends C2A_end_battle_initialize
///     A2C_battle_screen_fade_in: FieldScene closes the loading screen
///     A2C_battle_start_countdown: BattleStartEffectCoroutine shows the battlefield until the fight begins
class BattleEntry final : public PlaceEntry {
public:
    explicit BattleEntry(FieldScene& scene) : PlaceEntry(scene, State::BattleInitialize) {}

    void Listen() override
    {
        Hear<A2C_battle_initialize>(
            [this](const auto& message) { Begin(message.battle_base, message.selfplayer, message.join_info); });
        // The enigma model is filled before Begin, so its data is in place when the battle starts
        // loading.
        Hear<A2C_battle_enigma_initialize>([this](const auto& message) {
            EnigmaModel::Get().OnInitializeEnigmaArea(message.enigma_initialize, message.areadata);
            Begin(message.battle_base, message.selfplayer, message.join_info);
        });
        // A raid has no join information. Having a raid code is what makes InitializeBattle treat
        // the battle as a raid.
        Hear<A2C_battle_raid_initialize>([this](const auto& message) {
            Begin(message.battle_base, message.selfplayer, std::nullopt, message.raid_code);
        });
        // This message carries just the visitor's id, so the player's own information is put
        // together here. The name comes from the player's field object, or is empty if there is
        // none, and the other fields keep their defaults.
        Hear<A2C_battle_visit_initialize>([this](const auto& message) {
            const auto& own = FieldManager::GetInstance()->Self;
            Begin(message.battle_base,
                {.playerinformation = {.playerid = message.playerid, .playername = own ? own->Name : ""}},
                message.join_info);
        });
        Hear<A2C_battle_visit_fail>(OnRecvBattleVisitFail);
        Hear<A2C_battle_start_countdown>([](const auto& message) {
            if (const auto& battle = BattleManager::GetInstance())
                battle->Start(BattleStartEffectCoroutine(*battle, message.time));
        });
    }

    // Does the part that can't wait: when it returns, BattleManager already knows the battle, even
    // though nothing is loaded yet.
    void Begin(const battle_initialize_base_struct& base, const battle_self_playerinformation_struct& self,
        std::optional<battle_join_info_struct> join, std::optional<std::uint64_t> raidCode = {})
    {
        scene.GiveWayToBattle();
        const auto data = DatabaseAsset::GetInstance().GetBattleData(base.battlecode);
        // An unknown battle code stops the entry here, before the windows, the party or
        // BattleManager are touched.
        if (!data) return FieldScene::OnLoadError(Format("there is no battle {0}", base.battlecode));
        BattleManager& battle = *BattleManager::GetInstance();
        if (scene.IsBattleScene())
            WindowManager::Delete(WindowTag::Battle); // the windows of a battle that the player was watching
        FieldPartyModel::Get().OnRemoveReceiver();    // stops receiving messages until the player is in an area again
        UserInfoModel::Get().UpdateUserInfo(self);
        // InitializeBattle reads BattleData from the manager without a null check, so this must
        // come before the entry is started.
        battle.OnInitializeBattleImmediatelyFollowing(self, base, data);
        if (raidCode)
            battle.RaidData = RaidTableHelper::GetRaidData(*raidCode); // needed by the camera before the entry begins
        FieldManager::GetInstance()->OnInitializeBattleImmediatelyFollowing();
        scene.StartEntry(loading, InitializeBattle(base, join, raidCode.has_value()));
    }

private:
    // The structs are taken by value because the routine outlives the message that Begin refers
    // to.
    Routine InitializeBattle(
        battle_initialize_base_struct base, std::optional<battle_join_info_struct> join, bool isRaid)
    {
        BattleManager& battle = *BattleManager::GetInstance();
        const BattleTableData& data = *battle.BattleData;
        co_await WaitForReader();
        WindowManager::Close(WindowIndex::LegendaryBossPartyPreparationWindow);
        co_await ShowEncounter(data);
        WindowManager::Close(WindowIndex::Drama); // a drama may still wait for the same windows
        // Held until the routine ends, so its destructor runs on whichever way out is taken.
        const HiddenWorld hidden;
        if (const auto& scenes = YondelSceneManager::GetInstance()) scenes->PlayLoading(SceneType::Battle);
        Progress(0.1f);
        // The avatar editor has its own map and windows, so it is ended before the scene leaves
        // its place.
        if (scene.IsAvatarScene()) scene.FinalizeAvatarScene();
        // When one battle replaces another that was being watched, there is no place to leave;
        // Begin has already deleted the old battle's windows.
        if (!scene.IsBattleScene()) co_await scene.LeavePlace();
        CameraUtil::SetPostEffect(data.postEffectCode, PostEffectSceneType::Battle, true);
        Progress(0.35f);
        BattleHud::Create();
        if (const auto& clock = GameDateTimeManager::GetInstance())
            clock->SyncServerDateTime(base.gamecalender, GameTime::Now().time);
        scene.SetInternalState(loading);
        battle.OnInitializeBattle();
        co_await Seconds(0.2f);

        // Releasing before the new map and fighters are loaded keeps the old place and the battle
        // from filling memory together. The second release, after loading, comes one frame later.
        ResourcesManager::ReleaseAllResources(isRaid);
        Progress(0.4f);
        // The -1 is the value that the avatar scene names wholeMap.
        co_await BlockManager::GetInstance()->ReloadBlockData(
            data.mapCode, data.bgm, -1, BlockManager::CacheTypeBattle);
        co_await CreateFighters(battle, base.objects);
        Progress(0.9f);
        PlayMusic(battle);
        co_await NextFrame();
        ResourcesManager::ReleaseAllResources(false);
        AttachOtherPlayersEffect(battle);
        // Comes after CreateFighters, because it attaches the battle characters and creates the
        // boss's bar.
        co_await OpenScreen(battle, base.objects.players, join);
        InitializePlayerBattleCamera();
        DisplayBattleBlockMembers();
        Progress(0.99f);
        scene.SetInternalState(State::BattleScene);
        // Sent once the scene is in its battle state, because the server's reply can lead straight
        // to the countdown.
        Sender().Send(C2A_end_battle_initialize{});
        battle.OnFinishInitializeBattle();

        if (const auto& raids = RaidManager::GetInstance(); raids && isRaid) {
            raids->ResetBattle();
            const DateTime limit = raids->LimitNextPhaseTime();
            // Only a limit still ahead is announced. At 12:00, a limit of 12:10 is passed on as
            // Unix time, while one of 11:50 is ignored.
            if (GameTime::DateTimeNow() < limit) scene.OnNotifyAreaLimitTime(UnixTime::Convert(limit));
        }
    }

    /// Shows a flash over the field, and blocks touches meanwhile.
    static Routine ShowEncounter(const BattleTableData& data)
    {
        const bool isBoss = data.encounterEffect == 1;
        // Declared outside the branch so that the handle lives through the wait below.
        EffectHandle overMenu;
        CommunicationWaiting::OpenWnd("");
        // Closes the waiting indicator. After a forced close, an open indicator belongs to other code and stays.
        const ScopeExit letsGo([forcedCloses = CommunicationWaiting::ForcedCloses()] {
            // For example, if the count was 2 on opening and is 3 now, the indicator is left open.
            if (forcedCloses == CommunicationWaiting::ForcedCloses()) CommunicationWaiting::CloseWnd();
        });
        // An open game menu would cover an effect in the world, so the flash is then drawn as part
        // of the UI. Otherwise it appears 3 units in front of the camera: at (0, 0, 3) for a
        // camera at the origin looking along z.
        const WindowBase* menu = IfOpen(WindowIndex::GameMenu);
        auto* effects = EffectRootController::FindEffectRoot();
        if (menu) {
            EffectRootController::CreateOneShotUIEffect(
                {.id = isBoss ? EffectID::InitializeBossBattleUIEffect : EffectID::InitializeBattleUIEffect},
                overMenu.Expect());
        } else if (const Camera* camera = Camera::Main(); camera && effects) {
            effects->CreateEffectToController(
                {.id = isBoss ? EffectID::InitializeBossBattleEffect : EffectID::InitializeBattleEffect,
                    .pos = camera->transform.Position() + camera->transform.Forward() * 3.0f},
                {effects->effectOwner});
        }
        // Waits even if neither effect could be created, so the entry takes the same time with or
        // without a camera.
        co_await Seconds(0.5f);
    }

    // Takes its own copy of the objects and moves each list out of it. The caller's copy stays
    // whole, and its list of players is used later by OpenScreen.
    static Routine CreateFighters(BattleManager& battle, battle_initialize_object_struct objects)
    {
        Progress(0.5f);
        co_await battle.CreateBattleBlockCharacter(std::move(objects.characters));
        Progress(0.6f);
        co_await battle.CreateBattleBlockMob(std::move(objects.monsters), FieldScene::OnLoadError);
        Progress(0.7f);
        co_await battle.CreateBattleBlockYondel(std::move(objects.yondels));
        Progress(0.8f);
        co_await battle.CreateBattleBlockGimmick(std::move(objects.gimmicks));
        // Targets are searched only after all four kinds of objects exist; an earlier search could
        // miss some.
        battle.SearchBattleTargetFromPlayers();
        co_await battle.PreloadActionData(true, true);
    }

    // Outside war mode the battle chooses its music, and is told whether the player is fighting
    // with a non-empty player list. In war mode a strong enemy gets its own track, and any other
    // enemy leaves the current music playing.
    static void PlayMusic(const BattleManager& battle)
    {
        constexpr int againstTheStrong = 375;
        if (!WarModel::Get().IsNowWarMode())
            battle.PlayBattleBGM(battle.SelfPlayerInfo().inbattle && !battle.CurrentPlayersInfo.empty(), false);
        else if (WarModel::Get().IsBattleEnemyStrong())
            SoundManager::PlayBGM(againstTheStrong);
    }

    // Marks hostile players and yondels other than the player's own character. An ally, the player
    // or an ordinary monster gets no effect.
    static void AttachOtherPlayersEffect(BattleManager& battle)
    {
        for (BattleObjectData* one : battle.Characters())
            if ((one->ObjectType == ObjectType::Player || one->IsYondel()) && !one->IsSelf() && one->IsEnemy())
                battle.CreateAnotherCharacterEffect(*one);
    }

    static Routine OpenScreen(BattleManager& battle, std::vector<battle_playerinformation_struct> players,
        std::optional<battle_join_info_struct> join)
    {
        // values of uiDisableType: which action buttons the battle hides
        constexpr std::uint32_t nothing = 0, escapeAndAutoSkill = 2;
        // A visitor is watching and isn't counted as being in the battle. This decides which
        // buttons are hidden and whether the join information is used.
        const bool isVisitor = !battle.SelfPlayerInfo().inbattle;
        const BattleTableData& data = *battle.BattleData;
        co_await BattleHud::Open(players, isVisitor);
        battle.AttachBattleCharacters();
        battle.CreateBossHpBar();
        if (isVisitor) {
            BattleHud::DisableActionPallet(escapeAndAutoSkill, 0);
            if (join) battle.UpdateBattlePlayersInfo(*join);
        } else {
            BattleHud::DisableActionPallet(data.uiDisableType, data.code);
            // The escape rule is set only when the battle hides no buttons. The battle's own flag
            // is passed first, then 1 if someone in the list is already fighting, so the second
            // call has the last word.
            if (data.uiDisableType == nothing) {
                battle.OnDontEscape(data.escapeFlag);
                if (std::ranges::any_of(players, &battle_playerinformation_struct::inbattle)) battle.OnDontEscape(1);
            }
        }
        UIQuestProgressNotificationWindow::Activate();
        WindowManager::CreateAndOpen(WindowIndex::AchievementNotificationWindow);
    }

    static Routine BattleStartEffectCoroutine(BattleManager& battle, std::uint64_t startAt)
    {
        // The countdown message can arrive while the battle is still loading, or while the result
        // of an earlier one is showing; both must be over first.
        co_await Until([&battle] { return battle.IsBattleInitializeFinished && !battle.IsBattleResult; });
        BattleHud::CheckButtonEffect();
        battle.OnBattleStartEffect();
        // Held as a Ref because the camera may be destroyed during the opening animation. The wait
        // below then ends instead of using a dead object.
        const Ref<BattleCameraControl> camera = BattleCameraControl::Current();
        if (camera) {
            // The field camera is halted before the battle camera takes its position, so it
            // doesn't go on moving the view during the animation.
            CameraUtil::FindCameraComponent()->Stop = true;
            camera->ResetControllParameters();
            camera->InitializeCameraPosition();
            camera->RunOpeningAnimation(std::string(OrEmpty(battle.BattleData).startCameraName));
        }
        BattleHud::SetupPassiveSkillEffects();
        co_await Until([camera] { return !camera || !camera->IsAnimationRunning; });
        // Measured after the animation, so the animation's length is taken off the wait. For a
        // start at second 10, an animation that ends at 7.5 leaves 2.5 seconds; one that ends at
        // 11 gives -1 and the fight begins at once.
        if (const auto delay = static_cast<float>((GameTime(startAt) - GameTime::BattleNow()).TotalSeconds());
            delay > 0) {
            if (WarModel::Get().IsNowWarMode()) WindowManager::CreateAndOpen<&UIWarBattleStart::Setup>(delay);
            co_await Seconds(delay);
        }
        // The battle may have been decided during the animation or the countdown, and then it must
        // not be started.
        if (battle.IsBattleResult) co_return;
        battle.OnBattleStartEffectFinished();
        ChatLogModel::GetChatLog().InitializeBattle();
    }

    static void OnRecvBattleVisitFail(const A2C_battle_visit_fail& message)
    {
        // With autopilot on, the monster is excluded and no dialog appears, so the automatic walk
        // isn't interrupted by a message.
        if (const auto& autopilot = AutopilotManager::GetInstance(); autopilot && autopilot->IsAutopilotActive())
            return autopilot->ExcludeMob(message.last_touch_npc_id);
        Tell(message.result == enum_result_state::error_join_battle ? "DIC_BATTLE_VISITOR_NOT_BATTLE"
                                                                    : "DIC_BATTLE_VISIT_FAIL_DIALOG_MESSAGE");
    }

    // Does nothing unless the scene is in a battle. BattleManager finalizes the battle before its
    // characters, bullets and windows are removed. The last call ends the post effect type that
    // InitializeBattle set.
    void Leave() override
    {
        if (!scene.IsBattleScene()) return;
        BattleManager::GetInstance()->OnFinalizeBattle();
        BattleManager::GetInstance()->RequestDestoryCharacters();
        BulletManager::GetInstance()->DestroyAll();
        WindowManager::Delete(WindowTag::Battle);
        CameraUtil::EndPostEffectSceneType();
    }
};

} // namespace

std::shared_ptr<PlaceEntry> MakeBattleEntry(FieldScene& scene) { return std::make_shared<BattleEntry>(scene); }

// Passes no raid code, so a battle entered this way is loaded as an ordinary one.
void FieldScene::OnRecvBattleInitialize(const battle_initialize_base_struct& base,
    const battle_self_playerinformation_struct& self, std::optional<battle_join_info_struct> join)
{
    EntryOf<BattleEntry>().Begin(base, self, std::move(join));
}

// The chat log leaves its battle state in both modes. Offline there is no server to ask for the
// next area, so it is started locally; online the data request brings the player back.
void FieldScene::RequestLeaveBattle()
{
    ChatLogModel::GetChatLog().FinalizeBattle();
    if (GameMainObject::IsOfflineMode()) return StartOfflineInitializeArea();
    Sender().Send(C2A_request_initialize_data{});
    Sender().Send(C2A_request_guild_item_request_history{});
}

} // namespace yondel
