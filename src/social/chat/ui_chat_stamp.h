#pragma once
#include "ui/window/field_window.h"

namespace yondel {

class UIChatWindow;

/// The stamps that the player can send. The name of each button is the stamp's number.
class UIChatStamp final : public FieldWindow {
public:
    void Setup(UIChatWindow& window);
    void OnClickStamp(Ref<SceneObject> button);

private:
    Handlers<&UIChatStamp::OnClickStamp> handlers;
    Ref<UIChatWindow> chatWindow;
};

} // namespace yondel
