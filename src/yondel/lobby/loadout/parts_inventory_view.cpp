/*
 * Runs the list from which the player picks a part for one slot, and the trial of that part on the
 * preview yondel. InitView must come first. Open hides the part mounted in the slot and loads a
 * separate copy of it for trying on; each tap on a cell replaces that copy, and the reposition and
 * rotation requests adjust it. The view doesn't write to the preset: confirming passes the tried
 * part to a callback. Close takes the trial part away and shows the mounted one again.
 */
#include "yondel/lobby/loadout/parts_inventory_view.h"

#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/lobby/loadout/loadout_yondel.h"
#include "yondel/lobby/loadout/part_parameters.h"
#include "yondel/lobby/yondel_battle_model.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

using View = UIYondelBattleInventoryView;
using Cell = UIYondelBattleEqiupLoadInventoryCell;

void Cell::Setup(const PartInfo& part, std::function<void(const PartInfo&)> newOnClick)
{
    exntendInventoryPartInfo = part;
    onClick = std::move(newOnClick);
    const YondelPartsData& item = *part->ExtendData->YondelPartData;
    itemDataIcon->SetupWithLevel(item, item.level);
}
void Cell::SetAsSelected(bool flag) { UIUtility::SetActive(selectedRootObj, flag); }
void Cell::SetAsEquiping(bool flag) { UIUtility::SetActive(equipingRootObj, flag); }

View::UIYondelBattleInventoryView() = default;

void View::OnCreate()
{
    sortButton->OnChange.Add<&View::OnSortButtonChange>(*this);
    // The panel can be closed by its own button, so the flag follows its event. Otherwise the next
    // tap on a cell would open the panel again.
    parameterView->onParamViewOff.Add(*this, [this] { isDetailParamWindowOpened = false; });
}

void View::InitView(Shared<UIYondelBattleEquipLoadCharacter> previewCharacter)
{
    viewYondelCharacter = std::move(previewCharacter);
}

bool View::IsFreeSlot() const { return YondelBattleModel::IsFreeSlot(currentSlotId); }

// Close must come before opening another slot, since it shows the mounted part only for the slot
// stored last.
void View::Open(YondelBattleRole role, Slot slot, std::uint32_t currentSerial)
{
    UIUtility::SetActive(&object, true);
    currentSlotId = slot;
    CurrentSerial = currentSerial;
    equipingSerialList = viewYondelCharacter->GetLoadPartDataSerialList();
    selectingExtendInventoryPartInfo = {};
    using enum InventorySortKey;
    sortButton->Initialize({Default, Rarity, Level, HP, Defense, SpeedCorrection});

    partsList = YondelBattleModel::Get().GetPartExtendInfoList(role, slot);
    // Sets the basic order by part code. The later sort is stable, so parts with equal keys stay
    // in this order.
    std::ranges::stable_sort(
        partsList, {}, [](const PartInfo& part) { return part->ExtendData->YondelBattlePartData->yondelPartCode; });
    const auto equiping = std::ranges::find(partsList, currentSerial, &YondelBattlePartExtendInventoryInfo::Serial);
    // An empty slot, with serial 0, finds no part, and nothing is tried on at first.
    equipingExtendInventoryPartInfo = equiping == partsList.end() ? PartInfo() : *equiping;

    // Without this, the mounted part and the one being tried on would both be seen in the slot.
    if (auto& mounted = viewYondelCharacter->yondelLoadParts) mounted->ShowEquipSlot(slot, false);
    CreateViewModelObj(
        equipingExtendInventoryPartInfo, viewYondelCharacter->PresetInfoTemp->FindEquipLoadDataBySlot(slot));
    UpdateSelectedInventoryInfoLabel();
    // Fills the cells, so it must run before the search below, which needs the index in the sorted
    // order.
    OnSortButtonChange();
    const auto inUse = std::ranges::find(cells.Entries(), equipingExtendInventoryPartInfo);
    if (inUse != cells.Entries().end())
        inventoryTableView->FocusScrollPosition(
            inventoryTableView->object.Above<UIScrollView>(), static_cast<int>(inUse - cells.Entries().begin()));
}

