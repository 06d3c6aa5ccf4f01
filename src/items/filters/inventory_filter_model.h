#pragma once
#include "characters/character_inventory_info.h"
#include "items/filters/filter.h"
#include "items/inventory/accessory_inventory.h"
#include "items/libraries/character_library_model.h"

#include <map>

namespace yondel {

/// The filters of the player's lists, kept until the return to the title screen. Most choices are bit masks: value v of
/// an enumeration has bit v - 1, and several bits let several values through. A mask of 0 lets everything through.
class InventoryFilterModel : public Model {
public:
    static InventoryFilterModel& Get() { return GetModel<InventoryFilterModel>("CharacterFilterModel"); }

    enum class FilterType { None, YondelParts, Equipment, Materials, Anima, Accessory, PremiumShop, EquipmentShop };
    enum class eIconDisp { Attribute, Role, Party, Cost, Off }; // what the cells of heroes show in their corner
    enum class eAttributeFilter { None, Fire, Water, Wind, Ground, Dark, Light, Origin };
    enum class eRoleFilter { None, Tank, Attacker, MKnight, Shooter, Magic, Healer, Buffer, Jammer, Trick };
    enum class eRaceFilter { None, Human, Ork, Dwarf, Elf, Gassy, Lizard, Ancient, Beast };
    enum class eRarityFilter { None, One, Two, Three, Four, Five, Six, Max };
    enum class eMaterialCategory { None, FieldMaterial, BeastMaterial, OtherMaterial };
    enum class eEquipType { None, Main, Sub };
    enum class eYondelPartsFilter { None, Main, Sub, Armor, Headquarter, Option };
    enum class eAccessoryAbilityType { None, Physics, Magic, HP };
    enum class eAccessoryAbilityCharacteristicAbilityType { None, Cut, Blow, Thrust, Magic, AbnormalCondition };
    enum class eAccessoryAbilityParameterType { None, Plus, Percent };
    enum class eAccessoryAbilityOffenceAndDefenseType { None, Offense, Defense };

    /// What the player can choose for the list of heroes.
    struct CharacterChoices {
        std::int32_t AttributeFilter = 0, RoleFilter = 0, RaceFilter = 0, RarityFilter = 0;
        std::int32_t GenderFilter = 0;      // bits: male, female, unknown
        std::int32_t LeaderSkillFilter = 0; // the code of a leader skill; 0 for any
        std::string NameFilter;             // part of the name
        // Codes of status effects: the hero must cause any of the first list, and resist any of the second. An empty
        // list lets all heroes through.
        std::vector<std::uint32_t> AbnormalConditionAttackFilter, AbnormalConditionResistanceFilter;
        bool operator==(const CharacterChoices&) const = default;
    };
    class CharacterFilter final : public IFilter, public CharacterChoices {
    public:
        eIconDisp IconDisp = eIconDisp::Attribute;
        bool IsChange = false; // lists of heroes have to be filled again
        // Whether to include status effects that the hero would cause or resist with other equipment or at another
        // rarity.
        bool IsAllAbnormalConditionAttackFilter = false, IsAllAbnormalConditionResistanceFilter = false;

        /// Checks everything but the name, which GetSortedCharacters compares.
        bool Passes(const CharacterInventoryInfo& character) const;

        std::unique_ptr<IFilter> Duplicate() const override { return std::make_unique<CharacterFilter>(*this); }
        bool Equal(const IFilter& other) const override;
        bool IsFiltering() const override { return Choices() != CharacterChoices(); }
        void ClearFilter() override;
        void ClearFilterOnly();

        // For a window that needs the filter for itself: saves the player's choices and restores them afterwards.
        void QuickSaveAll();
        void QuickSaveFilter() { saved = Choices(); }
        void LoadQuickSaved();
        void LoadQuickSavedFilter();

        void ReleaseSpecificFilter(eAttributeFilter value) { Release(AttributeFilter, static_cast<int>(value)); }
        void ReleaseSpecificFilter(eRoleFilter value) { Release(RoleFilter, static_cast<int>(value)); }
        void ReleaseSpecificFilter(eRaceFilter value) { Release(RaceFilter, static_cast<int>(value)); }
        void ReleaseSpecificFilter(eRarityFilter value) { Release(RarityFilter, static_cast<int>(value)); }

    private:
        CharacterChoices& Choices() { return *this; }
        const CharacterChoices& Choices() const { return *this; }
        void Release(std::int32_t& mask, int value);
        CharacterChoices saved;
        eIconDisp savedIconDisp = eIconDisp::Attribute;
    };

    /// Filters materials by category and section. The sections are those of the master data.
    class MaterialFilter final : public IFilter {
    public:
        struct FilterData {
            std::uint32_t SectionCode = 0, MaterialType = 0;
            bool IsEnabled = false;
            bool operator==(const FilterData&) const = default;
        };
        class FilterGroup {
        public:
            std::vector<FilterData> CategoryList; // one entry for each section
            bool IsEnable = true;                 // lets all sections through, whatever is chosen
            const FilterData* Find(std::uint32_t sectionCode) const;
            /// Switches a section on or off. From then on only the chosen sections pass.
            void SelectFilter(std::uint32_t sectionCode);
            void Reset() { Set(true); }
            void AllOff() { Set(false); }
            bool operator==(const FilterGroup&) const = default;

        private:
            void Set(bool enable);
        };

        MaterialFilter();
        std::map<std::int32_t, FilterGroup> FilterCategories; // by materialCategory
        std::int32_t RarityFilter = 0;
        bool Passes(const StackItem& item) const;

