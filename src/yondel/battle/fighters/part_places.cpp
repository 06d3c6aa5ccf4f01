/*
 * Turns the number lists of the part data into offsets and rotations for mounting, and mounts into
 * bone names.
 */
#include "yondel/battle/fighters/part_places.h"

#include "masterdata/lookup.h"
#include "masterdata/schema.h"

namespace yondel {

namespace {

// Missing numbers stay 0 and surplus ones are ignored: {1, 2} becomes (1, 2, 0).
Vec3 VectorOf(const List<float>& numbers)
{
    Vec3 vector{0};
    for (int i = 0; i < 3 && i < int(numbers.size()); ++i) vector[i] = numbers[i];
    return vector;
}

} // namespace

std::optional<PartPlace> PlaceOn(const YondelBattlePartsData& part, YondelBattleYondelPartsSlot slot)
{
    const auto place = First(part.slotTransformDataList, Is(&YondelBattlePartsSlotTransformData::slotId, slot));
    if (!place) return std::nullopt;
    return PartPlace{VectorOf(place->positionOffset), VectorOf(place->rotation)};
}

PartPlace PlaceOf(const YondelBattlePartsRecommendTransformData& recommended)
{
    return {VectorOf(recommended.positionOffset), VectorOf(recommended.rotation)};
}

// The enumerator's own name serves as the bone's name, so renaming one changes the bone. A value
// without an enumerator gives an empty name.
std::string_view BoneOf(YondelBattlePartSlotPos mount)
{
    for (const masterdata::Member& member : masterdata::membersOf<YondelBattlePartSlotPos>)
        if (member.value == int(mount)) return member.name;
    return {};
}

} // namespace yondel
