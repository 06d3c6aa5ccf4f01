/*
 * Keeps a list that pairs locations of a block with their map icons. Add chooses the icon from the
 * location's kind and the canvas's situation, so after a change of situation a marker has to be
 * added anew. Change adjusts the marker of an effect that already has one. Update drops entries
 * whose location or scene object is gone, then places the others, shows or hides them by alpha and
 * scales walls with the zoom.
 */
#include "menus/maps/field/location_markers.h"

#include "field/map/locations/block_event_locations.h"
#include "masterdata/helpers/world_table_helper.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

constexpr int portalIconMeterPixel = 5;

bool IsMarkedEffect(const ActiveBlockEventLocation& location)
{
    // Outside of a war an effect is marked only if its second argument is there and isn't 0.
    return location.location.typeargs.size() >= 2 && location.location.typeargs[1] != 0;
}

/// The map icon of a location's effect, found by the location's arguments, since the effect itself may still be
/// loading.
Row<MiniMapIconData> IconOfEffect(const ActiveBlockEventLocation& location)
{
    const auto& arguments = location.location.typeargs;
    return arguments.empty() ? nullptr : MiniMapIconTableHelper::Get(static_cast<std::uint64_t>(arguments[0]));
}

/// Makes the marker as long as the location is wide, and turns it like the location.
void LayAlong(const MapIcon& icon, const ActiveBlockEventLocation& location, int pixelsPerMetre)
{
    // A location 4 metres wide at 7 pixels per metre gets 28 pixels. Its turn of 30 degrees
    // becomes -30, as angles on the picture run the other way.
    icon->SetWidth(TruncateTo<int>(location.location.scale.x * static_cast<float>(pixelsPerMetre)));
    icon->transform.SetLocalAngles({0, 0, -location.rectInfo.gameObj->transform.LocalAngles().y});
}

} // namespace

// The pointer leads into the vector, so it holds only until an entry is added or removed.
auto LocationMarkers::Find(const ActiveBlockEventLocation& location) -> Entry*
{
    const auto found =
        std::ranges::find(eventLocationIconMap, &location, [](auto& entry) { return entry.location.Get(); });
    return found == eventLocationIconMap.end() ? nullptr : &*found;
}

void LocationMarkers::Remove(const ActiveBlockEventLocation& location)
{
    std::erase_if(eventLocationIconMap, [&](const Entry& entry) { return entry.location.Get() == &location; });
}

void LocationMarkers::Add(ActiveBlockEventLocation& location, bool anew)
{
    if (anew) Remove(location);
    // Keeps to one marker per location; without a scene object there is no place or turn to read.
    if (!location.rectInfo.gameObj || Find(location)) return;
    const MapSituation& now = canvas.situation;
    switch (location.locationType) {
    case enum_event_type::areamove:
    case enum_event_type::blockmove:
        return AddPortal(location);
    case enum_event_type::effect:
        return AddEffect(location);
    case enum_event_type::material:
        return eventLocationIconMap.push_back({&location, canvas.GetOrCreateIcon(MapIconType::Material)});
    case enum_event_type::wall:
        if (now.isWar) return AddWall(location, MapIconType::VisibleWall);
        if (now.isEnigma) return AddWall(location, MapIconType::EnigmaRoadClosed);
        if (now.isDungeon || now.isLightDungeon) AddWall(location, MapIconType::DungeonWall);
        return;
    case enum_event_type::wall2:
        if (now.isEnigma) AddWall(location, MapIconType::UnbreakableWall);
        return;
    default:
        return;
    }
}

void LocationMarkers::AddPortal(ActiveBlockEventLocation& location)
{
    MapIcon icon = canvas.GetOrCreateIcon(MapIconType::Portal);
    LayAlong(icon, location, portalIconMeterPixel);
    icon->SetSpriteName(location.rectInfo.isActive ? "portal_on" : "portal_off");
    eventLocationIconMap.push_back({&location, std::move(icon)});
}

