#pragma once
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIZumbrelBuffCell;

/// Shows the free and the paid amount of a currency. For stones it also lists the bonuses for holding them.
class UIStoneDetailWindow : public FieldWindow {
public:
    void Setup(enum_item_code_token::type token, bool requestUpdatePurchase);
    static std::string_view GetTitleStringKey(enum_item_code_token::type token);

private:
    void OnAppear() override;
    void UpdateItemCount();

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, freeCountLabel{"freeCountLabel"},
        paymentCountLabel{"paymentCountLabel"}, discriptionLabel{"discriptionLabel"};
    Field<Ref<SceneObject>> buffRoot{"buffRoot"};
    Field<Ref<UITable>> buffTable{"buffTable"};
    Field<Template<UIZumbrelBuffCell>> buffCell{"buffCell"};

    enum_item_code_token::type currentWindowToken = enum_item_code_token::stone;
    CellList<UIZumbrelBuffCell> cellList;
};

} // namespace yondel
