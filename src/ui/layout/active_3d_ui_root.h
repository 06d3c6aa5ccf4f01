#pragma once
#include "core/yondel_behaviour.h"
#include "resources/resources_manager.h"

#include "engine/event.h"
#include "engine/routine.h"

#include <map>
#include <optional>

namespace engine {
class Camera;
}

namespace yondel {

class BattleObjectData;
class PlayerBattleData;

/// Carries all parts of the interface that follow something in the 3D world: names, gauges, numbers, balloons.
/// Positions are those of the interface's plane, in its units.
class Active3DUIRoot : public YondelBehaviour, public MonoInstance<Active3DUIRoot> {
public:
    /// A player has sent a chat message in the battle. Forbidden words have been masked.
    Event<PlayerBattleData&, const std::string&> NotifyReceiveChat;
    using BattleCharacters = std::map<std::uint32_t, Ref<BattleObjectData>>;
    /// Called with the battle's characters when the battle's windows have been created.
    Event<const BattleCharacters&> NotifyAttachBattleCharacters;
    /// Only for battle objects that are players (IsPlayer).
    void ReceiveChat(PlayerBattleData& player, const std::string& message);
    void AttachBattleCharacters(const BattleCharacters& data) { NotifyAttachBattleCharacters(data); }

    static Camera* MainCamera();
    static Camera* UICamera();
    /// Converts a world position to the interface's plane. z becomes the distance from the camera, or `depth`.
    static Vec3 ConvertPosition3Dto2D(Vec3 pos, std::optional<float> depth = {});
    static Vec3 ConvertPosition3Dto2D(const Camera* target3DCamera, Vec3 pos, std::optional<float> depth = {});
    /// Keeps a local position below the upper edge of the screen.
    static Vec3 ClampToScreenHeight(Vec3 local_pos, float height_offset);
    /// Whether a world position is on the screen; with `z_check` also in front of the camera.
    static bool IsInsideScreen(Vec3 pos_3d, std::optional<float> depth, bool z_check);
    /// The first margin widens the screen to the sides, the second one up and down.
    static bool IsInsideScreen(
        Vec3 pos_3d, float screen_ext_height, float screen_ext_width, std::optional<float> depth, bool z_check);
    static bool IsInsideScreenFrom2d(Vec3 pos_2d, float screen_ext_height, float screen_ext_width, bool z_check);

    // Each of these functions makes an element on its layer. It returns null without a root or a template.

    using TemplatePtr = std::shared_ptr<const ObjectTemplate>;
    static SceneObject* MakeActive3DUIPart1(const TemplatePtr& from, const std::string& name);
    static SceneObject* MakeActive3DUIPart2(const TemplatePtr& from, const std::string& name);
    static SceneObject* MakeActive3DUILabel(const TemplatePtr& from, const std::string& name);
    static SceneObject* MakeEvent3DUI(const TemplatePtr& from, const std::string& name);
    static SceneObject* MakeActiveBillboard(const TemplatePtr& from, const std::string& name);
    /// Shows or hides all layers. Hidden elements keep running.
    static void Show(bool show);

    template <class T> class ActiveUICache;

    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override { RemoveInstance(*this); }

private:
    static SceneObject* MakeActive_3D(
        const TemplatePtr& from, const std::string& name, Field<Ref<SceneObject>> Active3DUIRoot::* layer);
    Field<Ref<SceneObject>> active3DPart1Parent{"m_active3DPart1Parent"}, active3DPart2Parent{"m_active3DPart2Parent"},
        active3DLabelParent{"m_active3DLabelParent"}, activeBillboradParent{"activeBillboradParent"},
        event3DUIParent{"m_event3DUIParent"};
};

/// A pool of elements of one kind. An element is free while its object is inactive.
///     Active3DUIRoot::ActiveUICache<UIBattleDamageNumber> numbers{Active3DUIRoot::MakeActive3DUIPart2};
template <class T> class Active3DUIRoot::ActiveUICache : public Tracked {
public:
    using Maker = SceneObject* (*)(const TemplatePtr&, const std::string&);
    /// Whether to take `candidate`, although it is in use, rather than `pick`, the best so far (null at first).
    using FindFunc = std::function<bool(T* pick, T& candidate, int index)>;

    explicit ActiveUICache(Maker createFunc, FindFunc findNextFunc = {})
        : CreateFunc(createFunc), FindNextFunc(std::move(findNextFunc))
    {
    }

    TemplatePtr Prefab;
    std::string Name;
    Maker CreateFunc;
    FindFunc FindNextFunc;
    std::vector<Ref<T>> ObjectList; // in the order of creation

    /// Returns true if it starts to load the template, which arrives later.
    bool LoadPrefab(ResourceID resourceId, bool reload = false)
    {
        if (!reload && Prefab) return false;
        ResourcesManager::GetInstance().DataLoad(resourceId, WhileAlive(*this, [this](const TemplatePtr& loaded) {
            Prefab = loaded;
            if (Name.empty() && loaded) Name = loaded->Name();
        }));
        return true;
    }
    Routine LoadPrefabProcess(ResourceID resourceId, bool reload = false)
    {
        if (!LoadPrefab(resourceId, reload)) co_return;
        while (!Prefab) co_await NextFrame();
    }
    /// Makes this many elements ahead of use, one per frame.
    Routine Init(int initCount)
    {
        for (int i = 0; i < initCount; ++i) {
            const auto at = static_cast<std::size_t>(i);
            if (at < ObjectList.size() && ObjectList[at]) continue;
            T* made = Create();
            if (!made) co_return;
            made->object.SetActive(false);
            if (at < ObjectList.size())
                ObjectList[at] = made;
            else
                ObjectList.emplace_back(made);
            co_await NextFrame();
        }
    }
    T* Create()
    {
        SceneObject* made = CreateFunc(Prefab, Name);
        return made ? made->Get<T>() : nullptr;
    }
    /// Returns a free element, or with `localFindFunc` the first that it accepts, free or not. If there is none,
    /// returns one in use that FindNextFunc picks, or makes a new one if `isCreate` is set.
    T* GetNext(const FindFunc& localFindFunc = {}, bool isCreate = true)
    {
        T* pick = nullptr;
        for (std::size_t i = 0; i < ObjectList.size(); ++i) {
            T* element = ObjectList[i].Get();
            if (!element) continue;
            if (localFindFunc) {
                if (localFindFunc(nullptr, *element, static_cast<int>(i))) return element;
            } else if (!element->object.Active()) {
                return element;
            } else if (FindNextFunc && FindNextFunc(pick, *element, static_cast<int>(i))) {
                pick = element;
            }
        }
        if (pick || !isCreate) return pick;
        T* made = Create();
        if (made) ObjectList.emplace_back(made);
        return made;
    }
    void Delete()
    {
        for (const Ref<T>& element : std::exchange(ObjectList, {}))
            if (element) element->DeleteThisObject();
    }
};

/// Gives the name plates the size that the player has chosen.
class Active3DUIBillboard : public YondelBehaviour {
public:
    enum class NameSizeType { Large, Middle, Small };
    void OnUpdate() override;

private:
    Field<float> smallScale{"smallScale", 0.8f}, middleScale{"middleScale", 1}, largeScale{"largeScale", 1.5f};
    std::optional<int> namePlateSizeType; // the size that is shown now
};

} // namespace yondel
