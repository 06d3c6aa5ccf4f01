#pragma once
#include "characters/stats/character_stats_extensions.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// One line of a character's abilities.
class UIAbilityBasicInfo : public YondelBehaviour {
public:
    void SetUp(const std::string& label, const std::string& value, const std::string& extendValue = {});
    void SetUp(AbilityItems item, const CharacterInventoryInfo& character);
    float GetLineHeight() const;

private:
    Field<Ref<UILabel>> labelText{"labelText"}, valueText{"valueText"}, extendValueText{"extendValueText"};
};

/// Also shows the value after a planned change.
class UIAbilityDiffInfo : public UIAbilityBasicInfo {
public:
    void SetUp(const std::string& label, const std::string& value, const std::string& nextValue);

private:
    Field<Ref<UILabel>> nextValueText{"nextValueText"};
};

/// The sources of one ability's value. Values are plain numbers, or empty for sources that add nothing.
struct DetailedInfoItem {
    std::string characterName, characterAbilityValue;
    std::string EvolutionBonusName, EvolutionBonusAbilityValue;
    std::string EquipmentName1, EquipmentAbilityValue1, EquipmentName2, EquipmentAbilityValue2;
    std::string CostumeName, CostumeAbilityValue;
    std::string AnimaEnhanceValue;
    struct AccessoryAbility {
        std::string Name, Value;
    };
    std::vector<AccessoryAbility> AccessoryAbilities;
};

/// One ability, with a line for each of its sources.
class UIAbilityDetailedInfo : public YondelBehaviour {
public:
    void SetUp(DetailedInfoItem item);
    // Each of these functions adds a line to those of SetUp.
    void SetAnimaEnhanceValue();
    /// A value that isn't fixed is a percentage of what character, equipment, costume and accessories give.
    void UpdateCharacterPassiveSkill(int count, const std::string& name, bool isFixedValue, double effectValue);

    float GetLineHeight() const { return rows.size() > 0 ? rows[0].GetLineHeight() : 0; }

private:
    void AddRow(const std::string& name, const std::string& value);
    float BaseValue() const;

    Field<Ref<UIGrid>> grid{"grid"};
    Field<Template<UIAbilityBasicInfo>> rowTemplate{"rowTemplate"};

    DetailedInfoItem info;
    std::vector<std::pair<std::string, std::string>> lines;
    CellList<UIAbilityBasicInfo> rows;
};

} // namespace yondel
