// Handles touches of event locations by the player's character.
#include "boot/game_main_object.h"
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/locations/location_kinds.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/yondel_object_data.h"
#include "input_sound/sound/sound_manager.h"
#include "net/network_manager.h"
#include "protocol/field.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

using namespace enum_event_type;

// The distance up to which materials show their effect. Without weather data there is no limit;
// otherwise the weather's own distance is scaled by the graphics setting.
float MaterialViewDistance()
{
    const auto& weather = WeatherManager::GetInstance();
    if (!weather || !weather->nowWeatherData) return endless;
    const auto limit =
        static_cast<GraphicsConfig::ViewLimitDistance>(Config::GetGameConfig().ViewLimitMaterial.Value());
    return weather->nowWeatherData->materialInvisibleDistance * GraphicsConfig::GetViewLimitScale(limit);
}

void ReportTouch(const YondelObjectData& object, const ActiveBlockEventLocation& info)
{
    // A movestop location acts only here, on the client. Its kind reports nothing, so the function
    // returns below, and this must come before that return.
    if (info.locationType == movestop && object.StateCtrl &&
        object.StateCtrl->GetActiveState() == OBJECT_STATE::MOVE_REMOTE)
        FieldManager::ForceSelfMoveStop(false);

    const LocationKind::Report report = LocationKind::Of(info.locationType).report;
    // Without a yondel, the touch of a warp post is dropped rather than queued.
    if (report == LocationKind::Nothing || (report == LocationKind::EventWithYondel && !FieldManager::HasYondel()))
        return;
    // While the yondel's guide is speaking, the touch is queued and reported afterwards.
    if (report == LocationKind::Always || !UIYondelAlertRazuz::IsBalloonOpen())
        Sender().Send(C2A_block_recttouch{.objectid = object.ObjectID, .rectid = info.rectInfo.eventID});
    else if (report == LocationKind::Move)
        UIYondelAlertRazuz::StackMoveRazuz(object.ObjectID, info.rectInfo.eventID);
    else
        UIYondelAlertRazuz::StackEventRazuz(object.ObjectID, info.rectInfo.eventID);
}

void Touch(const YondelObjectData& object, const ActiveBlockEventLocation& info)
{
    const auto& args = info.location.typeargs;
    // areamove names its sound in argument 3 and blockmove in argument 2. The index is checked
    // against the arguments sent: a blockmove with one argument stays silent, as 2 < 1 is false.
    if (const int sound = LocationKind::Of(info.locationType).soundArgument; sound >= 0 && sound < std::ssize(args))
        SoundManager::OneShotSE(args[static_cast<std::size_t>(sound)], info.rectInfo.gameObj->transform.Position());

    // With offline data, a block change is carried out locally and nothing is sent, even if the
    // data hold something other than a move.
    if (GameMainObject::IsOfflineMode() && info.offlineData) {
        const auto& scene = FieldScene::GetInstance();
        if (scene && info.offlineData->eventType == offline_event_type::move) {
            if (scene->IsBattleScene())
                scene->OnOfflineBattleBlockChange(info.offlineData->blockId);
            else
                scene->OnOfflineAreaBlockChange(info.offlineData->blockId);
        }
    } else if (NetworkManager::ExistSender()) {
        ReportTouch(object, info);
    }
}

} // namespace

bool BlockEventLocations::CollisionDetection(Vec3 position, const ActiveBlockEventLocation& info)
{
    if (!info.rectInfo.collider) return false;
    const BoundingBox bounds = info.rectInfo.collider->Bounds();
    // The simple test comes first, and also settles the height, since locations turn only about
    // the vertical axis.
    if (!bounds.Contains(position)) return false;
    constexpr std::uint32_t straightEnough = 6; // degrees, up to which the bounding box is accurate enough
    const bool isRound =
        info.location.type == enum_blockrect_type::pole || info.location.type == enum_blockrect_type::circle;
    // The bounding box fits the rectangle closely just past multiples of 90 degrees: 92 leaves 2
    // and is accepted here, while 45 needs the exact test.
    if (isRound || info.location.position.direction % 90 < straightEnough) return true;
    // Turning the offset from the centre back into the location's own axes lets it be compared
    // with half the width and depth.
    const Vec3 local = info.rectInfo.gameObj->transform.LocalDirection(position - bounds.Center());
    return std::abs(local.x) <= info.location.scale.x / 2 && std::abs(local.z) <= info.location.scale.z / 2;
}

void BlockEventLocations::RunEventLocations(const YondelObjectData& object)
{
    BlockBalloons& balloons = *BlockManager::GetInstance();
    const Vec3 position = object.transform.Position();
    const float viewDistance = MaterialViewDistance();
    // By index, because a touch may replace the whole list.
    for (std::size_t i = 0; i < ActiveEventLocationList.size(); ++i) {
        // This copy keeps the location alive if the touch below empties the list.
        const auto info = ActiveEventLocationList[i];
        RectInfo& place = info->rectInfo;
        const bool isFishingSpot = info->locationType == fishing_spot;
        // Active materials never report touches; only their effect is shown or hidden by distance.
        if (place.isActive && info->locationType == material) {
            if (info->effectCtrl)
                info->effectCtrl->object.SetActive(
                    glm::distance(position, place.gameObj->transform.Position()) < viewDistance);
        } else if (place.isActive && CollisionDetection(position, *info)) {
            if (isFishingSpot) balloons.SetSelfFishBalllonActive(true);
            // A player who is already inside was reported on entering. The balloon above is still
            // set in each frame.
            if (std::ranges::find(place.contains, object.ObjectID) != place.contains.end()) continue;
            place.contains.push_back(object.ObjectID);
            Touch(object, *info);
            OnBlockRectTouch(*info);
        } else if (std::erase(place.contains, object.ObjectID) > 0) {
            // Reached by stepping out and also when the location is deactivated, so a player who
            // stands still is reported again after a reactivation.
            if (isFishingSpot) balloons.SetSelfFishBalllonActive(false);
            OnBlockRectLeave(*info);
        }
    }
}

} // namespace yondel
