/*
 * Shows the feed types as rows in their display order, each with buttons that swap it with a
 * neighbour. A row knows nothing of the order: it passes a step of -1 or 1 to the callback it got
 * from the window. The window applies the step to a copy of FeedModel's list, hands the copy back
 * and refills the table, so callbacks and buttons match the new positions. Closing saves the order
 * before it forces the feed to update.
 */
#include "social/feed/ui_feed_order_option_window.h"

#include "social/feed/feed_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIFeedOrderOptionCell::SetUp(enum_feed_type::type type, std::function<void(int)> move)
{
    updateCellAction = std::move(move);
    SetTextKey(nameLabel, type == enum_feed_type::equip_product       ? "DIC_equip_product"
                          : type == enum_feed_type::educate_character ? "DIC_educate_character"
                                                                      : "DIC_strength_yondel_facility");
}

void UIFeedOrderOptionCell::UpdateButton(std::size_t index, std::size_t totalCount)
{
    UIUtility::SetActive(upButton, index > 0);
    UIUtility::SetActive(downButton, index + 1 < totalCount);
}

void UIFeedOrderOptionWindow::OpenFeedOrderOptionWindow()
{
    WindowManager::CreateAndOpen(WindowIndex::OptionFeedOrderWindow);
}

void UIFeedOrderOptionWindow::UpdateTable()
{
    const auto& order = FeedModel::GetInstance().DisplayOrderList;
    std::size_t index = 0;
    cachedCellList.Refill(table, feedOrderOptionCell, order, [&](UIFeedOrderOptionCell& cell, auto type) {
        // The index is captured by value, since the next line increases it and the callback runs
        // only when a button is tapped.
        cell.SetUp(type, [this, index](int step) { OnUpdateOrderCell(index, step); });
        cell.UpdateButton(index++, order.size());
    });
}

void UIFeedOrderOptionWindow::OnUpdateOrderCell(std::size_t index, int step)
{
    auto order = FeedModel::GetInstance().DisplayOrderList;
    const std::size_t target = step < 0 ? index - 1 : index + 1;
    // A step up from index 0 wraps target to the largest size_t, and a step down from index 2 of 3
    // gives 3. Both fail this check, so the swap stays within the list.
    if (std::max(index, target) >= order.size()) return;
    std::swap(order[index], order[target]);
    FeedModel::GetInstance().UpdateFeedDisplayOrderList(order);
    UpdateTable();
}

void UIFeedOrderOptionWindow::OnClickClose()
{
    FeedModel::GetInstance().SaveFeedDisplayOrder();
    FeedModel::GetInstance().ForceUpdateFeedInfo();
    FieldWindow::OnClickClose();
}

} // namespace yondel
