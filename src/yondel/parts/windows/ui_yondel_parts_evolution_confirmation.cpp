/*
 * Shows what an upgrade changes and costs, and sends the request once the player agrees. Set loads
 * the rows before and after, Show fills the sheet, and ShowCost works out the price, the shortages
 * and CanEvolution. A tap on the confirm button leads through OnClickEvolution to a question or
 * the stone window, and from there to Send, which recalculates everything before it sends.
 * OnAnswer then closes the window or refreshes it. Serial, ItemCode and IsEquip are enough to
 * rebuild the whole display, which is how Refresh works.
 */
#include "yondel/parts/windows/ui_yondel_parts_evolution_confirmation.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "protocol/items.h"
#include "shop/item_use/ui_evolve_use_stone_window.h"
#include "social/friends/helpers.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/facility_work.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"

namespace yondel {

using CostCell = UIYondelPartsEvolutionItemCount;
using Confirmation = UIYondelPartsEvolutionConfirmation;

CostCell::UIYondelPartsEvolutionItemCount() = default;

void CostCell::Set(const Cost& cost)
{
    // Level 0 marks a cost that isn't a part, because only the part callback in ShowCost fills in
    // a level.
    const bool isPart = cost.level != 0;
    itemIcon->SetSerial(cost.serial);
    itemIcon->ShowLockIcon(cost.isLock);
    itemIcon->Show(cost.item, {.level = isPart ? std::optional(cost.level) : std::nullopt});
    // Tapping a material raises the event, which the confirmation window answers by closing
    // itself. Tapping a part doesn't raise it.
    itemIcon->OnOpenDetailWindowAction.SetOnly(*this, [this, isPart] {
        if (!isPart) OnOpenItemDetailWindow();
    });
    ShowOwnedCount(ownedCountLabel, cost.owned, cost.needed, neededCountLabel->Color());
    SetTextKey(neededCountLabel, "DIC_CMN_MAX_FORMAT", cost.needed);
}

Confirmation::UIYondelPartsEvolutionConfirmation() = default;

void Confirmation::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    // A material that becomes a favourite may no longer be consumed, so CanEvolution has to be
    // worked out again.
    Hear<&This::Refresh>(ItemInventoryModel::Get().OnUpdateYondelPartsFavorite);
    Hear<&This::OnAnswer>();
}

bool Confirmation::IsFacility() const
{
    return DataUtility::ToCodeToken(ItemCode) == enum_item_code_token::yondel_facilities;
}

UIButton* Confirmation::GetConfirmButton() const { return confirmButton.Get(); }
void Confirmation::OnClickHelp() { UIYondelPartsInfo::OpenHelpPage(WebViewHelpPage); }

void Confirmation::Set(std::uint32_t serial, std::uint64_t itemCode, bool isEquip)
{
    // These fields come first because IsFacility, Show and ShowCost read them.
    Serial = serial;
    ItemCode = itemCode;
    IsEquip = isEquip;
    if (IsFacility()) {
        const YondelFacilityData& before = OrEmpty(YondelFacilityTableHelper::GetItem(itemCode));
        const YondelFacilityData& after = OrEmpty(YondelFacilityTableHelper::GetItem(before.evolutionCode));
        Show(before, after, Compared(EffectStats(before, before), EffectStats(before, after)));
        // Facility campaigns are looked up by effect type, part campaigns by category.
        ShowCost(
            before.evolutionCostCode, CampaignModel::Get().GetNowData(CampaignType::YondelFacility, before.effectType));
    } else if (DataUtility::ToCodeToken(itemCode) == enum_item_code_token::yondel_parts) {
        const YondelPartsData& before = OrEmpty(YondelPartsTableHelper::GetItem(itemCode));
        const YondelPartsData& after = OrEmpty(YondelPartsTableHelper::GetItem(before.evolutionCode));
        Show(before, after, Compared(FightingStats(before), FightingStats(after)));
        ShowCost(before.evolutionCostCode, CampaignModel::Get().GetNowData(CampaignType::YondelParts, before.category));
    }
}

