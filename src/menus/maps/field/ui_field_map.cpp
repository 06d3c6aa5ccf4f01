/*
 * Runs the field map: it turns events of the field, the quests, the party, the chat and the enigma
 * into changes of the marker groups, and brings all groups up to date in OnLateUpdate. The groups
 * share one canvas, and Now() refreshes its situation, scale and turn before handing them out.
 * OnAppear subscribes and then deploys the icons, while SetMap installs the new projection before
 * it rebuilds them, because placing depends on it. The player has no marker among the groups;
 * UpdatePlayer moves separate transforms for position and camera direction.
 */
#include "menus/maps/field/ui_field_map.h"

#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/map/block_manager.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "field/objects/ground.h"
#include "menus/maps/field/fog_sprites.h"
#include "menus/maps/field/location_markers.h"
#include "menus/maps/field/object_markers.h"
#include "menus/maps/field/passing_markers.h"
#include "menus/maps/field/story_markers.h"
#include "modes/enigma_model.h"
#include "resources/resources_manager.h"
#include "social/chat/chat_log_model.h"
#include "social/party/field_party_model.h"
#include "story/chapters/ui_field_map_story_start_icon.h"
#include "story/event_scene_manager.h"
#include "story/quests/quest_model.h"
#include "ui/widgets.h"

#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

/// The rotation of a marker whose tip points where `inField` faces.
Quat TurnedLike(const Transform& inField) { return Turn({0, 0, -YawOf(inField.Forward())}); }

bool IsStoryTag(const ActiveBlockEventLocation& location) { return location.locationType == enum_event_type::storytag; }

} // namespace

struct UIFieldMap::Markers {
    // The canvas must stay the first member: the groups below keep a reference to it, and members
    // are destroyed in reverse order, so their icons are gone before the canvas is.
    MapCanvas canvas;
    ObjectMarkers objects{canvas};
    LocationMarkers locations{canvas};
    StoryStartMarkers storyStarts{canvas};
    QuestMarkers quests{canvas};
    RecruitMarkers recruits{canvas};
    BattleMarkers battles{canvas};
    FogSprites fog{canvas};
};

UIFieldMap::UIFieldMap() : UITextureMapBase(MapType::Field), markers(std::make_unique<Markers>()) {}
// Defaulted here, where Markers is complete, because a unique_ptr can't delete an incomplete type.
UIFieldMap::~UIFieldMap() = default;

void UIFieldMap::OnCreate()
{
    // The canvas needs its root and atlas before any group can borrow an icon.
    markers->canvas.SetRoot(*iconRoot, iconAtlas);
    markers->locations.skipSpriteNamesInWar = skipSpriteNamesInWar;
    markers->storyStarts.SetRoot(*iconRoot, storyStartIconBase);
    markers->fog.FindFogSprites(*fogRootTransform, fogSpriteSizeHarfOffset);
}

void UIFieldMap::OnAppear()
{
    HearField();
    Hear<&UIFieldMap::RebuildQuestIcons>(QuestModel::Get().OnUpdateActiveQuestMap);
    Hear(FieldPartyModel::Get().OnChangeFieldIcon,
        [this](std::uint32_t accountId, int type) { Now().objects.ChangeIconByID(accountId, IconType(type)); });
    Hear(ChatLogModel::GetChatLog().OnReciveRecruit, [this] { Now().recruits.Rebuild(); });
    Hear<&UIFieldMap::RefreshIcons>(EnigmaModel::Get().OnUpdateActiveEnigmaOrder);
    // Makes UpdatePlayer call PlayerLoaded once more after each appearance.
    isPlayerLoaded = false;
    // DeployIcons returns early unless the map is hearing events, so the subscriptions come first.
    DeployIcons();
}

