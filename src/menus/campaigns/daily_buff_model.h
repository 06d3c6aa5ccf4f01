/*
 * Holds the day's boosts as a shared model: a window reads the rows, their end and the time zone
 * from it, while two events carry changes to whoever listens.
 */
#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "engine/routine.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

/// The day's boosts.
class DailyBuffModel : public Model {
public:
    static DailyBuffModel& Get() { return GetModel<DailyBuffModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    Routine UpdateDailyBuffDataProcessor();
    void RequestHasntGottenDailypresentCharacters();

    std::vector<Row<DailyBuffData>> TodayBuffDataList() const;
    // The anniversary window reads this as a GameTime and counts down to it.
    std::uint64_t BuffEndTime = 0;
    // Added to the UTC time to find the day to show: with 9, 20:00 becomes 05:00 of the next day.
    int ServerTimeZone = 0; // hours ahead of UTC
    /// The player has not seen those of this period yet.
    bool IsShow() const;
    void ChangeShowSate(bool isShow);
    Event<bool> OnChangeShowState;
    void SaveDateToGameConfig();

    bool CheckCanAnniversaryTapEvent(std::uint32_t characterBaseCode) const;
    Row<DailyPresentData> GetDailyPresentData(std::uint32_t characterBaseCode) const;
    void RequestDailyPresentData(const DailyPresentData& data);
    Event<Row<DailyBuffData>, const std::vector<stack_item_struct>&> OnReceiveGetDailyPresent;
};

} // namespace yondel
