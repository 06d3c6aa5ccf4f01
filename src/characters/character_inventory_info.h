#pragma once
#include "characters/character_parameter_info.h"
#include "characters/character_stamina.h"
#include "items/inventory/item_inventory_info.h"
#include "protocol/structs.h"

#include "engine/numbers.h"

#include <optional>
#include <vector>

namespace yondel {

class AccessoryInventoryInfo;
class EquipmentInventoryInfo;
struct AccessoryAbilityTotalEffectModel;
struct AccessoryInventoryAbilityModel;

/// A hero or monster: one that the player owns, or another player's.
class CharacterInventoryInfo final : public ItemInventoryInfo,
                                     public std::enable_shared_from_this<CharacterInventoryInfo> {
public:
    CharacterInventoryInfo() = default;
    explicit CharacterInventoryInfo(const characterinformation_struct& info) { Set(info); }
    /// Sets only serial, code, name and level.
    explicit CharacterInventoryInfo(const field_players_character_information_struct& info);
    void Set(const characterinformation_struct& info);
    /// A copy for previews: changes to it don't affect the original.
    Shared<CharacterInventoryInfo> Clone() const;

    std::string Name;
    std::uint32_t Level = 0, Expericence = 0, HP = 0, LimitBreakCount = 0;
    // item codes and on/off values, indexed by enum_avatar_index
    std::vector<std::uint64_t> Avatars;
    std::vector<equip_item_struct> Equipments;               // indexed by slot
    std::vector<std::uint64_t> EquipmentIds;                 // as sent by the server, without a preview's changes
    std::vector<Shared<AccessoryInventoryInfo>> Accessories; // indexed by slot; none for an empty slot
    CharacterStamina Stamina;
    std::uint32_t Aimode = 0;
    struct SkillCodes {
        std::uint64_t defaultSkillCode = 0;
        std::vector<std::uint64_t> activeSkillCodeList;
        std::vector<std::uint32_t> passiveSkillCodeList;
        bool operator==(const SkillCodes&) const = default;
    } Skill;
    individual_value_struct IndividualValue; // the bonus from evolutions
    std::uint32_t StatusFlag = 0;
    /// Of the styles of one hero, lists show only the current one.
    bool IsCurrentStyle = false;
    /// Characters lent for a duel don't count as styles of the player's own heroes.
    bool IsWithoutStyles = false;

    /// Monsters count as characters, too.
    DataUtility::ItemKind ItemCodeToken() const override { return enum_item_code_token::character; }
    bool IsMonster() const { return Kind() == enum_item_code_token::monster; }
    std::pair<std::uint64_t, std::uint64_t> DataKey() const { return {ItemCode, Avatar(enum_avatar_index::gender)}; }
    /// The row for the character's gender; none for an unknown code.
    Row<CharacterData> Data() const;
    // These values are from the master data; 0 if missing there.
    std::uint64_t BaseCharacterCode() const { return OrEmpty(Data()).baseCharacterCode; }
    std::uint64_t OriginalBaseCode() const { return IsWithoutStyles ? 0 : OrEmpty(Data()).originalBaseCode; }
    std::uint64_t AnimaCode() const;
    std::uint32_t Series() const;

    /// `flag` is one of enum_character_status_flag.
    bool IsStatusFlag(int flag) const { return (StatusFlag & Bit(flag)) != 0; }
    bool IsLocked() const { return IsStatusFlag(enum_character_status_flag::locked); }
    bool IsMercenary() const { return IsStatusFlag(enum_character_status_flag::mercenary); }
    bool IsFavorite() const { return IsStatusFlag(enum_character_status_flag::favorite); }
    bool IsWarDefense() const { return IsStatusFlag(enum_character_status_flag::wardefense); }
    bool IsArenaDefense() const { return IsStatusFlag(enum_character_status_flag::arenadefense); }
    bool IsSelectedFieldAvatar() const;
    bool IsSelectedFieldServant() const;
    bool CanDiscarded() const;
    /// Shared by all monsters with the same base code.
    std::uint32_t Favorability() const;
    void SetFavorablity(std::uint32_t value) { favorability = value; }

    /// Returns 0 for a missing entry: the array may be short.
    std::uint64_t Avatar(enum_avatar_index::type index) const;
    void SetAvatars(std::vector<std::uint64_t> avatar) { Avatars = std::move(avatar); }
    /// A copy of `Avatars`, padded to the full number of entries.
    std::vector<std::uint64_t> CloneAvatars() const;
    std::uint64_t CostumeCode() const { return Avatar(enum_avatar_index::uniform); }
    std::uint32_t ModelCode() const;
    bool IsInvisibleHeadPartModel() const { return Avatar(enum_avatar_index::head_invisible) != 0; }
    bool IsInvisibleAccessoryModel() const { return Avatar(enum_avatar_index::option_invisible) != 0; }

    Row<masterdata::LimitBreakData> LimitBreakData() const;
    Row<masterdata::LimitBreakData> NextLimitBreakData() const;
    Row<masterdata::LimitBreakData> MaxLimitBreakData() const;
    std::uint32_t MaxLevel() const { return OrEmpty(LimitBreakData()).maxLevel; }

    /// The worn equipment by slot, cached until it changes.
    const std::vector<Shared<EquipmentInventoryInfo>>& EquipmentInventoryInfos() const;

    // The character's passive skills.
    using PassiveSkills = std::vector<Row<PassiveSkillData>>;
    /// The character's passive skills; null for those that the master data lack.
    PassiveSkills CharacterPassiveSkills() const;
    /// Adds the additional skills that each skill refers to.
    static PassiveSkills GetPassiveSkillIncludingAdditionalCode(const PassiveSkills& skills);
    /// The skills that take effect, after the anima enhancements.
    PassiveSkills GetPassiveSkillDataListAfterAnimaEnhance() const;

    // The character's anima enhancement. Its steps are called checkpoints; each can add a passive skill.
    void OpenCheckPointsProcessing(const std::vector<anima_enhance_checkpoint_struct>& checkpoints);
    std::vector<std::pair<std::uint32_t, std::uint32_t>> OpenedCheckPointsDic; // checkpoint and its passive skill
    std::vector<std::int32_t> AnimaEnhancedPassiveSkillIndexList;              // counted from 1
    std::int32_t ExtraEquipmentLimitBreakCount = 0;
    /// The codes of the passive skills from the anima enhancement.
    std::vector<std::uint32_t> GetPassiveSkillDataListAnimaEnhance() const;
    /// Stores the current values in the `Previous` members, for a comparison after an enhancement.
    void BackupCharacterParameterAndSkills();
    CharacterParameterInfo PreviousParameterInfo;
    std::vector<std::uint32_t> PreviousPassiveSkillCodes;
    PassiveSkills PreviousPassiveSkillDataList() const;
    std::int32_t PreviousExtraEquipmentLimitBreakCount = 0;

    // All worn accessories share one limit for each effect of their abilities.
    std::vector<const AccessoryInventoryAbilityModel*> AccessoryUnlockedAbilities() const;
    std::vector<PassiveSkillParameterInfo> AccessoryAvailableAbilityParameters() const;
    std::vector<AccessoryAbilityTotalEffectModel> GetAccessoryAbilityTotalEffectModels() const;
    bool IsOverLimitAccessoryAbility(const AccessoryInventoryAbilityModel& ability) const;
    float GetAccessoryAbilityAvailableEffectValue(const AccessoryInventoryAbilityModel& ability) const;

    // The stats. Each set includes more sources than the previous one. They are cached until the character changes.
    // Base stats are 0 for a level that is missing in the master data.
    const CharacterParameterInfo& ParameterInfo() const { return Computed().base; }
    const CharacterParameterInfo& EquipedParameterInfo() const { return Computed().equipped; }
    const CharacterParameterInfo& PassiveSkillInvokedParameterInfo() const { return Computed().withSkills; }
    /// The final stats, which windows show and the battle power is based on.
    const CharacterParameterInfo& AnimaEnhanceInvokedParameterInfo() const { return Computed().enhanced; }
    std::map<AbilityItems, std::string> AnimaEnhanceValueDic() const
    {
        return AnimaEnhanceInvokedParameterInfo() - PassiveSkillInvokedParameterInfo();
    }
    /// Counts every owned costume of the character, worn or not; in the library none.
    CharacterParameterAdderInfo CostumeParameterAdderInfo() const;
    static CharacterParameterAdderInfo OwnedCostumeBonus(std::uint64_t baseCharacterCode);
    CharacterParameterAdderInfo EvolutionBonusParameterAdderInfo() const;
    void ClearParameterInfoCache();

    // Functions for previews, which change a clone of the character.
    bool IsLibrary() const { return isLibrary; }
    void SetIsLibrary(bool value);
    void SetEquipment(const ItemData& item, std::size_t slot);
    /// Limited to the highest level that limit breaks allow. False if the level stays the same.
    bool AdjustLevel(std::int32_t change) { return SetLevel(std::int64_t{Level} + change); }
    bool SetLevel(std::int64_t level);
    bool SetMinLevel() { return SetLevel(1); }

    // Whether the player has invested anything in the character.
    bool IsUnlockedAnyAuxiliaryEquipmentIndex() const;
    bool IsOpenedEquipmentAnySlot() const;
    bool IsEquippedLimitBreakingItem() const;
    bool IsChangedDefualtEquipItem() const;
    bool IsSkillLevelRisen() const;
    bool IsEvolved() const;

private:
    struct Parameters {
        CharacterParameterInfo base, equipped, withSkills, enhanced;
    };
    const Parameters& Computed() const;
    PassiveSkills CheckPointSkills() const;

    bool isLibrary = false;
    mutable std::optional<std::uint32_t> favorability;
    mutable std::optional<Parameters> parameters;
    mutable std::optional<std::vector<Shared<EquipmentInventoryInfo>>> equipmentInventoryInfos;
};

} // namespace yondel
