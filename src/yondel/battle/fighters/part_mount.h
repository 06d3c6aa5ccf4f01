#pragma once
#include "core/common.h"
#include "yondel/battle/fighters/part_places.h"

namespace engine {
class SceneObject;
}

namespace yondel {

/// Hangs a part on a yondel: on the bone of its mount, or of this name where that is free. One whose bone is missing
/// takes the first place that its row recommends.
void MountPart(engine::SceneObject& part, engine::SceneObject& yondel, YondelBattlePartSlotPos mount,
    std::string_view boneName, PartPlace place, Row<YondelBattlePartsData> data);

/// As it stands in the names of objects.
std::string_view SlotName(YondelBattleYondelPartsSlot slot);

} // namespace yondel
