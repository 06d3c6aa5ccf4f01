/*
 * Prices missing materials in stones and starts the upgrade once the player agrees to pay. SetUp
 * builds one row for each shortage and adds up the costs in neededStones, which the later checks
 * compare with the stones owned. OnClickConfirm checks the stones, asks, checks again and then
 * calls PlayEvolution.
 */
#include "shop/item_use/ui_evolve_use_stone_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/stones.h"
#include "masterdata/helpers/item_table_helper.h"
#include "shop/ui_purchase_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

void UIEvolveUseStoneWindow::OnAppear()
{
    HideWhileOpen({{WindowIndex::GameMenu, GameMenuTemporarilyHideInfo::CloseCurrencyMenuDisplayStatus}});
}

void UIEvolveUseStoneWindow::SetUp(std::vector<ShortageItemData> shortageItemDataList,
    std::uint32_t shortageCrystalCount, std::function<void()> playEvolution)
{
    PlayEvolution = std::move(playEvolution);
    // Missing crystals become one more entry in the list, so a row prices them like the materials.
    if (shortageCrystalCount != 0)
        shortageItemDataList.push_back({StackedItemTableHelper::GetCrystalData(), shortageCrystalCount});
    // Cleared first because the row callback adds to it; otherwise a second SetUp would count the
    // old costs too.
    neededStones = 0;
    rows.Fill(shortageItemGrid, shortageItem, shortageItemDataList, [this](UIShortageItem& row, const auto& shortage) {
        row.SetUp(shortage.YondelItemData, shortage.ShortageCount);
        neededStones += row.StoneCost;
    });
    needStoneCountLabel->SetText(std::to_string(neededStones));
    possessionStoneCountLabel->SetText(std::to_string(ItemInventoryModel::Get().GetStoneCount()));
}

bool UIEvolveUseStoneWindow::IsStoneEnough() const { return ItemInventoryModel::Get().GetStoneCount() >= neededStones; }

bool UIEvolveUseStoneWindow::EnsureStonesOrLeave()
{
    return EnsureStones(neededStones, WhileAlive(WhileOpen(), [this] { Close(); }));
}

void UIEvolveUseStoneWindow::OnClickConfirm()
{
    if (!EnsureStonesOrLeave()) return;
    Ask("DIC_EVOLUTION_CONFIM_OK_DIALOG_FACILITY_USE_STONE", WhileAlive(WhileOpen(), [this] {
        // The number of stones may have changed while the question was open.
        if (!EnsureStonesOrLeave()) return;
        SafeInvoke(PlayEvolution);
        Close();
    }));
}

void UIEvolveUseStoneWindow::OnClickPossessionStone()
{
    UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone);
    Close();
}

} // namespace yondel
