#pragma once
#include "ui/window/field_window.h"

namespace yondel {

class UIChatWindow;

/// The pictures that can be sent. The name of each button is the number of its picture.
class UIChatStamp final : public FieldWindow {
public:
    void Setup(UIChatWindow& window);
    void OnClickStamp(Ref<SceneObject> button);

private:
    Handlers<&UIChatStamp::OnClickStamp> handlers;
    Ref<UIChatWindow> chatWindow;
};

} // namespace yondel
