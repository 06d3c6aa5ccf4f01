/*
 * Draws a stage's map and places the objects of one history step on it. Setup has to come first,
 * since it chooses the picture and the projection with which ShowHistory turns world positions
 * into places on the map. The icons are kept and reused from step to step.
 */
#include "modes/enigma/history/ui_enigma_history_map.h"

#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "modes/enigma_model.h"
#include "ui/widgets.h"

namespace yondel {

std::string_view EnigmaHistoryIcon::SpriteOf(std::uint32_t type)
{
    // The type is the position in this list, so the order must match the enum. Type 3 gives boss;
    // type 0 and those from 17 on give an empty name.
    static constexpr std::string_view sprites[] = {"", "start_point", "player", "boss", "portal_off", "medium_boss",
        "portal_off", "fav_star", "notfav_star", "battle", "portal_on", "portal_off", "active_quest", "active_mission",
        "post_sleep", "solid_wall", "post_active"};
    return type < std::size(sprites) ? sprites[type] : "";
}

void EnigmaHistoryIcon::Show(std::uint32_t type, const enigma_history_account_struct* account)
{
    // Sets both parts each time, because a reused icon may have shown the other one before. An
    // account's picture takes the place of the sprite.
    UIUtility::SetSprite(sign, std::string(account ? "" : SpriteOf(type)), true);
    UIUtility::SetActive(accountIcon, account != nullptr);
    if (account) accountIcon->Set(IconData{account->icon.type, account->icon.code});
}

void UIEnigmaHistoryMap::Setup(std::uint32_t enigmaCode)
{
    const auto stage = EnigmaTableHelper::GetEnigmaData(enigmaCode);
    const auto blocks = BlockDataTableHelper::GetBlockDataByAreaCode(OrEmpty(stage).areaCode);
    // The map is that of the first block in the stage's area. It stays null if the stage or its
    // blocks are missing.
    const auto map = stage && !blocks.empty() ? MapTableHelper::Get(blocks.front()->mapId) : nullptr;
    // Replaced even without a map, so that no positions are computed with the previous stage's
    // projection.
    projection = MapProjection(OrEmpty(map), mapTexture->Width(), mapTexture->Height());
    if (!map) return picture.Clear(mapTexture);
    picture.Show(
        mapTexture, [&](auto& resources, auto onLoaded) { resources.LoadMinimapTexture(map->minimapId, onLoaded); });
}

void UIEnigmaHistoryMap::ShowHistory(const enigma_history_struct* step)
{
    // Hides the icons of the previous step first, since this one may need fewer.
    for (const auto& icon : icons) UIUtility::SetActive(icon, false);
    if (!step) return;
    // Null if the account's data hasn't arrived; the player is then shown with the ordinary
    // sprite.
    const auto* actor = EnigmaModel::Get().history.Of(step->enigma_code).GetJoinedAccout(step->account_id);
    std::size_t used = 0;
    for (const enigma_history_object_struct& thing : step->map_object) {
        // Objects without a sprite are skipped before an icon is taken, so they use none up.
        if (EnigmaHistoryIcon::SpriteOf(thing.icon).empty()) continue;
        // Makes a new icon only when the existing ones are all in use, so their number grows to
        // that of the fullest step shown.
        if (used == icons.size()) icons.emplace_back(&iconTemplate.Make(&iconRoot->transform));
        EnigmaHistoryIcon& icon = *icons[used++];
        icon.object.SetActive(true);
        icon.Show(thing.icon, thing.icon == enum_enigma_history_icon::player ? actor : nullptr);
        const Vec2 pixel = projection.WorldToMiniMap({thing.pos_dir.x, thing.pos_dir.y, thing.pos_dir.z});
        icon.transform.SetLocalPosition(Vec3(projection.ConvertCenterPivotPos(pixel, Vec3(1)), 0));
        icon.transform.SetLocalAngles({0, 0, static_cast<float>(thing.pos_dir.direction)});
    }
}

} // namespace yondel
