/*
 * Runs the window in which a smithing job for one hero is put together. By hand, the type cells
 * hold the picked materials; in duplicate mode, the model proposes a list of slots and the player
 * chooses how many to take. Both ways lead to SetupMaterialPoint, which refreshes the points, the
 * create button and the chances from the current mode, picks and slot. Setup has to run first,
 * because it stores the hero that the other methods read. The result leaves through callbacks, or
 * through a newly opened smithing menu.
 */
#include "items/smithing/forge/ui_equip_smithing_craft_window.h"

#include "battle/formations/battle_power_utility.h"
#include "engine/numbers.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/material_windows.h"
#include "items/smithing/forge/product_windows.h"
#include "items/smithing/forge/ui_equip_smithing_top_menu.h"
#include "items/spending/count_picker.h"
#include "menus/campaigns/ui_campaign_band.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

using Window = UIEquipSmithingCraftWindow;
using UIUtility::SetActive;

void UIEquipSmithingEquipmentCell::Setup(Row<ItemData> item0, Row<ItemData> item1, float rate)
{
    if (item0)
        position0->Show(item0);
    else
        position0->Clear();
    if (item1)
        position1->Show(item1);
    else
        position1->Clear();
    // The rate is a fraction of 1, so 0.125 is shown as 12.5.
    SetTextKey(rateLabel, "DIC_CMN_PERCENT_FORMAT1", Format("{0:0.0}", rate * 100));
}

void Window::OnCreate() { selectCraftResultPopup->onChange.Add<&This::OnChangedCraftResultPopup>(*this); }

