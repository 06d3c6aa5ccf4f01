/*
 * Keeps the record of trainings, keyed by facility, in step with the server. Requests leave the
 * records alone; the replies registered in Listen change them, and a refused start, take or
 * shortening only tells the player. Start, active and shortening replies write the times and a
 * take reply clears the entry, both through UpdateActiveTrainingInProgress, which then raises
 * OnNotifyActiveTraining. SendRequestGetAllTraningInfo asks for the state of each installed
 * facility, which needs the inventory to have arrived.
 */
#include "characters/auto_training_model.h"

#include "boot/common_dialog_template.h"
#include "core/game_time.h"
#include "core/platform/network_quality.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

void TrainingInProgressInfo::UpdateInfo(std::uint32_t characterSerial, std::uint64_t startAt, std::uint64_t endAt)
{
    CharacterSerial = characterSerial;
    StartedAt = startAt;
    ExpiredAt = endAt;
}

// The result is kept once true, so a later change of ExpiredAt can't turn it back. The end itself
// doesn't count yet: with ExpiredAt 100, the training still runs at time 100 and is complete at
// 101.
bool TrainingInProgressInfo::IsComplete() const { return isComplete = isComplete || ExpiredAt < GameTime::Now().time; }

Shared<TrainingInProgressInfo> AutoTrainingModel::TrainingInProgressInfo(std::uint32_t facilitySerial) const
{
    const auto found = trainings.find(facilitySerial);
    return found == trainings.end() ? nullptr : found->second;
}

bool AutoTrainingModel::IsCharacterInTrainingProgress(std::uint32_t characterSerial) const
{
    // Collected trainings leave a null entry in the map, so the pointer is tested before it is
    // read.
    return std::ranges::any_of(
        trainings, [&](const auto& entry) { return entry.second && entry.second->CharacterSerial == characterSerial; });
}

bool AutoTrainingModel::SendRequestUseTrainingFacility(
    std::uint32_t facilitySerial, std::uint32_t characterSerial, std::uint32_t setSecond)
{
    if (!NetworkManager::ExistSender() || !NetworkQualityComponent::CheckNetworkReachability()) {
        Tell("DIC_ERROR_COMMUNICATION");
        return false;
    }
    Sender().Send(C2A_request_use_training_facility{facilitySerial, characterSerial, setSecond});
    return true;
}

void AutoTrainingModel::SendRequestTakeTrainingFacility(std::uint32_t facilitySerial)
{
    SendAndWait<A2C_response_take_training_facility>(C2A_request_take_training_facility{facilitySerial}, AnyUpdate);
}

void AutoTrainingModel::SendRequestActiveTrainingFacility(std::uint32_t facilitySerial)
{
    Sender().Send(C2A_request_active_training_facility{facilitySerial});
}

void AutoTrainingModel::SendRequestTrainingShortening(
    std::uint32_t facilitySerial, const StackItemInventoryInfo& item, std::uint32_t useCount)
{
    SendAndWait<A2C_response_training_shortening>(
        C2A_request_training_shortening{facilitySerial, {{.itemcode = item.ItemCode, .count = useCount}}},
        HasSpent(item.ItemCode));
}

void AutoTrainingModel::SendRequestGetAllTraningInfo()
{
    // Each early return leaves IsInited false, so a caller that checks it can ask again later.
    if (!NetworkManager::ExistSender()) return;
    // Until the inventory has arrived, the training facilities are unknown.
    if (ItemInventoryModel::Get().IsProcessingResponseInventory) return;
    const auto serials =
        YondelFacilityInstallModel::Get().GetInstalledFacilitySerial(enum_yondelfacility_effect_type::auto_training);
    if (!serials) return;
    for (const std::uint32_t serial : *serials) SendRequestActiveTrainingFacility(serial);
    IsInited = true;
}

void AutoTrainingModel::Listen()
{
    Hear<&AutoTrainingModel::OnTaken, &AutoTrainingModel::OnShortened, &AutoTrainingModel::OnStarted,
        &AutoTrainingModel::OnActive>();
}

void AutoTrainingModel::OnTaken(const A2C_response_take_training_facility& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    OnNotifyAutoTrainingComplete(reply.facility_serial, reply.characterserial, reply.getexp);
    // Three zeros are the signal to clear the entry.
    UpdateActiveTrainingInProgress(reply.facility_serial, 0, 0, 0);
}

void AutoTrainingModel::OnShortened(const A2C_response_training_shortening& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    // The reply is used only for its new end, so character and start come from the record. Without
    // a record there is nothing to shorten, and the reply is dropped.
    if (const auto training = TrainingInProgressInfo(reply.facility_serial))
        UpdateActiveTrainingInProgress(
            reply.facility_serial, training->CharacterSerial, training->StartedAt, reply.endat);
}

void AutoTrainingModel::OnStarted(const A2C_response_use_training_facility& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    UpdateActiveTrainingInProgress(reply.facility_serial, reply.characterserial, reply.started_at, reply.expired_at);
}

void AutoTrainingModel::OnActive(const A2C_response_active_training_facility& reply)
{
    // A reply without a character is ignored, so it doesn't clear an existing record.
    if (reply.characterserial != 0)
        UpdateActiveTrainingInProgress(
            reply.facility_serial, reply.characterserial, reply.started_at, reply.expired_at);
}

void AutoTrainingModel::UpdateActiveTrainingInProgress(
    std::uint32_t facilitySerial, std::uint32_t characterSerial, std::uint64_t start, std::uint64_t end)
{
    if (facilitySerial == 0) return;
    auto& training = trainings[facilitySerial];
    if (characterSerial == 0 && start == 0 && end == 0) {
        training = nullptr;
    } else {
        // An existing record is updated in place, so whoever shares it sees the new times. A
        // cleared entry gets a new record, whose completion starts at false. The namespace is
        // needed because the member function of the same name hides the class.
        if (!training) training = Shared<yondel::TrainingInProgressInfo>::Make();
        training->UpdateInfo(characterSerial, start, end);
    }
    OnNotifyActiveTraining(trainings);
}

} // namespace yondel
