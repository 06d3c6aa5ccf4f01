#pragma once
#include "menus/notices/sliding_notice.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks whether the player wants to track a quest, and disappears after some seconds.
class UIQuestActiveFeedView final : public SlidingNotice {
public:
    void Offer(std::uint32_t code, UINotificationManager::Finish finish);
    void OnClickOk();

private:
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Handlers<&UIQuestActiveFeedView::OnClickOk> handlers;
    std::uint32_t questCode = 0;
};

class UIQuestActiveFeedWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Notification; }
    /// The question waits for its turn among the notices of the field.
    void AddQuestActiveFeedNotify(std::uint32_t questCode);
    /// For developers: shows the question for a random quest.
    void ShowDebugFeed();

private:
    Field<Ref<UIQuestActiveFeedView>> view{"view"};
};

} // namespace yondel
