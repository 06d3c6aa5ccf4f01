#pragma once
#include "core/common.h"
#include "engine/routine.h"

namespace yondel {

/// What the player is told on entering the field: the day's news, and lotteries and wares that have come on offer.
class DailyAnnounceModel : public Model {
public:
    static DailyAnnounceModel& Get() { return GetModel<DailyAnnounceModel>(); }

    bool IsNextExecuteTimePassed(std::uint64_t now) const { return now >= nextExecuteTime; }
    Routine ShowDailyAnnounceRoutine(std::uint64_t now);
    Routine AnnounceFlagGacha();
    Routine AnnounceFlagShop();
    /// Past the window that it is showing.
    void StepNextProcess();

    /// For this entry of the field.
    bool isCheckedFlagGacha = false;

private:
    std::uint64_t nextExecuteTime = 0;
};

} // namespace yondel
