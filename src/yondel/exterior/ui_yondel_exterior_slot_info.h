#pragma once
#include "core/yondel_behaviour.h"
#include "yondel/exterior/yondel_exterior_slot_model.h"

namespace yondel {

/// One exterior that the player keeps.
class UIYondelExteriorSlotInfo : public YondelBehaviour {
public:
    using Action = std::function<void(const YondelExteriorSlotInfo&)>;
    void SetUp(
        const YondelExteriorSlotInfo& info, Action applyAction, Action previewAction = {}, Action duelAction = {});
};

} // namespace yondel
