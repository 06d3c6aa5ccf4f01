/*
 * Replaces the loaded block with another and clears away what belonged to the old one.
 * ReloadBlockData removes events and effects, sets weather, hatching and sound, and leaves the
 * files to ReloadAreaBlockData, which loads art, camera, light and way points in turn before
 * listeners hear of the change. Both are coroutines that span frames, so other code can run
 * between their steps. NowAreaID and NowBlockMapID carry the map code to the choice of art.
 */
#include "field/map/block_manager.h"

#include "boot/game_main_object.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/map_attribute_data_reader.h"
#include "field/map/weather/weather_manager.h"
#include "field/rendering/environment.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "modes/raids/raid_manager.h"
#include "player/user_flag_model.h"

#include "engine/log.h"

namespace yondel {

void BlockManager::OnUpdate()
{
    UpdateTimerStartObjectList();
    UpdateEventlocationTimeErase();
}

void BlockManager::FinalizeManager()
{
    AreaBlockDataList.clear();
    ActiveEventLocationList.clear();
    FinalizeUI();
    RemoveInstance();
}

void BlockManager::SetBlockInformation(const std::vector<block_data_struct>& blocks)
{
    AreaBlockDataList.clear();
    for (const block_data_struct& block : blocks) {
        // CreateAreaBlockData also writes NowAreaID, which therefore ends as the map code of the
        // last block in the list.
        const auto data =
            CreateAreaBlockData(block.background.mapcode, block.background.musicid, static_cast<int>(block.blockid));
        data->svData = AreaBlockData::SvBlockData{block};
        AreaBlockDataList.push_back(data);
    }
}

Shared<AreaBlockData> BlockManager::GetAreaBlockData(std::uint32_t nextBlockID) const
{
    // blockID is signed; cmp_equal keeps a -1 from matching 4294967295.
    for (const auto& block : AreaBlockDataList)
        if (std::cmp_equal(block->blockID, nextBlockID)) return block;
    // Has a blockID of 0 and no map row, and isn't added to the list.
    return Shared<AreaBlockData>::Make();
}

Shared<AreaBlockData> BlockManager::CreateAreaBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId)
{
    NowAreaID = mapCode;
    return Shared<AreaBlockData>::Make(AreaBlockData{.blockID = blockId,
        .mapID = mapCode,
        .bgmID = bgmId,
        .mapTableInfo = DatabaseAsset::GetInstance().GetMapInfo(mapCode)});
}

Routine BlockManager::ReloadBlockData(std::uint32_t mapCode, std::uint32_t bgmId, int blockId,
    std::optional<int> cacheType, bool isDeleteAllEffects, FlagTest isBetweenFlag)
{
    DestroyBlockEventData(isDeleteAllEffects);
    co_await NextFrame();
    // The local handle keeps this block through the waits below, even if NowBlockData is replaced
    // meanwhile.
    const auto block = NowBlockData = CreateAreaBlockData(mapCode, bgmId, blockId);
    if (const auto& weather = WeatherManager::GetInstance()) weather->ReloadWeatherData(mapCode, bgmId, 0);
    SetHatching(mapCode);
    SoundManager::ChangeMixerSnapshot(block->mapTableInfo->mixerShopshotName);
    co_await ReloadAreaBlockData(block, cacheType, std::move(isBetweenFlag));
    // Comes after the loading, so that listeners find the art and the way points in place.
    OnBlockChange(*block);
    if (GraphicsConfig::Instance().SimpleMenuBackground) CameraUtil::RebootBlur();
}

void BlockManager::SetHatching(std::uint32_t mapId)
{
    const CameraRootComponent* root = CameraUtil::FindCameraRoot();
    if (auto* hatching = root ? root->object.FirstBelow<HatchingController>(true) : nullptr)
        hatching->SetHatchParam(mapId);
}

