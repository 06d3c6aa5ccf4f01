#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIItemDataIcon;

/// Part of a synthesis window: shows all that will be used up, and warns of parts that have been built up.
class UICommonSynthesisConfirmWindow final : public FieldWindow {
public:
    UICommonSynthesisConfirmWindow();
    /// One entry for each unit.
    void Setup(const std::vector<IYondelItemData>& materials, std::function<void()> onClickConfirmAction);
    void OnClickConfirm();

private:
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIItemDataIcon>> iconPrefab{"iconPrefab"};
    Handlers<&UICommonSynthesisConfirmWindow::OnClickConfirm> handlers;
    CellList<UIItemDataIcon> icons;
    std::function<void()> NotifyOnClickConfirm;
    bool isExistReinforcedItem = false;
};

/// One thing that a synthesis has given.
class UICommonSynthesisResultCell final : public YondelBehaviour {
public:
    UICommonSynthesisResultCell();
    void Setup(const IYondelItemData& item);

private:
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
};

/// A yondel part with its level; nothing for none.
void ShowSynthesisItem(UIItemDataIcon& icon, const IYondelItemData& item);

} // namespace yondel
