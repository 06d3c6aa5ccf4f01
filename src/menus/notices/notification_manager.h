#pragma once
#include "core/common.h"

#include <functional>
#include <optional>
#include <vector>

namespace yondel {

/// Shows the notices of the field one at a time, the most important first. One that gives way to a more important one
/// comes again later; one that gives way to its like is dropped.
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
    /// May be called at any time, also twice or after the notice was closed.
    using Finish = std::function<void()>;
    /// `play` is called when it is this notice's turn, and calls `finish` once it has ended. `close` ends it early.
    void Add(NotificationType type, std::function<void(Finish finish)> play, std::function<void()> close);
    /// The same with two methods of a view; Play takes the arguments and then the Finish. Does nothing without a
    /// manager, and a view that is gone by its turn keeps nobody waiting.
    ///     UINotificationManager::Enqueue<&UIPowerNotice::Play, &UIPowerNotice::Stop>(BattlePower, view, info);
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

    /// Ends the one that plays and forgets those that wait.
    void Clear();
    /// Ends the one that plays; the others wait until Resume.
    void Pause();
    void Resume() { isPaused = false; }
    /// In each frame of the field.
    void OnUpdateAction();

private:
    struct Notification {
        NotificationType type;
        std::function<void(Finish)> play;
        std::function<void()> close;
    };
    void Play(Notification notification);
    void Stop();

    std::vector<Notification> reserveNotifications; // in the order in which they came
    std::optional<Notification> playing;
    int turn = 0; // so that a late Finish doesn't end the next one
    bool isPaused = false;
};

} // namespace yondel
