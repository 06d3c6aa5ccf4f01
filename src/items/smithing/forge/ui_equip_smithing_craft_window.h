#pragma once
#include "items/smithing/forge/smithing_recipes.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;
class UICampaignBand;
class UIEquipSmithingSelectMaterialTypeCell;

/// The main and sub equipment of one rarity, and the chance to get it.
class UIEquipSmithingEquipmentCell : public YondelBehaviour {
public:
    void Setup(Row<ItemData> item0, Row<ItemData> item1, float rate);

private:
    Field<Ref<UIItemDataIcon>> position0{"position0"}, position1{"position1"};
    Field<Ref<UILabel>> rateLabel{"rateLabel"};
};

/// The player picks the materials of one slot for a hero. In "recommended" mode the window fills several slots
/// automatically.
class UIEquipSmithingCraftWindow : public FieldWindow {
public:
    void Setup(const EquipSmithingCharacterPositionInfo& hero);

    /// Called with the hero, materials and points (with the bonus) of the slot that the player has filled. Without a
    /// hero if the player closes the window.
    std::function<void(Row<CharacterData>, const std::vector<stack_item_struct>&, std::uint32_t)> onClickSelectFinished;
    std::function<void(const std::vector<SmithingProductQueueInfo>&)> onClickFinishedAsDuplictae;

    // Used by the tutorial.
    std::function<void(bool)> OnCheckMateialEnough; // called after each switch between the two modes
    UIButton* GetCreateButton() const { return createButton.Get(); }
    UIButton* GetRecommandButton() const { return recommendedButton.Get(); }
    void OnClickCreateTutorial() { HandOverRecommended(1); }

    void OnClickRecommended();
    void OnClickCreate();
    void OnClickOpenProvidableEquipmentsList();
    void OnClickClose() override;

private:
    using This = UIEquipSmithingCraftWindow;
    using TypeCell = UIEquipSmithingSelectMaterialTypeCell;
    void OnCreate() override;
    void OnAppear() override;
    void ShowWornEquipment();
    void SetDuplicateMode(bool isOn);
    void OnClickMaterialTypeCell(TypeCell& cell);
    /// Suggests contents for the free slots again. Returns the text key of the reason if there are none.
    std::string_view Recommend();
    void OfferRecommended();
    void OnChangedCraftResultPopup();
    void HandOverRecommended(std::size_t count);

    std::vector<stack_item_struct> PickedMaterials() const;
    /// Includes the smithy's bonus.
    std::uint32_t PointOfRecommended(std::size_t slot) const;
    std::uint32_t ShownPoint() const;
    bool IsAllMaterialFilled() const;
    void SetupMaterialPoint();
    void ShowChances();

    Field<Ref<UITable>> materialTypeGrid{"materialTypeGrid"}, productGrid{"productGrid"};
    Field<Template<TypeCell>> materialTypeCellPrefab{"materialTypeCellPrefab"};
    Field<Template<UIEquipSmithingEquipmentCell>> equipmentCellPrefab{"equipmentCellPrefab"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, materialPointLabel{"materialPointLabel"},
        materialBonusLabel{"materialBonusLabel"}, currentMaterialPointLabel{"currentMaterialPointLabel"},
        currentlySelectedCraftResult{"currentlySelectedCraftResult"},
        notEnoughtMaterialLabel{"notEnoughtMaterialLabel"}, noProductLabel{"noProductLabel"};
    Field<Ref<SceneObject>> selectCraftResultRoot{"selectCraftResultRoot"},
        recommendButtonEffectObj{"recommendButtonEffectObj"}, duplicteCreateRootObj{"duplicteCreateRootObj"};
    Field<Ref<UIPopupList>> selectCraftResultPopup{"selectCraftResultPopup"};
    Field<Ref<UIButton>> createButton{"createButton"}, recommendedButton{"recommendedButton"};
    Field<Ref<UIItemDataIcon>> charaIcon{"charaIcon"};
    Field<std::vector<Ref<UIItemDataIcon>>> equipIcons{"equipIcons"};
    Field<Ref<CountPicker>> duplicateCount{"duplicateCount"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Handlers<&This::OnClickRecommended, &This::OnClickCreate, &This::OnClickOpenProvidableEquipmentsList> handlers;

    CellList<TypeCell> materialTypeCellList;
    CellList<UIEquipSmithingEquipmentCell> equipmentCells;
    std::optional<EquipSmithingCharacterPositionInfo> info;
    bool isDuplicateMode = false;
    std::vector<SmithingProductQueueInfo> recommended;
    std::size_t selectCraftResultIndex = 0; // the suggested slot whose chances are shown
};

} // namespace yondel
