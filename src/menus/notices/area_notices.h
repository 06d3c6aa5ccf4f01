#pragma once
#include "masterdata/records.h"
#include "menus/notices/sliding_notice.h"

namespace yondel {

/// The name of the place that the player has come to.
class UIFieldSightNotification final : public SlidingNotice {
public:
    void StartFieldSightNotification(const std::string& areaName);

private:
    Field<Ref<UILabel>> labelName{"labelName"};
};

/// A warp post that the player has registered or come to.
class UIFieldWarpNotification final : public SlidingNotice {
public:
    /// Call when the post has just been registered.
    void OnReceiveAddWarpPoint(const WarpPointData& data);
    /// Shows nothing for a post that the player hasn't registered.
    void OnWarpPostNotify(std::uint32_t pointId);

private:
    void PlayText(const std::string& text, UINotificationManager::Finish finish);
    void PlayPost(std::uint32_t pointId, UINotificationManager::Finish finish);

    Field<Ref<UILabel>> newPointLabel{"newPointLabel"};
};

} // namespace yondel
