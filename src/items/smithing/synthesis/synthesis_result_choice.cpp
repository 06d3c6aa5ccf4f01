/*
 * Holds the result that the player wants from a synthesis and draws the cell for it. A tap asks
 * OfferNow whether a choice is possible, then either removes the chosen item or opens the
 * selection window, whose answer comes back through OnSelectItem. Only that method raises
 * OnUpdateResultCellNotify; Setup, SetOutcome and Recommend store and redraw without it. The
 * equipment cell derives its offer from the current outcome and drops an item that no longer fits.
 */
#include "items/smithing/synthesis/synthesis_result_choice.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/smithing/synthesis/ui_common_synthesis_select_result_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using EquipmentCell = UIEquipmentSynthesisSelectResultCell;
using UIUtility::SetActive;

void SynthesisResultChoice::Setup(const IYondelItemData& item)
{
    itemData = item;
    UpdateUI();
}

void SynthesisResultChoice::OnSelectItem(const IYondelItemData& item)
{
    Setup(item);
    OnUpdateResultCellNotify();
}

void SynthesisResultChoice::OnClickIcon()
{
    const auto offer = OfferNow();
    if (!offer) return;
    if (itemData) return OnSelectItem({});
    // The selection window reads this in its Setup to decide what to list, so it must be set
    // before the window opens.
    SynthesisModel::Get().CurrentItemSynthesisWindow = offer->synthesis;
    WindowManager::CreateAndOpen<UICommonSynthesisSelectResultWindow>(
        WhileAlive(*this, [this, offer](UICommonSynthesisSelectResultWindow& window) {
            window.Setup(offer->rarity, offer->groupId, {});
            // Must come after Setup, which clears the listeners of this event.
            window.OnSelectItemNotify.Add<&SynthesisResultChoice::OnSelectItem>(*this);
        }));
}

void SynthesisResultChoice::Draw(
    const std::optional<std::string>& description, std::uint32_t probability, bool isDisabled)
{
    ShowSynthesisItem(*icon, itemData);
    nameLabel->SetText(std::string(itemData.Name));
    itemTypeDescription->SetText(description.value_or(""));
    SetTextKey(probabilityLabel, "DIC_CMN_PERCENT_FORMAT1", probability);
    SetActive(itemInfoRootObject, description.has_value());
    SetActive(disableFilterObject, isDisabled);
    SetActive(chooseMark, !itemData && OfferNow());
}

void EquipmentCell::SetOutcome(const Outcome& newOutcome)
{
    // Fits and OfferNow read the outcome, so it is stored first. Setup runs even if the chosen
    // item stays, because it also redraws the cell.
    outcome = newOutcome;
    const auto chosen = ItemData().As<masterdata::ItemData>();
    Setup(chosen && Fits(*chosen) && OfferNow() ? chosen : nullptr);
}

std::optional<EquipmentCell::Offer> EquipmentCell::OfferNow() const
{
    if (!IsKnown() || outcome.Probability == 0 || outcome.IsRandom) return std::nullopt;
    return Offer{WindowIndex::EquipmentSynthesisWindow, outcome.TargetRarity, outcome.GroupId};
}

void EquipmentCell::UpdateUI()
{
    // The first item found for the group speaks for all of it: equipSlot 0 gives the main text,
    // another slot the sub text.
    const bool isSub =
        OrEmpty(First(Master().ItemTable, Is(&masterdata::ItemData::groupId, outcome.GroupId))).equipSlot != 0;
    const std::string type = TextOf(isSub ? "DIC_EQUIPMENT_SYNTHESIS_WINDOW_SELECT_RESULT_SUB_FORMAT"
                                          : "DIC_EQUIPMENT_SYNTHESIS_WINDOW_SELECT_RESULT_MAIN_FORMAT",
        outcome.TargetRarity);
    Draw(IsKnown() ? std::optional(type) : std::nullopt, outcome.Probability, !IsKnown() || outcome.Probability == 0);
    SetActive(randomIconObject, outcome.IsRandom);
}

void EquipmentCell::Recommend()
{
    // A match replaces an earlier choice; if nothing fits, that choice stays.
    if (!OfferNow()) return;
    for (const auto& [code, character] : Master().CharacterTable)
        for (const auto item : ItemTableHelper::GetCharacterEquippableItems(character.baseCharacterCode))
            if (Fits(*item)) return Setup(item);
}

} // namespace yondel
