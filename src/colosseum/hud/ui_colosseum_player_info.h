#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class UIIcon;
class UIItemDataIcon;

/// One of the two players, with his standing, his deck and the towers that he has broken. A layout may leave out any.
class UIColosseumPlayerInfo : public YondelBehaviour {
public:
    UIColosseumPlayerInfo(); // where the classes of its widgets are known
    void SetInfo(bool isOwn, bool showsDeck);
    void UpdateTowerBrakeScore(std::uint32_t score);
    // From, or to, so far to the right.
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

/// The same beside the battle: a name and the broken towers.
class UIColosseumPlayerBadge final : public UIColosseumPlayerInfo {};

} // namespace yondel
