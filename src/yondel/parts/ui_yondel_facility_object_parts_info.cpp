/*
 * Fills the overlay above a facility with a remaining time, a balloon and, for the daily roulette,
 * a time of its own. Set stores the facility, subscribes to the events that fit its effect and
 * then requests its work. News from the forge, the converter or the training runs OnWorkChanged,
 * which shows the job's time or else the upgrade's. For the roulette, StartDailyRoulette sends the
 * request and OnRouletteAnswer plays the result.
 */
#include "yondel/parts/ui_yondel_facility_object_parts_info.h"

#include "boot/common_dialog_template.h"
#include "characters/auto_training_model.h"
#include "characters/growth/ui_evolution_infomation.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/spending/awaited_change.h"
#include "menus/sound/sound_player_model.h"
#include "menus/widgets/small_widgets.h"
#include "protocol/items.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "ui/widgets.h"
#include "yondel/facilities/facility_work.h"
#include "yondel/facilities/floor/ui_yondel_facility_event_balloon.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

using Overlay = UIYondelFacilityObjectPartsInfo;

Overlay::UIYondelFacilityObjectPartsInfo() = default;

void Overlay::Set(const yondel_facility_struct& facility, std::uint64_t evolutionExpirdAt,
    const YondelFacilityData& data, const std::optional<yondel_facility_struct>& oldFacility)
{
    facilityData = facility;
    masterData = &data;
    builtUpAt = evolutionExpirdAt;
    ShowTime(builtUpAt, data.evolutionTime);
    eventBalloon->Set(facility, &data, oldFacility);

    // Ends the subscriptions of the previous Set, or a reused overlay would still react to the
    // effect of its former facility.
    EndHearing();
    BeginHearing();
    switch (data.effectType) {
    case FacilityEffect::product_equipment:
        Hear<&Overlay::OnWorkChanged>(EquipSmithingModel::Get().OnNotifyActiveEquipmentProduct);
        break;
    case FacilityEffect::anima_converter:
        Hear<&Overlay::OnWorkChanged>(AnimaConverterModel::Get().OnNotifyActiveAnimaConverter);
        break;
    case FacilityEffect::auto_training:
        Hear<&Overlay::OnWorkChanged>(AutoTrainingModel::Get().OnNotifyActiveTraining);
        break;
    case FacilityEffect::sound_player:
        Hear(SoundPlayerModel::Get().OnPlaySoundPlayer, [this] { eventBalloon->Set(facilityData, masterData); });
        break;
    case FacilityEffect::daily_roulette:
        Hear<&Overlay::OnRouletteAnswer>();
        SetRouletteTime();
        break;
    }
    // Requested last, so that the handlers chosen above are in place when news of the work
    // arrives.
    FacilityWork::Request(static_cast<FacilityEffect>(data.effectType), facility.serial);
}

void Overlay::ShowTime(std::uint64_t completeTime, std::uint64_t totalSeconds)
{
    // A time of 0 means that nothing is running; the display is then hidden and keeps its old
    // values.
    evolutionDisplay->object.SetActive(completeTime != 0);
    if (completeTime != 0) evolutionDisplay->Set(completeTime, totalSeconds);
}

void Overlay::OnWorkChanged()
{
    // A job takes precedence over the upgrade. Without one the display falls back to builtUpAt and
    // hides if that is 0 too.
    if (const auto work = FacilityWork::At(static_cast<FacilityEffect>(masterData->effectType), facilityData.serial))
        ShowTime(work->ExpiredAt, work->TotalSeconds());
    else
        ShowTime(builtUpAt, masterData->evolutionTime);
    eventBalloon->Set(facilityData, masterData);
}

// Without the test for 0, a facility that has no upgrade would count as complete.
bool Overlay::IsBuildUpComplete() const { return builtUpAt != 0 && GameTime::Now().time >= builtUpAt; }
UIYondelFacilityEventBalloon& Overlay::EventBalloon() const { return *eventBalloon; }

void Overlay::AddBalloonDepth(int value)
{
    // Raising each widget by the same value keeps their order: with 10, depths 3 and 5 become 13
    // and 15. Repeated calls add up.
    for (UIWidget* widget : eventBalloon->object.Below<UIWidget>(true)) widget->SetDepth(widget->Depth() + value);
}

void Overlay::SetVisibleRouletteDisplay(bool visible) { rouletteDisplay->object.SetActive(visible); }
void Overlay::SetRouletteTime() { rouletteDisplay->Set(facilityData.time, facilityData.basevalue); }
void Overlay::StartDailyRoulette()
{
    SendAndWait<A2C_response_get_timeunit_lottery_pack>(C2A_request_get_timeunit_lottery_pack{1});
}

void Overlay::OnRouletteAnswer(const A2C_response_get_timeunit_lottery_pack& reply)
{
    // An inactive overlay ignores the answer, even a refusal.
    if (!object.Active()) return;
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    UILotteryResult::PlayDailyRoulette(
        reply, TextOf("DIC_DAILY_ROULETTE_WINDOW_TITLE"), WhileAlive(*this, [this] { SetRouletteTime(); }));
}

} // namespace yondel
