#pragma once
#include "resources/bundles/loaded_asset_bundle.h"
#include "resources/resources_path.h"
#include "resources/window_index.h"

#include "core/common.h"
#include "engine/event.h"
#include "engine/object_template.h"
#include "engine/routine.h"

#include <functional>
#include <optional>

namespace engine {
class AnimationClip;
class Material;
class Texture;
} // namespace engine
namespace masterdata {
struct IconData;
enum class ATTRIBUTE : std::int32_t;
} // namespace masterdata

namespace yondel {

template <class T> using LoadAction = std::function<void(std::shared_ptr<T>)>;
using TemplatePtr = std::shared_ptr<const ObjectTemplate>;
using TemplateAction = LoadAction<const ObjectTemplate>;
using TextureAction = LoadAction<Texture>;

/// Passed to a load function in place of its callback when the caller wants to cancel the load, or to ask whether it is
/// still running:
///     image = LoadNotification<Texture>([this](const auto& texture) { ... });
///     ResourcesManager::GetInstance().LoadLoadingImage(3, image);
template <class T> class LoadNotification {
public:
    LoadNotification() = default;
    explicit LoadNotification(LoadAction<T> onResult) : OnResult(std::make_shared<LoadAction<T>>(std::move(onResult)))
    {
    }
    bool IsLoading() const { return OnResult && *OnResult; }
    /// Calls the callback, unless that has happened already or Drop was called.
    void Result(std::shared_ptr<T> asset) const
    {
        if (!IsLoading()) return;
        std::exchange(*OnResult, nullptr)(std::move(asset));
    }
    void Drop()
    {
        if (OnResult) *OnResult = nullptr;
    }
    operator LoadAction<T>() const
    {
        return [copy = *this](std::shared_ptr<T> asset) { copy.Result(std::move(asset)); };
    }

private:
    std::shared_ptr<LoadAction<T>> OnResult;
};

/// Loads content by window index, resource id or the numbers in the master data. Callbacks run once, during the call or
/// in a later frame, with none for missing content. Functions that return an asset only find preloaded and built-in
/// ones.
class ResourcesManager : public SingletonClass<ResourcesManager> {
    using uint = std::uint32_t;
    using P = ResourcesPath;

public:
    void DataLoad(WindowIndex index, TemplateAction onResult);
    void DataLoad(ResourceID id, TemplateAction onResult);
    /// The path of the template below the content's root; empty when there is none.
    static std::string PathOf(WindowIndex index);
    static std::string PathOf(ResourceID id);
    /// Whether windows and widgets without a template get a generated one. Only a benchmark switches this off.
    static inline bool usesPlainTemplates = true;

    // Models, motions and actions. They must be preloaded.
    TemplatePtr LoadAvatarBaseModel(uint modelType) { return Now(P::AvatarBaseModelPath(modelType)); }
    TemplatePtr LoadAllyBaseModel(uint modelType, uint modelCategory)
    {
        return Now(P::AllyBaseModelPath(modelType, modelCategory));
    }
    TemplatePtr LoadAvatarModelParts(uint id, uint modelType) { return Now(P::AvatarModelPartsPath(id, modelType)); }
    TemplatePtr LoadAllyModel(uint modelType, uint modelCategory, uint id)
    {
        return Now(P::AllyModelPath(modelType, modelCategory, id));
    }
    TemplatePtr LoadAllyModel(uint modelType, uint modelCategory, uint partCategory, uint partIndex, uint variation)
    {
        return Now(P::AllyModelPath(modelType, modelCategory, partCategory, partIndex, variation));
    }
    TemplatePtr LoadWeapon(uint id) { return Now(P::WeaponPath(id)); }
    TemplatePtr LoadPartWeapon(uint id, uint modelType, uint modelCategory)
    {
        return Now(P::PartWeaponPath(id, modelType, modelCategory));
    }
    TemplatePtr LoadCap(int cap, uint modelType) { return Now(P::CapPath(cap, modelType)); }
    TemplatePtr LoadAccessory(int accessory, uint modelType) { return Now(P::AccessoryPath(accessory, modelType)); }
    TemplatePtr LoadFace(int faceType, uint modelType) { return Now(P::FacePath(faceType, modelType)); }
    TemplatePtr LoadHairstyle(int hairstyleType, uint modelType)
    {
        return Now(P::HairstylePath(hairstyleType, modelType));
    }
    std::shared_ptr<Texture> LoadEye(uint eyeColorType, int faceType, uint modelType);
    TemplatePtr LoadBlankPlayer() { return Now(P::BlankPlayerPath()); }
    TemplatePtr LoadAllInOneTypeModel(uint modelType, uint modelCategory, uint variation)
    {
        return Now(P::AllInOneModelPath(modelType, modelCategory, variation));
    }
    TemplatePtr LoadYondelModel(uint modelType, uint modelCategory, uint modelId, uint variation)
    {
        return Now(P::YondelModelPath(modelType, modelCategory, modelId, variation));
    }
    TemplatePtr LoadYondelFacilityModel(uint modelType, uint modelCategory, uint modelId, uint variation)
    {
        return Now(P::YondelFacilityModelPath(modelType, modelCategory, modelId, variation));
    }
    TemplatePtr LoadPartMobTypeModel(uint modelType, uint modelCategory, uint variation, uint partIndex)
    {
        return Now(P::PartMobModelPath(modelType, modelCategory, variation, partIndex));
    }
    TemplatePtr LoadLocationWallModel(uint id) { return Now(P::LocationWallModelPath(id)); }
    std::shared_ptr<AnimationClip> LoadPlayerAnimationClip(const std::string& motionPath);
    /// All variations of a model have the same motions.
    std::shared_ptr<AnimationClip> LoadAllInOneAnimationClip(const std::string& motionPath, uint)
    {
        return LoadPlayerAnimationClip(motionPath);
    }
    std::shared_ptr<TextAsset> LoadActionData(const std::string& path);

