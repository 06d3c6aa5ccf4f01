#pragma once
#include "social/feed/ui_active_feed_banner_base.h"

namespace yondel {

/// Leads to the duels of its banner type, for as long as they are open.
class UIBannerDuel : public UIActiveFeedBannerBase {
public:
    virtual void OnClickBanner();

private:
    Handlers<&UIBannerDuel::OnClickBanner> handlers;
};

class UIDuelBannerManager final : public FeedBannerRotation {};

} // namespace yondel
