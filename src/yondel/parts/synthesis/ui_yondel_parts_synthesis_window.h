#pragma once
#include "items/spending/gold_cost.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICommonSynthesisConfirmWindow;
class UIYondelPartsSynthesisMaterialCell;
class UIYondelPartsSynthesisSelectResultCell;

/// Makes a part out of several of one group: with luck a rarer one. It keeps its materials while it is closed for the
/// player to pick another in the inventory. Parts that are locked or on the yondel are never among them.
class UIYondelPartsSynthesisWindow final : public FieldWindow {
public:
    enum ResultCellType { Success, Failed };
    UIYondelPartsSynthesisWindow();

    /// Without materials.
    void Setup() { Clear(); }
    void Clear();
    /// Into the first empty cell. One of another group begins a new synthesis.
    void AddMaterial(std::uint32_t serial);

    void OnClickMaterialRecommend();
    void OnClickStartSynthesis();
    void OnClickClose() override;

private:
    using This = UIYondelPartsSynthesisWindow;
    using Materials = std::vector<serial_item_struct>;

    void OnCreate() override;
    void OnAppear() override;
    /// Of the parts that are in the cells; none while all are empty.
    Row<YondelPartsData> LastAdded() const;
    const YondelPartsConvertData& Recipe() const;
    Materials Filled() const;
    /// Of those, as many as are required.
    Materials InUse() const;
    bool Put(std::uint32_t serial);
    void OnClickMaterial(std::size_t index);
    void PickInInventory();
    void UpdateUIInformation();
    void ShowOutcomes();
    void Send(const Materials& shown);
    void OnInventoryUpdated(bool hasNewItem);
    static void OnResult(const std::vector<synthesis_result_struct>& results);

    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIYondelPartsSynthesisMaterialCell>> materialCellTemplate{"materialCellTemplate"};
    Field<std::vector<Ref<UIYondelPartsSynthesisSelectResultCell>>> resultCells{"resultCells"};
    Field<Ref<UILabel>> currentCountLabel{"currentCountLabel"}, requiredCountLabel{"requiredCountLabel"},
        priceLabel{"priceLabel"}, synthesisButtonLabel{"synthesisButtonLabel"};
    Field<Ref<UIButton>> synthesisButton{"synthesisButton"}, recommendButton{"recommendButton"};
    Field<Ref<UICommonSynthesisConfirmWindow>> confirmWindow{"confirmWindow"};
    Field<std::uint32_t> defaultCellCount{"defaultCellCount", 3};
    Handlers<&This::OnClickMaterialRecommend, &This::OnClickStartSynthesis> handlers;
    CellList<UIYondelPartsSynthesisMaterialCell> materialCells;
    GoldCost goldCost;
    Materials slots; // one for each cell; serial 0 in an empty one
    std::uint64_t lastAddedCode = 0;
};

} // namespace yondel
