#pragma once
#include "modes/shared/ranking_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The ranking by battle power: in the world, in the player's guild, and among the player's friends.
class UIBPRankingWindow final : public FieldWindow {
public:
    /// Whose battle power is compared: single characters, teams, or all characters of a player together.
    enum class RankingCategory { Character, Team, Total };
    /// Which players the ranking lists; Solo lists the first 100 of all players.
    enum class RankingType { Solo, Guild, Friend };

    UIBPRankingWindow(); // defined where its widgets' classes are complete
    void SetUp();
    void OnClickHelp();

private:
    void OnCreate() override;
    void OnAppear() override;
    void RequestRanking();
    template <class Reply> void HearRanking(RankingCategory category);
    /// Drops replies for a ranking that is no longer selected: each selection sends a new request.
    void RcvBpUserRanking(std::uint32_t optiondata, RankingRows rows);
    void DrawOwnRankingLabel(std::uint32_t rank);

    Field<Ref<UIToggle>> worldTab{"worldTab"}, guildTab{"guildTab"}, friendTab{"friendTab"};
    Field<Ref<UIToggle>> characterButton{"characterButton"}, teamButton{"teamButton"}, totalButton{"totalButton"};
    Field<Ref<BareRankingList>> ranking{"ranking"};
    Field<Ref<UILabel>> myRankLabel{"myRankLabel"};
    Handlers<&UIBPRankingWindow::OnClickHelp> handlers;

    Tabs<RankingType> views;
    Tabs<RankingCategory> categories;
    bool isSetUp = false;
};

} // namespace yondel
