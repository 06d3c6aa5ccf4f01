/*
 * Declares three models, each reached through its own static Get, which asks GetModel for that
 * type. Requests return nothing; state that others may watch is exposed as public events, beside
 * the queries and one public count.
 */
#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "engine/routine.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

/// Presents that wait for the player.
class PresentModel : public Model {
public:
    static PresentModel& Get() { return GetModel<PresentModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    void RequestUpdateReceivablePresentCount();
    // Starts at 0, so 0 alone doesn't tell an empty box from a count that hasn't been set yet.
    int ReceivablePresentCount = 0;
    Event<> ReceivablePresentCountUpdate;
};

/// Rewards for taking part in something.
class ContentsRewardModel : public Model {
public:
    static ContentsRewardModel& Get() { return GetModel<ContentsRewardModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// The day's boosts.
class DailyBuffModel : public Model {
public:
    static DailyBuffModel& Get() { return GetModel<DailyBuffModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    Routine UpdateDailyBuffDataProcessor();
    void RequestHasntGottenDailypresentCharacters();
    bool IsShow() const;
    Event<bool> OnChangeShowState;
    bool CheckCanAnniversaryTapEvent(std::uint32_t characterBaseCode) const;
    Row<DailyPresentData> GetDailyPresentData(std::uint32_t characterBaseCode) const;
    void RequestDailyPresentData(const DailyPresentData& data);
    // The items are passed by reference, so a listener that needs them after the call must copy
    // them.
    Event<Row<DailyBuffData>, const std::vector<stack_item_struct>&> OnReceiveGetDailyPresent;
};

} // namespace yondel
