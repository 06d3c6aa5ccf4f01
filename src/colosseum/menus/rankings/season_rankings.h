#pragma once
#include "colosseum/menus/menu_type.h"
#include "modes/shared/ranking_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The season's ranking from the manager, with the player's own rank. A tap on a player opens their profile.
class ColosseumRankingList : public UIView {
public:
    enum class RankingType { All, Guild, Friend };

    ColosseumRankingList(); // defined where its widgets' classes are complete
    /// `isStale`: the manager still has the ranking of another type of battle, which isn't shown.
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

/// The ranking with tabs for players, guilds and friends.
class ColosseumRankingPanel final : public ColosseumRankingList {
public:
    ColosseumRankingPanel(); // defined where its widgets' classes are complete

private:
    void OnCreate() override;

    Field<Ref<UIToggle>> allTab{"allTab"}, guildTab{"guildTab"}, friendTab{"friendTab"};
    Tabs<RankingType> tabs;
};

/// Base of windows that replace the colosseum's menu while they are open.
class ColosseumSideWindow : public FieldWindow {
protected:
    void OnAppear() override;
};

class UIColosseumEventRankingWindow final : public ColosseumSideWindow {
public:
    UIColosseumEventRankingWindow(); // defined where its widgets' classes are complete
    void Initialize(ColosseumMenuType type);

private:
    Field<Ref<ColosseumRankingList>> eventRanking{"eventRanking"};
    Field<Ref<UILabel>> toTheEndLabel{"toTheEndLabel"};
};

} // namespace yondel
