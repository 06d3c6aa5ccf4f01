#pragma once
#include "items/spending/result_effect.h"
#include "masterdata/item_data.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICommonSynthesisResultCell;
class UISimpleGetItemCell;

/// Shows what a synthesis of items or anima has given.
class UIItemSynthesisResultDialog : public FieldWindow {
public:
    struct Product {
        stack_item_struct item;
        bool isGreat = false; // a great success: the cell has a sparkling effect
    };
    /// Without `onAgain` the button for another synthesis is hidden.
    void Setup(const std::vector<Product>& products, bool isGreatSuccess, std::function<void()> onAgain);
    void OnClickSuccessiveSynthesisButton();

private:
    void OnDisappear() override;
    void OnClickCell(const UISimpleGetItemCell& cell);
    void ShowGreatSuccessEffectList(bool show);

    Field<Template<UISimpleGetItemCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UIGrid>> resultGrid{"resultGrid"};
    Field<Ref<UILabel>> resultLabel{"resultLabel"};
    Field<Ref<UIButton>> successiveButton{"successiveButton"};
    Handlers<&UIItemSynthesisResultDialog::OnClickSuccessiveSynthesisButton> handlers;
    CellList<UISimpleGetItemCell> resultCellList;
    ResultEffect resultEffect;
    std::vector<Ref<UISimpleGetItemCell>> greatCells;
    std::vector<EffectHandle> greatSuccessEffectList;
    std::function<void()> onClickSuccessiveAction;
};

/// Shows the equipment that a synthesis has given. A failed synthesis also gives an item.
class UIEquipmentSynthesisResultDialog : public FieldWindow {
public:
    void Setup(bool isSuccess, const std::vector<IYondelItemData>& products);

private:
    void OnUpdate() override;
    void OnDisappear() override { resultEffect.Clear(); }

    Field<Ref<UITable>> table{"table"};
    Field<Template<UICommonSynthesisResultCell>> resultCellPrefab{"resultCellPrefab"};
    Field<Ref<UILabel>> resultDescriptionLabel{"resultDescriptionLabel"};
    CellList<UICommonSynthesisResultCell> cells;
    ResultEffect resultEffect;
};

} // namespace yondel
