/*
 * Fills the views of guild orders and lets the player pick the one to follow. The list window
 * takes the orders from EnigmaModel, sorts them and makes a cell for each; the base class fills
 * the texts that cells and the feed share. A click on the feed opens the list, and a click on a
 * cell passes its order code to the model and closes the list again.
 */
#include "modes/enigma/field/order_views.h"

#include "field/objects/data/mob_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/hud/ui_field_target_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/enigma/field/passive_cells.h"
#include "modes/enigma_model.h"
#include "ui/motion/running_numbers.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

void UIEnigmaOrderBase::Setup(const enigma_order_struct& order)
{
    const EnigmaOrderData& row = OrEmpty(EnigmaOrderTableHelper::GetEnigmaOrderData(order.order_code));
    SetLabelText(orderTitleLabel, UITextAnalysis::Analysis(row.title));
    SetLabelText(orderDescriptionLabel, UITextAnalysis::Analysis(row.description));
    // An order without a score hides the label, so the text set next doesn't show as a zero.
    SetActive(scoreLabel, row.score > 0);
    SetTextKey(scoreLabel, "DIC_ENIGMA_ORDER_SCORE_FORMAT", row.score);
    SetLabelText(currentCountLabel, std::to_string(order.now_count));
    SetLabelText(maxCountLabel, std::to_string(order.required_count));
    // An expired_at of 0 means no deadline. The timer is then hidden and not set.
    SetActive(remainingTime, order.expired_at != 0);
    if (order.expired_at != 0) remainingTime->Set(order.expired_at);
}

void UIEnigmaOrderBase::SetBadge(bool isShown)
{
    // The badge controller is optional, and views without one ignore the call.
    if (badgeController) badgeController->SetVisible(isShown);
}

void UIEnigmaOrderFeed::SetTargetInfo(UIFieldTargetInfo* info)
{
    // Subscribes even if there is no order yet: the next one must be hidden while the panel of a target is open.
    if (info)
        info->OnChangeActiveTargetInfo.Add(*this, [this](bool isActive) { SetActive(enigmaOrderRoot, !isActive); });
}

void UIEnigmaOrderFeed::OnClickFeed() { WindowManager::CreateAndOpen<&UIEnigmaOrderListWindow::Setup>(); }

void UIEnigmaOrderCell::Setup(const enigma_order_struct& order)
{
    // Kept for OnClickActivate, which has no other access to the order.
    orderCode = order.order_code;
    const auto& field = FieldManager::GetInstance();
    // The field may not exist, or may have no data for this enemy. Either case leads to the blank
    // icon, and exactly one of the two icons is active.
    const MobFieldData* mob = field ? field->GetMobFieldData(order.icon_npc_index) : nullptr;
    const auto icon = mob ? mob->Icon() : std::nullopt;
    SetActive(targetIcon, icon.has_value());
    SetActive(blankIcon, !icon);
    if (icon) targetIcon->SetupOnlyIcon(*icon);
    // The codes start at 0, so FillFrom takes the first entry of each list. Set both fills the
    // view and tells whether there is anything to show.
    PassiveCodeData codes;
    codes.FillFrom(order.passive_on_achieve, order.remove_passive_on_achieve);
    SetActive(passiveInfo, passiveInfo->Set(codes));
    SetBadge(order.expired_at != 0);
    // The class name is needed here: a plain Setup would call this same method without end.
    UIEnigmaOrderBase::Setup(order);
}

void UIEnigmaOrderCell::OnClickActivate()
{
    EnigmaModel::Get().SetActiveEnigmaOrder(orderCode);
    WindowManager::Close(WindowIndex::EnigmaOrderListWindow);
}

void UIEnigmaOrderListWindow::Setup()
{
    const auto target = EnigmaModel::Get().TargetEnigmaOrder();
    // A copy, so sorting for display leaves the model's own order of the list unchanged.
    std::vector<enigma_order_struct> orders = EnigmaModel::Get().EnigmaOrderList();
    // Sorts in descending order: the latest deadline first, orders without a deadline last, and
    // the followed order first among equals. Deadlines 0, 300, 0 (followed) and 500 become 500,
    // 300, 0 (followed), 0. The sort is stable, so other ties keep the model's order.
    std::ranges::stable_sort(orders, std::greater(), [&](const enigma_order_struct& order) {
        return std::pair(order.expired_at, target && order.order_code == target->order_code);
    });
    orderCells.Fill(orderGrid, orderCellPrefab, orders, &UIEnigmaOrderCell::Setup);
}

} // namespace yondel
