#include "items/ui_library_detail_windows.h"

#include "engine/log.h"

namespace yondel {

void UICharacterLibraryDetailWindow::SetUp(const CharacterLibraryData&) { NOT_BUILT_YET(); }
void UICharacterLibraryDetailWindow::ToggleToAttributeTab() { NOT_BUILT_YET(); }
void UIEquipmentLibraryDetailWindow::Open(const ItemData&) { NOT_BUILT_YET(); }
void UIMaterialLibraryDetailWindow::OpenByStackItemId(std::uint64_t) { NOT_BUILT_YET(); }

} // namespace yondel
