/*
 * Builds a grid of heroes, grouped by species, from which the player picks the anima that a
 * conversion takes or gives. The window filters the character table, lays the result out as
 * places, and has a cell turn each place into an anima item with its owned count. A click on a
 * cell with enough anima sends the item through the window's callback, after which the window
 * closes.
 */
#include "items/anima_accessories/converter/ui_anima_converter_anima_select_window.h"

#include "field/camera/camera_util.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/dialog/message_windows.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

using Window = UIAnimaConverterAnimaSelectWindow;

namespace {

// The type can bar a hero from one side only: `TargetOnly` is refused as material and
// `MaterialOnly` as result, while `Unconvertible` is refused on both.
bool IsConvertibleToAnima(const CharacterData& hero, bool isBefore)
{
    using enum masterdata::UnconvertibleToAnimaType;
    const auto type = hero.UnconvertibleToAnimaType();
    if (hero.ungetable || hero.isLegendCharacter || type == Unconvertible ||
        type == (isBefore ? TargetOnly : MaterialOnly))
        return false;
    // A hero who can't be got directly still counts when the row with the next code can be: for
    // code 100, row 101 is asked. A missing next row counts as an empty one.
    return hero.isGetCharacter || OrEmpty(CharacterTableHelper::GetCharacterData(hero.code + 1)).isGetCharacter;
}

/// The heroes of this rarity whose anima a conversion can take (`isBefore`) or give. Sorted by species and base code.
std::vector<Row<CharacterData>> HeroesOf(std::uint32_t rarity, bool isBefore)
{
    constexpr std::int32_t SPIECES_THRESHOLD = 20; // species from 20 on are monsters
    std::set<std::uint64_t> seen;
    auto heroes = All(Master().CharacterTable, [&](const CharacterData& hero) {
        // Rows can share a base code. Only the first one met is examined, so a hero is listed once
        // at most, and if that row fails a test, later rows of the same base aren't tried.
        if (!seen.insert(hero.baseCharacterCode).second || hero.species >= SPIECES_THRESHOLD) return false;
        const auto base = CharacterTableHelper::GetBaseCharacterData(hero.baseCharacterCode);
        return base && std::cmp_equal(base->rarity, rarity) && IsConvertibleToAnima(hero, isBefore);
    });
    std::ranges::sort(
        heroes, {}, [](Row<CharacterData> hero) { return std::pair(hero->species, hero->baseCharacterCode); });
    return heroes;
}

} // namespace

void UIAnimaConverterAnimaCell::Setup(
    const SpeciesPlace<Row<CharacterData>>& place, std::uint32_t needed, OnSelected onSelected)
{
    headerLabel->SetText(place.heading ? TextOf(Format("DIC_SPECIES_TYPE_{0}", *place.heading)) : "");
    UIUtility::SetActive(container, place.entry.has_value());
    // A place may carry a heading without a hero, so the label is set before this return.
    if (!place.entry) return;
    InventoryInfo =
        ItemTableHelper::GetItemData(ItemInventoryModel::GetAnimaCode((*place.entry)->baseCharacterCode), true);
    OnSelectedCharacter = std::move(onSelected);
    const std::uint32_t owned = ItemInventoryModel::Get().GetAnimaCount(InventoryInfo.Code);
    // With `needed` at 0, as on the receiving side, owning none is enough.
    isNumOk = InventoryInfo && owned >= needed;
    icon->Show(InventoryInfo, {.receiveCount = owned});
    UIUtility::SetActive(filter, !isNumOk);
}

void UIAnimaConverterAnimaCell::OnClickCharacterCell()
{
    // The callback gets a copy of the item, which doesn't depend on this cell living on.
    if (isNumOk) return SafeInvoke(OnSelectedCharacter, IYondelItemData(InventoryInfo));
    UIWarningMessageWindow::OpenWarningMessageWindow(TextOf("DIC_ANIMA_CONVERTER_ANIMA_SELECT_ANIMA_WARNING_MESSAGE"));
}

void Window::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    CameraUtil::SetCameraEnableInteractive(false);
}

void Window::OnDisappear() { CameraUtil::SetCameraEnableInteractive(true); }

void Window::Setup(UIAnimaConverterAnimaCell::OnSelected onSelected, const ConvertAnimaData& rate, bool isBefore)
{
    onSetCharacter = std::move(onSelected);
    const auto heroes = HeroesOf(isBefore ? rate.beforeRarity : rate.afterRarity, isBefore);
    const auto speciesOf = [](Row<CharacterData> hero) { return hero->species; };
    UIUtility::SetActive(noAnimaLabelObj, heroes.empty());
    // Only the anima to be given up need a minimum count.
    cellList.Fill(tableView, cellPrefab, SpeciesGrid(heroes, speciesOf, tableView->Columns(), false),
        [this, needed = isBefore ? rate.beforeCount : 0](UIAnimaConverterAnimaCell& cell, const auto& place) {
            cell.Setup(place, needed, [this](const IYondelItemData& anima) {
                SafeInvoke(onSetCharacter, anima);
                Close();
            });
        });
}

} // namespace yondel
