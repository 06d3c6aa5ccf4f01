/*
 * Works out which files a model or a set of motions needs and has ResourceStore load them ahead of
 * use. For avatars and allies this takes two rounds: the base model's template is loaded,
 * BaseModelParts::Of reads flags and sockets from it, and these decide which further paths are
 * listed. For the other kinds and for motions the ids alone give the paths. The rules for the
 * lists are in ResourcesPathHelper, while ResourcesLoadHelper decides what is awaited and in which
 * order.
 */
#include "resources/resources_load_helper.h"

#include "engine/json.h"
#include "engine/numbers.h"
#include "engine/object_template.h"
#include "masterdata/helpers/person_table_helper.h"
#include "resources/resource_store.h"

namespace yondel {
namespace {

using uint = std::uint32_t;
using Paths = ResourcesPathHelper::Paths;

// Goes through the tree depth first and adds what it finds to `parts`. Sockets are collected in a
// set, so a number found twice counts once. The two flags are overwritten, so the setting that is
// read last wins.
void Read(const Json& object, const ObjectTemplate& file, BaseModelParts& parts)
{
    for (const Json& component : object["components"].Items()) {
        if (component["type"].Text() != "CharacterBaseModelSetting") continue;
        parts.useFaceModelForHero = component["useFaceModelForHero"].Bool();
        parts.useHairModelForHero = component["useHairModelForHero"].Bool();
    }
    const std::string name = object["name"].Text(object["id"].Text());
    // "S03" gives socket 3. "S1" is too short, and "Spine" has no number after the S, so neither
    // adds a socket.
    if (name.size() >= 3 && name[0] == 'S') {
        if (const auto socket = Parse<uint>(std::string_view(name).substr(1))) parts.sockets.insert(*socket);
    }
    // The used template replaces `file` in the nested call, because its own references must be
    // looked up among its own `others`. A template that can't be found adds nothing.
    if (const Json* use = object.Find("use")) {
        if (const auto used = AssetAs<const ObjectTemplate>(LoadAsset(use->Text(), file.others)))
            Read(used->Tree(), *used, parts);
    }
    for (const Json& child : object["children"].Items()) Read(child, file, parts);
}

// Keeps the order of the ids and doesn't merge duplicates: twelve equal ids give twelve equal
// paths.
template <class PathOf> Paths EachMotion(const ResourcesPathHelper::Motions& motionIds, PathOf pathOf)
{
    Paths paths;
    for (const MOTION_ID id : motionIds) paths.push_back(pathOf(static_cast<uint>(id)));
    return paths;
}

void Append(Paths& paths, Paths more)
{
    paths.insert(paths.end(), std::move_iterator(more.begin()), std::move_iterator(more.end()));
}

} // namespace

BaseModelParts BaseModelParts::Of(const ObjectTemplate& baseModel)
{
    BaseModelParts parts;
    Read(baseModel.Tree(), baseModel, parts);
    return parts;
}

Paths ResourcesPathHelper::GetAvatarModelRequirePaths(uint modelType, uint modelCategory, uint body, int face,
    std::optional<uint> eyeColor, int hairstyle, int cap, int accessory, const Weapons& weapons,
    const BaseModelParts& settings)
{
    using P = ResourcesPath;
    // Base model, body and face are listed unconditionally, as is the hairstyle below. For cap and
    // accessory, 0 means that the avatar has none.
    Paths paths{
        P::AvatarBaseModelPath(modelType), P::AvatarModelPartsPath(body, modelType), P::FacePath(face, modelType)};
    if (eyeColor) paths.push_back(P::EyeColorPath(*eyeColor, face, modelType));
    paths.push_back(P::HairstylePath(hairstyle, modelType));
    if (cap != 0) paths.push_back(P::CapPath(cap, modelType));
    if (accessory != 0) paths.push_back(P::AccessoryPath(accessory, modelType));
    Append(paths, GetWeaponRequirePaths(weapons, modelType, modelCategory, settings));
    return paths;
}

Paths ResourcesPathHelper::GetAllyModelRequirePaths(uint modelType, uint modelCategory, uint variation, uint faceIndex,
    uint hairIndex, uint cap, uint accessory, Row<PartCategoryDisplaySettingData> partCategoryDisplaySetting,
    const Weapons& weapons, const BaseModelParts& settings, uint bodyVariation)
{
    using enum CHARA_MODEL_PART_CATEGORY;
    constexpr uint hair = 11; // not in CHARA_MODEL_PART_CATEGORY, since it can't be hidden
    Paths paths{ResourcesPath::AllyBaseModelPath(modelType, modelCategory)};
    // `category` is generic because hair is a plain number, while the other categories are enum
    // members.
    const auto add = [&](auto category, uint index, uint partVariation) {
        paths.push_back(
            ResourcesPath::AllyModelPath(modelType, modelCategory, static_cast<uint>(category), index, partVariation));
    };
    const auto isShown = [&](CHARA_MODEL_PART_CATEGORY category) {
        return PersonTableHelper::IsShowPartCategory(partCategoryDisplaySetting, category);
    };
    // The body takes `bodyVariation` as its index and `variation` as its variation: 2 and 4 ask
    // for body 2 in variation 4. Both faces and the hair have variation 0 instead.
    if (isShown(BODY)) add(BODY, bodyVariation, variation);
    // This face needs the base model's flag and the person's display setting. Hair depends on the
    // flag alone, FACE_2 on the display setting alone.
    if (settings.useFaceModelForHero && isShown(FACE_1)) add(FACE_1, faceIndex, 0);
    if (settings.useHairModelForHero) add(hair, hairIndex, 0);
    if (isShown(FACE_2)) add(FACE_2, faceIndex, 0);
    for (const auto additional : {ADDITIONAl_1, ADDITIONAl_2})
        if (isShown(additional)) add(additional, 1, variation);
    // Caps and accessories are addressed by one id without category or variation, hence the
    // shorter overload.
    for (const uint id : {cap, accessory})
        if (id != 0) paths.push_back(ResourcesPath::AllyModelPath(modelType, modelCategory, id));
    Append(paths, GetWeaponRequirePaths(weapons, modelType, modelCategory, settings));
    return paths;
}

// Keeps the order of the weapons. Each id ends in one of three ways: an empty hand is skipped, a
// weapon that is part of the model gets a path that depends on the model, and another weapon is
// listed if its socket exists.
Paths ResourcesPathHelper::GetWeaponRequirePaths(
    const Weapons& weapons, uint modelType, uint modelCategory, const BaseModelParts& settings)
{
    Paths paths;
    for (const uint id : weapons) {
        if (id == 0) continue;
        // This test must come first, since part weapons need no socket: 500102 / 1'000'000 is 0,
        // and the socket test would drop it on a model without a socket 0. For other weapons the
        // millions are the socket number, so 3000100 needs "S03" and 4000100 needs "S04".
        if (ResourcesPath::IsPartWeapon(id))
            paths.push_back(ResourcesPath::PartWeaponPath(id, modelType, modelCategory));
        else if (settings.sockets.contains(id / 1'000'000))
            paths.push_back(ResourcesPath::WeaponPath(id));
    }
    return paths;
}

Paths ResourcesPathHelper::GetPlayerMotionRequirePaths(
    const Motions& motionIds, uint modelType, uint modelCategory, uint motionType)
{
    return EachMotion(
        motionIds, [&](uint id) { return ResourcesPath::PlayerMotionPath(modelType, modelCategory, motionType, id); });
}

Routine ResourcesLoadHelper::Preload(std::vector<std::string> paths)
{
    return ResourceStore::Instance().PreloadMultipleAsyncCoroutine(std::move(paths));
}

Routine ResourcesLoadHelper::PreloadModel(uint modelType, uint modelCategory, uint variation, uint faceIndex,
    uint hairIndex, uint cap, uint accessory, Row<PartCategoryDisplaySettingData> partCategoryDisplaySetting,
    Weapons weapons, uint partIndex, uint bodyVariation)
{
    // Arguments that a kind doesn't use are dropped here: the all-in-one model ignores face, hair,
    // cap, accessory and weapons.
    switch (P::ModelTypeToKind(modelType)) {
    case MODEL_KIND::PARTS_MOB:
        return PreloadPartsMobModel(modelType, modelCategory, variation, partIndex);
    case MODEL_KIND::ALLY:
        return PreloadAllyModel(modelType, modelCategory, variation, faceIndex, hairIndex, cap, accessory,
            partCategoryDisplaySetting, std::move(weapons), bodyVariation);
    default:
        return PreloadAllInOneModel(modelType, modelCategory, variation);
    }
}

Routine ResourcesLoadHelper::PreloadModelMotion(
    const Motions& motionIds, uint modelType, uint modelCategory, uint motionType)
{
    // Monsters made of parts have no motion type in their paths, so `motionType` has no effect on
    // them.
    switch (P::ModelTypeToKind(modelType)) {
    case MODEL_KIND::PARTS_MOB:
        return PreloadPartsMobModelMotion(motionIds, modelType, modelCategory);
    case MODEL_KIND::ALLY:
        return PreloadAllyModelMotion(motionIds, modelType, modelCategory, motionType);
    default:
        return PreloadAllInOneModelMotion(motionIds, modelType, modelCategory, motionType);
    }
}

// Avatars and allies need their base model first, since it defines which parts they have.

Routine ResourcesLoadHelper::PreloadAvatarModel(uint modelType, uint modelCategory, uint body, int face,
    std::optional<uint> eyeColor, int hairstyle, int cap, int accessory, Weapons weapons)
{
    // The parts can't be listed before this load is done, as the sockets come from the template.
    // `weapons` is taken by value because a coroutine can outlive the caller's arguments.
    const auto base = co_await ResourceStore::Instance().LoadResourceAsyncCoroutine<const ObjectTemplate>(
        P::AvatarBaseModelPath(modelType));
    // A missing base model ends the routine quietly, and no parts are requested.
    if (!base) co_return;
    co_await Preload(ResourcesPathHelper::GetAvatarModelRequirePaths(
        modelType, modelCategory, body, face, eyeColor, hairstyle, cap, accessory, weapons, BaseModelParts::Of(*base)));
}

Routine ResourcesLoadHelper::PreloadAllyModel(uint modelType, uint modelCategory, uint variation, uint faceIndex,
    uint hairIndex, uint cap, uint accessory, Row<PartCategoryDisplaySettingData> partCategoryDisplaySetting,
    Weapons weapons, uint bodyVariation)
{
    const auto base = co_await ResourceStore::Instance().LoadResourceAsyncCoroutine<const ObjectTemplate>(
        P::AllyBaseModelPath(modelType, modelCategory));
    if (!base) co_return;
    // The list begins with the base model again, so its path is requested a second time along with
    // the parts.
    co_await Preload(ResourcesPathHelper::GetAllyModelRequirePaths(modelType, modelCategory, variation, faceIndex,
        hairIndex, cap, accessory, partCategoryDisplaySetting, weapons, BaseModelParts::Of(*base), bodyVariation));
}

// This is a plain function and no coroutine: the paths are complete before the routine is made, so
// the references to `motionIds` and the other arguments needn't outlive the call. With a co_await
// in here they would have to. The same goes for the two functions below.
Routine ResourcesLoadHelper::PreloadAllInOneModelMotion(
    const Motions& motionIds, uint modelType, uint modelCategory, uint motionType)
{
    return Preload(EachMotion(
        motionIds, [&](uint id) { return P::AllInOneMotionPath(modelType, modelCategory, id, motionType); }));
}
Routine ResourcesLoadHelper::PreloadPartsMobModelMotion(const Motions& motionIds, uint modelType, uint modelCategory)
{
    return Preload(EachMotion(motionIds, [&](uint id) { return P::PartMobMotionPath(modelType, modelCategory, id); }));
}
Routine ResourcesLoadHelper::PreloadYondelMotion(
    const Motions& motionIds, uint modelType, uint modelCategory, uint modelId)
{
    return Preload(
        EachMotion(motionIds, [&](uint id) { return P::YondelMotionPath(modelType, modelCategory, modelId, id); }));
}

} // namespace yondel
