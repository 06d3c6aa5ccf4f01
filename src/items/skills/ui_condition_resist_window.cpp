/*
 * Shows how well an enemy resists each status effect, with its main stats on request. SetUp fills
 * the header, picks the display rows that apply to the enemy's condition pattern and creates a
 * cell for each. A cell turns the resistance and the scale into mark numbers, and ShowOnly makes
 * the mark at that place the single visible one, so the numbers depend on the order of the mark
 * lists.
 */
#include "items/skills/ui_condition_resist_window.h"

#include "battle/hud/gauges/condition_icons.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/condition_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "ui/layout/icon.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using DisplayType = ConditionResistDisplayType;
constexpr std::uint32_t fullResistance = 100;
// Places count from 0, so this matches none and ShowOnly hides the whole list.
constexpr int noMark = -1;

DisplayType TypeOf(const ConditionResistDisplayData& display) { return static_cast<DisplayType>(display.displayType); }

// The lower the mark, the stronger the resistance: 100 gives 0, 75 gives 1, 50 gives 2 and 0 gives
// 3.
int ResistMark(std::uint32_t resist) { return resist >= fullResistance ? 0 : resist > 50 ? 1 : resist > 0 ? 2 : 3; }

// Only two display types have a scale mark, and full resistance removes it. For a resistance of
// 40, a scale of 0.5 gives 2, 0.1 gives 1 and 0 gives none; from 1 upwards it is 0 for Death and 3
// for ResistAndScale.
int ScaleMark(DisplayType type, std::uint32_t resist, double scale)
{
    if ((type != DisplayType::ResistAndScale && type != DisplayType::Death) || resist >= fullResistance) return noMark;
    if (scale >= 1) return type == DisplayType::Death ? 0 : 3;
    return scale >= 0.2 ? 2 : scale > 0 ? 1 : noMark;
}

void ShowOnly(const std::vector<Ref<SceneObject>>& marks, int shown)
{
    for (int place = 0; const auto& mark : marks) UIUtility::SetActive(mark, place++ == shown);
}

} // namespace

UIConditionResistCell::UIConditionResistCell() = default;

void UIConditionResistCell::SetUp(const ConditionResistDisplayData& display, const ConditionPatternData& pattern)
{
    const ConditionEffectData& effect = OrEmpty(ConditionTableHelper::GetConditionEffectData(display.effectType));
    UIUtility::SetActive(conditionIcon, bool(effect.icon));
    if (effect.icon) conditionIcon->Set(effect.icon);
    conditionNameLabel->SetText(std::string(effect.name));
    // Metamorphose has no number in the pattern, only a flag: allowed counts as 0 and gets mark 3,
    // forbidden counts as 100 and gets mark 0.
    const std::uint32_t resist = TypeOf(display) != DisplayType::Metamorphose
                                     ? FindOrEmpty(pattern.registValueDic, display.effectType)
                                 : pattern.enableMetamorphose ? 0
                                                              : fullResistance;
    ShowOnly(resistMarks, ResistMark(resist));
    ShowOnly(scaleMarks, ScaleMark(TypeOf(display), resist, FindOrEmpty(pattern.scaleValueDic, display.effectType)));
}

UIConditionResistWindow::UIConditionResistWindow() = default;

void UIConditionResistWindow::SetUp(Row<MobData> mobData, bool showStatus, std::uint32_t level)
{
    // Without a row the window still opens, with the fields of an empty record.
    const MobData& mob = OrEmpty(mobData);
    SetTextKey(titleLabel, showStatus ? "DIC_CONDITION_RESIST_WITH_STATUS_TITLE" : "DIC_CONDITION_RESIST_TITLE");
    characterNameLabel->SetText(std::string(mob.name));
    characterIcon->SetupOnlyIcon(OrEmpty(OrEmpty(mob.personData).icon));
    elementIcon->SetAttribute(static_cast<int>(mob.attribute));
    UIUtility::SetActive(statusRoot, showStatus);
    if (showStatus) SetUpStatusInfo(mob, level);

    const auto pattern = ConditionPatternTableHelper::GetConditionPatternData(mob.conditionPatternCode);
    const auto displays =
        All(Master().PartialData->ConditionResistDisplayTable, [&](const ConditionResistDisplayData& display) {
            // Metamorphose is listed for any pattern because it needs no resistance entry; the
            // other types need one. Without a pattern no row passes, so the cell callback below
            // never dereferences a missing one.
            return pattern &&
                   (TypeOf(display) == DisplayType::Metamorphose || Find(pattern->registValueDic, display.effectType));
        });
    cells.Fill(conditionResistTable, conditionResistCell, displays,
        [&](UIConditionResistCell& cell, const auto& display) { cell.SetUp(*display, *pattern); });
}

void UIConditionResistWindow::SetUpStatusInfo(const MobData& mob, std::uint32_t level)
{
    constexpr MOB_STATUS shown[] = {MOB_STATUS::ATK, MOB_STATUS::MATK, MOB_STATUS::DEF, MOB_STATUS::MDEF};
    // The level only selects the coefficient; if there is none, the stats are computed with 1.
    const auto coefficient = MobCoefficientTableHelper::GetCoefficient(
        static_cast<std::int32_t>(mob.mobCoefficientTableCode), static_cast<std::int32_t>(level));
    // Labels are matched to stats by place: ATK, MATK, DEF, MDEF. The smaller size is the bound,
    // so missing labels are skipped and extra ones keep their text.
    for (std::size_t place = 0; place < std::min(std::size(shown), statusLabelList.size()); ++place)
        statusLabelList[place]->SetText(
            std::to_string(mob.GetStatusValue(shown[place], coefficient ? coefficient->corfficient : 1)));
}

} // namespace yondel
