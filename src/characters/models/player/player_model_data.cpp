/*
 * Turns server structs, menu choices or cutscene data into the model ids, colours and flags of one
 * character's look. The entry points gather a character row, an avatar array and options and pass
 * them to Fill, which builds the look in layers: person defaults, battle body, weapons, avatar
 * entries, override costume, cutscene body, and last the fixes that depend on the final body.
 * AvatarDataReflect applies single item codes by choosing a handler for their kind. Later layers
 * overwrite the same fields, so the order of the steps decides the result.
 */
#include "characters/models/player/player_model_data.h"

#include "characters/models/build_model_data.h"
#include "field/objects/data/displayed_character.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "net/network_manager.h"
#include "protocol/structs.h"

#include "engine/log.h"

namespace yondel {

namespace {

std::uint64_t EntryOf(const PlayerModelData::Codes& avatar, enum_avatar_index::type index)
{
    const auto place = static_cast<std::size_t>(index);
    return place < avatar.size() ? avatar[place] : 0;
}

/// 0 keeps the part, and a negative number removes it.
template <class T> void Force(T& part, std::int32_t forced)
{
    // The clamp must come before the cast, because the weapon fields are unsigned: -1 becomes 0
    // here, but would turn into 4294967295 if cast directly.
    if (forced != 0) part = static_cast<T>(std::max(forced, 0));
}

} // namespace

PlayerModelData::PlayerModelData(const colosseum_characterinformation_struct& info)
{
    SetPlayerInfo(info.code, true, info.avatar, false, info.equipment);
}

PlayerModelData::PlayerModelData(const battle_characterinformation_struct& info) : PlayerModelData(info.characterinfo)
{
}

PlayerModelData::PlayerModelData(const characterinformation_struct& info)
{
    SetPlayerInfo(info.code, true, info.avatar, false, info.equipment);
}

// The code and the avatar array come from DisplayedCharacter, but the weapons from the raw struct.
// The field flag permits looks marked ungetable, see RarityCostumeReflect.
PlayerModelData::PlayerModelData(const field_self_playerinformation_struct& info)
{
    const DisplayedCharacter shown(info.displayinfo.displayercharacter);
    SetPlayerInfo(shown.code, false, shown.avatar, true, info.displayinfo.displayercharacter.equipment);
}

PlayerModelData::PlayerModelData(const field_another_playerinformation_struct& info)
{
    const DisplayedCharacter shown(info.displayinfo.displayercharacter);
    SetPlayerInfo(shown.code, false, shown.avatar, true, info.displayinfo.displayercharacter.equipment);
}

// Passes no equipment, so the hands keep the person's default weapons unless the avatar entries or
// the style fix change them.
PlayerModelData::PlayerModelData(const block_avatar_object_struct& info)
{
    SetPlayerInfo(info.base_info.baseinformatin.code, false, info.avatar, false, {});
}

void PlayerModelData::SetPlayerInfo(std::uint64_t characterCode, bool isBattle, const Codes& avatarData, bool isField,
    const std::vector<equip_item_struct>& equipments)
{
    const auto genderNumber = static_cast<std::uint32_t>(EntryOf(avatarData, enum_avatar_index::gender));
    // The gender takes part in the lookup, so it is read before SetAvatar stores it. A failed
    // lookup still reaches Fill, which then forbids the model.
    const auto charaData = CharacterTableHelper::GetCharacterData(characterCode, genderNumber);
    if (!charaData) Log(LogKind::Warning, Format("no look for the unknown character {0}", characterCode));
    Options options{.isBattle = isBattle};
    for (const equip_item_struct& item : equipments) options.weapons.push_back(item.itemcode);
    Fill(charaData, avatarData, options, isField);
}

void PlayerModelData::SetCharacterDataFromEditor(
    Row<CharacterData> charaData, const Codes& avatarData, const Options& options)
{
    // Has to be stored before Fill, which applies it. With the empty code, an override that was
    // set earlier stays in force.
    if (options.costumeCode != EmptyCostumeCode) overrideCostumeCode = options.costumeCode;
    Fill(charaData, avatarData, options, false);
}

// Picks the first candidate costume whose conditions hold. If none does, Show still makes the
// character, only without a new override costume, and DontShow clears satisfyMakeCondition.
void PlayerModelData::SetCharacterDataFromCutscene(Row<CharacterData> charaData, bool isBattle, const Codes& avatarData,
    std::string_view costumeType, std::uint64_t costumeCode, eCreationConditions creationConditions,
    eCreationConditionsMissing creationConditionsMissing, const Codes& weapons)
{
    const std::uint64_t baseCode = OrEmpty(charaData).baseCharacterCode;
    const Codes candidates = GetCostumeCodes(costumeType, baseCode, costumeCode);
    const auto fitting = std::ranges::find_if(
        candidates, [&](std::uint64_t code) { return IsSatisfyConditions(code, baseCode, creationConditions); });
    const bool passed = fitting != candidates.end();
    satisfyMakeCondition = passed || creationConditionsMissing == eCreationConditionsMissing::Show;
    if (passed) overrideCostumeCode = *fitting;
    // The worn uniform can force a special cutscene body, but just when it belongs to the same
    // base character and its row asks for it.
    const auto worn = CostumeTableHelper::GetData(EntryOf(avatarData, enum_avatar_index::uniform));
    if (worn && worn->baseCharacterCode == baseCode && worn->ShouldOverrideCutsceneModelId())
        overrideCutsceneModelId = worn->cutsceneOverrideModelId;
    Fill(charaData, avatarData, {.isBattle = isBattle, .weapons = weapons}, false);
}

void PlayerModelData::Fill(Row<CharacterData> charaData, const Codes& avatarData, const Options& options, bool isField)
{
    // A rejected row leaves the other fields as they were, so callers have to check
    // satisfyMakeCondition before using them.
    if (!charaData || !charaData->personData) {
        satisfyMakeCondition = false;
        return;
    }
    const CharacterData& character = *charaData;
    Row<PersonTableData> converted;
    if (options.convertGroupCode)
        converted = PersonTableHelper::GetConvertedPersonTableData(*options.convertGroupCode, character.personCode);
    // A converted person supplies face, hair, weapons, bodies and personCode, while motionType and
    // modelScale below still come from the character's own person.
    SetPerson(converted ? *converted : *character.personData);
    species = character.species;
    motionType = character.personData->motionType;
    modelScale = character.personData->modelScale;
    useBattleModel = options.isBattle;
    isFieldAvator = isField;
    if (useBattleModel && character.defaultBattleBodyModel != 0)
        SetBody(character.defaultBattleBodyModel, character.battleBodyModelVariation);

    for (const std::uint64_t weapon : options.weapons) AvatarDataReflect(weapon);
    if (!avatarData.empty()) SetAvatar(avatarData, options.forcedVisibleCap);
    AvatarDataReflect(overrideCostumeCode);
    if (overrideCutsceneModelId != 0) SetBody(overrideCutsceneModelId, bodyvariation);
    if (gender == GENDER::UNKNOWN) gender = character.gender;
    // Needs the final body, since the style row is looked up by it. The visibility flags follow
    // because the style can put on a cap or an accessory again.
    StyleFixReflect();
    if (isInvisibleHeadPartModel) cap = 0;
    if (isInvisibleAccessoryModel) commonAccessory = 0;
}

void PlayerModelData::SetPerson(const PersonTableData& person)
{
    face = person.DefaultFace();
    hairstyle = person.DefaultHair();
    haircolor = 0;
    eyeColor.reset();
    weaponRight = person.defaultRightModel;
    weaponLeft = person.defaultLeftModel;
    dramaShowsRightModel = person.dramaShowsRightModel;
    dramaShowsLeftModel = person.dramaShowsLeftModel;
    // Both codes start equal. Costumes later change FacePatternPersonCode, while personCode stays
    // the key for the style fix.
    FacePatternPersonCode = personCode = person.code;
    fullBody = person.defaultAllModel;
    body = person.defaultBodyModel;
    bodyvariation = person.bodyModelVariation;
    partCategoryDisplaySetting = PersonTableHelper::GetPartCategoryDisplaySettingData(personCode);
}

/// For a hero, replaces the complete model and leaves the variation as it is.
void PlayerModelData::SetBody(std::uint32_t modelId, std::uint32_t variation)
{
    if (IsFullBodyModel()) {
        fullBody = modelId;
    } else {
        body = modelId;
        bodyvariation = variation;
    }
}

void PlayerModelData::SetAvatar(const Codes& avatarData, bool forcedVisibleCap)
{
    namespace at = enum_avatar_index;
    // Comes first, because a character's look among the entries below is looked up with this
    // gender. The uniform is last in the list, so its body and a fixed face replace those from the
    // slots and the face entry.
    gender = static_cast<GENDER>(EntryOf(avatarData, at::gender));
    for (const at::type index :
        {at::hair_color, at::slot1, at::slot2, at::eye_color, at::face, at::hair_style, at::uniform})
        AvatarDataReflect(EntryOf(avatarData, index));
    isInvisibleHeadPartModel = !forcedVisibleCap && EntryOf(avatarData, at::head_invisible) != 0;
    isInvisibleAccessoryModel = EntryOf(avatarData, at::option_invisible) != 0;
}

void PlayerModelData::AvatarDataReflect(std::uint64_t code)
{
    switch (DataUtility::ToCodeToken(code)) {
    case enum_item_code_token::equipment:
        if (const auto item = ItemTableHelper::GetItem(code)) EquippedReflect(*item);
        break;
    case enum_item_code_token::fish_lod:
        if (const auto rod = FishingTableHelper::GetFishRodTableData(code)) weaponRight = rod->modelId;
        break;
    case enum_item_code_token::avatar:
        if (const auto item = AvatarItemTableHelper::GetAvatarItemData(code)) AvatarReflect(*item);
        break;
    case enum_item_code_token::costume:
        CostumeReflect(code);
        break;
    case enum_item_code_token::character:
        RarityCostumeReflect(code);
        break;
    // A monster code can name a costume or a character. The costume table is asked first, and its
    // false result leads to the character table.
    case enum_item_code_token::monster:
        if (!CostumeReflect(code)) RarityCostumeReflect(code);
        break;
    default:
        break;
    }
}

void PlayerModelData::EquippedReflect(const ItemData& item)
{
    if (item.equipPosition == EQUIPPED_POSITION::WEAPON_LEFT) weaponLeft = item.modelId;
    if (item.equipPosition == EQUIPPED_POSITION::WEAPON_RIGHT) weaponRight = item.modelId;
    // Writes body directly instead of using SetBody: a hero keeps the look of fullBody, which
    // GetBody prefers, and bodyvariation stays unchanged.
    if (item.equipPosition == EQUIPPED_POSITION::BODY) body = item.modelId;
}

void PlayerModelData::AvatarReflect(const AvatarItemData& item)
{
    switch (item.part) {
    case AVATAR_PART::HAIRSTYLE:
        hairstyle = static_cast<std::int32_t>(item.partModelId);
        break;
    case AVATAR_PART::HAIRCOLOR:
        haircolor = item.colorCode;
        break;
    case AVATAR_PART::FACE:
        face = static_cast<std::int32_t>(item.partModelId);
        break;
    case AVATAR_PART::EYECOLOR:
        eyeColor = item.partModelId;
        break;
    // Ignored here, because SetAvatar takes the gender straight from its own array entry.
    case AVATAR_PART::GENDER:
        break;
    }
}

bool PlayerModelData::CostumeReflect(std::uint64_t code)
{
    const auto costume = CostumeTableHelper::GetData(code);
    if (!costume) return false;
    SetBody(useBattleModel && costume->battleModelId != 0 ? costume->battleModelId : costume->modelId,
        costume->modelVariation);
    FacePatternPersonCode = code;
    return true;
}

/// Uses the look of another character as costume.
bool PlayerModelData::RarityCostumeReflect(std::uint64_t code)
{
    const auto worn = CharacterTableHelper::GetCharacterData(code, static_cast<std::uint32_t>(gender));
    // Looks marked ungetable are refused unless the character was read from field data.
    if (!worn || !worn->personData || (worn->ungetable && !isFieldAvator)) return false;
    const PersonTableData& person = *worn->personData;
    const bool isBattle = useBattleModel && worn->defaultBattleBodyModel != 0;
    // The worn person decides the branch, not the wearer. An avatar that takes a hero's look gets
    // a fullBody and is handled as a hero from then on.
    if (person.defaultAllModel != 0) {
        fullBody = isBattle ? worn->defaultBattleBodyModel : person.defaultAllModel;
    } else {
        body = isBattle ? worn->defaultBattleBodyModel : person.defaultBodyModel;
        bodyvariation = isBattle ? worn->battleBodyModelVariation : person.bodyModelVariation;
    }
    FacePatternPersonCode = person.code;
    if (person.fixedFace > 0) face = person.fixedFace;
    motionType = person.motionType;
    modelScale = person.modelScale;
    return true;
}

// Hair and face are copied without Force, since a negative number there means none and has to
// survive. When caps may show, the mesh number is added in hundreds: hairstyle 12 with hairMesh 2
// becomes 212. Unless the row sets the hair, a second call adds this again; Fill starts from a
// fresh hairstyle through SetPerson.
void PlayerModelData::StyleFixReflect()
{
    const auto style = StyleFixTableHelper::GetStyleFixData(personCode, GetBody());
    if (!style) return;
    if (style->hair != 0) hairstyle = style->hair;
    if (style->face != 0) face = style->face;
    Force(weaponRight, style->rightModelID);
    Force(weaponLeft, style->leftModelID);
    Force(cap, style->capModelID);
    Force(commonAccessory, style->accessoryModelID);
    // Each hairstyle has further meshes that fit under caps.
    if (hairstyle > 0 && !isInvisibleHeadPartModel)
        hairstyle = TruncateTo<std::int32_t>(hairstyle + style->hairMesh * 100.0);
}

void PlayerModelData::SetHideWeapons(bool left, bool right)
{
    if (left) weaponLeft = 0;
    if (right) weaponRight = 0;
}

PlayerModelData::Codes PlayerModelData::GetCostumeCodes(
    std::string_view costumeType, std::uint64_t baseCharacterCode, std::uint64_t costumeCode)
{
    if (costumeType == NoneCostumeType) return {costumeCode};
    const auto codes = CostumeTypeTableHelper::GetCostumeCodes(costumeType, baseCharacterCode);
    // A type without costumes yields one empty code instead of an empty list, so the conditions
    // are still tested once and the character can pass by Always or CharacterHave.
    return codes.empty() ? Codes{EmptyCostumeCode} : Codes(codes.begin(), codes.end());
}

bool PlayerModelData::IsSatisfyConditions(
    std::uint64_t costumeCode, std::uint64_t baseCharacterCode, eCreationConditions conditions)
{
    using enum eCreationConditions;
    // Tested before the connection, so Never holds offline too.
    if (conditions == Never) return false;
    const auto& network = NetworkManager::GetInstance();
    if (!network || !network->IsConnect()) return true;
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const bool needsCharacter = conditions == CharacterHave || conditions == CharacterHaveAndInTheBag;
    const bool needsCostume = conditions == InTheBag || conditions == CharacterHaveAndInTheBag;
    // A need that does not apply counts as met: InTheBag asks just for the costume, and Always
    // passes without asking the inventory.
    return (!needsCharacter || inventory.HasCharacterByBaseCode(baseCharacterCode)) &&
           (!needsCostume || inventory.HasItem(costumeCode));
}

std::uint32_t PlayerModelData::ModelType() const
{
    if (IsFullBodyModel()) return BuildModelData::ConvModelCodeToModelType(fullBody);
    // Gender 1 and species 2 give 1 + 20 - 10 = 11. The sum is unsigned, so species has to be at
    // least 1: gender 1 with species 0 would wrap to 4294967287.
    return static_cast<std::uint32_t>(gender) + static_cast<std::uint32_t>(species) * 10 - 10;
}

std::uint32_t PlayerModelData::ModelCategory() const { return BuildModelData::ConvModelCodeToModelCategory(fullBody); }

// An avatar's variation is in bodyvariation; this one is decoded from a hero's fullBody.
std::uint32_t PlayerModelData::Variation() const { return BuildModelData::ConvModelCodeToModelVariation(fullBody); }

} // namespace yondel
