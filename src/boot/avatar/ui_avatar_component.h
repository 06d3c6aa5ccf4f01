#pragma once
#include "characters/menu_models/ui_avatar_model_loader.h"
#include "engine/event.h"
#include "masterdata/records.h"

#include <optional>

namespace yondel {

class UIModelTransformComponent;
class UIModelView;

/// What a character looks like.
struct UIAvatarModel {
    std::uint32_t Index = 0;
    std::uint64_t CharacterCode = 60102000203;
    std::vector<std::uint64_t> Avatar, Weapons; // item codes: parts by enum_avatar_index, none for others than avatars
    std::string AddActionPath;
    Row<PersonTableData> PersonData; // limits how far the player can move it up and down
    bool IsSilhouette = false;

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
    bool resetCam = true; // else it comes as the player has turned the one before
};

/// Shows a character's model in a window, where the player can turn it. Another one takes its place.
class UIAvatarComponent : public YondelBehaviour {
public:
    /// Called once, when the model is there, with the object below which it lies.
    using OnLoaded = std::function<void(Transform& modelRoot)>;
    void BuildAvatar(const UIAvatarModel& model, OnLoaded onLoaded, const AvatarLook& look = {})
    {
        Build(UIAvatarModelLoader::Kind::Avatar, model, std::move(onLoaded), look, {});
    }
    void BuildEventBonusCharacter(const UIAvatarModel& model, OnLoaded onLoaded, const AvatarLook& look = {})
    {
        Build(UIAvatarModelLoader::Kind::EventBonusCharacter, model, std::move(onLoaded), look, {});
    }
    void BuildNpcCharacter(const UIAvatarModel& model, OnLoaded onLoaded)
    {
        Build(UIAvatarModelLoader::Kind::Npc, model, std::move(onLoaded), {}, {});
    }
    void BuildLibraryAvatar(const UIAvatarModel& model, OnLoaded onLoaded, Ref<WindowBase> detailWindow, bool resetCam)
    {
        Build(UIAvatarModelLoader::Kind::Avatar, model, std::move(onLoaded), {.resetCam = resetCam}, detailWindow);
    }
    void BuildLibraryBossCharacter(const UIAvatarModel& model, OnLoaded onLoaded, Ref<WindowBase> detailWindow)
    {
        Build(UIAvatarModelLoader::Kind::LibraryBoss, model, std::move(onLoaded), {}, detailWindow);
    }
    void UnloadAvatar();
    /// Nobody waits for the one that is being built any more.
    void ClearOnAvatarLoaded() { onAvatarLoaded = nullptr; }

    UIModelView* View() const { return view.Get(); }
    /// What was asked for last; none after it was unloaded, or hidden before it was there.
    const std::optional<UIAvatarModel>& BuildedAvatarModel() const { return buildedAvatarModel; }
    SceneObject* Model() const { return built.Get(); }

    void UpdateViewportRect(Vec4 rect);
    void UpdateCameraShift(Vec2 shift);
    void SetFovToDefault();
    void ActiveInput(bool active);
    /// Moves a model so that the view's camera sees it whole.
    void PutCharacterInCamera(Transform& modelRoot, float height, float width);

private:
    void Build(UIAvatarModelLoader::Kind kind, const UIAvatarModel& model, OnLoaded onLoaded, const AvatarLook& look,
        Ref<WindowBase> detailWindow);
    void Show(SceneObject& model);
    void InputWidgetSetting(SceneObject& model);
    void UpdateCameraParameter();
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { UnloadAvatar(); }

    Field<Vec4> cameraViewportRect{"cameraViewportRect", Vec4(0, 0, 1, 1)};
    Field<Vec2> cameraShift{"cameraShift"}; // moves the picture, in halves of its size
    Ref<UIModelView> view;
    Ref<SceneObject> built;
    Ref<UIModelTransformComponent> uiModelTransformComponent;
    std::optional<UIAvatarModel> buildedAvatarModel;
    OnLoaded onAvatarLoaded;
    bool modelViewInputAvaliable = true, resetCam = true;
};

} // namespace yondel
