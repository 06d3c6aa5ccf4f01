#pragma once
#include "masterdata/item_data.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// One thing in a pack.
class UIPackItemDetailCell : public YondelBehaviour {
public:
    void SetUp(const IYondelItemData& item, std::uint32_t count);
    void OpenDetailInfoWindow();

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Handlers<&UIPackItemDetailCell::OpenDetailInfoWindow> handlers;

    IYondelItemData itemData;
};

/// What is in a pack of the shop, or what has come with a draw as its bonus.
class UIPackItemDetailWindow : public FieldWindow {
public:
    /// Nothing for an item that is no pack.
    void SetUp(std::uint64_t itemCode);
    void SetUp(const std::vector<bought_lottery_pack_item>& bonusItems);

private:
    void Show(const std::string& title, const std::string& detail, std::vector<stack_item_struct> items);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, detailLabel{"detailLabel"};
    Field<Ref<UITable>> itemGrid{"itemGrid"};
    Field<Template<UIPackItemDetailCell>> itemCell{"itemCell"};

    CellList<UIPackItemDetailCell> cells;
};

} // namespace yondel
