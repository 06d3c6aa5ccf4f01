/*
 * Fills a list with the player's presets and asks the server to switch to the chosen one. Tapping
 * a cell only moves the selection; confirming sends the request, after a question if the caller
 * wanted one. The window stays open until the model reports the change, and then closes and tells
 * the caller.
 */
#include "yondel/lobby/preset_list_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/widgets.h"
#include "yondel/lobby/yondel_battle_model.h"

#include "engine/ui/into_sight.h"

namespace yondel {

using UIUtility::SetActive;

void UIYondelBattlePresetListCell::Setup(const Shared<YondelBattlePresetInfo>& shown, bool isEquipped)
{
    presetInfo = shown;
    const auto show = [](const Ref<UIItemDataIcon>& icon, const IconData& picture) {
        // Cells can be set up again, so an empty picture has to clear what the icon showed before.
        if (picture.code == IconData::EmptyIconCode)
            icon->Clear();
        else
            icon->SetupOnlyIcon(picture);
    };
    const auto showPart = [&](const Ref<UIItemDataIcon>& icon, YondelBattleYondelPartsSlot slot) {
        const auto part = presetInfo->FindEquipLoadDataBySlot(slot)->ExtendData;
        show(icon, part ? IYondelItemData(part->YondelPartData).Icon : IconData{});
    };
    // The player chooses the preset's name, so markup in it is shown as plain text.
    nameLabel->SetMarkup(false);
    // Slots count from 0 but are shown from 1: slot 0 appears as number 1.
    nameLabel->SetText(
        TextOf("DIC_Qvx_PRESET_NUMBER_FORMAT", presetInfo->PresetSlot + 1) + " " + presetInfo->PresetName);

    const YondelBattleRoleData& role = OrEmpty(presetInfo->RoleData);
    show(yondelBaseIcon, OrEmpty(role.inventoryIconData));
    const auto body = YondelBattleTableHelper::GetYondelBattleBodyData(presetInfo->YondelBodyCode);
    show(yondelHouseIcon, IYondelItemData(YondelTableHelper::GetYondelTableData(OrEmpty(body).yondelTableCode)).Icon);
    UIUtility::SetSprite(actionSkillIcon,
        std::string(OrEmpty(YondelBattleTableHelper::GetYondelBattleSkillData(role.actionSkillCode)).iconName), true);
    UIUtility::SetSprite(yondelRoleIcon, std::string(role.roleIconName), true);

    using enum YondelBattleYondelPartsSlot;
    showPart(weaponIconMain, Main_Weapon);
    showPart(weaponIconTop, Top_Weapon);
    showPart(weaponIconSub, Sub_Weapon);
    // Relies on the accessory slots having consecutive values and on the icons being in the same
    // order: the third icon, with i = 2, shows Accessory_0 + 2.
    for (int i = 0; const auto& icon : acessoryIcons)
        showPart(icon, YondelBattleYondelPartsSlot(int(Accessory_0) + i++));
    // The equipped mark stays until the next Setup(), while the selection mark follows the
    // player's taps.
    SetActive(equippededRootObj, isEquipped);
    SetSelected(isEquipped);
}

void UIYondelBattlePresetListCell::SetSelected(bool selected) { SetActive(selectedRootObj, selected); }

UIYondelBattlePresetListWindow::UIYondelBattlePresetListWindow() = default;

void UIYondelBattlePresetListWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::YondelBattleRoomWindow});
    Hear<&UIYondelBattlePresetListWindow::OnSlotChanged>(YondelBattleModel::Get().onRecvUsePresetSlotChanged);
}

void UIYondelBattlePresetListWindow::Setup(std::function<void(bool)> newOnClosed, bool newAskBeforeConfirmation)
{
    onClosed = std::move(newOnClosed);
    askBeforeConfirmation = newAskBeforeConfirmation;
    // Forgets the cell of an earlier filling. If no preset is in use, this stays null and
    // confirming does nothing until a cell is tapped.
    selectedCell = nullptr;
    const YondelBattleModel& model = YondelBattleModel::Get();
    cells.Fill(table, cellTemplate, model.YondelPresets,
        [&](UIYondelBattlePresetListCell& cell, const Shared<YondelBattlePresetInfo>& preset) {
            const bool isInUse = preset == model.CurrentYondelPreset();
            cell.Setup(preset, isInUse);
            cell.onClick = [this](UIYondelBattlePresetListCell& tapped) { OnClickCell(tapped); };
            if (isInUse) selectedCell = &cell;
        });
    if (selectedCell) BringIntoSight(selectedCell->object);
}

void UIYondelBattlePresetListWindow::OnClickCell(UIYondelBattlePresetListCell& cell)
{
    if (selectedCell) selectedCell->SetSelected(false);
    selectedCell = &cell;
    cell.SetSelected(true);
}

void UIYondelBattlePresetListWindow::OnClickConfim()
{
    if (!selectedCell) return;
    if (!askBeforeConfirmation) return RequestSlotChange();
    // The callback uses this window, so it is bound to the window still being open when the player
    // answers.
    Ask("DIC_Qvx_EQUIP_CONFIRM_NOT_SAVED", WhileAlive(WhileOpen(), [this] { RequestSlotChange(); }));
}

void UIYondelBattlePresetListWindow::RequestSlotChange()
{
    // Begin() lets a request through only when none is under way, so repeated taps don't send
    // several.
    if (changing.Begin()) YondelBattleModel::Get().RequestChangePresetSlot(selectedCell->PresetInfo()->PresetSlot);
}

/// After a refusal the player may choose again.
void UIYondelBattlePresetListWindow::OnSlotChanged(bool isChanged)
{
    // End() comes first, so that a refusal also frees the window for another request. A change
    // that this window wasn't waiting for doesn't close it.
    if (changing.End() && isChanged) CloseAndTell(true);
}

void UIYondelBattlePresetListWindow::CloseAndTell(bool isChanged)
{
    Close();
    // The callback is taken out before it is called, so it runs at most once and may safely set a
    // new one through Setup().
    SafeInvoke(std::exchange(onClosed, {}), isChanged);
}

} // namespace yondel
