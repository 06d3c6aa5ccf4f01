/*
 * Carries a facility from being lifted off the floor, or taken from the inventory, to its new
 * place. `moved` is the facility in hand, and `afterAnswer` has a value while a request to the
 * server is pending, which blocks further moving, turning and deciding. A move ends through
 * OnUpdateYondelFacilitySet or Abandon, and both finish with CloseMoveMenu. Items from the
 * inventory enter through Take, which selects, replaces, presents or starts placing them, and
 * waits in `onceReady` if the floor isn't ready.
 */
#include "yondel/facilities/menus/facility_move.h"

#include "engine/log.h"
#include "menus/tutorials/tutorial_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "yondel/facilities/facility_presentations.h"
#include "yondel/facilities/figures/beast_floor.h"
#include "yondel/facilities/figures/facility_guides.h"
#include "yondel/facilities/figures/facility_npcs.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/menus/facility_selection.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

void FacilityMove::OpenMoveMenu()
{
    moved = editor.SelectedFacilityObject();
    if (!moved) return;
    moved->OnEditStart();
    Lift();
    menu.SlideIn(editor.FacilityMoveMenu);
    // A facility fresh from the inventory has no former place to return to, so it gets the store
    // button instead of the cancel button.
    UIUtility::SetActive(editor.FacilityMoveMenuCancelButton, !moved->IsTempSet);
    UIUtility::SetActive(editor.FacilityMoveMenuStoreButton, moved->IsTempSet);
    UIUtility::SetLabelText(editor.MoveFacilityNameLabel, editor.selection->FacilityName());
    editor.UpdateBeastFloorButton();
    editor.selection->CloseSelectedMenu();
    editor.CloseTopMenu();
    editor.npcs->SwitchNpcCollider(false);
}

// Once lifted, the facility stays out of the list until PutOnFloor. Lifting it twice does no harm,
// which OnFacilityListUpdated relies on.
void FacilityMove::Lift()
{
    std::erase(editor.floor->ObjectInstallList, moved.Get());
    editor.floor->ShowPlacementMarks(true);
}

// Clears `moved` and `afterAnswer`, so callers must copy what they still need from them first.
void FacilityMove::CloseMoveMenu()
{
    moved = nullptr;
    afterAnswer.reset();
    YondelFacilityInstallModel::Get().OnUpdateYondelFacilitySet.RemoveAll(*this);
    editor.UpdateBeastFloorButton();
    editor.floor->ShowPlacementMarks(false);
    menu.SlideOut();
    editor.selection->OpenSelectedMenu();
    editor.npcs->SwitchNpcCollider(true);
}

void FacilityMove::MoveTo(GridPlace block)
{
    // The request carried the place at that moment, so the facility must not move until the answer
    // is there.
    if (!moved || afterAnswer) return;
    const FacilityFloor& floor = *editor.floor;
    moved->UpdateMove(floor.DisplayFloor(), block, floor.CanInstalled({block, moved->Square().side}, *moved));
}

void FacilityMove::Turn(float direction)
{
    constexpr float LocationTurnAngle = 45;
    // A direction of -1 turns by -45 degrees. Square() doesn't depend on the rotation, so the fit
    // needs no new test.
    if (moved && !afterAnswer) moved->Turn(LocationTurnAngle * direction);
}

void FacilityMove::OnMoveMenuDecision(std::function<void()> onReceiveMoveEnd)
{
    const FacilityFloor& floor = *editor.floor;
    if (!moved || afterAnswer || !floor.IsReady() || !floor.CanInstalled(moved->Square(), *moved)) return;
    if (UIYondelAlertRazuz::IsBattleEventStacked() &&
        !TutorialManager::IsTutorialEnd("FLAG_TUTORIAL_GACHA_FACILITY_ARRANGED"))
        return;
    if (!moved->RequestSet(true)) return;
    // Set after the request has gone out, so a failed one leaves the move open for another try.
    // Even an empty callback gives the optional a value, and that value marks the waiting.
    afterAnswer = std::move(onReceiveMoveEnd);
    YondelFacilityInstallModel::Get().OnUpdateYondelFacilitySet.Add<&FacilityMove::OnUpdateYondelFacilitySet>(*this);
}

void FacilityMove::OnUpdateYondelFacilitySet()
{
    // If the server refused, the next facility list puts the facility back.
    const auto then = afterAnswer.value_or(nullptr);
    if (moved) {
        moved->OnEditDecision();
        PutOnFloor(*moved);
    }
    CloseMoveMenu();
    // The callback runs last, when the move is fully closed, so it may start another one.
    SafeInvoke(then);
}

void FacilityMove::PutOnFloor(FacilityObjectData& facility)
{
    // A new facility list may already contain it, and it must not be listed twice.
    if (!editor.floor->FindInstalled(facility.SerialCode)) editor.floor->ObjectInstallList.push_back(&facility);
}

