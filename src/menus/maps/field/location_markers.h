#pragma once
#include "menus/maps/field/map_canvas.h"

namespace yondel {

struct ActiveBlockEventLocation;

/// The markers of a block's exits, walls, effects and gathering points.
class LocationMarkers {
public:
    explicit LocationMarkers(MapCanvas& on) : canvas(on) {}
    /// With `anew` also for one that has its marker already.
    void Add(ActiveBlockEventLocation& location, bool anew);
    void Change(const ActiveBlockEventLocation& location);
    void Remove(const ActiveBlockEventLocation& location);
    void Clear() { eventLocationIconMap.clear(); }
    void Update();

    /// Of effects that a war's map leaves out.
    std::vector<std::string> skipSpriteNamesInWar;

private:
    struct Entry {
        Ref<ActiveBlockEventLocation> location;
        MapIcon icon;
        float wallWidth = 0; // before the zoom; 0 for what keeps its size
        bool isLeftOut = false;
    };
    Entry* Find(const ActiveBlockEventLocation& location);
    void AddPortal(ActiveBlockEventLocation& location);
    void AddEffect(ActiveBlockEventLocation& location);
    void AddWall(ActiveBlockEventLocation& location, MapIconType type);
    int WallPixelsPerMetre() const;
    std::string WarEffectSprite(const ActiveBlockEventLocation& location) const;
    bool IsSeen(const Entry& entry) const;

    MapCanvas& canvas;
    std::vector<Entry> eventLocationIconMap;
};

} // namespace yondel
