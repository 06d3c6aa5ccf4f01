/*
 * Keeps the battle's areas in step with the server and reports when this client's fighters enter
 * or leave them. New and changed locations both go through Apply, which matches them by id.
 * Conquest areas are objects that check the fighters themselves and report through
 * SendJoinInConquestArea. Effect and buff areas are entries in eventLocationList, each with a
 * scene object, and RunEventLocations checks them. Both kinds remember who is inside, so that only
 * changes are sent.
 */
#include "yondel/battle/areas/yondel_battle_areas.h"

#include "core/names.h"
#include "core/ui_utility.h"
#include "field/effects/effect_root_controller.h"
#include "net/messages.h"
#include "protocol/yondel_battle.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/physics/physics.h"

namespace yondel {

// Takes the list by value because the routine goes on over many frames, when the caller's list may
// be gone.
Routine YondelBattleAreas::InitializeEventLocation(std::vector<eventlocation_struct> els)
{
    ClearEventLocations();
    // The routine holds on to the root of the battle it began in, and so can tell after each pause
    // whether that battle is still there.
    const Ref<SceneObject> battleRoot = battle.YondelBattleObjectRoot;
    for (const eventlocation_struct& el : els) {
        if (!battleRoot) co_return; // the battle has ended meanwhile
        Apply(el);
        co_await NextFrame();
    }
}

void YondelBattleAreas::OnUpdateEventLocation(const std::vector<eventlocation_struct>& els)
{
    if (!battle.CharacterRoot) return;
    for (const eventlocation_struct& el : els) Apply(el);
}

// The areas go first, and each conquest area deletes its own symbol. The shared root of the other
// areas' objects follows, and CreateEventLocationSingle makes a new one when there is none.
void YondelBattleAreas::ClearEventLocations()
{
    conquestAreas.clear();
    eventLocationList.clear();
    UIUtility::DeleteObject(BlockEventLocationRoot);
}

void YondelBattleAreas::Apply(const eventlocation_struct& el)
{
    for (const auto& area : conquestAreas) {
        if (area->El.eventlocid != el.eventlocid) continue;
        area->OnEventLocationUpdate(el);
        // The area forgets its fighters without a message when it is switched off, so the leave of
        // the player's own yondel is sent from here.
        if (!el.active) SendJoinInConquestArea(false, battle.SelfObjectID, el.eventlocid);
        return;
    }
    const auto known =
        std::ranges::find(eventLocationList, el.eventlocid, [](const auto& info) { return info->location.eventlocid; });
    if (known == eventLocationList.end()) return CreateEventLocationSingle(el);
    Location& info = **known;
    // For a known effect or buff area only the active flag can change. A new position or scale
    // under the same id is not taken over.
    if (el.active == info.rectInfo.isActive) return;
    // Must be set before the effect is renewed, which depends on it. The list of fighters inside
    // stays as it is, so that the next RunEventLocations finds them outside and sends their
    // leaves.
    info.rectInfo.isActive = el.active;
    info.rectInfo.gameObj->SetActive(el.active);
    CreateEventLocationEffect(info);
}

void YondelBattleAreas::CreateEventLocationSingle(const eventlocation_struct& el)
{
    if (el.locationtype == enum_event_type::conquestarea) {
        const auto area = conquestAreas.emplace_back(Shared<YondelBattleConquestArea>::Make(battle, el));
        return OnAddConquestArea(*area);
    }
    // Other types get no entry and no object here.
    if (el.locationtype != enum_event_type::effect && el.locationtype != enum_event_type::buffarea) return;

    Scene& scene = Scene::Current();
    if (!BlockEventLocationRoot) BlockEventLocationRoot = &scene.Create("YondelBattleBlockEventLocationRoot");
    SceneObject& object = scene.Create("eventloc_" + std::to_string(el.eventlocid), &BlockEventLocationRoot->transform);
    object.layer = LayerUtility::Default.Layer;
    object.transform.SetPosition({el.position.x, el.position.y, el.position.z});
    object.transform.SetAngles(Vec3(0, el.position.direction, 0));
    Collider* collider = BlockEventLocations::AddCollider(object, el);
    if (collider) collider->contactOnly = true;
    object.SetActive(el.active);

    const auto info = eventLocationList.emplace_back(Shared<Location>::Make());
    info->locationType = static_cast<enum_event_type::type>(el.locationtype);
    info->location = el;
    info->rectInfo = {.eventID = el.eventlocid, .gameObj = &object, .collider = collider, .isActive = el.active};
    CreateEventLocationEffect(*info);
}

// The old effect is released first, so an area that is off or has no effect id ends up without
// one. The id is the first of the type arguments; an empty list or 0 means no effect.
void YondelBattleAreas::CreateEventLocationEffect(Location& info)
{
    info.effectCtrl.Release();
    auto* root = EffectRootController::FindEffectRoot();
    const int id = info.location.typeargs.empty() ? 0 : info.location.typeargs.front();
    if (!root || !info.rectInfo.isActive || id == 0) return;
    root->CreateEffectToController({.id = id, .loop = true}, info.effectCtrl.Expect([&info](EffectController& made) {
        // The effects of buff areas are made for an area of this size.
        constexpr float buff_area_width = 4, buff_area_height = 10;
        // A buff area with the scale (20, 10, 10) gets its effect stretched by (5, 1, 2.5). Other
        // effects take the area's scale as it is.
        const Vec3 unit = info.locationType == enum_event_type::buffarea
                              ? Vec3(buff_area_width, buff_area_height, buff_area_width)
                              : Vec3(1);
        const auto& scale = info.location.scale;
        const Transform& place = info.rectInfo.gameObj->transform;
        made.transform.SetPosition(place.Position());
        made.transform.SetRotation(place.Rotation());
        made.transform.SetLocalScale(Vec3(scale.x, scale.y, scale.z) / unit);
    }));
}

void YondelBattleAreas::SendJoinInConquestArea(bool joinIn, std::uint32_t objectId, std::uint32_t areaId)
{
    // Listeners on this client hear of the player's own yondel at once, without waiting for the
    // server.
    if (objectId == battle.SelfObjectID) onSelfMovingToConquestArea(joinIn, areaId);
    Sender().Send(
        C2T_yondelbattle_conquest_joinarea{.joinflag = joinIn, .conquestareaid = areaId, .joinobjectid = objectId});
}

void YondelBattleAreas::UpdateAoECheck()
{
    for (const auto& area : conquestAreas) area->CheckCharacter();
}

void YondelBattleAreas::UpdateEventLocations()
{
    // Each client answers only for the fighters it runs, so that no fighter is reported twice.
    battle.ForEachCharacter([&](const YondelBattleFieldCharacterBase& character) {
        if (character.IsLocalCharacter && !character.IsDead() && character.BattleData) RunEventLocations(character);
    });
}

void YondelBattleAreas::RunEventLocations(const YondelBattleFieldCharacterBase& character)
{
    const std::uint32_t id = character.ObjectId;
    for (const auto& info : eventLocationList) {
        BlockRectInfo& place = info->rectInfo;
        // A disabled area contains nobody, which makes those who were inside count as leaving.
        const bool isInside =
            place.isActive && BlockEventLocations::CollisionDetection(character.BattleData->Position(), *info);
        const bool wasInside = std::ranges::count(place.contains, id) != 0;
        if (isInside == wasInside) continue;
        // Entering sends a touch and then a join with its flag set. Leaving sends only the join
        // message, with the flag off.
        if (isInside) {
            place.contains.push_back(id);
            Sender().Send(C2T_yondelbattle_recttouch{.objectid = id, .rectid = place.eventID});
        } else {
            std::erase(place.contains, id);
        }
        Sender().Send(C2T_yondelbattle_rectjoin{.objectid = id, .rectid = place.eventID, .flag = isInside});
        if (info->locationType == enum_event_type::buffarea && id == battle.SelfObjectID)
            onRuningInToDeadZone(isInside);
    }
}

} // namespace yondel
