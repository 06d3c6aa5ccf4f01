/*
 * Scrolls queued messages to the left, one at a time, and closes the window once the queue is
 * empty.
 */
#include "menus/campaigns/ui_news_window.h"

#include "engine/scene.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UINewsWindow::PushMessage(const std::string& message)
{
    WindowManager::PerformedToCreateAndWindow<&UINewsWindow::Push>(message);
}

void UINewsWindow::Push(const std::string& message)
{
    for (int i = 0; i < repeatCount; ++i) messageQueue.push_back(message);
    if (!IsOpen()) Open();
}

void UINewsWindow::Open()
{
    WindowBase::Open();
    // With no distance left, the next OnUpdate takes a message from the queue at once.
    moveDistance = 0;
    messageLabel->SetText("");
}

void UINewsWindow::OnUpdate()
{
    if (moveDistance > 0) {
        const float step = Scene::Current().time.delta * moveSpeed;
        moveDistance -= step;
        return MoveLabelTo(labelX - step);
    }
    if (messageQueue.empty()) return Close();
    messageLabel->SetText(messageQueue.front());
    messageQueue.pop_front();
    const float across = static_cast<float>(messageLabel->Width() + bgSprite->Width());
    MoveLabelTo(across / 2);
    // The extra distance makes the pause. With a label of 600, a background of 400, speed 200 and
    // a 1 second interval, the label starts at 500 and has 1000 + 200 to go, so the next message
    // comes after 6 seconds.
    moveDistance = across + moveSpeed * intervalSeconds;
}

void UINewsWindow::MoveLabelTo(float x)
{
    Vec3 place = messageLabel->transform.LocalPosition();
    place.x = labelX = x;
    messageLabel->transform.SetLocalPosition(place);
}

} // namespace yondel