void View::Close()
{
    // The slot is None once closed, so a second call does nothing.
    if (currentSlotId == Slot::None) return;
    // Stopped before the part is cleared, so that the load can't go on with a part that is gone.
    viewPartCharacterLoadRoutine.Stop();
    viewPartCharacter.Clear();
    cells.Clear();
    if (auto& mounted = viewYondelCharacter->yondelLoadParts) mounted->ShowEquipSlot(currentSlotId, true);
    currentSlotId = Slot::None;
    // Its event also resets the flag for the detail window.
    parameterView->OnClickClose();
    UIUtility::SetActive(&object, false);
}

void View::CreateViewModelObj(const PartInfo& part, const Shared<YondelBattlePartExtendSetInfo>& placement)
{
    if (!part) return;
    // Read before Clear below, which would lose it. If the player has moved one accessory to
    // another bone, the next one tapped starts with the same bone, offset and rotation. In a
    // weapon slot there is nothing to take over, and the part goes to its default place.
    const auto before = placement ? placement : IsFreeSlot() ? viewPartCharacter.extendSetInfo : placement;
    viewPartCharacterLoadRoutine.Stop();
    viewPartCharacter.Clear();
    // A new set is filled from the old values, so that moving the trial part doesn't alter the
    // placement stored in the preset.
    const auto set = Shared<YondelBattlePartExtendSetInfo>::Make(currentSlotId);
    set->Setup(part->Serial, currentSlotId, part->ExtendData);
    if (before) {
        set->UpdateBoneName(before->BoneName);
        set->UpdateCustomerOffset(before->CurrentSlotPositionOffset);
        set->UpdateCustomerRotate(before->CurrentSlotRotation);
    }
    viewPartCharacterLoadRoutine = StartRoutine(viewPartCharacter.Initialize(
        set, viewYondelCharacter->BattleData, [this](YondelPartsFieldData*) { OnViewPartLoaded(); }));
}

void View::OnViewPartLoaded()
{
    // Only parts in free slots can be placed by hand, so weapons don't open the placement
    // controls.
    if (!IsFreeSlot() || !viewPartCharacter.fieldPartData) return;
    // the rotation may come from the part's recommended place
    const Vec3 angles = viewPartCharacter.fieldPartData->transform.LocalAngles();
    // Stored because a later move applies the stored rotation again and would otherwise undo this
    // one.
    viewPartCharacter.extendSetInfo->UpdateCustomerRotate(angles);
    SafeInvoke(onRequestChangeOpenPartEdit, angles);
}

void View::OnClickInventoryCell(const PartInfo& part)
{
    selectingExtendInventoryPartInfo = part;
    // No placement is given, so that an accessory takes over that of the part tried before it.
    CreateViewModelObj(part, {});
    cells.Refresh();
    UpdateSelectedInventoryInfoLabel();
    if (isDetailParamWindowOpened) OnClickOpenParamDetail();
}

void View::RefreshTableCell(Cell& cell, const PartInfo& part)
{
    cell.Setup(part, [this](const PartInfo& tapped) { OnClickInventoryCell(tapped); });
    cell.SetAsSelected(part == selectingExtendInventoryPartInfo);
    // The list covers the whole preset, so parts worn in other slots are marked too.
    cell.SetAsEquiping(std::ranges::count(equipingSerialList, part->Serial) != 0);
}

void View::UpdateSelectedInventoryInfoLabel()
{
    // Just after opening nothing is selected, so the labels show the placeholder, though the part
    // in use may be on the yondel and can be confirmed.
    const PartInfo& part = selectingExtendInventoryPartInfo;
    const auto row = part ? part->ExtendData->YondelBattlePartData : Row<YondelBattlePartsData>();
    const std::string none = part ? "" : TextOf("DIC_CMN_EMPTY_NUM");
    selectingPartNameLabel->SetText(row ? std::string(row->name) : none);
    selectingPartLvLabel->SetText(part ? Format("{0}", part->ExtendData->YondelPartData->level) : none);
    selectingPartDescriptionLabel->SetText(row ? std::string(row->description) : none);
    partCompatibilityDisplay->Setup(row);
    UIUtility::EnableButton(confirmButton, CanConfirm());
}

