#pragma once
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// The button that opens a page of the developers' window.
class UIDebugPageTab final : public YondelBehaviour {
public:
    void Setup(const UIPreproDebug::PageItem& item, std::function<void()> onClick);
    void ShowChosen(bool isChosen);

private:
    void OnClick() { SafeInvoke(onClick); }

    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<SceneObject>> chosenMark{"chosenMark"};
    Handlers<&UIDebugPageTab::OnClick> handlers;
    std::function<void()> onClick;
};

} // namespace yondel
