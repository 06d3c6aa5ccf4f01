#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"

namespace yondel {

/// Where a part sits on the bone that carries it.
struct PartPlace {
    Vec3 position{0}, angles{0};
};
/// Of a weapon in one of its slots; none in a slot that it isn't made for.
std::optional<PartPlace> PlaceOn(const YondelBattlePartsData& part, YondelBattleYondelPartsSlot slot);
PartPlace PlaceOf(const YondelBattlePartsRecommendTransformData& recommended);

/// The name of a mount's bone in the yondel's skeleton.
std::string_view BoneOf(YondelBattlePartSlotPos mount);

} // namespace yondel