std::vector<View::PartInfo> View::GetSortedPartsArray() const
{
    const InventorySortKey key = sortButton->SortKey();
    // Sorting is ascending, so the negated keys put the highest first: levels 10 and 30 become -10
    // and -30, and 30 leads. The keys ending in Desc put the lowest first.
    const auto place = [key](const PartInfo& part) -> double {
        const YondelPartsData& item = *part->ExtendData->YondelPartData;
        const YondelBattlePartsData& row = *part->ExtendData->YondelBattlePartData;
        switch (key) {
            using enum InventorySortKey;
        case Default:
        case Rarity:
            return -double(item.rarity);
        case RarityDesc:
            return item.rarity;
        case Level:
            return -double(item.level);
        case LevelDesc:
            return item.level;
        case HP:
            return -double(row.hp);
        case HPDesc:
            return row.hp;
        case Defense:
            return -double(row.defense);
        case DefenseDesc:
            return row.defense;
        case SpeedCorrection:
            return -row.charaSpeedCorretcion;
        case SpeedCorrectionDesc:
            return row.charaSpeedCorretcion;
        default:
            return 0;
        }
    };
    // Sorts a copy, so that the order by part code is kept for the next choice of key.
    auto sorted = partsList;
    std::ranges::stable_sort(sorted, {}, place);
    return sorted;
}

void View::OnSortButtonChange()
{
    cells.Fill(inventoryTableView, partsInventoryCellTemplate, GetSortedPartsArray(),
        [this](Cell& cell, const PartInfo& part) { RefreshTableCell(cell, part); });
}

bool View::CanConfirm() const
{
    const PartInfo& part =
        selectingExtendInventoryPartInfo ? selectingExtendInventoryPartInfo : equipingExtendInventoryPartInfo;
    // The slot's own part may be confirmed again, for example after being moved. If this slot
    // holds serial 7 and others hold 8 and 9, then 7 and an unused 12 pass, but 8 doesn't.
    return part && (part->Serial == CurrentSerial || std::ranges::count(equipingSerialList, part->Serial) == 0);
}

void View::OnClickInventoryConfirm()
{
    // The callback gets a reference to the view's own part, which Close clears, so it must take
    // what it needs before that.
    if (viewPartCharacter.extendSetInfo && CanConfirm()) SafeInvoke(onConfirm, viewPartCharacter);
}

void View::OnClickInventoryRemove() { SafeInvoke(onRemove); }
void View::OnClickSelectInventoryCancel() { SafeInvoke(onCancel); }

void View::OnClickOpenParamDetail()
{
    // Charts are shown for weapon slots only. A tap on a cell also comes here while the window is
    // open, to show the new selection.
    parameterView->SetupInventoryData(equipingExtendInventoryPartInfo, selectingExtendInventoryPartInfo, !IsFreeSlot());
    isDetailParamWindowOpened = true;
}

void View::RequestViewCharaReposition(Vec3 worldPos)
{
    // Requests that arrive before the model has loaded are dropped.
    if (!viewPartCharacter.fieldPartData) return;
    Transform& part = viewPartCharacter.fieldPartData->transform;
    // The part also stays where it is if no bone is near enough to the new place.
    Transform* bone = part.Position() == worldPos ? nullptr : viewYondelCharacter->FindBoneObj(worldPos);
    if (!bone) return;
    // The parent is changed first, so that the angles count from the new bone and the local
    // position read at the end is the offset from it.
    part.SetParent(bone);
    part.SetPosition(worldPos);
    part.SetLocalAngles(viewPartCharacter.extendSetInfo->CurrentSlotRotation);
    viewPartCharacter.extendSetInfo->UpdateBoneName(bone->object.name);
    viewPartCharacter.extendSetInfo->UpdateCustomerOffset(part.LocalPosition());
}

void View::RequestViewCharaRotation(Vec3 eulerAngles)
{
    if (!viewPartCharacter.fieldPartData) return;
    viewPartCharacter.fieldPartData->transform.SetLocalAngles(eulerAngles);
    // Kept in step with the model, since the set is what confirming hands over and what a later
    // move applies.
    viewPartCharacter.extendSetInfo->UpdateCustomerRotate(eulerAngles);
}

} // namespace yondel
