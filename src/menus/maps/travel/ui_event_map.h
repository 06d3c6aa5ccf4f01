#pragma once
#include "masterdata/records.h"
#include "menus/maps/travel/ui_warp_point.h"
#include "menus/maps/ui_texture_map_base.h"
#include "menus/maps/warp/event_countdown.h"

namespace yondel {

/// A place of an event, with the time for which it stays open.
class UIEventMapWarpPoint final : public UIWarpPoint {
public:
    void SetUp(const EventMapData& data);

private:
    void OnUpdate() override;

    Field<Ref<UIButton>> button{"button"};
    Field<Ref<UILabel>> limitLabel{"limitLabel"};
    EventCountdown countdown;
};

/// The map of an event. The name of its template ends with "_" and the event's code.
class UIEventMap final : public UITextureMapBase {
public:
    UIEventMap() : UITextureMapBase(MapType::EventMap) {}
    /// Updates the places that are open now. Hides the map if no event has the code in its name.
    void SetUp();
    static Vec2 GetCurrentPointPotition() { return Vec2(0); }
    std::uint32_t eventCode = 0;
    Event<std::uint32_t> OnClickWarpPointAction;

private:
    Field<Ref<SceneObject>> povPivot{"povPivot"};
};

} // namespace yondel
