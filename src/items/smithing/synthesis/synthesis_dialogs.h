#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIItemDataIcon;

/// Part of the synthesis windows: lists everything that will be used up, and warns of yondel parts that have been
/// upgraded.
class UICommonSynthesisConfirmWindow final : public FieldWindow {
public:
    UICommonSynthesisConfirmWindow();
    /// `materials` has one entry for each single item.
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

/// One item that a synthesis has given.
class UICommonSynthesisResultCell final : public YondelBehaviour {
public:
    UICommonSynthesisResultCell();
    void Setup(const IYondelItemData& item);

private:
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
};

/// Shows the item, for a yondel part with its level. Clears the icon for an empty item.
void ShowSynthesisItem(UIItemDataIcon& icon, const IYondelItemData& item);

} // namespace yondel
