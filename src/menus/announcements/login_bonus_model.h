#pragma once
#include "core/common.h"
#include "engine/routine.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

/// A bonus that runs, and the day that the player has reached in it, counted from 0.
struct EventBonusDataStruct {
    std::uint32_t nowArrivalNumber = 0;
    Row<EventBonusData> eventBonusData;
    List<EventBonusItemData> eventItemDataList;
};

/// What the player gets for coming every day.
class LoginBonusModel : public Model {
public:
    static LoginBonusModel& Get() { return GetModel<LoginBonusModel>(); }

    /// Takes the day's stamps, when it is time for that, and shows them.
    Routine GetLoginBonus();
    /// Only shows them.
    Routine ViewLoginBonus();
    /// One of the two is under way.
    bool IsView() const { return !viewing.expired(); }
    /// Past the window that it is showing.
    void StepNextProcess();

private:
    std::shared_ptr<const void> BeginViewing();
    static Routine TakeStamps();

    std::weak_ptr<const void> viewing;
    std::uint64_t nextLoginBonusUnixtime = 0;
    Running taking;
    std::optional<std::vector<event_bonus_info>> unseen; // what he has got, and not been shown to the end
};

} // namespace yondel
