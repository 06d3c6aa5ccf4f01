#pragma once
#include "masterdata/item_data.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// One item of a pack.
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

/// Lists the contents of a shop's pack, or the bonus items of a lottery draw.
class UIPackItemDetailWindow : public FieldWindow {
public:
    /// Does nothing for an item that isn't a pack.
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
