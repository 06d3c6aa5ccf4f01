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
    std::vector<std::uint64_t> Avatar, Weapons; // item codes: parts by enum_avatar_index, none for others than avatars
    std::string AddActionPath;
    Row<PersonTableData> PersonData; // limits how far the player can move it up and down
    bool IsSilhouette = false;
    // Once it has been built.
    Ref<SceneObject> Model;
    Ref<yondel::MotionController> MotionController;

    std::uint32_t Gender() const { return Avatar.empty() ? 0 : static_cast<std::uint32_t>(Avatar[0]); }
    /// Whether both are the same to look at.
    friend bool operator==(const UIAvatarModel& a, const UIAvatarModel& b)
    {
        return a.CharacterCode == b.CharacterCode && a.Weapons == b.Weapons && a.Avatar == b.Avatar;
    }
};

/// How a window shows it.
struct AvatarLook {
    std::uint64_t costumeCode = 0;
    bool isHideWeponLeft = false, isHideWeponRight = false;
    bool resetCam = true;         // else it comes as the player has turned the one before
    Ref<WindowBase> detailWindow; // of the library, for which it goes through its motions
};

/// Builds the characters that windows describe. A model that the description still holds is destroyed first, and one
/// that is being built for the same index is given up.
class UIAvatarModelLoader final : public YondelBehaviour {
public:
    using OnLoaded = std::function<void(std::uint32_t index, SceneObject& model, MotionController* motionCtrl)>;
    static constexpr std::uint32_t CharacterObjectID = 0x80000010, YondelObjectID = 0x80000030;

    void Build(const UIAvatarModel& info, OnLoaded onLoaded, const AvatarLook& look = {});
    /// All in their plain looks.
    void Build(const std::vector<UIAvatarModel>& list, const OnLoaded& onLoaded);
    void BuildEventBonusCharacter(const UIAvatarModel& info, OnLoaded onLoaded, const AvatarLook& look = {});
    void BuildNpcCharacter(const UIAvatarModel& info, OnLoaded onLoaded);
    void BuildMobCharacter(const UIAvatarModel& info, OnLoaded onLoaded);
    /// With the cover and parts of the player's own.
    void BuildYondel(const UIAvatarModel& info, OnLoaded onLoaded);
    /// Its body first. One that has parts is hidden for the two frames in which they start to load.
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
