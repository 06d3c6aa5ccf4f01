/*
 * Lends marker sprites to the classes that mark things on the field map, and works out where on
 * the map's picture a point of the field lies. GetOrCreateIcon takes an inactive sprite from the
 * pool of the wanted kind, or makes one, and wraps it in a MapIcon; destroying the MapIcon
 * deactivates the sprite, and that state alone makes it available again. SetRoot must come before
 * the first loan, and BeginFrame before placing, because scale and turn are cached there. The
 * look, gate and traits of a kind come from a single table, read through KindOf.
 */
#include "menus/maps/field/map_canvas.h"

#include "core/settings/game_settings_helper.h"
#include "menus/maps/ui_texture_map_base.h"
#include "modes/dungeon_models.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/scene.h"

namespace yondel {
namespace {

enum class Gate { Always, Quest, Post, Mob, Material };
constexpr int upright = 1, seenFromAfar = 2;

struct IconKind {
    const char *name, *sprite;
    int size, depth;
    Gate gate;
    int traits;
};

const IconKind& KindOf(MapIconType type)
{
    // The table is indexed by the enum's value, so the rows of icon_kinds.def must stand in the
    // order of MapIconType.
    static constexpr IconKind kinds[] = {
#define ICON(name, sprite, size, depth, gate, traits) {#name, sprite, size, depth, Gate::gate, traits},
#include "menus/maps/field/icon_kinds.def"
#undef ICON
    };
    const auto index = static_cast<std::size_t>(type);
    // A negative value wraps to a huge index, so this one comparison rejects it too.
    if (index >= std::size(kinds)) throw Error(ErrorKind::OutOfRange, Format("対応していないタイプ: {0}", int(type)));
    return kinds[index];
}

std::uint32_t LevelOf(Gate gate)
{
    switch (gate) {
    case Gate::Quest:
        return GameSettingsHelper::ShowQuestIconWarpLv;
    case Gate::Post:
        return GameSettingsHelper::ShowYondelpostIconWarpLv;
    case Gate::Mob:
        return GameSettingsHelper::ShowMobIconWarpLv;
    case Gate::Material:
        return GameSettingsHelper::ShowMaterialIconWarpLv;
    default:
        return 0;
    }
}

} // namespace

MapSituation MapSituation::Current()
{
    const InstanceDungeonModel& dungeons = InstanceDungeonModel::Get();
    return {.isWar = WarModel::Get().IsNowWarMode(),
        .isEnigma = EnigmaModel::Get().IsNowEnigmaMode(),
        .isDungeon = dungeons.IsNowInstanceDungeon(),
        .isLightDungeon = dungeons.IsNowInstanceLightDungeon(),
        .dungeon = dungeons.CurrentInstanceDungeonData(),
        .warpFacilityLevel = YondelFacilityInstallModel::Get().WarpFacilityLevel()};
}

MapIcon::MapIcon(UISprite& lent, MapIconType kind)
    : lockRotation((KindOf(kind).traits & upright) != 0), sprite(&lent), type(kind)
{
}

MapIcon::MapIcon(MapIcon&& other) noexcept
    : lockRotation(other.lockRotation), sprite(std::exchange(other.sprite, nullptr)), type(other.type)
{
}

MapIcon& MapIcon::operator=(MapIcon&& other) noexcept
{
    // Takes the sprite held so far and returns it to its pool when the function ends; without it,
    // a replaced icon would leave its old sprite active on the map.
    const MapIcon former(std::move(*this));
    lockRotation = other.lockRotation;
    sprite = std::exchange(other.sprite, nullptr);
    type = other.type;
    return *this;
}

MapIcon::~MapIcon()
{
    // An icon that has been moved from holds null and returns nothing, so a sprite isn't given
    // back while its new holder still shows it.
    if (sprite) sprite->object.SetActive(false);
}

UISprite* MapIcon::operator->() const { return sprite.operator->(); }

bool MapIcon::IsSeenFromAfar() const { return (KindOf(type).traits & seenFromAfar) != 0; }

void MapCanvas::SetRoot(Transform& iconRoot, std::shared_ptr<Atlas> sprites)
{
    root = &iconRoot;
    atlas = std::move(sprites);
}

MapIcon MapCanvas::GetOrCreateIcon(MapIconType type)
{
    const IconKind& kind = KindOf(type);
    auto& pool = pools[type];
    // Markers are hidden with SetEnabled, which leaves the object active, so a hidden marker isn't
    // mistaken for a spare one.
    auto spare = std::ranges::find_if(pool, [](const Ref<UISprite>& sprite) { return !sprite->object.ActiveSelf(); });
    if (spare == pool.end()) {
        SceneObject& made = root->object.GetScene().Create(kind.name);
        made.layer = root->object.layer;
        made.transform.SetParent(root.Get(), false);
        spare = pool.emplace(pool.end(), &made.Add<UISprite>());
    }
    UISprite& sprite = **spare;
    sprite.SetAtlas(atlas);
    sprite.SetSpriteName(kind.sprite);
    sprite.SetSize(kind.size, kind.size);
    sprite.SetDepth(kind.depth);
    sprite.SetAlpha(1);
    sprite.SetEnabled(true);
    sprite.transform.SetLocalRotation(noTurn);
    sprite.object.SetActive(true);
    return {sprite, type};
}

bool MapCanvas::HasSprite(const std::string& name) const { return atlas && atlas->Find(name); }

// An ungated kind needs level 0, which the unsigned facility level reaches in any case.
bool MapCanvas::Shows(MapIconType type) const { return situation.warpFacilityLevel >= LevelOf(KindOf(type).gate); }

void MapCanvas::BeginFrame(Vec3 viewScale, Vec3 defaultScale)
{
    scale = viewScale;
    const float usual = glm::length(defaultScale);
    // With a default scale of 2 on each axis, a view scale of 3 and a least scale of 1, zoom is
    // 1.5 and zoomOverLeast is 1.5 * 2 / 1 = 3. A default scale of zero would divide by zero, so
    // zoom is then 1.
    zoom = usual > 0 ? glm::length(scale) / usual : 1;
    zoomOverLeast = zoom * defaultScale.x / UITextureMapBase::MinScale.x;
    // Set as the local rotation of a child of the root, the inverse cancels the root's own turn.
    uprightTurn = glm::inverse(root->Rotation());
}

Vec3 MapCanvas::LocalPosition(Vec3 place) const
{
    return Vec3(projection.ConvertCenterPivotPos(projection.WorldToMiniMap(place), scale), 0);
}

void MapCanvas::Place(Transform& marker, Vec3 place, bool isUpright) const
{
    // Setting an unchanged position would make the panel redraw.
    if (const Vec3 at = LocalPosition(place); at != marker.LocalPosition()) marker.SetLocalPosition(at);
    if (isUpright && uprightTurn != marker.LocalRotation()) marker.SetLocalRotation(uprightTurn);
}

void MapCanvas::Place(const MapIcon& icon, Vec3 place) const { Place(icon->transform, place, icon.lockRotation); }

} // namespace yondel
