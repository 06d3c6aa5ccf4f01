#pragma once
#include "masterdata/lookup.h"

#include "engine/date_time.h"
#include "protocol/enums.h"

namespace yondel {

/// Campaigns scale a cost or a reward to a percentage of it for a limited time.
struct CampaignTableHelper {
    static constexpr std::uint32_t RateStandard = 100;

    static const auto& CampaignTable() { return Master().PartialData->CampaignTable; }
    static const auto& CampaignScheduleTable() { return Master().PartialData->CampaignScheduleTable; }

    static std::vector<Row<CampaignScheduleData>> GetNowCampaignScheduleDataList(std::uint32_t code)
    {
        return All(CampaignScheduleTable(), Is(&CampaignScheduleData::Code, code));
    }
    static std::vector<Row<CampaignScheduleData>> GetNowCampaignScheduleDataList(DateTime now);
    static std::vector<Row<CampaignData>> GetCampaignDataList(std::uint32_t code)
    {
        return All(CampaignTable(), Is(&CampaignData::Code, code));
    }
    static std::vector<Row<CampaignData>> GetNowCampaignDataList(DateTime now);
    static Row<CampaignScheduleData> GetCampaignScheduleData(Row<CampaignData> data)
    {
        return First(CampaignScheduleTable(), Is(&CampaignScheduleData::Code, data->Code));
    }
    /// When this rate ends, counting periods that follow each other without a gap as one; none when it doesn't apply
    /// now.
    static std::optional<DateTime> GetCampaignEndTime(
        DateTime now, std::uint32_t rate, CampaignType type, std::uint64_t value);
    static std::optional<DateTime> GetCampaignEndTime(DateTime now, Row<CampaignData> data)
    {
        return GetCampaignEndTime(now, data->Rate, data->Type, data->Value);
    }

    static std::string GetTimeLimitString(TimeSpan timeLimit);
    static std::string GetDiscountString(std::uint32_t rate);
    static std::string GetPointString(std::uint32_t rate);
    template <std::integral T> static constexpr T GetRateAppliedValue(T baseValue, std::uint32_t rate)
    {
        // Multiplied in two parts, so that the product only overflows when the result does.
        const auto whole = baseValue / 100, rest = baseValue % 100;
        if constexpr (std::is_signed_v<T>)
            return static_cast<T>(std::int64_t{whole} * rate + std::int64_t{rest} * rate / 100);
        else
            return static_cast<T>(std::uint64_t{whole} * rate + std::uint64_t{rest} * rate / 100);
    }
    static constexpr CampaignType FacilityToCampaignType(enum_yondelfacility_effect_type::type facility)
    {
        return facility == enum_yondelfacility_effect_type::weapon_training ? CampaignType::EquipmentLimitBreak
                                                                            : CampaignType::None;
    }
};

} // namespace yondel
