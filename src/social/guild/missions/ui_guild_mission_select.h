#pragma once
#include "masterdata/records.h"
#include "protocol/structs_forward.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class ScrollPageController;

/// A season's name and period. A tap opens the season.
class GuildMissionView : public YondelBehaviour {
public:
    void OnClickInfo();

protected:
    void ShowMission(Row<GuildMissionData> mission);
    Row<GuildMissionData> missionData;

private:
    Field<Ref<UILabel>> nameLabel{"seasonNameLabel"}, scheduleLabel{"scheduleLabel"};
    Handler<&GuildMissionView::OnClickInfo> click;
};

/// A season that is announced, running, or over.
class UIGuildMissionSelectCell : public GuildMissionView {
public:
    void SetUp(Row<GuildMissionData> mission);

private:
    Field<Ref<SceneObject>> beforeEventTag{"beforeEventTag"}, inSessionTag{"inSessionTag"},
        afterEventTag{"afterEventTag"};
    Field<Ref<UILabel>> missionDetaiLabel{"missionDetaiLabel"};
};

/// The page of the guild window that lists all seasons on display.
class UIGuildMissionSelect : public YondelBehaviour {
public:
    void Setup();

private:
    Field<Ref<UITable>> uiTable{"uiTable"};
    Field<Template<UIGuildMissionSelectCell>> baseMissonSelectCell{"baseMissonSelectCell"};
    Field<Ref<SceneObject>> EmptyListLabelObj{"EmptyListLabelObj"};
    CellList<UIGuildMissionSelectCell> cells;
};

/// A running season, with the standing of the player's guild.
class UIGuildMissionBanner : public GuildMissionView {
public:
    void Setup(Row<GuildMissionData> mission);
    void ShowStanding(const std::vector<event_ranking_list_struct>& standings);

private:
    Field<Ref<UILabel>> rankingLabel{"rankingLabel"}, pointLabel{"bannerPointLabel"};
    Field<Ref<UITexture>> pointIcon{"pointIcon"}, background{"background"};
};

/// Shows the banners as pages side by side.
class UIGuildMissionBannerManager : public YondelBehaviour {
public:
    UIGuildMissionBannerManager(); // defined where its widgets' classes are complete
    void Setup(const std::vector<Row<GuildMissionData>>& missions, bool isMember);
    void ShowStandings(const std::vector<event_ranking_list_struct>& standings);

private:
    Field<Ref<UITable>> bannerRootContainer{"bannerRootContainer"};
    Field<Template<UIGuildMissionBanner>> bannerTemplate{"bannerTemplate"};
    Field<Ref<SceneObject>> emptyBanner{"emptyBanner"};
    Field<Ref<ScrollPageController>> pageController{"pageController"};
    CellList<UIGuildMissionBanner> banners;
    bool showMyGuild = false;
};

} // namespace yondel
