#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class UIIcon;
class UIItemDataIcon;

/// One of the two players, with their rank, deck and broken towers. A layout may leave out any of these.
class UIColosseumPlayerInfo : public YondelBehaviour {
public:
    UIColosseumPlayerInfo(); // defined where its widgets' classes are complete
    void SetInfo(bool isOwn, bool showsDeck);
    void UpdateTowerBrakeScore(std::uint32_t score);
    // These functions slide the view in from this horizontal offset, or out to it.
    void PlaySlidInAnime(float from);
    void PlaySlidOutAnime(float to);

private:
    void ShowDeck(bool isOwn, bool isOpen);

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, guildNameLabel{"guildNameLabel"}, scoreLabel{"scoreLabel"},
        scoreNameLabel{"scoreNameLabel"}, honorLabel{"honorLabel"}, classNameLabel{"classNameLabel"},
        towerBrekeScore{"towerBrekeScore"};
    Field<Ref<SceneObject>> honorObject{"honorObject"};
    Field<float> slideTime{"slideTime", 0.3f};
    Field<Ref<UIIcon>> honorIcon{"honorIcon"};
    Field<std::vector<Ref<UIItemDataIcon>>> iconList{"iconList"};
    Field<std::vector<Ref<SceneObject>>> rentalIconList{"rentalIconList"}, dummyIconList{"dummyIconList"};
};

/// A smaller view during the battle: the player's name and broken towers.
class UIColosseumPlayerBadge final : public UIColosseumPlayerInfo {};

} // namespace yondel
