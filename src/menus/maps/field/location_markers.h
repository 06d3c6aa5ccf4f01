#pragma once
#include "menus/maps/field/map_canvas.h"

namespace yondel {

struct ActiveBlockEventLocation;

/// The markers of a block's exits, walls, effects and gathering points.
class LocationMarkers {
public:
    explicit LocationMarkers(MapCanvas& on) : canvas(on) {}
    /// `anew` replaces an existing marker.
    void Add(ActiveBlockEventLocation& location, bool anew);
    void Change(const ActiveBlockEventLocation& location);
    void Remove(const ActiveBlockEventLocation& location);
    void Clear() { eventLocationIconMap.clear(); }
    void Update();

    /// Effects with these sprites aren't marked in a war.
    std::vector<std::string> skipSpriteNamesInWar;

private:
    struct Entry {
        Ref<ActiveBlockEventLocation> location;
        MapIcon icon;
        float wallWidth = 0; // the width of a wall's marker before the zoom; 0: the marker keeps its size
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
