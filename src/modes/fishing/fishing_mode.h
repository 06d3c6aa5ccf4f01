#pragma once
#include "core/common.h"
#include "engine/math.h"

namespace yondel {

class FieldObjectData;

/// Fishing, as far as the field manager calls on it.
class FishingMode {
public:
    static void InitFishingCharacter();
    static void FinalizeFishingCharacter();
    /// Hears its messages for as long as `span` lives.
    static void AttachFishingProtocol(const Tracked& span);
    static void OnTapInFishMode(Vec2 position);
    static void DeleteFishEffect();
    // Other players who fish.
    static void UpdateOtherFishCharacter();
    static void DeleteOtherFishCharacter();
    static void OnCheckFishCharacterMoved(FieldObjectData& character);
};

} // namespace yondel
