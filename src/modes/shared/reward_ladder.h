#pragma once
#include "modes/shared/reward_row.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

/// A band of ranks, a score or a floor, and what it brings.
struct RewardStep {
    std::string title;
    RewardItems items;
    bool isCurrent = false; // the player stands there, or aims at it
    bool isCleared = false;
    std::uint64_t pointItemCode = 0; // in which the title counts; its icon stands before it
};

/// How a mode writes one rank, and several.
struct RankBandTexts {
    std::string_view singleKey, rangeKey;
    /// Both ends included. An own rank of 0 is none.
    RewardStep Step(std::uint32_t first, std::uint32_t last, std::uint32_t ownRank, RewardItems items) const;
};

/// One step.
class RewardLadderCell : public YondelBehaviour {
public:
    void Draw(const RewardStep& step);

private:
    Field<Ref<UILabel>> titleLabel{"stepLabel"};
    Field<Ref<UIIcon>> pointIcon{"pointIcon"};
    Field<Ref<RewardRow>> rewards{"rewards"};
    Field<Ref<SceneObject>> activeSymbol{"activeSymbol"}, clearedSymbol{"clearedSymbol"};
};

/// Steps below each other, scrolled to the player's.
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
