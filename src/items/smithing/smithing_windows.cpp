/*
 * Defines the setup and clearing methods of the smithing menu and the two synthesis windows, whose
 * bodies consist of NOT_BUILT_YET and use none of their arguments.
 */
#include "items/smithing/smithing_windows.h"

#include "engine/log.h"

namespace yondel {

void UIEquipSmithingTopMenu::SetUp(bool) { NOT_BUILT_YET(); }
void UIItemSynthesisWindow::SetupUpward(std::uint64_t, WindowIndex) { NOT_BUILT_YET(); }
void UIItemSynthesisWindow::SetupGenerate(std::uint64_t, WindowIndex) { NOT_BUILT_YET(); }
void UIItemSynthesisWindow::ClearClose(bool) { NOT_BUILT_YET(); }
void UIEquipmentSynthesisWindow::Clear(bool) { NOT_BUILT_YET(); }
void UIEquipmentSynthesisWindow::Setup(bool) { NOT_BUILT_YET(); }

} // namespace yondel
