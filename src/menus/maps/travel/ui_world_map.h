/*
 * Declares the world map and the marker of a region on it. A tapped marker raises its own event
 * with itself as the argument, and the map turns that into a region code for whoever listens to
 * the map. Codes and event buttons are filled in from the template, except for markers that the
 * map adds itself.
 */
#pragma once
#include "menus/maps/ui_texture_map_base.h"

namespace yondel {

class UIWorldMapRegion final : public YondelBehaviour {
public:
    std::uint32_t RegionCode() const { return code; }
    // Needed for markers added while the game runs, whose layout can't know the region. It must be
    // set before the map looks the marker up by its code.
    void SetRegionCode(std::uint32_t regionCode) { code = regionCode; }
    void SetUp(std::string_view regionName);
    void OnClickPoint() { OnClickRegion(*this); }
    Event<UIWorldMapRegion&> OnClickRegion;

private:
    Field<Ref<UILabel>> label{"label"};
    Field<std::uint32_t> code{"code"};
    Handlers<&UIWorldMapRegion::OnClickPoint> handlers;
};

/// The whole world, with the regions in which the player has opened a warp point and the events that run.
class UIWorldMap final : public UITextureMapBase {
public:
    UIWorldMap() : UITextureMapBase(MapType::World) {}
    void SetUp();
    void SetEventMapClickEvent(const std::function<void(std::uint32_t eventCode)>& onClickEventMap);
    /// Shows the yondel at this region.
    void SetCurrentRegion(std::uint32_t regionCode);
    Vec2 GetCurrentPointPotition() const;
    UIWorldMapRegion* GetWorldMapRegion(std::uint32_t code) const;
    // Raised with the code of the tapped region; taps on event buttons go to the function given to
    // SetEventMapClickEvent instead.
    Event<std::uint32_t> OnClickPoint;

private:
    // Ties an event to its button. The root is what gets shown or hidden, and the button may be
    // missing, in which case no tap is wired.
    struct EventMapStruct : Record {
        Field<std::uint32_t> eventCode{"eventCode"};
        Field<Ref<SceneObject>> eventMapButtonRoot{"eventMapButtonRoot"};
        Field<Ref<UIButton>> eventMapButton{"eventMapButton"};
    };
    void OnCreate() override;
    std::vector<UIWorldMapRegion*> Regions() const;

    Field<float> YondelIconScale{"YondelIconScale", 1};
    Field<std::vector<EventMapStruct>> eventMapButtonList{"eventMapButtonList"};
    // Stays 0 until SetCurrentRegion is called, and is what GetCurrentPointPotition looks up.
    std::uint32_t regionCodeCurrent = 0;
};

} // namespace yondel
