#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// The materials needed to make a character's equipment.
struct EquipProductMaterialTableHelper {
    /// The base characters whose equipment needs a material, by material type.
    static const std::map<std::uint64_t, std::vector<std::uint64_t>>& AllMaterialTypeCharacterBaseCodeDic();
    static std::vector<std::uint64_t> GetCharacterBaseCodeFromMaterialType(std::uint64_t materialType);
};

struct EquipProductTableHelper {
    static List<EquipProductData> GetEquipProductData(std::uint64_t characterBaseCode)
    {
        const auto material = Find(Master().EquipProductMaterialTable, characterBaseCode);
        return material ? FindOrEmpty(Master().EquipProductTable, material->equipGroup) : List<EquipProductData>();
    }
};

struct EquipmentBoardTableHelper {
    /// The slots of a board, sorted by slotCode.
    static const std::vector<Row<EquipmentBoardData>>& GetEquipmentBoardData(std::uint32_t code);
    static const auto& GetEquipmentBoardEffectDataList() { return Master().EquipmentBoardEffectTable; }
    static Row<EquipmentBoardEffectData> GetEquipmentBoardEffectData(std::uint32_t code)
    {
        return First(GetEquipmentBoardEffectDataList(), Is(&EquipmentBoardEffectData::equipmentBoardCode, code));
    }
};

struct EquipmentEffectTableHelper {
    static List<EquipmentEffectTableData> GetEquipmentEffects(
        std::uint32_t personCode, EquipmentEffectTargetType targetType, std::uint32_t modelId);
};

struct AccessoryAbilityTableHelper {
    static const auto& Table() { return Master().PartialData->AccessoryAbilityTable; }
    /// The effect types (enum_effecttype) of all abilities.
    static std::vector<std::uint32_t> GetAvailableEffectTypes()
    {
        return Distinct(Table(), &AccessoryAbilityData::effectType);
    }
    /// The ability's name without the Roman numeral (Ⅰ to Ⅲ) at its end, which tells its strength. Names with a space
    /// before the numeral keep it.
    static std::string GetAbilityName(std::uint32_t effectType);
};

struct AccessoryEquipmentTableHelper {
    static const auto& Table() { return Master().PartialData->AccessoryEquipmentTable; }
    static Row<AccessoryEquipmentData> GetItem(std::uint64_t code) { return Find(Table(), code); }
};

struct AccessoryRecycleTableHelper {
    static Row<AccessoryRecyleData> GetRecycleData(std::uint32_t srcGroupID)
    {
        return First(Master().PartialData->AccessoryRecycleTable, Is(&AccessoryRecyleData::srcGroupID, srcGroupID));
    }
};

struct AccessoryAbilityLimitTableHelper {
    static const auto& Table() { return Master().PartialData->AccessoryAbilityLimitTable; }
    static float GetLimitValue(std::uint32_t effectType) { return FindOrEmpty(Table(), effectType); }
};

/// An accessory's level depends on its total experience.
struct AccessoryLevelHelper {
    static const auto& Table() { return Master().PartialData->AccessoryLevelTable; }
    static std::uint32_t MaxLevel() { return static_cast<std::uint32_t>(Table().size()); }
    static Row<AccessoryLevelData> GetLevelData(std::uint32_t totalExp)
    {
        return &OrEmpty(Last(Table(), UpTo(&AccessoryLevelData::totalExp, totalExp)));
    }
    static std::uint32_t GetLevel(std::uint32_t totalExp) { return GetLevelData(totalExp)->level; }
    /// The level after the one reached with this experience; none at the highest level.
    static Row<AccessoryLevelData> GetNextLevelData(std::uint32_t totalExp)
    {
        return Find(Table(), GetLevel(totalExp) + 1);
    }
    static std::uint32_t GetCurrentLevelRemainderExp(std::uint32_t totalExp)
    {
        return totalExp - GetLevelData(totalExp)->totalExp;
    }
    /// The experience between the start of the current level and the next one; 0 at the highest level.
    static std::uint32_t GetNextLevelNeedDiffExp(std::uint32_t totalExp)
    {
        const auto next = GetNextLevelData(totalExp);
        return next ? next->totalExp - GetLevelData(totalExp)->totalExp : 0;
    }
    static float GetExpProgressRate(std::uint32_t totalExp)
    {
        const std::uint32_t needed = GetNextLevelNeedDiffExp(totalExp);
        return needed == 0 ? 1 : static_cast<float>(GetCurrentLevelRemainderExp(totalExp)) / static_cast<float>(needed);
    }
};

struct AnimaEnhanceTableHelper {
    /// The checkpoints of an anima enhancement board, by their code.
    static masterdata::Table<std::uint32_t, AnimaEnhanceData> GetAnimaEnhanceDataDic(std::uint32_t code)
    {
        return FindOrEmpty(Master().PartialData->AnimaEnhanceTable, code);
    }
    static Row<AnimaEnhanceData> GetAnimaEnhanceData(std::uint32_t code, std::uint32_t checkpointCode)
    {
        return Find(Master().PartialData->AnimaEnhanceTable, code, checkpointCode);
    }
    static List<AnimaEnhanceSkillGroupData> GetAnimaEnhanceSkillDataList(std::uint32_t skillGroupCode)
    {
        return FindOrEmpty(Master().PartialData->AnimaEnhanceSkillGroupTable, skillGroupCode);
    }
    static List<AnimaEnhancePremiseData> GetAnimaEnhancePremiseData(std::uint32_t code)
    {
        return FindOrEmpty(Master().PartialData->AnimaEnhancePremiseTable, code);
    }
};

struct ConvertAnimaTableHelper {
    static const auto& ConvertAnimaTable() { return Master().PartialData->ConvertAnimaTable; }
    static Row<ConvertAnimaData> Get(std::uint32_t id) { return id == 0 ? nullptr : Find(ConvertAnimaTable(), id); }
};

struct CompositionGoldCostRateTableHelper {
    static Row<CompositionGoldCostRateData> GetCompositionGoldCostRateData(std::int32_t rarity)
    {
        return Find(Master().CompositionGoldCostRate, rarity);
    }
};

} // namespace yondel
