#pragma once
#include "characters/menu_models/ui_model_view.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/window_base.h"
#include "yondel/lobby/loadout_presets.h"

namespace yondel {

class UIYondelBattleEquipLoadCharacter;
class UIYondelBattleExtendInventoryView;
class UIYondelBattleInventoryView;
class UIYondelBattlePartPlacement;
class YondelBattleLoadPartsCharacter;

/// The cell of one slot, or of the body or base.
class UIYondelBattleEquipLoadSlotCellSetting final : public YondelBehaviour {
public:
    void Setup(YondelBattlePartsCategory category, YondelBattleYondelPartsSlot slot,
        std::function<void(UIYondelBattleEquipLoadSlotCellSetting&)> newOnClick);
    YondelBattlePartsCategory PartsCategory() const { return partsCategory; }
    YondelBattleYondelPartsSlot SlotID() const { return slotId; } // None for the body and the base

    void Clear();
    void SetupPartInfo(const YondelBattlePartExtendData& part);
    void SetupOnlyIcon(const IconData& icon, std::string_view name);
    void OnClickCell() { SafeInvoke(onClick, *this); }

private:
    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"};
    Handlers<&UIYondelBattleEquipLoadSlotCellSetting::OnClickCell> handlers;
    YondelBattlePartsCategory partsCategory{};
    YondelBattleYondelPartsSlot slotId{};
    std::function<void(UIYondelBattleEquipLoadSlotCellSetting&)> onClick;
};

/// The combined values of the whole loadout.
class UIYondelBattleLoadoutParameters final : public YondelBehaviour {
public:
    void Show(const YondelBattlePresetInfo& preset);

private:
    Field<Ref<UILabel>> totalHpParamLabel{"totalHpParamLabel"}, totalDefParamLabel{"totalDefParamLabel"},
        baseAtkParamLabel{"baseAtkParamLabel"}, baseMaxSpeedLabel{"baseMaxSpeedLabel"},
        speedCorrectionLabel{"speedCorrectionLabel"}, actionSkillNameLabel{"actionSkillNameLabel"},
        actionSkillBaseParamLabel{"actionSkillBaseParamLabel"},
        actionSkillParamCorrectionLabel{"actionSkillParamCorrectionLabel"};
    Field<std::vector<Ref<SceneObject>>> atkPvEStarObj{"atkPvEStarObj"}, atkPvPStarObj{"atkPvPStarObj"};
};

/// The window in which the player equips the yondel for battles. It edits a copy of the current preset until the player
/// saves.
class UIYondelBattleEquipLoadWindow final : public WindowBase {
public:
    enum class CategoryGroupType { InventoryView, Base, Visual };
    UIYondelBattleEquipLoadWindow();
    ~UIYondelBattleEquipLoadWindow() override;
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Starts again with the current preset.
    void Setup();

    // Used by the lobby's tutorial.
    Ref<UIModelView> YondelView;
    UIButton* CloseButton() const { return closeButton.Get(); }
    UIButton* SaveButton() const { return saveButton.Get(); }
    UIYondelBattleInventoryView& NormalInventoryView() const { return *normalInventoryView; }
    using SlotCell = UIYondelBattleEquipLoadSlotCellSetting;
    const std::vector<Ref<SlotCell>>& YondelWeaponSlotCells() const { return yondelWeaponSlotCells; }
    /// Whether the yondel is loaded with all its parts, so that its slots can be used.
    bool IsReady() const
    {
        return viewYondelCharacter && loadOneYondelRoutine.Done() && replaceNormalPartRoutine.Done();
    }

    void OnClickClose();
    /// Closes the list of parts, bodies or bases if one is open, else the window.
    void OnBackButtonEvent();
    void OnClickSave();
    void OnClickOpenPresetSelection();
    void OnClickRenamePreset();
    void OnTurnLeft() { SetupHorizonalRotation(horizonalRotSpeed); }
    void OnTurnRight() { SetupHorizonalRotation(-horizonalRotSpeed); }
    void SetupHorizonalRotation(float speed);

private:
    using This = UIYondelBattleEquipLoadWindow;
    using Slot = YondelBattleYondelPartsSlot;
    enum class Tab { Base, Visual };

    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override { RemoveView(); }
    void OnUpdate() override;
    void OnDestroy() override { RemoveView(); }
    YondelBattlePresetInfo& Preset() const;

    void LoadYondel(const YondelBattlePresetInfo& preset);
    Routine CreateBattleBlockYondel(Shared<UIYondelBattleEquipLoadCharacter> yondel);
    void RemoveView();
    void PlaceView();
    void ResetYondelTransform();
    void UpdateYondelTrasform(Slot slot);

    void SetupAllSlotCells();
    void OnClickSlot(SlotCell& cell);
    /// Returns to the view from which the list was opened.
    void CloseInventory();
    void UpdateEquipLoadState(CategoryGroupType category);
    void ReplaceEquipSlot(const YondelBattleLoadPartsCharacter* part);
    void OnBodyConfirmed(const YondelBattleBodyExtendInventoryInfo& body);
    void OnBaseConfirmed(const YondelBattleBaseExtendInfo& base, bool removeAll);
    void RenamePreset(const std::string& newName);

    Field<Ref<UIButton>> closeButton{"closeButton"}, saveButton{"saveButton"};
    Field<Ref<UILabel>> renamePresetButtonLabel{"renamePresetButtonLabel"};
    Field<Ref<UIToggle>> basePartTab{"basePartTab"}, accessoryPartTab{"accessoryPartTab"};
    Field<Ref<SceneObject>> categoryGroupRootObj{"categoryGroupRootObj"},
        categoryGroupBaseRootObj{"categoryGroupBaseRootObj"}, categoruGroupVisualRootObj{"categoruGroupVisualRootObj"};
    Field<Ref<SlotCell>> yondelBaseSlotCell{"yondelBaseSlotCell"}, yondelBodySlotCell{"yondelBodySlotCell"};
    Field<std::vector<Ref<SlotCell>>> yondelWeaponSlotCells{"yondelWeaponSlotCells"},
        yondelAccessorySlotCells{"yondelAccessorySlotCells"};
    Field<Ref<UIYondelBattleLoadoutParameters>> parameters{"parameters"};
    Field<Ref<UIYondelBattleInventoryView>> normalInventoryView{"normalInventoryView"};
    Field<Ref<UIYondelBattleExtendInventoryView>> extendInventoryView{"extendInventoryView"};
    Field<Ref<UIYondelBattlePartPlacement>> partPlacement{"partPlacement"};
    Field<float> horizonalRotSpeed{"horizonalRotSpeed", 6}; // speed in degrees per frame at the start of a turn
    Handlers<&This::OnClickClose, &This::OnClickSave, &This::OnClickOpenPresetSelection, &This::OnClickRenamePreset,
        &This::OnTurnLeft, &This::OnTurnRight>
        handlers;
    BackKey<&This::OnBackButtonEvent> backKey;

    Tabs<Tab> tabs;
    Slot currentSlot = Slot::None;
    Shared<UIYondelBattleEquipLoadCharacter> viewYondelCharacter; // none without a current preset
    // stopped before the character is destroyed
    Running loadOneYondelRoutine, replaceNormalPartRoutine, changeBodyRoutine;
    bool hasChanges = false;
    Vec3 yondelViewPosition{0}, yondelRotation{0};
    float turnSpeed = 0, turnSlowing = 0;
};

} // namespace yondel
