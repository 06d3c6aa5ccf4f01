/*
 * Keeps the facility the player has tapped and runs its menu. Select stores the choice, tells the
 * facilities, the pending use and the move mode, and then opens or closes a menu. Idle facilities
 * alternate between two panels, while a busy one gets the reinforced menu. Button clicks must pass
 * Press before they act. Update has to run every frame, as it moves the panels and lets the next
 * button act.
 */
#include "yondel/facilities/menus/facility_selection.h"

#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/sound/sound_player_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/facility_work.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/menus/facility_move.h"
#include "yondel/facilities/menus/selected_menu.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"
#include "yondel/parts/ui_yondel_parts_reinforced_menu.h"
#include "yondel/parts/windows/ui_yondel_parts_evolution_confirmation.h"
#include "yondel/parts/windows/ui_yondel_parts_info.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

// Selecting the same facility again only frees the button guard. The new choice is stored before
// the old facility and the move mode are notified, so Selected() already returns it to them.
// Forget drops an answer still awaited for the old facility.
void FacilitySelection::Select(FacilityObjectData* facility)
{
    if (facility) isUsingSelectedMenuButton = false;
    if (facility == Selected()) return;
    if (const auto before = std::exchange(selected, facility)) before->SetSelected(false);
    uses.Forget();
    editor.move->OnSelectionChanged();
    if (!facility) {
        CloseSelectedMenu();
        return editor.OpenTopMenu();
    }
    SoundManager::OneShotSE(OrEmpty(facility->MasterData).uiTappedSe);
    facility->PlaySelectTween();
    facility->BalloonEventExecution();
    facility->SetSelected(true);
    editor.CloseTopMenu();
    OpenSelectedMenu();
}

std::string FacilitySelection::FacilityName() const
{
    if (!selected || !selected->MasterData) return {};
    constexpr auto smithy = FacilityEffect::product_equipment;
    if (selected->EffectType() == smithy && FacilityWork::At(smithy, selected->SerialCode))
        return TextOf("DIC_EQUIP_SMITHING_ON_PROCESSING");
    return NameWithLevel(*selected->MasterData);
}

// A job takes precedence over an upgrade. FacilityWork::At also returns finished jobs that wait to
// be collected, so the time may lie in the past while IsBuilding is still true.
std::optional<std::uint64_t> FacilitySelection::BusyUntil() const
{
    if (!selected) return std::nullopt;
    if (const auto work = FacilityWork::At(selected->EffectType(), selected->SerialCode)) return work->ExpiredAt;
    if (selected->CanUseFacility()) return std::nullopt;
    return selected->EvolutionCompleteTime;
}

SelectedMenu& FacilitySelection::Menu() const { return *editor.SelectedMenuData[selectedWindowID]; }
UIButton* FacilitySelection::GetSelectedMenuBuildUpButton() const { return Menu().SelectedMenuBuildUpButton.Get(); }
UIButton* FacilitySelection::GetSelectedMenuMoveButton() const { return Menu().SelectedMenuMoveButton.Get(); }
UIButton* FacilitySelection::GetSelectedMenuUseButton(std::size_t index) const
{
    return Menu().GetSelectedMenuUseButton(index);
}

void FacilitySelection::OpenSelectedMenu()
{
    if (editor.IsClosed() || !selected || selected->IsEdited()) return;
    if (prevSelectedFacility) prevSelectedFacility->PartsUI->SetVisibleRouletteDisplay(false);
    prevSelectedFacility = selected;
    menus[selectedWindowID].SlideOut();
    if (IsBuilding()) return ShowReinforcedEditMenu();
    reinforcedMenu.SlideOut();
    // Flipped only after the old panel was told to leave, since Menu() follows this index.
    // Starting from 1, the first idle facility gets panel 0, the next one panel 1, then 0 again.
    selectedWindowID = 1 - selectedWindowID;
    menus[selectedWindowID].SlideIn(&Menu().object);
    Menu().Show(*selected, FacilityName(), editor.floor->YondelLevelData->level);
    selected->PartsUI->SetVisibleRouletteDisplay(selected->EffectType() == FacilityEffect::daily_roulette);
}

void FacilitySelection::ShowReinforcedEditMenu()
{
    if (selected->EffectType() != FacilityEffect::auto_training)
        FacilityWork::Request(selected->EffectType(), selected->SerialCode);
    UIYondelPartsReinforcedMenu& menu = *editor.ReinforcedEditMenu;
    menu.Set(selected->SerialCode, *selected->MasterData, true, *BusyUntil());
    menu.onBuildUp = [this] { OnSelectedMenuClickBuildUp(); };
    // If the menu can't open, the selection is given up, which closes the panels and brings back
    // the top menu.
    if (!menu.Open()) return Select(nullptr);
    reinforcedMenu.SlideIn(editor.ReinforcedMenuPanel);
    UIUtility::SetLabelText(editor.ReinforcedFacilityNameLabel, FacilityName());
}

