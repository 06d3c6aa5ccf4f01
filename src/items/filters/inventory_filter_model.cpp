/*
 * Decides which heroes, items and accessories pass the player's choices. Where the master data
 * numbers a value differently from the filter, a ConvertEnum function translates it; IsLeftOut
 * then looks up its bit in the mask, and a Passes method joins the results for one object.
 * Materials are also filtered by sections, which the constructor of MaterialFilter collects from
 * the master data, so that data must be loaded before the model is created. GetFilterByType hands
 * out pointers to the model's own filters, so changes made through them apply to the next check.
 */
#include "items/filters/inventory_filter_model.h"

#include "items/inventory/item_inventory_model.h"
#include "items/libraries/character_library_model.h"
#include "masterdata/lookup.h"

namespace yondel {
namespace {

using Filters = InventoryFilterModel;

constexpr bool IsBitLeftOut(std::int32_t mask, std::uint32_t bit)
{
    // Masking the bit number with 31 keeps the shift defined for any input, including the wrapped
    // number that a value of 0 produces in IsLeftOut.
    return mask != 0 && (static_cast<std::uint32_t>(mask) & 1u << (bit & 31)) == 0;
}
/// A value of 0 (unknown to the filter) has bit 31, which no window sets: any choice leaves it out.
template <class Value> constexpr bool IsLeftOut(std::int32_t mask, Value value)
{
    // With the mask 0b101, value 3 has bit 2 and passes, while value 2 has bit 1 and is left out.
    return IsBitLeftOut(mask, static_cast<std::uint32_t>(value) - 1);
}

bool IsOfRaceAndSlot(const ItemData& item, std::int32_t races, std::int32_t slots)
{
    // The race goes through its conversion, but the slot number is used as the bit itself: slot 1
    // needs the mask 0b10.
    return !Filters::IsFilteringRace(races, static_cast<std::int32_t>(item.species)) &&
           !Filters::IsFilteringWeaponType(slots, item.equipSlot);
}

bool IsAnyAmong(const std::vector<std::uint32_t>& wanted, const std::vector<std::uint32_t>& effectTypes)
{
    // An empty `wanted` gives false, so callers must treat an empty choice as passing before they
    // ask.
    return std::ranges::find_first_of(wanted, effectTypes) != wanted.end();
}

bool PassesKind(const Filters::AccessoryFilter& filter, const AccessoryAbilityData& ability)
{
    return !IsLeftOut(filter.CreateChankFilter(), ability.filterType);
}
bool PassesParameter(const Filters::AccessoryFilter& filter, const AccessoryAbilityData& ability)
{
    return !IsLeftOut(filter.ParameterFilter, ability.filterParameter);
}
bool PassesOffense(const Filters::AccessoryFilter& filter, const AccessoryAbilityData& ability)
{
    return !IsLeftOut(filter.OffenseAndDefenseFilter, ability.filterOffenseAndDefense);
}

} // namespace

Filters::eAttributeFilter Filters::ConvertEnumAttribute(std::int32_t attribute)
{
    using enum eAttributeFilter;
    // The index is the number in the master data, whose order differs from the enumeration's:
    // attribute 1 is Ground, which has the value 4 and so bit 3.
    constexpr eAttributeFilter values[] = {None, Ground, Water, Fire, Wind, Light, Dark, Origin};
    return attribute >= 0 && attribute < 8 ? values[attribute] : None;
}

Filters::eRoleFilter Filters::ConvertEnumRole(std::uint32_t role)
{
    using enum eRoleFilter;
    // Roles count from 0 in the master data, so the table has no entry for None; role 0 is
    // Attacker, with the value 2 and bit 1.
    constexpr eRoleFilter values[] = {Attacker, MKnight, Shooter, Magic, Tank, Healer, Buffer, Jammer, Trick};
    return role < 9 ? values[role] : None;
}

Filters::eRaceFilter Filters::ConvertEnumRace(std::int32_t race)
{
    using enum eRaceFilter;
    constexpr eRaceFilter values[] = {None, Human, Elf, Dwarf, Ork, Lizard, Gassy, Ancient};
    // All species from BeastMin upwards share the one choice Beast.
    if (race >= static_cast<std::int32_t>(CharacterLibraryModel::Species::BeastMin)) return Beast;
    return race >= 0 && race < 8 ? values[race] : None;
}

Filters::eYondelPartsFilter Filters::ConvertEnumPartsCategory(std::int32_t category)
{
    // Here both numberings agree, so a cast is enough once the range is checked.
    return category >= 1 && category <= 5 ? static_cast<eYondelPartsFilter>(category) : eYondelPartsFilter::None;
}

int Filters::ConvertEnumGender(std::int32_t gender)
{
    // This is a bit number and not a value, so it goes to IsBitLeftOut without subtracting 1.
    // Whatever is neither unknown nor female gets bit 0.
    return gender == GENDER::UNKNOWN ? 2 : gender == GENDER::FEMALE ? 1 : 0;
}

bool Filters::IsFilteringAttribute(std::int32_t flag, std::int32_t attribute)
{
    return IsLeftOut(flag, ConvertEnumAttribute(attribute));
}
bool Filters::IsFilteringRole(std::int32_t flag, std::uint32_t role) { return IsLeftOut(flag, ConvertEnumRole(role)); }
bool Filters::IsFilteringRace(std::int32_t flag, std::int32_t race) { return IsLeftOut(flag, ConvertEnumRace(race)); }
bool Filters::IsFilteringRarity(std::int32_t flag, std::int32_t rarity) { return IsLeftOut(flag, rarity); }
bool Filters::IsFilteringPartsCategory(std::int32_t flag, std::int32_t category)
{
    return IsLeftOut(flag, ConvertEnumPartsCategory(category));
}
bool Filters::IsFilteringWeaponType(std::int32_t flag, std::uint32_t equipSlot)
{
    return IsBitLeftOut(flag, equipSlot);
}
bool Filters::IsFilteringAccessoryAbilityType(std::int32_t flag, std::int32_t type) { return IsLeftOut(flag, type); }
bool Filters::IsFilteringAccessoryParameterType(std::int32_t flag, std::int32_t type) { return IsLeftOut(flag, type); }
bool Filters::IsFilteringAccessoryOffenseAndDefenseType(std::int32_t flag, std::int32_t type)
{
    return IsLeftOut(flag, type);
}

bool Filters::CharacterFilter::Passes(const CharacterInventoryInfo& character) const
{
    const CharacterData& data = OrEmpty(character.Data());
    constexpr std::int32_t highestRarityWithChoice = 6;
    // A rarity above 6 has no choice of its own. As 0 it passes while the rarity mask is 0 and is
    // left out by any choice.
    const std::int32_t rarity = data.rarity <= highestRarityWithChoice ? data.rarity : 0;
    // UNDECIDED has no bit of its own in ConvertEnumGender, so it is tested first: any choice of
    // gender leaves such a hero out.
    const bool isGenderLeftOut =
        GenderFilter != 0 &&
        (data.gender == GENDER::UNDECIDED || IsBitLeftOut(GenderFilter, static_cast<std::uint32_t>(ConvertEnumGender(
                                                                            static_cast<std::int32_t>(data.gender)))));
    return !IsFilteringAttribute(AttributeFilter, data.attribute) && !IsFilteringRole(RoleFilter, data.roll) &&
           !IsFilteringRace(RaceFilter, data.species) && !IsFilteringRarity(RarityFilter, rarity) &&
           (LeaderSkillFilter == 0 || std::cmp_equal(OrEmpty(data.skill).leaderSkillCode, LeaderSkillFilter)) &&
           !isGenderLeftOut &&
           (AbnormalConditionAttackFilter.empty() ||
               IsAnyAmong(AbnormalConditionAttackFilter, ItemInventoryModel::GetAbnormalConditionSkillEffectTypes(
                                                             IsAllAbnormalConditionAttackFilter, character))) &&
           (AbnormalConditionResistanceFilter.empty() ||
               IsAnyAmong(
                   AbnormalConditionResistanceFilter, ItemInventoryModel::GetAbnormalConditionrResistanceEffectTypes(
                                                          IsAllAbnormalConditionResistanceFilter, character)));
}

bool Filters::CharacterFilter::Equal(const IFilter& other) const
{
    const auto* same = dynamic_cast<const CharacterFilter*>(&other);
    // IsChange counts too, so a copy taken while it was false differs once a change is flagged,
    // even if the choices end up the same. IconDisp isn't compared.
    return same && same->Choices() == Choices() && same->IsChange == IsChange;
}

void Filters::CharacterFilter::ClearFilter()
{
    IconDisp = eIconDisp::Attribute;
    ClearFilterOnly();
}

void Filters::CharacterFilter::ClearFilterOnly()
{
    IsChange = true;
    // Assigns just the base part with the choices; IconDisp and the quick-saved copy stay.
    Choices() = {};
}

void Filters::CharacterFilter::QuickSaveAll()
{
    // There is one place for saving, so a second save before loading overwrites the first.
    savedIconDisp = IconDisp;
    QuickSaveFilter();
}

void Filters::CharacterFilter::LoadQuickSaved()
{
    IconDisp = savedIconDisp;
    LoadQuickSavedFilter();
}

void Filters::CharacterFilter::LoadQuickSavedFilter()
{
    Choices() = saved;
    // The lists may have been filled with the window's own choices, so they have to be filled
    // again.
    IsChange = true;
}

void Filters::CharacterFilter::Release(std::int32_t& mask, int value)
{
    IsChange = true;
    // Value 3 clears bit 2, which turns 0b101 into 0b001. Clearing the last bit leaves 0, and then
    // everything passes again.
    mask &= static_cast<std::int32_t>(~Bit(std::max(0, value - 1)));
}

Filters::MaterialFilter::MaterialFilter()
{
    for (const auto& [code, item] : Master().StackedItemTable) {
        FilterGroup& group = FilterCategories[item.materialCategory];
        // The first item found for a section supplies the material type, from which the icon is
        // taken; later items of the section add nothing.
        if (!group.Find(item.sectionCode)) group.CategoryList.push_back({item.sectionCode, item.materialType});
    }
    for (auto& [category, group] : FilterCategories)
        std::ranges::sort(group.CategoryList, {}, &FilterData::SectionCode);
}

const Filters::MaterialFilter::FilterData* Filters::MaterialFilter::FilterGroup::Find(std::uint32_t sectionCode) const
{
    const auto found = std::ranges::find(CategoryList, sectionCode, &FilterData::SectionCode);
    // The pointer leads into CategoryList and is valid until that list changes.
    return found == CategoryList.end() ? nullptr : &*found;
}

void Filters::MaterialFilter::FilterGroup::SelectFilter(std::uint32_t sectionCode)
{
    // Set leaves all sections off, so the first choice after Reset shows just that section.
    // Switching off the last one shows none.
    for (FilterData& section : CategoryList)
        if (section.SectionCode == sectionCode) section.IsEnabled = !section.IsEnabled;
    IsEnable = false;
}

void Filters::MaterialFilter::FilterGroup::Set(bool enable)
{
    for (FilterData& section : CategoryList) section.IsEnabled = false;
    IsEnable = enable;
}

bool Filters::MaterialFilter::Passes(const StackItem& item) const
{
    if (IsFilteringRarity(RarityFilter, static_cast<std::int32_t>(item.rarity))) return false;
    const auto group = FilterCategories.find(item.materialCategory);
    // A category that the filter doesn't know passes, as does a section unknown to its group
    // below; only a known section that isn't chosen is left out.
    if (group == FilterCategories.end() || group->second.IsEnable) return true;
    const FilterData* section = group->second.Find(item.sectionCode);
    return !section || section->IsEnabled;
}

bool Filters::MaterialFilter::Equal(const IFilter& other) const
{
    const auto* same = dynamic_cast<const MaterialFilter*>(&other);
    return same && same->FilterCategories == FilterCategories && same->RarityFilter == RarityFilter;
}

bool Filters::MaterialFilter::IsFiltering() const
{
    // A limited group counts as filtering even if each of its sections is switched on.
    return RarityFilter != 0 ||
           std::ranges::any_of(FilterCategories, [](const auto& entry) { return !entry.second.IsEnable; });
}

void Filters::MaterialFilter::ClearFilter()
{
    // Resets the groups in place, so the sections collected from the master data stay.
    for (auto& [category, group] : FilterCategories) group.Reset();
    RarityFilter = 0;
}

bool Filters::EquipmentFilter::Passes(const ItemData& item) const
{
    return !IsFilteringRarity(RarityFilter, static_cast<std::int32_t>(item.rarity)) &&
           IsOfRaceAndSlot(item, RaceFilter, EquipTypeFilter);
}

bool Filters::LibraryEquipmentFilter::IsFilteringLibData(const CharacterLibraryData& data) const
{
    const auto item = data.Data.As<ItemData>();
    // An entry without an item row skips the equipment filter, and its status alone decides.
    return (!item || BaseEquipmentFilter.Passes(*item)) && !IsFilteringAcquisitionType(AcquisitionFilter, data.Status);
}

bool Filters::AnimaFilter::Passes(const CharacterData& character) const
{
    return !IsFilteringRarity(RarityFilter, character.rarity) && !IsFilteringRace(RaceFilter, character.species) &&
           !IsFilteringRole(RoleFilter, character.roll) && !IsFilteringAttribute(AttributeFilter, character.attribute);
}

bool Filters::YondelPartsFilter::Passes(const YondelPartsData& part) const
{
    return !IsFilteringRarity(RarityFilter, static_cast<std::int32_t>(part.rarity)) &&
           !IsFilteringPartsCategory(PartsFilter, static_cast<std::int32_t>(part.category));
}

bool Filters::EquipmentShopFilter::Passes(const ItemData& item) const
{
    return IsOfRaceAndSlot(item, RaceFilter, EquipTypeFilter);
}

bool Filters::PremiumShopFilter::Passes(Row<ItemData> item) const
{
    // Race and slot apply only to items with base parameters. Everything else, a missing row
    // included, depends on OtherFilter alone.
    const bool isEquipment = item && item->baseParam;
    return isEquipment ? IsOfRaceAndSlot(*item, RaceFilter, EquipTypeFilter) : OtherFilter == 0;
}

std::int32_t Filters::AccessoryFilter::CreateChankFilter() const
{
    // Attributes have bits 3 to 9, characteristics begin at bit 9: Origin, the last attribute, shares its bit with the
    // first characteristic.
    return (AbilityTypeFilter & 0x7) | (AttributeTypeFilter & 0x7f) << 3 | (CharacteristicFilter & 0x1f) << 9;
}

AccessoryInfos Filters::FilterAccessoryAbility(const AccessoryFilter& filter, const AccessoryInfos& source)
{
    AccessoryInfos found;
    for (const auto& accessory : source) {
        const auto hasAbility = [&](std::int32_t mask, auto passes) {
            // Different abilities may satisfy the different masks: with abilities of kind 1,
            // parameter 2 and kind 2, parameter 1, a choice of kind 1 and parameter 1 keeps the
            // accessory. The test for 0 lets accessories without abilities pass an unused mask.
            return mask == 0 || std::ranges::any_of(accessory->Abilities,
                                    [&](const auto& ability) { return passes(filter, OrEmpty(ability.Data())); });
        };
        if (!IsFilteringRarity(filter.RarityFilter, OrEmpty(accessory->Data()).rarity) &&
            hasAbility(filter.CreateChankFilter(), PassesKind) && hasAbility(filter.ParameterFilter, PassesParameter) &&
            hasAbility(filter.OffenseAndDefenseFilter, PassesOffense))
            found.push_back(accessory);
    }
    return found;
}

std::vector<AccessoryInventoryAbilityModel> Filters::FilterAccessoryAbilities(
    const AccessoryFilter& filter, const std::vector<AccessoryInventoryAbilityModel>& source)
{
    std::vector<AccessoryInventoryAbilityModel> found;
    std::ranges::copy_if(source, std::back_inserter(found), [&](const auto& ability) {
        const AccessoryAbilityData& data = OrEmpty(ability.Data());
        // Here one ability must meet all three choices itself, so both abilities of the example
        // above would be dropped. Rarity isn't checked.
        return PassesKind(filter, data) && PassesParameter(filter, data) && PassesOffense(filter, data);
    });
    return found;
}

IFilter* Filters::GetFilterByType(FilterType type)
{
    switch (type) {
    case FilterType::YondelParts:
        // The model keeps ownership; callers must not delete the filter.
        return &Parts;
    case FilterType::Equipment:
        return &Equipment;
    case FilterType::Materials:
        return &Material;
    case FilterType::Anima:
        return &Anima;
    case FilterType::Accessory:
        return &Accessory;
    case FilterType::PremiumShop:
        return &PremiumShop;
    case FilterType::EquipmentShop:
        return &EquipmentShop;
    default:
        return nullptr;
    }
}

void Filters::ResetCharacterFilter()
{
    // Clears these four masks only; gender, leader skill, name and status effects keep their
    // choices.
    Character.AttributeFilter = Character.RoleFilter = Character.RaceFilter = Character.RarityFilter = 0;
}

} // namespace yondel
