#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class UIChatWindow;

/// Replaces the chat window's contents while the player moves the window's frame and drags its corner.
class UIChatWindowSizeSetting : public YondelBehaviour {
public:
    void SetUp(UIChatWindow& window, float x, float y, int width, int height);
    void OnClickOk();
    void OnClickCancel();
    void OnUpdate() override;

private:
    Field<Ref<UIWidget>> backgroundSprite{"backgroundSprite"}; // anchored to the corner
    Field<Ref<UIWidget>> sizeDragObject{"sizeDragObject"};
    Field<Ref<UIPanel>> panelRegion{"panelRegion"};
    Field<int> minWindowWidth{"minWindowWidth", 600}, minWindowHeight{"minWindowHeight", 600};
    Handlers<&UIChatWindowSizeSetting::OnClickOk, &UIChatWindowSizeSetting::OnClickCancel> handlers;
    Ref<UIChatWindow> chatWindow;
};

} // namespace yondel
