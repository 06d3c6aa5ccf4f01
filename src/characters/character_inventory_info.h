#pragma once
#include "items/inventory/item_inventory_info.h"
#include "protocol/structs.h"

#include "engine/numbers.h"

#include <optional>
#include <vector>

namespace yondel {

class EquipmentInventoryInfo;

/// A hero or monster: one that the player owns, or another player's.
class CharacterInventoryInfo final : public ItemInventoryInfo {
public:
    CharacterInventoryInfo() = default;
    explicit CharacterInventoryInfo(const characterinformation_struct& info) { Set(info); }
    void Set(const characterinformation_struct& info);

    std::string Name;
    std::uint32_t Level = 0, Expericence = 0, HP = 0, LimitBreakCount = 0;
    std::vector<std::uint64_t> Avatars;        // item codes and switches, by enum_avatar_index
    std::vector<equip_item_struct> Equipments; // by slot
    struct SkillCodes {
        std::uint64_t defaultSkillCode = 0;
        std::vector<std::uint64_t> activeSkillCodeList;
        std::vector<std::uint32_t> passiveSkillCodeList;
    } Skill;
    individual_value_struct IndividualValue; // what evolutions have added
    std::uint32_t StatusFlag = 0;
    /// Of the hero's styles that the player owns, this is the one that lists show.
    bool IsCurrentStyle = false;

    /// Monsters, too, are treated as characters.
    DataUtility::ItemKind ItemCodeToken() const override { return enum_item_code_token::character; }
    bool IsMonster() const { return Kind() == enum_item_code_token::monster; }
    std::pair<std::uint64_t, std::uint64_t> DataKey() const { return {ItemCode, Avatar(enum_avatar_index::gender)}; }
    /// In the form of the character's gender; none for an unknown code.
    Row<CharacterData> Data() const;
    // Of the data, or 0.
    std::uint64_t BaseCharacterCode() const { return OrEmpty(Data()).baseCharacterCode; }
    std::uint64_t OriginalBaseCode() const { return OrEmpty(Data()).originalBaseCode; }
    std::uint32_t Series() const;

    /// Of enum_character_status_flag.
    bool IsStatusFlag(int flag) const { return (StatusFlag & Bit(flag)) != 0; }
    bool IsFavorite() const { return IsStatusFlag(enum_character_status_flag::favorite); }
    bool IsWarDefense() const { return IsStatusFlag(enum_character_status_flag::wardefense); }
    bool IsArenaDefense() const { return IsStatusFlag(enum_character_status_flag::arenadefense); }
    /// 0 for what is not in the array, which may be short.
    std::uint64_t Avatar(enum_avatar_index::type index) const;

    Row<masterdata::LimitBreakData> LimitBreakData() const;
    std::uint32_t MaxLevel() const { return OrEmpty(LimitBreakData()).maxLevel; }

    /// What it wears, by slot. Kept until it changes.
    const std::vector<Shared<EquipmentInventoryInfo>>& EquipmentInventoryInfos() const;
    void ClearParameterInfoCache() { equipmentInventoryInfos.reset(); }

    // What the player has put into it.
    bool IsUnlockedAnyAuxiliaryEquipmentIndex() const;
    bool IsOpenedEquipmentAnySlot() const;
    bool IsEquippedLimitBreakingItem() const;
    bool IsChangedDefualtEquipItem() const;
    bool IsSkillLevelRisen() const;
    bool IsEvolved() const;

private:
    mutable std::optional<std::vector<Shared<EquipmentInventoryInfo>>> equipmentInventoryInfos;
};

} // namespace yondel
