#pragma once
#include "modes/shared/ranking_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Who has the greatest battle power: in the world, in the player's guild, among his friends.
class UIBPRankingWindow final : public FieldWindow {
public:
    /// What is compared.
    enum class RankingCategory { Character, Team, Total };
    /// Among whom.
    enum class RankingType { Solo, Guild, Friend };

    UIBPRankingWindow(); // where the classes of its widgets are known
    void SetUp();
    void OnClickHelp();

private:
    void OnCreate() override;
    void OnAppear() override;
    void RequestRanking();
    template <class Reply> void HearRanking(RankingCategory category);
    /// An answer for what is not chosen any more is dropped: each choice asks anew.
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
