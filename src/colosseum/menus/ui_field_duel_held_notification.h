#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Announces the time of duels.
class UIFieldDuelHeldNotification : public YondelBehaviour {
public:
    // So many seconds from now.
    void ReserveDuelTime(int totalSecond);
    void ReserveFeedDuelTime(int totalSecond);
    bool IsActiving() const;
    void Close();
};

} // namespace yondel