void LocationMarkers::AddEffect(ActiveBlockEventLocation& location)
{
    const bool isWar = canvas.situation.isWar;
    const auto row = IconOfEffect(location);
    // In a war the canvas must have the sprite and the skip list must not name it; otherwise the
    // location's arguments decide.
    if (!row || (isWar ? WarEffectSprite(location).empty() : !IsMarkedEffect(location))) return;
    MapIcon icon = canvas.GetOrCreateIcon(isWar ? MapIconType::WarArea : MapIconType::NormalEffect);
    icon->SetSpriteName(std::string(row->spriteName));
    icon.lockRotation = isWar || !row->lockRotation; // the row's flag means "turns with the map", this one "upright"
    eventLocationIconMap.push_back({&location, std::move(icon)});
}

std::string LocationMarkers::WarEffectSprite(const ActiveBlockEventLocation& location) const
{
    const std::string name(OrEmpty(IconOfEffect(location)).spriteName);
    return canvas.HasSprite(name) && std::ranges::count(skipSpriteNamesInWar, name) == 0 ? name : "";
}

void LocationMarkers::AddWall(ActiveBlockEventLocation& location, MapIconType type)
{
    MapIcon icon = canvas.GetOrCreateIcon(type);
    LayAlong(icon, location, WallPixelsPerMetre());
    // Read before the icon is moved into the entry. Update scales this stored width, not the
    // current one, so zooming doesn't build up: 28 becomes 56 at zoom 2 and 28 again at 1.
    const auto width = static_cast<float>(icon->Width());
    eventLocationIconMap.push_back({&location, std::move(icon), width});
}

int LocationMarkers::WallPixelsPerMetre() const
{
    // The order counts if several flags are set: a war comes before an enigma, and an enigma
    // before a dungeon.
    if (canvas.situation.isWar) return canvas.isMiniMap ? 7 : 5;
    if (canvas.situation.isEnigma) return 8;
    if (canvas.situation.isDungeon) return canvas.isMiniMap ? 7 : 2;
    return portalIconMeterPixel;
}

void LocationMarkers::Change(const ActiveBlockEventLocation& location)
{
    Entry* entry = Find(location);
    // An effect that Add left without a marker doesn't get one here.
    if (!entry || location.locationType != enum_event_type::effect) return;
    entry->icon.lockRotation = false;
    if (!canvas.situation.isWar && !IsMarkedEffect(location)) return;
    const std::string sprite = WarEffectSprite(location);
    // The entry stays in the list and IsSeen hides it, so a later Change can bring it back.
    entry->isLeftOut = sprite.empty();
    if (entry->isLeftOut) return;
    entry->icon->SetSpriteName(sprite);
    entry->icon.lockRotation = true;
}

bool LocationMarkers::IsSeen(const Entry& entry) const
{
    // An inactive portal stays visible, since its sprite already tells the state.
    if (entry.icon.Type() == MapIconType::Portal) return true;
    return entry.location->rectInfo.isActive && !entry.isLeftOut && canvas.Shows(entry.icon.Type());
}

void LocationMarkers::Update()
{
    // Has to come first, because the loop below dereferences both the location and its object.
    std::erase_if(
        eventLocationIconMap, [](const Entry& entry) { return !entry.location || !entry.location->rectInfo.gameObj; });
    const float zoom = canvas.isMiniMap ? canvas.Zoom() : canvas.ZoomOverLeast();
    for (const Entry& entry : eventLocationIconMap) {
        canvas.Place(entry.icon, entry.location->rectInfo.gameObj->transform.Position());
        entry.icon->SetAlpha(IsSeen(entry) ? 1.0f : 0.0f);
        if (entry.wallWidth > 0) entry.icon->SetWidth(TruncateTo<int>(entry.wallWidth * zoom));
    }
}

} // namespace yondel
