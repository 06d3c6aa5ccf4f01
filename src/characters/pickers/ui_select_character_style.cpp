/*
 * Shows the styles of one hero as cells and reports the tapped one when the window closes. Setup
 * and SetupLibraryMode fill the same list but store different callbacks. A tap only notes the
 * choice in a member and calls Close, which then switches the current style, resets the state and
 * runs the callbacks. Closing without a tap takes the same path and reports an empty choice.
 */
#include "characters/pickers/ui_select_character_style.h"

#include "characters/pickers/ui_select_character_style_cell.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_manager.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// A missing row, person record or icon turns into an empty one at its step, so callers need no
// checks.
const IconData& StyleIconOf(Row<CharacterData> data) { return OrEmpty(OrEmpty(OrEmpty(data).personData).styleIcon); }

} // namespace

void UISelectCharacterStyle::Choose(
    const CharacterInventoryInfo& character, std::function<void(const Character&)> onChosen)
{
    WindowManager::CreateAndOpen<&UISelectCharacterStyle::Setup>(character, [onChosen](const Character& chosen) {
        // Close also reports when nothing was tapped, and then chosen is null.
        if (chosen) onChosen(chosen);
    });
}

UISelectCharacterStyleCell& UISelectCharacterStyle::AddCell()
{
    return *characterList.emplace_back(&cellTemplate.Make(&charaGrid->transform));
}

void UISelectCharacterStyle::Setup(
    const CharacterInventoryInfo& character, std::function<void(const Character&)> onChosen)
{
    UIUtility::ClearTableContents(characterList, nullptr);
    onClose = std::move(onChosen);
    openSelectSerial = character.Serial;
    for (const auto& style : ItemInventoryModel::Get().FindCharactersByOriginalBaseCode(character.OriginalBaseCode()))
        AddCell().SetUp(*style, StyleIconOf(style->Data()), [this](std::uint32_t serial) {
            lastSelectSerial = serial;
            Close();
        });
    CellList<UISelectCharacterStyleCell>::ShowFromStart(*charaGrid);
}

void UISelectCharacterStyle::SetupLibraryMode(
    std::uint64_t originalBaseCode, std::function<void(const std::optional<CharacterLibraryData>&)> onChosen)
{
    UIUtility::ClearTableContents(characterList, nullptr);
    onCloseLibraryMode = std::move(onChosen);
    const auto& library = CharacterLibraryManager::GetInstance();
    for (const auto& style : CharacterTableHelper::GetBaseCharactersByOriginalBaseCode(originalBaseCode)) {
        const auto entry = library ? library->FindCharacter(style->baseCharacterCode) : std::nullopt;
        // Styles that the library has no entry for get no cell, and without a library the list
        // stays empty.
        if (!entry) continue;
        AddCell().SetUpLibraryMode(
            *entry, StyleIconOf(style), std::string(style->name), [this](const CharacterLibraryData& chosen) {
                lastSelectLibraryData = chosen;
                Close();
            });
    }
    CellList<UISelectCharacterStyleCell>::ShowFromStart(*charaGrid);
}

void UISelectCharacterStyle::Close()
{
    FieldWindow::Close();
    ClearAction();
    UIUtility::ClearTableContents(characterList, nullptr);
    auto& inventory = ItemInventoryModel::Get();
    const Character chosen = lastSelectSerial == 0 ? nullptr : inventory.GetCharacterFromSerial(lastSelectSerial);
    // Tapping the style the window opened with is reported but switches nothing: opened with 7, a
    // tap on 7 leaves the inventory alone and a tap on 9 makes 9 current.
    if (chosen && lastSelectSerial != openSelectSerial) inventory.ChangeCurrentStyle(lastSelectSerial);
    openSelectSerial = lastSelectSerial = 0;
    // The members are emptied before the calls, so a callback that closes the window again does
    // not run twice.
    SafeInvoke(std::exchange(onClose, nullptr), chosen);
    SafeInvoke(std::exchange(onCloseLibraryMode, nullptr), std::exchange(lastSelectLibraryData, std::nullopt));
}

} // namespace yondel
