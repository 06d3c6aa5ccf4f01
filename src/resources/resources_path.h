/*
 * Turns numeric ids and short names into asset path strings, without touching the disk or keeping
 * any state, so calls can come in any order. Most builders either place their numbers straight
 * into a pattern or first cut a packed decimal id into digit groups by division and remainder.
 * Narrow builders for avatars, allies, caps or faces fill in fixed values and hand over to a few
 * general ones, so a change in a general pattern moves many kinds of content at once. For motions
 * and actions, the hundreds of the model type choose the pattern. Nothing here checks that a file
 * exists; a wrong number simply yields a path that matches no file.
 */
#pragma once
#include "core/common.h"
#include "core/motion_id.h"
#include "engine/text.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace yondel {

/// The kind of a model: its type rounded down to hundreds.
enum class MODEL_KIND : std::int32_t { AVATAR = 0, ALLY = 100, MOB = 200, YONDEL = 300, NPC = 400, PARTS_MOB = 700 };

/// Builds the paths of content files from the numbers that identify models, motions, sounds, effects and pictures.
/// Paths are relative to the content's root, except for the few that begin with it. They must match the names of the
/// published files exactly.
class ResourcesPath {
    using uint = std::uint32_t;
    using ulong = std::uint64_t;

public:
    // Ends with a slash, so a relative path can be appended directly. Builders that put it in
    // front return full names, the form that LoadBlockArtData and LoadCutsceneData of the
    // resources manager expect; adding the root to those again would break them.
    static constexpr std::string_view Path = "Assets/ExternalResources/";
    /// Character actions in dramas and previews.
    static constexpr std::string_view CommonDramaActionPath = "Action/ACT_CHARA_PREVIEW_DRAMA";

    // Integer division drops the last two digits: 123 / 100 * 100 is 100, and 57 gives 0.
    static uint ModelTypeToUintKind(uint modelType) { return modelType / 100 * 100; }
    // The cast also accepts hundreds that have no enumerator, such as 500 for type 512. Code that
    // switches on the result has to cope with such a value.
    static MODEL_KIND ModelTypeToKind(uint modelType) { return MODEL_KIND(ModelTypeToUintKind(modelType)); }
    /// Avatars and allies are assembled from a base model and parts.
    static bool IsUseBaseModelType(uint modelType) { return modelType < 200; }
    /// Whether the weapon is a part of its character's model, not a separate item.
    static bool IsPartWeapon(uint id) { return id < 1'000'000; }

