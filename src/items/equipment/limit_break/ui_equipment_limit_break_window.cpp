/*
 * Lets the player pick an item to stake, shows the chance and price of the next limit break, and
 * sends the attempt. Setup stores the character, picks the protection item and selects a tab; the
 * tab fills the cells and sets the slot, from which level, step and price follow. A tap on a cell
 * sets the choice, and ShowChoice brings the marks and the start button into line with it. After a
 * finished attempt the window sets itself up again at the same tab, so what it shows comes from
 * the updated inventory.
 */
#include "items/equipment/limit_break/ui_equipment_limit_break_window.h"

#include "core/settings/game_settings_helper.h"
#include "items/equipment/limit_break/equipment_limit_break_model.h"
#include "items/equipment/limit_break/ui_equipment_limit_break_confirm_window.h"
#include "items/equipment/worn_equipment.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "protocol/result_name.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using LimitBreakWindow = UIEquipmentLimitBreakWindow;
using Tab = LimitBreakWindow::EquipmentTabType;
using UIUtility::SetActive;

std::uint32_t Owned(std::uint64_t itemCode) { return ItemInventoryModel::Get().GetPossessionCount(itemCode); }
// Slot 0 is main equipment; every other slot counts as sub equipment.
Tab TabOf(const EquipmentInventoryInfo& item) { return OrEmpty(item.Data()).equipSlot == 0 ? Tab::Main : Tab::Sub; }

std::string_view WarningKey(Tab tab, bool isForBeast)
{
    if (tab == Tab::Current)
        return isForBeast ? "DIC_EQUIP_LIMITBREAK_NEED_BEAST_PROTECTION_ITEM"
                          : "DIC_EQUIP_LIMITBREAK_NEED_PROTECTION_ITEM";
    return isForBeast ? "DIC_EQUIP_LIMITBREAK_BEAST_BASIC_WARNING_MESSAGE"
                      : "DIC_EQUIP_LIMITBREAK_BASIC_WARNING_MESSAGE";
}

// Success and loss are independent, so a successful attempt can still cost the item and a failed
// one can spare it.
std::string_view OutcomeKey(bool hasSucceeded, bool isLost)
{
    if (hasSucceeded)
        return isLost ? "DIC_EQUIP_LIMITBREAK_RESULT_SUCCESSED_LOST_MATERIAL"
                      : "DIC_EQUIP_LIMITBREAK_RESULT_SUCCESSED_SAVE_MATERIAL";
    return isLost ? "DIC_EQUIP_LIMITBREAK_RESULT_FAILED_LOST_MATERIAL"
                  : "DIC_EQUIP_LIMITBREAK_RESULT_FAILED_SAVE_MATERIAL";
}

} // namespace

void LimitBreakWindow::OpenFor(const Shared<CharacterInventoryInfo>& wearer, const EquipmentInventoryInfo& item)
{
    WindowManager::CreateAndOpen<&LimitBreakWindow::Setup>(wearer, TabOf(item));
}

void LimitBreakWindow::OnCreate()
{
    // The toggles stand in the order of EquipmentTabType.
    tabs.Connect(*this, {mainEquipmentToggle, subEquipmentToggle, currentEquipmentToggle},
        [this](Tab tab) { SwitchEquipCategory(tab); });
    goldCost.Connect(goldLabel, startLimitBreakButtonLabel, "DIC_EQUIP_LIMITBREAK_START_BUTTON");
}

void LimitBreakWindow::OnAppear()
{
    using Menu = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen(
        {{WindowIndex::FieldMenu, Menu::HideFieldUIElements}, {WindowIndex::FieldMenu, Menu::ForceCloseFieldMenuBar}});
}

void LimitBreakWindow::OnDisappear() { resultEffect.Clear(); }

// Takes the character by value because StartAnew passes charaInfo itself. The protection item is
// settled before the tab is selected, since the tab's warning text depends on it.
void LimitBreakWindow::Setup(Shared<CharacterInventoryInfo> characterInfo, Tab showTab)
{
    charaInfo = std::move(characterInfo);
    resultEffect.Clear();
    SetActive(confirmWindow, false);
    characterIcon->Show(charaInfo->Data());
    characterNameLabel->SetText(std::string(OrEmpty(charaInfo->Data()).name));
    ShowProtectionItem();
    tabs.Select(showTab);
}

