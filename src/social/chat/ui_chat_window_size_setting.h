#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/touch.h"

namespace yondel {

class UIChatWindow;

/// A finger on it moves its target.
class UIDragHandle : public Component, public TouchListener {
public:
    void OnDrag(Vec2 delta) override;

private:
    Field<Ref<Transform>> target{"target"};
};

/// Takes the place of the chat window's contents while the player moves its frame and drags its corner.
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
    Handler<&UIChatWindowSizeSetting::OnClickOk> clickOk{"OnClickOk"};
    Handler<&UIChatWindowSizeSetting::OnClickCancel> clickCancel{"OnClickCancel"};
    Ref<UIChatWindow> chatWindow;
};

} // namespace yondel
