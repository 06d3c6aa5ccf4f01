#pragma once
#include "colosseum/menus/rankings/season_rankings.h"
#include "modes/shared/reward_ladder.h"

namespace yondel {

class RankClassView;

/// The rewards of a season: by rank, by rank class, and for reaching certain scores.
class UIColosseumRankingReward final : public ColosseumSideWindow {
public:
    enum class Category { Order, Rank, Achieved };

    UIColosseumRankingReward(); // defined where its widgets' classes are complete
    void InitializeOpen(std::uint32_t seasonId, ColosseumMenuType menuType);

private:
    void OnCreate() override;
    void OnAppear() override;
    void ShowScores();
    void ChangeCategory(Category category);

    Field<Ref<UILabel>> headLineLabel{"headLineLabel"}, bestLabel{"bestLabel"}, orderLabel{"orderLabel"},
        achievedLabel{"achievedLabel"};
    Field<Ref<RankClassView>> rankClass{"rankClass"};
    Field<Ref<UIToggle>> orderToggle{"orderToggle"}, rankToggle{"rankToggle"}, achievedToggle{"achievedToggle"};
    Field<Ref<SceneObject>> achievedRow{"achievedRow"};
    Field<Ref<RewardLadder>> ladder{"ladder"};

    Tabs<Category> tabs;
    Category oldCategory = Category::Rank;
    ColosseumMenuType nowMenuType{};
    std::tuple<std::uint32_t /*best*/, std::uint32_t /*achieved*/, std::string /*place*/> scores;
    Row<NewDuelSeasonData> season;
};

} // namespace yondel
