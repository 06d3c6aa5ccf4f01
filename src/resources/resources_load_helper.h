/*
 * Declares two layers for preloading models and motions. ResourcesPathHelper turns ids into lists
 * of paths without starting a preload, and ResourcesLoadHelper passes such lists to the resource
 * store as routines. BaseModelParts links the two for avatars and allies, whose lists depend on
 * what their base model defines. Callers that know just the model type use PreloadModel and
 * PreloadModelMotion, which pick the function for its kind.
 */
#pragma once
#include "core/common.h"
#include "core/motion_id.h"
#include "engine/routine.h"
#include "masterdata/types.h"
#include "resources/resources_path.h"

#include <optional>
#include <set>

namespace engine {
class ObjectTemplate;
}
namespace masterdata {
struct PartCategoryDisplaySettingData;
}

namespace yondel {

/// The settings in a base model's template that tell which parts belong to the model.
struct BaseModelParts {
    // They stay false if the template has no such setting. The lists for allies depend on them;
    // those for avatars use just the sockets.
    bool useFaceModelForHero = false, useHairModelForHero = false;
    // A weapon's id divided by 1'000'000 must be in this set, unless the weapon is a part of the
    // model.
    std::set<std::uint32_t> sockets; // numbers of the bones "S01", "S02"... to which weapons are attached

    // Also reads the templates that `baseModel` uses, so the result covers sockets defined in
    // those.
    static BaseModelParts Of(const ObjectTemplate& baseModel);
};

/// Lists the files that a model needs, in the order in which it is assembled.
class ResourcesPathHelper {
    using uint = std::uint32_t;

public:
    using Paths = std::vector<std::string>;
    using Weapons = std::vector<uint>; // 0 for an empty hand
    using Motions = std::vector<MOTION_ID>;

    // `settings` must come from the base model of the same `modelType`, or weapons are matched
    // with the wrong sockets. `modelCategory` only affects weapons that are parts of the model.
    // Without `eyeColor` no eye texture is listed.
    static Paths GetAvatarModelRequirePaths(uint modelType, uint modelCategory, uint body, int face,
        std::optional<uint> eyeColor, int hairstyle, int cap, int accessory, const Weapons& weapons,
        const BaseModelParts& settings);
    // `faceIndex` applies to both face categories, and `variation` to the body and the additional
    // parts. A null display setting is allowed and stands for a default choice of visible parts.
    static Paths GetAllyModelRequirePaths(uint modelType, uint modelCategory, uint variation, uint faceIndex,
        uint hairIndex, uint cap, uint accessory, Row<PartCategoryDisplaySettingData> partCategoryDisplaySetting,
        const Weapons& weapons, const BaseModelParts& settings, uint bodyVariation = 1);
    /// Leaves out weapons for which the model has no socket.
    static Paths GetWeaponRequirePaths(
        const Weapons& weapons, uint modelType, uint modelCategory, const BaseModelParts& settings);
    // Gives one path for each id, in the same order, and an empty list for no ids.
    static Paths GetPlayerMotionRequirePaths(
        const Motions& motionIds, uint modelType, uint modelCategory, uint motionType);
    // Allies share the motion files of players, so a change to the player's paths applies to both.
    static Paths GetAllyMotionRequirePath(const Motions& motionIds, uint modelType, uint modelCategory, uint motionType)
    {
        return GetPlayerMotionRequirePaths(motionIds, modelType, modelCategory, motionType);
    }
};

/// Preloads the files of models and motions, so that they can then be created at once. Missing files are skipped.
class ResourcesLoadHelper {
    using uint = std::uint32_t;
    using P = ResourcesPath;

public:
    using Weapons = ResourcesPathHelper::Weapons;
    using Motions = ResourcesPathHelper::Motions;

