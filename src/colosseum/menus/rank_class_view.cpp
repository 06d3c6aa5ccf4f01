/*
 * Finds the rank class for a score, draws it, and lets the player step through the classes of the
 * duels. The stepper's buttons, its check box and OnEnable all end in Step, which updates the
 * level, the buttons and the RankClassView together.
 */
#include "colosseum/menus/rank_class_view.h"

#include "masterdata/helpers/colosseum_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

Row<ColosseumRankData> RankClassOf(bool isDuel, std::uint32_t point)
{
    return isDuel ? DuelRankingTableHelper::GetRankData(point) : ColosseumRankingTableHelper::GetRankData(point);
}

RankClassView::RankClassView() = default;

void RankClassView::Show(Row<ColosseumRankData> rankClass)
{
    const ColosseumRankData& shown = OrEmpty(rankClass);
    UIUtility::SetLabelText(classNameLabel, std::string(shown.name));
    UIUtility::SetSprite(emblemSprite, ColosseumRankingTableHelper::GetEmblemName(rankClass));
    SetActive(rankIcon, bool(shown.icon));
    if (shown.icon) rankIcon->Set(*shown.icon);
}

void RankClassView::SetDimmed(bool isDimmed)
{
    const float brightness = isDimmed ? 0.5f : 1;
    UIUtility::SetLabelColor(classNameLabel, Color(brightness, brightness, brightness, 1));
}

TowerRankStepper::TowerRankStepper() = default;

std::uint32_t TowerRankStepper::TowerLevel() const
{
    return towerRankToggle->Value() ? static_cast<std::uint32_t>(towerRank) : 0;
}

void TowerRankStepper::Step(int step)
{
    // At least 1 even for an empty table, because std::clamp requires a lower bound that isn't
    // above the upper one.
    const int maxRank = std::max(1, static_cast<int>(DuelRankingTableHelper::GetAll().size()));
    const bool isOn = towerRankToggle->Value();
    // A step of 0 keeps the level and just redraws. With 10 classes, level 10 and a step of 1, 11
    // is clamped to 10 and the increase button stays hidden.
    towerRank = std::clamp(towerRank + step, 1, maxRank);
    SetActive(increaseRankButton, isOn && towerRank < maxRank);
    SetActive(decreaseRankButton, isOn && towerRank > 1);
    if (const auto row = DuelRankingTableHelper::Get(static_cast<std::uint32_t>(towerRank))) rankClass->Show(row);
    rankClass->SetDimmed(!isOn);
}

} // namespace yondel