void UIFieldMap::HearField()
{
    if (const auto& field = FieldManager::GetInstance()) {
        Hear<&UIFieldMap::OnAddObject>(field->OnAddObject);
        Hear<&UIFieldMap::OnDeleteObject>(field->OnDeleteObject);
        Hear(field->UpdateMiniMapEffect, [this] { Now().battles.Rebuild(); });
    }
    if (const auto& blocks = BlockManager::GetInstance()) {
        using Location = ActiveBlockEventLocation;
        Hear(blocks->OnEventLocationAdd, [this](Location& added) { UpdateEventLocation(added, false); });
        // StoryStartMarkers can't remove a single location, so a story tag that goes or changes
        // causes a full rebuild.
        Hear(blocks->OnEventLocationDelete, [this](Location& gone) {
            if (IsStoryTag(gone))
                Now().storyStarts.Rebuild();
            else
                Now().locations.Remove(gone);
        });
        Hear(blocks->OnEventLocationChanged, [this](Location& changed) {
            if (IsStoryTag(changed))
                Now().storyStarts.Rebuild();
            else
                Now().locations.Change(changed);
        });
        Hear(blocks->OnMapFogSetup, [this] { markers->fog.Reset(); });
    }
}

// Use this rather than markers before any step that chooses, shows or places icons; otherwise the
// step works with the situation, scale and turn of an earlier call. Steps that only clear, remove
// or flag something can use markers directly.
auto UIFieldMap::Now() -> Markers&
{
    markers->canvas.situation = MapSituation::Current();
    markers->canvas.isMiniMap = isBaseOnMiniMap;
    markers->canvas.BeginFrame(Scale(), defaultScale);
    return *markers;
}

void UIFieldMap::SetMap(std::uint32_t mapId)
{
    if (mapId != MapID()) SetMap(*DatabaseAsset::GetInstance().GetMapInfo(mapId));
}

void UIFieldMap::SetMap(const masterdata::MapInfo& info)
{
    // A request made during an event scene is dropped, not kept for later.
    if (info.id == MapID() || EventSceneManager::IsEvent()) return;
    mapInfo = info;
    UITexture& picture = GetMapTexture();
    markers->canvas.projection = MapProjection(info, picture.Width(), picture.Height());
    // Takes the old picture away at once, so that it doesn't lie under the new map's markers while
    // the new one loads.
    picture.SetTexture(nullptr);
    ResourcesManager::GetInstance().LoadMinimapTexture(
        info.minimapId, WhileAlive(*this, [this, id = info.id](std::shared_ptr<Texture> texture) {
            // Loads may finish late: if map 3 and then map 5 are set, the picture of 3 can arrive
            // when MapID() is already 5, and is ignored.
            if (id == MapID()) GetMapTexture().SetTexture(std::move(texture));
        }));
    RefreshIcons();
    markers->fog.Reset();
}

void UIFieldMap::RefreshIcons()
{
    // Without this, ObjectMarkers::Add would refuse the objects that already have a marker, and
    // they would keep their old kind.
    DropIcons();
    DeployIcons();
}

// The story starts are left out because their Rebuild, called by DeployIcons, empties them itself.
void UIFieldMap::DropIcons()
{
    markers->objects.Clear();
    markers->locations.Clear();
    markers->quests.Clear();
    markers->recruits.Clear();
    markers->battles.Clear();
}

/// Does nothing while the map is hidden.
void UIFieldMap::DeployIcons()
{
    const auto& field = FieldManager::GetInstance();
    if (!field || !IsHearing()) return;
    Markers& all = Now();
    for (const auto& [id, data] : field->CharacterList) {
        if (!data) continue;
        if (data->IsSelf())
            playerTransform = &data->transform;
        else
            all.objects.Add(*data);
    }
    if (const auto& blocks = BlockManager::GetInstance())
        for (const auto& location : blocks->ActiveEventLocationList) all.locations.Add(*location, false);
    all.quests.Rebuild();
    all.recruits.Rebuild();
    all.storyStarts.Rebuild();
    all.battles.Rebuild();
}

void UIFieldMap::OnAddObject(FieldObjectData& data)
{
    // Only sets a flag, so that many objects appearing in one frame cost a single rebuild in
    // OnLateUpdate.
    markers->quests.Outdate();
    if (data.IsSelf())
        playerTransform = &data.transform;
    else if (Now().objects.Add(data))
        markers->storyStarts.Add(data);
}

void UIFieldMap::OnDeleteObject(FieldObjectData& data)
{
    // Compared first, so that deleting an old object of the player doesn't discard the transform
    // of a new one that has already been added.
    if (playerTransform.Get() == &data.transform) playerTransform = nullptr;
    markers->objects.Remove(data);
}