    // These functions load pictures.
    void LoadIconTex(const IconData& icon, const TextureAction& onResult);
    void LoadMinimapTexture(uint minimapId, const TextureAction& onResult)
    {
        Picture(P::GetMinimapTexPath(minimapId), onResult);
    }
    void LoadPictureDescriptionDisplay(int id, const TextureAction& onResult)
    {
        Picture(P::GetPictureDescriptionPath(id), onResult);
    }
    void LoadLoadingImage(int id, const TextureAction& onResult) { Picture(P::GetLoadingImagePath(id), onResult); }
    void LoadLoadingImage(std::string_view seasonName, const TextureAction& onResult)
    {
        Picture(P::GetLoadingImagePath(seasonName), onResult);
    }
    void LoadBrackenwardGalleryTexture(uint id, const TextureAction& onResult)
    {
        Picture(P::GetBrackenwardGalleryTexturePath(id), onResult);
    }
    void LoadDungeonTitleTexture(std::string_view fileName, const TextureAction& onResult)
    {
        Picture(P::GetDungeonTitleTexturePath(fileName), onResult);
    }
    void LoadTowerTitleTexture(std::string_view fileName, const TextureAction& onResult)
    {
        Picture(P::GetTowerTitleTexturePath(fileName), onResult);
    }
    void LoardTowerBackgroundTexture(std::string_view fileName, const TextureAction& onResult)
    {
        Picture(P::GetTowerBackgroundTexturePath(fileName), onResult);
    }

    // These functions load parts of windows.
    void LoadMapPrefab(uint mapRegionCode, const TemplateAction& onResult);
    void LoadEventMapPrefab(uint eventCode, const TemplateAction& onResult)
    {
        Part(P::GetEventMapPath(eventCode), onResult);
    }
    void LoadMapYondelIconPrefab(uint modelId, uint variation, const TemplateAction& onResult)
    {
        Part(P::GetMapYondelIconPath(modelId, variation), onResult);
    }
    void LoadFont(std::string_view name, const TemplateAction& onResult)
    {
        Part(Format("UI/Font/{0}.prefab", name), onResult);
    }
    void LoadTitleImagePrefab(std::string_view seasonName, const TemplateAction& onResult)
    {
        Part(P::GetTitleImagePrefabPath(seasonName), onResult);
    }
    void LoadBannerPrafab(std::int64_t bannerId, const TemplateAction& onResult)
    {
        Part(P::GetBannerPrefabPath(bannerId), onResult);
    }
    void LoadEventBonusPrafab(std::int64_t eventid, const TemplateAction& onResult)
    {
        Part(P::GetEventBonusPrefabPath(eventid), onResult);
    }
    void LoadEventMapBannerPrafab(std::int64_t bannerId, const TemplateAction& onResult)
    {
        Part(P::GetEventMapBannerPrefabPath(bannerId), onResult);
    }
    void LoadColosseumMapBannerPrafab(uint bannerId, const TemplateAction& onResult)
    {
        Part(P::GetColosseumMapBannerPrefabPath(bannerId), onResult);
    }
    void LoadColosseumMapInfoPrafab(uint prefabId, const TemplateAction& onResult)
    {
        Part(P::GetColosseumMapInfoPrefabPath(prefabId), onResult);
    }
    void LoadWorldChallengeBgPrafab(uint prefabId, const TemplateAction& onResult)
    {
        Part(P::GetWorldChallengeBgPrefabPath(prefabId), onResult);
    }
    void LoadEventInfoTitlePrafab(uint prefabId, const TemplateAction& onResult)
    {
        Part(P::GetEventInfoTitlePrefabPath(prefabId), onResult);
    }
    void LoadEventInfoPagePrafab(uint prefabId, const TemplateAction& onResult)
    {
        Part(P::GetEventInfoPagePrefabPath(prefabId), onResult);
    }
    void LoadGpsBannerPrafab(std::int64_t bannerId, const TemplateAction& onResult)
    {
        Part(P::GetGpsBannerPrefabPath(bannerId), onResult);
    }
    void LoadGpsInfoPrafab(std::int64_t prefabId, const TemplateAction& onResult)
    {
        Part(P::GetGpsInfoPrefabPath(prefabId), onResult);
    }
    void LoadGpsMapPrafab(std::int64_t mapId, const TemplateAction& onResult)
    {
        Part(P::GetGpsMapPrefabPath(mapId), onResult);
    }
    void LoadRaidPartsPrefab(uint raidType, const TemplateAction& onResult)
    {
        Part(P::GetRaidPartsPrefabPath(raidType), onResult);
    }
    void LoadRaidWeeklyCellPrefab(uint monsterType, const TemplateAction& onResult)
    {
        Part(P::GetRaidWeeklyCellPrefabPath(monsterType), onResult);
    }

