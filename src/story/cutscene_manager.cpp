/*
 * Runs a cutscene in place of the field and brings the field back afterwards. The steps are
 * OnInitialize, which loads the template, Setup, which creates the player and hides the field,
 * Play, which waits for the end and restores the map, and OnUninitialize, which cleans up what is
 * left and frees the manager. What the cutscene changes (map block, clipping mode, looping sounds)
 * is remembered in fields on the way in and put back on the way out. The isBusy flag keeps a
 * second cutscene waiting until the first is done.
 */
#include "story/cutscene_manager.h"
#include "core/guarded.h"
#include "core/scope_exit.h"
#include "core/ui_utility.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/art/distance_clip.h"
#include "field/map/block_manager.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_manager.h"
#include "input_sound/sound/sound_manager.h"
#include "player/user_info_model.h"
#include "resources/resources_manager.h"
#include "story/cutscenes/cutscene_actor.h"
#include "story/cutscenes/cutscene_camera.h"
#include "story/cutscenes/cutscene_player.h"
#include "story/cutscenes/cutscene_screen_camera.h"
#include "story/cutscenes/ui_cutscene_menu.h"
#include "story/staging.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"

namespace yondel {
namespace {

using Status = CutscenePlayer::ePlayerStatus;

RoutineOf<std::shared_ptr<const ObjectTemplate>> LoadTemplateFromAllPlace(int chapter, int race)
{
    constexpr int allRaces = 0;
    // The version for all races is tried first. For race 2 the indices are 0 and then 2, and the
    // second is loaded only if the first gives nothing.
    for (const int index : {allRaces, race}) {
        Answer<std::shared_ptr<ObjectTemplate>> loaded;
        ResourcesManager::GetInstance().LoadCutsceneData<ObjectTemplate>(
            ResourcesPath::GetCutsceneFilePath(chapter, index), loaded.Callback());
        if (const auto found = co_await loaded) co_return found;
    }
    Log(LogKind::Warning, Format("no cutscene {0} for race {1}", chapter, race));
    co_return nullptr;
}

void ShowEffects(bool show)
{
    // Hidden by a scale of 0, so the root itself isn't deactivated.
    if (auto* effects = EffectRootController::FindEffectRoot()) effects->transform.SetLocalScale(Vec3(show ? 1 : 0));
}

} // namespace

bool CutsceneManager::IsPlaying() { return GetInstance() && GetInstance()->Player && GetInstance()->Player->IsPlaying; }

void CutsceneManager::FinalizeManager()
{
    if (Player) Player->PlayEnd();
    RestoreDistanceClip();
}

Routine CutsceneManager::OnInitialize(int chapter, int race, bool isFinishWithLoadScreen)
{
    // Another cutscene still holds the manager: ask it to skip in each frame until OnUninitialize
    // clears isBusy.
    while (isBusy) {
        if (Player) Player->OnRequestSkip();
        co_await NextFrame();
    }
    isBusy = true;
    bool isLoaded = false;
    // If the routine is left before loading is done, for example by an exception, the manager is
    // freed again. After a normal end it stays busy until OnUninitialize. A template that wasn't
    // found also counts as a normal end.
    const ScopeExit givesUp([&] { isBusy = isLoaded; });
    CommonDialogManager::ForceClose();
    // Remembered before the cutscene can change the sounds; OnUninitialize hands this list to
    // StopAllSe.
    if (const auto& sound = SoundManager::GetInstance()) loopSeListBeforeCutscene = sound->GetAllActiveLoopSe();
    CommunicationWaiting::OpenWnd();
    // Closes the waiting window on every way out of the routine, including an exception while
    // loading.
    const ScopeExit endsWaiting(&CommunicationWaiting::CloseWnd);
    CutsceneTemplate = co_await LoadTemplateFromAllPlace(chapter, race);
    CutscenePlayer::Race = race;
    IsFinishWithLoadScreen = isFinishWithLoadScreen;
    isLoaded = true;
}

Routine CutsceneManager::Setup(bool canSkip)
{
    // The template is taken out of the field, so one load serves one Setup. If none was found,
    // nothing is hidden and Play returns at once.
    const auto from = std::exchange(CutsceneTemplate, nullptr);
    if (!from) co_return;
    FieldManager::ForceSelfMoveStop(true);
    // The player is held in pause until Play switches the status.
    CutscenePlayer::PlayerStatus = Status::PlayingMode_Pause;
    Ref<SceneObject> instance;
    Guard("cutscene", [&] { instance = &Scene::Current().Make(*from); });
    // An instance that couldn't be made and one without a CutscenePlayer end the same way: Player
    // is null and the field stays visible.
    Player = instance ? instance->Get<CutscenePlayer>() : nullptr;
    if (!Player) {
        Log(LogKind::Warning, from->path + " is no cutscene");
        co_return UIUtility::DeleteObject(instance);
    }
    // Needs Player, whose clipping setting and transform it reads, so it can't come before the
    // check above.
    HideField();
    CommonDialogManager::ForceClose();
    co_await Guarded("cutscene", Player->Setup(canSkip));
}

void CutsceneManager::HideField()
{
    const auto& blocks = BlockManager::GetInstance();
    // Start from an empty record: its code 0 tells RestoreMap that there is no block to go back
    // to.
    mapBefore = {};
    if (blocks && blocks->NowBlockData)
        mapBefore = {blocks->NowBlockMapID, blocks->NowBlockData->bgmID, blocks->NowBlockData->blockID};

    FieldRootObject = Scene::Current().Find("FieldRootObject");
    CameraRoot = Scene::Current().Find("CameraRoot");
    UIUtility::SetActiveObjects({FieldRootObject, CameraRoot}, false);
    ShowEffects(false);
    // Clipping is switched off unless the cutscene wants it. The old mode is stored just in this
    // case, so RestoreDistanceClip has nothing to do in the others.
    if (auto* clip = blocks ? blocks->DistanceClipCtrl() : nullptr; clip && !Player->IsBGDistanceClip) {
        beforeDistanceObjectClip =
            std::exchange(GraphicsConfig::Instance().DistanceClip, GraphicsConfig::DistanceObjectClip::None);
        clip->ShowAll();
    }
    Staging::HideFieldWindows("CutsceneManager:HideWindow", Player->transform);
}

Routine CutsceneManager::Play()
{
    if (!Player) co_return;
    StartCutsceneEvent();
    CutscenePlayer::PlayerStatus = Status::PlayingMode_Play;
    // Also ends if the manager or its player disappears, which is why Player is checked again
    // below.
    co_await Until([] { return !IsPlaying(); });
    CutscenePlayer::PlayerStatus = Status::PlayingMode_Pause;
    if (Player) {
        // The blackout comes before the map is reloaded and the field returns, both of which
        // happen while the player still exists.
        Player->SetBlackout(true);
        Player->PlayEnd();
    }
    CommonDialogManager::ForceClose();
    WindowManager::Close(WindowIndex::CutsceneMenu);
    if (IsFinishWithLoadScreen) co_await Staging::ShowLoading();
    // ShowField comes after the map is restored, so the field doesn't appear with the block that
    // the cutscene used.
    co_await Guarded("the map after a cutscene", RestoreMap());
    ShowField();
    EndCutsceneEvent();
}

Routine CutsceneManager::RestoreMap()
{
    const auto& blocks = BlockManager::GetInstance();
    if (!blocks) co_return;
    // Reload just if the cutscene ended on another block: coming from 12 and now on 15, block 12
    // is loaded again; still on 12, nothing is.
    if (mapBefore.code != 0 && blocks->NowBlockMapID != mapBefore.code)
        co_await blocks->ReloadBlockData(mapBefore.code, mapBefore.bgm, mapBefore.block, {}, false);
    const auto block = blocks->GetAreaBlockData(UserInfoModel::Get().MasterAreaBlock);
    // Done even without a reload, provided that the block has server data.
    if (block->svData) blocks->InitEventLocation(block->svData->block);
}

void CutsceneManager::ShowField()
{
    // Destroyed immediately: the cutscene's cameras and menu must not coexist with those of the field or of the next
    // cutscene.
    if (Player) Scene::Current().DestroyNow(&Player->object);
    // Uses the references that HideField stored, so the same two objects are switched back on.
    UIUtility::SetActiveObjects({CameraRoot, FieldRootObject}, true);
    ShowEffects(true);
    if (const auto& weather = WeatherManager::GetInstance()) weather->ActiveRainfallEffect();
    RestoreDistanceClip();
    Staging::ResetDistanceClip();
}

void CutsceneManager::RestoreDistanceClip()
{
    // Emptied as it is read, so a second call, such as from FinalizeManager after ShowField,
    // doesn't overwrite a mode that was set since.
    if (const auto before = std::exchange(beforeDistanceObjectClip, std::nullopt))
        GraphicsConfig::Instance().DistanceClip = *before;
}

void CutsceneManager::OnUninitialize()
{
    // A player still present here gets the ending that Play would have given it, but without the
    // loading screen and the map reload.
    if (Player) {
        Player->PlayEnd();
        ShowField();
        EndCutsceneEvent();
    }
    // Lets a cutscene that waits in OnInitialize go on in a later frame.
    isBusy = false;
    if (const auto& sound = SoundManager::GetInstance()) sound->StopAllSe(std::exchange(loopSeListBeforeCutscene, {}));
}

void RegisterCutscenes()
{
    // The components are registered by type, while the menu is also tied to the window index that
    // Play uses to close it.
    RegisterComponent<CutsceneActor>();
    RegisterComponent<CutsceneCamera>();
    RegisterComponent<CutscenePlayer>();
    RegisterComponent<CutsceneScreenCamera>();
    RegisterFor<UICutsceneMenu>(WindowIndex::CutsceneMenu);
}

} // namespace yondel
