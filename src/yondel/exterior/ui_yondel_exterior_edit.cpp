#include "yondel/exterior/ui_yondel_exterior_edit.h"

#include "engine/log.h"

namespace yondel {

void UIYondelExteriorEdit::AddYondelBody(const Shared<ItemInventoryInfo>&) { NOT_BUILT_YET(); }
void UIYondelExteriorEdit::ChangeYondelCover(const Shared<ItemInventoryInfo>&) { NOT_BUILT_YET(); }
Routine UIYondelExteriorEdit::AddYondelParts(Shared<ItemInventoryInfo>, Ref<WindowBase>) { NOT_BUILT_YET({}); }

} // namespace yondel
