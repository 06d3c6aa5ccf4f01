#pragma once
#include "core/common.h"

#include <functional>
#include <optional>
#include <vector>

namespace yondel {

/// Shows the notices of the field one at a time, the most important first. A notice interrupted by a more important one
/// is shown again later; one interrupted by a notice of its own type is dropped.
class UINotificationManager : public ManagerBase<UINotificationManager> {
public:
    void InitializeManager();
    void FinalizeManager();

    /// Higher is more important.
    enum class NotificationType {
        FieldSight = 10,
        DuelHeld = 20,
        NewMaterial = 30,
        Library = 40,
        Achievement = 50,
        Material = 60,
        QuestClear = 70,
        FieldWarp = 80,
        BattlePower = 90,
        QuestActiveFeed = 1000,
    };
    /// May be called at any time, more than once, and after the notice was closed.
    using Finish = std::function<void()>;
    /// `play` is called when it is this notice's turn, and calls `finish` once it has ended. `close` ends it early.
    void Add(NotificationType type, std::function<void(Finish finish)> play, std::function<void()> close);
    /// Queues a notice that two methods of a view play and close. Play receives the arguments and then the Finish. Does
    /// nothing without a manager. A view that no longer exists at its turn is skipped.
    ///     UINotificationManager::Enqueue<&SlidingNotice::Play, &SlidingNotice::Stop>(FieldSight, notice);
    template <auto Play, auto Close, class View, class... A>
    static void Enqueue(NotificationType type, Ref<View> view, A... arguments)
    {
        if (!GetInstance() || !view) return;
        GetInstance()->Add(
            type, [=](Finish finish) { view ? (view.Get()->*Play)(arguments..., std::move(finish)) : finish(); },
            [view] {
                if (view) (view.Get()->*Close)();
            });
    }

    /// Ends the current notice, drops the waiting ones, and ends a pause.
    void Clear();
    /// Ends the current notice; the waiting ones stay until Resume.
    void Pause();
    void Resume() { isPaused = false; }
    /// Called in each frame of the field.
    void OnUpdateAction();

private:
    struct Notification {
        NotificationType type;
        std::function<void(Finish)> play;
        std::function<void()> close;
    };
    void Play(Notification notification);
    void Stop();

    std::vector<Notification> reserveNotifications; // in the order in which they were added
    std::optional<Notification> playing;
    int turn = 0; // so that a late Finish doesn't end the next notice
    bool isPaused = false;
};

} // namespace yondel
