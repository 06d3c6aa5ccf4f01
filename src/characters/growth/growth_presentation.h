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

/// Shows over the whole screen how a character has grown, and then destroys itself. It comes to its end without any of
/// its models, actions and effects, too.
class GrowthPresentation : public UIView {
public:
    using Character = Shared<CharacterInventoryInfo>;
    /// Over the character window; none when it can't be had.
    template <class T> static RoutineOf<Ref<T>> Make(ResourceID id)
    {
        const Ref<SceneObject> made = co_await MakeObject(id);
        co_return made ? made->Get<T>() : nullptr;
    }

protected:
    void OnAppear() override;
    void OnDisappear() override;
    /// Finds the row that says how, which a costume may choose; false when there is none.
    bool Prepare(const CharacterInventoryInfo& character, std::function<void()> onFinish);
    /// Nothing else is drawn from now on.
    void TakeScreen();
    /// In the place of the one before.
    Routine LoadModel(Character character, std::string actionFile, std::vector<std::int32_t> actionIds);
    virtual void PlaceModelRoot(Transform& root, const CharacterInventoryInfo& character) = 0;
    /// The screen is uncovered, the camera moves, and the character gathers its strength.
    void StartCharge(std::string_view cameraClip, int effectId, std::int32_t actionId);
    bool IsCameraMoving() const;
    void ReleaseCamera();
    void Burst(int effectId);
    /// The first action, and when that is over the second; for two seconds at least.
    Routine PlayFinishActions(std::int32_t first, std::int32_t second, std::uint32_t talkKind, std::uint32_t series);
    /// An effect in front of everything.
    void ShowLabel(EffectHandle& handle, int effectId, bool loops);
    /// Who it is now.
    void ShowOutcome(const CharacterInventoryInfo& character);
    /// For so many seconds and then while `goesOn` holds, unless the player taps.
    Routine UntilTap(float seconds, std::function<bool()> goesOn = {});
    /// The notice is told when the screen is free again.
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
