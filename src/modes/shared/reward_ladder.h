#pragma once
#include "modes/shared/reward_row.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// A band of ranks, a score or a floor, with its rewards.
struct RewardStep {
    std::string title;
    RewardItems items;
    bool isCurrent = false; // marks the player's current or next step
    bool isCleared = false;
    std::uint64_t pointItemCode = 0; // the item that the title counts, if any; its icon stands before the title
};

/// The texts of a mode for a single rank and for a band of ranks.
struct RankBandTexts {
    std::string_view singleKey, rangeKey;
    /// Both `first` and `last` are included. An `ownRank` of 0 means no rank.
    RewardStep Step(std::uint32_t first, std::uint32_t last, std::uint32_t ownRank, RewardItems items) const;
};

/// Shows one step.
class RewardLadderCell : public YondelBehaviour {
public:
    void Draw(const RewardStep& step);

private:
    Field<Ref<UILabel>> titleLabel{"stepLabel"};
    Field<Ref<UIIcon>> pointIcon{"pointIcon"};
    Field<Ref<RewardRow>> rewards{"rewards"};
    Field<Ref<SceneObject>> activeSymbol{"activeSymbol"}, clearedSymbol{"clearedSymbol"};
};

/// A list of reward steps, scrolled to the player's current one.
class RewardLadder : public YondelBehaviour {
public:
    void Show(std::vector<RewardStep> steps);

private:
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<RewardLadderCell>> cellTemplate{"cellTemplate"};
    CarouselList<RewardLadderCell, RewardStep> cells;
};

} // namespace yondel
