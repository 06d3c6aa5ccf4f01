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

/// What syntheses of items or of anima have given.
class UIItemSynthesisResultDialog : public FieldWindow {
public:
    struct Product {
        stack_item_struct item;
        bool isGreat = false; // it sparkles
    };
    /// Without `onAgain` there is no button for another synthesis.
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

/// What a synthesis of equipment has given. A failed one gives something, too.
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
