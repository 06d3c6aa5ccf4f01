#pragma once
#include "menus/maps/field/map_canvas.h"

#include "engine/object_template.h"

namespace yondel {

class FieldObjectData;
class UIFieldMapStoryStartIcon;
struct ActiveBlockEventLocation;

/// The portraits of the heroes whose stories begin at a place or with an NPC.
class StoryStartMarkers {
public:
    explicit StoryStartMarkers(MapCanvas& on) : canvas(on) {}
    void SetRoot(Transform& iconRoot, const Template<UIFieldMapStoryStartIcon>& iconBase);
    void Add(FieldObjectData& data);
    void Add(const ActiveBlockEventLocation& location);
    void Rebuild();
    void Update();

private:
    UIFieldMapStoryStartIcon& IconFor(const Transform& target);

    MapCanvas& canvas;
    Ref<Transform> storyStartRoot;
    Template<UIFieldMapStoryStartIcon> storyStartIconBase;
    std::vector<Ref<UIFieldMapStoryStartIcon>> storyStartIconMap;
};

/// The goals of the quests that the player tracks, and the circles in which the player must search.
class QuestMarkers {
public:
    explicit QuestMarkers(MapCanvas& on) : canvas(on) {}
    void Rebuild();
    void Clear() { entries.clear(); }
    /// Call when a character or object has appeared that may be a goal.
    void Outdate() { isOutdated = true; }
    /// False if the markers must be rebuilt, because a goal may have appeared or is gone.
    bool Update();

private:
    static constexpr float searchCircleBaseSize = 200;
    struct Entry {
        Ref<Transform> goal;
        MapIcon icon;
        float circleSize = 0;
    };
    MapCanvas& canvas;
    std::vector<Entry> entries;
    bool isOutdated = false;
};

} // namespace yondel
