/*
 * Loads a battle in steps as the server's messages arrive, and then starts it. Each Rcv function
 * queues a routine together with its type, and Run, which RcvConnectionColosseum starts, takes
 * them from the front one at a time until each type has its bit in isColosseumLoadEnd.
 * ColosseumLoadingEnd then reports to the server, waits for the countdown, has the camera fly over
 * the map and opens the battle's screen. If the battle gets a result while Run waits with an empty
 * queue, the entry is given up. A replay takes the same path but sends nothing and doesn't wait
 * for the countdown.
 */
#include "colosseum/battle/colosseum_entry.h"

#include "battle/battle_manager.h"
#include "battle/camera/battle_camera_control.h"
#include "boot/game_main_object.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_camera_control.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/hud/ui_colosseum_before_start.h"
#include "colosseum/menus/matching/matching_windows.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/scene/entry_steps.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "net/network_manager.h"
#include "net/replay.h"
#include "player/user_info_model.h"
#include "protocol/colosseum.h"
#include "resources/resources_manager.h"
#include "social/talk/real_time_talk_manager.h"
#include "social/talk/talk_kind.h"
#include "ui/window/window_routines.h"

namespace yondel {

using namespace EntrySteps;

namespace {

constexpr int connectingMusic = 340, startMusic = 341;

template <class Window> Routine OpenMatching()
{
    const Ref<Window> window = co_await MakeWindow<Window>();
    // The window can be missing after the wait, so it is tested before use.
    if (!window) co_return;
    window->Open();
    window->Initialize();
    if (!ColosseumBattle::IsReplay()) window->StartMatchingTimer();
}

/// A replay has no matchmaking: one text stands for all of its steps.
std::string ProgressText(std::string_view key)
{
    return TextOf(ColosseumBattle::IsReplay() ? "DIC_COLOSSEUMREPLAY_BEGINNING" : key);
}

void ShowWhileMatching(std::string_view key)
{
    // In an order match both windows can be open, so each one that exists gets the text.
    if (auto* window = WindowManager::GetWindow<UIColosseumMatchingWindow>()) window->PlayLoopAnim(ProgressText(key));
    if (auto* room = WindowManager::GetWindow<UIColosseumWaitDuelRoomWindow>()) room->PlayLoopAnim(ProgressText(key));
}

Routine ShowOnce(std::string_view key)
{
    // Waits until the animation has played to its end. Without the matching window it returns at
    // once, so no step depends on the window being open.
    if (auto* window = WindowManager::GetWindow<UIColosseumMatchingWindow>())
        co_await window->StartRoutine(window->PlayOneShot(ProgressText(key)));
}

} // namespace

void ColosseumEntry::RcvConnectionColosseum(const B2C_colosseum_initialize& message)
{
    FieldScene& scene = *FieldScene::GetInstance();
    // The connection step reads both values, so they are set before it is queued.
    battle.IDAndFlag.ColosseumInstanceID = message.battle_base.instanceid;
    battle.IDAndFlag.BattleCode = message.battle_base.battlecode;
    // The player data in a replay are those of the recording and must not replace the user's
    // current ones.
    if (!battle.IsReplay()) UserInfoModel::Get().UpdateUserInfo(message.selfplayer);
    InitializeColosseumFunction.push_back({Connect, ConnectionColosseum()});
    scene.GiveWayToBattle();
    // Keeping the routine in `running` lets IsUnderWay report on it and lets the destructor stop
    // it, since the routine uses this object.
    running = scene.StartEntry(FieldScene::InternalStateType::ColosseumInitialize, Run());
}

void ColosseumEntry::RcvInitializeColosseum(const colosseum_data_struct& own)
{
    // The step may run long after the message is gone. The routines therefore take their data by
    // value; a reference parameter would dangle.
    InitializeColosseumFunction.push_back({Player, InitializeColosseum(own)});
}

void ColosseumEntry::RcvInitializeColosseumEnemy(const colosseum_data_struct& enemy)
{
    InitializeColosseumFunction.push_back({Enemy, InitializeColosseumEnemy(enemy)});
}

void ColosseumEntry::RcvMakingYondelColosseum(const std::vector<battle_yondel_struct>& yondels)
{
    InitializeColosseumFunction.push_back({Yondel, MakingYondelColosseum(yondels)});
}

Routine ColosseumEntry::Run()
{
    co_await NextFrame(); // otherwise this routine could leave the field before `running` is set
    while (!isColosseumLoadEnd.all()) {
        // A step that is already queued is still carried out if there is a result. Only an empty
        // queue together with a result ends the entry.
        co_await Until([this] { return !InitializeColosseumFunction.empty() || battle.IDAndFlag.Result; });
        // The battle ended before an opponent came. Its recording is dropped, because it would name the previous
        // opponent.
        if (InitializeColosseumFunction.empty()) {
            if (const auto& network = NetworkManager::GetInstance()) network->GetReplay().FinishRecord("");
            co_return ColosseumManager::GetInstance()->OnRequestFinishingColosseum(false);
        }
        // Taken out of the queue before it runs, because messages can add further steps while this
        // one is awaited.
        const Step step = std::move(InitializeColosseumFunction.front());
        InitializeColosseumFunction.pop_front();
        // Tested when the step is taken, not when it is queued, so a repetition that arrives
        // during the first loading is skipped as well. With Player, Enemy, Player in the queue,
        // the second Player finds its bit set and is dropped.
        if (IsLoaded(step.type)) continue; // the server sends the player's deck again once there is an opponent
        co_await step.routine;
        // Set only after the routine has finished, so IsLoaded stays false while a step is still
        // loading.
        isColosseumLoadEnd.set(step.type);
    }
    co_await ColosseumLoadingEnd();
}

// Leaves the current place, loads the battle's map and then asks the server for the rest. The
// matchmaking windows open first, so that the player sees them from the beginning.
Routine ColosseumEntry::ConnectionColosseum()
{
    FieldScene& scene = *FieldScene::GetInstance();
    ColosseumManager& manager = *ColosseumManager::GetInstance();
    const ColosseumIDAndFlag& state = battle.IDAndFlag;
    WindowManager::Close(WindowIndex::Drama);
    manager.RestartReqest();
    if (state.ColosseumType() == enum_colosseum_type::ordermatch && !battle.IsReplay())
        co_await OpenMatching<UIColosseumWaitDuelRoomWindow>();
    co_await OpenMatching<UIColosseumMatchingWindow>();
    manager.OnRequestMatchingTime();
    // The loading screen covers the change of place. It stays until InitializeColosseum hides it,
    // which is when the player's deck has arrived and its step begins.
    co_await ShowLoading(SceneType::Colosseum, true, 0.3f);
    if (scene.IsAvatarScene()) scene.FinalizeAvatarScene();
    co_await scene.LeavePlace();

    SoundManager::PlayBGM(connectingMusic);
    if (const auto& sound = SoundManager::GetInstance()) {
        sound->StopAllSe();
        sound->IsDisabledSeCulling = true;
    }
    scene.SetInternalState(FieldScene::InternalStateType::ColosseumInitialize);
    const auto data = Find(Master().BattleTable, state.BattleCode);
    if (!data) co_return FieldScene::OnLoadError(Format("there is no battle {0}", state.BattleCode));
    // The caches and resources of the old place are released before the blocks of the new map are
    // loaded, not after, since releasing everything would hit the new ones too.
    GameMainObject::ClearGameCaches();
    co_await Seconds(0.2f);
    ResourcesManager::ReleaseAllResources(true);
    Progress(0.99f);
    co_await BlockManager::GetInstance()->ReloadBlockData(data->mapCode, data->bgm, -1);
    co_await NextFrame();
    // Sent only when the map is loaded, so the server learns of a client that is ready for the
    // units. A replay has its messages already.
    if (!battle.IsReplay())
        Sender().Send(C2B_colosseum_initialize{UserInfoModel::Get().AccountId, state.ColosseumInstanceID});
    if (const auto& talk = RealTimeTalkManager::GetInstance()) talk->OnFinishInitializeBattle();
}

Routine ColosseumEntry::InitializeColosseum(colosseum_data_struct own)
{
    ColosseumInventoryController& inventory = battle.RootInventoryController;
    ShowWhileMatching("DIC_COLOSSEUM_MY_DATA_LOADING");
    co_await HideLoading();
    // The units must exist before the effects of their skills can be loaded, because
    // GetAllColosseumObjectData collects them from the inventory. TeamID limits this to the
    // player's own side; it was set before this step was queued.
    co_await inventory.CreateAll(std::move(own.characters), std::move(own.usedeck));
    co_await battle.RootColosseumEffectController.PreloadActionData(
        inventory.GetAllColosseumObjectData(battle.IDAndFlag.TeamID));
    FieldScene::GetInstance()->SetInternalState(FieldScene::InternalStateType::ColosseumScene);
    co_await ShowOnce("DIC_COLOSSEUM_LOAD_END");
    ShowWhileMatching("DIC_COLOSSEUM_MATCHING");
}

Routine ColosseumEntry::InitializeColosseumEnemy(colosseum_data_struct enemy)
{
    // Awaited, so the text about the found opponent plays to its end before the one about loading
    // replaces it.
    co_await ShowOnce("DIC_COLOSSEUM_MATCHED");
    ShowWhileMatching("DIC_COLOSSEUM_ENEMY_DATA_LOADING");
    co_await battle.RootInventoryController.CreateAllEnemy(std::move(enemy.characters));
    co_await ShowOnce("DIC_COLOSSEUM_LOAD_END");
}

Routine ColosseumEntry::MakingYondelColosseum(std::vector<battle_yondel_struct> yondels)
{
    co_await battle.RootInventoryController.CreateYundel(std::move(yondels));
    co_await NextFrame();
    ShowWhileMatching("DIC_COLOSSEUM_MY_DATA_GETTING");
}

Routine ColosseumEntry::ColosseumLoadingEnd()
{
    battle.RootColosseumEffectController.PreloadEffects();
    battle.RootColosseumEffectController.CreateSignalEffect(battle.IDAndFlag.TeamID == 1);
    // Set before the wait below, so that others can already see that loading is over while the
    // countdown still runs.
    IsSendColosseumLoadEnd = true;
    if (!battle.IsReplay()) {
        Sender().Send(C2B_request_colosseum_load_end{});
        // The count starts at UINT32_MAX, so the wait lasts at least until the first message of
        // the countdown. Counts of 9 and 8 keep waiting, and 7 goes on. A result also ends the
        // wait, because no more counts may come after it.
        co_await Until([this] { return countStartColosseum <= firstShownCount || battle.IDAndFlag.Result; });
    }
    co_await ShowOnce("DIC_COLOSSEUM_LOAD_END");
    RealTimeTalkManager::Request(TalkKind::ColosseumStart);
    WindowManager::Delete({WindowIndex::ColosseumMatchingWindow, WindowIndex::ColosseumWaitDuelRoomWindow});
    // Awaited, so the battle's screen opens only after the flight, when the player's camera
    // control is in place.
    co_await RunStartBattle();

    WindowManager::Create(WindowIndex::ColosseumBattleMainOnline);
    WindowManager::CreateAndOpen<&UIColosseumBeforeStart::Initialize>();
}

Routine ColosseumEntry::RunStartBattle()
{
    SoundManager::PlayBGM(startMusic);
    if (const Ref<BattleCameraControl> flight = BattleCameraControl::Current()) {
        flight->InitializeCameraPosition();
        flight->RunOpeningAnimation("ColosseumBattleFieldOverview");
        // The camera control can disappear during the flight. The Ref then becomes null, which
        // ends the wait instead of leaving it hanging.
        co_await Until([flight] { return !flight || !flight->IsAnimationRunning; });
        co_await NextFrame();
    }
    CameraComponent* camera = CameraUtil::FindCameraComponent();
    if (!camera) co_return;
    // Copied before the control is detached, so that the new control can take over the attributes
    // of the old one. Without an old control the defaults are used.
    const CameraAttributeHolder attributes = camera->Control ? camera->Control->Attribute : CameraAttributeHolder();
    camera->DetachCameraControl();
    const auto control = std::make_shared<ColosseumCameraControl>(camera->object, battle.IDAndFlag.TeamID);
    control->LoadCameraData(attributes);
    // In the tutorial the player can't move the camera.
    control->EnableInteractive = battle.IDAndFlag.ColosseumType() != enum_colosseum_type::tutorial;
    control->IsFumbleGuard = Config::GetGameConfig().IsColosseumCameraFumbleGuard;
    camera->SetCameraControl(control);
    // Last, so that the camera runs again only with its new control fully set up.
    camera->Stop = false;
}

} // namespace yondel
