#pragma once
#include "masterdata/records.h"
#include "modes/shared/pending_request.h"
#include "modes/shared/ranking_row.h"
#include "protocol/forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class BareRankingList;
class RewardLadderCell;

/// One season of the guilds' missions: where guild and player stand, what they get next, and the rankings.
class UIGuildMissionInfoWindow final : public FieldWindow {
public:
    UIGuildMissionInfoWindow(); // where the classes of its widgets are known
    enum class Tab { topThirty, myGuild, guildMember };
    static void Show(Row<GuildMissionData> mission);
    void Setup(Row<GuildMissionData> mission);

    void OnClickHowTo();
    void OnClickRewardDetail();
    void OnClickFeedMissionList();
    void OnClickSearch();
    void OnCreate() override;

private:
    void OnAppear() override;
    void OnDisappear() override { request.End(); }
    void OnRanking(const A2C_response_event_ranking& reply);
    void ShowMission();
    void ShowStanding();
    void ShowRewards();
    /// Without an answer there are none.
    void OfferTabs(bool hasAnswer);
    void ShowTab(Tab tab);
    /// The player's among the members; one who is in no guild is told only of himself. None: he has none.
    const RankingRow* GetMyRankingInfo() const;
    std::uint32_t OwnPoints() const;

    Field<Ref<UILabel>> missionNameLabel{"missionNameLabel"}, missionDateLabel{"missionDateLabel"},
        missionDetaiLabel{"missionDetaiLabel"}, guildCurrentRankingLabel{"guildCurrentRankingLabel"},
        guildEventPointLabel{"guildEventPointLabel"}, myEventPointLabel{"myEventPointLabel"},
        myRankLabel{"myRankLabel"};
    Field<std::vector<Ref<UITexture>>> pointIcons{"pointIcons"};
    Field<Ref<UIButton>> howToButton{"howToButton"};
    Field<Ref<UIToggle>> topThirtyTab{"topThirtyTab"}, myGuildTab{"myGuildTab"}, guildMemberTab{"guildMemberTab"};
    Field<Ref<BareRankingList>> ranking{"ranking"};
    Field<Ref<RewardLadderCell>> guildRewardCell{"guildRewardCell"}, personalPointRewardCell{"personalPointRewardCell"};
    Field<Ref<SceneObject>> noRewardRankingRoot{"noRewardRankingRoot"},
        guildPointRewardFilter{"guildPointRewardFilter"}, searchButton{"guildSearchButton"};
    Field<Ref<UINotificationBadgeController>> rewardBadge{"RewardDetailBadgeController"};
    using Window = UIGuildMissionInfoWindow;
    Handlers<&Window::OnClickHowTo, &Window::OnClickRewardDetail, &Window::OnClickFeedMissionList,
        &Window::OnClickSearch>
        handlers;

    Tabs<Tab> tabs;
    PendingRequest request;
    Row<GuildMissionData> missionData;
    event_ranking_information_struct guildRankingData;
    RankingRows members;
    std::string pointPattern; // the rows refer to it
};

} // namespace yondel
