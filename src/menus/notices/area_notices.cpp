/*
 * Turns arrivals and newly registered warp posts into notices queued in UINotificationManager,
 * which later calls back to play or stop them. The warp notices set their label only at their
 * turn, so several can wait for the same view, each with its own text or point.
 */
#include "menus/notices/area_notices.h"

#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "ui/widgets.h"

namespace yondel {

using Queue = UINotificationManager;

void UIFieldSightNotification::StartFieldSightNotification(const std::string& areaName)
{
    labelName->SetText(areaName);
    // This notice has the priority of NewMaterial, not that of FieldSight.
    Queue::Enqueue<&SlidingNotice::Play, &SlidingNotice::Stop>(
        Queue::NotificationType::NewMaterial, Ref<SlidingNotice>(this));
}

void UIFieldWarpNotification::OnReceiveAddWarpPoint(const WarpPointData& data)
{
    // The text is made now, so `data` needn't outlive this call.
    Queue::Enqueue<&UIFieldWarpNotification::PlayText, &SlidingNotice::Stop>(Queue::NotificationType::FieldWarp,
        Ref<UIFieldWarpNotification>(this),
        TextOf("DIC_MENU_NOTIFICATION_REGIST_YONDELPOST_MESSAGE_FORMAT1", data.name));
}

void UIFieldWarpNotification::OnWarpPostNotify(std::uint32_t pointId)
{
    Queue::Enqueue<&UIFieldWarpNotification::PlayPost, &SlidingNotice::Stop>(
        Queue::NotificationType::FieldWarp, Ref<UIFieldWarpNotification>(this), pointId);
}

void UIFieldWarpNotification::PlayText(const std::string& text, Queue::Finish finish)
{
    newPointLabel->SetText(text);
    Play(std::move(finish));
}

void UIFieldWarpNotification::PlayPost(std::uint32_t pointId, Queue::Finish finish)
{
    const auto point = WarpPointTableHelper::Get(pointId);
    // Checked at the notice's turn, so a post registered while it waited counts. Without finish()
    // the manager would take the notice as still playing and hold back less important ones.
    if (!point || !WarpPointModel::Get().IsActiveWarpPoint(pointId)) return finish();
    PlayText(TextOf("DIC_MENU_NOTIFICATION_AUTOMOVE_MESSAGE_FORMAT1", point->name), std::move(finish));
}

} // namespace yondel
