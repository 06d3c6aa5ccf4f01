/*
 * Shows the presents held by PresentModel, filtered and sorted, and sends the requests to receive
 * them. SetUp starts a wait and asks for both lists; an update from the model redraws the rows in
 * place, while a change of tab, sorting or filter redraws them from the start. The buttons only
 * send requests: the outcome comes back through OnPresentReceived, which redraws the list and then
 * shows a window or a chain of messages. The wait in listing has to end before a redraw, because
 * the label for an empty box depends on it.
 */
#include "menus/presents/ui_present_box_window.h"

#include "boot/common_dialog_template.h"
#include "core/game_time.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "protocol/items.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_routines.h"

namespace yondel {

namespace {

using Mode = UIPresentBoxWindow::ListMode;

bool BelongsTo(Mode mode, const PresentInfo& present)
{
    // For the two middle tabs both sides must agree: LIMITED takes presents with a limit date
    // (true == true), UNLIMITED those without one (false == false).
    if (mode != Mode::LOG) return mode == Mode::ALL || (mode == Mode::LIMITED) == present.ReceiveLimitDate.has_value();
    const std::uint32_t days = GameSettingsHelper::PresentLogMaxShowDayCount;
    // An entry without a received date is left out of the log. The limit is exclusive: with a
    // setting of 30, an entry 29 full days old is still shown and one of 30 is not.
    return present.ReceivedDate && (GameTime::DateTimeNow() - *present.ReceivedDate).Days() < days;
}

/// Presents with a lower rank are listed first.
std::int64_t RankOf(const PresentInfo& present, InventorySortKey key)
{
    // Descending orders come from negated values: rarity 5 ranks as -5 and so stands before rarity
    // 3 with -3. The value is widened to 64 bits before the sign changes, so an unsigned 32-bit
    // number can't wrap. Keys without a case of their own list the smallest count first.
    switch (key) {
    case InventorySortKey::Rarity:
        return -std::int64_t{present.ItemData().Rarity};
    case InventorySortKey::RarityDesc:
        return present.ItemData().Rarity;
    case InventorySortKey::Count:
        return -std::int64_t{present.Count};
    default:
        return present.Count;
    }
}

} // namespace

void UIPresentItemCell::SetUp(const PresentInfo& present)
{
    mailId = present.Id;
    itemNameLabel->SetText(present.Name());
    itemDescriptionLabel->SetText(present.Message);
    itemCountLabel->SetText(std::to_string(present.Count));
    itemIcon->Show(present.ItemData());

    // A waiting present shows the button and, if it has a limit, the time left. Any other status
    // shows a date in their place.
    const bool waits = present.Status == enum_present_status::unreceived;
    UIUtility::SetActive(receiveButton, waits);
    UIUtility::SetActive(receivedDateLabel, !waits);
    UIUtility::SetActive(termLabel, waits && present.ReceiveLimitDate);
    UIUtility::SetActive(remainTimeLabel, waits && present.ReceiveLimitDate);
    // ShowTimeLeft may have disabled the button for a present this cell showed earlier, so it is
    // enabled again before the new present is judged.
    receiveButton->SetEnabled(true);
    // Received presents show when they were taken, other finished ones when their limit ran out.
    // For a waiting present past its limit, the time left is clamped to zero instead of going
    // negative.
    if (present.Status == enum_present_status::received)
        ShowDate(present.ReceivedDate, "DIC_PRESENT_BOX_RECEIVED_DATE_FORMAT", receivedDateColor);
    else if (!waits)
        ShowDate(present.ReceiveLimitDate, "DIC_PRESENT_BOX_DISCARDED_DATE_FORMAT", disposedDateColor);
    else if (present.ReceiveLimitDate)
        ShowTimeLeft(std::max(*present.ReceiveLimitDate - GameTime::DateTimeNow(), TimeSpan{}));
}

void UIPresentItemCell::ShowDate(std::optional<DateTime> date, std::string_view key, const Color& color)
{
    // Without a date the calendar is built from a default value, which is never shown because the
    // text is then empty.
    const Calendar day(date.value_or(DateTime{}), Zone::Local);
    receivedDateLabel->SetText(date ? TextOf(key, day.year, day.month, day.day) : "");
    UIUtility::SetLabelColor(receivedDateLabel, color);
}

void UIPresentItemCell::ShowTimeLeft(TimeSpan left)
{
    // Only the largest unit that isn't zero is shown: 2 days and 5 hours read as 2 days, and less
    // than an hour reads in minutes, down to 0.
    remainTimeLabel->SetText(left.Days() > 0    ? TextOf("DIC_PRESENT_BOX_REMAIN_DAY_FORMAT", left.Days())
                             : left.Hours() > 0 ? TextOf("DIC_PRESENT_BOX_REMAIN_HOUR_FORMAT", left.Hours())
                                                : TextOf("DIC_PRESENT_BOX_REMAIN_MIN_FORMAT", left.Minutes()));
    // With the default lessDay of 3, a present with 3 days and 20 hours left already gets the
    // warning colour, and one with 4 full days does not.
    UIUtility::SetLabelColor(
        remainTimeLabel, left.Days() > std::uint32_t(lessDay) ? remainTimeColor : lessRemainTimeColor);
    // This is decided when the cell is filled, so the button stays enabled if the time runs out
    // while the cell is on screen without a redraw.
    receiveButton->SetEnabled(left > TimeSpan{});
}

void UIPresentReceivedWindow::SetUp(const PresentInfo& present)
{
    itemCountLabel->SetText(std::to_string(present.Count));
    itemIcon->Show(present.ItemData());
}

void UIPresentBoxWindow::OnCreate()
{
    RewardListWindow::OnCreate();
    // The toggles are listed in the order of the ListMode values, from ALL to LOG. Keep the two in
    // step when adding a tab.
    tabs.Connect(*this, {allTab, limitedTab, unlimitedTab, logTab}, [this](ListMode) { RefleshList(); });
    sortButton->Initialize({InventorySortKey::Default, InventorySortKey::Rarity, InventorySortKey::Count});
    sortButton->OnChange.Add<&UIPresentBoxWindow::RefleshList>(*this);
}

void UIPresentBoxWindow::OnAppear()
{
    CoverMenus();
    Hear<&UIPresentBoxWindow::OnPresentListUpdated>(PresentModel::Get().PresentListUpdated);
    Hear<&UIPresentBoxWindow::OnPresentReceived>(PresentModel::Get().PresentReceived);
    // Only pages of the receivable list count as progress. The |= keeps the mark when a page of
    // another kind follows.
    Hear<A2C_response_presentbox_get_chunk>(
        [this](const auto& page) { hasNewPage |= page.status == enum_present_request_status::receivable; });
}

void UIPresentBoxWindow::SetUp()
{
    // The wait begins before the requests go out. Without a connection nothing is requested, but
    // the tab is still selected, so the presents already in the model can be shown.
    if (AwaitPages()) {
        PresentModel::Get().RequestReceivableList();
        PresentModel::Get().RequestLogList();
    }
    tabs.Select(ListMode::ALL);
}

/// A long list comes in many pages. Each may take as long as any reply.
bool UIPresentBoxWindow::AwaitPages()
{
    // The mark is cleared for each wait. When a wait runs out, a page that came in the meantime
    // starts another one: with pages during the first two waits and none in the third, the player
    // is told only after the third. If the new wait can't begin, the callback goes on as if no
    // page had come.
    hasNewPage = false;
    return listing.Begin([this] {
        if (hasNewPage && AwaitPages()) return;
        CommonDialogTemplate::TellSilence();
        // Ending the wait first lets the redraw show the label for an empty box.
        listing.End();
        RefleshList();
    });
}

void UIPresentBoxWindow::OnPresentListUpdated(std::uint32_t list)
{
    // An update of the log doesn't end the wait, which is for the receivable presents.
    if (list == enum_present_request_status::receivable) listing.End();
    ShowList(false); // the player may already be scrolling while further pages arrive
}

std::vector<PresentInfo> UIPresentBoxWindow::Listed() const
{
    const PresentModel& model = PresentModel::Get();
    const ListMode mode = tabs.Current();
    std::vector<PresentInfo> listed;
    for (const auto& [id, present] : mode == ListMode::LOG ? model.PresentInfoLogDic : model.PresentInfoDic)
        if (BelongsTo(mode, present) && filterContitions.Passes(present)) listed.push_back(present);
    // Without a sort key the presents keep the order of the dictionary. With one, the stable sort
    // keeps that order among presents whose keys are equal.
    if (!sortButton->IsSorting()) return listed;

    // Among equals, a filtered list shows the equipment first.
    std::ranges::stable_sort(listed, {}, [key = sortButton->SortKey()](const PresentInfo& present) {
        return std::pair(RankOf(present, key), filterContitions.IsFiltering() && !present.ItemData().As<ItemData>());
    });
    return listed;
}

void UIPresentBoxWindow::ShowList(bool fromStart)
{
    const bool isLog = tabs.Current() == ListMode::LOG;
    std::vector<PresentInfo> listed = Listed();
    SetTextKey(messageLabel, isLog ? "DIC_PRESENT_BOX_WARN_2" : "DIC_PRESENT_BOX_WARN_1");
    SetTextKey(countLabel, "DIC_PRESENT_BOX_COUNT_FORMAT", listed.size());
    // Log entries can't be received, so the button is hidden there as well as for an empty list.
    UIUtility::SetActive(allReceiveButton, !isLog && !listed.empty());
    // While the wait runs, an empty list may only mean that no page has arrived, so the label is
    // held back.
    UIUtility::SetActive(noPresentLabel, !isLog && !listing.IsWaiting() && listed.empty());
    UIUtility::SetActive(messageLabel, isLog || !listed.empty());
    UIUtility::SetActive(filterMark, filterContitions.IsFiltering());
    if (fromStart)
        rows.Fill(tableView, itemCellBase, std::move(listed), &UIPresentItemCell::SetUp);
    else
        rows.Refill(tableView, itemCellBase, std::move(listed), &UIPresentItemCell::SetUp);
}

void UIPresentBoxWindow::OnReceiveAllButton()
{
    // The ids come from the rows as listed, so presents hidden by the tab or the filter are not
    // requested.
    std::vector<std::uint64_t> ids;
    for (const PresentInfo& present : rows.Entries()) ids.push_back(present.Id);
    PresentModel::Get().RequestGetPresents(std::move(ids));
}

void UIPresentBoxWindow::OnClickFIlter()
{
    // The callback uses this window, so WhileAlive ties it to the window's lifetime. Since
    // filterContitions is static, the choice also applies to a present box opened later.
    const std::function<void(const FilterContitions&)> take = WhileAlive(*this, [this](const FilterContitions& filter) {
        filterContitions = filter;
        RefleshList();
    });
    WindowManager::CreateAndOpen<&UIPresentBoxFilterWindow::SetUp>(filterContitions, take);
}

void UIPresentBoxWindow::OnPresentReceived(std::uint32_t result, const std::vector<PresentInfo>& presents)
{
    if (!presents.empty()) ShowList(false);
    const auto received =
        std::ranges::count(presents, std::uint32_t{enum_present_status::received}, &PresentInfo::Status);
    const bool isFull = result == enum_result_state::error_inventory_limit_over;
    // A present that came back with another status than received counts as expired: 4 received out
    // of 5 sets this. For an empty list the comparison is 0 < 0, so the result code alone decides.
    const bool hasExpired = received < std::ssize(presents) || result == enum_result_state::error_time_expired;

    // This runs after other messages have closed, by which time the window may be gone.
    const std::function<void()> tellFull = WhileAlive(*this, [this, isFull] {
        if (isFull) UIOverflowPopup::CreateOverflowPopup(object, UIOverflowPopup::Type::ITEM_GET);
    });
    // The messages are chained through their then callbacks, so they appear in turn: the received
    // count, then the expired presents, then the full inventory.
    const auto tellTheRest = [hasExpired, tellFull] {
        if (hasExpired)
            Tell("DIC_PRESENT_BOX_DISCARDED_MESSAGE", {.then = tellFull});
        else
            tellFull();
    };
    // One present without complications gets its own window, and several get a message with their
    // number. If nothing was received, a full inventory or a single expired present goes straight
    // to its specific message, whereas three expired presents first get the general one.
    if (received == 1 && !hasExpired && !isFull)
        showing = StartRoutine(ShowReceived(presents.front(), showing));
    else if (received > 0)
        Tell("DIC_PRESENT_BOX_RECEIVED_MESSAGE_FORMAT", {.then = tellTheRest}, received);
    else if (isFull || (hasExpired && presents.size() <= 1))
        tellTheRest();
    else
        Tell("DIC_PRESENT_BOX_RECEIVED_NOTHING_MESSAGE", {.then = tellTheRest});
}

/// The player may have received another present before the window for the earlier one has opened.
Routine UIPresentBoxWindow::ShowReceived(PresentInfo present, Running earlier)
{
    // Each routine waits for the one started before it, so windows open one at a time in order of
    // receipt. The present is held by value because the caller's list may be gone when the routine
    // resumes.
    co_await earlier;
    co_await ShowUntilClosed<UIPresentReceivedWindow>([&](UIPresentReceivedWindow& window) { window.SetUp(present); });
}

} // namespace yondel
