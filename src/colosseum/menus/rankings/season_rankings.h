#pragma once
#include "colosseum/menus/menu_type.h"
#include "modes/shared/ranking_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The season's ranking as the manager has it, with the player's own place. A tap on a player opens his profile.
class ColosseumRankingList : public UIView {
public:
    enum class RankingType { All, Guild, Friend };

    ColosseumRankingList(); // where the classes of its widgets are known
    /// `isStale`: what the manager has is of another kind of battle, and is not shown.
    void Begin(ColosseumMenuType type, bool isStale);

protected:
    void OnAppear() override;
    void Display(RankingType kind);

private:
    void OpenProfile(const RankingRow& row) const;

    Field<Ref<BareRankingList>> ranking{"ranking"};
    Field<Ref<UILabel>> myRankLabel{"myRankLabel"}, myScoreLabel{"myScoreLabel"}, myNameLabel{"myNameLabel"},
        myGuildNameLabel{"myGuildNameLabel"};
    Field<Ref<UIIcon>> myGuildFlag{"myGuildFlag"};

    ColosseumMenuType menuType{};
    RankingType oldRankingType = RankingType::All;
    bool isKnown = false;
};

/// The same with tabs for players, guilds and friends.
class ColosseumRankingPanel final : public ColosseumRankingList {
public:
    ColosseumRankingPanel(); // where the classes of its widgets are known

private:
    void OnCreate() override;

    Field<Ref<UIToggle>> allTab{"allTab"}, guildTab{"guildTab"}, friendTab{"friendTab"};
    Tabs<RankingType> tabs;
};

/// A window that takes the place of the colosseum's menu for a while.
class ColosseumSideWindow : public FieldWindow {
protected:
    void OnAppear() override;
};

class UIColosseumEventRankingWindow final : public ColosseumSideWindow {
public:
    UIColosseumEventRankingWindow(); // where the classes of its widgets are known
    void Initialize(ColosseumMenuType type);

private:
    Field<Ref<ColosseumRankingList>> eventRanking{"eventRanking"};
    Field<Ref<UILabel>> toTheEndLabel{"toTheEndLabel"};
};

} // namespace yondel
