#pragma once
#include "core/common.h"
#include "engine/routine.h"

namespace yondel {

/// What is announced to the player once a day.
class DailyAnnounceModel : public Model {
public:
    static DailyAnnounceModel& Get() { return GetModel<DailyAnnounceModel>(); }
    bool isCheckedFlagGacha = false;
    bool IsNextExecuteTimePassed(std::uint64_t now) const;
    Routine ShowDailyAnnounceRoutine(std::uint64_t now);
    Routine AnnounceFlagGacha();
    Routine AnnounceFlagShop();
    /// Past the window that it is showing.
    void StepNextProcess();
};

} // namespace yondel
