/*
 * Gives the controls for placing, turning and selecting a part their bodies, which consist of
 * NOT_BUILT_YET alone, with an empty grid as the argument in GetPartsEditInfo().
 */
#include "yondel/parts/part_controls.h"

#include "engine/log.h"

namespace yondel {

void UIYondelPartsController::Begin(SceneObject&, YondelPartsFieldData&, SceneObject&, Camera*, OperatingAction)
{
    NOT_BUILT_YET();
}
void UIYondelPartsController::End() { NOT_BUILT_YET(); }
yondl_parts_grid_struct UIYondelPartsController::GetPartsEditInfo() { NOT_BUILT_YET({}); }
void UIYondelPartsEdit::Set(UIYondelPartsController&) { NOT_BUILT_YET(); }
void UIYondelPartsSelectController::Initialization(
    Camera*, UIYondelExteriorEdit&, std::function<void(YondelPartsFieldData*)>, std::function<void(SceneObject*)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
