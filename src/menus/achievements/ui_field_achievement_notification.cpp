#include "menus/achievements/ui_field_achievement_notification.h"

#include "engine/log.h"

namespace yondel {

void UIFieldAchievementNotification::Play(const std::string&, AchievementModel::TabCategory, std::function<void()>)
{
    NOT_BUILT_YET();
}
void UIFieldAchievementNotification::Stop() { NOT_BUILT_YET(); }

} // namespace yondel
