/*
 * Follows the player's real position, shows it as text and as a flag on the event's map, and asks
 * the server for the rewards there. SetUp resets the state and starts the loading, then OnUpdate
 * polls the location service each frame and passes on what it finds. OnConfirm sends the latest
 * position, and the window closes after the outcome has been shown. gpsData marks the window as in
 * use: while it is null, OnUpdate does nothing.
 */
#include "menus/maps/gps/ui_gps_window.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/pack_items.h"
#include "menus/campaigns/loaded_part.h"
#include "menus/maps/gps/period.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_routines.h"

#include "engine/platform/platform.h"

namespace yondel {
namespace {

Location& LocationService() { return *Platform::Current().location; }

// From 20 to 21, the value 20.5 gives 0.5. It also works downwards, as latitudes need: from 11 to
// 10, the value 10.25 gives 0.75. Values beyond the ends give shares below 0 or above 1, and equal
// ends give 0 instead of a division by zero.
float ShareOfWay(float from, float to, float value) { return to != from ? (value - from) / (to - from) : 0; }

} // namespace

void UIGpsWindow::SetUp(Row<GpsListTableData> data)
{
    if (!LocationService().IsEnabled()) {
        Tell("DIC_GPS_MAIN_ORDER_GPS_ON");
        return Close();
    }
    // Routines of an earlier SetUp could still write their map or spots into the state that is
    // reset here.
    StopRoutines();
    gpsData = data;
    position.reset();
    gaveGpsDatas.clear();
    hasAsked = false;
    objRootText->SetActive(data->mapId == 0);
    objRootMap->SetActive(data->mapId != 0);
    spriteFlagRoot->SetActive(false);
    for (const auto& label : {gpsPotisionLabel, gpsMapPotisionLabel}) SetTextKey(label, "DIC_GPS_MAIN_CHECK_NOW");
    // Without a map the position is shown only as text, so spots, flag and effect aren't needed.
    if (data->mapId == 0) return;
    StartRoutine(LoadMap());
    StartRoutine(LoadGivenSpots());
    if (!EffectRootController::FindEffectRoot()) return;
    // The effect arrives through a callback. As a child of the flag's root it moves with the flag,
    // and it stays hidden until ShowPosition turns it on.
    EffectRootController::CreateOneShotUIEffect(
        {.id = EffectID::GpsGiveEffect}, preparationEffect.Expect([this](EffectController& effect) {
            effect.transform.SetParent(&spriteFlagRoot->transform);
            effect.transform.SetLocalPosition(Vec3(0));
            effect.object.layer = object.layer;
            effect.object.SetActive(false);
        }));
}

Routine UIGpsWindow::LoadMap()
{
    UIUtility::DeleteChildren(objPrefabMapRoot);
    co_await LoadPart(objPrefabMapRoot,
        [id = gpsData->mapId](auto& resources, auto onLoaded) { resources.LoadGpsMapPrafab(id, onLoaded); });
}

Routine UIGpsWindow::LoadGivenSpots()
{
    if (const auto answer = co_await AnswerTo<A2C_response_gps_give_list>(C2A_request_gps_give_list{}))
        gaveGpsDatas = answer->give_list;
}

void UIGpsWindow::OnDisappear()
{
    // With the row gone, OnUpdate can't start the service again after the stop below.
    gpsData = nullptr;
    position.reset();
    preparationEffect.Release();
    LocationService().Stop();
}

void UIGpsWindow::OnUpdate()
{
    constexpr float metres = 10;
    if (!gpsData) return;
    switch (LocationService().GetStatus()) {
    // Starting here and not in SetUp also revives a service that stops while the window is open.
    case Location::Status::Stopped:
        return LocationService().Start(metres, metres);
    case Location::Status::Initializing:
        return;
    case Location::Status::Failed:
        Tell("DIC_GPS_MAIN_ORDER_GPS_ON");
        return Close();
    case Location::Status::Running:
        position = LocationService().LastPosition();
        return ShowPosition();
    }
}

void UIGpsWindow::ShowPosition()
{
    gpsPotisionLabel->SetText(Format("{0}, {1}", position->latitude, position->longitude));
    SetTextKey(gpsMapPotisionLabel, "DIC_GPS_MAIN_RESPONSE_TITLE", position->latitude, position->longitude);
    if (gpsData->mapId == 0) return;
    spriteFlagRoot->SetActive(true);
    const bool isInside = PlaceFlag();
    if (preparationEffect) preparationEffect->object.SetActive(isInside && IsAtOpenSpot());
}

bool UIGpsWindow::PlaceFlag()
{
    const GpsListTableData& map = *gpsData;
    // The origin is the map's top left corner and y is negative downwards. On a map of 800 by 400
    // from (11, 20) to (10, 21), the position (10.25, 20.5) lands at (400, -300).
    const Vec2 at(map.mapWidth * ShareOfWay(map.mapLtLongitude, map.mapRbLongitude, position->longitude),
        -map.mapHeight * ShareOfWay(map.mapLtLatitude, map.mapRbLatitude, position->latitude));
    // Sideways the limits follow the map's width, but up and down they follow the visible part of
    // the map.
    const Vec2 kept = glm::clamp(
        at, Vec2(-mapMargin, -mapViewHeight - mapMargin), Vec2(map.mapWidth + mapMargin, mapMargin - mapViewTop));
    // The clamp returns a value within the limits unchanged, so the exact comparison is enough.
    const bool isInside = kept == at;
    spriteFlag->object.SetActive(isInside);
    spriteFlagBg->object.SetActive(!isInside);
    // Outside the limits, the flag's upper end is turned away from the real position, so that the
    // tip points towards it.
    Transform& flag = spriteFlagRoot->transform;
    flag.SetLocalPosition(Vec3(kept, flag.LocalPosition().z));
    // The pointer's tip is at its lower end.
    flag.SetLocalAngles({0, 0, isInside ? 0 : -YawOf({kept.x - at.x, 0, kept.y - at.y})});
    return isInside;
}

bool UIGpsWindow::IsAtOpenSpot() const
{
    if (hasAsked || gaveGpsDatas.empty()) return false;
    // Latitude falls from the left top corner to the right bottom one while longitude rises, hence
    // the opposite order of the comparisons. The edges count as inside, and spots already given
    // don't count.
    return Any(Master().PartialData->GpsGiveTable, [this](const GpsGiveTableData& spot) {
        return PeriodOf(spot.startAt, spot.endAt) == GpsPeriod::Now && spot.rbLatitude <= position->latitude &&
               position->latitude <= spot.ltLatitude && spot.ltLongitude <= position->longitude &&
               position->longitude <= spot.rbLongitude && std::ranges::count(gaveGpsDatas, spot.code) == 0;
    });
}

void UIGpsWindow::OnConfirm()
{
    // hasAsked is set only if there is a position, so a click that comes too early doesn't use up
    // the one request per SetUp.
    if (position && !std::exchange(hasAsked, true)) StartRoutine(AskForBonus(*position));
}

// The position is taken by value because OnUpdate and OnDisappear change the member during the
// wait.
Routine UIGpsWindow::AskForBonus(Location::Position at)
{
    const auto answer =
        co_await WaitForAnswerTo<A2C_response_gps_get_bonus>(C2A_request_gps_get_bonus{at.latitude, at.longitude});
    // A bonus given earlier also counts as found, so that the rewards in gave_list can still be
    // shown.
    const bool isFound = answer && (answer->result == enum_result_state::success ||
                                       answer->result == enum_result_state::error_gps_gave_bonus);
    if (!isFound || (answer->give_list.empty() && answer->gave_list.empty())) {
        Tell("DIC_GPS_MAIN_RESPONSE_FAILE");
    } else {
        co_await ShowRewards(answer->give_list, "DIC_GPS_MAIN_RESPONSE_INFO_GET", "DIC_GPS_MAIN_RESPONSE_SUCCESS");
        co_await ShowRewards(answer->gave_list, "DIC_GPS_MAIN_RESPONSE_INFO_GOT", "DIC_GPS_MAIN_RESPONSE_GIVED");
    }
    // Reached only when the last reward window is closed, as the waits above run one after the
    // other.
    Close();
}

// The list is a copy that the routine owns, so it stays valid across the waits.
Routine UIGpsWindow::ShowRewards(std::vector<std::uint32_t> spots, const char* descriptionKey, const char* detailKey)
{
    for (const std::uint32_t spot : spots) {
        const auto hint = First(Master().PartialData->GpsHintTable, Is(&GpsHintTableData::gpsGiveCode, spot));
        // A spot without a hint or without a pack as its reward is passed over, and the rest are
        // still shown.
        if (!hint || DataUtility::ToCodeToken(hint->rewardCode) != enum_item_code_token::packitem) continue;
        const auto items = PackItems(hint->rewardCode);
        if (items.empty()) continue;
        const auto window = co_await MakeWindow<UISimpleGetItemWindow>();
        if (!window) continue;
        window->Play(
            items, std::string(hint->rewardPlace), TextOf(descriptionKey, hint->rewardTitle), TextOf(detailKey));
        co_await WaitForClose(window);
    }
}

} // namespace yondel