template <class Data> void Confirmation::Show(const Data& before, const Data& after, const YondelStats& stats)
{
    // The name after the upgrade, kept for the notice in OnAnswer.
    ItemName = after.name;
    WebViewHelpPage = before.webViewHelpPage;
    ShowSheet(before, {}, stats, IsEquip);
    ShowLevels(before, after.maxLevel, after);
    const std::uint64_t seconds = before.evolutionTime;
    // Facilities show the waiting time even if it is zero; parts show it only if there is one.
    UIUtility::SetActive(waitingTimeRoot, IsFacility() || seconds != 0);
    // Splits the seconds into hours, minutes and seconds: 3725 gives 1, 62 % 60 = 2 and 5.
    SetTextKey(waitingTimeLabel, "DIC_EVOLUTION_CONFIM_TIME_FORMAT", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

void Confirmation::ShowCost(std::uint32_t costCode, Row<CampaignData> campaign)
{
    // Reset first, since the callback that sets them runs only if the cost includes crystals.
    // Otherwise the price and campaign of an earlier call would remain.
    NeedCrystal = campaignCode = 0;
    shortages.clear();
    std::vector<CostCell::Cost> costs;
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // The function's return value is ignored, since it doesn't take campaigns into account.
    inventory.IsCanEvolutionYondelParts(costCode, Serial,
        {.onNeedCrystal =
                [&](const EvolutionCostData& cost) {
                    // The campaign lowers only the crystal price; the counts of materials and
                    // parts are taken as they are. At a rate of 50, 100 crystals become 50.
                    NeedCrystal =
                        campaign ? CampaignTableHelper::GetRateAppliedValue(cost.count, campaign->Rate) : cost.count;
                    campaignCode = OrEmpty(campaign).Code;
                },
            .onNeedStackItem =
                [&](const EvolutionCostData& cost, const StackItem& item, std::uint32_t owned) {
                    costs.push_back({item, owned, cost.count});
                    // Records only the missing amount: 3 owned of 5 needed gives 2. Missing parts
                    // are not recorded, so the stone window isn't told about them.
                    if (owned < cost.count) shortages.push_back({item, cost.count - owned});
                },
            .onNeedYondelPart =
                [&](const EvolutionCostData& cost, const YondelPartsData& part, std::uint32_t owned,
                    std::uint32_t serial,
                    bool isLock) { costs.push_back({part, owned, cost.count, part.level, serial, isLock}); }});
    costCells.Fill(costTable, costTemplate, costs, [this](CostCell& cell, const CostCell::Cost& cost) {
        cell.Set(cost);
        cell.OnOpenItemDetailWindow.SetOnly(*this, [this] { Close(); });
    });
    UIUtility::SetActive(campaignBand, bool(campaign));
    campaignBand->SetUp(campaign);

    Crystal = inventory.GetCrystalCount();
    // A locked part counts as lacking even if enough are owned.
    const auto isLacking = [](const CostCell::Cost& cost) { return cost.owned < cost.needed || cost.isLock; };
    // Crystals are compared separately because they have no entry in costs. A cost code of 0 rules
    // out the upgrade; without that test, an empty list with a price of 0 would pass.
    CanEvolution = costCode != 0 && Crystal >= NeedCrystal && std::ranges::none_of(costs, isLacking);
    ShowCrystals();
}

void Confirmation::ShowCrystals()
{
    SetTextKey(crystalLabel,
        Crystal < NeedCrystal ? "DIC_EVOLUTION_CONFIM_NOT_ENOUGH_CRYSTAL_FORMAT"
                              : "DIC_EVOLUTION_CONFIM_SUFFICE_CRYSTAL_FORMAT",
        Crystal);
    UIUtility::SetLabelText(needCrystalLabel, std::to_string(NeedCrystal));
    // Only a facility can make up a shortage with stones. A part keeps its confirm button, and a
    // tap on it then reports the shortage.
    const bool offersStones = IsFacility() && !CanEvolution;
    UIUtility::SetActive(useStoneRoot, offersStones);
    UIUtility::SetActive(confirmButton, !offersStones);
}

const char* Confirmation::Hindrance() const
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    // A part is checked by its own serial, a facility by a check that takes no serial.
    if (IsFacility() ? inventory.IsReinforceYondelParts() : inventory.IsReinForceYondelParts(Serial))
        return "DIC_YONDEL_FACILITY_EVOLUTION_DISABLE";
    if (!IsFacility()) return nullptr;
    const auto effect = FacilityEffect(OrEmpty(YondelFacilityTableHelper::GetItem(ItemCode)).effectType);
    const auto installed = YondelFacilityInstallModel::GetInstalledFacilityList();
    // Being installed is not enough to block the upgrade: the facility must also have work at this
    // serial.
    const bool isInUse =
        std::ranges::count(installed, Serial, &yondel_facility_struct::serial) != 0 && FacilityWork::At(effect, Serial);
    return isInUse ? "DIC_YONDEL_FACILITY_EVOLUTION_DISABLE_USING" : nullptr;
}

void Confirmation::OnClickEvolution()
{
    // The campaign band can refuse the tap; it is given a refresh to run, so that the window can
    // show the current price.
    if (campaignBand->RefusesRequest(WhileAlive(WhileOpen(), [this] { Refresh(); }))) return;
    if (const char* key = Hindrance()) return Tell(key);
    // Stores the price that the player sees at the tap, because the Refresh in Send overwrites
    // NeedCrystal. The callback runs later and uses this window, hence the WhileAlive guard.
    const auto send = [this](bool useStones) {
        return WhileAlive(WhileOpen(), [this, useStones, shown = NeedCrystal] { Send(useStones, shown); });
    };
    // The stone window gets the missing crystals. The std::min keeps the unsigned subtraction from
    // wrapping: 100 needed and 60 owned gives 40, while 150 owned gives 0.
    if (CanEvolution)
        Ask(IsFacility() ? "DIC_EVOLUTION_CONFIM_OK_DIALOG_FACILITY" : "DIC_EVOLUTION_CONFIRM_OK_DIALOG_PARTS",
            send(false));
    else if (IsFacility())
        WindowManager::CreateAndOpen<&UIEvolveUseStoneWindow::SetUp>(
            shortages, NeedCrystal - std::min(NeedCrystal, Crystal), std::function<void()>(send(true)));
    else
        Tell("DIC_EVOLUTION_CONFIM_OK_DIALOG2");
}

void Confirmation::Send(bool useStones, std::uint32_t shownCrystals)
{
    // Has to come first, since the checks below rely on the current campaign, inventory and locks.
    Refresh();
    // If the player agreed to 50 and the campaign has ended, NeedCrystal is now 100 and nothing is
    // sent. The window already shows the new price for another try.
    if (NeedCrystal != shownCrystals) return Tell("DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER");
    if (const char* key = Hindrance()) return Tell(key);
    // Comes before the CanEvolution test, which would otherwise reject the very shortage that the
    // stones are meant to cover.
    if (useStones) return ItemInventoryModel::SendEvolutionUseStoneRequest(ItemCode, Serial, campaignCode);
    if (!CanEvolution) return Tell("DIC_EVOLUTION_CONFIM_OK_DIALOG2");
    ItemInventoryModel::SendCharacterEvolutionRequest(ItemCode, Serial, campaignCode);
}

void Confirmation::OnAnswer(const A2C_response_evolution& reply)
{
    // The inventory model tells the player about a refusal.
    if (reply.result != enum_result_state::success) return Refresh();
    // A part's window closes at once, without the sound or the notice below.
    if (!IsFacility()) return Close();
    SoundManager::OneShotSE(Sound::SEID::PartsEvolution);
    if (!HasHelpers()) return Close();
    // Closing waits until the notice is done, since the callback belongs to this window.
    Tell("DIC_SUPPORT_FACILITY_SEND", {.then = WhileAlive(WhileOpen(), [this] { Close(); })}, ItemName);
}

} // namespace yondel
