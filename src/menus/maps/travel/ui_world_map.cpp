/*
 * Shows the regions where the player has an open warp point, and the buttons of events that are
 * available. OnCreate first completes the set of region markers from the master data, then names
 * them and passes their taps on as region codes. SetUp only switches visibility, so it can be
 * repeated when warp points open or events change. The yondel's place and the event buttons'
 * action are set from outside, through SetCurrentRegion and SetEventMapClickEvent.
 */
#include "menus/maps/travel/ui_world_map.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIWorldMapRegion::SetUp(std::string_view regionName) { label->SetText(std::string(regionName)); }

std::vector<UIWorldMapRegion*> UIWorldMap::Regions() const
{
    return GetMapTexture().object.Below<UIWorldMapRegion>(true);
}

void UIWorldMap::OnCreate()
{
    // Regions that lead to an event map get no marker of their own. This must run before the loop
    // below, which also gives the added markers their name and tap handler.
    for (const auto region : MapRegionTableHelper::GetAll())
        if (!region->isDestTransitionEventMap && !GetWorldMapRegion(region->code))
            AddMarker("Layouts/UIWorldMapRegion").Need<UIWorldMapRegion>().SetRegionCode(region->code);
    for (UIWorldMapRegion* marker : Regions()) {
        const auto region = MapRegionTableHelper::Get(marker->RegionCode());
        if (!region) continue;
        marker->SetUp(region->name);
        marker->OnClickRegion.Add(*this, [this](UIWorldMapRegion& tapped) { OnClickPoint(tapped.RegionCode()); });
    }
    SetUp();
}

void UIWorldMap::SetUp()
{
    const auto& points = WarpPointModel::Get().ActiveWarpPoints();
    for (UIWorldMapRegion* marker : Regions()) {
        // One open warp point is enough to show a region. The point knows its world area, and the
        // table turns that into the region's code.
        marker->object.SetActive(std::ranges::any_of(points, [marker](const auto& point) {
            return WorldAreaTableHelper::GetRegionCode(point.data->worldAreaCode) == marker->RegionCode();
        }));
    }
    for (const EventMapStruct& event : eventMapButtonList)
        UIUtility::SetActive(event.eventMapButtonRoot, WarpPointModel::IsEventMapAvaliable(event.eventCode));
}

void UIWorldMap::SetEventMapClickEvent(const std::function<void(std::uint32_t)>& onClickEventMap)
{
    for (const EventMapStruct& event : eventMapButtonList) {
        const std::uint32_t code = event.eventCode;
        // The handler holds its own copies of the code and of the function, so the caller's
        // function need not outlive this call. Setting it again replaces the former action.
        if (event.eventMapButton) event.eventMapButton->onClick.SetOnly(*this, [=] { onClickEventMap(code); });
    }
}

void UIWorldMap::SetCurrentRegion(std::uint32_t regionCode)
{
    // The code is remembered even if no marker has it; in that case the icon is left as it was.
    regionCodeCurrent = regionCode;
    if (UIWorldMapRegion* marker = GetWorldMapRegion(regionCode)) ShowYondelIcon(marker->transform, YondelIconScale);
}

Vec2 UIWorldMap::GetCurrentPointPotition() const
{
    const UIWorldMapRegion* marker = GetWorldMapRegion(regionCodeCurrent);
    return marker ? Vec2(marker->transform.LocalPosition()) : Vec2(0);
}

UIWorldMapRegion* UIWorldMap::GetWorldMapRegion(std::uint32_t code) const
{
    // If markers share a code, the first one found is returned. OnCreate relies on null to tell
    // that a region still lacks its marker.
    for (UIWorldMapRegion* marker : Regions())
        if (marker->RegionCode() == code) return marker;
    return nullptr;
}

} // namespace yondel
