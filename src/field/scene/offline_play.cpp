// For developers: areas and battles without a server.
#include "battle/battle_manager.h"
#include "battle/camera/battle_camera_control.h"
#include "boot/game_main_object.h"
#include "colosseum/offline/ui_colosseum_battle_main.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/start_positions.h"
#include "field/scene/place_entry.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/field_menu/ui_field_menu.h"
#include "net/game_date_time_manager.h"
#include "player/user_info_model.h"
#include "tools/debug_manager.h"
#include "ui/dialog/fade.h"
#include "ui/window/window_manager.h"

namespace yondel {

using namespace EntrySteps;

namespace {

using State = FieldScene::InternalStateType;

// Gives the game a time of day without a server, and does nothing if there is no
// GameDateTimeManager. The two numbers belong together: at a minute rate of 2500, 1'800'000 / 2500
// = 720 game minutes, which is 12 hours after midnight. Whoever changes the rate has to change the
// time as well.
void StartOfflineClock()
{
    constexpr std::uint64_t noon = 1'800'000;
    if (const auto& clock = GameDateTimeManager::GetInstance()) clock->SyncServerDateTime({.minuterate = 2500}, noon);
}

/// Returns false, and returns to the title, if the area has no such block.
RoutineOf<bool> LoadOfflineBlock()
{
    // Area and block come from UserInfoModel, not from a parameter, so a caller that wants another
    // block must store it there first.
    const std::uint32_t area = UserInfoModel::Get().MasterAreaCode, block = UserInfoModel::Get().MasterAreaBlock;
    const bool isLoaded = co_await BlockManager::GetInstance()->OfflineReloadBlockData(area, block);
    if (!isLoaded) FieldScene::OnLoadError(Format("area {0} has no offline block {1}", area, block));
    co_return isLoaded;
}

// Needs a loaded block, because the start point and the list of objects both come from
// BlockManager. The first entry and a later change of block share it. Without a player the NPCs
// are still created from the same start point.
Routine PlaceOfflineMembers()
{
    const auto& field = FieldManager::GetInstance();
    const vector3_direction_struct start = BlockManager::GetInstance()->GetOfflineStartPoint();
    if (field->Self) StartPositions::SetUpStartPosition(*field->Self, start);
    co_await field->CreateAreaBlockNpc(BlockManager::GetInstance()->GetOfflineObjectList(), PointOf(start));
    InitalizeAreaBlockCamera(CameraInitializeMode::Normal);
}

// Uses the player without a check, so it may only run once CreateSelfPlayer has succeeded. The
// dummy body is put into the inventory first, under the same serial and code that YondelInfo then
// names, so that both describe one body.
Routine CreateOfflineYondel()
{
    constexpr std::uint32_t serial = 999999;
    ItemInventoryModel::Get().AddDummyYondelBody(serial, DummyRecords::dummyYondelBodyCode);
    const auto& field = FieldManager::GetInstance();
    field->Self->YondelInfo = {.main_body_serial = serial, .main_body_code = DummyRecords::dummyYondelBodyCode};
    co_await field->CreateSelfYondel(field->Self->YondelInfo);
}

// Enters an area from nothing: it leaves the old place behind the loading screen, loads the block,
// creates the player, puts him and the NPCs in place, and adds the yondel last. Each step builds
// on the one before. If the block or the player's model can't be loaded, the routine ends before
// input is paused.
Routine InitializeArea(FieldScene& scene)
{
    const auto& field = FieldManager::GetInstance();
    StartOfflineClock();
    co_await ShowLoading(SceneType::Field, true, 1);
    co_await scene.LeavePlace();
    scene.SetInternalState(State::AreaInitalize);
    scene.HasCompletedPerformanceOfAfterAreaInitialization = false;
    field->OnInitializeArea();
    WindowManager::ShowFieldMenu([](WindowBase&) { UIFieldMenu::ClearQuestObjective(); });
    WindowManager::CreateAndOpen(WindowIndex::QuestProgressNotification);
    if (!co_await LoadOfflineBlock()) co_return;

    // Turns the callback of CreateSelfPlayer into something to wait for: the routine goes on when
    // the callback reports success or failure.
    Answer<bool> loaded;
    field->CreateSelfPlayer(FieldScene::MakeDummyPlayer(1, 60102000203, 2, "player"), loaded.Callback());
    if (!co_await loaded) co_return FieldScene::OnLoadError("no model for the offline player");
    field->Self->IsEnable = false;
    field->Self->SetPlayerLayer();
    co_await PlaceOfflineMembers();
    // Input stays paused while the yondel is created and the screen fades in, so the player can't
    // act in a half-built area.
    FieldScene::PausePlayerInput(true);
    DisplayAreaBlockMembers();
    co_await CreateOfflineYondel();
    co_await scene.ScreenFadeIn(false);
    FieldScene::PausePlayerInput(false);
    DebugManager::BeginStatsFrame();
}

// Moves to another block of the same area. Unlike InitializeArea it creates neither player nor
// yondel and leaves the scene's state alone; only the block, its NPCs, the start position and the
// camera are renewed.
Routine ChangeAreaBlock(std::uint32_t blockID)
{
    const auto& field = FieldManager::GetInstance();
    field->OnAreaBlockChange();
    co_await ShowLoading(SceneType::Field, true, 1);
    field->OnBlockMove(blockID);
    // Has to come before LoadOfflineBlock, which reads the block number from here; otherwise the
    // old block would be loaded again.
    UserInfoModel::Get().MasterAreaBlock = blockID;
    field->RequestDestoryCharacters(false);
    if (!co_await LoadOfflineBlock()) co_return;
    co_await PlaceOfflineMembers();
    AutoMoveModel::Get().OnAreaBlockChange();
    // Reported while the loading screen is still open. OnFinishAreaBlockChange follows only when
    // that has closed and input is back.
    field->OnAreaBlockChangeLoadEnd();
    co_await HideLoading();
    FieldScene::PausePlayerInput(false);
    field->OnFinishAreaBlockChange();
}

// Starts the battle in one of two ways. With a battle camera and battle data, the opening
// animation runs and the battle is told at its end; if either is missing, it is told at once, so
// that it doesn't wait for an animation that never runs.
void OpenOfflineBattle()
{
    const auto& battle = BattleManager::GetInstance();
    // Checks the manager when it is called, because the animation may end long after this method
    // has returned.
    const auto started = [&battle] {
        if (battle) battle->OnBattleStartEffectFinished();
    };
    CameraComponent* camera = CameraUtil::FindCameraComponent();
    if (camera) camera->Stop = true;
    auto* control = camera ? camera->GetCameraControl<BattleCameraControl>() : nullptr;
    if (!control || !battle->BattleData) return started();
    // Added before the animation starts, so that its end can't be missed.
    control->OnOpeningAnimationFinishing.Add(*battle, started);
    control->RunOpeningAnimation(std::string(battle->BattleData->startCameraName));
}

// Builds a battle from the offline settings instead of a server's message. Characters, yondels and
// monsters are created one group after the other behind the loading screen, and the opening starts
// only when the state is BattleScene and the battle knows that it is initialized.
Routine InitializeBattle(FieldScene& scene)
{
    const auto& battle = BattleManager::GetInstance();
    StartOfflineClock();
    battle_initialize_object_struct objects;
    FieldScene::ReadOfflineBattleSettings(objects);
    co_await ShowLoading(SceneType::Battle, true, 1);
    co_await scene.LeavePlace();
    scene.SetInternalState(State::BattleInitialize);
    battle->OnInitializeBattle();
    battle->SetSelfPlayerInfo({.playerid = 1});
    const auto& application = GameMainObject::GetInstance();
    // The block number comes from GameMainObject, not from UserInfoModel as for an area, and is 0
    // if there is no such object.
    co_await BlockManager::GetInstance()->OfflineReloadBlockData(
        UserInfoModel::Get().MasterAreaId, application ? application->OfflineBattleBlock : 0);
    co_await battle->CreateBattleBlockCharacter(objects.characters);
    co_await battle->CreateBattleBlockYondel(objects.yondels);
    co_await battle->CreateBattleBlockMob(objects.monsters);
    co_await battle->PreloadActionData(true, true);
    // Opened after the three groups have been created, because its callback attaches the
    // characters to the battle.
    WindowManager::CreateAndOpen(WindowIndex::BattleMain, {}, [&battle](WindowBase&) {
        if (battle) battle->AttachBattleCharacters();
    });
    co_await NextFrame();

    ResourcesManager::UnloadUnusedAssets();
    FieldScene::PausePlayerInput(true);
    InitializePlayerBattleCamera();
    co_await HideLoading();
    DisplayBattleBlockMembers();
    // The loading screen may be closed while the fade still runs; input returns only after both.
    co_await Until([] { return !FadeManager::isFade(); });
    FieldScene::PausePlayerInput(false);
    DebugManager::BeginStatsFrame();
    scene.SetInternalState(State::BattleScene);
    battle->OnFinishInitializeBattle();
    OpenOfflineBattle();
}

// An empty number means an ordinary battle, a number means the colosseum. Even block 0 counts as
// colosseum, because the test asks whether there is a value, not whether it is zero.
Routine ChangeBattleBlock(std::optional<std::uint32_t> colosseumBlock)
{
    co_await ShowLoading(colosseumBlock ? SceneType::Colosseum : SceneType::Battle, true, 1);
    if (colosseumBlock) SoundManager::PlayStateBGM(*colosseumBlock); // the music has the same number as the block
    InitializePlayerBattleCamera();
    co_await HideLoading();
    FieldScene::PausePlayerInput(false);
}

} // namespace

// This method and the next four only start a routine and return at once, so the new place isn't
// ready when the caller goes on.
void FieldScene::StartOfflineInitializeArea() { StartRoutine(InitializeArea(*this)); }
void FieldScene::OnOfflineAreaBlockChange(std::uint32_t blockId) { StartRoutine(ChangeAreaBlock(blockId)); }
void FieldScene::OnOfflineInitializeBattle() { StartRoutine(InitializeBattle(*this)); }
// The block number is dropped: the empty value chooses the ordinary battle, which needs no number
// for its music.
void FieldScene::OnOfflineBattleBlockChange(std::uint32_t) { StartRoutine(ChangeBattleBlock({})); }
void FieldScene::OnOfflineColosseumBlockChange(std::uint32_t blockId) { StartRoutine(ChangeBattleBlock(blockId)); }

// Clock and settings are dealt with at once, before the routine starts. Of the settings only the
// yondels are used, and they are moved into the routine, which outlives this method.
void FieldScene::OnOffLineInitializeColosseum()
{
    StartOfflineClock();
    battle_initialize_object_struct objects;
    ReadOfflineBattleSettings(objects);
    StartInPlace(OfflineInitializeColosseum(std::move(objects.yondels)));
}

} // namespace yondel
