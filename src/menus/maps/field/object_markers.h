#pragma once
#include "menus/maps/field/map_canvas.h"

namespace yondel {

class FieldObjectData;

/// The markers of all who stand in the field, but for the player himself.
class ObjectMarkers {
public:
    explicit ObjectMarkers(MapCanvas& on) : canvas(on) {}
    static MapIconType GetIconType(const FieldObjectData& data, const MapSituation& situation);

    /// False for one that has its marker already.
    bool Add(FieldObjectData& data);
    void Remove(const FieldObjectData& data);
    void Clear() { fieldObjectIconMap.clear(); }
    /// A player has joined the party or left it.
    void ChangeIconByID(std::uint32_t accountId, MapIconType iconType);
    /// Their quests have changed.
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
