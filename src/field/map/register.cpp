/*
 * Makes the component types of cameras, map art, seasons and weather known to the engine, so that
 * a template can name them. It creates no objects. The call must come before the first template
 * that names one of these types is made, as MapStage does in its constructor. A new component of
 * this kind needs its own line here.
 */
#include "field/map/register.h"

#include "characters/cells/character_cells.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_helpers.h"
#include "field/camera/in_game_main_camera.h"
#include "field/map/art/art_components.h"
#include "field/map/art/distance_clip.h"
#include "field/map/auto_search/ui_auto_search_result.h"
#include "field/map/weather/dummy_fx_weather.h"
#include "field/map/weather/local_season.h"
#include "field/scene/screen_capture.h"
#include "story/event_scenes/event_scene_camera_control.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterMapComponents()
{
    RegisterComponent<CameraComponent>();
    RegisterComponent<CameraRootComponent>();
    RegisterComponent<EventCameraComponent>();
    RegisterComponent<InGameMainCamera>();
    RegisterComponent<ImitationCamera>();
    RegisterComponent<FakeSpecularCamera>();
    RegisterComponent<BlockEffectController>();
    RegisterComponent<BlockEventController>();
    RegisterComponent<SwapMeshCollider>();
    RegisterComponent<PlantWaveController>();
    RegisterComponent<DistanceClipObject>();
    RegisterComponent<LocalSeason>();
    RegisterComponent<LocalSeasonGroup>();
    RegisterComponent<LocalSeasonLoading>();
    RegisterComponent<ScreenCaptureObject>();
    RegisterComponent<_DummyFxWeather>();
    // Unlike the others, these three types are registered for one window, the result of the auto
    // search.
    RegisterFor<UIAutoSearchResult, UIAutoSearchResultExpCell, UIAutoSearchDetailCell>(WindowIndex::AutoSearchResult);
}

} // namespace yondel
