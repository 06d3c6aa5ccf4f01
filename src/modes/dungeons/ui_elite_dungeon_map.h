#pragma once
#include "masterdata/records.h"
#include "menus/maps/travel/ui_warp_point.h"
#include "menus/maps/ui_texture_map_base.h"

namespace yondel {

/// The entrance of an elite dungeon. Its warp point code is the dungeon's code.
class UIEliteDungeonWarpPoint : public UIWarpPoint {
public:
    void SetUp(const EliteDungeonData& dungeon, bool isOpen);

private:
    Field<Ref<UIButton>> button{"button"};
    Field<Ref<UILabel>> battlePointLabel{"battlePointLabel"}, limitLabel{"limitLabel"};
};

/// The page of the large map with the entrances of the elite dungeons.
class UIEliteDungeonMap final : public UITextureMapBase {
public:
    UIEliteDungeonMap() : UITextureMapBase(MapType::EliteDungeon) {}
    /// Asks the server which dungeons are open, and shows them when it replies.
    void SetUp();
    static Vec2 GetCurrentPointPotition() { return Vec2(0); }
    UIWarpPoint* GetByWarpPointCode(std::uint32_t code) const;
    Event<std::uint32_t> OnClickWarpPointAction;

private:
    void TakePoints();
    void OnUpdateDungeonList(const std::vector<std::uint32_t>& openCodes);

    std::vector<Ref<UIEliteDungeonWarpPoint>> warpPoints;
};

} // namespace yondel
