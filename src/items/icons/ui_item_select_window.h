#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIItemSelectCell : public YondelBehaviour {
public:
    void Setup(const IYondelItemData& item);

    Event<const IYondelItemData&> OnSelectNotify;
    void OnClickSelect() { OnSelectNotify(itemData); }

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UILabel>> possessionCountLabel{"possessionCountLabel"};
    Handlers<&UIItemSelectCell::OnClickSelect> handlers;

    IYondelItemData itemData;
};

/// The player selects one of several items. Items that the player doesn't own are left out.
class UIItemSelectWindow : public FieldWindow {
public:
    /// Without `descriptionMessage` the window shows its general description.
    void Setup(std::vector<IYondelItemData> dataList, const std::string& descriptionMessage = {});
    /// All listeners are removed when the window closes.
    Event<const IYondelItemData&> OnSelectItemNotify;

    void Close() override;

private:
    void OnSelectCell(const IYondelItemData& item);

    Field<Ref<UILabel>> descriptionLabel{"descriptionLabel"};
    Field<Ref<UITable>> cellTable{"cellTable"};
    Field<Template<UIItemSelectCell>> cellTemplate{"cellTemplate"};
    Field<Ref<SceneObject>> unExistItemRoot{"unExistItemRoot"};

    CellList<UIItemSelectCell> cells;
};

} // namespace yondel
