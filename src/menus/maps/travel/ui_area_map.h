#pragma once
#include "menus/maps/ui_texture_map_base.h"

namespace yondel {

class UIWarpPoint;

/// The map of a region, with the warp points that the player has opened there.
class UIAreaMap final : public UITextureMapBase {
public:
    UIAreaMap() : UITextureMapBase(MapType::Area) {}
    std::uint32_t RegionCode() const { return regionCode; }
    /// Updates the warp points that are open now, and the yondel's place.
    void SetUp();
    /// The marker of the warp post nearest to the player; null if that post isn't on this map.
    UIWarpPoint* GetNearPoint() const;
    Vec2 GetCurrentPointPotition() const;
    UIWarpPoint* GetByWarpPointCode(std::uint32_t code) const;
    Event<std::uint32_t> OnClickWarpPointAction;

private:
    void OnCreate() override;
    void OnAppear() override { Select(0); }
    std::vector<UIWarpPoint*> WarpPoints() const;
    UIWarpPoint* PointOfYondel() const;
    void Select(std::uint32_t code);
    void OnClickWarpPoint(UIWarpPoint& marker);

    Field<std::uint32_t> regionCode{"regionCode"};
    Ref<UIWarpPoint> nearWarpPoint;
};

} // namespace yondel
