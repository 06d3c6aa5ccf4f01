#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/touch.h"

namespace yondel {

/// Moves its target when the player drags the handle. With a region, the handle stays inside it.
class UIDragHandle : public Component, public TouchListener {
public:
    void OnDrag(Vec2 delta) override;

private:
    Field<Ref<Transform>> target{"target"};
    Field<Ref<UIPanel>> region{"region"};
};

/// Moves an object so that its part `frame` lies inside the panel's visible region.
void KeepInside(const UIPanel& region, const UIWidget& frame, Transform& moved);

} // namespace yondel
