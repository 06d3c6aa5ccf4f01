/*
 * Sends the stamp whose number is the tapped button's name, then closes; without a chat window or
 * a numeric name, a tap does nothing.
 */
#include "social/chat/ui_chat_stamp.h"

#include "social/chat/ui_chat_window.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {

void UIChatStamp::Setup(UIChatWindow& window)
{
    chatWindow = &window;
    transform.SetParent(&window.transform);
}

void UIChatStamp::OnClickStamp(Ref<SceneObject> button)
{
    const auto number = button ? Parse<std::int32_t>(button->name) : std::nullopt;
    if (!chatWindow || !number) return;
    chatWindow->SendStamp(*number);
    Close();
}

} // namespace yondel
