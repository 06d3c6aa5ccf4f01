#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_cache.h"

#include "engine/effects/effect_instance.h"

namespace yondel {

class EffectTargetController;
class EffectTransformController;
enum class EffectFamily;

/// Makes every effect that is asked for by its id: it wakes one that sleeps, clones one that plays, or loads the
/// template. What the player's options rule out is not made.
class EffectRootController final : public YondelBehaviour {
public:
    static constexpr Vec3 DefaultCreatePosition{0, -100, 0};
    /// The scene's; none outside of the field.
    static EffectRootController* FindEffectRoot() { return current.Get(); }

    /// For requesters without an owner of their own.
    EffectOwner effectOwner;

    /// It stays where it is put.
    void CreateEffectToController(const EffectRequest& request, const EffectLoadNotification& notify = {});
    /// It follows the target, when its template has an EffectTransformController.
    void CreateTransformEffectToController(
        const EffectRequest& request, const EffectAttachment& attachment, const EffectLoadNotification& notify = {});
    /// It reaches from one fighter to another, when its template has an EffectTargetController.
    void CreateTargetEffectToController(const EffectRequest& request, const Ref<SceneObject>& source,
        const Ref<SceneObject>& target, const EffectLoadNotification& notify = {});
    /// Never cached.
    void CreateDropItemEffect(int id, bool loop, const EffectLoadNotification& notify);
    /// Plays in the middle of the interface and ends by itself. Whoever waits for it needs `onFailure` as well, which
    /// is called when there will be no effect.
    static void CreateOneShotUIEffect(const EffectRequest& request,
        std::function<void(EffectController&)> onResult = {}, std::function<void()> onFailure = {});
    /// The same for an EffectHandle or any other notification.
    static void CreateOneShotUIEffect(const EffectRequest& request, const EffectLoadNotification& notify);
    /// Ends when the effect has played; that is then destroyed.
    static Routine CreateAndPlayEndEffect(int effectID, Vec3 position = Vec3(0));
    /// Gives an effect the size and turn in which the interface shows it, at the parent's place.
    static void PlaceInInterface(EffectController& effect, Transform* parent);

    void DeleteAllEffect(EffectDeleteType deleteType = EffectDeleteType::All);
    /// Those on these layers; with none, all.
    void ForceDormancy(EffectDeleteType deleteType, std::span<const int> layers = {});
    void DestroyDropItemEffects();

    SceneObject& NormalEffectRootObject() const { return *NormalEffectObject; }
    /// All that follow something, but for the enchantments.
    std::vector<EffectTransformController*> GetTransformEffects() const { return TransformEffects(false); }
    /// The persistent ones that still have their target.
    std::vector<EffectTransformController*> GetTransformEnchantEffects() const { return TransformEffects(true); }
    EffectController* FindNormalEffect(std::string_view name) const;
    EffectTargetController* FindTargetEffect(const SceneObject& effectSource) const;

    // The effects of a map's art, by the block manager's cache type: 1 for the field, 2 for a battle.
    void AddArtResourceEffect(SceneObject& effectObj, std::optional<int> cacheType);
    /// Shows those of this type and hides the others.
    void SetupArtResourceCache(std::optional<int> cacheType);
    void DestroyArtResourceEffect(std::optional<int> cacheType);
    void DestroyAllArtResourceEffect();

    /// Reads how long sleeping effects are kept in the player's cache mode.
    static void SetupEffectDeadlineTime();
    /// Milliseconds of sleep for an effect that has been reused so often.
    static std::uint64_t KeepTime(int recycleCount);
    /// Further milliseconds for the effects that are made or reused while it is set.
    static inline std::uint64_t effectCustomDeadlineAddTime = 0;

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { effectOwner.Dispose(); }

private:
    using Family = EffectFamily;
    void Create(Family family, const EffectRequest& request, const EffectLoadNotification& notify);
    /// Loads the template and hands the new effect to `setUp`, then to the requester.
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
