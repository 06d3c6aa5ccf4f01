#pragma once
#include "core/common.h"
#include "engine/event.h"

namespace yondel {

class YondelObjectData;

/// What characters say by themselves.
class RealTimeTalkManager : public ManagerBase<RealTimeTalkManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    /// One of a character's lines of this kind, unless he has just spoken. Without a manager nobody speaks.
    static void Request(std::uint32_t kind);
    static void Request(std::uint32_t characterSeries, std::uint32_t kind);
    static void Request(std::uint32_t kind, YondelObjectData& objectData, bool isForcedPlay);
    void OnFinishInitializeArea();
    void OnFinishInitializeBattle();
    void OnBattleResult();
    Event<> ActionOnClose; // a talk has ended
    /// Also when he has just spoken.
    static void RequestForced(std::uint32_t characterSeries, std::uint32_t kind);
};

} // namespace yondel
