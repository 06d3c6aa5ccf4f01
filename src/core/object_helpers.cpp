/*
 * Starts delayed actions as routines on a component, changes trees of scene objects and divides
 * colours. Delay, DelayFrame and Wait move their action into a routine, which the component then
 * runs. DelayNextFrame goes through DelayFrame, and the layer functions all end up in the version
 * with an ignored layer. The recursive functions treat an object before its children.
 */
#include "core/object_helpers.h"

#include "core/names.h"
#include "core/yondel_behaviour.h"
#include "engine/log.h"
#include "engine/scene.h"
#include "engine/text.h"

namespace yondel {
namespace {
// The routines take their parameters by value because a routine lives on after the call that made
// it. A reference to the caller's action would dangle.
Routine AfterSeconds(float seconds, std::function<void()> action)
{
    if (seconds > 0) co_await Seconds(seconds);
    action();
}

Routine AfterFrames(int frames, std::function<void()> action)
{
    for (int passed = 0; passed < frames; ++passed) co_await NextFrame();
    action();
}

Routine AfterWait(std::function<bool()> waitFunc, std::function<void()> action)
{
    // Until waits for true, whereas waitFunc returns true as long as the waiting goes on, hence
    // the negation.
    co_await Until([waitFunc] { return !waitFunc(); });
    action();
}
} // namespace

void YondelBehaviour::DeleteThisObject()
{
    // The object still exists until the scene carries out the destruction, so it is switched off
    // first to be inactive at once.
    object.SetActive(false);
    object.GetScene().Destroy(&object);
}

void Delay(Component& component, float delaySec, std::function<void()> action)
{
    component.StartRoutine(AfterSeconds(delaySec, std::move(action)));
}

void DelayFrame(Component& component, int delayFrame, std::function<void()> action)
{
    component.StartRoutine(AfterFrames(delayFrame, std::move(action)));
}

void DelayNextFrame(Component& component, std::function<void()> action) { DelayFrame(component, 1, std::move(action)); }

void Wait(Component& component, std::function<bool()> waitFunc, std::function<void()> action)
{
    component.StartRoutine(AfterWait(std::move(waitFunc), std::move(action)));
}

RoutineOf<bool> WaitAtMost(float seconds, std::function<bool()> condition)
{
    // The condition is asked before the time is checked. So one that is met in the last frame
    // still counts, and with 0 seconds it is asked once.
    for (float waited = 0; !condition(); waited += Scene::Current().time.realDelta) {
        if (waited >= seconds) co_return false;
        co_await NextFrame();
    }
    co_return true;
}

Routine ConcatSerial(std::vector<Routine> routines)
{
    for (Routine& routine : routines) co_await routine;
}

void SetActiveForChildren(const Ref<SceneObject>& object, bool isActive)
{
    if (!object) return;
    // a copy, since event handlers may add or remove children
    const std::vector<Transform*> children = object->transform.Children();
    for (Transform* child : children) child->object.SetActive(isActive);
}

void SetActiveIncludingDescenedents(SceneObject& object, bool active)
{
    object.SetActive(active);
    // Read only after the call above, so that children which its handlers added or removed are
    // taken into account.
    const std::vector<Transform*> children = object.transform.Children();
    for (Transform* child : children) SetActiveIncludingDescenedents(child->object, active);
}

void SetLayerRecursively(SceneObject& object, int layer) { SetLayerRecursively(object, layer, -1); }

void SetLayerRecursively(SceneObject& object, int layer, int ignoreLayer)
{
    if (object.layer == ignoreLayer) return;
    object.layer = layer;
    for (Transform* child : object.transform.Children()) SetLayerRecursively(child->object, layer, ignoreLayer);
}

void SetCharacterLayerRecursively(SceneObject& object, int layer)
{
    SetLayerRecursively(object, layer, LayerUtility::Hide.Layer);
}

SceneObject& InstantiateAsChild(SceneObject& parent, const Template<SceneObject>& from)
{
    SceneObject& made = from.Make(&parent.transform);
    made.transform.SetLocalScale(Vec3(1));
    return made;
}

void SetParent(Transform& self, Transform* parent, bool isReset)
{
    // Changing the parent keeps the place in the world by adapting the local values, so the reset
    // has to come after it.
    self.SetParent(parent);
    if (!isReset) return;
    self.SetLocalScale(Vec3(1));
    self.SetLocalPosition(Vec3(0));
    self.SetLocalRotation(noTurn);
}

Color Division(Color numerator, Color denominator)
{
    // Each channel with a zero divisor makes a log entry of its own, which shows both complete
    // colours.
    const auto channel = [&](float Color::* part) {
        if (denominator.*part != 0) return numerator.*part / denominator.*part;
        const auto text = [](Color c) { return Format("RGBA({0:f3}, {1:f3}, {2:f3}, {3:f3})", c.r, c.g, c.b, c.a); };
        Log(LogKind::Error,
            Format("ColorExtensionsのDivisionで0除算が発生しました。仕方なく1を返します。 入力式:({0}/{1})",
                text(numerator), text(denominator)));
        return 1.0f;
    };
    return {channel(&Color::r), channel(&Color::g), channel(&Color::b), channel(&Color::a)};
}

} // namespace yondel
