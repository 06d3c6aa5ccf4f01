#pragma once
#include "core/yondel_behaviour.h"
#include "menus/notices/notification_manager.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// Shows a notice, which slides in, stays so many seconds and slides out. Its place is that of its parent.
Routine SlideInAndOut(Ref<SceneObject> notice, float seconds);

/// The view of a notice that takes its turn among the others of the field. Heirs fill it and call Play.
class SlidingNotice : public YondelBehaviour {
public:
    /// One that can't be seen now is over at once.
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
