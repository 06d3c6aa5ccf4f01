/*
 * Lets the player choose a protection item and the abilities to keep, then asks for a last
 * confirmation. Choosing or removing an item starts the selection afresh, each tap on an ability
 * updates it, and both redraw the source and result lists. Submitting packs the selection into a
 * composition, which reaches the caller's callback only after the warning dialog is accepted.
 */
#include "items/anima_accessories/accessories/ui_accessory_composition_confirm_window.h"

#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_item_select_window.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Panel = UIAccessoryCompositionConfirmWindow;
using Warning = UIAccessoryCompositionWarningConfirmDialog;
using UIUtility::SetActive;

void UIAccessoryKeepAbilityCell::Setup(
    const AccessoryInventoryInfo& owner, std::size_t index, bool isKept, std::function<void()> onClick)
{
    // Limits are counted within the owner alone, not over what a character wears.
    ability->Setup(owner.Abilities.at(index), owner.UnlockedAbilities());
    SetActive(selectFrame, isKept);
    clicked = std::move(onClick);
}

void Panel::Setup(
    const Accessory& base, const Accessory& material, std::function<void(const AccessoryComposition&)> onSubmit)
{
    baseAccessory = base;
    mergeAccessoryInfo = material;
    submitted = std::move(onSubmit);
    icon->Show(base->Data(), {.level = base->Level()});
    goldLabel->SetText(std::to_string(AccessoryCompositionModel::CostGold(*base)));
    sourceAbilityCellList.Clear();
    // Comes last, since it sizes the result by the base's abilities and draws those of both
    // accessories.
    SetUseItem({});
}

void Panel::OnClickUseKeepItemButton()
{
    std::vector<IYondelItemData> items;
    // The choice of items depends on the rarity of the base, not of the material.
    for (const auto& item : ItemInventoryModel::UseingAccessoryProtectionItems(RarityOf(*baseAccessory)))
        items.emplace_back(item->Data());
    WindowManager::CreateAndOpen<UIItemSelectWindow>(WhileAlive(WhileOpen(), [this, items](UIItemSelectWindow& window) {
        window.Setup(items, TextOf("DIC_ACCESSORIES_PROTECT_CAUTION_MESSAGE"));
        Hear<&This::SetUseItem>(window.OnSelectItemNotify);
    }));
}

void Panel::SetUseItem(const IYondelItemData& item)
{
    useItemData = item.As<StackItem>();
    keepAbilityList.clear();
    // The result has as many places as the base has abilities, all empty at first. Earlier choices
    // are dropped because another item may allow a different number.
    resultAbilities.assign(baseAccessory->Abilities.size(), std::nullopt);
    if (useItemData) {
        useItemIcon->Show(item);
        useItemNameLabel->SetText(std::string(item.Name));
        SetTextKey(descriptionLabel, "DIC_ACCESSORIES_KEEP_LABEL", KeepLimit());
    } else {
        useItemIcon->Clear();
        SetTextKey(useItemNameLabel, "DIC_ACCESSORIES_SELECT_ITEM_LABEL");
        SetTextKey(descriptionLabel, "DIC_ACCESSORIES_REPLACE_LABEL", resultAbilities.size());
    }
    Draw();
}

std::size_t Panel::KeepLimit() const
{
    // An item that keeps 3 abilities on a base with 2 gives 2. Without an item the limit is 0.
    return std::min<std::uint64_t>(OrEmpty(useItemData).effectParam, resultAbilities.size());
}

// Keeps both lists in step: an ability is in both or in neither. Keeping A, B and C fills places
// 0, 1 and 2; taking out B and then adding D puts D into place 1, while the tap order becomes A,
// C, D.
void Panel::OnChangeAbilityKeepState(const Source& source)
{
    if (std::erase(keepAbilityList, source) != 0) {
        std::ranges::find(resultAbilities, std::optional(source))->reset();
    } else if (keepAbilityList.size() < KeepLimit()) {
        // An empty place must exist here: the filled ones number keepAbilityList.size(), which is
        // below KeepLimit() and so below the number of places. The search result can therefore be
        // dereferenced.
        keepAbilityList.push_back(source);
        *std::ranges::find(resultAbilities, std::optional<Source>()) = source;
    }
    Draw();
}

