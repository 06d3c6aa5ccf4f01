/*
 * Keeps the present box in step with the server. Waiting presents are loaded page by page into one
 * map, the log as a single page into another, and a reply to a claim moves presents from the first
 * to the second. Events tell the windows when a list is complete, the count has changed or a claim
 * was answered.
 */
#include "menus/presents/present_model.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "ui/widget/ui_text_analysis.h"

namespace yondel {

namespace {

namespace Listed = protocol::enum_present_request_status;

// Zero means no date. Larger values are capped before they are multiplied by 1000 for
// milliseconds, which could otherwise overflow.
std::optional<DateTime> DateOf(std::uint64_t unixSeconds)
{
    constexpr std::uint64_t latest = 253'402'300'799; // the end of the year 9999
    if (unixSeconds == 0) return std::nullopt;
    return UnixTime::Convert(std::min(unixSeconds, latest) * 1000);
}

} // namespace

PresentInfo::PresentInfo(const mail_present_struct& mail)
    : Id(mail.mailid), ReceivedDate(DateOf(mail.received)), ReceiveLimitDate(DateOf(mail.receive_limit)),
      ItemCode(mail.itemcode), Message(UITextAnalysis::Analysis(mail.text)), Count(mail.count), Status(mail.status)
{
}

IYondelItemData PresentInfo::ItemData() const { return ItemTableHelper::GetItemData(ItemCode, true); }

std::string PresentInfo::Name() const
{
    const IYondelItemData item = ItemData();
    return std::string(item.Name) + (item.AsAnima() ? TextOf("DIC_CMN_ANIMA_SUFFIX") : "");
}

void PresentModel::Listen() { Hear<&PresentModel::OnSize, &PresentModel::OnChunk, &PresentModel::OnPresents>(); }

void PresentModel::RequestUpdateReceivablePresentCount()
{
    Sender().Send(C2A_request_presentbox_get_size{.status = Listed::receivable});
}

void PresentModel::RequestReceivableList()
{
    // Pages come in ascending order after the highest id already loaded, or from 0 if there is
    // none. This is why OnChunk can call this again for the next page.
    Sender().Send(C2A_request_presentbox_get_chunk{.current_mailid = NewestId(),
        .size = GameSettingsHelper::PresentRequestListCount,
        .status = Listed::receivable,
        .order = enum_present_request_order::ascent});
}

void PresentModel::RequestLogList()
{
    // The log is loaded afresh: no cursor is set, and descending order brings the latest entries
    // first.
    PresentInfoLogDic.clear();
    Sender().Send(C2A_request_presentbox_get_chunk{.size = GameSettingsHelper::PresentLogRequestListCount,
        .status = Listed::unreceivable,
        .order = enum_present_request_order::descent});
}

void PresentModel::RequestGetPresents(std::vector<std::uint64_t> mailIds)
{
    receipt.TradeOrTell(C2A_request_get_presents{.mailids = std::move(mailIds)});
}

void PresentModel::OnSize(const A2C_response_presentbox_get_size& reply)
{
    // The size is capped because int holds less than uint32. For another status the count stays as
    // it is, though the event is still raised.
    if (reply.status == Listed::receivable)
        ReceivablePresentCount = static_cast<int>(std::min<std::uint32_t>(reply.size, std::numeric_limits<int>::max()));
    ReceivablePresentCountUpdate();
}

void PresentModel::OnChunk(const A2C_response_presentbox_get_chunk& reply)
{
    // Must be read before the loop, which may add newer ids.
    const std::uint64_t cursor = NewestId();
    // The status of each present, not that of the reply, decides which map it goes to.
    for (const mail_present_struct& mail : reply.data)
        (mail.status == enum_present_status::unreceived ? PresentInfoDic : PresentInfoLogDic)[mail.mailid] =
            PresentInfo(mail);

    if (reply.status == Listed::receivable) {
        // Only a full page can have a successor. With a page size of 1 and the presents 1, 2 and
        // 3, a fourth, empty page ends the loading; the events below wait until then.
        const std::uint32_t pageSize = GameSettingsHelper::PresentRequestListCount;
        // A page that doesn't move the cursor would be requested again forever.
        if (reply.data.size() == pageSize && NewestId() != cursor) return RequestReceivableList();
        Recount();
    }
    if (reply.status == Listed::receivable || reply.status == Listed::unreceivable) PresentListUpdated(reply.status);
}

void PresentModel::OnPresents(const A2C_response_get_presents& reply)
{
    receipt.End();
    std::vector<PresentInfo> gone;
    for (const mail_present_struct& mail : reply.data) {
        // Presents still unreceived remain in the box and aren't reported.
        if (mail.status == enum_present_status::unreceived) continue;
        PresentInfoDic.erase(mail.mailid);
        // emplace_back builds the entry and returns a reference to it, from which the log gets its
        // own copy.
        PresentInfoLogDic[mail.mailid] = gone.emplace_back(mail);
    }
    // Listeners find both maps up to date here, but ReceivablePresentCount changes only in Recount
    // below.
    PresentReceived(reply.result, gone);
    Recount();
}

void PresentModel::Recount()
{
    ReceivablePresentCount = static_cast<int>(PresentInfoDic.size());
    ReceivablePresentCountUpdate();
}

} // namespace yondel
