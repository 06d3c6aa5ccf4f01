#pragma once
#include "core/shared.h"
#include "net/hearing.h"
#include "protocol/items_forward.h"

#include <map>

namespace yondel {

class StackItemInventoryInfo;

/// A training whose experience hasn't been collected yet. Times are in server time.
class TrainingInProgressInfo {
public:
    std::uint32_t CharacterSerial = 0;
    std::uint64_t StartedAt = 0, ExpiredAt = 0;

    void UpdateInfo(std::uint32_t characterSerial, std::uint64_t startAt, std::uint64_t endAt);
    /// Whether the training has ended; once true, it stays true.
    bool IsComplete() const;

private:
    mutable bool isComplete = false;
};

/// Characters that train at the yondel's facilities.
class AutoTrainingModel : public ListeningModel {
public:
    static AutoTrainingModel& Get() { return GetModel<AutoTrainingModel>(); }

    /// The trainings, keyed by the serial of their facility. An entry is none after its training was collected. Updates
    /// change the record in place.
    using Trainings = std::map<std::uint32_t, Shared<yondel::TrainingInProgressInfo>>;
    const Trainings& TrainingInProgressInfoDic() const { return trainings; }
    Event<const Trainings&> OnNotifyActiveTraining;
    /// Raised when a training was collected, before its record is removed.
    Event<std::uint32_t /*facility*/, std::uint32_t /*character*/, std::uint32_t /*exp*/> OnNotifyAutoTrainingComplete;
    /// Whether the state of all training facilities has been requested.
    bool IsInited = false;

    Shared<yondel::TrainingInProgressInfo> TrainingInProgressInfo(std::uint32_t facilitySerial) const;
    bool HasTrainingCharacter(std::uint32_t facilitySerial) const
    {
        return bool(TrainingInProgressInfo(facilitySerial));
    }
    /// True until the player collects the training.
    bool IsCharacterInTrainingProgress(std::uint32_t characterSerial) const;

    /// False without a connection; the player is told.
    static bool SendRequestUseTrainingFacility(
        std::uint32_t facilitySerial, std::uint32_t characterSerial, std::uint32_t setSecond);
    static void SendRequestTakeTrainingFacility(std::uint32_t facilitySerial);
    static void SendRequestActiveTrainingFacility(std::uint32_t facilitySerial);
    /// Uses items to end a training sooner.
    static void SendRequestTrainingShortening(
        std::uint32_t facilitySerial, const StackItemInventoryInfo& item, std::uint32_t useCount);
    void SendRequestGetAllTraningInfo();

private:
    void Listen() override;
    void OnTaken(const A2C_response_take_training_facility& reply);
    void OnShortened(const A2C_response_training_shortening& reply);
    void OnStarted(const A2C_response_use_training_facility& reply);
    void OnActive(const A2C_response_active_training_facility& reply);
    void UpdateActiveTrainingInProgress(
        std::uint32_t facilitySerial, std::uint32_t characterSerial, std::uint64_t start, std::uint64_t end);

    Trainings trainings;
};

} // namespace yondel
