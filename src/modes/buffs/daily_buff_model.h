#pragma once
#include "masterdata/records.h"
#include "modes/shared/pending_request.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/raids_forward.h"
#include "protocol/structs.h"

namespace yondel {

/// The boosts of the day, and the presents that characters still have for the player.
class DailyBuffModel : public ListeningModel {
public:
    static DailyBuffModel& Get() { return GetModel<DailyBuffModel>(); }
    DailyBuffModel();

    /// Requests boosts and presents, and ends when the boosts have arrived or won't arrive any more.
    Routine UpdateDailyBuffDataProcessor();
    std::vector<Row<DailyBuffData>> TodayBuffDataList() const;
    std::uint64_t BuffEndTime = 0;
    const int ServerTimeZone; // hours ahead of UTC
    /// Whether the player hasn't seen the boosts of this period yet.
    bool IsShow() const { return isShow; }
    void ChangeShowSate(bool show);
    Event<bool> OnChangeShowState;
    /// Remembers that the player has seen the boosts.
    void SaveDateToGameConfig() const;

    static void RequestHasntGottenDailypresentCharacters();
    bool CheckCanAnniversaryTapEvent(std::uint32_t characterBaseCode) const;
    /// None if the player can't get the character's present any more.
    Row<DailyPresentData> GetDailyPresentData(std::uint32_t characterBaseCode) const;
    void RequestDailyPresentData(const DailyPresentData& data);
    /// Carries the character's boost, if there is one, and the presents.
    Event<Row<DailyBuffData>, const std::vector<stack_item_struct>&> OnReceiveGetDailyPresent;

private:
    void Listen() override;
    void OnResponseDailyBuffData(const A2C_response_dailybuff_data& reply);
    void OnResponseHasntGottenDailypresentCharacters(const A2C_response_hasntgotten_dailypresent_characters& reply);
    void OnResponseGetDailyPresent(const A2C_response_get_dailypresent& reply);

    std::vector<std::uint32_t> todayBuffCodes, charactersWithPresent;
    bool isShow = false;
    PendingRequest awaitedPresent;
};

} // namespace yondel
