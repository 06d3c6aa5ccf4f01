#pragma once
#include "core/common.h"

namespace yondel {

class StackItemInventoryInfo;

/// Characters that train at the yondel's facilities.
class AutoTrainingModel : public Model {
public:
    static AutoTrainingModel& Get() { return GetModel<AutoTrainingModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    /// Uses items to end a training sooner.
    static void SendRequestTrainingShortening(
        std::uint32_t facilitySerial, const StackItemInventoryInfo& item, std::uint32_t useCount);
};

} // namespace yondel
