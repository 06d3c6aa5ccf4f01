/*
 * Shows the entrances of the elite dungeons on their map page and marks which are open. SetUp
 * gathers the markers on first use and then asks the server; the reply reaches
 * OnUpdateDungeonList, which reveals and fills them. Taps are passed on as dungeon codes through
 * OnClickWarpPointAction.
 */
#include "modes/dungeons/ui_elite_dungeon_map.h"

#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/dungeon_models.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

void UIEliteDungeonWarpPoint::SetUp(const EliteDungeonData& dungeon, bool isOpen)
{
    UIWarpPoint::SetUp(dungeon.name);
    UIUtility::EnableButton(button, isOpen);
    SetTextKey(battlePointLabel, "DIC_ELITE_DUNGEON_RECOMMEND_BATTLE_POINT", Format("{0:#,0}", dungeon.battlePoint));
    SetTextKey(limitLabel, "DIC_ELITE_DUNGEON_REQUIRE_WORLD_MAP_LEVEL", dungeon.level);
    // An open entrance shows its name and recommended battle points, a closed one only the level
    // it requires.
    UIUtility::SetActive(nameLabel, isOpen);
    UIUtility::SetActive(battlePointLabel, isOpen);
    UIUtility::SetActive(limitLabel, !isOpen);
}

void UIEliteDungeonMap::TakePoints()
{
    EliteDungeonModel::Get().OnUpdateEliteDungeonList.Add<&UIEliteDungeonMap::OnUpdateDungeonList>(*this);
    // Searches anew at each call, so the second loop also finds the markers that the first one
    // adds.
    const auto points = [this] { return object.Below<UIEliteDungeonWarpPoint>(true); };
    // Adds a marker only for dungeons that have none with their code yet.
    for (const auto dungeon : All(EliteDungeonTableHelper::EliteDungeonTable()))
        if (std::ranges::count(points(), dungeon->code, &UIWarpPoint::Code) == 0)
            AddMarker("Layouts/UIEliteDungeonWarpPoint")
                .Need<UIEliteDungeonWarpPoint>()
                .SetWarpPointCode(dungeon->code);
    for (UIEliteDungeonWarpPoint* point : points()) {
        warpPoints.emplace_back(point);
        point->OnClickPoint.Add(*this, [this](UIWarpPoint& tapped) { OnClickWarpPointAction(tapped.Code()); });
        // Stays hidden until a reply says whether the dungeon is open.
        point->object.SetActive(false);
    }
}

void UIEliteDungeonMap::SetUp()
{
    if (warpPoints.empty()) TakePoints(); // the reply can arrive before the page is first shown
    EliteDungeonModel::Get().RequestEliteDungeonList();
}

void UIEliteDungeonMap::OnUpdateDungeonList(const std::vector<std::uint32_t>& openCodes)
{
    const std::uint32_t level = YondelFacilityInstallModel::Get().WarpFacilityLevel();
    for (const auto& point : warpPoints) {
        const auto dungeon = EliteDungeonTableHelper::Get(point->Code());
        if (!dungeon) continue;
        point->object.SetActive(true);
        // Both conditions must hold: with a facility level of 4, a dungeon of level 5 stays closed
        // even if the server lists it.
        point->SetUp(*dungeon, dungeon->level <= level && std::ranges::count(openCodes, dungeon->code) > 0);
    }
}

UIWarpPoint* UIEliteDungeonMap::GetByWarpPointCode(std::uint32_t code) const
{
    // Finds nothing before the first SetUp, as the markers haven't been gathered by then.
    const auto found = std::ranges::find(warpPoints, code, [](const auto& point) { return point->Code(); });
    return found == warpPoints.end() ? nullptr : found->Get();
}

} // namespace yondel
