#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"
#include "protocol/structs.h"

#include "engine/event.h"
#include "engine/math.h"

namespace yondel {

class UIYondelBattleConquestAreaInfo;
enum class YondelBattleConquestAreaState;

/// A place that a team takes by standing in it.
class YondelBattleConquestArea : public Tracked {
public:
    eventlocation_struct El;
    Vec3 Position{0};
    std::uint32_t SelfTeamID = 0;
    std::uint32_t OwnerTeamId = 0, AdvantageTeamId = 0, InvaderTeamId = 0; // 0: none
    float BarrierRemainTime = 0;
    bool IsBlocked() const { return BarrierRemainTime > 0; }
    float AoERangeSqr = 0;
    YondelBattleConquestAreaState CurrentState{};
    Ref<UIYondelBattleConquestAreaInfo> FieldUI;

    Event<std::uint32_t> onAreaBeenTaking, onAreaDominated; // by this team
    Event<YondelBattleConquestArea&> onAreaActiveUpdated;
    Event<YondelBattleConquestAreaState, std::uint64_t> onStateUpdated; // and the seconds that are left
};

} // namespace yondel
