/*
 * Declares the dialog that presents the products of a parts synthesis together with an effect.
 * Setup starts the effect, and the two overrides below end it.
 */
#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICommonSynthesisResultCell;

/// Shows the result of a parts synthesis. A failed synthesis also yields a part.
class UIYondelPartsSynthesisResultDialog final : public FieldWindow {
public:
    UIYondelPartsSynthesisResultDialog();
    void Setup(bool isSuccess, const std::vector<IYondelItemData>& products);

private:
    void OnUpdate() override;
    // Leaving the dialog must end the effect too, as OnUpdate releases it only for the description
    // window.
    void OnDisappear() override { resultEffect.Release(); }

    Field<Ref<UITable>> table{"table"};
    Field<Template<UICommonSynthesisResultCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UILabel>> resultDescriptionLabel{"resultDescriptionLabel"};
    CellList<UICommonSynthesisResultCell> cells;
    EffectHandle resultEffect;
};

} // namespace yondel
