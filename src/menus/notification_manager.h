#pragma once
#include "core/common.h"

#include <functional>

namespace yondel {

/// Shows notices in the field one after the other, the most important first; one that gives way to a more important one
/// comes again later.
class UINotificationManager : public ManagerBase<UINotificationManager> {
public:
    void InitializeManager();
    void FinalizeManager();

    enum class NotificationType {
        NewMaterial = 30,
        Library = 40,
        Achievement = 50,
        Material = 60,
        QuestClear = 70
    }; // higher is more important
    using Finish = std::function<void()>;
    /// `play` is called when it is this notice's turn, and calls `finish` once it has ended. `close` ends it early.
    void Add(NotificationType type, std::function<void(Finish finish)> play, std::function<void()> close);
    /// Forgets those that wait.
    void Clear();
};

} // namespace yondel
