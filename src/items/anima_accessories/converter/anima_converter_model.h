#pragma once
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/forward.h"
#include "yondel/facilities/facility_work.h"

namespace yondel {

/// The facility that turns anima of one rarity into those of another, at rates that the server offers for a time.
class AnimaConverterModel : public ListeningModel {
public:
    static AnimaConverterModel& Get() { return GetModel<AnimaConverterModel>(); }

    /// Running, or finished and not taken yet.
    std::optional<FacilityWork> AnimaConverterInProgressInfo;
    Event<> OnNotifyActiveAnimaConverter;

    /// `renew`: other rates, for stones.
    void OnSendAnimaConverterRateList(std::uint32_t facilitySerial, bool renew);
    /// When the offer changes, in seconds since 1970, and the codes of its rates.
    Event<std::uint64_t, const std::vector<std::uint32_t>&> OnRecvAnimaConverterRateDict;

    void OnSendAnimaConverterStart(std::uint32_t facilitySerial, std::uint32_t candidateCode,
        std::uint64_t animaCodeSrc, std::uint64_t animaCodeDst);
    Event<> OnRecvAnimaConverterStartDict;
    Event<> OnRecvAnimaRateListReloadDict; // that rate is no longer offered

    void OnSendRequestAnimaConverterDetail(std::uint32_t facilitySerial);
    void OnSendAnimaConverterTake(std::uint32_t facilitySerial);

private:
    void Listen() override;
    void OnRecvAnimaConverterRateList(const A2C_response_anima_converter_candidate_list& reply);
    void OnRecvAnimaConverterStart(const A2C_response_anima_converter_start& reply);
    void OnRecvAnimaConverterDetail(const A2C_response_anima_converter_detail& reply);
    void OnRecvAnimaConverterTake(const A2C_response_anima_converter_take& reply);
    /// The times are in seconds. Without a code there is no conversion.
    void UpdateActiveAnimaConverterInProgress(std::uint64_t dstAnimaCode, std::uint64_t startAt, std::uint64_t endAt);

    PendingRequest pending;
    std::uint64_t DstAnimaCode = 0;
    std::uint32_t ownedBeforeTake = 0; // the inventory may tell of them before the answer, or after it
};

} // namespace yondel
