#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Makes a part out of others.
class UIYondelPartsSynthesisWindow : public WindowBase {
public:
    void Clear();
    void Setup();
};

} // namespace yondel
