#pragma once
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "resources/resources_manager.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/camera.h"

namespace yondel {

class ActionController;
class CharacterInventoryInfo;
class UIAvatarComponent;

/// Plays over the whole screen how a character has grown, and then destroys itself. Missing models, actions and effects
/// are skipped.
class GrowthPresentation : public UIView {
public:
    using Character = Shared<CharacterInventoryInfo>;
    /// Creates the presentation over the character window; none without that window or the template.
    template <class T> static RoutineOf<Ref<T>> Make(ResourceID id)
    {
        const Ref<SceneObject> made = co_await MakeObject(id);
        co_return made ? made->Get<T>() : nullptr;
    }

protected:
    void OnAppear() override;
    void OnDisappear() override;
    /// Finds the row of BuildupEffectTable that describes the presentation, which a costume may override; false if
    /// there is none.
    bool Prepare(const CharacterInventoryInfo& character, std::function<void()> onFinish);
    /// Disables the cameras that show anything else.
    void TakeScreen();
    /// Loads the character's model, which replaces the previous one.
    Routine LoadModel(Character character, std::string actionFile, std::vector<std::int32_t> actionIds);
    virtual void PlaceModelRoot(Transform& root, const CharacterInventoryInfo& character) = 0;
    /// Fades in, and starts the camera motion, the charging effect and the character's action.
    void StartCharge(std::string_view cameraClip, int effectId, std::int32_t actionId);
    bool IsCameraMoving() const;
    void ReleaseCamera();
    void Burst(int effectId);
    /// Plays the first action and then starts the second. Takes at least two seconds.
    Routine PlayFinishActions(std::int32_t first, std::int32_t second, std::uint32_t talkKind, std::uint32_t series);
    /// Shows an effect in front of everything.
    void ShowLabel(EffectHandle& handle, int effectId, bool loops);
    /// Shows the character's name and stars.
    void ShowOutcome(const CharacterInventoryInfo& character);
    /// Waits for `seconds` and then while `goesOn` returns true. A tap ends the wait.
    Routine UntilTap(float seconds, std::function<bool()> goesOn = {});
    /// Ends the presentation, and then shows the notice.
    Routine Finish(const char* noticeKey = nullptr);

    Row<BuildupEffectData> buildupEffectData;
    Row<PersonTableData> personData;
    Field<Ref<UIAvatarComponent>> avatarComponent{"avatarComponent"};
    Ref<AnimationPlayer> cameraAnimation;
    EffectHandle chargeEffect, labelEffect;
    bool isTap = false;

private:
    static RoutineOf<Ref<SceneObject>> MakeObject(ResourceID id);
    void CreateAtModel(EffectHandle& handle, const EffectRequest& request, float scale);
    Routine ActThenIdle(std::int32_t actionId);
    void Play(std::int32_t actionId);

    Field<Template<AnimationPlayer>> cameraRootTemplate{"cameraRootTemplate"};
    Field<Ref<SceneObject>> outcome{"outcome"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UITable>> rarityStarsTable{"rarityStarsTable"};
    Field<std::vector<Ref<UISprite>>> rarityStars{"rarityStars"};

    std::function<void()> onFinishAction;
    Ref<Transform> modelRoot;
    Ref<ActionController> actions;
    Running acting;
    EffectHandle burstEffect;
    std::vector<Ref<Camera>> switchedOff;
    Ref<Camera> mainCamera;
    std::uint32_t mainCameraMask = 0;
};

} // namespace yondel
