/*
 * Shows short notices about achievements in the field. Unlock events from AchievementModel are
 * queued through UINotificationManager, which plays them on the sliding notice, while the fishing
 * notice is played directly and runs its own delay.
 */
#include "menus/achievements/ui_field_achievement_notification.h"

#include "boot/yondel_scene_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/widgets.h"

namespace yondel {

void UIFieldAchievementNotification::Play(
    const std::string& message, AchievementModel::TabCategory category, UINotificationManager::Finish finish)
{
    const bool isMonster = category == AchievementModel::TabCategory::BeatGuide;
    SetTextKey(achivementTitleLabel, isMonster ? "DIC_FIELD_ACHIEVEMENT_BEAT_GET" : "DIC_FIELD_ACHIEVEMENT_GET");
    UIUtility::SetLabelText(achivementLabel, message);
    SlidingNotice::Play(std::move(finish));
}

void UIAchievementNotificationWindow::OnAppear()
{
    Hear(AchievementModel::Get().OnUnlockNotify,
        [this](const std::string& message, AchievementModel::TabCategory category) {
            using Notice = UIFieldAchievementNotification;
            // Queued rather than played here, so that several unlocks at once don't overwrite each
            // other's text.
            UINotificationManager::Enqueue<&Notice::Play, &Notice::Stop, Notice>(
                UINotificationManager::NotificationType::Achievement, achievementNotification, message, category);
        });
}

void UIFishAchievementNotification::Play(float delay, Row<FishAchievementData> data)
{
    // Resetting before the null check means that a call without data still ends the previous
    // notice.
    Reset();
    if (!data) return;
    // The notice stays hidden through the delay, although its parent object is switched on below.
    UIUtility::SetActive(notice, false);
    SetTextKey(label, "DIC_ACHIVEMENT_UNLOCK_FORMAT", data->name);
    icon->Set(OrEmpty(data->icon));
    object.SetActive(true);
    StartRoutine(Show(delay));
}

Routine UIFishAchievementNotification::Show(float delay)
{
    if (delay > 0) co_await Seconds(delay);
    const auto& scenes = YondelSceneManager::GetInstance();
    // Stays silent while a scene loads; without a scene manager the sound plays.
    if (!scenes || !scenes->IsLoading()) SoundManager::OneShotSE(Sound::SEID::LibraryUpdate);
    co_await SlideInAndOut(notice, duration);
    Reset();
}

} // namespace yondel
