#pragma once
#include "core/yondel_behaviour.h"
#include "menus/notices/notification_manager.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// Slides a notice in, keeps it for this many seconds and slides it out. It appears at its parent's position.
Routine SlideInAndOut(Ref<SceneObject> notice, float seconds);

/// The view of a notice that waits for its turn in UINotificationManager. Subclasses fill it and call Play.
class SlidingNotice : public YondelBehaviour {
public:
    /// Finishes at once if the notice can't be seen now.
    void Play(UINotificationManager::Finish finish);
    void Stop();
    Event<> OnPlayAnimation, OnFinishAnimation;

protected:
    void OnCreate() override { Stop(); }
    void OnDisable() override { Stop(); }

private:
    Routine Slide();
    void End();

    Field<Ref<SceneObject>> notice{"notice"};
    Field<float> holdSeconds{"holdSeconds", 2};
    UINotificationManager::Finish finishNotice;
    Running sliding;
};

} // namespace yondel
