#pragma once
#include "menus/maps/ui_texture_map_base.h"

namespace yondel {

class UIWarpPoint;

/// The page of the large map that has the entrances of the elite dungeons.
class UIEliteDungeonMap final : public UITextureMapBase {
public:
    UIEliteDungeonMap() : UITextureMapBase(MapType::EliteDungeon) {}
    /// Asks the server which of them are open.
    void SetUp();
    static Vec2 GetCurrentPointPotition() { return Vec2(0); }
    UIWarpPoint* GetByWarpPointCode(std::uint32_t code) const;
    Event<std::uint32_t> OnClickWarpPointAction;
};

} // namespace yondel
