#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "menus/announcements/news.h"
#include "protocol/items_forward.h"

namespace yondel {

/// A running bonus, and the day that the player has reached in it, counted from 0.
struct EventBonusDataStruct {
    std::uint32_t nowArrivalNumber = 0;
    Row<EventBonusData> eventBonusData;
    List<EventBonusItemData> eventItemDataList;
};

/// Login bonuses: what the player gets for playing every day.
class LoginBonusModel : public Model {
public:
    static LoginBonusModel& Get() { return GetModel<LoginBonusModel>(); }

    /// Requests the day's stamps if they are due, and shows them.
    Routine GetLoginBonus();
    /// Shows the stamps without requesting new ones.
    Routine ViewLoginBonus();
    /// Whether GetLoginBonus or ViewLoginBonus is running.
    bool IsView() const { return !viewing.expired(); }
    /// Skips the stamp card or closes the summary, whichever is open.
    void StepNextProcess();

private:
    std::shared_ptr<const void> BeginViewing();

    std::weak_ptr<const void> viewing;
    std::uint64_t nextLoginBonusUnixtime = 0;
    News<A2C_response_get_event_bonus> stamps;
};

} // namespace yondel
