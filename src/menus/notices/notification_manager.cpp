/*
 * Picks the notice to show in each field update. Add only stores a notice; OnUpdateAction chooses
 * the highest type, stops a notice that must give way and plays the next, whose Finish frees the
 * place. InitializeManager ties this to the current field scene, so without one nothing is played.
 */
#include "menus/notices/notification_manager.h"

#include "engine/log.h"
#include "field/field_scene.h"

namespace yondel {

void UINotificationManager::InitializeManager()
{
    Clear();
    if (const auto& field = FieldScene::GetInstance())
        field->UpdateAction.Add<&UINotificationManager::OnUpdateAction>(*this);
}

void UINotificationManager::FinalizeManager()
{
    Clear();
    if (const auto& field = FieldScene::GetInstance()) field->UpdateAction.RemoveAll(*this);
}

void UINotificationManager::Add(NotificationType type, std::function<void(Finish)> play, std::function<void()> close)
{
    reserveNotifications.push_back({type, std::move(play), std::move(close)});
}

void UINotificationManager::Clear()
{
    Stop();
    reserveNotifications.clear();
    isPaused = false;
}

void UINotificationManager::Pause()
{
    Stop();
    isPaused = true;
}

void UINotificationManager::OnUpdateAction()
{
    if (isPaused || reserveNotifications.empty()) return;
    const NotificationType highest = std::ranges::max_element(reserveNotifications, {}, &Notification::type)->type;
    if (playing && highest < playing->type) return;
    // With Material (60) playing, a waiting Library (40) changes nothing, while FieldWarp (80)
    // sends Material to the end of the queue, to be played from its start later.
    if (playing && highest > playing->type) reserveNotifications.push_back(*playing);
    Stop();
    // A notice that ends at once makes room for the next in the same frame. Notices added meanwhile wait for the next
    // frame.
    for (auto left = std::ranges::count(reserveNotifications, highest, &Notification::type); left > 0 && !playing;
        --left) {
        const auto next = std::ranges::find(reserveNotifications, highest, &Notification::type);
        if (next == reserveNotifications.end()) break;
        Notification notification = std::move(*next);
        reserveNotifications.erase(next);
        Play(std::move(notification));
    }
}

void UINotificationManager::Play(Notification notification)
{
    playing = notification;
    // `its` keeps this notice's number. If notice 4 finishes after 5 has started, 4 != 5 and 5
    // keeps playing.
    const Finish finish = WhileAlive(*this, [this, its = ++turn] {
        if (its == turn) playing.reset();
    });
    // A notice whose play fails is finished here, or it would block less important ones.
    if (!Guard("a notice", [&] { notification.play(finish); })) finish();
}

void UINotificationManager::Stop()
{
    // `playing` is emptied before close runs, so a Finish called from within close changes
    // nothing.
    if (const auto stopped = std::exchange(playing, {})) Guard("a notice", [&] { SafeInvoke(stopped->close); });
}

} // namespace yondel
