#pragma once
#include "menus/announcements/news.h"
#include "protocol/items_forward.h"
#include "protocol/quests_forward.h"

namespace yondel {

/// What the player is told on entering the field: the day's news, and newly offered lotteries and shop items.
class DailyAnnounceModel : public Model {
public:
    static DailyAnnounceModel& Get() { return GetModel<DailyAnnounceModel>(); }

    bool IsNextExecuteTimePassed(std::uint64_t now) const { return now >= nextExecuteTime; }
    /// Requests the day's news if they are due, and shows what the player hasn't seen.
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
    News<A2C_response_daily_announce> announces;
    News<A2C_response_preparation_lottery_packs> lotteries;
    News<A2C_response_open_shop> shop;
};

} // namespace yondel