    /// Chooses the files by the kind of model. `partIndex` only applies to monsters made of parts, `bodyVariation` only
    /// to heroes.
    static Routine PreloadModel(uint modelType, uint modelCategory, uint variation, uint faceIndex, uint hairIndex,
        uint cap, uint accessory, Row<PartCategoryDisplaySettingData> partCategoryDisplaySetting, Weapons weapons,
        uint partIndex = 0, uint bodyVariation = 1);
    // The motions needn't be kept after the call, since their paths are worked out before it
    // returns.
    static Routine PreloadModelMotion(
        const Motions& motionIds, uint modelType, uint modelCategory, uint motionType = 0);

    // PreloadModel doesn't lead here, so avatars must be preloaded with this function. If the base
    // model is missing, the routine finishes without loading parts.
    static Routine PreloadAvatarModel(uint modelType, uint modelCategory, uint body, int face,
        std::optional<uint> eyeColor, int hairstyle, int cap, int accessory, Weapons weapons);
    // Takes two rounds of loading, first the base model and then its parts, so it can't finish in
    // the time of a single load.
    static Routine PreloadAllyModel(uint modelType, uint modelCategory, uint variation, uint faceIndex, uint hairIndex,
        uint cap, uint accessory, Row<PartCategoryDisplaySettingData> partCategoryDisplaySetting, Weapons weapons,
        uint bodyVariation = 1);
    // Loads no parts, even if the base model defines some.
    static Routine PreloadAllyBaseModel(uint modelType, uint modelCategory)
    {
        return Preload({P::AllyBaseModelPath(modelType, modelCategory)});
    }
    // Loads a single part by its numbers and doesn't check whether the base model or a display
    // setting wants it. The category is a plain number, so that hair, which has no enum member,
    // can be passed as 11.
    static Routine PreloadAllyModelBodyParts(
        uint modelType, uint modelCategory, uint partCategory, uint partIndex, uint variation)
    {
        return Preload({P::AllyModelPath(modelType, modelCategory, partCategory, partIndex, variation)});
    }
    static Routine PreloadAllInOneModel(uint modelType, uint modelCategory, uint variation)
    {
        return Preload({P::AllInOneModelPath(modelType, modelCategory, variation)});
    }
    static Routine PreloadPartsMobModel(uint modelType, uint modelCategory, uint variation, uint partIndex)
    {
        return Preload({P::PartMobModelPath(modelType, modelCategory, variation, partIndex)});
    }
    static Routine PreloadYondelModel(uint modelType, uint modelCategory, uint modelId, uint variation)
    {
        return Preload({P::YondelModelPath(modelType, modelCategory, modelId, variation)});
    }
    // Facilities have the same paths as yondels, so both share the files that are already loaded.
    static Routine PreloadYondelFacilityModel(uint modelType, uint modelCategory, uint modelId, uint variation)
    {
        return PreloadYondelModel(modelType, modelCategory, modelId, variation);
    }

    static Routine PreloadPlayerModelMotion(
        const Motions& motionIds, uint modelType, uint modelCategory, uint motionType)
    {
        return Preload(
            ResourcesPathHelper::GetPlayerMotionRequirePaths(motionIds, modelType, modelCategory, motionType));
    }
    static Routine PreloadAllyModelMotion(const Motions& motionIds, uint modelType, uint modelCategory, uint motionType)
    {
        return PreloadPlayerModelMotion(motionIds, modelType, modelCategory, motionType);
    }
    // Unlike those of players, these motions have paths of their own for all-in-one models.
    static Routine PreloadAllInOneModelMotion(
        const Motions& motionIds, uint modelType, uint modelCategory, uint motionType);
    static Routine PreloadPartsMobModelMotion(const Motions& motionIds, uint modelType, uint modelCategory);
    // The motions belong to one `modelId`, so two yondels of the same type and category need
    // separate calls.
    static Routine PreloadYondelMotion(const Motions& motionIds, uint modelType, uint modelCategory, uint modelId);
    static Routine PreloadYondelFacilityMotion(
        const Motions& motionIds, uint modelType, uint modelCategory, uint modelId)
    {
        return PreloadYondelMotion(motionIds, modelType, modelCategory, modelId);
    }

private:
    // The way from this class to the store. It takes the list by value and moves it on, so the
    // routine owns its paths.
    static Routine Preload(std::vector<std::string> paths);
};

} // namespace yondel
