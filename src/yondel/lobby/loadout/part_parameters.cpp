/*
 * Fills the panels that compare the part or base in use with the selected one, and lights the
 * icons for the roles and weapon slots that suit a part. The view hands each side to its own
 * parameter panel, which first switches its widgets on or off and then, if there is something to
 * show, collects the values as lines of text. Charts are drawn for parts only, from values scaled
 * against the game's maxima. A null part or base is accepted and leaves its side blank.
 */
#include "yondel/lobby/loadout/part_parameters.h"

#include "core/settings/game_settings_helper.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "ui/widgets.h"
#include "yondel/battle/fighters/part_places.h"
#include "yondel/lobby/loadout/radar_chart.h"

#include "engine/math.h"

namespace yondel {

namespace {

/// Two labels side by side, with one line for each name and value.
class Lines {
public:
    template <class T> void Add(std::string_view nameKey, const T& value)
    {
        // The line break goes before each line but the first, in both strings alike, so a name
        // stays level with its value.
        names += (names.empty() ? "" : "\n") + TextOf(nameKey);
        values += (values.empty() ? "" : "\n") + Format("{0}", value);
        ++count;
    }
    /// Adds empty lines, so that both sides of a comparison have the same height.
    void Show(UILabel& nameLabel, UILabel& valueLabel)
    {
        // Five is the most that a caller adds, for a weapon with both corrections. A part that is
        // no weapon and has no corrections brings two lines and gets three blank ones. A sixth
        // value would make the two sides differ in height unless this number grows too.
        constexpr int most = 5;
        for (; count < most; ++count) names += "\n ", values += "\n ";
        nameLabel.SetText(names);
        valueLabel.SetText(values);
    }

private:
    std::string names, values;
    int count = 0;
};

// Turns each value into its share of the maximum in the settings: a bullet speed of half the
// maximum gives 0.5.
UIYondelBattleRadarChart::Values RadarValues(const YondelBattlePartExtendData& data)
{
    using Most = GameSettingsHelper;
    const YondelBattlePartsData& part = *data.YondelBattlePartData;
    // A part may come without a skill. The damage rates are then read from an empty row instead of
    // a null one.
    const YondelBattleSkillData& skill = OrEmpty(data.YondelBattleSkillData);
    return {InverseLerp(0, Most::YondelBattleCharaParamMaxSPD, part.GetBulletSpeed()),
        1 - InverseLerp(0, Most::YondelBattleCharaParamMaxCT, part.GetSkillCT()),
        InverseLerp(0, Most::YondelBattleCharaParamMaxAtkPvE, skill.damageGraphRatePvE),
        InverseLerp(0, Most::YondelBattleCharaParamMaxAtkPvP, skill.damageGraphRatePvP),
        InverseLerp(0, Most::YondelBattleCharaParamMaxSkillRange, part.GetSkillFireRange())};
}

} // namespace

bool UIYondelBattlePartParameter::Show(bool isThere, bool isEquiping, bool hasLevel)
{
    UIUtility::SetActive(paramRootObj, isThere);
    UIUtility::SetActive(partLvRootObj, isThere && hasLevel);
    UIUtility::SetActive(equipingRootObj, isThere && isEquiping);
    // The switches above work on other objects, so the icon and name are emptied here, or those of
    // the previous part could stay.
    if (!isThere) {
        icon->Clear();
        partNameLabel->SetText("");
    }
    return isThere;
}

void UIYondelBattlePartParameter::SetupPartData(
    const Shared<YondelBattlePartExtendInventoryInfo>& part, bool isEquiping)
{
    // The code below reads the part's rows, so it must not run without a part.
    if (!Show(part != nullptr, isEquiping, true)) return;
    const YondelPartsData& item = *part->ExtendData->YondelPartData;
    const YondelBattlePartsData& row = *part->ExtendData->YondelBattlePartData;
    icon->Setup(item);
    partNameLabel->SetText(std::string(item.name));
    partLvLabel->SetText(Format("{0}", item.level));
    Lines lines;
    lines.Add("DIC_Qvx_YONDEL_PARAM_HP_LABEL", row.hp);
    lines.Add("DIC_Qvx_YONDEL_PARAM_DEF_LABEL", row.defense);
    if (row.partsCategory == YondelBattlePartsCategory::Weapon)
        lines.Add("DIC_Qvx_YONDEL_PARAM_MAG_SIZE_LABEL", row.magazineSize);
    // A correction of 0 gets no line. Negative ones do.
    if (row.charaSpeedCorretcion != 0) lines.Add("DIC_Qvx_SKILL_PARAM_SPD_COR_LABEL", row.charaSpeedCorretcion);
    if (row.actionSkillCorretion != 0) lines.Add("DIC_Qvx_SKILL_PARAM_ACT_COR_LABEL", row.actionSkillCorretion);
    lines.Show(*paramColumLabel, *paramValueLabel);
}

void UIYondelBattlePartParameter::SetupBaseData(const Shared<YondelBattleBaseExtendInfo>& base, bool isEquiping)
{
    // A base has no level, so the level's root object is hidden and its label keeps its old text.
    if (!Show(base != nullptr, isEquiping, false)) return;
    const YondelBattleRoleData& role = *base->RoleData;
    icon->SetupOnlyIcon(OrEmpty(role.inventoryIconData));
    partNameLabel->SetText(std::string(role.name));
    Lines lines;
    lines.Add("DIC_Qvx_YONDEL_PARAM_HP_LABEL", role.baseHp);
    lines.Add("DIC_Qvx_YONDEL_PARAM_ATK_LABEL", role.baseAttack);
    constexpr int actionSkill = 3;
    const auto skill = YondelBattleTableHelper::GetYondelBattleSkillData(role.actionSkillCode);
    // The lookup may find no skill, and a skill of another type isn't listed; the base then has
    // two lines. The value shown is the skill's name, not a number.
    if (skill && int(skill->skillType) == actionSkill) lines.Add("DIC_Qvx_YONDEL_PARAMACT_SKILL_LABEL", skill->name);
    lines.Show(*paramColumLabel, *paramValueLabel);
}

UIYondelBattlePartParameterView::UIYondelBattlePartParameterView() = default;

void UIYondelBattlePartParameterView::SetupInventoryData(
    const PartInfo& equipingPart, const PartInfo& selectingPart, bool openRadarChart)
{
    UIUtility::SetActive(&object, true);
    equipingParam->SetupPartData(equipingPart, true);
    selectingParam->SetupPartData(selectingPart, false);
    // The chart's values are read from the part, so the same condition guards both the holder and
    // the setup.
    const auto showChart = [&](const PartInfo& part, const Ref<SceneObject>& holder, UIYondelBattleRadarChart& chart) {
        UIUtility::SetActive(holder, part && openRadarChart);
        if (part && openRadarChart) chart.Setup(RadarValues(*part->ExtendData));
    };
    showChart(equipingPart, radarChartEquipingObjects, *radarChartEquiping);
    showChart(selectingPart, radarChartSelectingObjects, *radarChartSelecting);
    // One part is enough for the arrow, even if the other side is empty.
    UIUtility::SetActive(compareArrowObject, openRadarChart && (equipingPart || selectingPart));
}

void UIYondelBattlePartParameterView::SetupData(const BaseInfo& equipingBase, const BaseInfo& selectingBase)
{
    UIUtility::SetActive(&object, true);
    equipingParam->SetupBaseData(equipingBase, true);
    selectingParam->SetupBaseData(selectingBase, false);
    // This view may have compared parts before, so whatever SetupInventoryData switched on has to
    // be hidden again.
    for (const auto& part : {radarChartEquipingObjects, radarChartSelectingObjects, compareArrowObject})
        UIUtility::SetActive(part, false);
}

void UIYondelBattlePartParameterView::OnClickClose()
{
    UIUtility::SetActive(&object, false);
    // Raised even if the panel was already hidden, so handlers must bear repeated calls.
    onParamViewOff();
}

void UIYondelBattlePartCompatibilityDisplay::Setup(Row<YondelBattlePartsData> part)
{
    constexpr engine::Color compatible, incompatible{0.5f, 0.5f, 0.5f, 1};
    const auto light = [&](UISprite& sprite, bool fits) { sprite.SetColor(fits ? compatible : incompatible); };
    int role = int(YondelBattleRole::ShortRange);
    for (const auto& sprite : roleSprites) {
        const auto base = First(
            Master().PartialData->YondelBattleRoleTable, Is(&YondelBattleRoleData::roleType, YondelBattleRole(role)));
        UIUtility::SetSprite(sprite, std::string(OrEmpty(base).roleIconName), true);
        light(*sprite, part && std::ranges::count(part->roleList, YondelBattleRole(role++)) != 0);
    }
    using enum YondelBattleYondelPartsSlot;
    // A slot's sprite may be left unassigned. The part is tested before PlaceOn, which needs a
    // row.
    for (const auto& [sprite, slot] :
        {std::pair(slotSpriteMain, Main_Weapon), {slotSpriteTop, Top_Weapon}, {slotSpriteSub, Sub_Weapon}})
        if (sprite) light(*sprite, part && PlaceOn(*part, slot));
}

} // namespace yondel
