#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// Persons define how characters, monsters and NPCs look. The last digit of a person's code is a variant.
struct PersonTableHelper {
    static Row<PersonTableData> GetPersonData(std::uint32_t personCode)
    {
        return Find(Master().PersonTable, personCode);
    }
    /// `costumeCode` is the code of a character, a monster or a costume.
    static Row<PersonTableData> GetPersonDataByCostumeCode(std::uint64_t costumeCode);
    static Row<PersonTableData> GetPersonDataByModelId(std::uint32_t modelId)
    {
        return First(Master().PersonTable, Is(&PersonTableData::defaultAllModel, modelId));
    }
    /// A person with this code and empty icons, for codes that no table has.
    static PersonTableData CreateDummyPersonData(std::uint32_t personCode);
    static Row<PersonTableData> GetFirstPersonDataByBasePersonCode(std::uint32_t basePersonCode);
    static Row<PersonTableData> GetFirstBySeries(std::uint32_t series)
    {
        return First(Master().PersonTable, Is(&PersonTableData::series, series));
    }
    static Row<PersonTableData> GetPersonDataByCharacterCode(std::uint64_t characterCode)
    {
        return First(Master().PersonTable, Is(&PersonTableData::characterCode, characterCode));
    }
    static constexpr std::uint32_t ToBasePersonCode(std::uint32_t personCode) { return personCode / 10; }
    static bool IsDifferentCheckForInventory(std::uint32_t personCode1, std::uint32_t personCode2);

    static List<PersonConvertData> GetPersonConvertDataList(std::uint32_t groupCode)
    {
        return FindOrEmpty(Master().PartialData->PersonConvertTable, groupCode);
    }
    static Row<PersonTableData> GetConvertedPersonTableData(std::uint32_t groupCode, std::uint32_t targetPersonCode);

    static Row<PartCategoryDisplaySettingData> GetPartCategoryDisplaySettingData(std::uint32_t personCode)
    {
        return Find(Master().PartialData->PartCategoryDisplaySettingTable, personCode);
    }
    /// Whether this part of a model is drawn. Without settings that is true for all but FACE_2 and the two additional
    /// parts.
    static bool IsShowPartCategory(Row<PartCategoryDisplaySettingData> data, CHARA_MODEL_PART_CATEGORY category);
    static bool IsNoBodyAndShowEquipment(Row<PartCategoryDisplaySettingData> settings);
    static bool IsDifferentPartCategoryDisplaySetting(std::uint32_t personCode1, std::uint32_t personCode2);
};

struct CostumeTableHelper {
    static const auto& CostumeTable() { return Master().CostumeTable; }
    static Row<CostumeTableData> GetData(std::uint64_t code) { return Find(CostumeTable(), code); }
    /// The costumes of a base character. They raise its stats, so this is called for every owned character.
    static const std::vector<Row<CostumeTableData>>& GetDataListFromBaseCode(std::uint64_t baseCode);
    static Row<CostumeTableData> GetDataFromModelId(std::uint32_t modelId)
    {
        return First(CostumeTable(), Is(&CostumeTableData::modelId, modelId));
    }
    /// Vitality, attack, magic attack, defence, magic defence and conditionPatternCode of a costume; empty without a
    /// costume.
    static std::vector<std::uint32_t> GetAbility(Row<CostumeTableData> data);
    static std::vector<std::uint32_t> GetAbility(std::uint64_t code) { return GetAbility(GetData(code)); }
};

struct CostumeTypeTableHelper {
    static const auto& CostumeTypeTable() { return Master().PartialData->CostumeTypeTable; }
    /// The costume types in which this character has costumes.
    static std::vector<std::string_view> GetCostumeTypeByBaseCharacterCode(std::uint64_t baseCharacterCode);
    static List<std::uint64_t> GetCostumeCodes(std::string_view costumeType, std::uint64_t baseCharacterCode)
    {
        return FindOrEmpty(CostumeTypeTable(), costumeType, baseCharacterCode);
    }
};

/// The face, hairstyle, weapons and accessories that a body model prescribes.
struct StyleFixTableHelper {
    static Row<StyleFixTableData> GetStyleFixData(std::uint32_t personCode, std::uint32_t bodyModelID)
    {
        return Find(Master().StyleFixTable, PersonTableHelper::ToBasePersonCode(personCode), bodyModelID);
    }
    static Row<StyleFixTableData> GetStyleFixData(Row<PersonTableData> personData)
    {
        const std::uint32_t whole = personData->defaultAllModel;
        return GetStyleFixData(personData->code, whole != 0 ? whole : personData->defaultBodyModel);
    }
    static Row<StyleFixTableData> GetStyleFixDataByCostumeCode(
        Row<PersonTableData> defaultPersonData, std::uint64_t costumeCode)
    {
        const auto person = PersonTableHelper::GetPersonDataByCostumeCode(costumeCode);
        return GetStyleFixData(person ? person : defaultPersonData);
    }
};

struct FieldNpcTableHelper {
    static Row<FieldNpcData> GetFieldNpcData(std::uint64_t id) { return Find(Master().FieldNpcTable, id); }
    static std::uint64_t GetBaseCharacterCode(std::uint64_t fieldNpcCocde);
    static std::uint64_t GetPersonCode(std::uint64_t id) { return OrEmpty(GetFieldNpcData(id)).personCode; }
};

struct FieldNpcEffectTableHelper {
    static Row<FieldNpcEffectData> GetFieldNpcEffectData(std::uint32_t code)
    {
        return Find(Master().PartialData->FieldNpcEffectTable, code);
    }
};

} // namespace yondel
