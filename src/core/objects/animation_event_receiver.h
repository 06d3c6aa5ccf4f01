#pragma once
#include "core/yondel_behaviour.h"
#include "engine/text.h"

namespace yondel {

/// Receives the events of the clips that its object plays.
class AnimationEventReceiver : public YondelBehaviour {
protected:
    /// The comma-separated parts of an event's text.
    static std::vector<std::string_view> GetStringLine(std::string_view param) { return Split(param, ","); }
};

} // namespace yondel
