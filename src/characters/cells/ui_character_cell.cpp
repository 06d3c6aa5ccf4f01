/*
 * Fills one library cell from an optional entry and reduces the entry to a single status, which
 * decides which of the button, unknown and mask objects are visible. Initialize first removes the
 * extra icons left by an earlier entry, then sends heroes to one helper and other categories to
 * another. The helpers may set further icons on the way and return the status to show. A later tap
 * raises the event with the stored entry.
 */
#include "characters/cells/ui_character_cell.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

using Category = CharacterLibraryModel::LibraryCategory;
using enum LibraryDataStatus;
using UIUtility::SetActive;

void UICharacterCell::Initialize(const std::optional<CharacterLibraryData>& lib)
{
    data = lib;
    DisableStyleIcon();
    if (ownerCharacterIcon) ownerCharacterIcon->Clear();
    const Category category = lib ? Category(OrEmpty(lib->LibraryData).category) : Category::None;
    // Heroes and equipment pass even when Unknown, because their helpers work out their own
    // status: a hero with OpenedRarity 0 ends as Close, with its icon under the mask.
    if (!lib || (lib->Status == Unknown && category != Category::Hero && category != Category::Equipment)) {
        if (characterIcon) characterIcon->Clear();
        return SetStatus(Unknown);
    }
    if (characterIcon) characterIcon->Set(lib->Data.Icon);
    SetStatus(category == Category::Hero ? ShowHero(*lib) : ShowOther(*lib));
}

LibraryDataStatus UICharacterCell::ShowHero(const CharacterLibraryData& entry)
{
    const auto base = CharacterTableHelper::GetBaseCharacterData(entry.LibraryData->code);
    if (base && CharacterTableHelper::IsShowStyleIcon(base->originalBaseCode)) {
        SetActive(styleExistIcon, true);
        SetActive(styleCheckedSprite, ItemInventoryModel::Get().HaveNotOriginalCharacter(base->originalBaseCode));
    }
    return entry.OpenedRarity > 0 ? Open : Close;
}

LibraryDataStatus UICharacterCell::ShowOther(const CharacterLibraryData& entry)
{
    const LibraryData& row = OrEmpty(entry.LibraryData);
    const auto category = Category(row.category);
    if (category == Category::Equipment) {
        if (const auto item = ItemTableHelper::GetItem(row.code))
            SetOwnerCharacterIcon(item->characterIconType, item->characterIconCode);
        return entry.Status == Open ? Open : Close;
    }
    // Materials are recognised by their code, not by their category, and only recipes among them
    // get an owner icon.
    if (DataUtility::ToCodeToken(row.code) == enum_item_code_token::material) {
        const auto item = ItemTableHelper::GetStackItem(row.code);
        if (item && item->effectType == enum_stackeditem_effect_type::equipment_recipe)
            SetOwnerCharacterIcon(item->characterIconType, item->characterIconCode);
        return entry.Status;
    }
    if (category == Category::Beast) {
        // The form at the opened rarity replaces the icon that Initialize has already set. Without
        // such a form, that icon and the entry's own status stay.
        const auto form = CharacterTableHelper::GetBaseCharacterDataByRarity(row.code, entry.OpenedRarity);
        if (form && characterIcon) characterIcon->Set(ILibraryData(form).Icon);
        return form ? Open : entry.Status;
    }
    return category == Category::Boss ? Open : entry.Status;
}

void UICharacterCell::SetStatus(LibraryDataStatus status)
{
    SetActive(buttonIcon, status == Open || status == Close);
    SetActive(unknownIcon, status == Unknown);
    SetActive(disabledMask, status == Close);
}

void UICharacterCell::SetOwnerCharacterIcon(std::uint32_t iconType, std::uint32_t iconCode)
{
    if (ownerCharacterIcon) ownerCharacterIcon->Set(IconData{.type = iconType, .code = iconCode});
}

void UICharacterCell::DisableStyleIcon()
{
    SetActive(styleExistIcon, false);
    SetActive(styleCheckedSprite, false);
}

void UICharacterCell::OnTapIcon()
{
    // The copy keeps the entry valid if a listener initializes this cell again during the event.
    if (const auto entry = data) OnShowDetailWindow(*entry);
}

} // namespace yondel
