/*
 * Passes the event straight to NOT_BUILT_YET without reading the item.
 */
#include "menus/tutorials/ui_tutorial_yondel_exterior.h"

#include "engine/log.h"

namespace yondel {

void UITutorialYondelExterior::OnSetItemStart(const Shared<ItemInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
