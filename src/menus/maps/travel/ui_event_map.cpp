/*
 * Shows the places of one event that are open now, each with a countdown to its end. The map
 * learns its event from the name of its own object, looks up the event's group, and matches the
 * group's places to the markers by code. A marker runs its countdown by itself after SetUp and
 * locks its button when the time is up.
 */
#include "menus/maps/travel/ui_event_map.h"

#include "core/ui_utility.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "ui/widgets.h"

#include "engine/numbers.h"
#include "engine/scene.h"

namespace yondel {

void UIEventMapWarpPoint::SetUp(const EventMapData& data)
{
    UIWarpPoint::SetUp(data.name);
    button->SetEnabled(true);
    countdown.Start(InstantOf(data.endTime));
}

void UIEventMapWarpPoint::OnUpdate()
{
    // The check of Enabled keeps the button from being disabled again on each update after the
    // end.
    if (!countdown.Update(*limitLabel, object.GetScene().time.delta) && button->Enabled()) button->SetEnabled(false);
}

void UIEventMap::SetUp()
{
    const std::string name = Replace(object.name, "(Clone)", "");
    const auto parts = Split(name, "_");
    // "EventMap_12(Clone)" becomes "EventMap_12" and then the code 12. The code is the second
    // piece, so the text before it must not contain another underscore.
    const auto code = parts.size() > 1 ? Parse<std::uint32_t>(parts[1]) : std::nullopt;
    // The code is stored before the lookup, so eventCode is set even when no event is found and
    // the map hides.
    const auto group = code ? EventMapTableHelper::GetEventGroupData(eventCode = *code) : nullptr;
    if (!group) return Hide();
    UIUtility::SetActive(povPivot, false);
    for (UIEventMapWarpPoint* marker : GetMapTexture().object.Below<UIEventMapWarpPoint>(true)) {
        const auto place = First(group->mapDataList, Is(&EventMapData::code, marker->Code()));
        const bool isOpen = place && WarpPointModel::IsAvaliableEventMapPoint(*place);
        if (isOpen) marker->SetUp(*place);
        // SetUp may run many times on the same marker; SetOnly keeps one tap from being reported
        // more than once.
        marker->OnClickPoint.SetOnly(*this, [this](UIWarpPoint& tapped) { OnClickWarpPointAction(tapped.Code()); });
        marker->object.SetActive(isOpen);
    }
}

} // namespace yondel
