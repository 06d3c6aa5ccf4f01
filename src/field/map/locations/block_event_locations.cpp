/*
 * Turns the event locations in the server's block data into scene objects with a collider, an
 * effect or a wall model, and keeps them in step with the server. InitEventLocation clears the
 * previous block's locations and builds the new ones below a common root. Later messages change a
 * location by its id: the stored block data first, then the live location if there is one, and
 * last OnEventLocationChanged is raised. Announced erasures wait in a list until
 * UpdateEventlocationTimeErase finds them due.
 */
#include "field/map/locations/block_event_locations.h"

#include "boot/game_main_object.h"
#include "boot/scene_loading.h"
#include "core/game_time.h"
#include "core/names.h"
#include "field/effects/attached/warp_effect_controller.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/locations/location_kinds.h"
#include "field/objects/field_manager.h"
#include "player/user_info_model.h"
#include "resources/resource_store.h"
#include "resources/resources_manager.h"

namespace yondel {

namespace {

using namespace enum_event_type;

/// The id of the location's effect or wall; 0 for none.
int FirstArgument(const ActiveBlockEventLocation& info)
{
    return info.location.typeargs.empty() ? 0 : info.location.typeargs.front();
}

Vec3 SizeOf(const eventlocation_struct& location) { return {location.scale.x, location.scale.y, location.scale.z}; }

void PlaceEffect(const ActiveBlockEventLocation& info, EffectController& made)
{
    const Transform& place = info.rectInfo.gameObj->transform;
    made.transform.SetPosition(place.Position());
    made.transform.SetRotation(place.Rotation());
    if (info.rectInfo.collider) {
        const Vec3 size = SizeOf(info.location);
        // Effects cover the location's footprint but keep their height: a size of {10, 10, 2}
        // gives a scale of {10, 1, 2}. Material effects aren't stretched.
        made.transform.SetLocalScale(info.locationType == material ? Vec3(1) : Vec3(size.x, 1, size.z));
    }
    if (auto* gate = made.object.Get<WarpEffectController>()) {
        gate->IsReset = true;
        if (info.locationType == effect && EffectID::IsWarpEffectID(FirstArgument(info)))
            gate->IsPassable = info.location.active;
    }
}

// Hangs the model below the location's object, so that it moves, turns and is hidden with it. Each
// activation of a wall loads its model again, so the previous one must go first, or the models
// would pile up.
void PlaceModel(ActiveBlockEventLocation& info, const ObjectTemplate& model)
{
    Scene& scene = Scene::Current();
    if (info.model) scene.DestroyNow(info.model.Get());
    info.model = &scene.Make(model, &info.rectInfo.gameObj->transform);
    info.model->transform.SetLocalPosition(Vec3(0));
    info.model->transform.SetLocalRotation(noTurn);
    info.model->transform.SetLocalScale(SizeOf(info.location));
}

// Waits for the end of loading and tries once more. It passes false for isRetry, so a location
// that is still missing then is given up. The manager is looked up after the wait because it may
// have changed meanwhile.
Routine SetActiveAfterLoading(std::uint32_t locationId, bool flag)
{
    co_await Until([] { return !UISceneLoading::IsUISceneAwakeAndLoading; });
    if (const auto& blocks = BlockManager::GetInstance()) blocks->SetBlockEventlocationActive(locationId, flag, false);
}

/// The location in the server's data of the player's block. The block is rebuilt from these data after an event scene
/// on another map, so they must follow all changes, even while the block isn't loaded.
eventlocation_struct* SentLocation(std::uint32_t locationId)
{
    // The result points into the block's own vector, so it must be used at once and not kept.
    const auto& blocks = BlockManager::GetInstance();
    const auto block = blocks ? blocks->GetAreaBlockData(UserInfoModel::Get().MasterAreaBlock) : nullptr;
    if (!block || !block->svData) return nullptr;
    auto& sent = block->svData->block.eventlocations;
    const auto found = std::ranges::find(sent, locationId, &eventlocation_struct::eventlocid);
    return found == sent.end() ? nullptr : &*found;
}

} // namespace

Collider* BlockEventLocations::AddCollider(SceneObject& object, const eventlocation_struct& location)
{
    using namespace enum_blockrect_type;
    switch (location.type) {
    case rect:
    case crect:
    case lrect:
    case srect: {
        auto& box = object.Add<BoxCollider>();
        // The scale holds full edge lengths, which is why CollisionDetection compares with half of
        // them.
        box.size = SizeOf(location);
        return &box;
    }
    case pole:
    case circle: {
        auto& capsule = object.Add<CapsuleCollider>();
        capsule.radius = location.scale.x;
        capsule.height = location.scale.y;
        return &capsule;
    }
    default:
        return nullptr;
    }
}

void BlockEventLocations::MakeLocationRoot()
{
    // The old root must be destroyed before its reference is overwritten, or its objects would
    // stay in the scene.
    DestroyEventLocation();
    BlockEventLocationRoot = &Scene::Current().Create("BlockEventLocationRoot");
}

void BlockEventLocations::InitEventLocation(const block_data_struct& block)
{
    MakeLocationRoot();
    for (const eventlocation_struct& location : block.eventlocations) {
        // A location without a known shape gets no object, so later changes for its id reach only
        // the stored block data.
        if (location.type == enum_blockrect_type::unkown) continue;
        const auto info = ActiveEventLocationList.emplace_back(CreateActiveBlockEventLocation(location));
        OnEventLocationAdd(*info);
        if (const auto& field = FieldManager::GetInstance(); field && info->locationType == material)
            field->MakeFieldMaterialUI(info->rectInfo);
    }
}

void BlockEventLocations::DestroyEventLocation()
{
    // The list is emptied before the handlers run, so they no longer find these locations, and
    // changes they make to the list can't disturb the loop.
    for (const auto& info : std::exchange(ActiveEventLocationList, {})) {
        info->effectCtrl.Release();
        OnEventLocationDelete(*info);
    }
    if (BlockEventLocationRoot) Scene::Current().DestroyNow(BlockEventLocationRoot.Get());
}

Shared<ActiveBlockEventLocation> BlockEventLocations::CreateActiveBlockEventLocation(
    const eventlocation_struct& location)
{
    const auto info = Shared<ActiveBlockEventLocation>::Make();
    info->location = location;
    info->locationType = static_cast<enum_event_type::type>(location.locationtype);

    SceneObject& object = Scene::Current().Create("eventloc_" + std::to_string(location.eventlocid),
        BlockEventLocationRoot ? &BlockEventLocationRoot->transform : nullptr);
    object.SetActive(false);
    // The point depends on the kind and the sent position, so both must be set by now.
    object.transform.SetPosition(GetEventLocationPoint(*info));
    object.transform.SetLocalAngles(Vec3(0, location.position.direction, 0));
    const bool takesTaps = info->locationType == fishing_tap;
    object.layer = (takesTaps ? LayerUtility::FishingTapHit : LayerUtility::Default).Layer;
    Collider* collider = AddCollider(object, location);
    if (collider) collider->contactOnly = !takesTaps;
    // warp posts can be found even while they are inactive
    object.SetActive(location.active || info->locationType == warppost);
    // isActive follows the server's flag, not the object's state: a closed warp post has an active
    // object but isn't touched. The effect and the model are placed with gameObj and collider, so
    // this must come before their creation.
    info->rectInfo = {
        .eventID = location.eventlocid, .gameObj = &object, .collider = collider, .isActive = location.active};

    CreateEventLocationEffect(*info);
    CreateEventLocationModel(*info);
    return info;
}

Vec3 BlockEventLocations::GetEventLocationPoint(const ActiveBlockEventLocation& info)
{
    constexpr float cAddRaycastGroundHeight = 5;
    const Vec3 sent(info.location.position.x, info.location.position.y, info.location.position.z);
    if (!LocationKind::Of(info.locationType).isOnGround) return sent;
    const auto ground = PhysicsOf(Scene::Current()).Ground(sent, LayerUtility::MapCollision, cAddRaycastGroundHeight);
    return ground ? ground->point : sent;
}

void BlockEventLocations::CreateEventLocationEffect(ActiveBlockEventLocation& info)
{
    const int id = FirstArgument(info);
    if (FieldScene::IsInBattle() || id == 0 || !LocationKind::Of(info.locationType).hasEffect) return;
    // A gate is visible even while it is closed.
    const bool isGate = info.locationType == effect && EffectID::IsWarpEffectID(id);
    // An existing gate is switched between open and closed in place. Any other effect is made
    // anew, which is why callers release the old one first.
    if (isGate && info.effectCtrl) {
        if (auto* gate = info.effectCtrl->object.Get<WarpEffectController>()) {
            gate->IsPassable = info.location.active;
            gate->IsReset = gate->IsInitialEffectCreation;
        }
    } else if (auto* root = EffectRootController::FindEffectRoot(); root && (isGate || info.location.active)) {
        root->CreateEffectToController({.id = id, .loop = true},
            info.effectCtrl.Expect([&info](EffectController& made) { PlaceEffect(info, made); }));
    }
}

void BlockEventLocations::CreateEventLocationModel(ActiveBlockEventLocation& info)
{
    const int id = FirstArgument(info);
    if (!info.location.active || id == 0 || !LocationKind::Of(info.locationType).hasWall) return;
    // Loading may end after the location is gone, so WhileAlive guards the captured reference. The
    // scene object is checked separately because it can be destroyed while the location is still
    // held elsewhere.
    ResourceStore::Instance().LoadResourceAsync<const ObjectTemplate>(
        ResourcesPath::LocationWallModelPath(static_cast<std::uint32_t>(id)),
        WhileAlive(info, [&info](const TemplatePtr& model) {
            if (model && info.rectInfo.gameObj) PlaceModel(info, *model);
        }));
}

void BlockEventLocations::CreatePopEnemyEffect(SceneObject& object)
{
    if (auto* root = EffectRootController::FindEffectRoot())
        root->CreateTransformEffectToController({.id = EffectTransformID::PopEnemy}, {.target = &object.transform});
}

Shared<ActiveBlockEventLocation> BlockEventLocations::FindLocation(std::uint32_t locationId) const
{
    for (const auto& info : ActiveEventLocationList)
        if (info->location.eventlocid == locationId) return info;
    return nullptr;
}

void BlockEventLocations::SetBlockEventlocationActive(std::uint32_t locationId, bool flag, bool isRetry)
{
    // Comes before the search below, which returns early when the block's locations aren't in the
    // scene.
    if (eventlocation_struct* sent = SentLocation(locationId)) sent->active = flag;
    const auto info = FindLocation(locationId);
    if (!info) {
        if (isRetry && UISceneLoading::IsUISceneAwakeAndLoading)
            GameMainObject::StartCoroutineFromOutside(SetActiveAfterLoading(locationId, flag));
        return;
    }
    // Both flags must agree: RunEventLocations reads the one in rectInfo, while effects and models
    // go by the one in location.
    info->rectInfo.isActive = info->location.active = flag;
    if (info->locationType != warppost) info->rectInfo.gameObj->SetActive(flag);
    // A gate's effect is kept so that it can be updated below. Other effects are dropped, and come
    // back only if the flag is true.
    if (!EffectID::IsWarpEffectID(FirstArgument(*info))) info->effectCtrl.Release();
    CreateEventLocationEffect(*info);
    CreateEventLocationModel(*info);
    if (const auto& field = FieldManager::GetInstance()) field->UpdateFieldMaterialUI(info->rectInfo);
    OnEventLocationChanged(*info);
}

void BlockEventLocations::UpdateEventLocationParemerter(std::uint32_t locationId, const std::vector<std::int32_t>& args)
{
    if (eventlocation_struct* sent = SentLocation(locationId)) sent->typeargs = args;
    const auto info = FindLocation(locationId);
    if (!info) return;
    info->location.typeargs = args;
    // Only this kind shows new arguments at once. Other kinds keep their present effect or model,
    // and use the new arguments when these are next created.
    if (info->locationType == fishing_spawn) {
        info->effectCtrl.Release();
        CreateEventLocationEffect(*info);
    }
    OnEventLocationChanged(*info);
}

void BlockEventLocations::OnRecvBlockEventlocationActive(const std::vector<eventlocation_activa_struct>& locations)
{
    for (const auto& one : locations) SetBlockEventlocationActive(one.eventlocationid, one.flag, true);
}

void BlockEventLocations::OnRecvBlockEventLocationParameterUpdate(
    const std::vector<eventlocation_eventarg_struct>& locations)
{
    for (const auto& one : locations) UpdateEventLocationParemerter(one.eventlocationid, one.eventarg);
}

void BlockEventLocations::OnRecvBlockEventlocationTimeErase(
    const std::vector<eventlocation_timeerase_struct>& locations)
{
    constexpr int cEventlocationTimeEraseEffectTrigger = 2;
    const UserInfoModel& player = UserInfoModel::Get();
    for (const auto& one : locations) {
        // The area and block are stored with the message so that it can't switch off a location
        // with the same id elsewhere.
        LocationTimeEraseList.push_back({one, player.MasterAreaCode, player.MasterAreaId, player.MasterAreaBlock});
        if (const auto info = FindLocation(one.eventlocationid); info && info->effectCtrl) {
            info->effectCtrl->KickTrigger(cEventlocationTimeEraseEffectTrigger);
            info->effectCtrl->SetFinishKickTrigger({});
        }
    }
}

void BlockEventLocations::UpdateEventlocationTimeErase()
{
    // Entries that aren't due go back into the emptied list; the others are dropped, even if the
    // player has left the block. An erase time of 2000 is due at exactly 2000.
    for (const LocationTimeEraseInfo& erase : std::exchange(LocationTimeEraseList, {})) {
        if (GameTime::Now().time < erase.data.erasetime)
            LocationTimeEraseList.push_back(erase);
        else if (UserInfoModel::Get().IsSameAreaBlock(erase.areaCode, erase.areaId, erase.blockId))
            SetBlockEventlocationActive(erase.data.eventlocationid, false, true);
    }
}

} // namespace yondel
