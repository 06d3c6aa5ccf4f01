/*
 * Takes over the state of an equipped part together with its master data row, and loads the part's
 * motions through its action controller.
 */
#include "yondel/parts/yondel_parts_field_data.h"

#include "characters/models/actions/action_controller.h"

namespace yondel {

void YondelPartsFieldData::Initialize(const equip_yondel_parts_struct& equipped, Row<YondelPartsData> data)
{
    PartsData = data;
    Serial = equipped.serial;
    Movable = equipped.movable;
    Grid = equipped.grid;
    IsInvisible = equipped.invisible != 0;
}

void YondelPartsFieldData::LoadAllMotion()
{
    // ActionCtrl is set by SetupObjectComponent; without it there is nothing to load into.
    if (!ActionCtrl) return;
    ActionCtrl->LoadStandardMotion(LOAD_TYPE::FIELD);
    ActionCtrl->ForceReflectNowMotion();
}

} // namespace yondel
