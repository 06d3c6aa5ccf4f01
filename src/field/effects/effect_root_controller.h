#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_cache.h"

#include "engine/effects/effect_instance.h"

namespace yondel {

class EffectTargetController;
class EffectTransformController;
enum class EffectFamily;

/// Creates effects by id: it reuses a dormant effect, clones a playing one, or loads the template. Effects that the
/// player's options exclude aren't created.
class EffectRootController final : public YondelBehaviour {
public:
    static constexpr Vec3 DefaultCreatePosition{0, -100, 0};
    /// The scene's effect root, or null if it has none, as at the title.
    static EffectRootController* FindEffectRoot() { return current.Get(); }

    /// The owner of requests that are made without an owner of their own.
    EffectOwner effectOwner;

    /// Creates an effect that stays at its position.
    void CreateEffectToController(const EffectRequest& request, const EffectLoadNotification& notify = {});
    /// Creates an effect that follows the target, if its template has an EffectTransformController.
    void CreateTransformEffectToController(
        const EffectRequest& request, const EffectAttachment& attachment, const EffectLoadNotification& notify = {});
    /// Creates an effect that stretches from one fighter to another, if its template has an EffectTargetController. The
    /// player's options can't exclude it.
    void CreateTargetEffectToController(const EffectRequest& request, const Ref<SceneObject>& source,
        const Ref<SceneObject>& target, const EffectLoadNotification& notify = {});
    /// Plays the effect of a dropped item. Such effects are never cached.
    void CreateDropItemEffect(int id, bool loop, const EffectLoadNotification& notify);
    /// Plays an effect in the middle of the interface; unless it loops, it ends by itself. `onFailure` is called if no
    /// effect can be created, so callers that wait for the end of the effect must handle both.
    static void CreateOneShotUIEffect(const EffectRequest& request,
        std::function<void(EffectController&)> onResult = {}, std::function<void()> onFailure = {});
    /// Plays an effect in the middle of the interface, and passes it to `notify`, for example EffectHandle::Expect.
    static void CreateOneShotUIEffect(const EffectRequest& request, const EffectLoadNotification& notify);
    /// Plays an effect, waits until it has finished, and destroys it.
    static Routine CreateAndPlayEndEffect(int effectID, Vec3 position = Vec3(0));
    /// Moves an effect to the parent's position, with the scale and rotation that effects need in the interface.
    static void PlaceInInterface(EffectController& effect, Transform* parent);

    void DeleteAllEffect(EffectDeleteType deleteType = EffectDeleteType::All);
    /// Ends the effects on these layers; all if no layers are given.
    void ForceDormancy(EffectDeleteType deleteType, std::span<const int> layers = {});
    void DestroyDropItemEffects();

    SceneObject& NormalEffectRootObject() const { return *NormalEffectObject; }
    /// All effects that follow a target, except enchantments.
    std::vector<EffectTransformController*> GetTransformEffects() const { return TransformEffects(false); }
    /// The enchantments: persistent effects whose target still exists.
    std::vector<EffectTransformController*> GetTransformEnchantEffects() const { return TransformEffects(true); }
    EffectController* FindNormalEffect(std::string_view name) const;
    EffectTargetController* FindTargetEffect(const SceneObject& effectSource) const;

    // Effects that belong to a map's art, by the block manager's cache type: 1 for the field, 2 for a battle.
    void AddArtResourceEffect(SceneObject& effectObj, std::optional<int> cacheType);
    /// Shows the effects of this cache type, and hides those of the other one.
    void SetupArtResourceCache(std::optional<int> cacheType);
    void DestroyArtResourceEffect(std::optional<int> cacheType);
    void DestroyAllArtResourceEffect();

    /// Reads how long dormant effects are kept, which depends on the player's cache setting.
    static void SetupEffectDeadlineTime();
    /// Milliseconds for which an effect is kept dormant after this many reuses.
    static std::uint64_t KeepTime(int recycleCount);
    /// While this is set, effects that are created or reused are kept dormant for these additional milliseconds.
    static inline std::uint64_t effectCustomDeadlineAddTime = 0;

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { effectOwner.Dispose(); }

private:
    using Family = EffectFamily;
    void Create(Family family, const EffectRequest& request, const EffectLoadNotification& notify);
    /// Loads the template and makes the effect. Then calls `setUp`, and reports the effect to the requester.
    void Instantiate(Family family, const EffectRequest& request, const EffectLoadNotification& notify,
        std::function<void(EffectController&)> setUp);
    static void Keep(EffectController& effect, SceneObject& parent, EffectCasheController& cache);
    std::vector<EffectTransformController*> TransformEffects(bool enchantments) const;
    Ref<SceneObject>* ArtParent(std::optional<int> cacheType);
    void OnGlimraClipEventCallback(const EffectInstance::Happening& happening);

    static inline Ref<EffectRootController> current;
    Field<Ref<SceneObject>> NormalEffectObject{"NormalEffectObject"}, DropItemEffectObject{"DropItemEffectObject"},
        TransformEffectObject{"TransformEffectObject"}, TargetEffectObject{"TargetEffectObject"};
    Ref<SceneObject> ArtFieldEffectObject, ArtBattleEffectObject;
    EffectCasheController normalEffectCashe, transformEffectCashe, targetEffectCashe;
    float casheUpdateWaitTime = 0;
};

} // namespace yondel
