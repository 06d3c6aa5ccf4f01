/*
 * Declares the overlay above a facility, which joins the position tracking of
 * UIYondelObjectPartsInfo with the subscriptions of Hearing. Set must come first, since the
 * handlers work with the facility and master data it stores.
 */
#pragma once
#include "masterdata/records.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"
#include "protocol/structs.h"
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

class UIEvolutionRemainingTime;
class UIRouletteRemainingTime;
class UIYondelFacilityEventBalloon;

/// Shown above a facility: the remaining time of an upgrade or job, and the facility's balloon.
class UIYondelFacilityObjectPartsInfo : public UIYondelObjectPartsInfo, public Hearing {
public:
    UIYondelFacilityObjectPartsInfo();

    void Set(const yondel_facility_struct& facility, std::uint64_t evolutionExpirdAt, const YondelFacilityData& data,
        const std::optional<yondel_facility_struct>& oldFacility);
    bool IsBuildUpComplete() const;
    UIYondelFacilityEventBalloon& EventBalloon() const;
    void AddBalloonDepth(int value);
    void SetVisibleRouletteDisplay(bool visible);
    static void StartDailyRoulette();

private:
    void OnWorkChanged();
    void ShowTime(std::uint64_t completeTime, std::uint64_t totalSeconds);
    void SetRouletteTime();
    void OnRouletteAnswer(const A2C_response_get_timeunit_lottery_pack& reply);

    Field<Ref<UIEvolutionRemainingTime>> evolutionDisplay{"evolutionDisplay"};
    Field<Ref<UIYondelFacilityEventBalloon>> eventBalloon{"eventBalloon"};
    Field<Ref<UIRouletteRemainingTime>> rouletteDisplay{"rouletteDisplay"};
    // Kept from the last Set, so that later events can refresh the balloon without the caller.
    yondel_facility_struct facilityData;
    // Read without a check in OnWorkChanged, so it must be set before any event is heard.
    Row<YondelFacilityData> masterData;
    // When the upgrade ends; 0 if there is none.
    std::uint64_t builtUpAt = 0;
};

} // namespace yondel
