#pragma once
#include "core/common.h"

namespace yondel {

/// The war of the guilds.
class WarModel : public Model {
public:
    static WarModel& Get() { return GetModel<WarModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// Earlier wars.
class WarHistoryModel : public Model {
public:
    static WarHistoryModel& Get() { return GetModel<WarHistoryModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

/// Who did best in the wars.
class WarRankingModel : public Model {
public:
    static WarRankingModel& Get() { return GetModel<WarRankingModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
