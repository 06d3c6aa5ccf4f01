#pragma once
#include "core/yondel_behaviour.h"

#include "engine/object_template.h"

#include <functional>

namespace yondel {

/// Helpers for scene objects. Objects that are none or destroyed are ignored.
namespace UIUtility {

/// Shows or hides an object.
void SetActive(const Ref<SceneObject>& instance, bool state);
void SetActive(const Ref<Component>& component, bool state);
void SetActiveObjects(const std::vector<Ref<SceneObject>>& objects, bool active);

/// Calls the action for the object and all objects below it, parents first.
void ExecuteActionRecursively(Transform& transform, const std::function<void(Transform&)>& action);
/// Sets the layer of the object and all below it. Does nothing when the object itself is on that layer already.
void SetLayer(const Ref<SceneObject>& root, int layer);
void SetLayer(const Ref<Component>& component, int layer);

/// Creates the object at the parent's place, with scale 1, on the parent's layer and with the template's name. Without
/// a parent it is created as the template says. None when the template is none.
SceneObject* Instantiate(const Ref<SceneObject>& parent, const Template<SceneObject>& from);
SceneObject* Instantiate(const Ref<SceneObject>& parent, const std::string& path);
template <class T> T* InstantiateGetComponent(const Ref<SceneObject>& parent, const Template<T>& from)
{
    SceneObject* made = Instantiate(parent, Template<SceneObject>(from.AssetOrNone(), from.Pattern()));
    return made ? made->Get<T>() : nullptr;
}

/// Hides the object and removes it from its parent at once, and destroys it at the end of the frame.
void DeleteObject(const Ref<SceneObject>& instance);
void DeleteObjects(std::vector<Ref<SceneObject>>& list);
void DeleteChildren(const Ref<SceneObject>& instance, bool isDestroyImmediate = false);
/// Deletes the contents and removes all other objects from the table.
template <class T> void ClearTableContents(std::vector<Ref<T>>& contents, const Ref<Component>& table);
void DetachChildren(Transform& transform);

/// A random number; both limits are included.
float Random(float min, float max);
int Random(int min, int max);

struct SheetPlace {
    int file_index, index;
};
/// The texture sheet that holds an icon, and the icon's index on it.
SheetPlace GetTextureParamFromID(int icon_id, int storage_num);

/// Waits in game time.
Routine waitRoutine(float seconds);

template <class T> void ClearTableContents(std::vector<Ref<T>>& contents, const Ref<Component>& table)
{
    for (const Ref<T>& content : contents)
        if (content) DeleteObject(&content->object);
    contents.clear();
    if (table) DetachChildren(table->transform);
}

} // namespace UIUtility

namespace ScreenUtility {
/// Half the screen's width in whole pixels, rounded down.
float ScreenWidthHalf();
float ScreenHeightHalf();
/// The screen's width divided by its height.
float ScreenAspect();
} // namespace ScreenUtility

enum class SlotSwitchType { Main, Sub, All };

/// Helpers for scene objects, and for showing characters and their equipment.
namespace Utility {

/// Shows a character at the given scale, or hides it by a scale of 0 while its object stays active.
void AppearCharachter(Transform& character, float modelScale, bool isAppear);
bool IsVisibleCharachter(const Transform& character);

/// The first object with this name below the root, depth first, including inactive ones.
SceneObject* FindSceneObject(const SceneObject& root, std::string_view name);
/// Makes `child` a child of `parent`, at the parent's position and with scale 1.
void LinkObject(Transform& parent, Transform& child);
/// Like LinkObject, but also sets the parent's layer, except for inactive objects below the child.
void LinkObjectAndLayer(SceneObject& parent, SceneObject& child);

constexpr std::uint32_t ShowAllEquipment = 255, ShowNoEquipment = 0;
constexpr std::uint32_t SetFlags(std::uint32_t nowFlags, std::uint32_t addFlags, std::uint32_t mask)
{
    return (addFlags & mask) | (nowFlags & ~mask);
}
constexpr bool IsShowEquippedPosition(std::uint32_t flags, int pos) { return (flags & Bit(pos)) != 0; }
constexpr std::uint32_t SetShowEquipmentFlags(std::uint32_t flags, int pos, bool enable)
{
    return SetFlags(flags, enable ? ~0u : 0, Bit(pos));
}

// These settings are stored for the account that is logged in.
std::string GetSlotShowStateKey(std::uint64_t baseCharacterCode, SlotSwitchType slotType);
void SetCharacterSlotShowState(std::uint64_t baseCharacterCode, SlotSwitchType slotType, bool isShow);
bool GetCharacterSlotShowState(std::uint64_t baseCharacterCode, SlotSwitchType slotType);
void SetLibraryPlayMotionState(bool isPlay);
bool GetLibraryPlayMotionState();

std::string GetURLScheme();

/// A random entry of a map; an empty one when the map is empty.
template <class Map> auto GetRandomDictionaryItem(const Map& map)
{
    using Entry = std::pair<typename Map::key_type, typename Map::mapped_type>;
    if (map.empty()) return Entry{};
    return Entry(*std::next(map.begin(), UIUtility::Random(0, static_cast<int>(map.size()) - 1)));
}

} // namespace Utility
} // namespace yondel
