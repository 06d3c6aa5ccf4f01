#pragma once
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "yondel/battle/fighters/yondel_battle_yondel_model.h"
#include "yondel/lobby/loadout_presets.h"

namespace yondel {

class UIInventorySortButton;
class UIYondelBattleEquipLoadCharacter;
class UIYondelBattlePartCompatibilityDisplay;
class UIYondelBattlePartParameterView;

class UIYondelBattleEqiupLoadInventoryCell final : public YondelBehaviour {
public:
    using PartInfo = Shared<YondelBattlePartExtendInventoryInfo>;
    void Setup(const PartInfo& part, std::function<void(const PartInfo&)> newOnClick);
    std::string_view Name() const { return exntendInventoryPartInfo->ExtendData->YondelPartData->name; }
    void SetAsSelected(bool flag);
    void SetAsEquiping(bool flag);
    void OnClickCell() { SafeInvoke(onClick, exntendInventoryPartInfo); }

private:
    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<SceneObject>> selectedRootObj{"selectedRootObj"}, equipingRootObj{"equipingRootObj"};
    Handlers<&UIYondelBattleEqiupLoadInventoryCell::OnClickCell> handlers;
    PartInfo exntendInventoryPartInfo;
    std::function<void(const PartInfo&)> onClick;
};

/// The parts that fit into one slot of the loadout. The yondel wears the one that is tapped until the player decides.
class UIYondelBattleInventoryView final : public YondelBehaviour {
public:
    using Slot = YondelBattleYondelPartsSlot;
    using PartInfo = Shared<YondelBattlePartExtendInventoryInfo>;

    UIYondelBattleInventoryView(); // where the classes of its widgets are known
    void InitView(Shared<UIYondelBattleEquipLoadCharacter> previewCharacter);
    /// With the part that is in the slot, or 0.
    void Open(YondelBattleRole role, Slot slot, std::uint32_t currentSerial);
    void Close();
    std::function<void(const YondelBattleLoadPartsCharacter&)> onConfirm;
    std::function<void()> onRemove, onCancel;
    /// The part may be placed freely; it is turned like this now.
    std::function<void(Vec3 rotation)> onRequestChangeOpenPartEdit;

    /// Hangs it on the nearest bone.
    void RequestViewCharaReposition(Vec3 worldPos);
    void RequestViewCharaRotation(Vec3 eulerAngles);

    UIButton* ConfirmButton() const { return confirmButton.Get(); }
    void OnClickInventoryConfirm();
    void OnClickInventoryRemove();
    void OnClickSelectInventoryCancel();
    void OnClickOpenParamDetail();
    void OnSortButtonChange();

private:
    using This = UIYondelBattleInventoryView;
    void OnCreate() override;
    void OnClickInventoryCell(const PartInfo& part);
    void RefreshTableCell(UIYondelBattleEqiupLoadInventoryCell& cell, const PartInfo& part);
    /// `placement`: as that one is placed; else as the one before in a free slot.
    void CreateViewModelObj(const PartInfo& part, const Shared<YondelBattlePartExtendSetInfo>& placement);
    void OnViewPartLoaded();
    void UpdateSelectedInventoryInfoLabel();
    std::vector<PartInfo> GetSortedPartsArray() const;
    bool IsFreeSlot() const;
    /// A part can't be in two slots.
    bool CanConfirm() const;

    Field<Ref<UIYondelBattlePartParameterView>> parameterView{"parameterView"};
    Field<Template<UIYondelBattleEqiupLoadInventoryCell>> partsInventoryCellTemplate{"partsInventoryCellTemplate"};
    Field<Ref<CarouselTableView>> inventoryTableView{"inventoryTableView"};
    Field<Ref<UILabel>> selectingPartLvLabel{"selectingPartLvLabel"}, selectingPartNameLabel{"selectingPartNameLabel"},
        selectingPartDescriptionLabel{"selectingPartDescriptionLabel"};
    Field<Ref<UIYondelBattlePartCompatibilityDisplay>> partCompatibilityDisplay{"partCompatibilityDisplay"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UIInventorySortButton>> sortButton{"sortButton"};
    Handlers<&This::OnClickInventoryConfirm, &This::OnClickInventoryRemove, &This::OnClickSelectInventoryCancel,
        &This::OnClickOpenParamDetail>
        handlers;

    CarouselList<UIYondelBattleEqiupLoadInventoryCell, PartInfo> cells;
    Shared<UIYondelBattleEquipLoadCharacter> viewYondelCharacter;
    YondelBattleLoadPartsCharacter viewPartCharacter; // what the yondel wears for the moment
    Running viewPartCharacterLoadRoutine;
    std::vector<PartInfo> partsList;
    PartInfo equipingExtendInventoryPartInfo, selectingExtendInventoryPartInfo;
    Slot currentSlotId = Slot::None; // None while it is closed
    std::uint32_t CurrentSerial = 0;
    std::vector<std::uint32_t> equipingSerialList;
    bool isDetailParamWindowOpened = false;
};

} // namespace yondel
