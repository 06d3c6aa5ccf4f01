/*
 * Provides the building blocks from which entries into areas, blocks and battles are put together:
 * covering the picture, waiting for windows, loading a block and its characters, and setting up
 * the camera. The caller chooses the order, but some steps rely on others: the block must be
 * recorded in UserInfoModel before characters are shown or hidden, and Self must exist before the
 * camera can follow it. Apart from a count of waiting routines, the shared state is kept in the
 * managers.
 */
#include "field/scene/entry_steps.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/camera/field_camera_control.h"
#include "field/camera/in_game_main_camera.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "items/boosts/stack_item_manager.h"
#include "modes/raids/raid_manager.h"
#include "player/user_info_model.h"
#include "story/event_scene_manager.h"
#include "ui/dialog/fade.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {
// A count and not a flag, because waits can overlap: when the first of two ends, 1 is left and
// IsWaitingForReader stays true.
int waitsForReader = 0; // how many routines are in WaitForReader
}

void EntrySteps::Progress(float rate)
{
    if (const auto& scenes = YondelSceneManager::GetInstance()) scenes->SetLoadingProgress(rate);
}

Routine EntrySteps::ShowLoading(std::optional<SceneType> type, bool isProgressZeroStart, std::optional<float> progress)
{
    if (const auto& scenes = YondelSceneManager::GetInstance())
        co_await scenes->FadeAndPlayLoading(type, isProgressZeroStart);
    // Set after the fade, once the loading screen is up. An empty value leaves the progress alone.
    if (progress) Progress(*progress);
}

Routine EntrySteps::HideLoading()
{
    const auto& scenes = YondelSceneManager::GetInstance();
    if (!scenes) co_return;
    co_await scenes->FadeAndStopLoading();
    // A change of server may have reopened the loading screen meanwhile. The entry that follows on the next server
    // stops this routine.
    co_await Until([&scenes] { return !scenes || !scenes->IsLoading(); });
}

Routine EntrySteps::WaitForReader()
{
    ++waitsForReader;
    // Belongs to the coroutine's frame, so the count goes down on every way out: at the end, at
    // the early return below, or when the routine is stopped. A missed decrement would leave
    // IsWaitingForReader true for good.
    const ScopeExit ends([] { --waitsForReader; });
    const auto& waits = WaitUIProcessController::GetInstance();
    if (!waits) co_return;
    const auto isRead = [windows = WaitUIProcessController::GetWindowIndexes(WindowIndex::Drama)](
                            WindowIndex window) { return std::ranges::count(windows, window) != 0; };
    if (waits->WaitingCloseWindow()) {
        // A reward or offer that waits for the end of a drama opens now. The next place would hide it.
        WindowManager::Close(WindowIndex::Drama);
        // Behind another one it opens later, and WaitForNextProcessStart waits for both.
        if (!WindowManager::IsActiveWindow(isRead)) co_await Seconds(1.5f * WaitUIProcessController::scanTimeInterval);
    }
    // Tested after the pause above, which is longer than one scan interval, so that a window
    // opened by that scan is found too.
    if (WindowManager::IsActiveWindow(isRead)) {
        const auto& scenes = YondelSceneManager::GetInstance();
        // The window has to be visible before the player can close it, so whatever covers the
        // picture is removed first: the loading screen or a fade.
        if (scenes && scenes->IsLoading())
            co_await HideLoading();
        else
            co_await FadeManager::FadeInAndWait(); // the server may have begun to fade the screen out
        co_await WaitUIProcessController::WaitForNextProcessStart(WindowIndex::Drama);
    }
    // If no window was waiting above, this is the first time the drama is closed.
    WindowManager::Close(WindowIndex::Drama);
}

bool EntrySteps::IsWaitingForReader() { return waitsForReader != 0; }

Routine EntrySteps::EndOfEventScene()
{
    constexpr float timeLimit = 10;
    // After ten seconds the caller goes on even if the event scene hasn't ended, so an entry can't
    // hang here.
    co_await WaitAtMost(timeLimit, [] { return !EventSceneManager::IsEvent(); });
}

EntrySteps::HiddenWorld::HiddenWorld() : camera(CameraUtil::FindInGameMainCamera())
{
    // The destructor has to use the same flag, because it takes back exactly this request.
    if (camera) camera->RequestSwitchRenderingEnable(RendererDisableFlag::SceneLoad, false);
}
EntrySteps::HiddenWorld::~HiddenWorld()
{
    if (camera) camera->RequestSwitchRenderingEnable(RendererDisableFlag::SceneLoad, true);
}

