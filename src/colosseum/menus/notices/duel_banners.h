#pragma once
#include "social/feed/ui_active_feed_banner_base.h"

namespace yondel {

/// Opens the menu for the duels of its banner type, and disappears when these duels close.
class UIBannerDuel : public UIActiveFeedBannerBase {
public:
    void OnClickBanner();

protected:
    virtual bool IsHeld() const;
    virtual void Lead();

private:
    void OnUpdate() override;

    Field<float> updateInterval{"updateInterval", 3};
    Handlers<&UIBannerDuel::OnClickBanner> handlers;
    float timer = 0;
};

/// Opens the tournament's web page.
class UIBannerDuelTournament final : public UIBannerDuel {
    bool IsHeld() const override;
    void Lead() override;
};

class UIDuelBannerManager final : public FeedBannerRotation {};

} // namespace yondel
