#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"

#include "engine/math.h"

namespace yondel {

class CircularSectorMeshRenderer;
class ColosseumObjectData;

/// The zones of the map on which the player may put his characters. Further ones open with each tower that he breaks.
class ColosseumPlacementArea {
public:
    ColosseumPlacementArea();
    /// Those that are open to this character; none hides all.
    void Show(const ColosseumObjectData* character);
    bool CanPlaceCharacter(Vec3 position, const ColosseumObjectData& character) const;

private:
    struct Zone {
        ColosseumPlacementData data;
        Ref<SceneObject> object;
        bool IsOpenTo(const ColosseumObjectData& character) const;
    };
    std::vector<Zone> zones;
};

/// On the ground under a character whom the player holds: a mark, and what his skill will cover.
class ColosseumPlacementMarker : public Tracked {
public:
    ~ColosseumPlacementMarker() { Hide(); }
    void ShowUnder(const ColosseumObjectData& character, Vec3 ground);
    void Hide();

private:
    void ShowSkillArea(const ColosseumObjectData& character);

    EffectHandle markerEffect;
    Ref<SceneObject> PreparationSkillArcPoint;
};

} // namespace yondel
