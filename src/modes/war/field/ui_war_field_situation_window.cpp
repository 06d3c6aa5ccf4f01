/*
 * Shows the fields of both sides in a war as small maps, and lists the defenders of either. When
 * the window appears it asks the server for the mini maps, and the reply feeds one half to each
 * map. A map keeps the objects it was given, so the detail buttons can open the list window from
 * them without another request.
 */
#include "modes/war/field/ui_war_field_situation_window.h"

#include "engine/numbers.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/map_projection.h"
#include "modes/war_models.h"
#include "protocol/war.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

void WarMapIcon::Show(const war_mini_map_object_struct& thing, Vec2 place)
{
    transform.SetLocalPosition(Vec3(place, 0));
    // A wall is an object with an effect whose scale.x differs from 1. Anything else is drawn as a
    // plain icon.
    const bool isWall = thing.effect_id != 0 && thing.scale.x != 1;
    SetActive(wallSprite, isWall);
    SetActive(iconSprite, !isWall);
    if (isWall) {
        transform.SetLocalAngles({0, 0, -float(thing.pos_dir.direction)});
        // With 5 pixels per unit, a scale.x of 3.5 gives 17.5, which is cut to a width of 17.
        return wallSprite->SetWidth(TruncateTo<int>(thing.scale.x * wallSizePerPixel));
    }
    // Objects without an effect show their display number; the others show the icon of their
    // effect.
    UIUtility::SetSprite(iconSprite,
        thing.effect_id == 0 ? WarModel::GetWarFieldMapEnemyNumberSpriteName(thing.display_number)
                             : std::string(MiniMapIconTableHelper::GetSpriteName(thing.effect_id)),
        true);
}

void UIWarFieldSituationMap::SetSituationData(const war_mini_map_information_struct& info)
{
    objects = info.objects;
    WarGroupInfo group = WarGroupInfo::Of(info.group_info);
    // The banner's character counts are summed from the objects and don't come from the group
    // info.
    group.CharacterCount = group.CharacterTotalCount = 0;
    for (const auto& thing : objects) {
        group.CharacterCount += thing.live_character_count;
        group.CharacterTotalCount += thing.total_character_count;
    }
    banner->ShowWithRemaining(group);

    UIUtility::DeleteObjects(mapObjectList);
    const auto blocks = BlockDataTableHelper::GetBlockDataByAreaCode(info.area_code);
    // The first block of the area decides the map. An area code of 0 or an area without blocks
    // gives no map.
    const Row<MapInfo> map =
        info.area_code != 0 && !blocks.empty() ? MapTableHelper::Get(blocks.front()->mapId) : nullptr;
    SetActive(noneInfoObject, !map);
    SetActive(mapTexture, bool(map));
    // The banner is already updated and the old icons are gone, so nothing of the previous map's
    // icons stays behind.
    if (!map) return;
    // The picture is loaded only when the id changes. An empty pictureId equals no id, so the
    // first map is always loaded.
    if (std::exchange(pictureId, map->minimapId) != map->minimapId)
        picture.Show(mapTexture, [&](ResourcesManager& resources, TextureAction onLoaded) {
            resources.LoadMinimapTexture(map->minimapId, onLoaded);
        });

    const MapProjection projection(*map, mapTexture->Width(), mapTexture->Height());
    for (const auto& thing : objects) {
        // Beaten defenders vanish from the map, while facilities and walls stay even when
        // defeated.
        if (thing.effect_id == 0 && thing.defeated) continue;
        WarMapIcon& icon = *Ref(UIUtility::InstantiateGetComponent(&mapTexture->object, iconTemplate));
        mapObjectList.emplace_back(&icon.object);
        icon.Show(thing, projection.ConvertCenterPivotPos(
                             projection.WorldToMiniMap({thing.pos_dir.x, 0, thing.pos_dir.z}), Vec3(1)));
    }
}

void UIWarFieldSituationWindow::OnAppear()
{
    // The listener is in place before the request goes out, so the reply finds it.
    Hear<A2C_response_war_mini_map>([this](const auto& reply) {
        // The defense half is the player's own side and the attack half is the enemy's.
        allyMap->SetSituationData(reply.defense_mini_map_info);
        enemyMap->SetSituationData(reply.attack_mini_map_info);
    });
    Sender().Send(C2A_request_war_mini_map{});
}

void UIWarFieldSituationWindow::OnClickAllyMemeberDetail()
{
    WindowManager::CreateAndOpen<&UIWarFieldSituationListWindow::Setup>(allyMap->Objects(), true);
}

void UIWarFieldSituationWindow::OnClickEnemyMemberDetail()
{
    WindowManager::CreateAndOpen<&UIWarFieldSituationListWindow::Setup>(enemyMap->Objects(), false);
}

void UIWarFieldSituationListWindow::Setup(const std::vector<war_mini_map_object_struct>& objects, bool isAlly)
{
    SetTextKey(titleLabel, isAlly ? "DIC_WAR_MENU_ALLY_MEMBER_INFO" : "DIC_WAR_MENU_ENEMY_MEMBER_INFO");
    auto defenders = objects;
    // Objects without a name don't count as defenders and get no row.
    std::erase_if(defenders, [](const auto& thing) { return thing.name.empty(); });
    cellList.Fill(uiGrid, cellTemplate, defenders, [&](WarDefenderCell& cell, const war_mini_map_object_struct& told) {
        WarModelEnemyPlayerInfo player{
            {0, told.live_character_count, told.total_character_count, told.display_number, told.name}};
        player.DefensePlayerId = told.defense_player_id;
        // Searches the full list, since a facility without a name is no longer in `defenders`. The
        // two belong together when they share a defense_player_id.
        const auto facility = std::ranges::find_if(objects, [&](const auto& thing) {
            return thing.effect_id != 0 && thing.defense_player_id == told.defense_player_id;
        });
        const auto effect = WarFieldEffectInfo::Of(war_field_effect_struct{.passive_code = told.passive_code,
            .effect_id = facility != objects.end() ? facility->effect_id : 0,
            .enable = told.defeated});
        // A defender with neither a passive nor a facility gets a null effect.
        cell.SetupEnemyInfo(player, effect.PassiveCode != 0 || effect.EffectId != 0 ? &effect : nullptr, told.defeated);
    });
}

} // namespace yondel
