#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/touch.h"

namespace yondel {

/// A finger on it moves its target.
class UIDragHandle : public Component, public TouchListener {
public:
    void OnDrag(Vec2 delta) override;

private:
    Field<Ref<Transform>> target{"target"};
};

} // namespace yondel
