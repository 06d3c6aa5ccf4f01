#pragma once
#include "menus/maps/field/map_canvas.h"

namespace yondel {

class FieldObjectData;

/// The markers of everybody in the field except the player.
class ObjectMarkers {
public:
    explicit ObjectMarkers(MapCanvas& on) : canvas(on) {}
    static MapIconType GetIconType(const FieldObjectData& data, const MapSituation& situation);

    /// False if the object already has a marker.
    bool Add(FieldObjectData& data);
    void Remove(const FieldObjectData& data);
    void Clear() { fieldObjectIconMap.clear(); }
    /// Call when a player has joined or left the party.
    void ChangeIconByID(std::uint32_t accountId, MapIconType iconType);
    /// Call when the quests of NPCs have changed.
    void ReclassifyNpcs();
    void Update();

private:
    struct FieldObjectIconInfo {
        Ref<FieldObjectData> objectData;
        MapIcon icon;
    };
    MapIcon IconFor(const FieldObjectData& data, MapIconType type);
    bool VisibleObj(const FieldObjectIconInfo& entry) const;

    MapCanvas& canvas;
    std::vector<FieldObjectIconInfo> fieldObjectIconMap;
};

} // namespace yondel
