#pragma once
#include "core/yondel_behaviour.h"

#include "engine/object_template.h"

#include <functional>

namespace yondel {

/// What windows and field do with their objects. An object that is none or gone is no error anywhere here.
namespace UIUtility {

/// The common way to show and hide.
void SetActive(const Ref<SceneObject>& instance, bool state);
void SetActive(const Ref<Component>& component, bool state);
void SetActiveObjects(const std::vector<Ref<SceneObject>>& objects, bool active);

/// Each object before its children.
void ExecuteActionRecursively(Transform& transform, const std::function<void(Transform&)>& action);
/// With all below it. When the root already is on the layer, nothing changes, not even below it.
void SetLayer(const Ref<SceneObject>& root, int layer);
void SetLayer(const Ref<Component>& component, int layer);

/// Under the parent, at its place, in full size, on its layer, and named like its template. Without a parent it stays
/// as the template makes it. None when the template is none.
SceneObject* Instantiate(const Ref<SceneObject>& parent, const Template<SceneObject>& from);
SceneObject* Instantiate(const Ref<SceneObject>& parent, const std::string& path);
template <class T> T* InstantiateGetComponent(const Ref<SceneObject>& parent, const Template<T>& from)
{
    SceneObject* made = Instantiate(parent, Template<SceneObject>(from.AssetOrNone(), from.Pattern()));
    return made ? made->Get<T>() : nullptr;
}

/// Hidden and taken out of its parent at once, destroyed at the end of the frame.
void DeleteObject(const Ref<SceneObject>& instance);
void DeleteObjects(std::vector<Ref<SceneObject>>& list);
void DeleteChildren(const Ref<SceneObject>& instance, bool isDestroyImmediate = false);
/// Deletes the contents and takes everything else out of the table, too.
template <class T> void ClearTableContents(std::vector<Ref<T>>& contents, const Ref<Component>& table);
void DetachChildren(Transform& transform);

/// Both ends included.
float Random(float min, float max);
int Random(int min, int max);

struct SheetPlace {
    int file_index, index;
};
/// On which sheet an icon is, and where on it.
SheetPlace GetTextureParamFromID(int icon_id, int storage_num);

/// In game time.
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
/// In whole pixels.
float ScreenWidthHalf();
float ScreenHeightHalf();
/// Width by height.
float ScreenAspect();
} // namespace ScreenUtility

enum class SlotSwitchType { Main, Sub, All };

/// Showing characters, and what the player wants to see of them.
namespace Utility {

/// Shows a character in its size, or makes it vanish without switching it off.
void AppearCharachter(Transform& character, float modelScale, bool isAppear);
bool IsVisibleCharachter(const Transform& character);

/// The first object of this name below the root, depth first, inactive ones too.
SceneObject* FindSceneObject(const SceneObject& root, std::string_view name);
/// Into the parent's place, in full size.
void LinkObject(Transform& parent, Transform& child);
/// And onto its layer; what is inactive below the child stays on its own.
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

// Of the logged-in account.
std::string GetSlotShowStateKey(std::uint64_t baseCharacterCode, SlotSwitchType slotType);
void SetCharacterSlotShowState(std::uint64_t baseCharacterCode, SlotSwitchType slotType, bool isShow);
bool GetCharacterSlotShowState(std::uint64_t baseCharacterCode, SlotSwitchType slotType);
void SetLibraryPlayMotionState(bool isPlay);
bool GetLibraryPlayMotionState();

std::string GetURLScheme();

/// Any entry of a map, by the game's chance; an empty one when there is none.
template <class Map> auto GetRandomDictionaryItem(const Map& map)
{
    using Entry = std::pair<typename Map::key_type, typename Map::mapped_type>;
    if (map.empty()) return Entry{};
    return Entry(*std::next(map.begin(), UIUtility::Random(0, static_cast<int>(map.size()) - 1)));
}

} // namespace Utility
} // namespace yondel
