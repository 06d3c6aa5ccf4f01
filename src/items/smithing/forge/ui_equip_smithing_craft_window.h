#pragma once
#include "items/smithing/forge/smithing_recipes.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;
class UICampaignBand;
class UIEquipSmithingSelectMaterialTypeCell;

/// The two pieces of one rarity, and the chance of it.
class UIEquipSmithingEquipmentCell : public YondelBehaviour {
public:
    void Setup(Row<ItemData> item0, Row<ItemData> item1, float rate);

private:
    Field<Ref<UIItemDataIcon>> position0{"position0"}, position1{"position1"};
    Field<Ref<UILabel>> rateLabel{"rateLabel"};
};

/// Makes up a slot of the smithy for one hero, out of materials that the player picks; or several, which are filled for
/// him ("recommended").
class UIEquipSmithingCraftWindow : public FieldWindow {
public:
    void Setup(const EquipSmithingCharacterPositionInfo& hero);

    /// The slot that he has made up by hand, with its points after the bonus; without a hero when he leaves.
    std::function<void(Row<CharacterData>, const std::vector<stack_item_struct>&, std::uint32_t)> onClickSelectFinished;
    std::function<void(const std::vector<SmithingProductQueueInfo>&)> onClickFinishedAsDuplictae;

    // For the tutorial.
    std::function<void(bool)> OnCheckMateialEnough; // after each switch of the mode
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
    /// Fills the free slots anew, and answers the key of why none could be.
    std::string_view Recommend();
    void OfferRecommended();
    void OnChangedCraftResultPopup();
    void HandOverRecommended(std::size_t count);

    std::vector<stack_item_struct> PickedMaterials() const;
    /// After the bonus.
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
    std::size_t selectCraftResultIndex = 0; // the one whose chances are shown
};

} // namespace yondel
