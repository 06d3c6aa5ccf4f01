#pragma once
namespace yondel {

/// Tells of achievements that are reached during a battle.
class UIAchievementNotificationWindow {
public:
    static void Show();
};

} // namespace yondel
