/*
 * Builds up a synthesis of equipment from picked materials, checks it, sends it and reacts to the
 * reply. AddMaterial derives the group from the first item. The group then decides the recipe, the
 * number of cells, the possible results and whether a catalyst replaces gold. Handlers change
 * `picks` or the result cells and then call Draw, which works out anew what is enabled. A start
 * goes through an optional loss warning and a confirmation before the request leaves. The reply
 * and the inventory update are handled separately: the first shows the outcome, the second
 * corrects the picks.
 */
#include "items/smithing/synthesis/ui_equipment_synthesis_window.h"

#include "boot/common_dialog_template.h"
#include "boot/show_inventory.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/synthesis/result_dialogs.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/smithing/synthesis/synthesis_result_choice.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Window = UIEquipmentSynthesisWindow;
using UIUtility::SetActive;

namespace {

// Only the first configured catalyst counts; an empty setting gives code 0.
std::uint64_t SpecialCurrencyCode()
{
    const auto codes = GameSettingsHelper::GetEquipmentSynthesisSpecialCurrencyArray();
    return codes.empty() ? 0 : codes.front();
}

std::vector<std::uint64_t> CodesOf(const auto& items)
{
    std::vector<std::uint64_t> codes;
    for (const auto& item : items) codes.push_back(item->ItemCode);
    return codes;
}

} // namespace

// Both icons get the same item, because the warning is about spending the very thing that is hoped
// for.
void UIEquipmentSynthesisLossConfirmWindow::Setup(const IYondelItemData& item, std::function<void()> okAction)
{
    materialIcon->Show(item);
    resutlIcon->Show(item);
    OkAction = std::move(okAction);
}

void UIEquipmentSynthesisLossConfirmWindow::OnClickOk()
{
    // Closes first, since the action opens the next confirmation.
    Close();
    SafeInvoke(OkAction);
}

void Window::OnCreate()
{
    goldCost.Connect(normalCurrencyCountLabel, synthesisButtonLabel, "DIC_INVENTORY_CELL_BUTTON_MERGE");
    for (const auto& cell : selectResultCellList) cell->OnUpdateResultCellNotify.Add<&This::Draw>(*this);
    // The stored value goes in before the listener is added, so creating the window doesn't write
    // the setting back.
    exceptHammerFromRecommendToggle->SetValue(Config::GetGameConfig().IsExceptHammerFromEquipSynthesisRecommend, false);
    exceptHammerFromRecommendToggle->onChange.Add(*this, [this] {
        Config::GetGameConfig().IsExceptHammerFromEquipSynthesisRecommend = exceptHammerFromRecommendToggle->Value();
    });
    ClearAll();
}

void Window::OnAppear()
{
    HideWhileOpen({WindowIndex::CharacterLibraryWindow});
    Hear<&This::OnRecvItemSynthesisResult>(SynthesisModel::Get().OnRecvItemSynthesisResult);
    Hear<&This::OnInventoryUpdated>(ItemInventoryModel::Get().OnInventoryUpdated);
    CloseConfirmations();
    // The inventory may have changed while the window was away, so the owned counts are renewed
    // before Draw relies on them.
    picks.Recount();
    Draw();
}

const StackedItemConvertData& Window::Recipe() const
{
    // A group without a recipe yields an empty one, so callers read its fields without a null
    // check.
    return OrEmpty(StackedItemConvertTableHelper::GetStackedItemConvertData(groupId));
}

std::optional<std::uint64_t> Window::SpecialCurrency() const
{
    return StackedItemConvertTableHelper::IsUseCatalystItem(groupId) ? std::optional(SpecialCurrencyCode())
                                                                     : std::nullopt;
}

// Unlike ClearAll, this keeps the result cells. OnInventoryUpdated needs that when the materials
// have run out but the chosen results should stay. The assignment also puts the other members of
// `picks` back to their defaults.
void Window::ClearMaterials()
{
    groupId = 0;
    picks = {.cells = std::vector<MaterialPicks::Pick>(cellDefaultNum)};
}

void Window::ClearAll()
{
    ClearMaterials();
    for (const auto& cell : selectResultCellList) cell->Clear();
}

void Window::Setup()
{
    ClearAll();
    Draw();
}

