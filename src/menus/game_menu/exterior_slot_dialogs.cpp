/*
 * Handles the slot dialogs of the exterior editor. SetUpSave and SetUpLoad share one SetUp, which
 * fills the slot views and gives each the method to run when it is picked. That method asks the
 * player first, and only the confirmed answer sends a request and closes the dialog. The second
 * dialog checks a new description and sends it for the slot it was set up with.
 */
#include "menus/game_menu/exterior_slot_dialogs.h"

#include "battle/formations/battle_power_notification_model.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "yondel/exterior/ui_yondel_exterior_slot_info.h"

namespace yondel {

using SaveLoadDialog = UIYondelExteriorEditSlotSaveLoadDialog;

SaveLoadDialog::UIYondelExteriorEditSlotSaveLoadDialog() = default;

void SaveLoadDialog::SetUpSave(const Slots& infos, YondelFieldData& data)
{
    currentYondelFieldData = &data;
    SetUp(infos, "DIC_YONDEL_EXTERIOR_SLOT_SAVE_MSG", &SaveLoadDialog::SendYondelSlotSave);
}

void SaveLoadDialog::SetUpLoad(const Slots& infos, YondelFieldData& data, std::function<void()> reset)
{
    currentYondelFieldData = &data;
    resetUI = std::move(reset);
    SetUp(infos, "DIC_YONDEL_EXTERIOR_SLOT_LOAD_MSG", &SaveLoadDialog::SendYondelSlotLoad);
}

void SaveLoadDialog::SetUp(
    const Slots& infos, std::string_view promptKey, void (SaveLoadDialog::*apply)(const YondelExteriorSlotInfo&))
{
    SetTextKey(saveLoadLabel, promptKey);
    // The number of views is fixed, so unused ones are hidden: with 5 views and 3 infos, the last
    // two go. Infos beyond the number of views are not shown.
    for (std::size_t i = 0; i < exteriorSlotInfos.size(); ++i) {
        UIUtility::SetActive(exteriorSlotInfos[i], i < infos.size());
        if (i < infos.size()) exteriorSlotInfos[i]->SetUp(infos[i], WhileAlive(*this, std::bind_front(apply, this)));
    }
}

void SaveLoadDialog::SendYondelSlotSave(const YondelExteriorSlotInfo& info)
{
    // The answer comes later, so the info is copied into the callback. The field data is tested
    // then, because OnClickClose clears it and a save confirmed after that must send nothing.
    const auto save = [this, info] {
        if (currentYondelFieldData)
            YondelExteriorSlotModel::SendRequestSaveYondelExterior(info, *currentYondelFieldData);
        OnClickClose();
    };
    Ask("DIC_YONDEL_SAVE_CONFIRMATION_DIALOG_MSG", WhileAlive(*this, save), info.Description);
}

void SaveLoadDialog::SendYondelSlotLoad(const YondelExteriorSlotInfo& info)
{
    // Unlike saving, this takes all it needs from the copied slot info and does not read the field
    // data.
    const auto load = [this, info] {
        FieldManager::SendRequestYondelExterior(info.EquipBodySerial, info.EquipCoverCode, info.EquipYondelParts);
        BattlePowerNotificationModel::Instance().NotifyYondelDelayed();
        SafeInvoke(resetUI);
        OnClickClose();
    };
    Ask("DIC_YONDEL_LOAD_CONFIRMATION_DIALOG_MSG", WhileAlive(*this, load), info.Description);
}

void SaveLoadDialog::OnClickClose()
{
    currentYondelFieldData = nullptr;
    object.SetActive(false);
}

UIYondelExteriorEditDescriptionDialog::UIYondelExteriorEditDescriptionDialog() = default;

void UIYondelExteriorEditDescriptionDialog::SetUp(const std::string& description, std::uint32_t slot)
{
    object.SetActive(true);
    slotNo = slot;
    currentDescriptionLabel->SetText(description);
    // The input starts empty and the old description is shown only in the label, so sending
    // without typing is refused below.
    descriptionInput->SetValue("");
}

void UIYondelExteriorEditDescriptionDialog::OnClickSendChangeDescription()
{
    constexpr std::size_t longest = 12;
    const std::string& description = descriptionInput->Value();
    // The length is counted in UTF-16 units, so a character outside the basic plane, such as most
    // emoji, counts as two and only six of them fit. Empty and overlong input get the same
    // message.
    if (description.empty() || Utf16Length(description) > longest)
        return Tell("DIC_AVATAR_SETUP_NAME_INPUT_IS_EMPTY_DIALOG", longest);
    YondelExteriorSlotModel::SendRequestChangeYondelExteriorDescription(slotNo, description);
    OnClickClose();
}

} // namespace yondel
