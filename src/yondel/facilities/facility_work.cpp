/*
 * Finds the model that keeps the job of a facility by the facility's effect type, both to read the
 * job known so far and to ask the server for it.
 */
#include "yondel/facilities/facility_work.h"

#include "characters/auto_training_model.h"
#include "items/anima_accessories/converter/anima_converter_model.h"
#include "items/smithing/forge/equip_smithing_model.h"

namespace yondel {

using namespace enum_yondelfacility_effect_type;

std::optional<FacilityWork> FacilityWork::At(type effect, std::uint32_t serial)
{
    // Copies the job out of the model, so later changes there do not show in the result.
    // Completion is evaluated at this moment and stored in the copy.
    const auto of = [](const auto& info) {
        return info ? std::optional(FacilityWork{info->StartedAt, info->ExpiredAt, info->IsComplete()}) : std::nullopt;
    };
    if (effect == product_equipment) return of(EquipSmithingModel::Get().SmithingInProgressInfo);
    if (effect == anima_converter) return of(AnimaConverterModel::Get().AnimaConverterInProgressInfo);
    // Training jobs are looked up by the facility's serial; for the other two kinds the serial
    // plays no part here.
    if (effect == auto_training) return of(AutoTrainingModel::Get().TrainingInProgressInfo(serial));
    return std::nullopt;
}

void FacilityWork::Request(type effect, std::uint32_t serial)
{
    if (effect == product_equipment) EquipSmithingModel::Get().SendRequestGetActiveEquipmentProduct();
    if (effect == anima_converter) AnimaConverterModel::Get().OnSendRequestAnimaConverterDetail(serial);
    if (effect == auto_training) AutoTrainingModel::SendRequestActiveTrainingFacility(serial);
}

} // namespace yondel
