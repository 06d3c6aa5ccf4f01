/*
 * Lists the hints of one event with their rewards and marks those already received. The master
 * data holds the hints, but only the server knows what was given, so the cells are built once its
 * answer is there. A tapped cell passes its row on to the info window, which draws the reward in
 * the same way.
 */
#include "menus/maps/gps/ui_gps_hint_window.h"

#include "core/text/date_text.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/pack_items.h"
#include "menus/maps/gps/period.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

/// Shows the first item of the reward's pack.
void ShowReward(UIItemDataIcon& icon, const GpsHintTableData& hint)
{
    const auto items = PackItems(hint.rewardCode);
    icon.object.SetActive(!items.empty());
    if (items.empty()) return;
    const std::uint64_t code = items.front().first;
    icon.ShowAnimaBackground(DataUtility::ToCodeToken(code) == enum_item_code_token::anima);
    // The count comes from the hint and not from the pack's entry.
    icon.SetupWithReceiveCount(ItemTableHelper::GetItemData(code, true), hint.count);
}

} // namespace

void UIGpsHintCell::SetUp(Row<GpsHintTableData> data, bool isGot)
{
    gpsData = data;
    ShowReward(*icon, *data);
    objGot->SetActive(isGot);
    const GpsPeriod period = PeriodOf(data->getStartAt, data->getEndAt);
    const bool showsDates = data->viewType != 0;
    // A received reward needs no limit, nor does a hint without dates while it is running. With
    // viewType 0 before the start, the label appears but names no date.
    labelLimit->object.SetActive(!isGot && (showsDates || period != GpsPeriod::Now));
    if (!showsDates || period == GpsPeriod::After)
        SetTextKey(labelLimit, "DIC_GPS_HINT_CELL_LIMIT");
    else if (period == GpsPeriod::Before)
        SetTextKey(labelLimit, "DIC_GPS_HINT_CELL_NOT_START_TIME", DateText(InstantOf(data->getStartAt)));
    else
        SetTextKey(labelLimit, "DIC_GPS_HINT_CELL_LIMIT_TIME", DateText(InstantOf(data->getEndAt)));
}

void UIGpsHintCell::OnClickMe() { WindowManager::CreateAndOpen<&UIGpsHintInfoWindow::Setup>(gpsData); }

void UIGpsHintWindow::Setup(Row<GpsListTableData> data)
{
    cells.Clear();
    // A routine still waiting for an earlier event would otherwise fill the list with that event's
    // hints.
    awaited.Stop();
    awaited = StartRoutine(ShowHints(data->code));
}

Routine UIGpsHintWindow::ShowHints(std::uint32_t eventCode)
{
    const auto given = co_await AnswerTo<A2C_response_gps_give_list>(C2A_request_gps_give_list{});
    // Without an answer the list stays empty, since it would be unknown which rewards were
    // received.
    if (!given) co_return;
    const auto hints = All(Master().PartialData->GpsHintTable, Is(&GpsHintTableData::gpsListCode, eventCode));
    cells.Fill(rootHintCell, prefabHintCell, hints, [&](UIGpsHintCell& cell, Row<GpsHintTableData> hint) {
        cell.SetUp(hint, std::ranges::count(given->give_list, hint->gpsGiveCode) > 0);
    });
}

void UIGpsHintInfoWindow::Setup(Row<GpsHintTableData> data)
{
    ShowReward(*icon, *data);
    labelTileInfo->SetText(std::string(data->infoTitle));
    labelDescriptionInfo->SetText(std::string(data->infoDescription));
}

} // namespace yondel
