#pragma once
#include "modes/war/war_records.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// One of the two opponents, with the banner of their group.
class UIWarBattleStartPlayerInfo : public YondelBehaviour {
public:
    void SetPlayerInfo(const WarGroupInfo& group, const WarModelPlayerInfo& player);
    /// Slides in from beyond its side of the screen, or back out.
    void Slide(bool comesIn, float seconds);

private:
    Field<Ref<UISprite>> speciesBannerSprite{"speciesBannerSprite"};
    Field<Ref<UILabel>> speciesBannerLabel{"speciesBannerLabel"}, playerRankingLabel{"playerRankingLabel"},
        playerNameLabel{"playerNameLabel"};
    Field<Ref<UIItemDataIcon>> playerIcon{"playerIcon"};
    Field<Ref<SceneObject>> slider{"slider"};
    Field<float> slideWay{"slideWay", -1200};
};

/// Shows the two opponents until the battle of the war begins.
class UIWarBattleStart : public WindowBase {
public:
    void Setup(float productionRemainingTime);

private:
    Routine Production(float productionRemainingTime);

    Field<Ref<UIWarBattleStartPlayerInfo>> playerInfo{"playerInfo"}, enemyInfo{"enemyInfo"};

    Running productionRoutine;
};

} // namespace yondel
