#pragma once
#include "core/common.h"

namespace yondel {

/// Seasons, ranks and teams of the colosseum.
class ColosseumModel : public Model {
public:
    static ColosseumModel& Get() { return GetModel<ColosseumModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
