#pragma once
#include "core/shared.h"
#include "net/hearing.h"
#include "protocol/forward.h"

#include <map>

namespace yondel {

class StackItemInventoryInfo;

/// One training that has not been collected yet. Times are the servers'.
class TrainingInProgressInfo {
public:
    std::uint32_t CharacterSerial = 0;
    std::uint64_t StartedAt = 0, ExpiredAt = 0;

    void UpdateInfo(std::uint32_t characterSerial, std::uint64_t startAt, std::uint64_t endAt);
    /// Once it is, it stays so.
    bool IsComplete() const;

private:
    mutable bool isComplete = false;
};

/// Characters that train at the yondel's facilities.
class AutoTrainingModel : public ListeningModel {
public:
    static AutoTrainingModel& Get() { return GetModel<AutoTrainingModel>(); }

    /// By facility serial; none where nobody trains any more. Records change in place.
    using Trainings = std::map<std::uint32_t, Shared<yondel::TrainingInProgressInfo>>;
    const Trainings& TrainingInProgressInfoDic() const { return trainings; }
    Event<const Trainings&> OnNotifyActiveTraining;
    /// Collected; its record is still there.
    Event<std::uint32_t /*facility*/, std::uint32_t /*character*/, std::uint32_t /*exp*/> OnNotifyAutoTrainingComplete;
    /// All training facilities have been asked for.
    bool IsInited = false;

    Shared<yondel::TrainingInProgressInfo> TrainingInProgressInfo(std::uint32_t facilitySerial) const;
    bool HasTrainingCharacter(std::uint32_t facilitySerial) const
    {
        return bool(TrainingInProgressInfo(facilitySerial));
    }
    /// Until it is collected.
    bool IsCharacterInTrainingProgress(std::uint32_t characterSerial) const;

    /// False when it could not be sent, which the player is told.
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
