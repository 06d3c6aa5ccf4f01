#pragma once
#include "core/common.h"

namespace yondel {

/// The present battle of yondels.
class YondelBattleManager : public ManagerBase<YondelBattleManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void OnAreaInitialize();
    void FinalizeManager();
};

/// Rooms and results of yondel battles.
class YondelBattleModel : public Model {
public:
    static YondelBattleModel& Get() { return GetModel<YondelBattleModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    /// The weather leaves the music alone.
    bool StopWeatherBGM = false;
    void OpenYondelBattleTopMenu();
};

} // namespace yondel
