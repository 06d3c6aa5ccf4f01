#pragma once
#include "field/map/art/block_art.h"
#include "field/map/block_balloons.h"
#include "field/map/block_fog.h"
#include "field/map/locations/block_event_locations.h"
#include "field/map/navigation/way_point_system.h"

namespace yondel {

class MapAttributeDataReader;

/// One block of an area.
struct AreaBlockData {
    struct SvBlockData {
        block_data_struct block;
    };

    std::int32_t blockID = 0; // -1 for a map that belongs to no area, as that of a battle
    std::uint32_t mapID = 0, bgmID = 0;
    Row<MapInfo> mapTableInfo;
    std::string offlineBlockDataPath;
    std::optional<SvBlockData> svData;
};

/// The blocks of the area in which the player is. One of them is loaded at a time, with its art, fog, event locations
/// and way points.
class BlockManager : public ManagerBase<BlockManager>,
                     public BlockArt,
                     public BlockFog,
                     public BlockEventLocations,
                     public BlockBalloons {
public:
    static constexpr int CacheTypeField = 1, CacheTypeBattle = 2;
    static constexpr const char* BLOCK_FIELD_ROOT = "BlockDataRoot";
    /// Whether a flag of the player (category, index) lies between two values.
    using FlagTest = std::function<bool(std::uint64_t, std::uint64_t, std::int64_t, std::int64_t)>;

    void InitializeManager() { InitializeUI(); }
    void OnUpdate();
    void FinalizeManager();

    std::vector<Shared<AreaBlockData>> AreaBlockDataList; // in the server's order
    void SetBlockInformation(const std::vector<block_data_struct>& blocks);
    /// An empty one, which is not kept, for a block that the area doesn't have.
    Shared<AreaBlockData> GetAreaBlockData(std::uint32_t nextBlockID) const;
    Shared<AreaBlockData> CreateAreaBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId);

    // These name a block as soon as it begins to load. Both ids are map codes, 0 before the first block.
    std::uint32_t NowAreaID = 0, NowBlockMapID = 0;
    Shared<AreaBlockData> NowBlockData;
    void SetMapCodeFromDebug(std::uint32_t mapCode) { NowBlockMapID = mapCode; }

    WayPointSystem WayPoint;
    Ref<SceneObject> BlockEventRoot;
    Event<const AreaBlockData&> OnBlockChange;

    /// Loads a map with its weather, camera, light and way points. What is missing is logged and left out.
    /// `isBetweenFlag` chooses the map's variants in place of the player's own flags.
    Routine ReloadBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId, std::optional<int> cacheType = {},
        bool isDeleteAllEffects = true, FlagTest isBetweenFlag = {});
    /// The files of the map alone.
    Routine ReloadAreaBlockData(
        Shared<AreaBlockData> blockData, std::optional<int> cacheType = {}, FlagTest isBetweenFlag = {});

    void DestroyAllBlockData(bool isDeleteAllEffects);
    void DestroyBlockEventData(bool isDeleteAllEffects);
    static void DeleteAllEffects();

    // Without servers, blocks are read from texts that come with the application.
    /// False when the area has no such block.
    RoutineOf<bool> OfflineReloadBlockData(std::uint32_t area, std::uint32_t block);
    static Shared<AreaBlockData> OfflineReloadAreaBlockData(std::uint32_t area, std::uint32_t block);
    void OfflineBlockEventDataReload(const std::string& dataPath, std::uint32_t area, std::uint32_t block);
    vector3_direction_struct GetOfflineStartPoint() const;
    std::vector<blockobject_struct> GetOfflineObjectList() const;

    /// Where a tap leads a character: to what the ray hits, or in front of what stands in the way there.
    struct MoveHit : Hit {
        Vec3 firstHitPoint{0}; // of the ray itself
    };
    static std::optional<MoveHit> MoveRaycast(const YondelObjectData& moveTarget, Vec3 position, const Ray& ray,
        float rayMaxDistance = endless, LayerMask addFirstLayerMask = 0);
    /// `rotY` in degrees.
    static void ResetTransform(YondelObjectData* object, Vec3 position, std::optional<float> rotY = {});
    /// One Bézier curve with these control points, in `smoothness` times as many points.
    static std::vector<Vec3> MakeSmoothCurve(const std::vector<Vec3>& points, float smoothness);

private:
    std::vector<std::string> ArtListsOf(const MapInfo& map, const FlagTest& isBetweenFlag) const;
    static void SetHatching(std::uint32_t mapId);
};

} // namespace yondel