void UIFieldMap::UpdateEventLocation(ActiveBlockEventLocation& location, bool shouldUpdateCache)
{
    if (!IsHearing()) return;
    markers->quests.Outdate();
    if (IsStoryTag(location)) return Now().storyStarts.Rebuild();
    // A location of this type isn't a story tag but may still be where a quest starts, which
    // StoryStartMarkers::Add finds out. Neither story path needs shouldUpdateCache.
    if (location.locationType == enum_event_type::unkown) return Now().storyStarts.Add(location);
    Now().locations.Add(location, shouldUpdateCache);
}

void UIFieldMap::RebuildQuestIcons()
{
    Now().quests.Rebuild();
    // Quest progress also decides the icons of NPCs. The situation read here was refreshed by
    // Now() in the line above.
    markers->objects.ReclassifyNpcs();
}

void UIFieldMap::OnLateUpdate()
{
    Markers& all = Now();
    UpdatePlayer();
    all.objects.Update();
    all.locations.Update();
    if (const auto& blocks = BlockManager::GetInstance(); blocks && MapID() != 0) all.fog.Update(blocks->MapFogList());
    // The first call returns false if an object has appeared or a goal is gone. The rebuild keeps
    // only goals that exist, so the second call can place them in the same frame.
    if (!all.quests.Update()) {
        RebuildQuestIcons();
        all.quests.Update();
    }
    all.battles.Update();
    all.recruits.Update(object.GetScene().time.delta);
    all.storyStarts.Update();
}

void UIFieldMap::UpdatePlayer()
{
    // Tried again in each call until a camera is found.
    if (!cameraTransform)
        if (CameraComponent* camera = CameraUtil::FindCameraComponent()) cameraTransform = &camera->transform;
    if (!playerTransform) return;
    povPivot->SetLocalRotation(TurnedLike(*playerTransform));
    for (const auto& marker : {povPivot, cameraDirection})
        markers->canvas.Place(*marker, playerTransform->Position(), false);
    const bool isTurnedByHost = EnableCenteringPlayer && !EnableNorthLock;
    // When the map is centred on the player without north lock, or there is no camera yet, the
    // direction marker stays unturned; otherwise it points where the camera faces.
    cameraDirection->SetRotation(isTurnedByHost || !cameraTransform ? noTurn : TurnedLike(*cameraTransform));
    if (EnableCenteringPlayer) Centering(PlayerMinimapPosition());
    if (!std::exchange(isPlayerLoaded, true)) PlayerLoaded();
}

void UIFieldMap::Centering(Vec2 mapPosition)
{
    // The picture moves opposite to the player: if the player is 30 right of and 10 above the
    // middle, the offset is (-30, -10), which brings the player to the middle.
    const Vec3 way(-Projection().ConvertCenterPivotPos(mapPosition, Scale()), 0);
    if (way == iconRoot->LocalPosition()) return;
    // Picture and icon root must get the same offset, or the markers would drift from the places
    // they mark.
    GetMapTexture().transform.SetLocalPosition(way);
    iconRoot->SetLocalPosition(way);
}

const MapProjection& UIFieldMap::Projection() const { return markers->canvas.projection; }

Vec2 UIFieldMap::PlayerMinimapPosition() const
{
    // Without a player, the middle of the picture stands in.
    return playerTransform ? Projection().WorldToMiniMap(playerTransform->Position())
                           : Projection().PictureSize() / 2.0f;
}

Vec2 UIFieldMap::ScreenToMiniMap(Vec2 screenPosition) const
{
    const Vec3 onPicture = GetMapTexture().transform.LocalPoint(Vec3(ScreenOf(*this).ToUnits(screenPosition), 0));
    // The local point counts from the middle of the picture and map positions from its corner, so
    // half the size is added. For a width of 513 that is 256 after truncation, and a local x of
    // -256 becomes 0.
    return Vec2(onPicture) + glm::trunc(Projection().PictureSize() / 2.0f);
}

Vec3 UIFieldMap::MiniMapToWorld(Vec2 mapPosition) const
{
    constexpr float reach = 500;
    Vec3 place = Projection().MiniMapToWorld(mapPosition);
    // A flat map can't tell the height, so it is taken from the ground found within reach of the
    // projected point. If there is none, the height given by the projection stays.
    if (const auto ground = GroundUnder(place, reach, reach)) place.y = ground->point.y;
    return place;
}

} // namespace yondel
