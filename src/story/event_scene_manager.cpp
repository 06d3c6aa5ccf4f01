/*
 * Runs the story's event scenes, with EventSystem as the one sign that a scene exists.
 * OnInitializeEvent ends the old scene, waits until it is gone, then creates a system and lets it
 * load. OnUpdate advances the scene and finishes it once it stops playing. FinalizeEvent does the
 * ending and may take several calls, because a scene can still be playing after End.
 */
#include "story/event_scene_manager.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/presentation/shake_effect_component.h"
#include "input_sound/sound/sound_manager.h"
#include "menus/announcements/daily_announce_model.h"
#include "net/game_date_time_manager.h"
#include "resources/resources_manager.h"
#include "story/event_scenes/authoring/event_scene_data.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/event_scene_system.h"
#include "story/event_scenes/menu/race_rankings.h"
#include "story/event_scenes/menu/ui_event_scene_menu.h"

namespace yondel {

bool EventSceneManager::IsPlayingEventScene() { return IsEvent() && GetInstance()->EventSystem->IsPlaying(); }

/// The field is destroyed at the same time, so only what outlives it has to be restored.
void EventSceneManager::FinalizeManager()
{
    if (!EventSystem.WasSet()) return;
    if (const auto& time = GameDateTimeManager::GetInstance()) time->Pause = false;
    EventScene::EndBenchmark();
}

Routine EventSceneManager::OnInitializeEvent(std::uint64_t eventCode, std::function<void()> onResult)
{
    // This call may return with the old scene still set. The wait below leaves the rest to
    // OnUpdate, so the old scene's OnResult runs before it is replaced.
    FinalizeEvent();
    co_await Until([this] { return !EventSystem; });
    if (const auto& sound = SoundManager::GetInstance()) loopSeListBeforeEventscene = sound->GetAllActiveLoopSe();
    CameraUtil::SetPostEffectSceneType(PostEffectSceneType::EventScene);
    EventSystem = &EventSceneSystem::Create();
    OnResult = std::move(onResult);
    co_await EventSystem->SceneStart(eventCode, nullptr);
    StartEventSceneEvent();
}

void EventSceneManager::OnUpdate()
{
    if (EventSystem) EventSystem->Advance();
    if (EventSystem && !EventSystem->IsPlaying()) FinalizeEvent();
}

void EventSceneManager::FinalizeEvent()
{
    if (!EventSystem) return;
    EventSystem->End();
    // EventSystem stays set here, so a later OnUpdate can complete the ending.
    if (EventSystem->IsPlaying()) return;
    // The member is emptied before the callback runs, so the callback sees no event and may
    // request the next scene.
    std::exchange(EventSystem, nullptr)->DeleteThisObject();
    SafeInvoke(std::exchange(OnResult, nullptr));
    if (const auto& field = FieldScene::GetInstance(); field && !std::exchange(isCutShort, false))
        field->StartRoutine(DailyAnnounceModel::Get().AnnounceFlagGacha());
}

void EventSceneManager::CutShort()
{
    // Must be set before FinalizeEvent, which reads it. If the ending takes more frames, the flag
    // stays set until the scene is gone.
    isCutShort = static_cast<bool>(EventSystem);
    if (!isCutShort) return;
    FinalizeEvent();
    SoundManager::UnPauseBGM(false); // the next area may continue the same music
}

void EventSceneManager::OnUninitialize()
{
    if (const auto& sound = SoundManager::GetInstance())
        sound->StopAllSe(std::exchange(loopSeListBeforeEventscene, {}));
    if (CameraUtil::IsAttachedShakeEffectComponent()) CameraUtil::GetShakeEffectComponent()->StopEffect();
    CameraUtil::EndPostEffectSceneType();
}

void RegisterEventScenes()
{
    RegisterComponent<EventScenePlayer>();
    RegisterFor<UIEventSceneMenu, UIEventRaceRanking, UIEventRaceResultRanking, UIEventRaceRankingCell>(
        WindowIndex::EventSceneMenu);
}

} // namespace yondel