void Window::AddMaterial(const IYondelItemData& item)
{
    const std::uint64_t itsGroup = StackedItemConvertTableHelper::GetGroupId(item);
    // Makes this window the current synthesis and learns which one was current before. Picks left
    // from before another synthesis took over are dropped below.
    const auto before =
        std::exchange(SynthesisModel::Get().CurrentItemSynthesisWindow, WindowIndex::EquipmentSynthesisWindow);
    if (before != WindowIndex::EquipmentSynthesisWindow || itsGroup != groupId || !picks.HasAny()) {
        ClearAll();
        groupId = itsGroup;
        picks.need = Recipe().requiredNumber;
        // There are at least three cells, even for a smaller recipe: a need of 2 gives 3 cells, a
        // need of 5 gives 5.
        picks.cells.resize(std::max<std::size_t>(picks.need, cellDefaultNum));
        // ClearAll has just emptied the result cells, so the results last confirmed for this group
        // are put back.
        if (const auto chosen = resultItemData.find(groupId); chosen != resultItemData.end())
            for (const auto type : {Success, Failed})
                selectResultCellList[type]->Setup(ItemTableHelper::GetItem(chosen->second[type]));
    }
    // An item that is already picked, or that finds no empty cell, leaves the picks as they are.
    if (const auto empty = picks.FirstEmpty(); empty && !picks.Contains(item.Code)) picks.Put(*empty, item.Code, 1);
    SetupResultCellInfo(item.Rarity);
    // There are no hammers (items that replace equipment as a material) for the equipment of monsters.
    const auto equipment = item.As<ItemData>();
    // MaterialRecommend also reads this visibility: while the toggle is hidden, it adds no
    // hammers.
    SetActive(exceptHammerFromRecommendToggle,
        !equipment || !CharacterTableHelper::IsMonster(equipment->equipBaseCharacterCode));
    Draw();
}

// Tells both result cells which group and rarity to offer. The bools are added as 0 or 1: without
// a catalyst, materials of rarity 4 give 5 for great success and 4 otherwise, and with a catalyst
// both give 5.
void Window::SetupResultCellInfo(int materialRarity)
{
    const StackedItemConvertData& recipe = Recipe();
    const bool alwaysRises = SpecialCurrency().has_value();
    // The comparison stops the rise at the highest rarity, so 5 becomes 6 and 6 stays 6.
    selectResultCellList[Success]->SetOutcome(
        {recipe.outGroupId, materialRarity + (materialRarity < maxMaterialItemLevel), recipe.greatSuccessRate,
            recipe.greatSuccessResultRandomFlag});
    selectResultCellList[Failed]->SetOutcome({alwaysRises ? recipe.outGroupId : groupId, materialRarity + alwaysRises,
        recipe.successRate, recipe.successResultRandomFlag});
}

void Window::Draw()
{
    const bool hasAny = picks.HasAny();
    SynthesisModel::Get().IsFirstMaterialCellSelecting.Set(WhileOpen(), !hasAny);
    // Before the first pick the group is unknown and so is the number of cells, so one cell is
    // drawn to start from.
    DrawMaterials(hasAny ? picks.cells.size() : 1);
    DrawSpecialCurrency();
    // Enough materials don't suffice: a result cell that still waits for a choice also blocks the
    // start. The cells call Draw on a change, which keeps this up to date.
    const bool isReady = picks.IsEnough() && std::ranges::none_of(selectResultCellList,
                                                 [](const auto& cell) { return cell->NeedsChoice(); });
    synthesisButton->SetEnabled(isReady);
    recommendMaterialButton->SetEnabled(hasAny);
    recommendResultButton->SetEnabled(hasAny);
    SetActive(normalCurrencyInfoRoot, !SpecialCurrency());
    goldCost.Show(Recipe().price, isReady);
}

// The catalyst is drawn even if the recipe doesn't use it, but masked and with its own message.
// That case is tested first, so a player who owns none isn't warned about a shortage that doesn't
// matter.
void Window::DrawSpecialCurrency()
{
    const IYondelItemData item = ItemTableHelper::GetStackItem(SpecialCurrencyCode());
    const std::uint32_t owned = item ? ItemInventoryModel::Get().GetPossessionCount(item.Code) : 0;
    ShowSynthesisItem(*specialCurrencyIcon, item);
    specialCurrencyNameLabel->SetText(std::string(item.Name));
    specialCurrencyPossessionLabel->SetText(std::to_string(owned));
    SetTextKey(specialCurrencyWarningMessage,
        !SpecialCurrency() ? "DIC_EQUIPMENT_SYNTHESIS_WINDOW_SPECIAL_CURRENCY_WARNING_NOT_USE_FORMAT"
        : owned == 0       ? "DIC_EQUIPMENT_SYNTHESIS_WINDOW_SPECIAL_CURRENCY_WARNING_NOT_ENOUGH_FORMAT"
                           : "DIC_EQUIPMENT_SYNTHESIS_WINDOW_SPECIAL_CURRENCY_WARNING_FORMAT",
        item.Name);
    SetActive(specialCurrencyIconMask, !SpecialCurrency() || owned == 0);
}