void Panel::Draw()
{
    // Accessory and index together identify an ability, so equal abilities on both accessories can
    // be chosen separately.
    std::vector<Source> sources;
    for (const Accessory& owner : {baseAccessory, mergeAccessoryInfo})
        for (std::size_t index = 0; index < owner->Abilities.size(); ++index) sources.emplace_back(owner, index);
    sourceAbilityCellList.Refill(
        selectedAbilityGrid, keepCellPrefab, sources, [this](auto& cell, const Source& source) {
            // The click handler holds its own copy of the source, since the list is local and gone
            // by the time of a tap.
            cell.Setup(*source.first, source.second, std::ranges::count(keepAbilityList, source) != 0,
                [this, source] { OnChangeAbilityKeepState(source); });
        });
    resultAbilityCellList.Refill(
        resultAbilityGrid, abilityListCellPrefab, resultAbilities, [](auto& cell, const auto& kept) {
            if (!kept) return cell.SetupAbilityEmpty();
            cell.Setup(kept->first->Abilities[kept->second], kept->first->UnlockedAbilities());
        });
}

void Panel::OnClickSubmit()
{
    // The player must use the item's full allowance. Without an item the limit is 0, so this
    // passes.
    if (keepAbilityList.size() < KeepLimit()) return Tell("DIC_ACCESSORIES_KEEP_COUNT_ERROR");
    AccessoryComposition composition{mergeAccessoryInfo, OrEmpty(useItemData).id};
    for (const auto& [owner, index] : keepAbilityList)
        composition.keepAbilities.push_back({owner->Serial, static_cast<std::uint32_t>(index)});
    // Copies the composition, so what is submitted is what was selected when the dialog opened.
    const std::function<void()> submit = WhileAlive(WhileOpen(), [this, composition] {
        Close();
        SafeInvoke(submitted, composition);
    });
    WindowManager::CreateAndOpen<&Warning::Setup>(mergeAccessoryInfo, useItemData, submit);
}

void Warning::OnCreate()
{
    // A hidden box can't be ticked, so it doesn't block the button.
    checkBox->onChange.Add(
        *this, [this] { okButton->SetEnabled(checkBox->Value() || !checkBox->object.ActiveSelf()); });
}

void Warning::Setup(
    const Shared<AccessoryInventoryInfo>& material, Row<StackItem> protection, std::function<void()> onSubmit)
{
    constexpr std::int32_t rarityBoarderAsHighValue = 3;
    // The rarer of the two decides: a material of rarity 2 with a protection item of rarity 3
    // needs the tick.
    const bool isPrecious =
        std::max(RarityOf(*material), IYondelItemData(protection).Rarity) >= rarityBoarderAsHighValue;
    OnSubmit = std::move(onSubmit);
    accessoryIcon->Show(material->Data(), {.level = material->Level()});
    SetActive(protectionLiquidIcon, bool(protection));
    if (protection) protectionLiquidIcon->Show(protection);
    SetActive(warningConfirmRoot, isPrecious);
    SetActive(normalConfirmRoot, !isPrecious);
    SetActive(checkBox, isPrecious);
    // Clears a tick from an earlier use. The button is then set directly, so its state doesn't
    // depend on the change being reported.
    checkBox->SetValue(false, false);
    okButton->SetEnabled(!isPrecious);
}

void Warning::OnClickOkButton()
{
    Close();
    // Takes the callback out before running it, so a second tap has nothing left to submit.
    SafeInvoke(std::exchange(OnSubmit, nullptr));
}

} // namespace yondel
