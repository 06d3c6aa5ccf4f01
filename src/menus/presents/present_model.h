#pragma once
#include "engine/date_time.h"
#include "masterdata/item_data.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/enums.h"
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"
#include <map>

namespace yondel {

/// An item in the present box.
struct PresentInfo {
    PresentInfo() = default;
    explicit PresentInfo(const mail_present_struct& mail);

    std::uint64_t Id = 0;
    std::optional<DateTime> ReceivedDate;
    std::optional<DateTime> ReceiveLimitDate; // none: it never expires
    std::uint64_t ItemCode = 0;
    std::string Message;
    std::uint32_t Count = 0;
    std::uint32_t Status = enum_present_status::unreceived;

    IYondelItemData ItemData() const;
    /// The item's name; for anima with a suffix that says so.
    std::string Name() const;
};

/// The present box: what waits in it, and what has been taken or has expired.
class PresentModel : public ListeningModel {
public:
    static PresentModel& Get() { return GetModel<PresentModel>(); }

    /// Keyed by mail id, the newest first.
    using Presents = std::map<std::uint64_t, PresentInfo, std::greater<>>;
    Presents PresentInfoDic, PresentInfoLogDic;
    int ReceivablePresentCount = 0;

    /// One of the two lists is complete. The argument is an enum_present_request_status.
    Event<std::uint32_t> PresentListUpdated;
    Event<> ReceivablePresentCountUpdate;
    /// The server's result, and the presents that were received or have expired.
    Event<std::uint32_t, const std::vector<PresentInfo>&> PresentReceived;

    void RequestUpdateReceivablePresentCount();
    /// Requests all pages after those already loaded.
    void RequestReceivableList();
    void RequestLogList();
    void RequestGetPresents(std::vector<std::uint64_t> mailIds);

private:
    void Listen() override;
    void OnSize(const A2C_response_presentbox_get_size& reply);
    void OnChunk(const A2C_response_presentbox_get_chunk& reply);
    void OnPresents(const A2C_response_get_presents& reply);
    std::uint64_t NewestId() const { return PresentInfoDic.empty() ? 0 : PresentInfoDic.begin()->first; }
    void Recount();

    PendingRequest receipt;
};

} // namespace yondel
