/*
 * Fills a character from the server's record and answers questions about it by joining its own
 * fields with the master data. Lookups in the master data start at Data(), whose row depends on
 * ItemCode and on the gender entry of Avatars. Set() takes over a whole record, while Clone(),
 * SetLevel() and SetEquipment() serve previews that work on a copy. The equipment objects and the
 * stats are cached on first use, so a method that changes the level or the equipment has to drop
 * them, or callers keep seeing the old numbers.
 */
#include "characters/character_inventory_info.h"

#include "characters/character_favorability_model.h"
#include "items/equipment/equipment_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "player/user_info_model.h"

namespace yondel {

CharacterInventoryInfo::CharacterInventoryInfo(const field_players_character_information_struct& info)
    : ItemInventoryInfo(info.serial, info.code), Level(info.level)
{
    // Avatars is still empty here, so this is the row for gender 0. An unknown code leaves the
    // name empty.
    Name = OrEmpty(Data()).name;
}

Shared<CharacterInventoryInfo> CharacterInventoryInfo::Clone() const
{
    auto clone = Shared<CharacterInventoryInfo>::Make(*this);
    // The copied cache holds the original's equipment objects, which SetCharacterInfo() has tied
    // to the original. The clone builds its own on demand. The copied stats can stay, as they are
    // right until the clone is changed, and the setters drop them then.
    clone->equipmentInventoryInfos.reset();
    return clone;
}

void CharacterInventoryInfo::Set(const characterinformation_struct& info)
{
    ClearParameterInfoCache();
    Serial = info.serial;
    ItemCode = info.code;
    Name = info.name;
    Level = info.level.level;
    Expericence = info.level.expericence;
    LimitBreakCount = info.level.limitbreakcount;
    HP = info.hp;
    Avatars = info.avatar;
    if (!info.equipment.empty()) { // some updates don't contain the equipment
        Equipments = info.equipment;
        EquipmentIds.clear();
        for (const equip_item_struct& worn : Equipments) EquipmentIds.push_back(worn.itemcode);
    }
    // Unlike the equipment, the accessories are replaced by every update: an empty list takes them
    // all off.
    Accessories.clear();
    for (const accessory_item_struct& worn : info.accessories)
        Accessories.push_back(worn.itemcode == 0 ? nullptr : Shared<AccessoryInventoryInfo>::Make(worn));
    Stamina = CharacterStamina(info.stamina);
    OpenCheckPointsProcessing(info.anima_enhance_checkpoints);
    Skill = {info.defaultskill, info.activeskill, info.passiveskill};
    StatusFlag = info.statusflag;
    IndividualValue = info.individualvalue;
    // Has to follow the assignments of ItemCode and Avatars, which select the row.
    const auto data = Data();
    // A name sent by the server wins over the one in the master data.
    if (Name.empty() && data) Name = data->name;
    const std::uint32_t current =
        data ? ItemInventoryModel::Get().GetCurrentStyleCharacterSerial(data->originalBaseCode) : 0;
    // Serial 0 means that no current style is known for this hero. The character then counts as
    // the current one, so that lists don't hide it.
    IsCurrentStyle = current == 0 || current == Serial;
}

std::uint64_t CharacterInventoryInfo::Avatar(enum_avatar_index::type index) const
{
    const auto place = static_cast<std::size_t>(index);
    return place < Avatars.size() ? Avatars[place] : 0;
}

std::vector<std::uint64_t> CharacterInventoryInfo::CloneAvatars() const
{
    std::vector<std::uint64_t> avatars = Avatars;
    // New entries are 0. A longer array is cut to the known entries.
    avatars.resize(enum_avatar_index::end);
    return avatars;
}

// Prefers the worn costume's model, then the person's full model, then the body model. Returns 0
// without person data, even if a costume is worn.
std::uint32_t CharacterInventoryInfo::ModelCode() const
{
    const auto person = OrEmpty(Data()).personData;
    if (!person) return 0;
    // A costume code that has no row falls through to the default models.
    if (const auto costume = CostumeCode() != 0 ? CostumeTableHelper::GetData(CostumeCode()) : nullptr)
        return costume->modelId;
    return person->defaultAllModel != 0 ? person->defaultAllModel : person->defaultBodyModel;
}

std::uint64_t CharacterInventoryInfo::AnimaCode() const
{
    return ItemInventoryModel::GetAnimaCode(BaseCharacterCode());
}

bool CharacterInventoryInfo::IsSelectedFieldAvatar() const
{
    return UserInfoModel::Get().IsSelectedFieldAvatar(Serial);
}

bool CharacterInventoryInfo::IsSelectedFieldServant() const
{
    return UserInfoModel::Get().FieldDisplayServantSerial == Serial;
}

// Combines the flags that came with the record with the player's current field choices, which are
// in UserInfoModel and can change without an update of this character.
bool CharacterInventoryInfo::CanDiscarded() const
{
    return !IsFavorite() && !IsWarDefense() && !IsArenaDefense() && !IsSelectedFieldAvatar() &&
           !IsSelectedFieldServant();
}

// The first read stores the value, even a 0 from before the server's answer. Later values
// therefore have to arrive through SetFavorablity(); neither Set() nor ClearParameterInfoCache()
// makes this look them up again.
std::uint32_t CharacterInventoryInfo::Favorability() const
{
    if (!favorability)
        favorability = CharacterFavorabilityModel::Get().GetFavorablityFromInBeastFloor(BaseCharacterCode());
    return *favorability;
}

Row<CharacterData> CharacterInventoryInfo::Data() const
{
    return CharacterTableHelper::GetCharacterData(
        ItemCode, static_cast<std::uint32_t>(Avatar(enum_avatar_index::gender)));
}

std::uint32_t CharacterInventoryInfo::Series() const { return OrEmpty(OrEmpty(Data()).personData).series; }

Row<masterdata::LimitBreakData> CharacterInventoryInfo::LimitBreakData() const
{
    return LimitBreakTableHelper::GetLimitBreakData(OrEmpty(Data()).limitBreakTableCode, LimitBreakCount);
}

Row<masterdata::LimitBreakData> CharacterInventoryInfo::NextLimitBreakData() const
{
    return LimitBreakTableHelper::GetLimitBreakData(OrEmpty(Data()).limitBreakTableCode, LimitBreakCount + 1);
}

Row<masterdata::LimitBreakData> CharacterInventoryInfo::MaxLimitBreakData() const
{
    return LimitBreakTableHelper::GetMaxLimitBreakData(OrEmpty(Data()).limitBreakTableCode);
}

void CharacterInventoryInfo::SetIsLibrary(bool value)
{
    // CostumeParameterAdderInfo() reads this flag, so the stats have to be computed again when it
    // changes. The equipment objects are kept.
    if (std::exchange(isLibrary, value) != value) parameters.reset();
}

// Changes only the item code: the slot's other fields stay as they were, and EquipmentIds keeps
// the server's codes. A slot past the end makes the list grow.
void CharacterInventoryInfo::SetEquipment(const ItemData& item, std::size_t slot)
{
    if (slot >= Equipments.size()) Equipments.resize(slot + 1);
    Equipments[slot].itemcode = item.code;
    ClearParameterInfoCache();
}

bool CharacterInventoryInfo::SetLevel(std::int64_t level)
{
    // At least 1, even if the master data have no limit, because std::clamp needs an upper bound
    // that isn't below the lower one.
    const std::int64_t highest = std::max(OrEmpty(MaxLimitBreakData()).maxLevel, 1u);
    // The 64-bit level lets AdjustLevel() go below zero without wrapping around. With a highest
    // level of 2, a request for 99 gives 2, and one for -5 gives 1.
    const auto newLevel = static_cast<std::uint32_t>(std::clamp<std::int64_t>(level, 1, highest));
    if (std::exchange(Level, newLevel) == newLevel) return false;
    ClearParameterInfoCache();
    return true;
}

// Has to be called after a change to anything that the stats are computed from; writing to the
// public fields doesn't do it. References returned earlier by EquipmentInventoryInfos() and the
// stats getters are invalid afterwards.
void CharacterInventoryInfo::ClearParameterInfoCache()
{
    equipmentInventoryInfos.reset();
    parameters.reset();
}

const std::vector<Shared<EquipmentInventoryInfo>>& CharacterInventoryInfo::EquipmentInventoryInfos() const
{
    if (!equipmentInventoryInfos) {
        equipmentInventoryInfos.emplace();
        // Each slot gets an entry, even one whose item code is 0, so positions here match those in
        // Equipments.
        for (const equip_item_struct& worn : Equipments) {
            auto info = Shared<EquipmentInventoryInfo>::Make(worn.itemcode, 1u);
            info->SetCharacterInfo(*this);
            equipmentInventoryInfos->push_back(std::move(info));
        }
    }
    return *equipmentInventoryInfos;
}

bool CharacterInventoryInfo::IsUnlockedAnyAuxiliaryEquipmentIndex() const
{
    return std::ranges::any_of(Equipments, [](const auto& worn) { return !worn.aux_equipment.empty(); });
}

bool CharacterInventoryInfo::IsOpenedEquipmentAnySlot() const
{
    // The opened slots are stored as bits in a list of words, so a single nonzero word means that
    // something is open.
    const auto isAnyOpen = [](const std::vector<std::uint64_t>& slotBits) {
        return std::ranges::any_of(slotBits, [](std::uint64_t bits) { return bits != 0; });
    };
    return std::ranges::any_of(Equipments,
        [&](const auto& worn) { return isAnyOpen(worn.openslot.normal) || isAnyOpen(worn.openslot.extra); });
}

bool CharacterInventoryInfo::IsEquippedLimitBreakingItem() const
{
    return std::ranges::any_of(Equipments, [](const auto& worn) { return worn.limitbreakcount != 0; });
}

// Looks for the two default items in any slot, so swapping them between slots is no change. A
// character without equipment counts as unchanged.
bool CharacterInventoryInfo::IsChangedDefualtEquipItem() const
{
    const CharacterData& data = OrEmpty(Data());
    const auto wears = [&](std::uint64_t code) {
        return std::ranges::find(Equipments, code, &equip_item_struct::itemcode) != Equipments.end();
    };
    return !Equipments.empty() && (!wears(data.defaultSlot1EquipItem) || !wears(data.defaultSlot2EquipItem));
}

// Compares codes, not levels. A list of active or passive skills counts as risen only if none of
// its codes is an initial one: with the initial list {9}, {12} has risen, but {9, 12} and an empty
// list have not.
bool CharacterInventoryInfo::IsSkillLevelRisen() const
{
    const CharacterData::Skill& initial = OrEmpty(OrEmpty(Data()).skill);
    const auto hasNoneOf = [](const auto& own, const auto& initially) {
        return !own.empty() && std::ranges::find_first_of(own, initially) == own.end();
    };
    return Skill.defaultSkillCode != initial.defaultSkillCode ||
           hasNoneOf(Skill.activeSkillCodeList, initial.activeSkillCodeList) ||
           hasNoneOf(Skill.passiveSkillCodeList, initial.passiveSkillCodeList);
}

bool CharacterInventoryInfo::IsEvolved() const
{
    const individual_value_struct& added = IndividualValue;
    return added.hp != 0 || added.physics_attack != 0 || added.physics_defense != 0 || added.magic_attack != 0 ||
           added.magic_defense != 0;
}

} // namespace yondel
