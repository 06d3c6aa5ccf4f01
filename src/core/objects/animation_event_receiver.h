#pragma once
#include "core/yondel_behaviour.h"
#include "engine/text.h"

namespace yondel {

/// On an animated object: gets the events of its clips.
class AnimationEventReceiver : public YondelBehaviour {
protected:
    /// The parts of an event's text.
    static std::vector<std::string_view> GetStringLine(std::string_view param) { return Split(param, ","); }
};

} // namespace yondel
