#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "core/common.h"
#include "engine/event.h"
#include "engine/math.h"

#include <array>

namespace yondel {

/// The fog over a block's map: 8 x 8 cells, which clear where the player walks. The server stores one bit for each
/// cell.
class BlockFog {
public:
    static constexpr float cMapFogRange = 67.5f, cFogTouchRectAddRange = 15, cFogUpdateWaitTime = 0.3f;

    struct MapFog {
        bool IsActive = false; // true while the cell has fog
        int BitIndex = 0;      // column x 8 + row
        Vec3 RectBottomLeft{0}, RectTopRight{0}, RectCenter{0};

        /// Whether a player at this position clears the cell.
        bool IsTouchedAt(Vec3 position) const;
    };
    using MapFogs = std::array<MapFog, 64>;

    /// How far a block is explored. The default values offer no reward.
    struct BlockFogData {
        std::uint32_t FogReleaseRate = 0; // percent
        bool IsReceivedReward = true;

        bool IsCanReceiveReward() const { return FogReleaseRate >= 100 && !IsReceivedReward; }
        static BlockFogData DummyData() { return {}; }
    };

    // The fog of the player's current block.
    const MapFogs& MapFogList() const { return mapFogList; }
    std::uint32_t MapFogCurrentAreaCode = 0, MapFogCurrentBlockId = 0;
    int MapFogFullReleaseCount = 0, MapFogReleaseCount = 0; // numbers of cells; a map with a full count of 0 has no fog
    bool IsReceivedFogReward = false;
    Row<BlockData> CurrentRewardBlockData;
    Row<BlockData> CurrentBlockData() const;
    static std::uint32_t CurrentRegionCode();
    bool IsFogRewardExist() const;
    bool IsCanReceiveFogReward() const { return mapFogFlag == allClear; }
    std::uint32_t GetMapFogReleaseRate() const;
    static std::uint32_t CalculateMapFogReleaseRate(int fogReleaseCount, int fogFullReleaceCount);

    Event<const MapFogs&> OnMapFogSetup;
    Event<std::uint32_t> OnMapFogUpdate; // passes the explored percentage
    Event<> OnMapFogRewardUpdate;
    /// Fired once for a reward that the area map has requested: the result, the items, and the items for which the
    /// player had no room.
    Event<std::uint32_t, const std::vector<stack_item_struct>&, const std::vector<stack_item_struct>&>
        onRecvGetRewardMapFog;

    void SetupMapFog(std::uint32_t mapCode, std::uint32_t areaCode, std::uint32_t blockId, std::uint64_t fog,
        bool receivedFogReward);
    /// Must be called in each frame, with the position of the player's character.
    void UpdateMapFog(Vec3 selfPosition);
    void SendUpdateMapFog(std::uint64_t newFog);

    // The fog of whole regions, which is kept until the return to the title.
    static std::optional<BlockFogData> GetBlockFogData(std::uint32_t regionCode, std::uint32_t sameBlockFogId);
    static BlockFogData GetBlockFogData(std::uint32_t warpPointId);
    /// Sends a request unless the region's data are known.
    static void SynchronizeBlockFogsByRegionCode(std::uint32_t regionCode);
    static void OnReceivedRegionMapFogs(std::uint32_t regionCode, const std::vector<mapfog_struct>& mapFogStructs);

    void SendMapFogRewardGet() const { SendMapFogRewardGet(MapFogCurrentAreaCode, MapFogCurrentBlockId); }
    static void SendMapFogRewardGet(std::uint32_t areaCode, std::uint32_t blockId);
    void OnRecvGetRewardMapFog(std::uint32_t result, std::uint32_t area_code, std::uint32_t block_id,
        const std::vector<stack_item_struct>& items, const std::vector<stack_item_struct>& exculde_items);

private:
    static constexpr std::uint64_t allClear = ~std::uint64_t{0};

    void SetFlag(std::uint64_t flag);
    /// The stored data of the current block; null if there are none.
    BlockFogData* KeptFogData() const;

    MapFogs mapFogList;
    std::uint64_t mapFogFlag = 0;
    Vec3 lastFogUpdatePosition{0};
    float fogUpdateWaitTime = 0;
};

} // namespace yondel
