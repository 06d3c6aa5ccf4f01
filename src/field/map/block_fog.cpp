/*
 * Clears the map of the current block as the player walks, reports this to the server and keeps
 * explored percentages by region. SetupMapFog must come first: it lays out the cells and takes
 * over the stored bits. UpdateMapFog then tests the player's position at intervals and passes new
 * bits to SendUpdateMapFog, which sends them, applies them through SetFlag and refreshes the kept
 * percentage. The kept data belong to a model, so the static functions can serve other blocks and
 * regions too. Once a map's full count is reached, its flag becomes all 64 bits.
 */
#include "field/map/block_fog.h"

#include "boot/common_dialog_template.h"
#include "core/containers.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "ui/dialog/notices.h"

#include "engine/log.h"
#include "engine/scene.h"

#include <bit>

namespace yondel {

namespace {

/// Stored in a model, which is dropped at the return to the title.
class WorldMapFogModel : public Model {
public:
    /// Keyed by region code, and then by the fog id that blocks of the same map share.
    std::map<std::uint32_t, std::map<std::uint32_t, BlockFog::BlockFogData>> worldMapFogDataDict;
};

auto& Regions() { return GetModel<WorldMapFogModel>().worldMapFogDataDict; }

// The pointer leads into the stored map, so callers change an entry in place. It must not be held
// past a reset of the model.
BlockFog::BlockFogData* Kept(std::uint32_t regionCode, std::uint32_t sameBlockFogId)
{
    const auto region = Regions().find(regionCode);
    if (region == Regions().end()) return nullptr;
    const auto found = region->second.find(sameBlockFogId);
    return found == region->second.end() ? nullptr : &found->second;
}

// The shift needs a 64-bit one, because BitIndex goes up to 63.
constexpr std::uint64_t BitOf(const BlockFog::MapFog& cell) { return std::uint64_t{1} << cell.BitIndex; }

} // namespace

// The cell is widened by 15 on each side, so neighbours overlap and one position can clear up to
// four. A cell from 67.5 to 135 is touched from 52.5 up to, but not including, 150. Height plays
// no part.
bool BlockFog::MapFog::IsTouchedAt(Vec3 position) const
{
    const Vec3 low = RectBottomLeft - cFogTouchRectAddRange, high = RectTopRight + cFogTouchRectAddRange;
    return low.x <= position.x && position.x < high.x && low.z <= position.z && position.z < high.z;
}

Row<BlockData> BlockFog::CurrentBlockData() const
{
    return BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(MapFogCurrentAreaCode, MapFogCurrentBlockId);
}

std::uint32_t BlockFog::CurrentRegionCode()
{
    return WorldAreaTableHelper::GetRegionCode(UserInfoModel::Get().MasterAreaCode);
}

bool BlockFog::IsFogRewardExist() const { return !OrEmpty(CurrentRewardBlockData).fogRewardList.empty(); }

std::uint32_t BlockFog::GetMapFogReleaseRate() const
{
    return CalculateMapFogReleaseRate(MapFogReleaseCount, MapFogFullReleaseCount);
}

// Rounds down, so that 100 means finished: 2 of 3 cells give 66. The cap is needed once a finished
// map has all 64 bits, as 64 of 3 would go far beyond 100.
std::uint32_t BlockFog::CalculateMapFogReleaseRate(int fogReleaseCount, int fogFullReleaceCount)
{
    if (fogFullReleaceCount <= 0) return 100;
    const float share = static_cast<float>(fogReleaseCount) / static_cast<float>(fogFullReleaceCount);
    return TruncateTo<std::uint32_t>(std::min(share * 100, 100.0f));
}

void BlockFog::SetupMapFog(
    std::uint32_t mapCode, std::uint32_t areaCode, std::uint32_t blockId, std::uint64_t fog, bool receivedFogReward)
{
    const MapInfo& map = *DatabaseAsset::GetInstance().GetMapInfo(mapCode);
    MapFogCurrentAreaCode = areaCode;
    MapFogCurrentBlockId = blockId;
    CurrentRewardBlockData = CurrentBlockData();
    IsReceivedFogReward = receivedFogReward;
    MapFogFullReleaseCount = map.fullOpenGridNum;
    MapFogReleaseCount = std::popcount(fog);
    lastFogUpdatePosition = Vec3(0);
    fogUpdateWaitTime = 0;

    constexpr int side = 8;
    const Vec3 size(cMapFogRange, 0, cMapFogRange), centre(map.realCenterX, 0, map.realCenterZ);
    for (int index = 0; MapFog & cell : mapFogList) {
        // Column and row run from -4 to 3 around the centre: index 0 starts at -270 on both axes,
        // index 36 (column 4, row 4) at the centre itself.
        cell.RectBottomLeft = centre + Vec3(index / side - side / 2, 0, index % side - side / 2) * size;
        cell.RectTopRight = cell.RectBottomLeft + size;
        cell.RectCenter = cell.RectBottomLeft + size / 2.0f;
        cell.BitIndex = index++;
    }
    const bool isComplete = MapFogReleaseCount >= MapFogFullReleaseCount;
    // The stored bits may be enough without being complete; the server is then told that the map
    // is clear. This uses the block codes and counts set above. A map with a full count of 0 also
    // becomes clear below, but sends nothing.
    if (isComplete && MapFogFullReleaseCount != 0 && fog != allClear) SendUpdateMapFog(allClear);
    SetFlag(isComplete ? allClear : fog);
    OnMapFogSetup(mapFogList);

    // The request must come before the next step, which creates the region's entry: the region
    // would then count as known and not be requested. An entry that already exists is left alone
    // by try_emplace.
    SynchronizeBlockFogsByRegionCode(CurrentRegionCode());
    if (MapFogFullReleaseCount != 0 && CurrentRewardBlockData) {
        Regions()[CurrentRegionCode()].try_emplace(
            CurrentRewardBlockData->sameBlockFogId, BlockFogData{GetMapFogReleaseRate(), IsReceivedFogReward});
    }
}

// Leaves MapFogReleaseCount alone, so a finished map can have all its bits set while the count is
// lower.
void BlockFog::SetFlag(std::uint64_t flag)
{
    mapFogFlag = flag;
    for (MapFog& cell : mapFogList) cell.IsActive = (flag & BitOf(cell)) == 0;
}

void BlockFog::UpdateMapFog(Vec3 selfPosition)
{
    if (mapFogFlag == allClear || MapFogFullReleaseCount == 0) return;
    if (fogUpdateWaitTime > 0) {
        fogUpdateWaitTime -= Scene::Current().time.delta;
        return;
    }
    fogUpdateWaitTime = cFogUpdateWaitTime;
    // The exchange stores the new position and returns that of the last check, so a player who
    // stands still causes no scan of the cells.
    if (Near(std::exchange(lastFogUpdatePosition, selfPosition), selfPosition)) return;

    std::uint64_t flag = mapFogFlag;
    for (const MapFog& cell : mapFogList)
        if (cell.IsTouchedAt(selfPosition)) flag |= BitOf(cell);
    if (flag == mapFogFlag) return;
    MapFogReleaseCount = std::popcount(flag);
    SendUpdateMapFog(MapFogReleaseCount >= MapFogFullReleaseCount ? allClear : flag);
    OnMapFogUpdate(GetMapFogReleaseRate());
}

void BlockFog::SendUpdateMapFog(std::uint64_t newFog)
{
    Sender().Send(C2A_request_update_mapfog{
        .area_code = MapFogCurrentAreaCode, .blockid = MapFogCurrentBlockId, .fogclear = newFog});
    SetFlag(newFog);
    if (BlockFogData* kept = KeptFogData())
        *kept = {CalculateMapFogReleaseRate(std::popcount(newFog), MapFogFullReleaseCount), IsReceivedFogReward};
}

BlockFog::BlockFogData* BlockFog::KeptFogData() const
{
    if (MapFogFullReleaseCount == 0 || !CurrentRewardBlockData) return nullptr;
    return Kept(CurrentRegionCode(), CurrentRewardBlockData->sameBlockFogId);
}

std::optional<BlockFog::BlockFogData> BlockFog::GetBlockFogData(std::uint32_t regionCode, std::uint32_t sameBlockFogId)
{
    const BlockFogData* kept = Kept(regionCode, sameBlockFogId);
    return kept ? std::optional(*kept) : std::nullopt;
}

// An unknown point, an unknown block and a region without data all give the default values. No
// request is sent from here.
BlockFog::BlockFogData BlockFog::GetBlockFogData(std::uint32_t warpPointId)
{
    const auto point = WarpPointTableHelper::Get(warpPointId);
    if (!point) return BlockFogData::DummyData();
    const auto block = BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(point->worldAreaCode, point->areaBlockId);
    if (!block) return BlockFogData::DummyData();
    return GetBlockFogData(point->regionCode, block->sameBlockFogId).value_or(BlockFogData::DummyData());
}

void BlockFog::SynchronizeBlockFogsByRegionCode(std::uint32_t regionCode)
{
    if (!Regions().contains(regionCode)) Sender().Send(C2A_request_get_region_mapfog{.map_region_code = regionCode});
}

void BlockFog::OnReceivedRegionMapFogs(std::uint32_t regionCode, const std::vector<mapfog_struct>& mapFogStructs)
{
    // Creates the entry even for an empty list, which marks the region as known.
    auto& region = Regions()[regionCode];
    for (const mapfog_struct& fog : yondel::Distinct(mapFogStructs, [](const auto& one) { return one.id; })) {
        const auto map = MapTableHelper::Get(OrEmpty(BlockDataTableHelper::GetBlockDataBySameBlockFogId(fog.id)).mapId);
        if (map)
            region[fog.id] = {
                CalculateMapFogReleaseRate(std::popcount(fog.opend), map->fullOpenGridNum), fog.is_received_reward};
        else
            Log(LogKind::Warning, Format("no map for the fog {0}", fog.id));
    }
}

void BlockFog::SendMapFogRewardGet(std::uint32_t areaCode, std::uint32_t blockId)
{
    Sender().Send(C2A_request_get_reward_mapfog{.area_code = areaCode, .blockid = blockId});
}

void BlockFog::OnRecvGetRewardMapFog(std::uint32_t result, std::uint32_t area_code, std::uint32_t block_id,
    const std::vector<stack_item_struct>& items, const std::vector<stack_item_struct>& exculde_items)
{
    const auto block = BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(area_code, block_id);
    if (result == 0 && block) {
        if (BlockFogData* kept = Kept(WorldAreaTableHelper::GetRegionCode(area_code), block->sameBlockFogId))
            kept->IsReceivedReward = true;
    }
    // The member must change along with the kept data, because SendUpdateMapFog copies it there
    // and would otherwise offer the reward again.
    if (result == 0 && area_code == MapFogCurrentAreaCode && block_id == MapFogCurrentBlockId)
        IsReceivedFogReward = true;
    // Emptied before the call, so that each listener hears of one answer only. If the area map
    // isn't the current one, the listeners are dropped without a call.
    const auto asker = std::exchange(onRecvGetRewardMapFog, {});
    if (UIExpandMap::GetCurrentExpandMapType() == UIExpandMap::MapType::Area)
        asker(result, items, exculde_items);
    else {
        if (result != 0) CommonDialogTemplate::TellRefusal(result);
        OnMapFogRewardUpdate();
    }
    if (result == 0 && !exculde_items.empty()) Tell("DIC_CMN_ITEM_GET_INVENTORY_SEND_GIFTBOX_MESSAGE2");
}

} // namespace yondel
