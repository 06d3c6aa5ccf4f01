#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"

namespace yondel {

/// The position and rotation of a part relative to its bone.
struct PartPlace {
    Vec3 position{0}, angles{0};
};
/// The place of a weapon in one of its slots; none if it isn't made for that slot.
std::optional<PartPlace> PlaceOn(const YondelBattlePartsData& part, YondelBattleYondelPartsSlot slot);
PartPlace PlaceOf(const YondelBattlePartsRecommendTransformData& recommended);

/// The name of the mount's bone in the yondel's skeleton.
std::string_view BoneOf(YondelBattlePartSlotPos mount);

} // namespace yondel
