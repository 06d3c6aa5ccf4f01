#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

#include "engine/event.h"

#include <map>

namespace yondel {

class YondelObjectData;

/// The barriers around a fighter: at most one for each element (enum_attribute).
class BarrierController final : public YondelBehaviour {
public:
    struct BarrierInfo {
        std::uint32_t Attribute = 0, ResistValue = 0, ResistMaxValue = 0;
        Row<BarrierData> look;
        EffectHandle effect;
    };

    void OnRecvUpdateBarrier(const battle_barrier_notify_struct& barrierNotify);
    /// If the fighter has a barrier of this element already, only its value changes.
    void InvokeBarrier(const battle_barrier_struct& barrier);
    void RemoveBarrierByAttribute(std::uint32_t attribute);
    void ClearBarrier();
    void OnRecycleState() { ClearBarrier(); }

    const std::map<std::uint32_t, BarrierInfo>& GetBarrierList() const { return RecievedBarrierArray; }
    Event<const BarrierInfo&> OnUpdateBarrier, OnDeleteBarrier;

private:
    void OnCreate() override;
    void Show(BarrierInfo& barrier);

    Ref<YondelObjectData> objectData;
    std::map<std::uint32_t, BarrierInfo> RecievedBarrierArray;
};

} // namespace yondel