void LimitBreakWindow::ShowProtectionItem()
{
    // Each setup turns protection off again, so the player has to opt in for every attempt.
    isUseProtectionItem = false;
    // The beast item is used only for a monster and only while one is held. A monster with 0 beast
    // items and 2 ordinary ones gets the ordinary item, with a count of 2.
    isUsingBeastProtectionItem = charaInfo->IsMonster() && Owned(GameSettingsHelper::BeastProtectionItemCode) != 0;
    useProtectionItemCode = isUsingBeastProtectionItem ? std::uint64_t{GameSettingsHelper::BeastProtectionItemCode}
                                                       : std::uint64_t{GameSettingsHelper::ProtectionItemCode};
    const std::uint32_t count = Owned(useProtectionItemCode);
    protectionItemIcon->Show(
        StackedItemTableHelper::GetStackItem(useProtectionItemCode, true), {.possessionCount = count});
    protectionItemCellButton->SetEnabled(count != 0);
    SetTextKey(protectionItemLabel, isUsingBeastProtectionItem
                                        ? "DIC_EQUIP_LIMITBREAK_BEAST_PROTECTION_ITEM_DESCRIPTION"
                                        : "DIC_EQUIP_LIMITBREAK_PROTECTION_ITEM_DESCRIPTION");
}

void LimitBreakWindow::SwitchEquipCategory(Tab tab)
{
    // Without a character there is nothing to list, so a tab change before Setup has no effect.
    if (!charaInfo) return;
    // The old choice must go before the slot changes, because ShowChoice expects a next step for
    // any chosen item.
    selectedCostEquipmentItem = {};
    equipMaterialTable->columns = tab == Tab::Current ? 1 : 3;
    cells.Fill(equipMaterialTable, equipMaterialIcon, CostItemsOf(tab),
        [this, tab](UIEquipmentLimitBreakMaterialCell& cell, const Equipment& item) {
            cell.Setup(*item, tab != Tab::Current, [this, item] { OnClickEquipMaterialCell(item); });
        });
    SetTextKey(warningMessageLabel, WarningKey(tab, isUsingBeastProtectionItem));
    // Main and Sub have the values 0 and 1, which serve as slot numbers. The tab of worn items
    // keeps the slot shown last until a cell is tapped.
    UpdateSelectedSlot(tab == Tab::Current ? shownSlot : static_cast<std::uint8_t>(tab));
    ShowChoice();
}

std::vector<LimitBreakWindow::Equipment> LimitBreakWindow::CostItemsOf(Tab tab) const
{
    auto items = EquipmentLimitBreakModel::GetCharacterEquipmentList(OrEmpty(charaInfo->Data()));
    // The tab of worn items keeps what the character wears, whatever its slot; the other tabs keep
    // the items of their own kind, including those with a count of 0.
    std::erase_if(items, [&](const Equipment& item) {
        return tab == Tab::Current ? std::ranges::count(charaInfo->EquipmentIds, item->ItemCode) == 0
                                   : TabOf(*item) != tab;
    });
    // Main equipment comes first, then lower rarity: a main item of rarity 3 stands before a sub
    // item of rarity 1.
    std::ranges::stable_sort(
        items, {}, [](const Equipment& item) { return std::pair(TabOf(*item), item->Data()->rarity); });
    return items;
}