void FacilityMove::OnMoveMenuCancel()
{
    // If the server doesn't answer, the player can cancel.
    if (!moved || (afterAnswer && CommunicationWaiting::IsWaiting())) return;
    if (!moved->IsTempSet) return Abandon();
    Ask("DIC_YONDEL_FACILITY_MOVE_CANCEL", WhileAlive(*this, [this] { Abandon(); }));
}

void FacilityMove::Abandon()
{
    // Emptying `moved` first makes OnSelectionChanged return at once if dropping the selection
    // below leads there.
    const Ref<FacilityObjectData> facility = std::exchange(moved, nullptr);
    if (!facility) return;
    facility->OnEditCancel();
    // The floor is compared after the cancel. A facility that belongs to floor 2 goes dormant if
    // floor 3 is now shown.
    if (!facility->IsTempSet && facility->Place().floor == editor.floor->DisplayFloor()) {
        PutOnFloor(*facility);
    } else {
        facility->Dormancy();
        if (editor.SelectedFacilityObject() == facility.Get()) editor.SetSelectedFacilityObject(nullptr);
    }
    CloseMoveMenu();
}

void FacilityMove::ResetMoveMenuPos()
{
    Abandon();
    menu.SnapOut();
    onceReady = nullptr;
}

void FacilityMove::OnSelectionChanged()
{
    if (!moved) return;
    // The new facility list may arrive before the answer.
    const auto then = afterAnswer.value_or(nullptr);
    // Abandon also removes the handler for the answer, so the callback can't run a second time
    // when the answer comes.
    Abandon();
    SafeInvoke(then);
}

void FacilityMove::OnFacilityListUpdated()
{
    if (moved && !afterAnswer) {
        // The new list may include the facility in hand, so it is lifted again. Moving it to its
        // own block tests the fit against the new neighbours.
        Lift();
        MoveTo(moved->Place().block);
    }
    // Emptied before the call, because Take stores itself here again if the floor still isn't
    // ready.
    SafeInvoke(std::exchange(onceReady, nullptr));
}

bool FacilityMove::OnSelectedItemFromOutSide(const Item& item, bool isJustBought)
{
    return Take(item, isJustBought, editor.selection->TakeReplacedSerial());
}

// True also means that the item was put off until the floor is ready. A later call overwrites a
// waiting one. If the facility to be replaced is no longer installed, the item is treated like any
// other.
bool FacilityMove::Take(const Item& item, bool isJustBought, std::optional<std::uint32_t> replacedSerial)
{
    const auto data = YondelFacilityInstallModel::GetFacilityData(item->ItemCode);
    if (!data) {
        Log(LogKind::Warning, Format("there is no facility {0}", item->ItemCode));
        return false;
    }
    editor.beasts->Leave(); // nothing can be placed on the beast floor
    if (!editor.floor->IsReady()) {
        onceReady = [=, this] { Take(item, isJustBought, replacedSerial); };
        return true;
    }
    editor.guides->SetRecommendation(false);
    if (const FacilityObjectData* replaced = replacedSerial ? editor.floor->FindInstalled(*replacedSerial) : nullptr)
        return Replace(*replaced, *item, *data);
    if (FacilityObjectData* installed = editor.floor->FindInstalled(item->Serial))
        editor.SetSelectedFacilityObject(installed);
    else if (isJustBought)
        editor.presentations->StartPurchaseDirection(item);
    else
        StartInstallationMode(item);
    return true;
}

bool FacilityMove::Replace(
    const FacilityObjectData& before, const ItemInventoryInfo& item, const YondelFacilityData& data)
{
    if (editor.floor->FindInstalled(item.Serial)) {
        Tell("DIC_YONDEL_FACILITY_REPLACE_ERROR2");
        return false;
    }
    // The new facility keeps the first block but brings its own size: a side of 3 in place of a
    // side of 2 needs 9 blocks instead of 4.
    if (!editor.floor->CanInstalled({before.Place().block, data.requiredBlock}, before)) {
        Tell("DIC_YONDEL_FACILITY_REPLACE_ERROR3");
        return false;
    }
    return before.RequestReplaceWith(item.Serial);
}

void FacilityMove::StartInstallationMode(const Item& item)
{
    // Ends a running move first, so that its facility is back in place before the free blocks are
    // searched.
    Abandon();
    FacilityFloor& floor = *editor.floor;
    const auto data = YondelFacilityInstallModel::GetFacilityData(item->ItemCode);
    const auto block = floor.Grid().FirstFree(OrEmpty(data).requiredBlock, floor.Taken());
    if (!block) return Tell("DIC_YONDEL_FACILITY_REPLACE_ERROR1");
    FacilityObjectData& facility = floor.ObjectOfSerial(item->Serial);
    facility.TempSet(*data, floor.DisplayFloor(), *block);
    floor.NeedModel(facility);
    facility.OnEditStart();
    // OpenMoveMenu takes the selected facility, so the selection has to come before it.
    editor.SetSelectedFacilityObject(&facility);
    OpenMoveMenu();
    SelectedItemFromOutSideFinish(item);
}

} // namespace yondel
