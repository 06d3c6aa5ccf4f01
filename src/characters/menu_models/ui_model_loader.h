#pragma once
#include "characters/menu_models/preview_characters.h"
#include "core/yondel_behaviour.h"

#include <map>

namespace protocol {
struct equip_yondel_parts_struct;
}

namespace yondel {

class UIModelView;
struct YondelModelData;

/// How a menu dresses an avatar or a hero.
struct AvatarPreview : PlayerPreview {
    bool isHideWeapons = false; // hides the weapons that dramas hide
    bool isHideWeponLeft = false, isHideWeponRight = false;
    std::uint64_t costumeCode = 0;
    std::optional<std::uint32_t> convertGroupCode;
    std::vector<std::uint64_t> weapons; // item codes
};

/// Builds characters for menus, each in a numbered slot. A new load replaces a running one in the same slot, and
/// disabling the loader cancels all. Codes that are missing in the master data are logged, without calling back.
class UIModelLoader final : public YondelBehaviour {
public:
    using OnLoaded = std::function<void(std::uint32_t index, SceneObject& model, MotionController* motionCtrl)>;
    using Avatar = PlayerModelData::Codes; // indexed by enum_avatar_index
    using YondelParts = std::vector<equip_yondel_parts_struct>;

    void Initialize(std::uint32_t baseObjectID, OnLoaded onLoadEnd);
    bool IsInitialized() const { return BaseObjectID != 0; }
    bool IsLoading(std::uint32_t index) const;
    /// Cancels all loads. Finished models stay.
    void Clear();

    void LoadBattleAvatar(std::uint32_t index, std::uint64_t characterCode, const Avatar& avatar);
    void LoadAvatar(std::uint32_t index, std::uint64_t characterCode, std::uint32_t gender, const Avatar& avatar,
        const AvatarPreview& preview = {});
    void LoadAvatar(
        std::uint32_t index, Row<CharacterData> characterData, const Avatar& avatar, const AvatarPreview& preview = {});
    void LoadEventBonusPreviewAvatar(std::uint32_t index, std::uint64_t characterCode, std::uint32_t gender,
        const Avatar& avatar, AvatarPreview preview = {});
    void LoadPlayer(std::uint32_t index, const PlayerModelData& modelData, const PlayerPreview& preview = {});
    /// Loads an avatar or a hero with its default look.
    void LoadPlayer(std::uint32_t index, std::uint64_t characterCode, const AvatarPreview& preview = {})
    {
        LoadAvatar(index, characterCode, 0, {}, preview);
    }

    void LoadFieldNpc(std::uint32_t index, const BuildFieldNpcData& modelData, const std::string& addActionPath = {},
        bool isFromDrama = false);
    void LoadFieldNpc(
        std::uint32_t index, std::uint64_t npcCode, const std::string& addActionPath = {}, bool isFromDrama = false);
    void LoadLibraryBoss(std::uint32_t index, std::uint64_t fieldNpcCode, const std::string& addActionPath,
        const Ref<WindowBase>& detailWindow);
    /// Parts load in parallel. All are reported with the index of their body.
    void LoadLibraryBossParts(
        std::uint32_t index, std::uint64_t fieldNpcCode, const std::string& addActionPath, SceneObject& root);
    void LoadMob(std::uint32_t index, const BuildBattleMobData& mobData, const std::string& addActionPath = {});
    void LoadMob(
        std::uint32_t index, std::uint32_t id, const std::string& addActionPath = {}, bool isFromDrama = false);

    void LoadYondel(std::uint32_t index, std::uint64_t yondelCode, std::uint64_t coverCode,
        const YondelParts& partsStructs, const std::string& addActionPath = {});
    void LoadYondel(std::uint32_t index, const YondelModelData& modelData, std::uint64_t coverCode,
        const YondelParts& partsStructs, const std::string& addActionPath = {});
    /// Adds missing parts to the yondel in the view, and reports it again if there were any.
    void RepairYondel(UIModelView& yondelView, std::uint32_t index, const YondelParts& partsStructs);
    void LoadYondelFacility(std::uint32_t index, std::uint32_t modelId);

    // Replace a part of an avatar that a loader has built, as soon as the new part is loaded. The latest request wins.
    void ReplaceAvatarHairModel(SceneObject& model, std::uint64_t characterCode, const Avatar& avatar);
    void ReplaceAvatarFaceModel(SceneObject& model, std::uint64_t characterCode, const Avatar& avatar);
    void ReplaceAvatarFaceEyeTexture(SceneObject& model, std::uint64_t characterCode, const Avatar& avatar);
    static void ChangeHairColor(SceneObject& model, std::uint32_t colorCode);

private:
    enum class Feature { Hair, Face, Eyes };
    struct Slot {
        std::uint32_t index = 0;
        unsigned part = 0; // number of a boss's part; 0 for a whole model
        friend auto operator<=>(Slot, Slot) = default;
    };
    struct LoadInfo {
        Running ModelLoadCoroutine;
        unsigned request = 0;
    };

    void OnDisable() override { Clear(); }
    /// Runs `make` with the builder and the slot's callback.
    template <class Builder, class Make> void Load(Slot slot, Builder builder, Make make);
    unsigned MakeInfo(Slot slot);
    void OnLoad(Slot slot, unsigned request, SceneObject& model, MotionController* motionCtrl);
    void Replace(Feature feature, SceneObject& model, std::uint64_t characterCode, const Avatar& avatar);
    static Routine ReplaceWhenLoaded(Feature feature, Ref<SceneObject> model, PlayerModelData data);

    std::map<Slot, LoadInfo> LoadList;
    std::map<std::pair<const SceneObject*, Feature>, Running> replacements;
    std::uint32_t BaseObjectID = 0;
    OnLoaded OnLoadEnd;
    unsigned requests = 0;
    bool stopCountToReleaseResources = false;
    static inline int sCountToReleaseResources = 0;
};

} // namespace yondel