void LimitBreakWindow::UpdateSelectedSlot(std::uint8_t slot)
{
    shownSlot = slot;
    SetTextKey(limitBreakLevelTitleLabel,
        slot == 0 ? "DIC_EQUIP_LIMITBREAK_DETAIL_LEVEL_MAIN_EQUIP" : "DIC_EQUIP_LIMITBREAK_DETAIL_LEVEL_SUB_EQUIP");
    SetTextKey(awakeningLevelTitleLabel, slot == 0 ? "DIC_EQUIP_LIMITBREAK_DETAIL_AWAKENING_LEVEL_MAIN_EQUIP"
                                                   : "DIC_EQUIP_LIMITBREAK_DETAIL_AWAKENING_LEVEL_SUB_EQUIP");
    const auto worn = WornEquipmentInOrder(*charaInfo);
    const bool wearsAny = slot < worn.size();
    // NextStep reads both shownSlot and this level, so they must be set before the panels and the
    // price are updated.
    limitBreakLevel = wearsAny ? charaInfo->Equipments[slot].limitbreakcount : 0;
    SetActive(nonMaxLevelVisibleObjectsRoot, bool(NextStep()));
    // The maximum panel also needs a worn item, so that an empty slot isn't shown as fully
    // improved.
    SetActive(maxLevelVisibleObjectsRoot, wearsAny && !NextStep());
    ShowPrice();
    if (!NextStep()) return;

    pervLevelLabel->SetText(std::to_string(limitBreakLevel));
    nextLevelLabel->SetText(std::to_string(limitBreakLevel + 1));
    // One step raises the limit by 1 and leaves the current value alone: 4 of 5 becomes 4 of 6.
    const std::uint64_t awake = worn[slot]->CurrentAwakeningValue(), limit = worn[slot]->MaxAwakeningValue();
    SetTextKey(curAwakeningLevelLabel, "DIC_CMN_FRACTION_FORMAT2", awake, limit);
    SetTextKey(nextAwakeningLevelLabel, "DIC_CMN_FRACTION_FORMAT2", awake, limit + 1);
}

// The current level is the index of the next step. With a single row, level 0 finds steps[0] and
// level 1 finds none.
Row<EquipmentLimitBreakRateData> LimitBreakWindow::NextStep() const
{
    const auto& steps = Master().EquipmentLimitBreakRate;
    return shownSlot < charaInfo->Equipments.size() && limitBreakLevel < steps.size() ? &steps[limitBreakLevel]
                                                                                      : nullptr;
}

void LimitBreakWindow::ShowPrice()
{
    const auto step = NextStep();
    // Without a next step no campaign is looked up and the price is that of an empty row.
    const auto campaign = step ? EquipmentCampaignFor(*charaInfo, CampaignType::EquipmentLimitBreak) : nullptr;
    SetActive(campaignBand, bool(campaign));
    campaignBand->SetUp(campaign);
    // Kept from the same lookup as the price, so the request names the campaign whose price the
    // player saw.
    currentCampaignCode = OrEmpty(campaign).Code;
    const auto price = TruncateTo<std::uint32_t>(OrEmpty(step).goldCost);
    goldCost.Show(campaign ? CampaignTableHelper::GetRateAppliedValue(price, campaign->Rate) : price);
}

void LimitBreakWindow::OnClickEquipMaterialCell(const Equipment& item)
{
    // Rates start at rarity 1, so an item below that has no chance to show and can't be chosen.
    if (item->Data()->rarity < 1) return;
    // On this tab the tapped item is also the one to improve, so its slot, level and price must be
    // loaded before NextStep is asked.
    if (tabs.Current() == Tab::Current) UpdateSelectedSlot(item->Data()->equipSlot);
    selectedCostEquipmentItem = NextStep() ? item : nullptr;
    ShowChoice();
}

void LimitBreakWindow::OnClickAddProtectedItem()
{
    isUseProtectionItem = !isUseProtectionItem;
    ShowChoice();
}

void LimitBreakWindow::ShowChoice()
{
    const Equipment& chosen = selectedCostEquipmentItem;
    for (const auto& cell : cells) cell->ShowChoice(chosen && chosen->ItemCode == cell->Code(), isUseProtectionItem);
    SetActive(protectionItemCellSelectedFrame, isUseProtectionItem);
    startLimitBreakButton->SetEnabled(CanStart());

    SetActive(chanceToSuccessRoot, bool(chosen));
    if (!chosen) return;
    // Relies on a chosen item having a next step: a tap keeps no choice without one, and a tab
    // change clears the choice first.
    const auto& rates = NextStep()->rate;
    const auto place = static_cast<std::size_t>(chosen->Data()->rarity - 1);
    // Rarity 1 reads the first rate. With rates 10, 20, 30 and 40, rarity 4 gives 40 and rarity 5
    // gives 0.
    SetTextKey(chanceToSuccessLabel, "DIC_CMN_PERCENT_FORMAT1", place < rates.size() ? rates[place] : 0.0f);
}

