/*
 * Holds the shared pieces of the synthesis windows: choosing a result, confirming the materials
 * and showing one result. The choice window gathers candidates from the parts table, and
 * SetItemCell keeps marks, preview, name and button in step with the selection. The choice leaves
 * through an event, while the confirmation runs a callback given to Setup. ShowSynthesisItem draws
 * the items for all of them.
 */
#include "items/smithing/synthesis_dialogs.h"

#include "engine/log.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/smithing_models.h"
#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "yondel/parts/synthesis/synthesis_cells.h"

namespace yondel {

namespace {

// Parts start at level 1, so level 2 already counts. An item that isn't a part is read as an empty
// part and gives false.
bool IsReinforced(const IYondelItemData& item) { return OrEmpty(item.As<YondelPartsData>()).level > 1; }

// Categories without a title give null, which SetupPartsSynthesis turns into an empty label.
const char* TitleOf(YondelPartsCategory category)
{
    switch (category) {
    case YondelPartsCategory::Main:
        return "DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_MAIN";
    case YondelPartsCategory::Sub:
        return "DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_SUB";
    case YondelPartsCategory::Armor:
        return "DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_ARMOR";
    case YondelPartsCategory::Accessory:
        return "DIC_PARTS_SYNTHESIS_RESULT_SELECT_WINDOW_TITLE_ACCESSORY";
    default:
        return nullptr;
    }
}

} // namespace

void ShowSynthesisItem(UIItemDataIcon& icon, const IYondelItemData& item)
{
    if (!item) return icon.Clear();
    const auto part = item.As<YondelPartsData>();
    // Only parts have a level to show; for other items the icon gets none.
    icon.Show(item, {.level = part ? std::optional<std::uint32_t>(part->level) : std::nullopt});
}

using Choice = UICommonSynthesisSelectResultWindow;

Choice::UICommonSynthesisSelectResultWindow() = default;

void Choice::Setup(int rarity, std::uint64_t, std::optional<YondelPartsCategory> partsCategory)
{
    // Listeners of an earlier use are dropped, so a caller must add its own after Setup. The empty
    // list below also resets the earlier selection.
    OnSelectItemNotify.Clear();
    ShowItemList({});
    if (SynthesisModel::Get().CurrentItemSynthesisWindow == WindowIndex::YondelPartsSynthesisWindow)
        return SetupPartsSynthesis(rarity, partsCategory.value_or(YondelPartsCategory::None));
    NOT_BUILT_YET(); // equipment and anima
}

void Choice::SetupPartsSynthesis(int rarity, YondelPartsCategory category)
{
    UIUtility::SetLabelText(partsTitleLabel, TitleOf(category) ? TextOf(TitleOf(category)) : "");
    std::vector<IYondelItemData> candidates;
    // Candidates match the rarity exactly and are at level 1, so a part that is listed at several
    // levels appears once, unreinforced. Parts flagged NoResult can't be made.
    for (const auto& [code, part] : Master().YondelPartsTable) {
        if (part.level == 1 && part.OptionFlag() != YondelPartsData::OptionFlagType::NoResult &&
            std::cmp_equal(part.rarity, rarity) && part.partsCategory() == category)
            candidates.emplace_back(part);
    }
    ShowItemList(candidates);
}

void Choice::ShowItemList(const std::vector<IYondelItemData>& items)
{
    itemCells.Fill(itemTable, ItemCell, items, [this](auto& cell, const IYondelItemData& item) {
        cell.Setup(item);
        // SetOnly replaces the listener, so a cell that is filled again doesn't report a tap
        // twice.
        cell.OnClickCellEvent.SetOnly(*this, [this](const IYondelItemData& tapped) { SetItemCell(tapped); });
    });
    UIUtility::SetActive(NoExistCharacterDescriptionRoot, items.empty());
    // The first item is selected from the start. An empty list selects an empty item, which clears
    // the preview and disables the button.
    SetItemCell(items.empty() ? IYondelItemData() : items.front());
}

// Selection changes go through here, both from a tap and from a new list; setting selectedItemData
// elsewhere would leave the marks and the button behind.
void Choice::SetItemCell(const IYondelItemData& item)
{
    selectedItemData = item;
    for (const auto& cell : itemCells) cell->MarkIfItShows(item);
    ShowSynthesisItem(*partsIcon, item);
    UIUtility::SetLabelText(partsCellNameLabel, std::string(item.Name));
    UIUtility::EnableButton(selectPartsButton, bool(item));
}

void Choice::OnClickSelectParts()
{
    // Listeners get the choice while the window is still open.
    OnSelectItemNotify(selectedItemData);
    Close();
}

void Choice::OnClickShowDetailParts()
{
    // The icon's own click opens the details, so an empty selection must not reach it.
    if (selectedItemData) partsIcon->OnClick();
}

UICommonSynthesisConfirmWindow::UICommonSynthesisConfirmWindow() = default;

void UICommonSynthesisConfirmWindow::Setup(
    const std::vector<IYondelItemData>& materials, std::function<void()> onClickConfirmAction)
{
    icons.Fill(table, iconPrefab, materials, [](UIItemDataIcon& icon, const IYondelItemData& item) {
        ShowSynthesisItem(icon, item);
        // Marks the single materials, while the flag below remembers whether a second question is
        // needed.
        icon.ShowWarningObject(IsReinforced(item));
    });
    isExistReinforcedItem = std::ranges::any_of(materials, IsReinforced);
    NotifyOnClickConfirm = std::move(onClickConfirmAction);
}

void UICommonSynthesisConfirmWindow::OnClickConfirm()
{
    // One action serves both paths. It closes the window before the callback runs, and an answer
    // that comes after the window has closed does nothing.
    auto confirm = WhileAlive(WhileOpen(), [this] {
        Close();
        SafeInvoke(NotifyOnClickConfirm);
    });
    if (isExistReinforcedItem)
        Ask("DIC_PARTS_SYNTHESIS_WARNING_REINFORCEMENT", confirm);
    else
        confirm();
}

UICommonSynthesisResultCell::UICommonSynthesisResultCell() = default;

void UICommonSynthesisResultCell::Setup(const IYondelItemData& item)
{
    // An empty item is allowed here: ShowSynthesisItem then clears the icon.
    UIUtility::SetLabelText(itemNameLabel, std::string(item.Name));
    ShowSynthesisItem(*icon, item);
}

} // namespace yondel
