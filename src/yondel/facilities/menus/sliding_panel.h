#pragma once
#include "core/common.h"

#include "engine/scene_object.h"

namespace yondel {

/// A panel that slides in from the position `outside`. While it is there, it is inactive. While it slides out, it takes
/// no taps: they would come too late for what the player has chosen meanwhile.
class SlidingPanel {
public:
    /// `outside` is relative to the panel's place in the layout.
    explicit SlidingPanel(Vec2 outside) : outside(outside, 0) {}

    void SlideIn(const Ref<SceneObject>& object);
    void SlideOut();
    void Slide(const Ref<SceneObject>& object, bool in) { in ? SlideIn(object) : SlideOut(); }
    void SnapOut();
    void Update(float seconds);

private:
    void Show(float newShown);

    Ref<SceneObject> panel;
    Vec3 outside, home{0};
    float shown = 0;
    bool isOutside = true;
};

} // namespace yondel