Routine EntrySteps::LoadBlock(block_data_struct block)
{
    const auto& blocks = BlockManager::GetInstance();
    co_await blocks->ReloadBlockData(block.background.mapcode, block.background.musicid,
        static_cast<int>(block.blockid), BlockManager::CacheTypeField);
    Progress(0.5f);
    // The area code comes from UserInfoModel and not from the block, so it must already be that of
    // the area being entered.
    blocks->SetupMapFog(block.background.mapcode, UserInfoModel::Get().MasterAreaCode, block.blockid, block.fog,
        block.fog_received_reward);
    blocks->InitEventLocation(block);
}

void EntrySteps::RequestRaid(const block_data_struct& block)
{
    // A raid_id of 0 means that the block has no raid, and nothing is sent.
    if (const auto& raids = RaidManager::GetInstance(); raids && block.raid_id != 0)
        raids->SendRequestRaidInformation(block.raid_id);
}

Routine EntrySteps::CreateMembers(block_data_struct block, std::vector<field_another_playerinformation_struct> others,
    Vec3 centre, std::array<float, 3> progress)
{
    const auto& field = FieldManager::GetInstance();
    // Not awaited, unlike the two calls below, so the first progress value doesn't mean that the
    // other players are loaded.
    field->CreateAreaBlockAnotherPlayer(others);
    Progress(progress[0]);
    // Moves out of this routine's own copy of the block; the caller's record stays whole.
    co_await field->CreateAreaBlockNpc(std::move(block.blockobjects), centre);
    Progress(progress[1]);
    co_await field->CreateAreaAvatarNpc(std::move(block.block_avatar_objects));
    Progress(progress[2]);
}

void EntrySteps::StartSurroundings(const block_data_struct& block)
{
    // With a musicid of 0 no music is requested here.
    if (block.background.musicid != 0) SoundManager::PlayStateBGM(block.background.musicid);
    // The boosts may have changed since the entry began.
    if (const auto& items = StackItemManager::GetInstance())
        items->InitializeBoostItemEffectStatus(FieldManager::GetInstance()->SelfBoosts);
}

void EntrySteps::DisplayAreaBlockMembers()
{
    // If the recorded block is 5, a character in block 3 is hidden and one in block 5 is shown.
    // Self is left out, whatever its block.
    const std::uint32_t block = UserInfoModel::Get().MasterAreaBlock;
    for (const auto& [id, member] : FieldManager::GetInstance()->CharacterList)
        if (member && !member->IsSelf())
            Utility::AppearCharachter(
                member->transform, member->ModelScale, member->BaseInfo().position.blockid == block);
}

void EntrySteps::SetCameraPosition(Vec3 position)
{
    if (CameraComponent* camera = CameraUtil::FindCameraComponent()) camera->transform.SetLocalPosition(position);
}

void EntrySteps::InitalizeAreaBlockCamera(CameraInitializeMode mode)
{
    const auto& self = FieldManager::GetInstance()->Self;
    CameraControl* control = CameraUtil::GetCameraControl();
    // Without a character or a camera control, the camera stays where SetCameraPosition has put
    // it.
    if (!self || !control) return;
    control->SetTargetObject(&self->object);
    // Restore needs a current field camera and otherwise falls back to the initial position.
    // Normal and AreaMove do the same thing here.
    if (auto* field = FieldCameraControl::Current(); field && mode == CameraInitializeMode::Restore)
        field->RestoreCameraPosition();
    else
        control->InitializeCameraPosition();
}

void EntrySteps::InitializePlayerBattleCamera()
{
    BattleCameraControl* camera = BattleCameraControl::Current();
    if (!camera) return;
    const BattleManager& battle = *BattleManager::GetInstance();
    const battle_playerinformation_struct& self = battle.SelfPlayerInfo();
    // The player's id is passed only if they take part in the battle; otherwise 0 stands for
    // nobody.
    camera->InitializeCameraFocusTargetCharacters(battle.Characters(), self.inbattle ? self.playerid : 0);
    CameraUtil::FindCameraComponent()->Stop = false;
}

void EntrySteps::DisplayBattleBlockMembers()
{
    // Shows everyone, including the player, without comparing blocks as DisplayAreaBlockMembers
    // does.
    for (BattleObjectData* one : BattleManager::GetInstance()->Characters())
        Utility::AppearCharachter(one->transform, one->ModelScale, true);
}

} // namespace yondel
