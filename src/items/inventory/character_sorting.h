#pragma once
#include "core/lent.h"
#include "items/filters/inventory_filter_model.h"

#include <optional>
#include <string>
#include <vector>

namespace yondel {

class BattleFormation;

/// A list of characters, each with a key, mostly the character's serial.
using CharacterList = std::vector<std::pair<std::uint32_t, Shared<CharacterInventoryInfo>>>;

/// Sorts and filters the characters of all lists. A base of ItemInventoryModel.
class CharacterSorting {
public:
    /// What the player sorts by. A `Desc` twin reverses the order of its key. Most keys put the greatest first, but
    /// Name the first in the alphabet, GetedAt the oldest and EnigmaStamina the least.
    enum class InventorySortKey {
        None,
        Default,
        Level,
        LevelDesc,
        Rarity,
        RarityDesc,
        BattlePower,
        BattlePowerDesc,
        Name,
        NameDesc,
        ItemCode, // for lists of items only, like the next five keys, GetedAt, GetedAtDesc, and all keys from HP on
        ItemCodeDesc,
        Count,
        CountDesc,
        Equipment,
        EquipmentDesc,
        InTeamDeck,
        Cost,
        CostDesc,
        Campaign,
        GetedAt,
        GetedAtDesc,
        EnigmaScoreUp,
        EnigmaStamina,
        EnigmaStaminaDesc,
        HP,
        HPDesc,
        Defense,
        DefenseDesc,
        SpeedCorrection,
        SpeedCorrectionDesc,
    };
    /// The purpose of the list, which decides the default order.
    enum class InventorySortType {
        Default,
        RecycleMonster,
        CharacterEvolution,
        CharacterLimitBreak,
        CharacterEquipment,
        CharacterLevelUp,
        Training,
        MonsterDischarge,
        ArenaAtk,
        ArenaDefense,
        RegulationBattle,
    };

    /// The characters that pass the filter, sorted. `isSelf`: they are the player's own. `battleCode` is used only for
    /// RegulationBattle.
    CharacterList GetSortedCharacters(CharacterList list, InventorySortKey sortKey,
        InventoryFilterModel::CharacterFilter* filter, bool isSelf, InventorySortType sortType = {},
        std::uint32_t battleCode = 0) const;
    /// The player's characters, sorted; with `isFilter` only those that pass the filter.
    CharacterList SortedCharacterInventoryInfoDic(
        InventorySortKey sortKey, bool isFilter, InventorySortType sortType = {}, std::uint32_t battleCode = 0) const;
    /// The player's teams for the current mode of the game.
    static BattleFormation GetBattleFormation();

    /// During a tutorial about a species, its characters come first, and the filter's attributes, roles, species and
    /// rarities are reset, so that they hide nobody.
    Lent<std::optional<std::int32_t>> TemporaryTutorialCharacterSpeciesSortKey;

    // Convert between the two Japanese scripts for the same sounds.
    static std::string ToHiragana(std::string_view text);
    static std::string ToKatakana(std::string_view text);

    // The status effects that a character can cause or resist; with `isAll` also those that need other equipment or
    // another rarity.
    static std::vector<std::uint32_t> GetAbnormalConditionSkillEffectTypes(
        bool isAll, const CharacterInventoryInfo& character);
    static std::vector<std::uint32_t> GetAbnormalConditionrResistanceEffectTypes(
        bool isAll, const CharacterInventoryInfo& character);

protected:
    ~CharacterSorting() = default;
};

} // namespace yondel
