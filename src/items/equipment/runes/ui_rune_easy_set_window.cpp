/*
 * Fills the available slots of an equipment board with runes in one go. The window lists the runes
 * and gold for all available slots; the positive button then compares these with the slots the
 * player can afford. If both are the same the runes are set at once, if some must be left out a
 * dialog asks first, and if none is affordable a message says what is missing. The work itself is
 * handed to UIEquipmentBoard, and each action first checks that the campaign hasn't ended.
 */
#include "items/equipment/runes/ui_rune_easy_set_window.h"

#include "core/settings/game_config.h"
#include "items/equipment/board/ui_equipment_board.h"
#include "items/equipment/runes/rune_price.h"
#include "items/icons/ui_item_count_list.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory/requirement_records.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// Returns a reference into the game config, so the toggle's assignment changes the setting itself
// and the next window starts with it.
auto& ExclusionSpecialRune() { return Config::GetGameConfig().EasySetExclusionSpecialRune; }

/// The runes of special slots come first; the others are sorted by their effects.
std::vector<ItemCountData> SlotInfoToItemCountData(BoardSlots slots)
{
    // The effect type is negated to put higher types first: 2 and 1 become -2 and -1. Code and
    // value then sort in ascending order. The slots are a copy, so the caller's order is
    // untouched.
    std::ranges::stable_sort(slots, {}, [](const EquipmentBoardSlotInfo& slot) {
        const EquipmentBoardEffectData& effect = *slot.equipmentBoardEffectData;
        return std::tuple(-static_cast<int>(effect.effectType), effect.effectCode, effect.effectValue);
    });
    return MaterialsOf(slots);
}

/// The slots at the ends of the paths. The server itself opens the slots on the way to them.
std::vector<std::uint32_t> EndsOfPaths(const BoardSlots& slots)
{
    // A slot is an end if no other slot in the list hangs from it. If 2 hangs from 1, and 3 and 4
    // hang from 2, the result is 3 and 4.
    std::vector<std::uint32_t> ends;
    for (const EquipmentBoardSlotInfo& slot : slots)
        if (std::ranges::none_of(slots, [&](const auto& other) { return other.HangsFrom(slot.slotCode); }))
            ends.push_back(slot.slotCode);
    return ends;
}

std::string_view GetEasySetNotExecuteStrKey(bool targetNone, bool enoughGold, bool enoughItem)
{
    if (targetNone) return "DIC_EQUIP_RUNE_EASY_SET_TARGET_NOT_EXIST";
    // Equal flags mean that gold and runes are both missing, or that neither is; both cases get
    // the general message.
    if (enoughGold == enoughItem) return "DIC_EQUIP_RUNE_EASY_SET_MATERIAL_NOT_ENOUGH";
    return enoughGold ? "DIC_EQUIP_RUNE_EASY_SET_RUNE_NOT_ENOUGH" : "DIC_EQUIP_RUNE_EASY_SET_GOLD_NOT_ENOUGH";
}

} // namespace

void UIRuneEasySetWindow::OnAppear() { exclusionSpecialRuneToggle->SetValue(ExclusionSpecialRune(), false); }

void UIRuneEasySetWindow::Setup(
    Ref<UIEquipmentBoard> window, Shared<EquipmentBoardInfo> board, Row<CampaignData> campaign)
{
    equipmentBoard = window;
    boardInfo = std::move(board);
    campaignData = campaign;
    UIUtility::SetActive(campaignBand, bool(campaign));
    campaignBand->SetUp(campaign);
    UpdateView();
}

void UIRuneEasySetWindow::UpdateView()
{
    // Lists what all available slots need, including those the player can't afford.
    const BoardSlots slots = AvailableSlots(false);
    itemCountList->Setup(SlotInfoToItemCountData(slots),
        [](const ItemCountData& rune) { UIMaterialLibraryDetailWindow::OpenByStackItemId(rune.code, true, true); });
    priceLabel->SetText(std::to_string(GoldFor(slots)));
}

BoardSlots UIRuneEasySetWindow::AvailableSlots(bool onlyAffordable) const
{
    if (!boardInfo) return {};
    return boardInfo->GetAvailableSlot(ExclusionSpecialRune(), onlyAffordable, RunePriceRate(campaignData));
}

std::uint64_t UIRuneEasySetWindow::GoldFor(const BoardSlots& slots) const
{
    // A total price of 1000 at a campaign rate of 80 gives 800; without a campaign the rate is 100
    // and the price stays.
    return CampaignTableHelper::GetRateAppliedValue(PriceOf(slots), RunePriceRate(campaignData));
}

bool UIRuneEasySetWindow::HasCampaignEnded()
{
    // When this returns true the window has been closed, so callers must stop at once.
    if (!campaignBand->RefusesRequest()) return false;
    Close();
    return true;
}

void UIRuneEasySetWindow::OnClickExclusionSpecialRuneToggle()
{
    if (HasCampaignEnded()) return;
    ExclusionSpecialRune() = exclusionSpecialRuneToggle->Value();
    UpdateView();
}

void UIRuneEasySetWindow::OnClickPositiveButton()
{
    if (HasCampaignEnded()) return;
    const BoardSlots all = AvailableSlots(false), affordable = AvailableSlots(true);
    if (affordable.empty()) return ExplainRefusal(all);
    const auto runes = SlotInfoToItemCountData(affordable);
    // Same gold and same runes mean that nothing is left out, so there is nothing to ask. Both
    // lists come from the same sort, which lets them be compared item by item.
    if (GoldFor(affordable) == GoldFor(all) &&
        std::ranges::equal(runes, SlotInfoToItemCountData(all), ItemCountDataParameterComparer()))
        return SetRunes(affordable);
    // The campaign may end while the question is open, so it is checked again. The slots are
    // captured by value, and nothing happens if this window has closed.
    const std::function<void()> onOk = WhileAlive(WhileOpen(), [this, affordable] {
        if (!HasCampaignEnded()) SetRunes(affordable);
    });
    WindowManager::CreateAndOpen<&UIRuneEasySetConfirmDialog::Setup>(runes, GoldFor(affordable), onOk);
}

void UIRuneEasySetWindow::SetRunes(const BoardSlots& slots)
{
    // The board may be gone by now; the window closes all the same.
    if (equipmentBoard) equipmentBoard->StartAutoEquipment(EndsOfPaths(slots));
    Close();
}

// If only runes are missing, the window stays open, so that the player can try again with or without special runes.
void UIRuneEasySetWindow::ExplainRefusal(const BoardSlots& wanted)
{
    const auto& inventory = ItemInventoryModel::Get();
    // With 500 gold against a price of 800 the window closes after the message; with 1000 gold it
    // stays open.
    const bool enoughGold = inventory.GetGoldAmount() >= GoldFor(wanted), closes = wanted.empty() || !enoughGold;
    Tell(GetEasySetNotExecuteStrKey(wanted.empty(), enoughGold, inventory.HasEnoughItem(MaterialsOf(wanted))),
        {.then = WhileAlive(WhileOpen(), [this, closes] {
            if (closes) Close();
        })});
}

void UIRuneEasySetConfirmDialog::Setup(
    const std::vector<ItemCountData>& requireItems, std::uint64_t requireGold, std::function<void()> onOk)
{
    itemCountList->Setup(requireItems);
    priceLabel->SetText(std::to_string(requireGold));
    okAction = std::move(onOk);
}

void UIRuneEasySetConfirmDialog::OnClickPositiveButton()
{
    // The dialog closes first, because the action goes on to close the easy set window beneath it.
    Close();
    SafeInvoke(okAction);
}

} // namespace yondel
