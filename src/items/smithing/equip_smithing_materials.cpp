/*
 * Defines two constructors, one from a character's table row and one from an inventory character,
 * and a cell's setup; each body only invokes NOT_BUILT_YET.
 */
#include "items/smithing/equip_smithing_materials.h"

#include "engine/log.h"

namespace yondel {

EquipSmithingCharacterPositionInfo::EquipSmithingCharacterPositionInfo(Row<CharacterData>) { NOT_BUILT_YET(); }
EquipSmithingCharacterPositionInfo::EquipSmithingCharacterPositionInfo(const Shared<CharacterInventoryInfo>&)
{
    NOT_BUILT_YET();
}
void UIEquipSmithingSelectMaterialTypeCell::SetupBaseInfo(const EquipSmithingMaterialInfo&) { NOT_BUILT_YET(); }

} // namespace yondel
