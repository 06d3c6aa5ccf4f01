/*
 * Finds and changes the materials of a face, and turns a character towards a target. For the
 * turning, the manager hands its target to the controls, each control rotates its bones in the
 * late update, and its next OnUpdate puts back the rotations saved in `unturned`. Without that
 * step, bones that no motion moves would turn further every frame.
 */
#include "field/presentation/character_eye_setting.h"

namespace yondel {

Material* CharacterEyeSetting::FindMaterial(bool eyebrows) const
{
    if (!faceSkinMeshRenderer) return nullptr;
    for (const auto& material : faceSkinMeshRenderer->OwnAll()) {
        const auto isNamed = [&](const char* part) { return material->name.find(part) != std::string::npos; };
        // A name with "_eyebrows" also contains "_eye", so the second test is what separates the
        // two.
        if (material && isNamed("_eye") && isNamed("_eyebrows") == eyebrows) return material.get();
    }
    return nullptr;
}

void CharacterEyeSetting::SetEyeTexture(std::shared_ptr<Texture> tex) const
{
    if (Material* eye = GetEyeMaterial()) eye->SetMainTexture(std::move(tex));
}

void EyeController::OnStart()
{
    if (!TargetMaterial) return;
    for (SkinnedMeshRenderer* renderer : object.GetAll<SkinnedMeshRenderer>()) {
        for (const auto& material : renderer->OwnAll())
            if (material && material->name == TargetMaterial->name) InternalMaterial = material;
    }
}

void EyeController::SetOffset(float x, float y)
{
    static const PropertyId mainTex = Property("_MainTex");
    // Keeps the texture's scale and replaces only its offset. Before OnStart has found the
    // material, nothing happens.
    if (InternalMaterial) InternalMaterial->SetPlacing(mainTex, {InternalMaterial->PlacingOf(mainTex).scale, {x, y}});
}

void EyeDirectionControl::OnUpdate()
{
    for (const auto& [bone, rotation] : unturned)
        if (bone) bone->SetLocalRotation(rotation);
    unturned.clear();
}

void EyeDirectionControl::OnLateUpdate()
{
    if (!Target) return;
    constexpr float bodyWeight = 0.3f, headWeight = 0.8f, widestTurn = 90;
    const Vec3 way = Target->Position() - (head ? head->Position() : transform.Position());
    // A target behind the character turns it by 90 degrees at most.
    const Quat whole = RotateTowards(noTurn, FromToRotation(transform.Forward(), way), widestTurn);
    // Each bone turns by its share minus that of its parents.
    const auto turn = [&](const Ref<Transform>& bone, float share) {
        if (!bone) return;
        unturned.emplace_back(bone, bone->LocalRotation());
        bone->SetRotation(Slerp(noTurn, whole, share) * bone->Rotation());
    };
    turn(body, bodyWeight);
    // Children inherit their parents' turn, so the shares are 0.3, 0.5 and 0.2, which add up to 1.
    // Without a body the head takes 0.8.
    turn(head, headWeight - (body ? bodyWeight : 0));
    for (const auto& eye : eyes) turn(eye, 1 - headWeight);
}

void EyeDirectionControlManager::OnEnable()
{
    // Controls that are added later are missed until the manager is enabled again.
    const auto found = object.Below<EyeDirectionControl>();
    TargetEyeDirectionControls.assign(found.begin(), found.end());
}

void EyeDirectionControlManager::OnLateUpdate()
{
    for (const auto& control : TargetEyeDirectionControls)
        if (control) control->Target = Target.Get();
}

} // namespace yondel
