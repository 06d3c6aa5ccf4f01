#pragma once
#include "characters/character_inventory_info.h"
#include "items/filters/filter.h"
#include "items/inventory/accessory_inventory.h"
#include "items/libraries/character_library_model.h"

#include <map>

namespace yondel {

/// What the player's lists are filtered by, until he returns to the title. Most choices are masks: value v of an
/// enumeration owns bit v - 1, several let each of them through, and 0 everything.
class InventoryFilterModel : public Model {
public:
    static InventoryFilterModel& Get() { return GetModel<InventoryFilterModel>("CharacterFilterModel"); }

    enum class FilterType { None, YondelParts, Equipment, Materials, Anima, Accessory, PremiumShop, EquipmentShop };
    enum class eIconDisp { Attribute, Role, Party, Cost, Off }; // what the cells of heroes show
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

    /// What the player can choose for the list of his heroes.
    struct CharacterChoices {
        std::int32_t AttributeFilter = 0, RoleFilter = 0, RaceFilter = 0, RarityFilter = 0;
        std::int32_t GenderFilter = 0;      // bits: male, female, unknown
        std::int32_t LeaderSkillFilter = 0; // a code
        std::string NameFilter;             // a part of the name
        // Effect types; one of them is enough.
        std::vector<std::uint32_t> AbnormalConditionAttackFilter, AbnormalConditionResistanceFilter;
        bool operator==(const CharacterChoices&) const = default;
    };
    class CharacterFilter final : public IFilter, public CharacterChoices {
    public:
        eIconDisp IconDisp = eIconDisp::Attribute;
        bool IsChange = false; // lists of heroes have to be built anew
        // Whether conditions count that the hero could get to with other equipment or another rarity.
        bool IsAllAbnormalConditionAttackFilter = false, IsAllAbnormalConditionResistanceFilter = false;

        /// Everything but the name, which is looked for once the list is sorted.
        bool Passes(const CharacterInventoryInfo& character) const;

        std::unique_ptr<IFilter> Duplicate() const override { return std::make_unique<CharacterFilter>(*this); }
        bool Equal(const IFilter& other) const override;
        bool IsFiltering() const override { return Choices() != CharacterChoices(); }
        void ClearFilter() override;
        void ClearFilterOnly();

        // A window that needs the filter for itself puts the player's choices away meanwhile.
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

    /// Materials by their sections, which the master data has.
    class MaterialFilter final : public IFilter {
    public:
        struct FilterData {
            std::uint32_t SectionCode = 0, MaterialType = 0;
            bool IsEnabled = false;
            bool operator==(const FilterData&) const = default;
        };
        class FilterGroup {
        public:
            std::vector<FilterData> CategoryList; // by section
            bool IsEnable = true;                 // all of them, whatever is chosen
            const FilterData* Find(std::uint32_t sectionCode) const;
            /// Turns a section on or off; the group then shows the chosen ones only.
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
        std::int32_t EquipTypeFilter = 0; // here bit n is slot n
        std::int32_t RaceFilter = 0, RarityFilter = 0;
        bool operator==(const EquipmentFilter&) const = default;
        bool Passes(const ItemData& item) const;
    };
    struct LibraryEquipmentFilter final : FilterOf<LibraryEquipmentFilter> {
        EquipmentFilter BaseEquipmentFilter;
        bool AcquisitionFilter = false; // only what the player has had
        bool operator==(const LibraryEquipmentFilter&) const = default;
        /// Whether it is left out for that alone.
        static bool IsFilteringAcquisitionType(bool acquisitionFilter, LibraryDataStatus status)
        {
            return acquisitionFilter && status != LibraryDataStatus::Open;
        }
        /// Whether it passes.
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
        /// Types, attributes and characteristics as one mask of the abilities' filterType.
        std::int32_t CreateChankFilter() const;
    };
    struct EquipmentShopFilter final : FilterOf<EquipmentShopFilter> {
        std::int32_t EquipTypeFilter = 0, RaceFilter = 0; // as in EquipmentFilter
        bool operator==(const EquipmentShopFilter&) const = default;
        bool Passes(const ItemData& item) const;
    };
    struct PremiumShopFilter final : FilterOf<PremiumShopFilter> {
        std::int32_t EquipTypeFilter = 0, RaceFilter = 0;
        std::int32_t OtherFilter = 0; // not 0: only equipment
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

    /// The filter of an item list or a shop's tab; none for None.
    IFilter* GetFilterByType(FilterType type);
    static constexpr bool IsFilterTargetType(std::uint32_t filterType) { return filterType >= 1 && filterType <= 7; }
    void ResetCharacterFilter();

    // Whether a mask leaves out what has this value in the master data.
    static bool IsFilteringAttribute(std::int32_t flag, std::int32_t attribute);
    static bool IsFilteringRole(std::int32_t flag, std::uint32_t role);
    static bool IsFilteringRace(std::int32_t flag, std::int32_t race);
    static bool IsFilteringRarity(std::int32_t flag, std::int32_t rarity);
    static bool IsFilteringPartsCategory(std::int32_t flag, std::int32_t category);
    static bool IsFilteringWeaponType(std::int32_t flag, std::uint32_t equipSlot);
    static bool IsFilteringAccessoryAbilityType(std::int32_t flag, std::int32_t type);
    static bool IsFilteringAccessoryParameterType(std::int32_t flag, std::int32_t type);
    static bool IsFilteringAccessoryOffenseAndDefenseType(std::int32_t flag, std::int32_t type);

    // The value of the filter for a value of the master data.
    static eAttributeFilter ConvertEnumAttribute(std::int32_t attribute);
    static eRoleFilter ConvertEnumRole(std::uint32_t role);
    static eRaceFilter ConvertEnumRace(std::int32_t race);
    static eYondelPartsFilter ConvertEnumPartsCategory(std::int32_t category);
    /// The bit of the gender mask.
    static int ConvertEnumGender(std::int32_t gender);

    /// Accessories of which some ability passes each choice.
    static AccessoryInfos FilterAccessoryAbility(const AccessoryFilter& filter, const AccessoryInfos& source);
    /// Abilities that pass all choices.
    static std::vector<AccessoryInventoryAbilityModel> FilterAccessoryAbilities(
        const AccessoryFilter& filter, const std::vector<AccessoryInventoryAbilityModel>& source);
};

} // namespace yondel
