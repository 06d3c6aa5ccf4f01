#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"

#include "engine/math.h"

namespace yondel {

class CircularSectorMeshRenderer;
class ColosseumObjectData;

/// The zones of the map in which the player may place characters. More zones open with each tower that the player
/// breaks.
class ColosseumPlacementArea {
public:
    ColosseumPlacementArea();
    /// Shows the zones that are open to this character; null hides all.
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

/// Marks the ground under a character whom the player drags, and the area of the character's skill.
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
