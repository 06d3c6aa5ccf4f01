#pragma once
#include "core/yondel_behaviour.h"

#include "engine/world/renderer.h"

namespace yondel {

/// On a face: gives access to its materials, which are found by their names.
class CharacterEyeSetting final : public Component {
public:
    Field<Ref<SkinnedMeshRenderer>> faceSkinMeshRenderer{"faceSkinMeshRenderer"};
    void Find() { faceSkinMeshRenderer = object.FirstBelow<SkinnedMeshRenderer>(true); }
    Material* GetEyeMaterial() const { return FindMaterial(false); }
    Material* GetEyebrowMaterial() const { return FindMaterial(true); }
    void SetEyeTexture(std::shared_ptr<Texture> tex) const;

private:
    Material* FindMaterial(bool eyebrows) const;
};

/// Moves the texture of the eyes.
class EyeController final : public Component {
public:
    void SetOffset(float x, float y);
    void OnStart() override;

private:
    Field<std::shared_ptr<Material>> TargetMaterial{"TargetMaterial"};
    std::shared_ptr<Material> InternalMaterial;
};

/// Turns the body, head and eyes towards a target, in addition to the motion.
class EyeDirectionControl final : public Component {
public:
    static constexpr int order = 1; // updated after its manager
    Field<Ref<Transform>> Target{"Target"};
    void OnLateUpdate() override;
    /// Resets the bones, because not every motion moves them.
    void OnUpdate() override;

private:
    Field<Ref<Transform>> body{"body"}, head{"head"};
    Field<std::vector<Ref<Transform>>> eyes{"eyes"};
    std::vector<std::pair<Ref<Transform>, Quat>> unturned;
};

/// Passes its target to all EyeDirectionControls below it.
class EyeDirectionControlManager final : public Component {
public:
    Field<Ref<Transform>> Target{"Target"};
    void OnEnable() override;
    void OnLateUpdate() override;

private:
    std::vector<Ref<EyeDirectionControl>> TargetEyeDirectionControls;
};

} // namespace yondel
