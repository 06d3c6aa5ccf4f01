#pragma once
#include "masterdata/records.h"
#include "modes/shared/pending_request.h"
#include "modes/shared/ranking_row.h"
#include "protocol/quests_forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class BareRankingList;
class RewardLadderCell;

/// One season of guild missions: the standings of guild and player, their next rewards, and the rankings.
class UIGuildMissionInfoWindow final : public FieldWindow {
public:
    UIGuildMissionInfoWindow(); // defined where its widgets' classes are complete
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
    /// Without a reply from the server there are no tabs.
    void OfferTabs(bool hasAnswer);
    void ShowTab(Tab tab);
    /// The player's row among the members. For a player without a guild, it is the only row. None if the player has no
    /// row.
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
    std::string pointPattern; // stored here because the rows keep a view of it
};

} // namespace yondel
