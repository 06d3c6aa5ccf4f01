/*
 * Shows one stat of a piece of equipment, with an optional change beside it. The row's stat name
 * selects an entry of a fixed table, which supplies the caption, the value to read, the factor and
 * the number format. Differences, additions and planned totals share one label and one arrow, so a
 * row can show only one of them at a time.
 */
#include "items/equipment/ui_equipment_stat_row.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

struct Stat {
    std::string_view name, captionKey;
    STATUS status;
    // Null for a stat that has no rate in ArmorParam; FactorIn then answers 1.
    float ArmorParam::* factor = nullptr;
    bool isPercent = false;
};

constexpr Stat stats[] = {
    {"hp", "DIC_PARAM_HP", STATUS::MAX_HP, &ArmorParam::vitality_rate},
    {"attack", "DIC_PARAM_PHYSICS_ATTACK", STATUS::ATK, &ArmorParam::atk_rate},
    {"defense", "DIC_PARAM_PHYSICS_DEFENSE", STATUS::DEF, &ArmorParam::def_rate},
    {"magicAttack", "DIC_PARAM_MAGIC_ATTACK", STATUS::MATK, &ArmorParam::matk_rate},
    {"magicDefense", "DIC_PARAM_MAGIC_DEFENSE", STATUS::MDEF, &ArmorParam::mdef_rate},
    {"agility", "DIC_PARAM_MOVEMENT", STATUS::AGI},
    {"intelligence", "DIC_PARAM_INTELLIGENCE", STATUS::INT},
    {"damageRate", "DIC_PARAM_DAMAGE_RATE", STATUS::DAMAGE_RATE, nullptr, true},
    {"gaveDamageRate", "DIC_PARAM_GAVE_DAMAGE_RATE", STATUS::GAVE_DAMAGE_RATE, nullptr, true},
    {"summonStatusUpRate", "DIC_PARAM_SUMMON_STATUS_UP_RATE", STATUS::SUMMON_STATUS_UP_RATE, nullptr, true},
};

const Stat& StatNamed(const std::string& name)
{
    const auto found = std::ranges::find(stats, name, &Stat::name);
    // OnCreate already looks the name up, so a misspelt one fails when the row is created and not
    // when a value is first shown.
    if (found == std::end(stats)) throw Error(ErrorKind::MissingKey, "equipment has no stat " + name);
    return *found;
}

} // namespace

void UIEquipmentStatRow::OnCreate() { SetTextKey(nameLabel, StatNamed(stat).captionKey); }

std::int32_t UIEquipmentStatRow::ValueIn(const ArmorParam& param) const { return param.Get(StatNamed(stat).status); }

float UIEquipmentStatRow::FactorIn(const ArmorParam& param) const
{
    const auto factor = StatNamed(stat).factor;
    return factor ? param.*factor : 1;
}

void UIEquipmentStatRow::ShowValue(const ArmorParam& param)
{
    const std::int32_t value = ValueIn(param);
    valueLabel->SetText(StatNamed(stat).isPercent ? TextOf("DIC_CMN_PERCENT_FORMAT1", value) : std::to_string(value));
    // Clears the change left by an earlier item.
    ShowDifference(0);
}

void UIEquipmentStatRow::ShowDifference(std::int64_t difference)
{
    // Colour and arrow carry the sign: -5 appears as 5 with the down arrow. A difference of 0
    // empties the label and hides the arrow.
    const std::string amount = std::to_string(std::abs(difference));
    if (difference > 0) return ShowChange(amount, parameterUpColor, arrowUpSpriteName);
    if (difference < 0) return ShowChange(amount, parameterDownColor, arrowDownSpriteName);
    ShowChange({}, {}, {});
}

void UIEquipmentStatRow::ShowAddition(std::int64_t addition)
{
    const auto key =
        StatNamed(stat).isPercent ? "DIC_EQUIP_BONUS_PERCENTAGE_FORMAT" : "DIC_EQUIP_CELL_AUXILIARY_ADD_PARAM_FORMAT";
    // Zero and negative additions leave the label empty, and no addition gets an arrow.
    ShowChange(addition > 0 ? TextOf(key, addition) : "", parameterUpColor, {});
}

// Shows the new total and not the gain: 100 now and 112 planned gives 112 with the up arrow.
// Without a gain only the arrow is hidden, and the label isn't touched.
void UIEquipmentStatRow::ShowPlannedTotal(const ArmorParam& now, const ArmorParam& planned)
{
    if (ValueIn(planned) <= ValueIn(now)) return UIUtility::SetActive(upDownSprite, false);
    ShowChange(std::to_string(ValueIn(planned)), parameterUpByEquipmentBoardColor, arrowUpSpriteName);
}

// An empty arrow name means no arrow. The sprite itself may be missing from a row, hence the test
// before its name is set.
void UIEquipmentStatRow::ShowChange(std::string text, const Color& color, const std::string& arrowName)
{
    UIUtility::SetLabelText(addValueLabel, std::move(text));
    UIUtility::SetLabelColor(addValueLabel, color);
    UIUtility::SetActive(upDownSprite, !arrowName.empty());
    if (upDownSprite) upDownSprite->SetSpriteName(arrowName);
}

} // namespace yondel
