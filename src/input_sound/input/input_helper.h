#pragma once
#include "core/common.h"
#include "engine/component.h"
#include "engine/ui/touch.h"

namespace yondel {

/// On a text input: reports the end of editing.
class InputHelper : public Component, public TouchListener {
public:
    std::function<void()> onDeselected;
    void OnSelect(bool selected) override
    {
        if (!selected && onDeselected) onDeselected();
    }
};

} // namespace yondel
