/*
 * Shows one owned part and offers the actions on it. Initialize stores the part, fills the sheet
 * and sets the buttons; favourite updates for the same serial set the buttons again, since being a
 * favourite can change what is allowed. The click methods hand the part on to other windows and
 * models and change nothing here themselves. They check ownedPart first, so a tap before
 * Initialize does nothing.
 */
#include "yondel/parts/windows/ui_yondel_parts_detail_window.h"

#include "items/anima_accessories/converter/ui_anima_converter_set_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "items/inventory_windows/synthesis_materials.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/ui_game_menu.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Detail = UIYondelPartsDetailWindow;

Detail::UIYondelPartsDetailWindow() = default;

void Detail::OnAppear()
{
    // The event reports any part's serial, so others are ignored. ownedPart is still null if the
    // event comes before Initialize.
    Hear(ItemInventoryModel::Get().OnUpdateYondelPartsFavorite, [this](std::uint32_t serial) {
        if (ownedPart && ownedPart->Serial == serial) UpdateFavoriteStatus();
    });
}

void Detail::Initialize(const Shared<YondelPartsInventoryInfo>& part)
{
    BadgeManager::CheckYondelPart(part->Serial);
    // Must precede UpdateFavoriteStatus, which dereferences ownedPart without a check.
    ownedPart = part;
    const YondelPartsData& data = *part->Data();
    ShowSheet(data, std::to_string(data.level), FightingStats(data));
    ShowSkill(data);
    evolutionBadge->SetVisible(
        ItemInventoryModel::Get().IsCanEvolutionYondelParts(data.evolutionCostCode, part->Serial));
    UpdateFavoriteStatus();
}

void Detail::UpdateFavoriteStatus()
{
    const YondelPartsData& data = *ownedPart->Data();
    const SynthesisModel& synthesis = SynthesisModel::Get();
    const bool isInstalled = ItemInventoryModel::YondelPartsInstalledCheck(*ownedPart);
    const bool isSpare = SynthesisMaterials::IsSpare(*ownedPart), isPicking = synthesis.IsInventorySynthesisMode;
    ShowLock();
    UIUtility::EnableButton(sellButton, isSpare);
    // Dismantling needs a spare part above level 1, whereas selling accepts a spare part of any
    // level.
    UIUtility::EnableButton(dismantleButton, isSpare && data.level > 1);
    // An evolutionCode of 0 means that there is no next stage. While materials are being picked
    // for a synthesis, evolving and building are both disabled.
    UIUtility::EnableButton(evolutionButton, !isPicking && data.evolutionCode != 0);
    UIUtility::EnableButton(buildButton, !isInstalled && !isPicking && ItemInventoryModel::CanEquipParts(data.code));
    SetTextKey(
        buildButtonLabel, isInstalled ? "DIC_INVENTORY_CELL_BUTTON_BUILD_ALREADY" : "DIC_INVENTORY_CELL_BUTTON_BUILD");

    // Visibility depends on the kind of part, while the enabled state below depends on this
    // particular one.
    UIUtility::SetActive(synthesisButton, data.OptionFlag() != YondelPartsData::OptionFlagType::NoMaterial &&
                                              YondelPartsConvertTableHelper::IsConvertableItem(data.groupId));
    UIUtility::EnableButton(synthesisButton, isSpare);
    // Without the required facility, the button looks disabled but still reacts: a tap explains why.
    const bool isPossible = isSpare && synthesis.ValidateYondelPartsSynthesisFacilityFunction(data, false);
    // There are three cases. A part that isn't spare has a disabled button. A spare part with the
    // facility has a normal one. A spare part without the facility has an enabled button that is
    // drawn as disabled, and keepsState is set for this case alone.
    synthesisButton->keepsState = isSpare && !isPossible;
    synthesisButton->SetState(isPossible ? UIButton::State::Normal : UIButton::State::Disabled, true);
}

void Detail::OnClickBuildButton()
{
    // Building starts from the advanced inventory, so nothing happens unless that window is open.
    const Ref<WindowBase> inventory = IfOpen(WindowIndex::AdvancedInventoryWindow);
    if (!ownedPart || !inventory) return;
    // The callback captures its own shared pointer, so it keeps this part even if the view is
    // given another one before the menu runs it.
    UIGameMenu::Show([part = ownedPart, inventory](UIGameMenu& menu) {
        menu.OpenExterior();
        menu.OpenWithItemInventory(part, inventory);
    });
}

void Detail::OnClickEvolutionButton()
{
    // The equipped state is looked up at the tap, not remembered from Initialize.
    if (ownedPart) OpenEvolution(ItemInventoryModel::Get().IsEquipmentParts(ownedPart->Serial));
}

void Detail::OnClickSellbutton()
{
    if (ownedPart) WindowManager::CreateAndOpen<&UIInventoryItemInfo::SetUp>(InventoryEntry(ownedPart), false, 1u);
}

void Detail::OnClickMergeItem()
{
    if (ownedPart) SynthesisModel::Get().OpenYondelPartsSynthesisWindow(ownedPart->Data(), ownedPart->Serial);
}

void Detail::OnClickDismantleButton()
{
    if (ownedPart) WindowManager::CreateAndOpen<&UIAnimaConverterSetWindow::SetUpDismantle>(ownedPart);
}

} // namespace yondel
