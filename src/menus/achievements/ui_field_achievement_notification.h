#pragma once
#include "core/yondel_behaviour.h"
#include "menus/achievement_models.h"

namespace yondel {

/// A banner for what the player has achieved.
class UIFieldAchievementNotification : public YondelBehaviour {
public:
    void Play(const std::string& message, AchievementModel::TabCategory category, std::function<void()> finish);
    void Stop();
};

} // namespace yondel
