/*
 * Creates, reuses and removes the field's effects. A request is served from a cache of earlier
 * effects with the same id if possible; otherwise a template is loaded and instantiated, perhaps
 * in a later frame. Both ways end in the caller's notification, which gets null on failure. New
 * effects are set up, hung under the parent object of their family and entered in a cache before
 * the caller sees them, except drop item effects, which stay out of the caches. Interface and end
 * effects go through the current root, which OnCreate sets, and events from playing effects become
 * sounds and camera shakes here.
 */
#include "field/effects/effect_root_controller.h"

#include "core/platform/platform_configs.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/effects/attached/effect_target_controller.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_handle.h"
#include "field/effects/effect_templates.h"
#include "field/map/block_manager.h"
#include "field/presentation/shake_effect_component.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"

namespace yondel {
namespace {

constexpr float casheUpdatePitch = 1;
// An option row with exactly this range is exempt from the distance check.
constexpr int rangeWithoutLimit = 1000;

/// Owner of requests that must get a result even if the effect root is destroyed meanwhile.
const EffectOwner everybody;

// Times in milliseconds.
std::uint64_t effectDeadlineTime = 50'000, effectDeadlineAddTime = 15'000, effectDeadlineAddTimeLimit = 90'000;

/// Whether the player's options allow this effect at this position.
bool EffectOptionCheck(int id, std::optional<Vec3> pos)
{
    const auto option = EffectOptionTableHelper::Get(id);
    // Ids without an option row are not restricted.
    if (!option) return true;
    const GameConfig& config = Config::GetGameConfig();
    if (!config.CanInstantiateEffect(*option)) return false;
    if (!pos || config.EffectRangeIndex == Config::EFFECT_RANGE_MAX || option->range == rangeWithoutLimit) return true;
    const CameraRootComponent* cameraRoot = CameraUtil::FindCameraRoot();
    const CameraComponent* camera = cameraRoot ? cameraRoot->NormalCameraRoot.Get() : nullptr;
    // Without an active camera there is no point to measure from, so the effect is allowed.
    if (!camera || !camera->object.Active()) return true;
    // The larger radius wins: with a row range of 20 and a player's radius of 35, an effect 35
    // away is still created.
    const int reach = std::max<int>(option->range, config.EffectRangeRadius);
    return glm::distance(*pos, camera->GetCameraTargetPosition()) <= static_cast<float>(reach);
}

/// Destroys all children except those for which `spared` returns true.
void DestroyChildren(SceneObject& parent, const std::function<bool(SceneObject&)>& spared = {})
{
    // Walks a copy of the list, since deleting children may change the original during the loop.
    for (Transform* child : std::vector(parent.transform.Children())) {
        if (spared && spared(child->object)) continue;
        if (auto* effect = child->object.Get<EffectController>()) effect->RequestDelete();
        UIUtility::DeleteObject(&child->object);
    }
}

// True for a follower marked as persistent whose target still exists. Once the target is gone it
// counts as an ordinary effect and is no longer spared by DeleteAllEffect.
bool IsEnchantment(const SceneObject& effect)
{
    const auto* follower = effect.Get<EffectTransformController>();
    return follower && follower->isPresistentEffect && follower->IsExistEffectTarget();
}

void Connect(EffectController& effect, const Ref<SceneObject>& source, const Ref<SceneObject>& target)
{
    // A template without a target controller is left as a plain effect at the source's position.
    if (!effect.myTargetCtrl) return;
    effect.myTargetCtrl->AttachSource(source);
    effect.myTargetCtrl->AttachTarget(target);
}

void StandAt(EffectController& effect, std::optional<Vec3> pos)
{
    effect.transform.SetPosition(pos.value_or(EffectRootController::DefaultCreatePosition));
}

} // namespace

void EffectRootController::OnCreate()
{
    current = this;
    SetupEffectDeadlineTime();
    // Keeps parents that are already assigned and creates the missing ones. The other methods
    // dereference these four without a test, so this has to run before requests arrive.
    const auto need = [&](Ref<SceneObject>& parent, const char* name) {
        if (!parent) parent = &object.GetScene().Create(name, &transform);
    };
    need(NormalEffectObject, "NormalEffect");
    need(DropItemEffectObject, "DropItemEffect");
    need(TransformEffectObject, "TransformEffect");
    need(TargetEffectObject, "TargetEffect");
}

void EffectRootController::OnEnable()
{
    // Paired with the removal in OnDisable, so events are handled only while this component is
    // enabled.
    EffectInstance::happened.Add<&EffectRootController::OnGlimraClipEventCallback>(*this);
}
void EffectRootController::OnDisable() { EffectInstance::happened.RemoveAll(*this); }

void EffectRootController::OnUpdate()
{
    casheUpdateWaitTime -= object.GetScene().time.smoothDelta;
    if (casheUpdateWaitTime >= 0) return;
    // Restarts from the full pitch, so a long frame leads to one update and not to several in a
    // row.
    casheUpdateWaitTime = casheUpdatePitch;
    normalEffectCashe.UpdateList();
    transformEffectCashe.UpdateList();
}

void EffectRootController::SetupEffectDeadlineTime()
{
    const int mode = Config::GetGameConfig().CacheMode;
    // The settings are multiplied by 1000 to give the milliseconds that KeepTime works with.
    effectDeadlineTime = 1000 * GameSettingsHelper::EffectCacheTime(mode);
    effectDeadlineAddTime = 1000 * GameSettingsHelper::EffectCacheAddTime(mode);
    effectDeadlineAddTimeLimit = 1000 * GameSettingsHelper::EffectCacheAddTimeLimit(mode);
}

// Effects that are reused often are kept longer, up to a limit. With the initial values and no
// custom time, 3 reuses give 50,000 + 45,000 = 95,000 ms; 10 reuses would add 150,000 but are
// capped at 90,000, giving 140,000 ms.
std::uint64_t EffectRootController::KeepTime(int recycleCount)
{
    // Clamped before the cast, because a negative count would turn into a huge unsigned number.
    const std::uint64_t added = static_cast<std::uint64_t>(std::max(recycleCount, 0)) * effectDeadlineAddTime;
    return effectDeadlineTime + effectCustomDeadlineAddTime + std::min(added, effectDeadlineAddTimeLimit);
}

void EffectRootController::Instantiate(Family family, const EffectRequest& request,
    const EffectLoadNotification& notify, std::function<void(EffectController&)> setUp)
{
    LoadEffectTemplate(
        request.id, family, [root = Ref(this), request, notify, setUp = std::move(setUp)](const TemplatePtr& from) {
            // The root may be destroyed during loading. This test comes before setUp, whose
            // lambdas use the root through a plain this.
            if (!root || !from) return notify.ResultController(nullptr);
            SceneObject& made = root->object.GetScene().Make(*from);
            made.name = from->Name();
            made.transform.SetPosition(request.pos.value_or(DefaultCreatePosition));
            made.transform.SetRotation(noTurn);
            made.SetActive(true);
            auto& effect = made.Need<EffectController>();
            effect.Initialize(request);
            // Runs before the notification, so that the receiver gets an effect already placed and
            // cached and can override its placement.
            setUp(effect);
            notify.ResultController(&effect);
        });
}

void EffectRootController::Keep(EffectController& effect, SceneObject& parent, EffectCasheController& cache)
{
    effect.transform.SetParent(&parent.transform);
    // Remembered separately, because PlaceInInterface moves interface effects to another parent
    // afterwards.
    effect.defaultParentTransform = &parent.transform;
    cache.AddCasheObject(effect);
}

void EffectRootController::CreateEffectToController(const EffectRequest& request, const EffectLoadNotification& notify)
{
    Create(Family::Normal, request, notify);
}

void EffectRootController::Create(Family family, const EffectRequest& request, const EffectLoadNotification& notify)
{
    // Interface effects are checked without their position, so the distance limit does not apply
    // to them.
    if (!EffectOptionCheck(request.id, family == Family::Interface ? std::nullopt : request.pos))
        return notify.ResultController(nullptr);
    // Normal and interface effects share this cache, so either kind of request can reuse an effect
    // made for the other.
    if (EffectController* effect = normalEffectCashe.GetCacheObjectOrInstantiate(request.id)) {
        effect->RecycleInitialize(request);
        StandAt(*effect, request.pos);
        if (request.lookAt) effect->transform.LookAt(*request.lookAt);
        return notify.ResultController(effect);
    }
    // Instantiate applies the position but not the direction, so lookAt is carried along and
    // applied here.
    Instantiate(family, request, notify, [this, lookAt = request.lookAt](EffectController& effect) {
        Keep(effect, *NormalEffectObject, normalEffectCashe);
        if (lookAt) effect.transform.LookAt(*lookAt);
    });
}

void EffectRootController::CreateTransformEffectToController(
    const EffectRequest& wanted, const EffectAttachment& attachment, const EffectLoadNotification& notify)
{
    EffectRequest request = wanted;
    // The target's position replaces the one in the request. Without a target the distance check
    // is skipped and the effect stands at the default position.
    request.pos = attachment.target ? std::optional(attachment.target->Position()) : std::nullopt;
    if (!EffectOptionCheck(request.id, request.pos)) return notify.ResultController(nullptr);
    if (EffectController* effect = transformEffectCashe.GetCacheObjectOrInstantiate(request.id)) {
        StandAt(*effect, request.pos);
        // Needs no null test, since the setup below puts only effects with a transform controller
        // into this cache. The call takes the request as well, in place of RecycleInitialize.
        effect->myTransformCtrl->RecycleAttachTarget(request, attachment);
        return notify.ResultController(effect);
    }
    // Second choice: templates without a transform controller were put into the normal cache when
    // first made, so they are found here.
    if (EffectController* effect = normalEffectCashe.GetCacheObjectOrInstantiate(request.id)) {
        effect->RecycleInitialize(request);
        StandAt(*effect, request.pos);
        if (effect->myTransformCtrl) effect->myTransformCtrl->AttachTarget(attachment);
        return notify.ResultController(effect);
    }
    Instantiate(Family::Transform, request, notify, [this, attachment](EffectController& effect) {
        if (!effect.myTransformCtrl) return Keep(effect, *NormalEffectObject, normalEffectCashe);
        effect.myTransformCtrl->AttachTarget(attachment);
        Keep(effect, *TransformEffectObject, transformEffectCashe);
    });
}

void EffectRootController::CreateTargetEffectToController(const EffectRequest& wanted, const Ref<SceneObject>& source,
    const Ref<SceneObject>& target, const EffectLoadNotification& notify)
{
    // The source is required because the effect starts at its position.
    if (!source) return notify.ResultController(nullptr);
    EffectRequest request = wanted;
    request.pos = source->transform.Position();
    EffectController* effect = targetEffectCashe.GetCacheObjectOrInstantiate(request.id);
    // Searches both caches, because the setup below picks the cache by whether the effect has a
    // target controller.
    if (!effect) effect = normalEffectCashe.GetCacheObjectOrInstantiate(request.id);
    if (effect) {
        effect->RecycleInitialize(request);
        StandAt(*effect, request.pos);
        Connect(*effect, source, target);
        return notify.ResultController(effect);
    }
    Instantiate(Family::Target, request, notify, [this, source, target](EffectController& made) {
        Connect(made, source, target);
        // The parent is the same in both cases; only the cache differs.
        Keep(made, *TargetEffectObject, made.myTargetCtrl ? targetEffectCashe : normalEffectCashe);
    });
}

void EffectRootController::CreateDropItemEffect(int id, bool loop, const EffectLoadNotification& notify)
{
    if (!EffectOptionCheck(id, std::nullopt)) return notify.ResultController(nullptr);
    // Instantiates on each request without looking into a cache. DestroyDropItemEffects clears
    // these effects through their common parent.
    Instantiate(Family::DropItem, {.id = id, .loop = loop}, notify,
        [this](EffectController& effect) { effect.transform.SetParent(&DropItemEffectObject->transform); });
}

void EffectRootController::CreateOneShotUIEffect(
    const EffectRequest& request, std::function<void(EffectController&)> onResult, std::function<void()> onFailure)
{
    // Turns the nullable result into two callbacks, of which one is chosen per result.
    CreateOneShotUIEffect(request,
        {everybody, [onResult = std::move(onResult), onFailure = std::move(onFailure)](EffectController* effect) {
             if (effect)
                 SafeInvoke(onResult, *effect);
             else
                 SafeInvoke(onFailure);
         }});
}

void EffectRootController::CreateOneShotUIEffect(const EffectRequest& request, const EffectLoadNotification& notify)
{
    if (!current) return notify.ResultController(nullptr);
    // The outer notification has an owner that outlasts the caller, so this lambda still runs if
    // the caller is gone. Forwarding to notify then ends the effect.
    current->Create(Family::Interface, request,
        {everybody, [notify](EffectController* effect) {
             if (effect) {
                 const auto& windows = WindowManager::GetInstance();
                 // Without a window manager the effect keeps its parent but still gets the
                 // interface's scale and rotation.
                 PlaceInInterface(*effect, windows ? &windows->transform : effect->transform.Parent());
                 // Must follow PlaceInInterface, which sets the local position to zero.
                 effect->transform.SetLocalPosition({0, 0, 1});
             }
             notify.ResultController(effect);
         }});
}

void EffectRootController::PlaceInInterface(EffectController& effect, Transform* parent)
{
    // The parent comes first, since the values below are relative to it.
    effect.transform.SetParent(parent);
    effect.transform.SetLocalPosition(Vec3(0));
    effect.transform.SetLocalScale(Vec3(GlobalConstants::UI_EFFECT_SCALE_RATE));
    effect.transform.SetLocalAngles({0, 180, 0});
}

// Plays an effect and waits for its end. If the routine is destroyed early, the handle's
// destructor ends the effect.
Routine EffectRootController::CreateAndPlayEndEffect(int effectID, Vec3 position)
{
    if (effectID == 0 || !current) co_return;
    EffectHandle handle;
    // Self-destruction is switched off because the routine deletes the effect itself after
    // playback.
    current->CreateEffectToController({.id = effectID, .pos = position},
        handle.Expect([](EffectController& effect) { effect.isSelfDestruct = false; }));
    // A failed load also clears the loading flag and leaves the handle empty, so the wait ends
    // then too. The handle is tested before IsPlaying because the effect may have ended by itself.
    co_await Until([&] { return !handle.IsLoading() && !(handle && handle->IsPlaying()); });
    if (handle) handle->RequestDelete();
}

void EffectRootController::DeleteAllEffect(EffectDeleteType deleteType)
{
    DestroyChildren(*NormalEffectObject);
    // Each cache is cleared along with its objects, so that it does not hand out destroyed
    // effects.
    normalEffectCashe.Clear();
    DestroyDropItemEffects();
    DestroyChildren(*TargetEffectObject);
    targetEffectCashe.Clear();
    // Returns before the cache is cleared, since it still holds the spared enchantments.
    if (deleteType == EffectDeleteType::PresistentEffectExclusion)
        return DestroyChildren(*TransformEffectObject, IsEnchantment);
    DestroyChildren(*TransformEffectObject);
    transformEffectCashe.Clear();
}

void EffectRootController::ForceDormancy(EffectDeleteType deleteType, std::span<const int> layers)
{
    // Works through the caches and so does not reach drop item effects.
    for (auto* cache : {&normalEffectCashe, &targetEffectCashe, &transformEffectCashe})
        cache->ForceDormancy(deleteType, layers);
}

void EffectRootController::DestroyDropItemEffects() { DestroyChildren(*DropItemEffectObject); }

std::vector<EffectTransformController*> EffectRootController::TransformEffects(bool enchantments) const
{
    std::vector<EffectTransformController*> found;
    for (const Transform* child : TransformEffectObject->transform.Children()) {
        auto* follower = child->object.Get<EffectTransformController>();
        // The flag selects one of two disjoint groups: true gives the enchantments, false the
        // remaining followers.
        if (follower && IsEnchantment(child->object) == enchantments) found.push_back(follower);
    }
    return found;
}

EffectController* EffectRootController::FindNormalEffect(std::string_view name) const
{
    // Objects carry their template's name, so this matches by template and not by request.
    const Transform* found = NormalEffectObject->transform.Find(name);
    return found ? found->object.Get<EffectController>() : nullptr;
}

EffectTargetController* EffectRootController::FindTargetEffect(const SceneObject& effectSource) const
{
    for (EffectTargetController* effect : TargetEffectObject->Below<EffectTargetController>())
        if (effect->IsMyEffectSource(effectSource)) return effect;
    return nullptr;
}

// Returns the address of the member itself, so that callers can fill or empty it. An empty or
// other cache type gives null, and the callers then do nothing.
Ref<SceneObject>* EffectRootController::ArtParent(std::optional<int> cacheType)
{
    if (cacheType == BlockManager::CacheTypeField) return &ArtFieldEffectObject;
    return cacheType == BlockManager::CacheTypeBattle ? &ArtBattleEffectObject : nullptr;
}

void EffectRootController::AddArtResourceEffect(SceneObject& effectObj, std::optional<int> cacheType)
{
    Ref<SceneObject>* parent = ArtParent(cacheType);
    if (!parent) return;
    const char* name = parent == &ArtFieldEffectObject ? "ArtFieldEffectObject(Field)" : "ArtFieldEffectObject(Battle)";
    // Created on first use, and again after DestroyArtResourceEffect has emptied the member.
    if (!*parent) *parent = &object.GetScene().Create(name, &transform);
    effectObj.transform.SetParent(&(*parent)->transform);
}

void EffectRootController::SetupArtResourceCache(std::optional<int> cacheType)
{
    const Ref<SceneObject>* shown = ArtParent(cacheType);
    if (!shown) return;
    UIUtility::SetActive(*shown, true);
    // Showing one group hides the other, so field and battle art effects are not visible together.
    UIUtility::SetActive(shown == &ArtFieldEffectObject ? ArtBattleEffectObject : ArtFieldEffectObject, false);
}

void EffectRootController::DestroyArtResourceEffect(std::optional<int> cacheType)
{
    // The member is emptied in the same step, so a later AddArtResourceEffect starts with a new
    // parent.
    if (Ref<SceneObject>* parent = ArtParent(cacheType)) UIUtility::DeleteObject(std::exchange(*parent, nullptr));
}

void EffectRootController::DestroyAllArtResourceEffect()
{
    DestroyArtResourceEffect(BlockManager::CacheTypeField);
    DestroyArtResourceEffect(BlockManager::CacheTypeBattle);
}

void EffectRootController::OnGlimraClipEventCallback(const EffectInstance::Happening& happening)
{
    const EffectEvent& event = happening.event;
    const Transform& source = happening.effect.transform;
    if (event.kind == "se" && SoundManager::isValid()) {
        // Parameters of zero or less count as unset and become 1; 0.5 stays 0.5.
        const auto orOne = [](float value) { return value > 0 ? value : 1; };
        // An effect outside this root's hierarchy plays its sound at the origin instead of its own
        // position.
        SoundManager::OneShotSE(event.IntParam1, source.IsBelow(transform) ? source.Position() : Vec3(0), "effect_se",
            orOne(event.FloatParam1), orOne(event.FloatParam2), event.IntParam2 != 0);
    } else if (event.kind == "shake") {
        // The shake is dropped if there is no shake component; otherwise the event's first integer
        // selects its data row.
        if (ShakeEffectComponent* shake = CameraUtil::GetShakeEffectComponent())
            shake->StartEffect(ShakeCameraHelper::GetShakeCameraRowData(static_cast<std::uint32_t>(event.IntParam1)),
                source.Position());
    }
}

} // namespace yondel
