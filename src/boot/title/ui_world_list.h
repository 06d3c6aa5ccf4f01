/*
 * Declares the window's handlers, filters and layout fields. Taps on the layout's buttons arrive
 * at the handlers, which mark, filter or report cells; `selectedItem` is the state that they
 * share.
 */
#pragma once
#include "boot/title/ui_world_list_item.h"
#include "boot/world_connection.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_toggle.h"

namespace yondel {

/// Lets the player choose a world. If there is only one, it is chosen at once.
class UIWorldList final : public WindowBase {
public:
    using World = WorldConnection::WorldConnectionInfo;
    // Raised before the window closes. The reference is to a local copy that ends with the call,
    // so a listener that needs the world later has to copy it.
    Event<const World&> OnSelectionWorld;
    void Open() override;
    void OnClickConfirm();
    void OnClickBackButton();
    void OnClickClose() { Close(); }

private:
    using Status = WorldConnection::WorldStatusType;
    void CreateWorldList();
    void UpdateSelectedCell(UIWorldListItem& cell);
    void InvokeSelectionWorld(const World& world);
    void FilterCells(std::optional<Status> status);
    // Moves the status into the type, so that each filter is a member function without parameters,
    // as the handlers below need.
    template <Status status> void Filter() { FilterCells(status); }
    void OnClickFilterVisibleAll() { FilterCells({}); }

    Field<Ref<UILayout>> worldListGrid{"worldListGrid"};
    Field<Template<UIWorldListItem>> worldListItemPrefab{"worldListItemPrefab"};
    Field<Ref<UIToggle>> defaultFilterToggle{"defaultFilterToggle"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"}, closeButton{"closeButton"};
    Handlers<&UIWorldList::OnClickConfirm, &UIWorldList::OnClickClose, &UIWorldList::OnClickFilterVisibleAll> handlers;
    // One template serves three buttons, so each handler states the name that the layout uses for
    // it.
    Handler<&UIWorldList::Filter<Status::Recommend>> showRecommend{"OnClickFilterVisibleRecommend"};
    Handler<&UIWorldList::Filter<Status::Crowded>> showCrowded{"OnClickFilterVisibleCrowded"};
    Handler<&UIWorldList::Filter<Status::Full>> showFull{"OnClickFilterVisibleFull"};
    BackKey<&UIWorldList::OnClickBackButton> backKey;
    CellList<UIWorldListItem> items;
    // Null until a cell is marked; the back key closes without a choice then.
    Ref<UIWorldListItem> selectedItem;
};

} // namespace yondel
