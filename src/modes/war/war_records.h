#pragma once
#include "battle/formations/battle_formation.h"

namespace yondel {

enum class WarSpecies { None, Human, Elf, Dwarf, Ork };

/// One of the two sides: the war model's AllyGroupID, EnemyGroupSpecies, AllyConditionList and their like.
struct WarGroupInfo {
    struct GlobalCondition {
        float currentValue = 1;
        std::uint32_t passiveCode = 0;
    };
    std::uint32_t ID = 0;
    WarSpecies Species = WarSpecies::None;
    std::string Name;
    std::uint32_t CharacterCount = 0, CharacterTotalCount = 0;
    std::vector<GlobalCondition> ConditionList;
};

struct WarFieldEffectInfo {
    bool IsEnable = true;
    std::uint32_t PassiveCode = 0, DefensePlayerId = 0;
    Row<masterdata::PassiveSkillData> PassiveSkillData;
    Row<masterdata::PassiveSkillData> ActiveSkill() const { return IsEnable ? PassiveSkillData : nullptr; }
};

struct WarCharacterInfo {
    std::uint32_t Serial = 0, EffectCount = 0;
    float HpRate = 0;
};

struct WarModelPlayerInfo {
    std::uint32_t ObjectID = 0, AliveCharacterCount = 0, TotalCharacterCount = 0, FieldMapDisplayID = 0;
    std::string PlayerName;
    IconData Icon{};
    std::uint32_t WinCount = 0, LoseCount = 0, Ranking = 0;
};

struct WarModelEnemyPlayerInfo : WarModelPlayerInfo {
    std::vector<BattleFormationTeam> DefenseFormationTeams;
    std::vector<std::uint32_t> TeamBPList;
    std::vector<WarFieldEffectInfo> WarFieldEffectInfoList;
    std::vector<WarCharacterInfo> CharacterInfoList;
    std::uint32_t DefensePlayerId = 0;

    FormationHpList GetCharacterHpData() const
    {
        FormationHpList list;
        for (const WarCharacterInfo& character : CharacterInfoList)
            list.push_back({character.Serial, character.HpRate});
        return list;
    }
};

} // namespace yondel
