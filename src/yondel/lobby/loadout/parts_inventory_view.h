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

/// Lists the parts that fit into a slot of the loadout. While the player is choosing, the yondel wears the tapped part.
class UIYondelBattleInventoryView final : public YondelBehaviour {
public:
    using Slot = YondelBattleYondelPartsSlot;
    using PartInfo = Shared<YondelBattlePartExtendInventoryInfo>;

    UIYondelBattleInventoryView(); // defined where the classes of its widgets are complete
    void InitView(Shared<UIYondelBattleEquipLoadCharacter> previewCharacter);
    /// `currentSerial` is the part in the slot, or 0.
    void Open(YondelBattleRole role, Slot slot, std::uint32_t currentSerial);
    void Close();
    std::function<void(const YondelBattleLoadPartsCharacter&)> onConfirm;
    std::function<void()> onRemove, onCancel;
    /// Called when a part that can be placed freely has loaded, with its present rotation.
    std::function<void(Vec3 rotation)> onRequestChangeOpenPartEdit;

    /// Moves the part to this position and attaches it to the nearest bone.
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
    /// Places the part as `placement` says. Without it, an accessory is placed like the one that was tried on before.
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
    YondelBattleLoadPartsCharacter viewPartCharacter; // the part that is being tried on
    Running viewPartCharacterLoadRoutine;
    std::vector<PartInfo> partsList;
    PartInfo equipingExtendInventoryPartInfo, selectingExtendInventoryPartInfo;
    Slot currentSlotId = Slot::None; // None while the view is closed
    std::uint32_t CurrentSerial = 0;
    std::vector<std::uint32_t> equipingSerialList;
    bool isDetailParamWindowOpened = false;
};

} // namespace yondel
