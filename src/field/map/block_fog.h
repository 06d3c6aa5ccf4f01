#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "core/common.h"
#include "engine/event.h"
#include "engine/math.h"

#include <array>

namespace yondel {

/// The fog over a block's map: 8 x 8 cells that clear where the player walks. The server keeps one bit for each.
class BlockFog {
public:
    static constexpr float cMapFogRange = 67.5f, cFogTouchRectAddRange = 15, cFogUpdateWaitTime = 0.3f;

    struct MapFog {
        bool IsActive = false; // still fogged
        int BitIndex = 0;      // column x 8 + row
        Vec3 RectBottomLeft{0}, RectTopRight{0}, RectCenter{0};

        /// Whether somebody who stands there is near enough to clear it.
        bool IsTouchedAt(Vec3 position) const;
    };
    using MapFogs = std::array<MapFog, 64>;

    /// How far a block is explored. As it is made, it offers nothing.
    struct BlockFogData {
        std::uint32_t FogReleaseRate = 0; // percent
        bool IsReceivedReward = true;

        bool IsCanReceiveReward() const { return FogReleaseRate >= 100 && !IsReceivedReward; }
        static BlockFogData DummyData() { return {}; }
    };

    // Of the block that the player is in.
    const MapFogs& MapFogList() const { return mapFogList; }
    std::uint32_t MapFogCurrentAreaCode = 0, MapFogCurrentBlockId = 0;
    int MapFogFullReleaseCount = 0, MapFogReleaseCount = 0; // cells; a map that needs none has no fog
    bool IsReceivedFogReward = false;
    Row<BlockData> CurrentRewardBlockData;
    Row<BlockData> CurrentBlockData() const;
    static std::uint32_t CurrentRegionCode();
    bool IsFogRewardExist() const;
    bool IsCanReceiveFogReward() const { return mapFogFlag == allClear; }
    std::uint32_t GetMapFogReleaseRate() const;
    static std::uint32_t CalculateMapFogReleaseRate(int fogReleaseCount, int fogFullReleaceCount);

    Event<const MapFogs&> OnMapFogSetup;
    Event<std::uint32_t> OnMapFogUpdate; // the rate
    Event<> OnMapFogRewardUpdate;
    /// Once, for the area map that has asked for a reward: the result, the items, and those that found no room.
    Event<std::uint32_t, const std::vector<stack_item_struct>&, const std::vector<stack_item_struct>&>
        onRecvGetRewardMapFog;

    void SetupMapFog(std::uint32_t mapCode, std::uint32_t areaCode, std::uint32_t blockId, std::uint64_t fog,
        bool receivedFogReward);
    /// In each frame, with the place of the player's own character.
    void UpdateMapFog(Vec3 selfPosition);
    void SendUpdateMapFog(std::uint64_t newFog);

    // The blocks of whole regions, remembered until the return to the title.
    static std::optional<BlockFogData> GetBlockFogData(std::uint32_t regionCode, std::uint32_t sameBlockFogId);
    static BlockFogData GetBlockFogData(std::uint32_t warpPointId);
    /// Asks the server, unless the region is known.
    static void SynchronizeBlockFogsByRegionCode(std::uint32_t regionCode);
    static void OnReceivedRegionMapFogs(std::uint32_t regionCode, const std::vector<mapfog_struct>& mapFogStructs);

    void SendMapFogRewardGet() const { SendMapFogRewardGet(MapFogCurrentAreaCode, MapFogCurrentBlockId); }
    static void SendMapFogRewardGet(std::uint32_t areaCode, std::uint32_t blockId);
    void OnRecvGetRewardMapFog(std::uint32_t result, std::uint32_t area_code, std::uint32_t block_id,
        const std::vector<stack_item_struct>& items, const std::vector<stack_item_struct>& exculde_items);

private:
    static constexpr std::uint64_t allClear = ~std::uint64_t{0};

    void SetFlag(std::uint64_t flag);
    /// Of the present block; none when its fog is not kept.
    BlockFogData* KeptFogData() const;

    MapFogs mapFogList;
    std::uint64_t mapFogFlag = 0;
    Vec3 lastFogUpdatePosition{0};
    float fogUpdateWaitTime = 0;
};

} // namespace yondel
