#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

class MotionController;
class UIModelLoader;
class WindowBase;

/// What a character looks like.
struct UIAvatarModel {
    std::uint32_t Index = 0;
    std::uint64_t CharacterCode = 60102000203;
    std::vector<std::uint64_t> Avatar, Weapons; // item codes; avatar parts by enum_avatar_index
    std::string AddActionPath;
    Row<PersonTableData> PersonData; // limits how far the player can move the model up and down
    bool IsSilhouette = false;
    // Set when the model has been built.
    Ref<SceneObject> Model;
    Ref<yondel::MotionController> MotionController;

    std::uint32_t Gender() const { return Avatar.empty() ? 0 : static_cast<std::uint32_t>(Avatar[0]); }
    /// Whether both look the same.
    friend bool operator==(const UIAvatarModel& a, const UIAvatarModel& b)
    {
        return a.CharacterCode == b.CharacterCode && a.Weapons == b.Weapons && a.Avatar == b.Avatar;
    }
};

/// How a window shows a character.
struct AvatarLook {
    std::uint64_t costumeCode = 0;
    bool isHideWeponLeft = false, isHideWeponRight = false;
    bool resetCam = true;         // otherwise rotation and zoom stay as they were
    Ref<WindowBase> detailWindow; // set in the library's detail window, where random motions play
};

/// Builds characters for windows. First destroys the description's previous model, and cancels a load for the same
/// index.
class UIAvatarModelLoader final : public YondelBehaviour {
public:
    using OnLoaded = std::function<void(std::uint32_t index, SceneObject& model, MotionController* motionCtrl)>;
    static constexpr std::uint32_t CharacterObjectID = 0x80000010, YondelObjectID = 0x80000030;

    void Build(const UIAvatarModel& info, OnLoaded onLoaded, const AvatarLook& look = {});
    /// Builds a model for each description, ignoring weapons, costumes and silhouettes.
    void Build(const std::vector<UIAvatarModel>& list, const OnLoaded& onLoaded);
    void BuildEventBonusCharacter(const UIAvatarModel& info, OnLoaded onLoaded, const AvatarLook& look = {});
    void BuildNpcCharacter(const UIAvatarModel& info, OnLoaded onLoaded);
    void BuildMobCharacter(const UIAvatarModel& info, OnLoaded onLoaded);
    /// Builds a yondel with the cover and the parts of the player's own.
    void BuildYondel(const UIAvatarModel& info, OnLoaded onLoaded);
    /// Loads the body first, then its parts. The body is hidden for the two frames in which the parts start to load.
    void BuildLibraryBoss(
        const UIAvatarModel& info, const Ref<WindowBase>& detailWindow, OnLoaded onLoadedBody, OnLoaded onLoadedParts);

    UIModelLoader& Loader();

private:
    UIModelLoader& Prepare(
        const UIAvatarModel& info, OnLoaded onLoaded, std::uint32_t baseObjectID = CharacterObjectID);
    Routine LoadParts(UIAvatarModel info, Ref<SceneObject> root, OnLoaded onLoadedParts);

    Running partsRoutine;
};

} // namespace yondel
