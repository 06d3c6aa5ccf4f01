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

/// Goes to a load in the place of its callback, for callers that ask whether it is still under way or lose interest:
///     image = LoadNotification<Texture>([this](const auto& texture) { ... });
///     ResourcesManager::GetInstance().LoadLoadingImage(3, image);
template <class T> class LoadNotification {
public:
    LoadNotification() = default;
    explicit LoadNotification(LoadAction<T> onResult) : OnResult(std::make_shared<LoadAction<T>>(std::move(onResult)))
    {
    }
    bool IsLoading() const { return OnResult && *OnResult; }
    /// Hands the result over, once.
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

/// Loads what features name by an id or by the numbers of the master data. A callback runs once, during the call or in
/// a later frame, with none when there is nothing. What answers at once finds only what was loaded ahead.
class ResourcesManager : public SingletonClass<ResourcesManager> {
    using uint = std::uint32_t;
    using P = ResourcesPath;

public:
    void DataLoad(WindowIndex index, TemplateAction onResult);
    void DataLoad(ResourceID id, TemplateAction onResult);
    /// Of the template, below the content's root; empty when the id has none.
    static std::string PathOf(WindowIndex index);
    static std::string PathOf(ResourceID id);
    /// Whether what has no template yet shows a plain one. Off where players would see it.
    static inline bool usesPlainTemplates = true;

    // Models, motions and actions, loaded ahead.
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
    /// All variations of a model move alike.
    std::shared_ptr<AnimationClip> LoadAllInOneAnimationClip(const std::string& motionPath, uint)
    {
        return LoadPlayerAnimationClip(motionPath);
    }
    std::shared_ptr<TextAsset> LoadActionData(const std::string& path);

    // Pictures.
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

    // Parts of the interface.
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

    // Effects, maps and cutscenes.
    void LoadEffect(int id, const TemplateAction& onResult) { Part(P::GetEffectPath(id), onResult); }
    /// Each caller gets a copy that it may change.
    void LoadConditionMaterial(std::string_view filename, LoadAction<Material> onResult);
    /// These name their file in full, from "Assets/" on.
    template <class T> void LoadBlockArtData(const std::string& path, LoadAction<T> onResult)
    {
        LoadFull(path,
            [onResult = std::move(onResult)](const auto& asset) { onResult(std::dynamic_pointer_cast<T>(asset)); });
    }
    template <class T> void LoadCutsceneData(const std::string& path, LoadAction<T> onResult)
    {
        LoadBlockArtData<T>(path, std::move(onResult));
    }

    // Sound. Id 0 stands for silence.
    /// The music's bundle stays open until the caller lets go of it.
    void LoadBGM(int id, std::function<void(TemplatePtr, BundleHold)> onResult);
    void LoadSE(int id, const TemplateAction& onResult) { Part(id == 0 ? "" : P::GetSEResourcePath(id), onResult); }
    void LoadVoice(int id, const TemplateAction& onResult)
    {
        Part(id == 0 ? "" : P::GetVoiceResourcePath(id), onResult);
    }
    std::shared_ptr<Asset> LoadMixer(int id) { return GetLoadData(P::GetMixerResourcePath(id)); }
    /// Only what came with the application.
    std::shared_ptr<Asset> GetLoadData(const std::string& path);
    TemplatePtr MakeDebugBattleCharacterInfo();

    /// Bundles that the field or an event scene needs all the time stay open until the title.
    Routine LoadAlwaysOpenAssetbundle();
    Routine LoadEventSceneAlwaysOpenAssetbundle();
    void UnloadAlwaysOpenAssetbundle();

    /// Lets go of what nobody uses; with `clearCache` also of what was loaded ahead.
    static void ReleaseAllResources(bool clearCache);
    static void UnloadUnusedAssets();
    /// Before anything is let go: music that only seems to be silent has to say that it is needed.
    static inline Event<> OnUnloadUnusedAssets;

    /// The data file of a visual effect.
    static std::shared_ptr<TextAsset> OnGlimraLoadResourceEvent(const std::string& fileName);

    /// Points the bundles at a world's content. Answers whether their list has come.
    static RoutineOf<bool> InitializeAssetBundle(std::string cdnUrl);
    /// Answers whether there are master data now; if not, those in use stay.
    static RoutineOf<bool> LoadDatabaseAsset();

    /// "attribute_fire"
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

/// The class that shows a window or shared widget: from what it declares, a plain template is made where none is
/// shipped. Its cells and other parts can be named with it.
void SetPlainClass(WindowIndex index, const ComponentType& type);
void SetPlainClass(ResourceID id, const ComponentType& type);
template <class T, class... Parts, class Id> void RegisterFor(Id id)
{
    SetPlainClass(id, *ComponentTypeOf<T>());
    (RegisterComponent<Parts>(), ...);
}
/// The first window that this class shows.
std::optional<WindowIndex> WindowShownBy(const ComponentType& type);

} // namespace yondel
