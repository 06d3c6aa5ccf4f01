#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"
#include <deque>

namespace yondel {

/// News that scroll across the screen one after the other.
class UINewsWindow : public WindowBase {
public:
    static void PushMessage(const std::string& message);
    void Push(const std::string& message);
    WindowTag GetTags() const override { return WindowTag::Common; }
    void Open() override;

private:
    void OnUpdate() override;
    void MoveLabelTo(float x);

    Field<Ref<UIWidget>> bgSprite{"bgSprite"};
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<int> repeatCount{"repeatCount", 1};
    Field<float> moveSpeed{"moveSpeed", 200}, intervalSeconds{"intervalSeconds", 1};
    float moveDistance = 0; // distance still to scroll, including the pause after the text
    float labelX = 0;
    std::deque<std::string> messageQueue;
};

} // namespace yondel
