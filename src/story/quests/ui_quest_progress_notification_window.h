#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Shows a banner for each quest whose goal has been reached, and then for each new or fulfilled order of the enigma.
class UIQuestProgressNotificationWindow : public WindowBase {
public:
    /// Shows the notices in the models' queues.
    static void Activate();
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Battle | WindowTag::Notification; }

private:
    void OnAppear() override;
    void Opened() override;
    Routine PushNotification();
    Routine ShowBanner(std::string kind, std::string name);

    Field<Ref<SceneObject>> achievedGo{"achievedGo"};
    Field<Ref<UILabel>> achievedTypeLabel{"achievedTypeLabel"}, achievedQuestNameLabel{"achievedQuestNameLabel"};
    Field<float> UIStateCheckInterval{"UIStateCheckInterval", 2.5f};
    Running notificationRoutine;
};

} // namespace yondel