void Window::OnAppear()
{
    HideWhileOpen({WindowIndex::CharacterLibraryWindow, WindowIndex::EquipSmithingTopMenu,
        WindowIndex::CharacterLibraryDetailWindow,
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
}

void Window::Setup(const EquipSmithingCharacterPositionInfo& hero)
{
    // Stored before anything else, because the worn equipment, the points and the chances below
    // are all read from info.
    info = hero;
    selectCraftResultIndex = 0;
    charaIcon->Show(hero.CharacterData);
    nameLabel->SetText(hero.DisplayName);
    ShowWornEquipment();
    materialTypeCellList.Fill(materialTypeGrid, materialTypeCellPrefab, hero.MaterialInfos,
        [this](TypeCell& cell, const EquipSmithingMaterialInfo& material) {
            cell.SetupBaseInfo(material, [this](TypeCell& tapped) { OnClickMaterialTypeCell(tapped); });
        });
    // Comes after the material cells are filled, since it resets those cells and then refreshes
    // the points from them.
    SetDuplicateMode(false);
    ShowSmithingCampaign(*campaignBand);
    ClosePreviousWindow();
}

void Window::ShowWornEquipment()
{
    Shared<CharacterInventoryInfo> strongest;
    for (std::uint32_t best = 0;
        const auto& hero : ItemInventoryModel::Get().FindCharacterByBaseCode(info->CharacterBaseCode)) {
        const std::uint32_t power = BattlePowerUtility::GetCharacterBattlePower(*hero);
        // Only a greater power replaces the choice, so with 500, 800 and 800 the second hero
        // stays. If no hero has a power above 0, strongest stays null and the icons are cleared.
        if (power > best) strongest = hero;
        best = std::max(best, power);
    }
    for (std::size_t slot = 0; const Ref<UIItemDataIcon>& icon : equipIcons) {
        const auto worn =
            strongest ? ItemInventoryModel::GetCharacterEquipedItem(*strongest, std::uint8_t(slot++)) : nullptr;
        if (worn && worn->Data())
            icon->Show(worn->Data());
        else
            icon->Clear();
    }
}

void Window::SetDuplicateMode(bool isOn)
{
    isDuplicateMode = isOn;
    // Hand-picked materials are dropped on a switch in either direction, so they can't count
    // towards the other mode.
    for (const Ref<TypeCell>& cell : materialTypeCellList) cell->SetupMaterial({});
    UIUtility::SetActiveObjects({duplicteCreateRootObj, recommendButtonEffectObj, selectCraftResultRoot}, isOn);
    if (isOn)
        OfferRecommended();
    else
        SetupMaterialPoint();
}

void Window::OnClickRecommended()
{
    if (!info) return;
    if (!isDuplicateMode) {
        // A reason and slots can come together: the message is shown, and the mode still changes
        // as long as there is a slot to offer. Leaving duplicate mode skips this block.
        if (const std::string_view reason = Recommend(); !reason.empty()) Tell(reason, {.commonLayer = true});
        if (recommended.empty()) return;
    }
    SetDuplicateMode(!isDuplicateMode);
    // Asked after the switch, so the answer follows the rules of the new mode.
    SafeInvoke(OnCheckMateialEnough, IsAllMaterialFilled());
}

std::string_view Window::Recommend()
{
    // The products already in the top menu's cells are passed along, so the model can take them
    // into account.
    auto proposal = EquipSmithingModel::Get().CreateDuplicateProudctData(
        *info, UIEquipSmithingTopMenu::GetCurrentSmithingCellProducts());
    recommended = std::move(proposal.slots);
    return proposal.errorKey;
}

void Window::OfferRecommended()
{
    for (const Ref<TypeCell>& cell : materialTypeCellList) cell->SetupUIAsDuplicateMode();
    // A new proposal can be shorter than the last: index 3 with two slots left falls back to 0.
    if (selectCraftResultIndex >= recommended.size()) selectCraftResultIndex = 0;
    const auto nameOf = [](std::size_t slot) {
        return TextOf("DIC_EQUIP_SMITHING_SELECT_CRAFT_RESULT_FORMAT", slot + 1);
    };
    selectCraftResultPopup->Clear();
    // The slot is stored as std::size_t, the type with which OnChangedCraftResultPopup reads it
    // back. The shown name counts from 1.
    for (std::size_t slot = 0; slot < recommended.size(); ++slot) selectCraftResultPopup->AddItem(nameOf(slot), slot);
    selectCraftResultPopup->SetValue(recommended.empty() ? "" : nameOf(selectCraftResultIndex), false);
    const auto most = static_cast<std::uint32_t>(recommended.size());
    // The count starts at 1, or at 0 if there are no slots. SetupMaterialPoint isn't called
    // directly in this method, but through this callback.
    duplicateCount->Setup({.most = most}, std::min(most, 1u), [this] { SetupMaterialPoint(); });
}

void Window::OnChangedCraftResultPopup()
{
    const std::size_t* slot = selectCraftResultPopup->Data<std::size_t>();
    if (!slot || !info) return;
    selectCraftResultIndex = *slot;
    SetupMaterialPoint();
}

void Window::OnClickMaterialTypeCell(TypeCell& cell)
{
    if (!isDuplicateMode) {
        // The callback holds the cell by reference, so WhileAlive ties it to the cell's lifetime.
        // The picking window calls it once on opening with an empty list, which resets the cell.
        const auto onChange = WhileAlive(cell, [this, &cell](const std::vector<stack_item_struct>& picked) {
            cell.SetupMaterial(picked);
            SetupMaterialPoint();
        });
        return WindowManager::CreateAndOpen<&UIEquipSmithingSelectMaterialWindow::Setup>(cell.MaterialInfo(), onChange);
    }
    WindowManager::CreateAndOpen<UIEquipSmithingMaterialFilterWindow>(
        WhileAlive(WhileOpen(), [this](UIEquipSmithingMaterialFilterWindow& window) {
            window.Setup(*info);
            // Runs however the filter window was closed. The proposal is made again from the
            // rarities then in the model, and the reason that Recommend returns isn't shown.
            OnceClosed(window, WhileAlive(WhileOpen(), [this] {
                Recommend();
                OfferRecommended();
            }));
        }));
}

std::vector<stack_item_struct> Window::PickedMaterials() const
{
    std::vector<stack_item_struct> all;
    for (const Ref<TypeCell>& cell : materialTypeCellList) {
        for (const stack_item_struct& picked : cell->SelectedMaterialInfoList()) {
            // Materials with the same item code are merged into one entry: counts of 2 and 3
            // become 5.
            const auto same = std::ranges::find(all, picked.itemcode, &stack_item_struct::itemcode);
            if (same == all.end())
                all.push_back(picked);
            else
                same->count += picked.count;
        }
    }
    return all;
}

std::uint32_t Window::PointOfRecommended(std::size_t slot) const
{
    return slot < recommended.size() ? EquipSmithingModel::CalculateBonusMaterialPoint(recommended[slot].materialPoint)
                                     : 0;
}

std::uint32_t Window::ShownPoint() const
{
    // By hand, the bonus is applied once to the sum of the materials, not to each one.
    return isDuplicateMode ? PointOfRecommended(selectCraftResultIndex)
                           : EquipSmithingModel::CalculateBonusMaterialPoint(MaterialPointOf(PickedMaterials()));
}

bool Window::IsAllMaterialFilled() const
{
    // The type cells hold no picks in this mode, so the number of slots to take decides instead.
    if (isDuplicateMode) return duplicateCount->Count() > 0;
    return std::ranges::all_of(materialTypeCellList, [](const Ref<TypeCell>& cell) { return cell->IsFilled(); });
}

void Window::SetupMaterialPoint()
{
    std::uint32_t most = ShownPoint(), least = most;
    if (isDuplicateMode) {
        const std::uint32_t count = duplicateCount->Count();
        // The range covers the slots that would be taken and relies on recommended being ordered
        // from most to fewest points. If the slots are worth 300, 250 and 200 with the bonus, a
        // count of 2 gives 250 to 300, and a count of 1 gives a single number.
        most = count == 0 ? 0 : PointOfRecommended(0);
        least = count == 0 ? 0 : PointOfRecommended(count - 1);
    }
    if (least == most)
        SetTextKey(materialPointLabel, "DIC_EQUIP_SMITHING_MATERIAL_POINT_FORMAT", most);
    else
        SetTextKey(materialPointLabel, "DIC_EQUIP_SMITHING_DUPLICATE_MODE_POINT_FORMAT", least, most);
    SetTextKey(currentMaterialPointLabel, "DIC_EQUIP_SMITHING_MATERIAL_POINT_FORMAT", ShownPoint());
    // Rounding comes before the cut to int, as a float rate of 0.29 times 100 lies just below 29
    // and would otherwise show 28.
    SetTextKey(materialBonusLabel, "DIC_EQUIP_SMITHING_MATERIAL_BONUS_FORMAT",
        TruncateTo<int>(RoundHalfEven(double{EquipSmithingModel::CurrentMaterialBonuseRate()} * 100)));
    currentlySelectedCraftResult->SetText(selectCraftResultPopup->Value());
    createButton->SetEnabled(IsAllMaterialFilled() && info->IsCraftable(ShownPoint()));
    ShowChances();
}

void Window::ShowChances()
{
    // By hand, the chances stay hidden until each type is filled, because the tier can still
    // change with further picks.
    const bool isKnown = isDuplicateMode || IsAllMaterialFilled();
    std::map<std::int64_t, std::uint32_t> weights; // by rarity
    float sum = 0;
    for (const auto& [rarity, weight] : OrEmpty(info->GetEquipProductData(ShownPoint())).rarity) {
        // Weights of 0 get no cell. Each one kept is above 0, so sum is too whenever a cell
        // divides by it: weights 30 and 10 give 0.75 and 0.25.
        if (!isKnown || weight == 0) continue;
        weights[rarity] = weight;
        sum += static_cast<float>(weight);
    }
    const auto piece = [this](std::int64_t rarity, int slot) -> Row<ItemData> {
        for (const Row<ItemData> item : info->ProducibleItemList)
            if (item->rarity == rarity && item->equipSlot == slot) return item;
        // The cell clears the icon of a piece that isn't found.
        return nullptr;
    };
    equipmentCells.Fill(productGrid, equipmentCellPrefab, weights, [&](auto& cell, const auto& chance) {
        cell.Setup(piece(chance.first, 0), piece(chance.first, 1), static_cast<float>(chance.second) / sum);
    });
    SetActive(notEnoughtMaterialLabel, !isKnown);
    SetActive(noProductLabel, isKnown && weights.empty());
}

void Window::OnClickCreate()
{
    if (!info || !IsAllMaterialFilled()) return;
    // The hero is copied into the callback because Setup assigns to info. On a refusal nothing is
    // handed over and the window isn't closed here.
    if (campaignBand->RefusesRequest(WhileAlive(WhileOpen(), [this, hero = *info] { Setup(hero); }))) return;
    if (isDuplicateMode) return HandOverRecommended(duplicateCount->Count());
    // These points include the smithy's bonus, unlike materialPoint in the slots of duplicate
    // mode.
    SafeInvoke(onClickSelectFinished, info->CharacterData, PickedMaterials(), ShownPoint());
    Close();
}

void Window::HandOverRecommended(std::size_t count)
{
    std::vector<SmithingProductQueueInfo> chosen = recommended;
    // The first slots are taken. The limit matters because resize would otherwise append empty
    // slots.
    chosen.resize(std::min(count, chosen.size()));
    if (WindowManager::IsActiveWindow(WindowIndex::EquipSmithingTopMenu))
        SafeInvoke(onClickFinishedAsDuplictae, chosen);
    else
        EquipSmithingModel::Get().OpenEquipSmithingWindow([chosen](auto& menu) { menu.SetupDuplicateEquip(chosen); });
    Close();
}

void Window::OnClickOpenProvidableEquipmentsList()
{
    if (info) UIProvidableEquipmentsWindow::Show(info->ProducibleItemList);
}

void Window::OnClickClose()
{
    // Cleared before the base class handles the click, so that it no longer finds the library
    // window as the previous one.
    if (previousWindow == WindowIndex::EquipmentLibraryDetailWindow) previousWindow.reset();
    FieldWindow::OnClickClose();
    // Cancelling uses the same callback as a finished choice, so receivers must expect a null
    // hero, no materials and 0 points.
    SafeInvoke(onClickSelectFinished, nullptr, std::vector<stack_item_struct>(), 0u);
}

} // namespace yondel
