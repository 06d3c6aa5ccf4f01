/*
 * Shows what a synthesis will use up before it runs and what it gave afterwards. The confirm
 * window draws an icon for each material and keeps the caller's callback, which runs only from
 * OnClickConfirm, after an extra question if a part is reinforced. Both the window and the result
 * cell draw through ShowSynthesisItem, so part levels look the same in them.
 */
#include "items/smithing/synthesis/synthesis_dialogs.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/database_asset.h"
#include "masterdata/lookup.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

// Level 1 doesn't count as reinforced, level 2 does. Items without part data don't count either.
bool IsReinforced(const IYondelItemData& item) { return OrEmpty(item.As<YondelPartsData>()).level > 1; }

} // namespace

void ShowSynthesisItem(UIItemDataIcon& icon, const IYondelItemData& item)
{
    if (!item) return icon.Clear();
    const auto part = item.As<YondelPartsData>();
    icon.Show(item, {.level = part ? std::optional<std::uint32_t>(part->level) : std::nullopt});
}

UICommonSynthesisConfirmWindow::UICommonSynthesisConfirmWindow() = default;

void UICommonSynthesisConfirmWindow::Setup(
    const std::vector<IYondelItemData>& materials, std::function<void()> onClickConfirmAction)
{
    icons.Fill(table, iconPrefab, materials, [](UIItemDataIcon& icon, const IYondelItemData& item) {
        ShowSynthesisItem(icon, item);
        icon.ShowWarningObject(IsReinforced(item));
    });
    isExistReinforcedItem = std::ranges::any_of(materials, IsReinforced);
    NotifyOnClickConfirm = std::move(onClickConfirmAction);
}

void UICommonSynthesisConfirmWindow::OnClickConfirm()
{
    // The answer to the question can come after this window has closed, so the action is tied to
    // the window still being open.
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
    UIUtility::SetLabelText(itemNameLabel, std::string(item.Name));
    ShowSynthesisItem(*icon, item);
}

} // namespace yondel
