#pragma once
#include "menus/maps/field/map_canvas.h"

namespace yondel {

class FieldObjectData;

/// Marks players who look for party members in the chat, until their message expires.
class RecruitMarkers {
public:
    explicit RecruitMarkers(MapCanvas& on) : canvas(on) {}
    void Rebuild();
    void Clear() { RecruitIcons.clear(); }
    void Update(float seconds);

private:
    struct AutoActionIcon {
        Ref<FieldObjectData> player;
        MapIcon icon;
        float lifeTime;
    };
    MapCanvas& canvas;
    std::vector<AutoActionIcon> RecruitIcons;
};

/// Marks the battles of a war, at the places that the monsters had when a battle last began or ended.
class BattleMarkers {
public:
    explicit BattleMarkers(MapCanvas& on) : canvas(on) {}
    void Rebuild();
    void Clear() { fieldBattleIconList.clear(); }
    void Update();

private:
    static constexpr float fieldBattleIconBaseScaleOnMiniMap = 0.6f;
    struct FieldaBattleIconInfo {
        Vec3 fieldPostion;
        MapIcon icon;
    };
    MapCanvas& canvas;
    std::vector<FieldaBattleIconInfo> fieldBattleIconList;
};

} // namespace yondel
