#pragma once
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "yondel/facilities/facility_work.h"

namespace yondel {

/// The facility that turns anima of one rarity into those of another, at rates that the server offers for a time.
class AnimaConverterModel : public ListeningModel {
public:
    static AnimaConverterModel& Get() { return GetModel<AnimaConverterModel>(); }

    /// The conversion that runs, or that has finished and whose anima haven't been collected yet.
    std::optional<FacilityWork> AnimaConverterInProgressInfo;
    Event<> OnNotifyActiveAnimaConverter;

    /// `renew` asks for other rates, which costs stones.
    void OnSendAnimaConverterRateList(std::uint32_t facilitySerial, bool renew);
    /// When the server will change its offer (in seconds since 1970), and the codes of the rates offered until then.
    Event<std::uint64_t, const std::vector<std::uint32_t>&> OnRecvAnimaConverterRateDict;

    void OnSendAnimaConverterStart(std::uint32_t facilitySerial, std::uint32_t candidateCode,
        std::uint64_t animaCodeSrc, std::uint64_t animaCodeDst);
    Event<> OnRecvAnimaConverterStartDict;
    Event<> OnRecvAnimaRateListReloadDict; // raised when the server no longer offers the chosen rate

    void OnSendRequestAnimaConverterDetail(std::uint32_t facilitySerial);
    void OnSendAnimaConverterTake(std::uint32_t facilitySerial);

private:
    void Listen() override;
    void OnRecvAnimaConverterRateList(const A2C_response_anima_converter_candidate_list& reply);
    void OnRecvAnimaConverterStart(const A2C_response_anima_converter_start& reply);
    void OnRecvAnimaConverterDetail(const A2C_response_anima_converter_detail& reply);
    void OnRecvAnimaConverterTake(const A2C_response_anima_converter_take& reply);
    /// The times are in seconds. Code 0 means that no conversion runs.
    void UpdateActiveAnimaConverterInProgress(std::uint64_t dstAnimaCode, std::uint64_t startAt, std::uint64_t endAt);

    PendingRequest pending;
    PendingRequest pendingDetail; // may be requested while the player waits for another reply
    std::uint64_t DstAnimaCode = 0;
    // counted before the request, since the inventory update may come before the answer or after it
    std::uint32_t ownedBeforeTake = 0;
};

} // namespace yondel
