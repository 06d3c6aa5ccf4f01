#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// The rank class for a score in the duels or in the colosseum; null if there is none.
Row<ColosseumRankData> RankClassOf(bool isDuel, std::uint32_t point);

/// Name, picture and emblem of a class.
class RankClassView : public YondelBehaviour {
public:
    RankClassView(); // defined where its widgets' classes are complete
    /// Shows the rank class; null clears the view.
    void Show(Row<ColosseumRankData> rankClass);
    void SetDimmed(bool isDimmed);

private:
    Field<Ref<UILabel>> classNameLabel{"classNameLabel"};
    Field<Ref<UIIcon>> rankIcon{"rankIcon"};
    Field<Ref<UISprite>> emblemSprite{"emblemSprite"};
};

/// Lets the player choose the rank class whose towers both players of a friendly duel get, or none.
class TowerRankStepper : public YondelBehaviour {
public:
    TowerRankStepper(); // defined where its widgets' classes are complete
    /// The chosen level of the towers; 0 while the limit is off.
    std::uint32_t TowerLevel() const;
    void OnClickIncreaseTowerLevel() { Step(1); }
    void OnClickDecreaseTowerLevel() { Step(-1); }
    void OnClickCheckBox() { Step(0); }

private:
    void OnEnable() override { Step(0); }
    void Step(int step);

    Field<Ref<UIToggle>> towerRankToggle{"towerRankToggle"};
    Field<Ref<RankClassView>> rankClass{"rankClass"};
    Field<Ref<SceneObject>> decreaseRankButton{"decreaseRankButton"}, increaseRankButton{"increaseRankButton"};
    Handlers<&TowerRankStepper::OnClickIncreaseTowerLevel, &TowerRankStepper::OnClickDecreaseTowerLevel,
        &TowerRankStepper::OnClickCheckBox>
        handlers;

    int towerRank = 1;
};

} // namespace yondel
