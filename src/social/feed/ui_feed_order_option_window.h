#pragma once
#include "protocol/enums.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIFeedOrderOptionCell final : public YondelBehaviour {
public:
    /// `move` is called with -1 for up and 1 for down.
    void SetUp(enum_feed_type::type type, std::function<void(int step)> move);
    void UpdateButton(std::size_t index, std::size_t totalCount);
    void OnClickCellUp() { SafeInvoke(updateCellAction, -1); }
    void OnClickDown() { SafeInvoke(updateCellAction, 1); }

private:
    Field<Ref<UIButton>> upButton{"upButton"}, downButton{"downButton"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Handlers<&UIFeedOrderOptionCell::OnClickCellUp, &UIFeedOrderOptionCell::OnClickDown> handlers;
    std::function<void(int)> updateCellAction;
};

/// Lets the player order the timers of the feed. The order takes effect when the window closes.
class UIFeedOrderOptionWindow final : public FieldWindow {
public:
    static void OpenFeedOrderOptionWindow();
    void OnClickClose() override;

private:
    void OnAppear() override { UpdateTable(); }
    void UpdateTable();
    void OnUpdateOrderCell(std::size_t index, int step);

    Field<Template<UIFeedOrderOptionCell>> feedOrderOptionCell{"feedOrderOptionCell"};
    Field<Ref<UITable>> table{"table"};
    CellList<UIFeedOrderOptionCell> cachedCellList;
};

} // namespace yondel