    // These functions load effects, maps and cutscenes.
    void LoadEffect(int id, const TemplateAction& onResult) { Part(P::GetEffectPath(id), onResult); }
    /// Each caller gets its own copy, which it may change.
    void LoadConditionMaterial(std::string_view filename, LoadAction<Material> onResult);
    /// These paths are full names, from "Assets/" on.
    template <class T> void LoadBlockArtData(const std::string& path, LoadAction<T> onResult)
    {
        LoadFull(path,
            [onResult = std::move(onResult)](const auto& asset) { onResult(std::dynamic_pointer_cast<T>(asset)); });
    }
    template <class T> void LoadCutsceneData(const std::string& path, LoadAction<T> onResult)
    {
        LoadBlockArtData<T>(path, std::move(onResult));
    }

    // Sound. Id 0 means silence.
    /// The bundle of the music stays open as long as the caller keeps it.
    void LoadBGM(int id, std::function<void(TemplatePtr, BundleHold)> onResult);
    void LoadSE(int id, const TemplateAction& onResult) { Part(id == 0 ? "" : P::GetSEResourcePath(id), onResult); }
    void LoadVoice(int id, const TemplateAction& onResult)
    {
        Part(id == 0 ? "" : P::GetVoiceResourcePath(id), onResult);
    }
    std::shared_ptr<Asset> LoadMixer(int id) { return GetLoadData(P::GetMixerResourcePath(id)); }
    /// Searches only the application's own files.
    std::shared_ptr<Asset> GetLoadData(const std::string& path);
    TemplatePtr MakeDebugBattleCharacterInfo();

    /// Opens the bundles that the field or an event scene always needs, until UnloadAlwaysOpenAssetbundle.
    Routine LoadAlwaysOpenAssetbundle();
    Routine LoadEventSceneAlwaysOpenAssetbundle();
    void UnloadAlwaysOpenAssetbundle();

    /// With `clearCache`, frees the preloaded assets that nobody uses. Other assets are freed with their last user.
    static void ReleaseAllResources(bool clearCache);
    static void UnloadUnusedAssets();
    /// Raised by both functions. The sound manager then restarts the music if it is interrupted.
    static inline Event<> OnUnloadUnusedAssets;

    /// The data file of a visual effect.
    static std::shared_ptr<TextAsset> OnGlimraLoadResourceEvent(const std::string& fileName);

    /// Sets the server of the world's bundles and loads their list. Returns whether the list could be read.
    static RoutineOf<bool> InitializeAssetBundle(std::string cdnUrl);
    /// Returns whether the master data was loaded. If not, the previous data stays in use.
    static RoutineOf<bool> LoadDatabaseAsset();

    /// The name of an element's sprite, such as "attribute_fire".
    static std::string GetAttributeSpriteName(ATTRIBUTE attribute);

private:
    struct AlwaysOpen {
        bool isWanted = false;
        std::vector<BundleHold> bundles;
    };
    Routine Open(AlwaysOpen& set, std::vector<std::string> paths);
    static TemplatePtr Now(const std::string& path);
    static void Part(const std::string& path, const TemplateAction& onResult);
    static void Picture(const std::string& path, const TextureAction& onResult);
    static void LoadFull(const std::string& path, LoadAction<Asset> onResult);
    AlwaysOpen commonAssets, eventSceneCommonAssets;
};

/// Sets the class of a window or shared widget. When no template exists, one is generated from the fields that the
/// class declares. RegisterFor also registers the classes of its cells and other parts.
void SetPlainClass(WindowIndex index, const ComponentType& type);
void SetPlainClass(ResourceID id, const ComponentType& type);
template <class T, class... Parts, class Id> void RegisterFor(Id id)
{
    SetPlainClass(id, *ComponentTypeOf<T>());
    RegisterComponent<Parts...>();
}
/// The first window, in the order of WindowIndex, that shows this class.
std::optional<WindowIndex> WindowShownBy(const ComponentType& type);

} // namespace yondel
