#pragma once
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// The button of a page.
class UIDebugPageTab final : public YondelBehaviour {
public:
    void Setup(const UIPreproDebug::PageItem& item, std::function<void()> onClick);

private:
    void OnClick() { SafeInvoke(onClick); }

    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Handlers<&UIDebugPageTab::OnClick> handlers;
    std::function<void()> onClick;
};

} // namespace yondel
