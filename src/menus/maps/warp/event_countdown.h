#pragma once
#include "ui/forward.h"

#include "engine/date_time.h"

namespace yondel {

/// Shows how long an event's place stays open, in the largest unit that fits. Updates the text every few seconds.
class EventCountdown {
public:
    void Start(engine::DateTime end);
    /// Call in each frame. False once the time is over.
    bool Update(engine::UILabel& label, float seconds);
    static std::string TextFor(engine::TimeSpan left);

private:
    static constexpr float updateTime = 3;
    engine::DateTime endTime;
    float timer = 0;
    bool isOver = false;
};

} // namespace yondel