void Window::OnTouchMaterialIcon(std::size_t cell)
{
    // An empty cell leads to the inventory, a filled one is emptied. at() checks the index for the
    // plain access that follows.
    if (picks.cells.at(cell).code == 0) return PickInInventory();
    picks.cells[cell] = {};
    // Without materials the group must go too, or the next pick would still be tied to it.
    if (!picks.HasAny()) ClearAll();
    if (picks.Codes().size() == 1) picks.CloseGaps();
    Draw();
}

void Window::PickInInventory()
{
    using Tab = InventoryTabs::InventoryTabType;
    // AddMaterial compares this value when the player comes back with an item; any other value
    // would make it throw away the present picks.
    SynthesisModel::Get().CurrentItemSynthesisWindow = WindowIndex::EquipmentSynthesisWindow;
    // Runs once the inventory is open. With picks, the inventory is limited to their group and
    // told which codes are taken. Without picks, any synthesis mode still running is ended first
    // and the equipment tabs are offered.
    const auto startPicking = [this](UIInventoryWindowBase& inventory) {
        SynthesisModel& model = SynthesisModel::Get();
        if (picks.HasAny()) return model.StartInventorySynthesisMode(inventory, groupId, picks.Codes());
        model.EndInventorySynthesisMode();
        model.IsFirstMaterialCellSelecting.Set(inventory, true);
        model.EquipmentsRarityGroupId = ItemTableHelper::GetEquipmentsGroupID();
        inventory.ShowOnlySpecifiedTab(SynthesisModel::GetSynthesisEquipmentInventoryTabs());
        inventory.ShowInventoryByTab(Tab::Equipment);
    };
    Close();
    ShowInventory({.category = InventoryTabs::InventoryWindowCategory::Others,
        .type = Tab::Equipment,
        .onInventoryOpen = WhileAlive(*this, startPicking),
        .resetAllTab = !picks.HasAny()});
}

void Window::OnClickRecommendMaterial()
{
    MaterialRecommend();
    Draw();
}

// Fills the need in a fixed order: present picks, hammers if allowed, then equipment of the group.
// It needs at least one pick, because the group comes from there.
void Window::MaterialRecommend()
{
    if (!picks.HasAny()) return;
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // Replaces each cell that contributes no units with an empty one, which makes room for the
    // codes added below.
    std::ranges::replace(picks.cells, 0u, MaterialPicks::Pick(), &MaterialPicks::Pick::used);
    if (exceptHammerFromRecommendToggle->object.ActiveSelf() && !exceptHammerFromRecommendToggle->Value())
        picks.AddMostOwned(CodesOf(inventory.GetStackItemInventoryInfoListByGroupId(groupId)), true);
    // Uses more of what is already in the cells before other equipment is brought in.
    for (std::size_t cell = 0; cell < picks.cells.size(); ++cell) picks.Use(cell, picks.need);
    picks.AddMostOwned(CodesOf(inventory.GetEquipItemInventoryInfoListByGroupId(groupId)), true);
    if (!picks.HasAny()) ClearAll();
}

void Window::OnClickRecommendResult()
{
    for (const auto& cell : selectResultCellList) cell->Recommend();
    Draw();
}

void Window::OnClickStartSynthesis()
{
    if (!goldCost.EnsureGold()) return;
    // The warning looks at the great success alone. Without a chosen result, or if it isn't among
    // the materials, the confirmation follows directly.
    const IYondelItemData& hoped = selectResultCellList[Success]->ItemData();
    if (!hoped || !picks.Contains(hoped.Code)) return StartSynthesis();
    synthesisLossConfirmWindow->Open();
    synthesisLossConfirmWindow->Setup(hoped, [this] { StartSynthesis(); });
}

