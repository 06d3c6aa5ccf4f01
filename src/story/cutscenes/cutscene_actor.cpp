/*
 * Runs one actor through a cutscene. ReloadCharacter makes and takes over the models, then
 * Activate finds the eyes and wakes the clips on the first model. In each frame UpdateClips plays
 * the tracks, FitToGround places the model and FollowAttachTarget moves the actor itself. An
 * inactive actor does none of this, and its attach target isn't even looked up.
 */
#include "story/cutscenes/cutscene_actor.h"
#include "engine/log.h"
#include "field/objects/ground.h"
#include "field/presentation/character_eye_setting.h"
#include "story/cutscenes/clips/camera_clips.h"
#include <ranges>

namespace yondel {

using namespace CutsceneData;

void CutsceneActor::OnCreate()
{
    // SetCurrentFrameCamera relies on this order. Being stable, the sort keeps clips with the same
    // BeginFrame in their stored order.
    for (Track& track : TrackDatas) std::ranges::stable_sort(track.ClipDatas, {}, &ClipData::BeginFrame);
}

bool CutsceneActor::IsSatisfyMakeCondition() const
{
    const auto data = MakePlayerModelData();
    return !data || data->satisfyMakeCondition;
}

bool CutsceneActor::IsInactiveActor()
{
    if (isInactiveActor) return *isInactiveActor;
    CutsceneActor* above = transform.Parent() ? transform.Parent()->object.Above<CutsceneActor>() : nullptr;
    // A reference outranks the parent, and only its own condition is asked, not its parents'. The
    // result is kept, so later changes to the player's data have no effect.
    if (ReferenceToCreationCondition)
        isInactiveActor = !ReferenceToCreationCondition->IsSatisfyMakeCondition();
    else
        isInactiveActor = above ? above->IsInactiveActor() : !IsSatisfyMakeCondition();
    return *isInactiveActor;
}

void CutsceneActor::ReloadCharacter()
{
    if (ActorType == eActorType::Character && !IsInactiveActor()) {
        Guard("cutscene actor " + object.name, [this] { MakeModels(); });
        std::erase(models, nullptr);
        if (models.empty()) Log(LogKind::Warning, "no model for the cutscene's actor " + object.name);
        for (const Ref<SceneObject>& model : models) TakeOver(*model);
    }
    // Clips are woken here even if OnEnable did so before, because they must now act on the new
    // model instead of the actor's object.
    Activate();
}

void CutsceneActor::Activate()
{
    if (IsInactiveActor()) return;
    FindEyes();
    SceneObject& played = !models.empty() && models.front() ? *models.front() : object;
    for (Track& track : TrackDatas)
        for (ClipData& clip : track.ClipDatas) clip.OnAwake(played);
}

void CutsceneActor::FindEyes()
{
    const auto controllers = object.Below<EyeController>();
    const auto find = [this](std::string_view name) {
        SceneObject* bone = FindDeep(&object, name);
        return bone ? &bone->transform : nullptr;
    };
    if (controllers.empty()) return;
    aim.Eye = find("Eye_A1") ? find("Eye_A1") : find("K_Eye_A1");
    aim.EyeCtrl = controllers.front();
    aim2.Eye = find("S_Eye_A1");
    aim2.EyeCtrl = controllers.back();
}

void CutsceneActor::Aim::Update() const
{
    if (!Target || !Eye || !EyeCtrl) return;
    const Vec3 seen = Eye->LocalPoint(Target->Position());
    const auto angle = [&](float aside, float limit) {
        // A target straight ahead gives atan2 = 90 and so 0 degrees. With x = z = 1 it gives 45 -
        // 90 = -45, held at -20 by the default limit; Update then shifts the texture by 20 * 0.003
        // = 0.06.
        return std::max(-limit, std::min(glm::degrees(std::atan2(seen.z, aside)) - 90, limit));
    };
    EyeCtrl->SetOffset(-angle(seen.x, Limit.x) * Scale.x, angle(seen.y, Limit.y) * Scale.y);
}

void CutsceneActor::UpdateClips(const Clock& clock)
{
    if (IsInactiveActor()) return;
    aim.Update();
    aim2.Update();
    const auto other = AvatorModelGender == eGender::Male ? eTrackGenderType::Female : eTrackGenderType::Male;
    for (Track& track : TrackDatas) {
        if (track.TargetGenderType == other) continue;
        for (ClipData& clip : track.ClipDatas) clip.OnUpdate(clock);
    }
}

void CutsceneActor::FindAttachTarget()
{
    if (AttachTargetObject) return;
    AttachTargetObject = AttachTargetBone.empty() ? AttachTarget.Get() : FindDeep(AttachTarget.Get(), AttachTargetBone);
}

void CutsceneActor::FitToGround()
{
    constexpr float reach = 10;
    if (IsInactiveActor()) return;
    FindAttachTarget();
    if (AttachTargetObject || models.empty() || !models.front()) return;
    Transform& model = models.front()->transform;
    Vec3 place = transform.Position();
    if (IsFitGround) {
        const auto ground = GroundUnder(place, 0, reach);
        // Where no ground is found, the model keeps its present height.
        place.y = ground ? ground->point.y : model.Position().y;
    }
    model.SetPosition(place);
}

void CutsceneActor::FollowAttachTarget()
{
    if (!AttachTargetObject) return;
    transform.SetPosition(AttachTargetObject->transform.Position());
    transform.SetRotation(AttachTargetObject->transform.Rotation());
}

void CutsceneActor::SetCurrentFrameCamera(float frame)
{
    if (IsInactiveActor()) return;
    for (const Track& track : TrackDatas) {
        // Backwards, the first match is the clip that began last: with begins at 0, 30 and 60,
        // frame 45 enters the second one at 15. The return also ends the search through later
        // tracks.
        for (const ClipData& clip : track.ClipDatas | std::views::reverse) {
            const float sinceBegin = frame - static_cast<float>(clip.BeginFrame);
            if (auto* cut = clip.As<ClipData_SwitchCamera>(); cut && sinceBegin >= 0) return cut->OnEnter(sinceBegin);
        }
    }
}

void CutsceneActorFaceLink::OnLateUpdate()
{
    for (const auto& [source, destination] : Data) {
        if (!source || !destination) continue;
        // These are world positions, so a parent moved after its child would carry the child away
        // from its place.
        destination->SetPosition(source->Position());
        destination->SetRotation(source->Rotation());
        destination->SetLocalScale(source->LocalScale());
    }
}

} // namespace yondel