        std::unique_ptr<IFilter> Duplicate() const override { return std::make_unique<MaterialFilter>(*this); }
        bool Equal(const IFilter& other) const override;
        bool IsFiltering() const override;
        void ClearFilter() override;
    };

    struct EquipmentFilter final : FilterOf<EquipmentFilter> {
        std::int32_t EquipTypeFilter = 0; // unlike in other masks, bit n stands for slot n
        std::int32_t RaceFilter = 0, RarityFilter = 0;
        bool operator==(const EquipmentFilter&) const = default;
        bool Passes(const ItemData& item) const;
    };
    struct LibraryEquipmentFilter final : FilterOf<LibraryEquipmentFilter> {
        EquipmentFilter BaseEquipmentFilter;
        bool AcquisitionFilter = false; // only equipment that the player has had
        bool operator==(const LibraryEquipmentFilter&) const = default;
        /// Whether the acquisition filter leaves an entry with this status out.
        static bool IsFilteringAcquisitionType(bool acquisitionFilter, LibraryDataStatus status)
        {
            return acquisitionFilter && status != LibraryDataStatus::Open;
        }
        /// True when the entry passes the filter.
        bool IsFilteringLibData(const CharacterLibraryData& data) const;
    };
    struct AnimaFilter final : FilterOf<AnimaFilter> {
        std::int32_t RaceFilter = 0, RoleFilter = 0, AttributeFilter = 0, RarityFilter = 0;
        bool operator==(const AnimaFilter&) const = default;
        bool Passes(const CharacterData& character) const;
    };
    struct YondelPartsFilter final : FilterOf<YondelPartsFilter> {
        std::int32_t PartsFilter = 0, RarityFilter = 0;
        bool operator==(const YondelPartsFilter&) const = default;
        bool Passes(const YondelPartsData& part) const;
    };
    struct AccessoryFilter final : FilterOf<AccessoryFilter> {
        std::int32_t AbilityTypeFilter = 0, AttributeTypeFilter = 0, CharacteristicFilter = 0, ParameterFilter = 0,
                     OffenseAndDefenseFilter = 0, RarityFilter = 0;
        bool operator==(const AccessoryFilter&) const = default;
        /// Joins types, attributes and characteristics into one mask, for `filterType` of the abilities.
        std::int32_t CreateChankFilter() const;
    };
    struct EquipmentShopFilter final : FilterOf<EquipmentShopFilter> {
        std::int32_t EquipTypeFilter = 0, RaceFilter = 0; // bits as in EquipmentFilter
        bool operator==(const EquipmentShopFilter&) const = default;
        bool Passes(const ItemData& item) const;
    };
    struct PremiumShopFilter final : FilterOf<PremiumShopFilter> {
        std::int32_t EquipTypeFilter = 0, RaceFilter = 0;
        std::int32_t OtherFilter = 0; // any value but 0 hides everything that isn't equipment
        bool operator==(const PremiumShopFilter&) const = default;
        bool Passes(Row<ItemData> item) const;
    };

    CharacterFilter Character;
    MaterialFilter Material;
    EquipmentFilter Equipment;
    AnimaFilter Anima;
    YondelPartsFilter Parts;
    AccessoryFilter Accessory;
    LibraryEquipmentFilter LibraryEquipment;
    EquipmentShopFilter EquipmentShop;
    PremiumShopFilter PremiumShop;

    /// The filter of an item list or a shop's tab; none for FilterType::None.
    IFilter* GetFilterByType(FilterType type);
    static constexpr bool IsFilterTargetType(std::uint32_t filterType) { return filterType >= 1 && filterType <= 7; }
    void ResetCharacterFilter();

    // Whether the mask `flag` leaves out a row with this value in the master data.
    static bool IsFilteringAttribute(std::int32_t flag, std::int32_t attribute);
    static bool IsFilteringRole(std::int32_t flag, std::uint32_t role);
    static bool IsFilteringRace(std::int32_t flag, std::int32_t race);
    static bool IsFilteringRarity(std::int32_t flag, std::int32_t rarity);
    static bool IsFilteringPartsCategory(std::int32_t flag, std::int32_t category);
    static bool IsFilteringWeaponType(std::int32_t flag, std::uint32_t equipSlot);
    static bool IsFilteringAccessoryAbilityType(std::int32_t flag, std::int32_t type);
    static bool IsFilteringAccessoryParameterType(std::int32_t flag, std::int32_t type);
    static bool IsFilteringAccessoryOffenseAndDefenseType(std::int32_t flag, std::int32_t type);

    // Convert a value of the master data into the filter's enumeration.
    static eAttributeFilter ConvertEnumAttribute(std::int32_t attribute);
    static eRoleFilter ConvertEnumRole(std::uint32_t role);
    static eRaceFilter ConvertEnumRace(std::int32_t race);
    static eYondelPartsFilter ConvertEnumPartsCategory(std::int32_t category);
    /// The bit number for the gender mask.
    static int ConvertEnumGender(std::int32_t gender);

    /// The accessories that have an ability for each of the choices.
    static AccessoryInfos FilterAccessoryAbility(const AccessoryFilter& filter, const AccessoryInfos& source);
    /// The abilities that pass all choices at once.
    static std::vector<AccessoryInventoryAbilityModel> FilterAccessoryAbilities(
        const AccessoryFilter& filter, const std::vector<AccessoryInventoryAbilityModel>& source);
};

} // namespace yondel
