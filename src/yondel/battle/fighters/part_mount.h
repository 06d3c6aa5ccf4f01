#pragma once
#include "core/common.h"
#include "yondel/battle/fighters/part_places.h"

namespace engine {
class SceneObject;
}

namespace yondel {

/// Attaches a part to a yondel: a weapon to the bone of its mount, an accessory to the bone with this name. If an
/// accessory's bone is missing, the first place that the part's row recommends is used.
void MountPart(engine::SceneObject& part, engine::SceneObject& yondel, YondelBattlePartSlotPos mount,
    std::string_view boneName, PartPlace place, Row<YondelBattlePartsData> data);

/// The slot's name as used in the names of scene objects.
std::string_view SlotName(YondelBattleYondelPartsSlot slot);

} // namespace yondel
