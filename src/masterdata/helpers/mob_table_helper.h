/*
 * Looks up what a battle is made of: mobs and gimmicks with their coefficients by level, barriers,
 * field conditions, waves, team regulations and recommended formations. Tables are read either by
 * their key, with Find or FindOrEmpty, or by a search over a column, with First or All. Some
 * tables belong to Master() itself and others to its PartialData. A battle leads to its team rules
 * through its regulationCode, where 0 means that there are none.
 */
#pragma once
#include "masterdata/lookup.h"

namespace yondel {

struct MobTableHelper {
    static Row<MobData> GetMobData(std::uint32_t id) { return Find(Master().MobTable, id); }
    static Row<MobData> GetBaseMobData(std::uint64_t baseCharacterCode)
    {
        // The base character code is a column and not the key of the table. If several mobs share
        // it, the first one stands for them all.
        return First(Master().MobTable, Is(&MobData::baseCharacterCode, baseCharacterCode));
    }
};

struct MobCoefficientTableHelper {
    static Table<std::int32_t, MobCoefficientData> GetCoefficient(std::int32_t code)
    {
        // The coefficients of one code, keyed by level. An unknown code gives an empty table, so
        // callers can search or iterate it without a check.
        return FindOrEmpty(Master().MobCoefficientTable, code);
    }
    static Row<MobCoefficientData> GetCoefficient(std::int32_t code, std::int32_t level)
    {
        // The table has two nested keys, first the code and then the level; the row is null if
        // either is absent.
        return Find(Master().MobCoefficientTable, code, level);
    }
};

struct GimmickTableHelper {
    static Row<GimmickData> GetGimmickData(std::uint64_t code) { return Find(Master().GimmickTable, code); }
    static Row<GimmickCoefficientData> GetGimmickCoefficientData(std::uint64_t code, std::int32_t level)
    {
        // Coefficients are looked up by a signed 32-bit code while gimmicks use 64 bits, hence the
        // cast. A gimmick's code must fit into 32 bits to name the same gimmick in both tables.
        return Find(Master().GimmickCoefficientTable, static_cast<std::int32_t>(code), level);
    }
};

struct BarrierTableHelper {
    static const auto& BarrierTable() { return Master().BarrierTable; }
    static Row<BarrierData> Get(std::uint32_t attribute)
    {
        return First(BarrierTable(), Is(&BarrierData::attribute, attribute));
    }
};

struct BattleFieldConditionTableHelper {
    static Row<BattlefieldConditionData> GetBattlefieldConditionData(std::uint32_t code)
    {
        return First(Master().PartialData->BattlefieldConditionTable, Is(&BattlefieldConditionData::code, code));
    }
};

struct BattleWaveTableHelper {
    static std::vector<Row<BattleWaveTableData>> GetBattleWaveDataEnemyList(std::uint64_t groupId)
    {
        // The rows of the group are filtered by a predicate that drops those with attribute 2. The
        // remaining rows are the enemies; an unknown group gives an empty list.
        return All(FindOrEmpty(Master().PartialData->BattleWaveDataTable, groupId),
            [](const BattleWaveTableData& row) { return row.attribute != 2; });
    }
};

/// Regulations restrict who may be in a team. Each row is one rule; all rows with one regulationId apply together.
struct RegulationTeamTableHelper {
    static std::vector<Row<RegulationTeamTableData>> GetRegulationTeamData(std::uint64_t regulationId)
    {
        // Regulation 0 means no restriction, so it must not be searched for.
        // GetRegulationTeamFromBattle relies on this when it passes 0.
        if (regulationId == 0) return {};
        return All(Master().RegulationTeamTable, Is(&RegulationTeamTableData::regulationId, regulationId));
    }
    static std::vector<Row<RegulationTeamTableData>> GetRegulationTeamFromBattle(std::uint32_t battleCode)
    {
        // Battle code 0 skips the lookup and passes on regulation 0, which gives an empty list.
        // OrEmpty covers a battle code that the table doesn't have, where Find returns null.
        return GetRegulationTeamData(
            battleCode == 0 ? 0 : OrEmpty(Find(Master().BattleTable, battleCode)).regulationCode);
    }
};

struct RegulationTeamIconTableHelper {
    static List<RegulationTeamIconData> GetRegulationTeamIconList(std::uint32_t category)
    {
        return FindOrEmpty(Master().PartialData->RegulationTeamIconTable, category);
    }
    /// Returns a row without a sprite when there is none.
    static Row<RegulationTeamIconData> GetRegulationTeamIcon(std::uint32_t category, std::uint32_t value)
    {
        // The address is taken of whatever row OrEmpty hands back, so the result is never null.
        // Callers have to test the sprite and not the row.
        return &OrEmpty(First(GetRegulationTeamIconList(category), Is(&RegulationTeamIconData::value, value)));
    }
};

struct RecommendFormationTableHelper {
    static Row<RecommendFormationDeckData> GetRecommendFormationDeckData(std::uint32_t code)
    {
        return Find(Master().PartialData->RecommendFormationDeckTable, code);
    }
    /// The slots of a recommended formation, keyed by slotNo.
    static std::map<std::uint32_t, Row<RecommendFormationSlotData>> GetRecommendFormationSlotList(
        std::uint32_t deckCode)
    {
        // The map iterates by rising slotNo whatever the order of the rows: slots 3, 1, 2 come out
        // as 1, 2, 3. An unknown deck gives an empty map.
        return KeyedBy(FindOrEmpty(Master().PartialData->RecommendFormationSlotTable, deckCode),
            &RecommendFormationSlotData::slotNo);
    }
};

} // namespace yondel
