#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

/// Seasons, ranks and teams of the colosseum.
class ColosseumModel : public Model {
public:
    static ColosseumModel& Get() { return GetModel<ColosseumModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    bool IsDuelAvailable() const;
    std::vector<colosseum_history_struct> colosseumHistoryList;
};

} // namespace yondel
