#pragma once
#include "items/spending/gold_cost.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICommonSynthesisConfirmWindow;
class UIYondelPartsSynthesisMaterialCell;
class UIYondelPartsSynthesisSelectResultCell;

/// Combines several parts of one group into a new part, which may be of higher rarity. The chosen parts are kept while
/// the window is closed so that the player can pick another one in the inventory. Parts that are locked or mounted on
/// the yondel can't be chosen.
class UIYondelPartsSynthesisWindow final : public FieldWindow {
public:
    enum ResultCellType { Success, Failed };
    UIYondelPartsSynthesisWindow();

    /// Starts without any parts.
    void Setup() { Clear(); }
    void Clear();
    /// Puts the part into the first empty cell. A part of another group starts a new synthesis.
    void AddMaterial(std::uint32_t serial);

    void OnClickMaterialRecommend();
    void OnClickStartSynthesis();
    void OnClickClose() override;

private:
    using This = UIYondelPartsSynthesisWindow;
    using Materials = std::vector<serial_item_struct>;

    void OnCreate() override;
    void OnAppear() override;
    /// The part that was added last; none while all cells are empty.
    Row<YondelPartsData> LastAdded() const;
    const YondelPartsConvertData& Recipe() const;
    Materials Filled() const;
    /// The filled cells, up to the required number.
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
    Materials slots; // one for each cell; empty cells have the serial 0
    std::uint64_t lastAddedCode = 0;
};

} // namespace yondel
