#pragma once
#include "core/common.h"
#include "engine/routine.h"

namespace yondel {

/// What the player is told on entering the field: the day's news, and newly offered lotteries and shop items.
class DailyAnnounceModel : public Model {
public:
    static DailyAnnounceModel& Get() { return GetModel<DailyAnnounceModel>(); }

    bool IsNextExecuteTimePassed(std::uint64_t now) const { return now >= nextExecuteTime; }
    Routine ShowDailyAnnounceRoutine(std::uint64_t now);
    Routine AnnounceFlagGacha();
    Routine AnnounceFlagShop();
    /// Closes the announcement that is open, after which the next one comes.
    void StepNextProcess();

    /// False after an entry into an area without notices. New lotteries are then announced at the end of the next
    /// drama.
    bool isCheckedFlagGacha = false;

private:
    std::uint64_t nextExecuteTime = 0;
};

} // namespace yondel
