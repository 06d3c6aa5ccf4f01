/*
 * Creates, shows, links and deletes scene objects, and keeps a few display settings in the player
 * preferences. The functions in UIUtility take references that may be none and then do nothing,
 * and the component overloads go through ObjectOrNone to the object versions. Instantiate builds
 * on Utility::LinkObject and SetLayer, so a change to either also affects newly made objects.
 */
#include "core/ui_utility.h"

#include "core/object_helpers.h"
#include "core/player_prefs.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "engine/screen.h"

namespace yondel {
namespace {
Ref<SceneObject> ObjectOrNone(const Ref<Component>& component) { return component ? &component->object : nullptr; }
} // namespace

void UIUtility::SetActive(const Ref<SceneObject>& instance, bool state)
{
    if (instance) instance->SetActive(state);
}
void UIUtility::SetActive(const Ref<Component>& component, bool state) { SetActive(ObjectOrNone(component), state); }

void UIUtility::SetActiveObjects(const std::vector<Ref<SceneObject>>& objects, bool active)
{
    for (const Ref<SceneObject>& object : objects) SetActive(object, active);
}

void UIUtility::ExecuteActionRecursively(Transform& transform, const std::function<void(Transform&)>& action)
{
    action(transform);
    // A copy of the list, so the action may add or detach children during the loop. It holds plain
    // pointers, though: the action must not destroy a child at once that is still to be visited.
    const std::vector<Transform*> children = transform.Children();
    for (Transform* child : children) ExecuteActionRecursively(*child, action);
}

void UIUtility::SetLayer(const Ref<SceneObject>& root, int layer)
{
    // Only the root's layer is compared. Objects below it that differ are left alone when the root
    // already matches.
    if (root && root->layer != layer) SetLayerRecursively(*root, layer);
}
void UIUtility::SetLayer(const Ref<Component>& component, int layer) { SetLayer(ObjectOrNone(component), layer); }

SceneObject* UIUtility::Instantiate(const Ref<SceneObject>& parent, const Template<SceneObject>& from)
{
    if (!from) return nullptr;
    SceneObject& made = from.Make(parent ? &parent->transform : nullptr);
    // Without a parent there is no place or layer to take over, and the name stays as Make set it.
    if (!parent) return &made;
    made.name = from.AssetOrNone() ? from.AssetOrNone()->Name() : from.Pattern()->name;
    Utility::LinkObject(parent->transform, made.transform);
    // Comes after linking and relies on SetLayer to reach the objects below the new one as well.
    SetLayer(&made, parent->layer);
    return &made;
}

SceneObject* UIUtility::Instantiate(const Ref<SceneObject>& parent, const std::string& path)
{
    // The cast gives null when the asset is of another kind, which leads to the same result as a
    // template that is none.
    return Instantiate(parent, Template<SceneObject>(std::dynamic_pointer_cast<const ObjectTemplate>(LoadAsset(path))));
}

void UIUtility::DeleteObject(const Ref<SceneObject>& instance)
{
    if (!instance) return;
    SceneObject& object = *instance; // a reference, since event handlers may destroy the object
    object.SetActive(false);
    // Hiding runs event handlers, and one of them may have destroyed the object already.
    if (!instance) return;
    // Destruction waits until the end of the frame; until then the parent would still count this
    // child.
    object.transform.SetParent(nullptr);
    object.GetScene().Destroy(&object);
}

void UIUtility::DeleteObjects(std::vector<Ref<SceneObject>>& list)
{
    // Empties the caller's list first. Handlers that run during the deletion can then change that
    // list without disturbing this loop.
    for (const Ref<SceneObject>& object : std::exchange(list, {})) DeleteObject(object);
}

void UIUtility::DeleteChildren(const Ref<SceneObject>& instance, bool isDestroyImmediate)
{
    if (!instance) return;
    Scene& scene = instance->GetScene();
    // Copied because destroying a child at once changes the parent's own list. Unlike
    // DeleteObject, this neither hides the children nor detaches them itself.
    const std::vector<Transform*> children = instance->transform.Children();
    for (Transform* child : children) {
        if (isDestroyImmediate)
            scene.DestroyNow(&child->object);
        else
            scene.Destroy(&child->object);
    }
}

// Takes the first child again and again, since each removal moves the next one to the front. The
// children are not destroyed.
void UIUtility::DetachChildren(Transform& transform)
{
    while (transform.Count() > 0) transform.Child(0).SetParent(nullptr);
}

float UIUtility::Random(float min, float max) { return Platform::Current().random.Range(min, max); }
int UIUtility::Random(int min, int max)
{
    // Adds 1 because the engine's integer range leaves out its upper limit: for 1 to 6 it is asked
    // for 1 to 7. INT_MAX is passed as it is, since adding 1 would overflow.
    return Platform::Current().random.Range(min, max == INT_MAX ? max : max + 1);
}

UIUtility::SheetPlace UIUtility::GetTextureParamFromID(int icon_id, int storage_num)
{
    // A sheet size of 0 means a single sheet here and avoids dividing by zero. Otherwise icon 150
    // with 64 per sheet is on sheet 2 at index 22.
    if (storage_num == 0) return {0, icon_id};
    return {icon_id / storage_num, icon_id % storage_num};
}

Routine UIUtility::waitRoutine(float seconds)
{
    // For 0 or less the routine ends without waiting.
    if (seconds > 0) co_await Seconds(seconds);
}

float ScreenUtility::ScreenWidthHalf() { return std::floor(ScreenSize().x / 2); }
float ScreenUtility::ScreenHeightHalf() { return std::floor(ScreenSize().y / 2); }
float ScreenUtility::ScreenAspect() { return ScreenSize().x / ScreenSize().y; }

void Utility::AppearCharachter(Transform& character, float modelScale, bool isAppear)
{
    // Only x and y become 0; IsVisibleCharachter looks at these two and ignores z.
    character.SetLocalScale(isAppear ? Vec3(modelScale) : Vec3(0, 0, 1));
}

bool Utility::IsVisibleCharachter(const Transform& character)
{
    const Vec3 scale = character.LocalScale();
    // Compares squares with a small limit instead of 0: a scale of 0.01 gives 0.0002 and is
    // visible, 0.002 gives 0.000008 and isn't.
    return character.object.Active() && scale.x * scale.x + scale.y * scale.y > 0.00001f;
}

SceneObject* Utility::FindSceneObject(const SceneObject& root, std::string_view name)
{
    // Searches each child's whole subtree before its next sibling. The root's own name is not
    // compared.
    for (const Transform* child : root.transform.Children()) {
        if (child->object.name == name) return &child->object;
        if (SceneObject* found = FindSceneObject(child->object, name)) return found;
    }
    return nullptr;
}

void Utility::LinkObject(Transform& parent, Transform& child) { SetParent(child, &parent, true); }

void Utility::LinkObjectAndLayer(SceneObject& parent, SceneObject& child)
{
    // The lambda gets itself as `self` to recurse. The child takes the layer even when it is
    // inactive, but below it an inactive object is skipped with everything under it.
    const auto follow = [&](const auto& self, SceneObject& object) -> void {
        object.layer = parent.layer;
        for (Transform* below : object.transform.Children())
            if (below->object.Active()) self(self, below->object);
    };
    follow(follow, child);
    LinkObject(parent.transform, child.transform);
}

// All is stored under the same key as Main. Sub with code 7 gives "SlotShowStateSub7". Settings
// already stored are found by this exact text, so changing it would lose them.
std::string Utility::GetSlotShowStateKey(std::uint64_t baseCharacterCode, SlotSwitchType slotType)
{
    return std::string("SlotShowState") + (slotType == SlotSwitchType::Sub ? "Sub" : "Main") +
           std::to_string(baseCharacterCode);
}

void Utility::SetCharacterSlotShowState(std::uint64_t baseCharacterCode, SlotSwitchType slotType, bool isShow)
{
    YondelPlayerPrefs::SetInt(GetSlotShowStateKey(baseCharacterCode, slotType), isShow);
}

bool Utility::GetCharacterSlotShowState(std::uint64_t baseCharacterCode, SlotSwitchType slotType)
{
    // The default of 1 means that a slot is shown until something else has been stored.
    return YondelPlayerPrefs::GetInt(GetSlotShowStateKey(baseCharacterCode, slotType), 1) != 0;
}

void Utility::SetLibraryPlayMotionState(bool isPlay) { YondelPlayerPrefs::SetInt("LibraryPlayMotionState", isPlay); }
bool Utility::GetLibraryPlayMotionState() { return YondelPlayerPrefs::GetInt("LibraryPlayMotionState") != 0; }

std::string Utility::GetURLScheme() { return MyPlayerPrefs::GetString("URLScheme"); }

} // namespace yondel
