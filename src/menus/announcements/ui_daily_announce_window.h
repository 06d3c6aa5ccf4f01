/*
 * Declares a window for one part of the day's news together with the cell that draws a single item
 * of it. A caller hands the window either a text or a vector of ItemAnnouce records; the vector
 * goes with the cell list, which is built on the cell template and the item table. The text and
 * the items have containers of their own, and one private method switches between the two pages.
 */
#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// An item in the day's news.
struct ItemAnnouce {
    IconData Icon;
    std::string Name;
    std::int32_t Quantity = 0;
    std::string Message;
};

class UIDailyAnnounceItemCell : public YondelBehaviour {
public:
    void Show(const ItemAnnouce& item);

private:
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, quantityLabel{"quantityLabel"}, messageLabel{"messageLabel"};
};

/// Shows a part of the day's news: either a text or a list of items.
class UIDailyAnnounceWindow : public FieldWindow {
public:
    void SetInformationText(const std::string& text);
    void SetItemAnnouncement(const std::vector<ItemAnnouce>& items);

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::ColosseumMenu}); }
    void ShowPage(bool ofItems);

    Field<Ref<SceneObject>> contentContainer{"contentContainer"}, itemContainer{"itemContainer"};
    Field<Ref<UILabel>> textLabel{"textLabel"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UITable>> itemTable{"itemTable"};
    Field<Template<UIDailyAnnounceItemCell>> itemCell{"itemCell"};
    CellList<UIDailyAnnounceItemCell> cells;
};

} // namespace yondel
