#pragma once
#include "items/smithing/forge/smithing_recipes.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class MaterialTypeRarityInfo;
class UILevelUpMaterialInfoCell;

/// One type of material that a piece of equipment takes, with the materials that the player has picked, or with the
/// highest rarity that is used automatically.
class UIEquipSmithingSelectMaterialTypeCell : public YondelBehaviour {
public:
    using OnClick = std::function<void(UIEquipSmithingSelectMaterialTypeCell&)>;
    /// Without `onClick` the cell only shows what is needed.
    void SetupBaseInfo(const EquipSmithingMaterialInfo& info, OnClick onClick = {});
    void SetupMaterial(std::vector<stack_item_struct> selected);
    void SetupUIAsDuplicateMode();

    const EquipSmithingMaterialInfo& MaterialInfo() const { return materialInfo; }
    const std::vector<stack_item_struct>& SelectedMaterialInfoList() const { return picked; }
    bool IsFilled() const { return Count() != 0 && Count() >= materialInfo.Amount; }
    void OnClickCell() { SafeInvoke(clicked, *this); }

private:
    std::uint32_t Count() const;

    Field<Ref<UILabel>> categoryName{"categoryName"}, materialCountLabel{"materialCountLabel"},
        materialPointLabel{"materialPointLabel"}, currentRarityLabel{"currentRarityLabel"};
    Field<Ref<UIItemDataIcon>> materialIcon{"materialIcon"};
    Field<Ref<SceneObject>> raritySelectRootObj{"raritySelectRootObj"}, selectMaterialRootObj{"selectMaterialRootObj"};
    Handlers<&UIEquipSmithingSelectMaterialTypeCell::OnClickCell> handlers;
    EquipSmithingMaterialInfo materialInfo;
    std::vector<stack_item_struct> picked;
    OnClick clicked;
};

/// A type of material, with the needed and the picked number.
class UIEquipSmithingSelectedMaterialCell : public YondelBehaviour {
public:
    void Setup(const EquipSmithingMaterialInfo& materialInfo);
    void SetCurrentCount(std::uint32_t count);

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> currCountLabel{"currCountLabel"}, requiredCountLabel{"requiredCountLabel"},
        materialTypeLabel{"materialTypeLabel"};
};

/// The player picks the materials of one type. Nothing is picked at first.
class UIEquipSmithingSelectMaterialWindow : public FieldWindow {
public:
    using OnPicked = std::function<void(const std::vector<stack_item_struct>&)>;
    /// `onPicked` is called now and after each change.
    void Setup(const EquipSmithingMaterialInfo& material, OnPicked onPicked);

private:
    void OnAppear() override;
    void OnDisappear() override;
    void UpdateMaterialCurrentCount();

    Field<Ref<UITable>> table{"table"};
    Field<Template<UILevelUpMaterialInfoCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UIEquipSmithingSelectedMaterialCell>> currentMaterialTypeInfo{"currentMaterialTypeInfo"};
    CellList<UILevelUpMaterialInfoCell> rows;
    std::uint32_t amount = 0;
    OnPicked onSelectedMaterial;
};

/// The rarities of one type of material. A tap selects all rarities up to the tapped one.
class UIEquipSmithingMaterialTypeFilterCell : public YondelBehaviour {
public:
    void Setup(const MaterialTypeRarityInfo& info);
    void OnClickRarityButton(int rarity);
    void ConfirmRarity() const;

private:
    Field<Ref<UIItemDataIcon>> materialTypeIcon{"materialTypeIcon"};
    Field<Ref<UILabel>> materialTypeNameLabel{"materialTypeNameLabel"};
    Field<std::vector<Ref<UIButton>>> rarityButtons{"rarityButtons"}; // from rarity 1 on
    Handlers<&UIEquipSmithingMaterialTypeFilterCell::OnClickRarityButton> handlers;
    std::uint64_t materialType = 0;
    std::uint32_t currentRarity = 0;
};

/// The player chooses up to which rarity materials are used automatically. Only the OK button saves the choice.
class UIEquipSmithingMaterialFilterWindow : public FieldWindow {
public:
    void Setup(const EquipSmithingCharacterPositionInfo& hero);
    void OnClickOk();

private:
    Field<Template<UIEquipSmithingMaterialTypeFilterCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UITable>> table{"table"};
    Handlers<&UIEquipSmithingMaterialFilterWindow::OnClickOk> handlers;
    CellList<UIEquipSmithingMaterialTypeFilterCell> cellList;
};

} // namespace yondel
