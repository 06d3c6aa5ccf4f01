#pragma once
#include "battle/formations/battle_formation.h"

namespace yondel {

/// The same numbers as on the servers and in UIRaceIcon.
enum class WarSpecies { None, Human, Elf, Dwarf, Ork };

/// One of the two sides of a war.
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

    static WarGroupInfo Of(const war_group_information_struct& group);
};

struct WarFieldEffectInfo {
    bool IsEnable = true;
    std::uint32_t PassiveCode = 0, DefensePlayerId = 0;
    Row<masterdata::PassiveSkillData> PassiveSkillData;
    std::uint32_t EffectId = 0; // the effect's icon on the map

    static WarFieldEffectInfo Of(const war_field_effect_struct& effect);
    static std::vector<WarFieldEffectInfo> Of(const std::vector<std::uint32_t>& passiveCodes);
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

    /// The servers don't send a defender's name with these records: it comes from the defender's object in the field.
    std::string Name() const;
};

struct WarModelAllyPlayerInfo : WarModelPlayerInfo {
    std::uint32_t AccountId = 0, State = 0, RemainingBattleCount = 0;

    void UpdateFieldInfo(const war_field_ally_information_struct& ally);
};

struct WarModelEnemyPlayerInfo : WarModelPlayerInfo {
    std::vector<BattleFormationTeam> DefenseFormationTeams;
    std::vector<std::uint32_t> TeamBPList;
    std::vector<WarFieldEffectInfo> WarFieldEffectInfoList;
    std::vector<WarCharacterInfo> CharacterInfoList;
    std::uint32_t DefensePlayerId = 0, AllDeckBP = 0;
    int BpRankingWithInGroup = 0; // place by battle power in the last message about enemies; 0: unknown

    bool IsStrong() const { return BpRankingWithInGroup < 6; }
    bool IsDefeated() const { return AliveCharacterCount == 0; }
    FormationHpList GetCharacterHpData() const;

    void UpdateFieldInfo(const war_field_enemy_information_struct& enemy);
    /// `onField` is the record of the same enemy from the field, if there is one.
    void UpdateBattleInfo(const war_enemy_detail_struct& detail, const WarModelEnemyPlayerInfo* onField);
    void UpdateDeckInfo(const war_deck_detail_struct& deck);
    void UpdateAliveCharacterCount();
};

} // namespace yondel