// Of the two alternating panels only the current one has to leave, as OpenSelectedMenu has already
// sent out the other. Its buttons stay disabled until Show enables them again.
void FacilitySelection::CloseSelectedMenu()
{
    if (const auto before = std::exchange(prevSelectedFacility, nullptr))
        before->PartsUI->SetVisibleRouletteDisplay(false);
    Menu().SwitchButtonStatus(false);
    menus[selectedWindowID].SlideOut();
    reinforcedMenu.SlideOut();
}

void FacilitySelection::ResetSelectedMenuPos()
{
    for (SlidingPanel* panel : {&menus[0], &menus[1], &reinforcedMenu}) panel->SnapOut();
}

void FacilitySelection::Update(float seconds)
{
    for (SlidingPanel* panel : {&menus[0], &menus[1], &reinforcedMenu}) panel->Update(seconds);
    isUsingSelectedMenuButton = false;
}

// The exchange comes last, so a click without a selection doesn't use up the frame's one action.
// Of two clicks in a frame, the first finds false, sets true and acts; the second finds true and
// is ignored.
bool FacilitySelection::Press()
{
    return selected && selected->MasterData && !std::exchange(isUsingSelectedMenuButton, true);
}

void FacilitySelection::OnSelectedMenuClickBuildUp()
{
    if (!Press()) return;
    const auto next = YondelFacilityTableHelper::GetItem(selected->MasterData->evolutionCode);
    if (!next) return;
    // Equal levels pass: if the next stage unlocks at 5, level 4 gets the message with 5, and
    // level 5 goes on to the confirmation.
    if (editor.floor->YondelLevelData->level < next->evolitionUnlockYondelLevel)
        return Tell("DIC_YONDEL_FACILITY_LOCK_MESSAGE_FORMAT", next->evolitionUnlockYondelLevel);
    editor.guides->SetRecommendation(false);
    WindowManager::CreateAndOpen<&UIYondelPartsEvolutionConfirmation::Set>(
        selected->SerialCode, selected->MasterData->code, true);
}

void FacilitySelection::OnSelectedMenuClickInfo()
{
    if (!Press()) return;
    WindowManager::CreateAndOpen<UIYondelPartsInfo>(
        [data = selected->MasterData](UIYondelPartsInfo& window) { window.Set(*data, true); });
}

void FacilitySelection::OnSelectedMenuClickUse(std::size_t index)
{
    if (!Press()) return;
    if (UIYondelAlertRazuz::AsksToWaitForBattle()) return;
    editor.guides->SetRecommendation(false);
    uses.Use(*selected, index);
}

void FacilitySelection::OnSelectedMenuClickWarehouse()
{
    if (Press()) editor.OnClickInventoryOpen();
}

void FacilitySelection::OnSelectedMenuClickMove()
{
    if (Press()) editor.move->OpenMoveMenu();
}

void FacilitySelection::OnSelectedMenuClickStore()
{
    if (!Press()) return;
    // The player answers later, so the serial is kept and looked up again; a facility that is no
    // longer installed by then is left alone.
    Ask("DIC_YONDEL_FACILITY_STORE_DIALOG", WhileAlive(editor, [this, serial = selected->SerialCode] {
        const FacilityObjectData* facility = editor.floor->FindInstalled(serial);
        if (!facility) return;
        if (facility->EffectType() == FacilityEffect::sound_player) SoundPlayerModel::Get().PlaySoundTrack(nullptr);
        facility->RequestSet(false);
    }));
}

void FacilitySelection::OnSelectedMenuClickReplace()
{
    if (!Press()) return;
    replacedSerial = selected->SerialCode;
    inventoryClosedIn.reset();
    UIYondelFacilityEdit::OpenFacilityInventory(WhileAlive(editor, [this](WindowBase& inventory) {
        // Removing the editor's earlier handlers keeps repeated replacing from stacking them.
        // value_or keeps the frame of the first closing.
        inventory.ActionOnClose.RemoveAll(editor);
        inventory.ActionOnClose.Add(editor, [this](WindowBase&) {
            inventoryClosedIn = inventoryClosedIn.value_or(editor.object.GetScene().time.frame);
        });
    }));
}

// The serial is handed out while the inventory is open and in the frame it closes; later the
// replacement counts as cancelled. If it closed in frame 100, a call in frame 100 gets the serial
// and one in frame 101 gets none.
std::optional<std::uint32_t> FacilitySelection::TakeReplacedSerial()
{
    if (inventoryClosedIn && inventoryClosedIn != editor.object.GetScene().time.frame) replacedSerial.reset();
    return std::exchange(replacedSerial, {});
}

} // namespace yondel
