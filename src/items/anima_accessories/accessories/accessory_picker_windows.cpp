/*
 * Lets the player pick accessories to be used up for a base accessory. Create checks the factory
 * and opens the window, Setup collects the candidates, and ShowCandidates filters, sorts and draws
 * them. A tap goes to the derived window, which changes `materials`; then the outcome and the
 * cells are drawn again. When the inventory changes, OnAccessoriesChanged brings the base and both
 * lists up to date or closes the window.
 */
#include "items/anima_accessories/accessories/accessory_picker_windows.h"

#include "core/once_per_frame.h"
#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/anima_accessories/accessories/ui_accessory_filter_window.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Window = AccessoryMaterialWindow;

void AccessoryPickerWindow::OnAppear()
{
    sortButton->Initialize();
    Hear<&AccessoryPickerWindow::SetTableData>(sortButton->OnValueChanged);
}

void AccessoryPickerWindow::OnFilterButtonClicked()
{
    UIAccessoryFilterWindow::Create(WhileAlive(WhileOpen(), [this] { SetTableData(); }));
}

AccessoryInfos AccessoryPickerWindow::Arranged(const AccessoryInfos& candidates, const AccessoryInfos& chosen)
{
    const auto& filter = InventoryFilterModel::Get().Accessory;
    AccessoryInfos listed = InventoryFilterModel::FilterAccessoryAbility(filter, candidates);
    if (filter.IsFiltering() && !sortButton->IsSorting())
        AccessorySortModel::FilterSort(listed);
    else
        AccessorySortModel::Sort(listed, sortButton->SortKey());
    // Added after sorting, so they stand at the end. Without them the player couldn't take back a
    // choice that the filter hides.
    for (const Accessory& one : chosen)
        if (std::ranges::count(listed, one) == 0) listed.push_back(one);
    filterButton->UpdateButtonView(filter.IsFiltering());
    UIUtility::SetActive(emptySymbol, listed.empty());
    return listed;
}

AccessoryInfos AccessoryPickerWindow::AllOwned()
{
    AccessoryInfos owned;
    for (const auto& [slotId, accessory] : ItemInventoryModel::Get().AccessoryInventoryDic())
        owned.push_back(accessory);
    return owned;
}

void Window::Create(WindowIndex index, const Accessory& base, OnSetUp onSetUp)
{
    if (!AccessoryHelper::ValidateFacilityFunction(*base, true)) return;
    WindowManager::CreateAndOpen<Window>(index, [base, onSetUp](Window& window) {
        window.Setup(base);
        // Runs after Setup, so the caller finds the base set and no materials chosen.
        SafeInvoke(onSetUp, window);
    });
}

void Window::OnCreate() { goldCost.Connect(costGoldLabel, submitButtonLabel, "DIC_CMN_APPROVAL"); }

void Window::OnAppear()
{
    AccessoryPickerWindow::OnAppear();
    HideWhileOpen({WindowIndex::InventoryWindow, WindowIndex::AdvancedInventoryWindow});
    // Until Setup sets the new base, ShowCandidates and OnAccessoriesChanged do nothing.
    baseAccessory = nullptr;
    // Both events share one handler, so a change that updates some accessories and deletes others
    // redraws the list once per frame.
    const auto follow = OncePerFrame(WhileOpen(), [this] { OnAccessoriesChanged(); });
    Hear(ItemInventoryModel::Get().OnUpdateAccessoryInventoryInfo, follow);
    Hear(ItemInventoryModel::Get().OnDeleteAccessoryInventoryInfo, follow);
}

void Window::Setup(const Accessory& base)
{
    baseAccessory = base;
    materials.clear();
    MaterialCandidates = AllOwned();
    // The base can't be its own material; the serial tells it apart from others of the same kind.
    std::erase_if(MaterialCandidates,
        [&](const Accessory& one) { return one->Serial == base->Serial || one->favorite || !Takes(*one); });
    ShowCandidates(true);
}

void Window::ShowCandidates(bool fromStart)
{
    if (!baseAccessory) return;
    const auto show = [this](UIAccessorySelectCell& cell, const Accessory& candidate) {
        const auto chosen = std::ranges::find(materials, candidate);
        cell.Initialize(candidate);
        // Shows the position in the order of taps, starting at 1; cells that aren't chosen get no
        // number.
        cell.SetSelectNum(
            chosen == materials.end() ? std::nullopt : std::optional(int(chosen - materials.begin()) + 1));
        cell.OnClickAction.SetOnly(*this, [this, candidate](const InventoryEntry&) {
            OnTapCandidate(candidate);
            DrawOutcome();
            // All cells are refreshed, since one tap can renumber others: when the first of three
            // is taken out, the second changes from 2 to 1.
            itemCells.Refresh();
        });
    };
    if (fromStart)
        itemCells.Fill(tableView, materialCell, Arranged(MaterialCandidates, materials), show);
    else
        itemCells.Refill(tableView, materialCell, Arranged(MaterialCandidates, materials), show);
    infoView->Setup(baseAccessory);
    DrawOutcome();
}

void Window::OnAccessoriesChanged()
{
    // Changes during a running request are passed over, so the base and the materials stay as they
    // were when it began.
    if (!baseAccessory || !request.Done()) return;
    baseAccessory = AccessoryHelper::Current(*baseAccessory);
    if (!baseAccessory) return Close();
    for (AccessoryInfos* list : {&MaterialCandidates, &materials}) {
        // Erasing comes first: what remains is still in the inventory, so the next loop puts no
        // empty entries into the lists. Both lists then hold the same current records, which
        // ShowCandidates needs to find the chosen ones.
        std::erase_if(*list, std::not_fn(AccessoryHelper::IsSpare));
        for (Accessory& one : *list) one = AccessoryHelper::Current(*one);
    }
    ShowCandidates(false);
}

void Window::ShowCost(std::uint64_t price, bool isPossible)
{
    goldCost.Show(price, isPossible);
    submitButton->SetEnabled(isPossible);
}

bool Window::EnsurePayment(const AccessoryInfos& shown)
{
    // The accessories are checked before the gold, so the player gets one message at most from
    // here. An empty list passes on to the gold check.
    if (std::ranges::all_of(shown, AccessoryHelper::IsSpare)) return goldCost.EnsureGold();
    Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    return false;
}

} // namespace yondel
