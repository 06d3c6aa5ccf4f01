/*
 * Runs an effect through the states playing, finishing, dormant and deleted. OnCreate records the
 * original look and finds the components, Initialize applies a request, and RecycleInitialize
 * undoes the last use before doing the same. OnUpdate fires the timed trigger and notices when
 * playback is over. OnDormancy then chooses between deletion, a finish phase and immediate
 * dormancy, and Dormancy detaches the effect and puts it back under its default parent.
 */
#include "field/effects/effect_controller.h"

#include "core/game_time.h"
#include "core/objects/small_components.h"
#include "field/effects/attached/effect_target_controller.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/glimra.h"

#include "engine/scene.h"

namespace yondel {
namespace {

/// The object and all objects below it.
std::vector<SceneObject*> ObjectsOf(SceneObject& effect)
{
    std::vector objects{&effect};
    // The vector grows during the loop, so it is walked by index; push_back could invalidate
    // iterators. Parents come before their children, and RestoreLook relies on this order to match
    // layers to objects.
    for (std::size_t i = 0; i < objects.size(); ++i)
        for (Transform* child : objects[i]->transform.Children()) objects.push_back(&child->object);
    return objects;
}

} // namespace

void EffectController::OnCreate()
{
    // A second call must not append the layers again.
    if (playSkTime) return;
    for (const SceneObject* one : ObjectsOf(object)) layers.push_back(one->layer);
    scale = transform.LocalScale();
    effectSystem = EffectSystem::Of(object);
    playSkTime = object.Get<skTime>();
    SetSK_Time(playSkTime->time);
    myTransformCtrl = object.Get<EffectTransformController>();
    if (myTransformCtrl) myTransformCtrl->myEffectCtrl = this;
    myTargetCtrl = object.Get<EffectTargetController>();
    if (myTargetCtrl) myTargetCtrl->myEffectCtrl = this;
}

void EffectController::Initialize(const EffectRequest& request)
{
    EffectId = request.id;
    SetLoop(request.loop);
    SetPlaySpeed(request.playSpeed);
    SetSK_Time(request.triggerInvocationTime);
    triggerNumber = request.triggerNumber;
    isTriggerInvocation = false;
    dormancyLimitTime = EffectRootController::KeepTime(recycleCount);
}

void EffectController::RecycleInitialize(const EffectRequest& request)
{
    isSelfDestruct = true;
    isPause = false;
    state = State::Playing;
    // Subscribers from the previous use must not hear about this one.
    OnFinished.Clear();
    RestoreLook();
    object.SetActive(true);
    if (effectSystem) effectSystem->RecycleInitialize(request.loop, request.playSpeed);
    // Raised before Initialize, which derives the keep time from it.
    ++recycleCount;
    Initialize(request);
}

/// The previous user may have moved the effect to the interface's layer, or turned or scaled it.
void EffectController::RestoreLook()
{
    const auto objects = ObjectsOf(object);
    // The hierarchy may have gained or lost objects since the layers were recorded, so the shorter
    // length limits the loop.
    for (std::size_t i = 0; i < std::min(objects.size(), layers.size()); ++i) objects[i]->layer = layers[i];
    transform.SetRotation(noTurn);
    transform.SetLocalScale(scale);
}

EffectController& EffectController::Clone() const
{
    SceneObject& copy = object.GetScene().Clone(object, defaultParentTransform.Get());
    copy.name = object.name;
    copy.transform.SetLocalPosition(Vec3(0));
    if (myTransformCtrl) copy.Get<EffectTransformController>()->isRender = myTransformCtrl->isRender;
    copy.SetActive(true);
    EffectController& clone = *copy.Get<EffectController>();
    clone.EffectId = EffectId;
    // The recorded layers and scale are taken over because the current ones may have been changed
    // by this effect's user.
    clone.layers = layers;
    clone.scale = scale;
    clone.defaultParentTransform = defaultParentTransform;
    return clone;
}

void EffectController::OnUpdate()
{
    if (IsDormancyRequest()) {
        // A finishing effect becomes dormant when playback stops, or when it is neither enabled
        // nor has a finish trigger. IsPlay is false without an effect system, so the dereference
        // is not reached then.
        if (!IsPlay() || !(effectSystem->IsEnabled(0) || effectSystem->HasFinishTrigger())) Dormancy();
    } else if (state == State::Playing && !isPause) {
        UpdateTrigger();
        // IsPlaying stays true for a loop while it has an effect system, so such a loop does not
        // end itself.
        if (isSelfDestruct && !IsPlaying()) OnDormancy();
    }
}

void EffectController::UpdateTrigger()
{
    if (triggerNumber < 1 || isTriggerInvocation || !playSkTime || loops) return;
    // Runs from OnUpdate while playing and not paused, so a pause also holds the countdown. With a
    // time of 2, the trigger fires in the frame in which the summed deltas reach 2.
    untilTrigger -= object.GetScene().time.delta;
    if (untilTrigger > 0 || playSkTime->time <= 0.1f) return;
    KickTrigger(triggerNumber);
}

void EffectController::OnDormancy()
{
    // Ending an effect twice has no further result, and OnFinished fires once per use.
    if (state != State::Playing) return;
    if (!IsCashe) {
        // An uncached effect is deleted without playing a finish.
        RequestDelete();
    } else if (IsFinish() && object.Active()) {
        state = State::Finishing;
        effectSystem->OnFinish();
    } else {
        Dormancy();
    }
    // Fired last, so subscribers already see the new state. RequestForceDormancy and RequestDelete
    // do not fire it.
    OnFinished(*this);
}

void EffectController::RequestForceDormancy()
{
    // The comparison depends on the order of the State enum: Playing and Finishing come before
    // Dormant.
    if (state < State::Dormant) Dormancy();
}

void EffectController::RequestDelete()
{
    if (std::exchange(state, State::Deleted) != State::Deleted) DeleteThisObject();
}

void EffectController::Dormancy()
{
    // Must precede SetActive(false): OnDisable would call Dormancy again if the state were still
    // Finishing.
    state = State::Dormant;
    SetEffectEnable(true, GlimraInstance::cDisableFlagTransformCtrl);
    if (effectSystem) effectSystem->OnDormancy();
    if (myTransformCtrl) myTransformCtrl->Detach();
    dormancyStartTime = UnixTime::Now();
    // Reached for uncached effects through RequestForceDormancy; one with a transform or target
    // controller is deleted, not kept inactive.
    if (!IsCashe && (myTransformCtrl || myTargetCtrl)) return RequestDelete();
    object.SetActive(false);
    if (defaultParentTransform) transform.SetParent(defaultParentTransform.Get());
}

void EffectController::OnDisable()
{
    // A disabled object can't finish through OnUpdate, so the finish is cut short here, unless the
    // object is being destroyed.
    if (IsDormancyRequest() && !object.Destroyed()) Dormancy();
}

void EffectController::SetLoop(bool loop)
{
    if (effectSystem) effectSystem->SetLoop(loop);
    loops = loop;
}

void EffectController::SetPlaySpeed(float playSpeed)
{
    if (effectSystem) effectSystem->SetPlaySpeed(playSpeed);
}

void EffectController::SetSK_Time(float time)
{
    if (playSkTime) playSkTime->time = time;
    // A negative time becomes infinity, so the countdown never runs out.
    untilTrigger = time < 0 ? std::numeric_limits<float>::infinity() : time;
}

// With triggerNumber 3, calling this twice with 3 reaches the effect system once, while calling it
// twice with 5 reaches it twice.
void EffectController::KickTrigger(int trigger)
{
    // The effect's own trigger comes only once, by itself or from outside.
    if (trigger == triggerNumber && std::exchange(isTriggerInvocation, true)) return;
    if (effectSystem) effectSystem->KickTrigger(trigger);
}

void EffectController::SetFinishKickTrigger(std::optional<int> trigger)
{
    if (effectSystem) effectSystem->SetFinishKickTrigger(trigger);
}

void EffectController::SetEffectEnable(bool enable, int param)
{
    if (effectSystem) effectSystem->SetEnable(enable, param);
}

void EffectController::SetPaused(bool pause)
{
    // The effect system is told only about changes, so repeated pauses need just one restart.
    if (std::exchange(isPause, pause) != pause && effectSystem) effectSystem->Pause(pause);
}

EffectController* EffectController::Find(std::string_view name)
{
    // Dormant effects have inactive objects, which the argument includes in the search.
    for (EffectController* effect : Scene::Current().All<EffectController>(true))
        if (effect->object.name == name) return effect;
    return nullptr;
}

} // namespace yondel
