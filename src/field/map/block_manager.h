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

    std::int32_t blockID = 0; // -1 for a map outside of areas, such as that of a battle
    std::uint32_t mapID = 0, bgmID = 0;
    Row<MapInfo> mapTableInfo;
    std::string offlineBlockDataPath;
    std::optional<SvBlockData> svData;
};

/// The blocks of the player's current area. One block is loaded at a time, with its art, fog, event locations and way
/// points.
class BlockManager : public ManagerBase<BlockManager>,
                     public BlockArt,
                     public BlockFog,
                     public BlockEventLocations,
                     public BlockBalloons {
public:
    static constexpr int CacheTypeField = 1, CacheTypeBattle = 2;
    static constexpr const char* BLOCK_FIELD_ROOT = "BlockDataRoot";
    /// Whether a flag of the player, given by category and index, is between two values.
    using FlagTest = std::function<bool(std::uint64_t, std::uint64_t, std::int64_t, std::int64_t)>;

    void InitializeManager() { InitializeUI(); }
    void OnUpdate();
    void FinalizeManager();

    std::vector<Shared<AreaBlockData>> AreaBlockDataList; // in the server's order
    void SetBlockInformation(const std::vector<block_data_struct>& blocks);
    /// For a block that the area doesn't have, returns a new empty one.
    Shared<AreaBlockData> GetAreaBlockData(std::uint32_t nextBlockID) const;
    Shared<AreaBlockData> CreateAreaBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId);

    // The map codes of the block that is shown or being loaded, despite their names; 0 before the first block.
    // NowAreaID also changes with a new list of blocks.
    std::uint32_t NowAreaID = 0, NowBlockMapID = 0;
    Shared<AreaBlockData> NowBlockData;
    void SetMapCodeFromDebug(std::uint32_t mapCode) { NowBlockMapID = mapCode; }

    WayPointSystem WayPoint;
    Ref<SceneObject> BlockEventRoot;
    Event<const AreaBlockData&> OnBlockChange;

    /// Loads a map with its weather, camera, light and way points. Missing parts are logged and skipped.
    /// `isBetweenFlag` replaces the player's flags in the choice of the map's variants.
    Routine ReloadBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId, std::optional<int> cacheType = {},
        bool isDeleteAllEffects = true, FlagTest isBetweenFlag = {});
    /// Only loads the map's files.
    Routine ReloadAreaBlockData(
        Shared<AreaBlockData> blockData, std::optional<int> cacheType = {}, FlagTest isBetweenFlag = {});

    void DestroyAllBlockData(bool isDeleteAllEffects);
    void DestroyBlockEventData(bool isDeleteAllEffects);
    static void DeleteAllEffects();

    // For developers: blocks without servers, from text files of the application.
    /// False if the area has no such block.
    RoutineOf<bool> OfflineReloadBlockData(std::uint32_t area, std::uint32_t block);
    static Shared<AreaBlockData> OfflineReloadAreaBlockData(std::uint32_t area, std::uint32_t block);
    void OfflineBlockEventDataReload(const std::string& dataPath, std::uint32_t area, std::uint32_t block);
    vector3_direction_struct GetOfflineStartPoint() const;
    std::vector<blockobject_struct> GetOfflineObjectList() const;

    /// Where a tap sends a character: to the point that the ray hits, or in front of an obstacle on the way there.
    struct MoveHit : Hit {
        Vec3 firstHitPoint{0}; // where the ray itself hit
    };
    static std::optional<MoveHit> MoveRaycast(const YondelObjectData& moveTarget, Vec3 position, const Ray& ray,
        float rayMaxDistance = endless, LayerMask addFirstLayerMask = 0);
    /// `rotY` is in degrees.
    static void ResetTransform(YondelObjectData* object, Vec3 position, std::optional<float> rotY = {});
    /// A Bézier curve with these control points. It has `smoothness` times as many points.
    static std::vector<Vec3> MakeSmoothCurve(const std::vector<Vec3>& points, float smoothness);

private:
    std::vector<std::string> ArtListsOf(const MapInfo& map, const FlagTest& isBetweenFlag) const;
    static void SetHatching(std::uint32_t mapId);
};

} // namespace yondel
