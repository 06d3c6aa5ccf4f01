#pragma once
#include "modes/shared/countdown_label.h"
#include "protocol/raids.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIRaidJoinCounts;

/// The raids that have appeared in the world, one at a time, with a button to warp there.
class UIRaidBattleFeedWindow : public FieldWindow {
public:
    void Setup();
    void OnClickArrowL() { Turn(feed.raidinformation.size() - 1); }
    void OnClickArrowR() { Turn(1); }
    void OnClickWarp();

private:
    void OnAppear() override { Hear<&UIRaidBattleFeedWindow::OnFeed>(); }
    void OnUpdate() override { timeLeft.Update(); }
    void OnFeed(const A2C_notify_raid_feed_information& notice);
    void Turn(std::size_t steps);
    void ShowEntry();

    Field<Ref<SceneObject>> objRoot{"objRoot"}, objArrowRoot{"objArrowRoot"}, objRaidIcon{"objRaidIcon"},
        objSecretIcon{"objSecretIcon"}, objJoinedIcon{"objJoinedIcon"};
    Field<Ref<UIIcon>> raidIcon{"raidIcon"};
    Field<Ref<UIButton>> btnWarp{"btnWarp"};
    Field<Ref<UILabel>> labelRaidName{"labelRaidName"}, labelMapName{"labelMapName"},
        labelActiveRaidTime{"labelActiveRaidTime"};
    Field<Ref<UIRaidJoinCounts>> joinCounts{"joinCounts"};
    Handlers<&UIRaidBattleFeedWindow::OnClickArrowL, &UIRaidBattleFeedWindow::OnClickArrowR,
        &UIRaidBattleFeedWindow::OnClickWarp>
        handlers;

    A2C_notify_raid_feed_information feed;
    std::size_t viewIndex = 0;
    std::optional<std::uint32_t> postIndex; // the warp point that the button leads to
    CountdownLabel timeLeft;
};

} // namespace yondel
