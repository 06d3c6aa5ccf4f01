/*
 * Lists the stored exteriors and lets the player preview, rename, save, load and choose them for
 * duels. OnClickSaveExterior requests the list, and the answer reaches
 * OnUpdateYondelExteriorSlotInfo through the slot model's event, which opens the view and fills
 * the panels. The methods share previewSlot, where 0 stands for the worn exterior; whatever
 * changes it calls MarkPanels afterwards to bring the panels into line.
 */
#include "yondel/exterior/ui_yondel_exterior_edit.h"

#include "core/object_helpers.h"
#include "menus/game_menu/exterior_slot_dialogs.h"
#include "player/user_flag_model.h"
#include "ui/widgets.h"
#include "yondel/exterior/ui_yondel_exterior_slot_info.h"
#include "yondel/parts/ui_yondel.h"

namespace yondel {

using Editor = UIYondelExteriorEdit;
using SlotModel = YondelExteriorSlotModel;

void Editor::HearPresets()
{
    Hear<&This::OnUpdateYondelExteriorSlotInfo>(SlotModel::Get().OnRecvYondelExteriorSlot);
    Hear<&This::OnUpdateYondelExteriorDescription>(SlotModel::Get().OnRecvChangeYondelExteriorDescription);
    // The duel check depends on a user flag, so it is redrawn when the flags are updated and not
    // when the button is clicked.
    Hear<&This::MarkPanels>(SlotModel::DuelPartsSetCategory().OnUpdateFlags);
    UIUtility::SetActive(descriptionDialog, false);
    UIUtility::SetActive(saveLoadDialog, false);
    previewSlot = 0;
    awaitsPresets = false;
}

void Editor::OnClickSaveExterior()
{
    awaitsPresets = true;
    SlotModel::SendRequestGetYondelExterior();
}

// The event also comes after a slot has been saved. Then awaitsPresets is false, but the view is
// still SWITCH_BODY, so the panels are filled again.
void Editor::OnUpdateYondelExteriorSlotInfo(const SlotModel::Slots& slots)
{
    // The answer to a save may arrive after the player has switched to another view.
    if (!std::exchange(awaitsPresets, false) && currentViewMode != VIEW_MODE::SWITCH_BODY) return;
    // OnClickCancel sets the mode to NONE, so it has to run before the view is switched.
    if (SelectedParts) OnClickCancel();
    ChangeViewMode(VIEW_MODE::SWITCH_BODY);
    const auto useInDuels = [](const YondelExteriorSlotInfo& slot) { SlotModel::SendDuelYondelParts(slot.SlotNo); };
    const auto rename = [this](const YondelExteriorSlotInfo& slot) {
        descriptionDialog->SetUp(slot.Description, slot.SlotNo);
    };
    currentSlotInfo->SetUpCurrent([this](const auto&) { ResetPreviewMode(); }, useInDuels);
    // The number of panels is fixed by the layout. With five panels and three slots, the first
    // three are filled and the last two hidden; slots beyond the last panel aren't shown.
    for (std::size_t i = 0; i < exteriorSlotInfos.size(); ++i) {
        UIUtility::SetActive(exteriorSlotInfos[i], i < slots.size());
        if (i < slots.size())
            exteriorSlotInfos[i]->SetUp(slots[i], rename, std::bind_front(&This::OnExteriorPreview, this), useInDuels);
    }
    ResetPreviewMode();
}

void Editor::MarkPanels()
{
    // The current panel has the slot number 0 and needs no special case: with previewSlot 2 and
    // duel slot 0, panel 2 looks pressed and the current panel carries the duel check.
    const auto mark = [this](UIYondelExteriorSlotInfo& panel) {
        panel.PressedButtonSprite(panel.SlotInfo().SlotNo == previewSlot);
        panel.ShowDuelCheck(panel.SlotInfo().SlotNo == SlotModel::DuelSlotNo());
    };
    mark(*currentSlotInfo);
    for (const auto& panel : exteriorSlotInfos) mark(*panel);
}

void Editor::OnExteriorPreview(const YondelExteriorSlotInfo& slot)
{
    previewSlot = slot.SlotNo;
    SetTextKey(selectedPartsLabel, "DIC_YONDEL_PREVIEW_MESSAGE", slot.Description);
    uiYondel->ResetUIModel(slot.EquipBodyCode, slot.EquipCoverCode, slot.EquipYondelParts);
    MarkPanels();
}

void Editor::ResetPreviewMode()
{
    // The worn exterior is put back on the model only if a preview has replaced it.
    if (previewSlot != 0) uiYondel->ShowEquipped();
    ResetDefaultUI();
}

void Editor::ResetDefaultUI()
{
    previewSlot = 0;
    UIUtility::SetLabelText(selectedPartsLabel, "");
    MarkPanels();
}

void Editor::OnUpdateYondelExteriorDescription(const YondelExteriorSlotInfo& slot)
{
    for (const auto& panel : exteriorSlotInfos)
        if (panel->SlotInfo().SlotNo == slot.SlotNo) panel->UpdateDescription(slot.Description);
    if (previewSlot == slot.SlotNo) SetTextKey(selectedPartsLabel, "DIC_YONDEL_PREVIEW_MESSAGE", slot.Description);
}

void Editor::OnClickSaveCancel()
{
    // The preview has to end before the view changes, or the core view would still show the stored
    // exterior.
    ResetPreviewMode();
    ChangeViewMode(VIEW_MODE::CORE);
}

void Editor::OnClickSaveYondelSlotInfo()
{
    // The exterior that the yondel wears is what gets saved, so its model has to be restored first.
    ResetPreviewMode();
    yondel::Wait(
        *this, [this] { return !uiYondel->YondelModel; },
        [this] {
            // The player may have left this view during the wait for the model.
            if (currentViewMode != VIEW_MODE::SWITCH_BODY) return;
            saveLoadDialog->object.SetActive(true);
            saveLoadDialog->SetUpSave(SlotModel::Get().ExterilorSlotInfoList, *uiYondel->cashedYondelFieldData());
        });
}

void Editor::OnClickLoadYondelSlotInfo()
{
    if (!uiYondel->cashedYondelFieldData()) return;
    saveLoadDialog->object.SetActive(true);
    // After loading, only the label and the marks are reset. ResetPreviewMode would also call
    // ShowEquipped if a preview was active.
    saveLoadDialog->SetUpLoad(SlotModel::Get().ExterilorSlotInfoList, *uiYondel->cashedYondelFieldData(),
        WhileAlive(*this, [this] { ResetDefaultUI(); }));
}

} // namespace yondel
