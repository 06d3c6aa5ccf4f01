/*
 * Runs a tutorial in two parts, first towards a battle and, once that part is recorded as done,
 * towards fitting a main weapon. Open() picks the part from the stored flags and starts its
 * routine, which alternates dramas with spotlights on real buttons. After a spotlight the routine
 * calls the window's own click handler, so the tutorial follows the same path as ordinary play. A
 * part counts as done only when its routine reaches SendTutorialEnd().
 */
#include "yondel/lobby/lobby_tutorial.h"

#include "menus/tutorials/tutorial_manager.h"
#include "player/user_flag_keys.h"
#include "ui/widgets.h"
#include "yondel/lobby/loadout/loadout_window.h"
#include "yondel/lobby/loadout/parts_inventory_view.h"
#include "yondel/lobby/yondel_battle_model.h"
#include "yondel/lobby/yondel_battle_top_menu.h"

namespace yondel {

namespace {

// Each key serves three purposes: it looks up the drama, tests whether the part is done and
// records its end.
constexpr std::string_view battlePart = UserFlagKey::IndexTutorialYondelBattleTopMenuPartBattle,
                           equipmentPart = UserFlagKey::IndexTutorialYondelBattleTopMenu;

/// Whether the player owns a main weapon for the current role.
bool HasMainWeapon()
{
    const YondelBattleModel& model = YondelBattleModel::Get();
    const auto preset = model.CurrentYondelPreset();
    // Without a preset or its role data, MediumRange decides which weapons are looked up.
    const YondelBattleRole role =
        preset && preset->RoleData ? preset->RoleData->roleType : YondelBattleRole::MediumRange;
    return !model.GetPartExtendInfoList(role, YondelBattleYondelPartsSlot::Main_Weapon).empty();
}

} // namespace

void UITutorialYondelBattleTopMenu::Open()
{
    const bool hasFought = TutorialManager::IsTutorialEnd(battlePart);
    const int dramaId = TutorialManager::GetMenuDramaId(hasFought ? equipmentPart : battlePart);
    // A drama id of 0 means that there is nothing to play, so the menu closes without starting a
    // routine.
    if (TutorialManager::IsTutorialEnd(equipmentPart) || dramaId == 0) return Close();
    UITutorialMenuBase::Open();
    Run(hasFought ? LeadToEquipment(dramaId) : LeadToBattle(dramaId));
}

Routine UITutorialYondelBattleTopMenu::LeadToBattle(int dramaId)
{
    co_await PlayDrama(dramaId, 0);
    co_await Spotlight(GetWindow<YondelBattleTopMenu>().TutorialButton());
    GetWindow<YondelBattleTopMenu>().OnClickStartTutorial();
    TutorialManager::SendTutorialEnd(battlePart);
}

/// This part of the tutorial is skipped until the player owns a suitable weapon.
Routine UITutorialYondelBattleTopMenu::LeadToEquipment(int dramaId)
{
    const Signal hasPresets;
    // Listening starts before the request, so that the answer can't arrive unnoticed.
    YondelBattleModel::Get().onRecvPreset.Add(*this, hasPresets.Raiser());
    YondelBattleModel::Get().RequestSelfPreset();
    co_await WaitUntil(hasPresets);
    // Leaving here records nothing, so the equipment part is tried again when the tutorial is next
    // opened.
    if (!HasMainWeapon()) co_return;
    co_await PlayDrama(dramaId, 0);
    co_await Spotlight(GetWindow<YondelBattleTopMenu>().EquipmentButton());
    GetWindow<YondelBattleTopMenu>().OnClickTopLoadWindow();
    const auto loadout = co_await WaitFor<UIYondelBattleEquipLoadWindow>();
    // The window can exist before its view does, and the lines below need the view.
    co_await WaitUntil([loadout] { return static_cast<bool>(loadout->YondelView); });
    // The speaking character stands in front of the yondel's view.
    UIUtility::SetActive(loadout->YondelView, false);
    // Brings the view back if the routine ends early, for example by an exception in FitWeapon().
    // The window may be gone by then, hence the check.
    Finally([loadout] {
        if (loadout) UIUtility::SetActive(loadout->YondelView, true);
    });
    co_await PlayDrama(dramaId, 1);
    UIUtility::SetActive(loadout->YondelView, true);
    co_await FitWeapon();
    co_await PlayDrama(dramaId, 2);
    TutorialManager::SendTutorialEnd(equipmentPart);
}

// Leads through one complete change of equipment: slot, weapon, confirmation, save and close.
// LeadToEquipment() has checked beforehand that a main weapon is owned, so the inventory should
// have a cell to point at.
Routine UITutorialYondelBattleTopMenu::FitWeapon()
{
    using Slot = YondelBattleYondelPartsSlot;
    constexpr float low = -200;
    const Ref<UIYondelBattleEquipLoadWindow> loadout = &GetWindow<UIYondelBattleEquipLoadWindow>();
    const auto& slots = loadout->YondelWeaponSlotCells();
    const auto slot = std::ranges::find(slots, Slot::Main_Weapon, [](const auto& cell) { return cell->SlotID(); });
    if (slot == slots.end()) throw Error(ErrorKind::None, "the loadout has no place for a main weapon");
    const auto place = *slot;
    co_await WaitUntil([loadout] { return loadout->IsReady(); });
    co_await Spotlight(place, "DIC_TUTORIAL_YONDELBATTLE_MENU_EQUIP_SELECT_SLOT", low);
    place->OnClickCell();

    const Ref<UIYondelBattleInventoryView> inventory = &loadout->NormalInventoryView();
    co_await Pause();
    // Takes the first cell found below the inventory, whichever weapon it shows. The search comes
    // after the slot was clicked, since that click decides what is listed.
    const Ref<UIYondelBattleEqiupLoadInventoryCell> weapon =
        inventory->object.FirstBelow<UIYondelBattleEqiupLoadInventoryCell>();
    co_await Spotlight(weapon, "DIC_TUTORIAL_YONDELBATTLE_MENU_EQUIP_SELECT_CELL", low);
    weapon->OnClickCell();
    co_await Spotlight(inventory->ConfirmButton());
    inventory->OnClickInventoryConfirm();

    co_await Spotlight(loadout->SaveButton(), "DIC_TUTORIAL_YONDELBATTLE_MENU_EQUIP_SAVE");
    loadout->OnClickSave();
    co_await PressDialogOk();
    co_await Spotlight(loadout->CloseButton());
    loadout->OnClickClose();
}

} // namespace yondel
