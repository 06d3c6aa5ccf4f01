#pragma once
#include "characters/models/build_model_data.h"
#include "characters/models/model_base.h"
#include "characters/models/player/player_model_data.h"

namespace engine {
class SkinnedMeshRenderer;
}

namespace yondel {

class CharacterBaseModelSetting;

/// The model of an avatar or a hero: a base with the skeleton, parts bound to its bones, and weapons. Missing parts are
/// left out, but a hero without a body has no model unless its settings allow it. These models are never cached.
class PlayerModel final : public ModelBase {
public:
    enum class eCreationType { All, BodyOnly, FaceOnly };

    explicit PlayerModel(PlayerModelData modelData) : modelData(std::move(modelData)) {}

    SceneObject* MakeModel() override { return Make(nullptr, eCreationType::All); }
    SceneObject* MakeModel(EquipmentObjectReferenceData& equipmentRef) const
    {
        return Make(&equipmentRef, eCreationType::All);
    }
    /// Makes the model for a cutscene. Heroes are always made completely.
    SceneObject* MakeModelForCutscene(eCreationType creationType) const { return Make(nullptr, creationType); }
    Routine PreloadModelAsync() const override;
    using ModelBase::PreloadMotionAsync;
    Routine PreloadMotionAsync(const MotionIds& motionIds) const override;

    static SceneObject* LoadAvatarModelForAttach(const PlayerModelData& data,
        EquipmentObjectReferenceData* equipmentRef = nullptr, eCreationType creationType = eCreationType::All);
    static SceneObject* LoadAllyModel(const BuildFigureData& data, Row<PartCategoryDisplaySettingData> displaySetting,
        EquipmentObjectReferenceData* equipmentRef = nullptr);

    /// Returns the settings of a base model, and adds them if necessary.
    static CharacterBaseModelSetting& GetSettings(SceneObject& baseModel);
    /// Moves a part below the base and binds it to the bones. Returns its renderer, if both have one.
    static SkinnedMeshRenderer* SetPart(CharacterBaseModelSetting& settings, SceneObject& part);
    /// Binds a weapon as a part, or attaches it to its socket. None if the weapon or the socket is missing.
    static SceneObject* SetWeapon(
        CharacterBaseModelSetting& settings, std::uint32_t id, std::uint32_t modelType, std::uint32_t modelCategory);
    static constexpr std::uint32_t WeaponIdToSocket(std::uint32_t id) { return id / 1'000'000; }

    // These functions change an existing avatar.
    static void ReplaceAvatarHairModel(CharacterBaseModelSetting& settings, const PlayerModelData& data);
    static void ReplaceAvatarFaceModel(CharacterBaseModelSetting& settings, const PlayerModelData& data);
    static void ReplaceAvatarEyeTexture(CharacterBaseModelSetting& settings, const PlayerModelData& data);

private:
    SceneObject* Make(EquipmentObjectReferenceData* equipmentRef, eCreationType creationType) const;
    BuildFigureData AsHero() const;

    PlayerModelData modelData;
};

} // namespace yondel