bool LimitBreakWindow::CanStart() const
{
    if (!selectedCostEquipmentItem || (isUseProtectionItem && Owned(useProtectionItemCode) == 0)) return false;
    // A worn item can be staked only with protection, and its stock isn't asked for. Other items
    // need at least one in stock, with protection optional.
    return tabs.Current() == Tab::Current ? isUseProtectionItem : Owned(selectedCostEquipmentItem->ItemCode) != 0;
}

void LimitBreakWindow::OnClickLimitBreakStart()
{
    if (!selectedCostEquipmentItem || !request.Done() || !goldCost.EnsureGold()) return;
    // A protected attempt skips the question.
    if (isUseProtectionItem) return EquipmentLimitBreakRequest();
    confirmWindow->Open();
    confirmWindow->Setup(*selectedCostEquipmentItem, [this] { EquipmentLimitBreakRequest(); });
}

void LimitBreakWindow::EquipmentLimitBreakRequest()
{
    // Repeats the checks because the campaign, gold or stock may have changed while the question
    // was open. A second attempt can't start until the first is done.
    if (!request.Done() || campaignBand->RefusesRequest(StartAnew()) || !goldCost.EnsureGold()) return;
    if (!CanStart()) return Tell("DIC_EQUIP_LIMITBREAK_ERROR_NOT_ENOUGH_ITEM", {.then = StartAnew()});
    request = StartRoutine(LimitBreak());
}

Routine LimitBreakWindow::LimitBreak()
{
    const auto outcome = co_await EquipmentLimitBreakModel::RequestEquipmentLimitBreak(charaInfo->Serial,
        selectedCostEquipmentItem->Data()->equipSlot, selectedCostEquipmentItem->ItemCode,
        isUseProtectionItem ? useProtectionItemCode : 0, currentCampaignCode);
    // Hidden before the outcome is examined, so the question also goes away when no outcome came.
    SetActive(confirmWindow, false);
    if (!outcome) co_return;
    const bool hasSucceeded = outcome->result == enum_result_state::success;
    // An ordinary failure is a played-out attempt and gets the effect and result message; other
    // codes are refusals.
    if (!hasSucceeded && outcome->result != enum_result_state::error_equipmentlimitbreak_fail)
        co_return ShowRefusal(outcome->result);

    ItemInventoryModel::Get().Refresh();
    resultEffect.Play(hasSucceeded ? ResultEffect::Outcome::Success : ResultEffect::Outcome::Failure);
    Tell(OutcomeKey(hasSucceeded, outcome->isCostItemLost), {.then = StartAnew()});
}

void LimitBreakWindow::ShowRefusal(std::uint32_t result)
{
    switch (result) {
    case enum_result_state::error_equipmentlimitbreak_no_character:
        return Tell("DIC_EQUIP_LIMITBREAK_ERROR_NOT_ENOUGH_CHARACTER");
    case enum_result_state::error_equipmentlimitbreak_less_item:
        return Tell("DIC_EQUIP_LIMITBREAK_ERROR_NOT_ENOUGH_ITEM");
    case enum_result_state::error_equipmentlimitbreak_limitover:
        return Tell("DIC_EQUIP_LIMITBREAK_ERROR_IS_MAX_LIMITBREAK_LEVEL");
    case enum_result_state::error_equipmentlimitbreak_invalid_item:
        return Tell("DIC_EQUIP_LIMITBREAK_ERROR_NOT_EXIST_ITEM");
    }
    // Results without a case above are shown by name, or by number if they have none, and the
    // window closes after the message.
    const std::string_view name = ResultName(result);
    Tell("DIC_EQUIP_LIMITBREAK_ERROR_ANOTHER_FORMAT", {.then = WhileAlive(WhileOpen(), [this] { Close(); })},
        name.empty() ? std::to_string(result) : std::string(name));
}

std::function<void()> LimitBreakWindow::StartAnew()
{
    // The tab is read when the callback runs, so the player returns to the one that is open then.
    return WhileAlive(WhileOpen(), [this] { Setup(charaInfo, tabs.Current()); });
}

} // namespace yondel
