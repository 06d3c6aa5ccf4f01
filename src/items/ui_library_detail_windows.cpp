/*
 * Gives the library's detail windows bodies made of NOT_BUILT_YET alone. No parameter is read,
 * which is why none has a name here, and no method returns a value, so the macro takes no
 * argument. Open and OpenByStackItemId are static and need no window.
 */
#include "items/ui_library_detail_windows.h"

#include "masterdata/item_data.h"

#include "engine/log.h"

namespace yondel {

void UICharacterLibraryDetailWindow::SetUp(const CharacterLibraryData&) { NOT_BUILT_YET(); }
void UICharacterLibraryDetailWindow::ToggleToAttributeTab() { NOT_BUILT_YET(); }
void UIEquipmentLibraryDetailWindow::Open(const ItemData&) { NOT_BUILT_YET(); }
void UIMaterialLibraryDetailWindow::OpenByStackItemId(std::uint64_t, bool, bool) { NOT_BUILT_YET(); }
void UIMaterialLibraryDetailWindow::SetupByAnimaData(const IYondelItemData&) { NOT_BUILT_YET(); }

void UICharacterLibraryDetailWindow::SetUpWithSwitchCharacterWindow(const CharacterLibraryData&, std::int32_t)
{
    NOT_BUILT_YET();
}
void UICharacterLibraryDetailWindow::ToggleToTab(Tab) { NOT_BUILT_YET(); }
void UICharacterLibraryDetailWindow::RefreshCharacterEquipmentLibrary() { NOT_BUILT_YET(); }

} // namespace yondel
