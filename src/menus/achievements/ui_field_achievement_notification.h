#pragma once
#include "masterdata/records.h"
#include "menus/achievements/achievement_model.h"
#include "menus/notices/sliding_notice.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The banner that announces a new achievement.
class UIFieldAchievementNotification : public SlidingNotice {
public:
    void Play(const std::string& message, AchievementModel::TabCategory category, UINotificationManager::Finish finish);

private:
    Field<Ref<UILabel>> achivementLabel{"achivementLabel"}, achivementTitleLabel{"achivementTitleLabel"};
};

/// Shows UIFieldAchievementNotification during battles; in the field, the field menu does.
class UIAchievementNotificationWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Battle; }

private:
    void OnAppear() override;

    Field<Ref<UIFieldAchievementNotification>> achievementNotification{"achievementNotification"};
};

/// The banner that announces an achievement in fishing.
class UIFishAchievementNotification : public YondelBehaviour {
public:
    void Play(float delay, Row<FishAchievementData> data);
    void Reset() { object.SetActive(false); }

private:
    Routine Show(float delay);

    Field<float> duration{"duration", 1.5f};
    Field<Ref<SceneObject>> notice{"notice"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UILabel>> label{"label"};
};

} // namespace yondel
