#pragma once
#include "core/lent.h"
#include "items/filters/inventory_filter_model.h"

#include <optional>
#include <string>
#include <vector>

namespace yondel {

class BattleFormation;

/// What lists of characters show: a key, mostly the serial, and the character.
using CharacterList = std::vector<std::pair<std::uint32_t, Shared<CharacterInventoryInfo>>>;

/// The order of characters in all lists: a part of ItemInventoryModel.
class CharacterSorting {
public:
    /// As the player chose it. Those in pairs put the greatest first, and with Desc the least.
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
        ItemCode, // from here to EquipmentDesc, and from GetedAt and HP on, for lists of items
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
    /// What the list is for.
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

    /// Those that pass the filter, in order. `isSelf`: they are the player's own. The battle counts for
    /// RegulationBattle only.
    CharacterList GetSortedCharacters(CharacterList list, InventorySortKey sortKey,
        InventoryFilterModel::CharacterFilter* filter, bool isSelf, InventorySortType sortType = {},
        std::uint32_t battleCode = 0) const;
    /// All that the player owns.
    CharacterList SortedCharacterInventoryInfoDic(
        InventorySortKey sortKey, bool isFilter, InventorySortType sortType = {}, std::uint32_t battleCode = 0) const;
    /// The teams that the player can fight with now.
    static BattleFormation GetBattleFormation();

    /// While a tutorial is about a species, that comes first, and the filter can't hide it.
    Lent<std::optional<std::int32_t>> TemporaryTutorialCharacterSpeciesSortKey;

    // Between the two Japanese scripts that have the same sounds.
    static std::string ToHiragana(std::string_view text);
    static std::string ToKatakana(std::string_view text);

    // Conditions that a character can cause and resist: now, or with any equipment and rarity.
    static std::vector<std::uint32_t> GetAbnormalConditionSkillEffectTypes(
        bool isAll, const CharacterInventoryInfo& character);
    static std::vector<std::uint32_t> GetAbnormalConditionrResistanceEffectTypes(
        bool isAll, const CharacterInventoryInfo& character);

protected:
    ~CharacterSorting() = default;
};

} // namespace yondel
