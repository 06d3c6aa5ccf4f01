/*
 * Declares the window that lists presets and the cell that shows one of them. The cell knows
 * nothing of the window and reports taps through onClick, which the window sets while filling its
 * list. The window alone decides which cell is selected, and passes the outcome to its opener
 * through onClosed.
 */
#pragma once
#include "core/shared.h"
#include "modes/shared/pending_request.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"
#include "yondel/lobby/loadout_presets.h"

namespace yondel {

/// A preset with its equipment.
class UIYondelBattlePresetListCell final : public YondelBehaviour {
public:
    void Setup(const Shared<YondelBattlePresetInfo>& presetInfo, bool isEquipped);
    // Changes only the selection mark; the equipped mark is left alone.
    void SetSelected(bool selected);
    const Shared<YondelBattlePresetInfo>& PresetInfo() const { return presetInfo; }
    std::function<void(UIYondelBattlePresetListCell&)> onClick;
    void OnClickCell() { SafeInvoke(onClick, *this); }

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIItemDataIcon>> yondelBaseIcon{"yondelBaseIcon"}, yondelHouseIcon{"yondelHouseIcon"},
        weaponIconMain{"weaponIconMain"}, weaponIconTop{"weaponIconTop"}, weaponIconSub{"weaponIconSub"};
    // One icon for each accessory slot, in the order of the slots.
    Field<std::vector<Ref<UIItemDataIcon>>> acessoryIcons{"acessoryIcons"};
    Field<Ref<UISprite>> yondelRoleIcon{"yondelRoleIcon"}, actionSkillIcon{"actionSkillIcon"};
    Field<Ref<SceneObject>> selectedRootObj{"selectedRootObj"}, equippededRootObj{"equippededRootObj"};
    Handlers<&UIYondelBattlePresetListCell::OnClickCell> handlers;
    Shared<YondelBattlePresetInfo> presetInfo;
};

/// Lets the player choose the preset for battles.
class UIYondelBattlePresetListWindow final : public WindowBase {
public:
    UIYondelBattlePresetListWindow(); // defined where the classes of its widgets are complete
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// `isChanged` tells whether another preset is in use now.
    void Setup(std::function<void(bool isChanged)> onClosed, bool askBeforeConfirmation);
    void OnClickCell(UIYondelBattlePresetListCell& cell);
    // Also reached through the back key, so the opener hears about that way of leaving too.
    void OnClickCancel() { CloseAndTell(false); }
    void OnClickConfim();

private:
    void OnAppear() override;
    // Ends the wait for an answer, so that a window shown again doesn't start out blocked.
    void OnDisappear() override { changing.End(); }
    void RequestSlotChange();
    void OnSlotChanged(bool isChanged);
    void CloseAndTell(bool isChanged);

    Field<Template<UIYondelBattlePresetListCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UITable>> table{"table"};
    Handlers<&UIYondelBattlePresetListWindow::OnClickCancel, &UIYondelBattlePresetListWindow::OnClickConfim> handlers;
    BackKey<&UIYondelBattlePresetListWindow::OnClickCancel> backKey;
    CellList<UIYondelBattlePresetListCell> cells;
    // The cell that a confirmation applies to, or null while there is none. At first it is the
    // preset in use.
    Ref<UIYondelBattlePresetListCell> selectedCell;
    std::function<void(bool)> onClosed;
    bool askBeforeConfirmation = false;
    // Under way from the request for another slot until the model's answer or the window's
    // disappearance.
    PendingRequest changing;
};

} // namespace yondel