void Window::StartSynthesis()
{
    // The confirmation shows single units, so counts are spread out: two of A and one of B become
    // A, A, B.
    std::vector<IYondelItemData> units;
    for (const auto& [code, count] : picks.Used())
        units.insert(units.end(), count, ItemTableHelper::GetItemData(code, true));
    synthesisConfirmWindow->Open();
    // The materials are captured as shown, so exactly these are sent even if the picks change
    // meanwhile. Ownership and gold are checked again, because time passes before the player
    // confirms.
    synthesisConfirmWindow->Setup(units, [this, shown = picks.Used()] {
        if (!OwnsAll(shown)) return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
        if (!goldCost.EnsureGold()) return;
        // The window may have moved on to another group when the reply arrives, so the reply
        // handler uses this copy.
        sentGroupId = groupId;
        // The order must match ResultCellType, whose values index this array here and in
        // AddMaterial.
        const auto& chosen = resultItemData[groupId] = {
            selectResultCellList[Success]->ItemData().Code, selectResultCellList[Failed]->ItemData().Code};
        SynthesisModel::Get().SendRequestEquipSynthesis(
            groupId, chosen[Success], chosen[Failed], shown, SpecialCurrency());
    });
}

bool Window::CloseConfirmations()
{
    // Read before the windows are hidden, since hiding them changes the answer.
    const bool wasOpen = synthesisConfirmWindow->IsOpen() || synthesisLossConfirmWindow->IsOpen();
    SetActive(synthesisConfirmWindow, false);
    SetActive(synthesisLossConfirmWindow, false);
    return wasOpen;
}

void Window::OnRecvItemSynthesisResult(const std::vector<synthesis_result_struct>& results)
{
    using namespace enum_result_state;
    // A reply without any result is treated like error_injustice_param.
    const std::uint32_t result = results.empty() ? error_injustice_param : results.front().result;
    std::vector<IYondelItemData> products;
    if (!results.empty())
        for (const stack_item_struct& product : results.front().product_items)
            products.push_back(ItemTableHelper::GetItemData(product.itemcode, true));
    // Drops products that the item tables don't know; they convert to false.
    std::erase_if(products, std::logical_not());

    // A chosen item of the highest rarity is removed after a success, so that the player doesn't make it twice by
    // mistake.
    if (result == success && std::ranges::count(products, maxMaterialItemLevel, &IYondelItemData::Rarity) != 0) {
        resultItemData.erase(sentGroupId);
        for (const auto& cell : selectResultCellList) cell->Setup({});
        Draw();
    }
    if (result == error_injustice_param) return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    // error_product_fail is an outcome, not a refusal, so it goes on to the result dialog.
    if (result != success && result != error_product_fail) return CommonDialogTemplate::TellRefusal(result);
    WindowManager::CreateAndOpen<&UIEquipmentSynthesisResultDialog::Setup>(result == success, products);
}

void Window::OnInventoryUpdated()
{
    using Pick = MaterialPicks::Pick;
    // Both copies must be taken before Recount, which renews the owned counts that are compared
    // below.
    const std::vector<Pick> before = picks.cells;
    const MaterialPicks::Items chosen = picks.Used();
    picks.Recount();
    // If materials were used up, the next synthesis starts with what is left. Otherwise the player's choice stays, also
    // while a question about materials that the player still has is open.
    const bool isSpent = !std::ranges::equal(picks.cells, before, std::greater_equal(), &Pick::owned, &Pick::owned);
    const bool isAsking = synthesisConfirmWindow->IsOpen() || synthesisLossConfirmWindow->IsOpen();
    // Owned counts of 3 and 2 that become 3 and 1 mean spent materials; 4 and 2 don't. An open
    // question survives as long as its materials are still there.
    if (!isSpent || (isAsking && OwnsAll(chosen))) return Draw();
    CloseConfirmations();
    std::ranges::replace(picks.cells, 0u, MaterialPicks::Pick(), &MaterialPicks::Pick::owned);
    picks.CloseGaps();
    // Each remaining pick falls back to one unit, so that MaterialRecommend keeps its cell and
    // raises the number from there.
    for (MaterialPicks::Pick& pick : picks.cells) pick.used = std::min(pick.owned, 1u);
    if (picks.HasAny())
        MaterialRecommend();
    else
        ClearMaterials();
    Draw();
}

void Window::OnClickClose()
{
    // While a question is open, the first click only takes that back; the next one leaves the
    // window.
    if (CloseConfirmations()) return;
    ClearAll();
    Close();
    SynthesisModel::Get().EndInventorySynthesisMode();
}

} // namespace yondel