    // Paths of base models and their parts.
    static std::string PlayerBaseModelPath(uint modelType, uint modelCategory)
    {
        // The type appears twice, as its kind in the first folder and in full after it. Type 101
        // with category 7 gives Chara/100/101/0007/prefab/CP_101_0007.prefab. The d formats pad
        // with zeros to a minimum width, so a longer number keeps all its digits and widens the
        // name.
        return Format("Chara/{0:d3}/{1:d3}/{2:d4}/prefab/CP_{1:d3}_{2:d4}.prefab", ModelTypeToUintKind(modelType),
            modelType, modelCategory);
    }
    // Avatars have no category of their own here; 0 puts their base model in the folder 0000.
    static std::string AvatarBaseModelPath(uint modelType) { return PlayerBaseModelPath(modelType, 0); }
    static std::string AllyBaseModelPath(uint modelType, uint modelCategory)
    {
        // Allies keep their category, which is the only difference from the avatar path.
        return PlayerBaseModelPath(modelType, modelCategory);
    }
    static std::string PlayerModelPartsPath(
        uint modelKind, uint modelType, uint modelCategory, uint partCategory, uint partIndex, uint variation)
    {
        // The part category is both a folder and a piece of the file name. Kind 0, type 1,
        // category 0, part category 10, index 2 and variation 0 give
        // Chara/000/001/0000/10/prefab/CP_001_0000_10_002_00.prefab.
        return Format("Chara/{0:d3}/{1:d3}/{2:d4}/{3:d2}/prefab/CP_{1:d3}_{2:d4}_{3:d2}_{4:d3}_{5:d2}.prefab",
            modelKind, modelType, modelCategory, partCategory, partIndex, variation);
    }
    static std::string PlayerModelPartsPath(
        uint modelType, uint modelCategory, uint partCategory, uint partIndex, uint variation)
    {
        // Derives the kind from the type, so that the two cannot disagree. All parameters are
        // plain numbers and the overloads differ only in their count, so the compiler will not
        // notice swapped or misplaced arguments.
        return PlayerModelPartsPath(
            ModelTypeToUintKind(modelType), modelType, modelCategory, partCategory, partIndex, variation);
    }
    static std::string AllyModelPath(
        uint modelType, uint modelCategory, uint partCategory, uint partIndex, uint variation)
    {
        // This overload takes the part's numbers separately; the one with three parameters unpacks
        // them from a single id.
        return PlayerModelPartsPath(modelType, modelCategory, partCategory, partIndex, variation);
    }
    static std::string AllyModelPath(uint modelType, uint modelCategory, uint id)
    {
        // Despite the name of the callee, this serves allies too: the avatar function only
        // supplies the splitting of the id, and the ally's category is passed through.
        return AvatarModelPartsPath(id, ModelTypeToUintKind(modelType), modelType, modelCategory);
    }
    // The sixth digit from the right is ignored in these ids; in ids of caps, accessories and weapons that are parts of
    // a model, it belongs to the part category.
    static std::string AvatarModelPartsPath(uint id, uint modelKind, uint modelType, uint modelCategory)
    {
        // Id 1234567 splits into part category 1, index 345 and variation 67; the 2 is dropped, so
        // 1034567 leads to the same file.
        return PlayerModelPartsPath(modelKind, modelType, modelCategory, id / 1'000'000, id / 100 % 1000, id % 100);
    }
    static std::string AvatarModelPartsPath(uint id, uint modelType)
    {
        // Reached with two arguments. The category is fixed at 0, as in the avatar's base model
        // path, so parts and base model share the folder 0000.
        return AvatarModelPartsPath(id, ModelTypeToUintKind(modelType), modelType, 0);
    }
    static std::string PartWeaponPath(uint id, uint modelType, uint modelCategory)
    {
        // Dividing by 100'000 keeps the sixth digit: id 912345 becomes part category 9, index 123
        // and variation 45. Ids that satisfy IsPartWeapon have at most six digits, so their part
        // category is a single digit from 0 to 9.
        return PlayerModelPartsPath(modelType, modelCategory, id / 100'000, id / 100 % 1000, id % 100);
    }
    static std::string PlayerCapPath(int id, uint modelType, uint modelCategory)
    {
        // Caps use the same digit layout as weapons that are model parts. The id must not be
        // negative, because the cast would wrap it to a huge number and scramble the digit groups.
        return PartWeaponPath(static_cast<uint>(id), modelType, modelCategory);
    }
    static std::string PlayerAccessoryPath(int id, uint modelType, uint modelCategory)
    {
        // Accessories are told apart from caps only by the part category inside the id, not by
        // anything added here.
        return PartWeaponPath(static_cast<uint>(id), modelType, modelCategory);
    }
    static std::string CapPath(int id, uint modelType) { return PlayerCapPath(id, modelType, 0); }
    static std::string AccessoryPath(int id, uint modelType) { return PlayerAccessoryPath(id, modelType, 0); }
    static std::string PlayerFacePath(int faceType, uint modelType, uint modelCategory)
    {
        // Faces have no packed id: the part category is fixed at 10, the face type serves as the
        // part index, and the variation is 0. Face 3 of type 1 ends in
        // CP_001_0000_10_003_00.prefab.
        return PlayerModelPartsPath(modelType, modelCategory, 10, static_cast<uint>(faceType), 0);
    }
    static std::string FacePath(int faceType, uint modelType) { return PlayerFacePath(faceType, modelType, 0); }
    static std::string PlayerHairstylePath(int hairstyleType, uint modelType, uint modelCategory)
    {
        // Same scheme as faces, with part category 11.
        return PlayerModelPartsPath(modelType, modelCategory, 11, static_cast<uint>(hairstyleType), 0);
    }
    static std::string HairstylePath(int hairstyleType, uint modelType)
    {
        return PlayerHairstylePath(hairstyleType, modelType, 0);
    }
    static std::string PlayerEyeColorPath(uint eyeColorType, int faceType, uint modelType, uint modelCategory)
    {
        // The literal 10 is the part category of faces, so the textures lie beside the face
        // prefabs and both must change together. The face comes before the eye color in the name,
        // the reverse of the parameters: color 2 on face 1 of type 1 gives
        // CT_001_0000_10_001_02_eye.tga.
        return Format("Chara/{0:d3}/{1:d3}/{2:d4}/10/tex/CT_{1:d3}_{2:d4}_10_{3:d3}_{4:d2}_eye.tga",
            ModelTypeToUintKind(modelType), modelType, modelCategory, static_cast<uint>(faceType), eyeColorType);
    }
    /// All faces use the eye textures of face 1.
    static std::string EyeColorPath(uint eyeColorType, int, uint modelType)
    {
        // The unnamed parameter lets callers pass the actual face type, although it has no effect
        // on the path.
        return PlayerEyeColorPath(eyeColorType, 1, modelType, 0);
    }
    static std::string BlankPlayerPath() { return "Chara/shadow/100/prefab/KP_100.prefab"; }

    // Paths of the models of monsters, NPCs and yondels.
    static std::string AllInOneModelPath(uint modelType, uint modelCategory, uint variation)
    {
        // The folder uses only the kind, while the full type appears in the file name. Type 201,
        // category 5 and variation 2 give Chara/200/0005/prefab/CP_201_0005_02.prefab, so types
        // 200 and 201 of the same category share a folder.
        return Format("Chara/{0:d3}/{2:d4}/prefab/CP_{1:d3}_{2:d4}_{3:d2}.prefab", ModelTypeToUintKind(modelType),
            modelType, modelCategory, variation);
    }
    static std::string PartMobModelPath(uint modelType, uint modelCategory, uint variation, uint partIndex)
    {
        // Part 0 is the main model: its pattern has no place for the part or the variation, so
        // both are left out. The part index is passed before the variation, unlike in the
        // parameter list. Type 700, category 12, variation 1 and part 3 give
        // Chara/700/0012/03/prefab/CP_700_0012_03_01.prefab.
        return Format(partIndex == 0 ? "Chara/{0:d3}/{1:d4}/prefab/CP_{0:d3}_{1:d4}.prefab"
                                     : "Chara/{0:d3}/{1:d4}/{2:d2}/prefab/CP_{0:d3}_{1:d4}_{2:d2}_{3:d2}.prefab",
            modelType, modelCategory, partIndex, variation);
    }
    static std::string YondelModelPath(uint modelType, uint modelCategory, uint modelId, uint variation)
    {
        // Here the first folder is the full type, not the kind. Type 300, category 2, model 15 and
        // variation 1 give Chara/300/02/015/prefab/CP_300_02_015_01.prefab.
        return Format("Chara/{0:d3}/{1:d2}/{2:d3}/prefab/CP_{0:d3}_{1:d2}_{2:d3}_{3:d2}.prefab", modelType,
            modelCategory, modelId, variation);
    }
    static std::string YondelFacilityModelPath(uint modelType, uint modelCategory, uint modelId, uint variation)
    {
        return YondelModelPath(modelType, modelCategory, modelId, variation);
    }
    static std::string GetYondelCoverMaterialPath(
        uint modelType, uint modelCategory, uint modelId, uint variation, std::string_view suffix)
    {
        // The suffix follows the variation without a separator, so it must bring its own if the
        // file name has one; an empty suffix adds nothing.
        return Format("Chara/{0:d3}/{1:d2}/{2:d3}/model/Materials/CH_{0:d3}_{1:d2}_{2:d3}_{3:d2}{4}.mat", modelType,
            modelCategory, modelId, variation, suffix);
    }
    static std::string YondelFacilityAnimationFolderPath(uint modelType, uint modelCategory, uint baseModelId)
    {
        // Starts with the content's root and ends with a slash, so a file name can be appended as
        // it is. The folder is the one that YondelMotionPath uses below the root.
        return Format("{0}Chara/{1:d3}/{2:d2}/{3:d3}/anim/", Path, modelType, modelCategory, baseModelId);
    }
    static std::string LocationWallModelPath(uint id)
    {
        // Id 123456789 splits into 123, 4567 and 89, with no digit left out:
        // Chara/123/4567/prefab/CP_123_4567_89.prefab.
        return Format(
            "Chara/{0:d3}/{1:d4}/prefab/CP_{0:d3}_{1:d4}_{2:d2}.prefab", id / 1'000'000, id / 100 % 10'000, id % 100);
    }
    static std::string WeaponPath(uint id)
    {
        // For separate weapons, whose ids start at 1'000'000. Id 1234567 gives
        // Item/01/prefab/CP_01_2345_67.prefab; a smaller id would land in the folder 00.
        return Format("Item/{0:d2}/prefab/CP_{0:d2}_{1:d4}_{2:d2}.prefab", id / 1'000'000, id / 100 % 10'000, id % 100);
    }

    // Paths of motions.
    static std::string PlayerMotionPath(
        uint modelKind, uint modelType, uint modelCategory, uint motionType, uint motionID)
    {
        // Motion type and motion id are joined without a separator: type 4 and id 12 become 04012.
        // The id must stay below 1000, or the five-digit block grows and no longer splits clearly
        // into its two numbers.
        return Format("Chara/{0:d3}/{1:d3}/{2:d4}/anim/CA_{1:d3}_{2:d4}_{3:d2}{4:d3}.anim", modelKind, modelType,
            modelCategory, motionType, motionID);
    }
    static std::string PlayerMotionPath(uint modelType, uint modelCategory, uint motionType, uint motionID)
    {
        return PlayerMotionPath(ModelTypeToUintKind(modelType), modelType, modelCategory, motionType, motionID);
    }
    static std::string AllyMotionPath(uint modelType, uint modelCategory, uint motionType, uint motionID)
    {
        return PlayerMotionPath(modelType, modelCategory, motionType, motionID);
    }
    /// Avatars have their motion type in place of the model category.
    static std::string AvatarMotionPath(uint modelType, uint motionType, uint motionID)
    {
        // The motion type fills the four-digit category, and the two digits meant for it become
        // 00. Model type 1, motion type 5 and id 12 give
        // Chara/000/001/0005/anim/CA_001_0005_00012.anim.
        return PlayerMotionPath(modelType, motionType, 0, motionID);
    }
    static std::string AllInOneMotionPath(uint modelType, uint modelCategory, uint motionID, uint motionType)
    {
        // Takes the motion id before the motion type, the reverse of PlayerMotionPath. As with the
        // models of these kinds, the folder shows only the kind: type 201, category 5, id 12 and
        // motion type 0 give Chara/200/0005/anim/CA_201_0005_00012.anim.
        return Format("Chara/{0:d3}/{2:d4}/anim/CA_{1:d3}_{2:d4}_{3:d2}{4:d3}.anim", ModelTypeToUintKind(modelType),
            modelType, modelCategory, motionType, motionID);
    }
    static std::string YondelMotionPath(uint modelType, uint modelCategory, uint baseModelId, uint motionID)
    {
        // The motion id fills all five digits, since there is no motion type. No variation enters
        // the path, so variations with the same base model share their motions.
        return Format("Chara/{0:d3}/{1:d2}/{2:d3}/anim/CA_{0:d3}_{1:d2}_{2:d3}_{3:d5}.anim", modelType, modelCategory,
            baseModelId, motionID);
    }
    static std::string YondelFacilityMotionPath(uint modelType, uint modelCategory, uint baseModelId, uint motionID)
    {
        return YondelMotionPath(modelType, modelCategory, baseModelId, motionID);
    }
    static std::string PartMobMotionPath(uint modelType, uint modelCategory, uint motionID)
    {
        return Format("Chara/{0:d3}/{1:d4}/anim/CA_{0:d3}_{1:d4}_{2:d5}.anim", modelType, modelCategory, motionID);
    }
    /// The path depends on the kind of model; empty for a kind without motions.
    static std::string GetMotionPath(
        uint motionId, uint modelType, uint modelCategory = 0, uint motionType = 0, uint baseModelId = 0)
    {
        // There is no default case: a type such as 512, whose kind 500 has no enumerator, drops
        // out of the switch to the empty result. A new kind needs a case here and in
        // GetActionPath.
        switch (ModelTypeToKind(modelType)) {
        case MODEL_KIND::AVATAR:
            return AvatarMotionPath(modelType, modelCategory, motionId);
        case MODEL_KIND::ALLY:
            return AllyMotionPath(modelType, modelCategory, motionType, motionId);
        case MODEL_KIND::MOB:
        case MODEL_KIND::NPC:
            return AllInOneMotionPath(modelType, modelCategory, motionId, motionType);
        case MODEL_KIND::YONDEL:
            return YondelMotionPath(modelType, modelCategory, baseModelId, motionId);
        case MODEL_KIND::PARTS_MOB:
            return PartMobMotionPath(modelType, modelCategory, motionId);
        }
        return {};
    }
    /// `model` is a BuildModelData or a player's model data.
    template <class Data> static std::string GetMotionPath(const Data& model, MOTION_ID motionId)
    {
        const auto id = static_cast<uint>(motionId);
        // Tests which spelling of the member names the type has; the other branch is discarded at
        // compile time, so a type needs only one set. Neither branch passes a base model id, which
        // only the yondel path uses.
        if constexpr (requires { model.modelType; })
            return GetMotionPath(id, model.modelType, model.modelCategory, model.motionType);
        else
            return GetMotionPath(id, model.ModelType, model.ModelCategory, model.MotionType);
    }

    // Paths of action files, without the extension.
    static std::string YondelFacilityActionPath(uint modelType, uint modelCategory, uint modelId)
    {
        // Category and model id run together: type 300, category 3 and id 15 end in ACT_300_03015.
        return Format("Action/{0:d3}/{1:d2}/ACT_{0:d3}_{1:d2}{2:d3}", modelType, modelCategory, modelId);
    }
    /// The path depends on the kind of model; empty for a kind without actions.
    static std::string GetActionPath(uint modelType, uint modelCategory = 0, uint motionType = 0, uint variation = 0,
        uint partsIndex = 0, uint baseModelId = 0)
    {
        const uint kind = ModelTypeToUintKind(modelType);
        switch (MODEL_KIND(kind)) {
        case MODEL_KIND::AVATAR:
            // Ends in three fixed zeros after the motion type: type 1 with motion type 5 gives
            // Action/000/001/ACT_001_05000.
            return Format("Action/{0:d3}/{1:d3}/ACT_{1:d3}_{2:d2}000", kind, modelType, motionType);
        case MODEL_KIND::ALLY:
            // Motion type, category and two fixed zeros form one block: type 101, motion type 5
            // and category 7 end in ACT_101_05000700.
            return Format("Action/{0:d3}/{1:d3}/ACT_{1:d3}_{2:d2}{3:d4}00", kind, modelType, motionType, modelCategory);
        case MODEL_KIND::MOB:
        case MODEL_KIND::NPC:
            // The folder is the full type, whereas the motions of these kinds lie under the kind.
            // Type 201 and category 5 give Action/201/ACT_201_000500.
            return Format("Action/{0:d3}/ACT_{0:d3}_{1:d4}00", modelType, modelCategory);
        case MODEL_KIND::YONDEL: // all variations of category 2 have the same actions
            // The variation is forced to 0 only for type 300 exactly, not for the whole kind. With
            // base model 15 and variation 3, category 2 ends in ACT_300_02150 and category 1 in
            // ACT_300_01153.
            return Format("Action/{0:d3}/{1:d2}/ACT_{0:d3}_{1:d2}{2:d2}{3}", modelType, modelCategory, baseModelId,
                modelType == 300 && modelCategory == 2 ? 0 : variation);
        case MODEL_KIND::PARTS_MOB:
            // The part index takes the last two digits, so each part can have its own actions:
            // category 12 and part 3 of type 700 end in ACT_700_001203.
            return Format("Action/{0:d3}/ACT_{0:d3}_{1:d4}{2:d2}", modelType, modelCategory, partsIndex);
        }
        return {};
    }
    /// `model` is a BuildModelData, or the model data of a player, a yondel or a yondel's part.
    template <class Data>
        requires std::is_class_v<Data>
    static std::string GetActionPath(const Data& model)
    {
        // The order of the tests matters. A type with BaseModelType also has BaseModelId, and one
        // with BaseModelId also has ModelType, so the more specific test must come first. The
        // constraint to class types keeps a call with a single plain number, such as an int, on
        // the numeric overload instead of this template.
        if constexpr (requires { model.BaseModelType; })
            return GetActionPath(
                model.BaseModelType, model.BaseModelCategory, 0, model.BaseVariation, 0, model.BaseModelId);
        else if constexpr (requires { model.BaseModelId; })
            return GetActionPath(model.ModelType, model.ModelCategory, 0, model.Variation, 0, model.BaseModelId);
        else if constexpr (requires { model.ModelType; })
            return GetActionPath(model.ModelType, model.ModelCategory, model.MotionType, model.Variation);
        else if constexpr (requires { model.partIndex; })
            return GetActionPath(
                model.modelType, model.modelCategory, model.motionType, model.variation, model.partIndex);
        else
            return GetActionPath(model.modelType, model.modelCategory);
    }

    // For tools that search an author's folders.
    static std::string PlayerMotionFolderPathFromEditor(uint modelType, uint modelCategory)
    {
        return Format("Assets/ExternalResources/Chara/{0:d3}/{1:d3}/{2:d4}/anim/", ModelTypeToUintKind(modelType),
            modelType, modelCategory);
    }
    static std::string AvaterMotionFolderPathFromEditor(uint modelType)
    {
        return PlayerMotionFolderPathFromEditor(modelType, 0);
    }
    static std::string PlayerFindMotionFormatFromEditor(uint modelType, uint motionType)
    {
        return Format("CA_{0:d3}_0000_{1:d2}???.anim", modelType, motionType);
    }
    static std::string AvaterFindMotionFormatFromEditor(uint modelType, uint motionType)
    {
        return PlayerFindMotionFormatFromEditor(modelType, motionType);
    }

    // Paths of sounds.
    static std::string GetBGMResourcePath(int id) { return Format("Sound/Bgm/{0:d4}/{0:d4}.prefab", id); }
    static std::string GetSEResourcePath(int id)
    {
        // The last digit of the id does not reach the path: 123450 to 123459 all give
        // Sound/Se/12/sep12345.prefab.
        return Format("Sound/Se/{0:d2}/sep{1:d5}.prefab", id / 10'000, id / 10);
    }
    static std::string GetVoiceResourcePath(int id)
    {
        // Drops the last digit as well: 123456789 gives
        // Sound/Voice/12345/12345678/vop_12345678.prefab.
        return Format("Sound/Voice/{0:d5}/{1:d8}/vop_{1:d8}.prefab", id / 10'000, id / 10);
    }
    static std::string GetMixerPath(int id) { return Format("Mixer{0:d2}", id); }
    // Has no extension, unlike the other sound paths. LoadMixer hands it to GetLoadData rather
    // than to the loader for prefabs.
    static std::string GetMixerResourcePath(int id) { return "Sound/Mixer/" + GetMixerPath(id); }

    // Paths of effects.
    static std::string GetEffectKindPath(int id)
    {
        // This range must be tested first, because its ids are also above the limit in the next
        // line. Both ends belong to it; 1'000'000'000 falls under TzemvoFX again.
        if (id >= 990'000'000 && id <= 999'999'999) return "ControllerFX";
        return id < 310'000'000 ? "Glimra" : "TzemvoFX";
    }
    static std::string GetEffectPath(int id)
    {
        // Id 123456789 splits into 12, 3456, 78 and 9:
        // Fx/Glimra/12/3456/prefab/EP_12_3456_78_9.prefab.
        return Format("Fx/{0}/{1:d2}/{2:d4}/prefab/EP_{1:d2}_{2:d4}_{3:d2}_{4}.prefab", GetEffectKindPath(id),
            id / 10'000'000, id % 10'000'000 / 1000, id % 1000 / 10, id % 10);
    }
    static std::string GetEquipmentEffectAssetPath(int id)
    {
        // Splits the id like GetEffectPath, but also cuts the first group to two digits, so ids
        // that differ only above the ninth digit share a name. The path has no extension.
        return Format("chara/player/itemfx/EP_{0:d2}_{1:d4}_{2:d2}_{3}", id / 10'000'000 % 100, id / 1000 % 10'000,
            id / 10 % 100, id % 10);
    }
    static std::string GetEffectAnimName(int id)
    {
        // A different split from the effect paths: 1234567 becomes EA_12_345_67.
        return Format("EA_{0:d2}_{1:d3}_{2:d2}", id / 100'000, id % 100'000 / 100, id % 100);
    }
    static std::string GetConditionMaterialPath(std::string_view filename)
    {
        // The name is used for the folder and again inside the file name, followed by a fixed 01.
        return Format("Condition/{0}/CH_Condition_{0}01.mat", filename);
    }

    // Paths of scenes, maps and way points.
    static std::string GetEventSceneFilePath(ulong eventCode)
    {
        // Groups a thousand codes per folder and repeats the whole code, unpadded, as the last
        // part: 1234567 gives EventScene/001234/1234567.
        return Format("EventScene/{0:d6}/{1}", eventCode / 1000, eventCode);
    }
    static std::string GetCutsceneFilePath(int chapter, int race)
    {
        // A full name with the root, as LoadCutsceneData needs: chapter 12 and race 1 end in
        // Cutscene/0000012/01.prefab.
        return Format("{0}Cutscene/{1:d7}/{2:d2}.prefab", Path, chapter, race);
    }
    static std::string GetCameraAnimPath(std::string_view clipName) { return Format("Camera/{0}.anim", clipName); }
    static std::string GetNavMeshPath(uint id) { return Format("NavMesh/{0}.asset", id); }
    static std::string GetAreaMapPath(std::string_view regionMapName)
    {
        return Format("UI/Parts_Field/Prefab/UIAreaMap/UIAreaMap_{0}.prefab", regionMapName);
    }
    static std::string GetEventMapPath(uint eventCode)
    {
        return Format("UI/Parts_Field/Prefab/UIEventMap/UIEventMap_{0}.prefab", eventCode);
    }
    static std::string GetMapYondelIconPath(uint modelId, uint variation)
    {
        // Both numbers are padded because nothing separates them: model 15 and variation 1 become
        // 01501.
        return Format("UI/Minimap/Prefab/YondelIcon_{0:d3}{1:d2}.prefab", modelId, variation);
    }
    static std::string GetMinimapTexPath(uint minimapId) { return Format("UI/Minimap/Texture/{0:d7}.png", minimapId); }
    static std::string ShaderListPath() { return Format("{0}Common/prefab/ShaderList", Path); }
    static std::string FieldDataPath() { return Format("{0}world/field", Path); }

    // Paths of pictures and parts of the user interface.
    static std::string GetIconTexPath(uint type, ulong code)
    {
        // The type names the folder and also starts the file name, so the same code can exist
        // under several types: type 3 and code 1200 give UI/Icon_Texture/3/3_1200.png.
        return Format("UI/Icon_Texture/{0}/{0}_{1}.png", type, code);
    }
    static std::string GetPictureDescriptionPath(int id) { return Format("UI/Description/Texture/{0:d8}.png", id); }
    static std::string GetPrefabDescriptionName(int id) { return Format("UIDramaDescription_{0:d2}", id); }
    static std::string GetPrefabDescriptionPath(int id)
    {
        // Takes the name from GetPrefabDescriptionName, so the file and the name used elsewhere
        // stay equal.
        return Format("UI/Description/Prefab/{0}.prefab", GetPrefabDescriptionName(id));
    }
    static std::string GetYondelFacilityDescriptionBundlePath(ulong id)
    {
        return Format("UI/Description/Prefab/YondelFacility/{0}/UIYondelFacilityDescriptionBundle_{0}.asset", id);
    }
    static std::string GetCommonDescriptionBundlePath(std::string_view path)
    {
        // The argument may contain subfolders but no extension, since .asset is added here.
        return Format("UI/Description/Prefab/{0}.asset", path);
    }
    static std::string GetTitleImagePrefabPath(std::string_view seasonName)
    {
        return Format("UI/Parts_Title/Prefab/TitleImage_{0}.prefab", seasonName);
    }
    static std::string GetLoadingImagePath(int id) { return Format("UI/Parts_Load/Texture/img{0:d3}.png", id); }
    static std::string GetLoadingImagePath(std::string_view seasonName)
    {
        return Format("UI/Parts_Load/Texture/YondelLoading{0}.png", seasonName);
    }
    static std::string GetBannerPrefabPath(ulong bannerId)
    {
        // The parameter is unsigned while the manager passes a signed 64-bit id, so a negative id
        // would become a huge number.
        return Format("UI/Banner/Prefab/Banner_{0:d5}.prefab", bannerId);
    }
    static std::string GetEventMapBannerPrefabPath(ulong bannerId)
    {
        return Format("UI/Banner/Prefab/EventMapBanner_{0:d5}.prefab", bannerId);
    }
    static std::string GetGpsBannerPrefabPath(ulong bannerId)
    {
        return Format("UI/Banner/Prefab/GpsBanner_{0:d5}.prefab", bannerId);
    }
    static std::string GetColosseumMapBannerPrefabPath(uint bannerId)
    {
        return Format("UI/Banner/Prefab/ColosseumMapBanner_{0:d3}.prefab", bannerId);
    }
    static std::string GetColosseumMapInfoPrefabPath(uint prefabId)
    {
        return Format("UI/Parts_Colosseum/Prefab/ColosseumMap_{0:d3}.prefab", prefabId);
    }
    static std::string GetWorldChallengeBgPrefabPath(uint prefabId)
    {
        return Format("UI/Parts_WorldChallenge/Prefab/WorldChallenge_{0:d5}.prefab", prefabId);
    }
    static std::string GetEventInfoTitlePrefabPath(uint prefabId)
    {
        return Format("UI/Parts_EventInfo/Prefab/EventInfoTitle_{0:d5}.prefab", prefabId);
    }
    static std::string GetEventInfoPagePrefabPath(uint prefabId)
    {
        return Format("UI/Parts_EventInfo/Prefab/EventInfoPage_{0:d5}.prefab", prefabId);
    }
    static std::string GetGpsInfoPrefabPath(ulong prefabId)
    {
        return Format("UI/Parts_Gps/Prefab/GpsDetailInfo_{0:d5}.prefab", prefabId);
    }
    static std::string GetGpsMapPrefabPath(ulong prefabId)
    {
        return Format("UI/Parts_Gps/Prefab/GpsMap_{0:d5}.prefab", prefabId);
    }
    static std::string GetEventBonusPrefabPath(ulong eventId)
    {
        return Format("UI/EventBonus/Prefab/EventBonus_{0:d8}.prefab", eventId);
    }
    static std::string GetRaidPartsPrefabPath(uint raidType)
    {
        return Format("UI/Parts_Raid/Prefab/RaidParts_{0:d3}.prefab", raidType);
    }
    static std::string GetRaidWeeklyCellPrefabPath(uint monsterType)
    {
        return Format("UI/Parts_Raid/Prefab/RaidWeekly_{0}.prefab", monsterType);
    }
    static std::string GetLocalizedFeedPath(std::string_view fileName) { return Localized("Feed", fileName); }
    static std::string GetColosseumClassTexturePath(std::string_view fileName)
    {
        return Localized("ColosseumClass", fileName);
    }
    static std::string GetDungeonTitleTexturePath(std::string_view fileName) { return Localized("Dungeon", fileName); }
    static std::string GetTowerTitleTexturePath(std::string_view fileName) { return Localized("Tower", fileName); }
    // Shares its folder with the tower titles, so a title and a background can only be told apart
    // by their file names.
    static std::string GetTowerBackgroundTexturePath(std::string_view fileName) { return Localized("Tower", fileName); }
    static std::string GetBrackenwardGalleryTexturePath(uint id)
    {
        return Format("UI/Brackenward/Texture/{0}.png", id);
    }
    static std::string GetBrackenwardGalleryBundlePath() { return "UI/Brackenward/BrackenwardGalleryData.asset"; }

private:
    static std::string Localized(std::string_view folder, std::string_view fileName)
    {
        // The path does not depend on the language. The file name comes without its extension,
        // which is added here.
        return Format("UI/_localize/{0}/{1}.png", folder, fileName);
    }
};

} // namespace yondel
