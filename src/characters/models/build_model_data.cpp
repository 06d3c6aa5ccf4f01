/*
 * Turns rows of the master data into the numbers from which a model is assembled. SetPerson lays
 * down the base look and overwrites body, face, hair and both weapons, so whatever the inventory
 * or a costume changes has to follow it. NPCs in the field and monsters in a battle may first have
 * their person exchanged for one from the player's inventory. OrEmpty stands in for absent rows,
 * so a row without a person can still be built.
 */
#include "characters/models/build_model_data.h"

#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"

namespace yondel {

namespace {

// Keeps a negative id from wrapping: -1 becomes 0, not 4294967295.
std::uint32_t NotNegative(std::int32_t modelId) { return static_cast<std::uint32_t>(std::max(modelId, 0)); }

// Leaves the weapon as it was if the table lacks the item, so the value set earlier serves as the
// fallback.
void TakeItemModel(std::uint32_t& weapon, std::uint64_t itemCode)
{
    if (const auto item = ItemTableHelper::GetItem(itemCode)) weapon = item->modelId;
}

/// Takes the weapon that the costume enforces for this hand, or else the visible one, or else the equipped one.
void TakeWeapon(std::uint32_t& weapon, const CharacterInventoryInfo& own, std::int32_t forced,
    enum_avatar_index::type seen, std::size_t slot)
{
    // A negative id is forced as well: -1 gives 0, which empties the hand whatever the character
    // has equipped.
    if (forced != 0)
        weapon = NotNegative(forced);
    else if (own.Avatar(seen) != 0)
        TakeItemModel(weapon, own.Avatar(seen));
    else if (slot < own.Equipments.size())
        TakeItemModel(weapon, own.Equipments[slot].itemcode);
}

} // namespace

void BuildFigureData::DramaSetup()
{
    if (!dramaShowsRightModel) weaponRight = 0;
    if (!dramaShowsLeftModel) weaponLeft = 0;
}

void BuildFigureData::SetBody(std::uint32_t code)
{
    // Keeps the whole code beside the numbers split from it: 201003402 gives type 201, category 34
    // and variation 2.
    body = code;
    SetModelCode(code);
}

void BuildFigureData::SetPerson(const PersonTableData& person, std::optional<std::uint32_t> otherBody)
{
    SetBody(otherBody.value_or(person.defaultAllModel));
    personCode = person.code;
    bodyVariation = person.bodyModelVariation;
    modelScale = person.modelScale;
    motionType = person.motionType;
    weaponRight = person.defaultRightModel;
    weaponLeft = person.defaultLeftModel;
    dramaShowsRightModel = person.dramaShowsRightModel;
    dramaShowsLeftModel = person.dramaShowsLeftModel;
    faceIndex = NotNegative(person.DefaultFace());
    hairIndex = NotNegative(person.DefaultHair());
}

BuildFieldMobData::BuildFieldMobData(Row<FieldNpcData> row, OBJECT_APPEARANCE_TYPE appearance)
{
    fieldNpcData = row;
    const FieldNpcData& npc = OrEmpty(row);
    if (appearance == OBJECT_APPEARANCE_TYPE::NEAR) {
        SetPerson(OrEmpty(npc.personData));
    } else if (appearance == OBJECT_APPEARANCE_TYPE::FAR) {
        // Only the body is taken here, so both weapons stay 0 and HasWeapons is false for the
        // distant model.
        SetBody(npc.distantAllModel);
        bodyVariation = 1;
    }
    partIndex = npc.partsIndex;
    // Replaces the code that SetPerson took from the person's row.
    personCode = npc.personCode;
}

BuildFieldNpcData::BuildFieldNpcData(Row<FieldNpcData> row, bool isFromCutScene)
{
    fieldNpcData = row;
    partIndex = OrEmpty(row).partsIndex;
    const auto person = OrEmpty(row).personData;
    if (person && person->ShouldCheckForInventory())
        SetFromInventory(person, isFromCutScene);
    else
        SetPerson(OrEmpty(person));
}

void BuildFieldNpcData::SetFromInventory(Row<PersonTableData> original, bool isFromCutScene)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    Row<PersonTableData> person;
    std::optional<std::uint32_t> otherBody;
    inventory.ReplaceWithInventoryPerson(original->series, person, otherBody);
    // From here on person is set, so the lookups and SetPerson below can dereference it.
    if (!person) person = original;
    // The conversion combines the original's inventory type with the code of the person that may
    // have replaced it.
    if (original->ShouldConvertPersonData()) {
        const auto converted =
            PersonTableHelper::GetConvertedPersonTableData(original->checkForInventoryType, person->code);
        if (converted) person = converted;
    }
    // Has to precede the weapons and the cutscene body, because it would overwrite them.
    SetPerson(*person, otherBody);

    const auto own = inventory.GetCharacterFromSeries(original->series);
    // Without an own character in this series, the default items decide the weapons; an item that
    // isn't found leaves the person's weapon in place.
    if (!own) {
        const CharacterData& character = OrEmpty(CharacterTableHelper::GetCharacterData(original->characterCode));
        TakeItemModel(weaponRight, character.defaultSlot1EquipItem);
        TakeItemModel(weaponLeft, character.defaultSlot2EquipItem);
        return;
    }
    const std::uint64_t costume = own->Avatar(enum_avatar_index::uniform);
    const StyleFixTableData& style = OrEmpty(StyleFixTableHelper::GetStyleFixDataByCostumeCode(original, costume));
    TakeWeapon(weaponRight, *own, style.rightModelID, enum_avatar_index::slot1, 0);
    TakeWeapon(weaponLeft, *own, style.leftModelID, enum_avatar_index::slot2, 1);
    // A nonzero entry in head_invisible hides the cap by leaving it at 0; the accessory below
    // works alike.
    if (own->Avatar(enum_avatar_index::head_invisible) == 0) cap = NotNegative(style.capModelID);
    if (own->Avatar(enum_avatar_index::option_invisible) == 0) accessory = NotNegative(style.accessoryModelID);
    const CostumeTableData& worn = OrEmpty(CostumeTableHelper::GetData(costume));
    // Exchanges only the body and the numbers split from it; weapons, face and scale stay as set
    // above.
    if (isFromCutScene && worn.ShouldOverrideCutsceneModelId()) SetBody(worn.cutsceneOverrideModelId);
}

BuildBattleMobData::BuildBattleMobData(Row<MobData> row)
{
    mobData = row;
    useCacheType = UseCacheType::Battle;
    partIndex = OrEmpty(row).partsIndex;
    const PersonTableData& original = OrEmpty(OrEmpty(row).personData);
    Row<PersonTableData> person;
    std::optional<std::uint32_t> otherBody;
    if (original.ShouldCheckForInventory())
        ItemInventoryModel::Get().ReplaceWithInventoryPerson(original.series, person, otherBody);
    // otherBody applies even if no other person was found.
    SetPerson(person ? *person : original, otherBody);
}

} // namespace yondel