// Collects the map's own lists, then the variants chosen by flags, then that of a special weather.
// The last two are looked up by NowAreaID and NowBlockMapID, not by `map`, so both must already
// hold this map's code.
std::vector<std::string> BlockManager::ArtListsOf(const MapInfo& map, const FlagTest& isBetweenFlag) const
{
    std::vector<std::string> lists(map.fieldPaths.begin(), map.fieldPaths.end());
    for (const MapFlagData& row : MapFlagTableHelper::GetMapFlagDataList(NowAreaID)) {
        if (isBetweenFlag ? isBetweenFlag(row.flagCategory, row.flagIndex, row.fromFlagValue, row.toFlagValue)
                          : UserFlagModel::GetInstance().IsBetweenValue(
                                row.flagCategory, row.flagIndex, row.fromFlagValue, row.toFlagValue))
            lists.emplace_back(row.fieldPath);
    }
    // A type of 0 adds no list.
    if (const int type = WeatherManager::GetInstance() ? WeatherManager::GetSpecialWeatherTypeID(NowBlockMapID) : 0)
        lists.push_back(WeatherManager::GetSpecialWeatherBlock(NowBlockMapID, type));
    // Fields without a path would otherwise reach the art loader as files.
    std::erase(lists, "");
    return lists;
}

Routine BlockManager::ReloadAreaBlockData(
    Shared<AreaBlockData> blockData, std::optional<int> cacheType, FlagTest isBetweenFlag)
{
    if (!blockData) co_return;
    // Must precede ArtListsOf, as SetBlockInformation may have left another map's code in
    // NowAreaID.
    NowBlockMapID = NowAreaID = blockData->mapID;
    const MapInfo& map = OrEmpty(blockData->mapTableInfo);
    co_await BlockArtDataReload(BLOCK_FIELD_ROOT, ArtListsOf(map, isBetweenFlag), cacheType);

    MapAttributeDataReader reader;
    co_await reader.Load(std::string(map.cameraPath));
    if (!GameMainObject::IsOfflineMode()) {
        constexpr float longestScene = 10; // seconds; a cutscene or an event scene may still have the camera
        // If the wait runs out, the load goes on without a camera, and light and way points are
        // still read.
        if (!co_await WaitAtMost(longestScene, [] { return CameraUtil::FindCameraComponent() != nullptr; }))
            Log(LogKind::Error, "no camera for the map");
    }
    const Ref<CameraComponent> camera = CameraUtil::FindCameraComponent();
    if (camera) camera->AttachCameraControl(CameraAttributeHolder(reader));
    // Camera and light attributes are both taken before the same reader loads the next file.
    co_await ReadAttributeLight(reader);

    co_await reader.Load(std::string(map.directCameraPath));
    // Tested again, because the camera may have gone during the waits.
    if (camera) camera->SetDirectAttribute(CameraDirectAttributeHolder(reader));
    co_await WayPoint.Read(std::string(map.wayPointPath));
}

void BlockManager::DestroyAllBlockData(bool isDeleteAllEffects)
{
    DestroyBlockArtData({});
    DestroyBlockEventData(isDeleteAllEffects);
}

void BlockManager::DestroyBlockEventData(bool isDeleteAllEffects)
{
    if (BlockEventRoot) Scene::Current().DestroyNow(BlockEventRoot.Get());
    DestroyEventLocation();
    if (isDeleteAllEffects) DeleteAllEffects();
    // Raid data and raid effects go even if isDeleteAllEffects is false.
    if (const auto& raid = RaidManager::GetInstance()) {
        raid->ResetNowBlockRaidData();
        raid->DeleteEffectAll();
    }
}

void BlockManager::DeleteAllEffects()
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    if (!root) return;
    constexpr int worldLayers[] = {LayerUtility::Default.Layer, LayerUtility::TransparentFX.Layer};
    // With caching, effects on the two layers above go dormant instead of being deleted. Both
    // branches pass the type that excludes persistent effects.
    if (Config::GetGameConfig().CanEffectCache())
        root->ForceDormancy(EffectDeleteType::PresistentEffectExclusion, worldLayers);
    else
        root->DeleteAllEffect(EffectDeleteType::PresistentEffectExclusion);
}

} // namespace yondel
