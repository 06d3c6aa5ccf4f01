/*
 * Places, moves, turns, zooms, shakes and tints the camera during an event scene.
 * SwitchEventSceneCamera installs the scene's own control and later gives the camera back to the
 * earlier one. Most other commands fetch that control through EventControl when they start and do
 * nothing if it isn't active. The timed ones prepare their start values in Begin and set the
 * camera in Apply from a rate.
 */
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/presentation/shake_effect_component.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "story/event_scenes/commands/commands.h"
#include "story/event_scenes/commands/timed_command.h"
#include "story/event_scenes/event_character_data.h"
#include "story/event_scenes/event_scene_camera_control.h"
#include "story/staging.h"

namespace yondel::EventScene {
namespace {

/// None while the field controls the camera.
std::shared_ptr<EventSceneCameraControl> EventControl()
{
    // The cast tells the scene's control from the field's. The result is also null without a
    // camera or without a control.
    const CameraComponent* camera = CameraUtil::FindCameraComponent();
    return camera ? std::dynamic_pointer_cast<EventSceneCameraControl>(camera->Control) : nullptr;
}

/// Controls the camera for its span. Commands that move, turn or zoom the camera only work during such a span.
class SwitchEventSceneCamera final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(pose.Pos, pose.Angles, pose.Fov); }
    void OnEnable() override
    {
        CameraComponent* camera = CameraUtil::FindCameraComponent();
        if (!camera) return;
        // Kept on the camera component, where ReturnCamera takes it back and clears it.
        camera->BeforeEventControl = camera->Control;
        Control = std::make_shared<EventSceneCameraControl>(camera->object);
        // The new control first takes over the earlier view, and prePose records it before the
        // script's pose is applied. In the other order, prePose would hold the scene's pose and
        // the old view would be lost.
        if (camera->Control) {
            Control->LoadCameraData(camera->Control->Attribute);
            prePose = CameraPose::Of(*Control);
        }
        pose.ApplyTo(*Control);
        camera->SetCameraControl(Control);
        Staging::ResetDistanceClip();
    }
    void OnDisable() override
    {
        ReturnCamera();
        Staging::ResetDistanceClip();
    }
    // Gives the camera back when the scene is finalized, even if OnDisable hasn't done so.
    Routine FinalizeCommand() override { co_return ReturnCamera(); }

    void ReturnCamera()
    {
        CameraComponent* camera = CameraUtil::FindCameraComponent();
        // Taking the control out of the member makes a second call harmless, since OnDisable and
        // FinalizeCommand can both get here.
        const auto own = std::exchange(Control, nullptr);
        if (!camera || !camera->BeforeEventControl || !own) return;
        // The old view is restored through the scene's control before the earlier control takes
        // over.
        prePose.ApplyTo(*own);
        camera->SetCameraControl(std::exchange(camera->BeforeEventControl, nullptr));
    }

    CameraPose pose, prePose;
    std::shared_ptr<EventSceneCameraControl> Control;
};

class SetCameraPosition final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(Pos, Angles); }
    void OnEnable() override
    {
        const auto control = EventControl();
        if (!control) return;
        // A pose includes the field of view, so the current one is passed in to leave the zoom as
        // it is.
        CameraPose{Pos, Angles, control->FieldOfView()}.ApplyTo(*control);
        Staging::ResetDistanceClip();
    }

    Vec3 Pos{0}, Angles{0};
};

class SetCameraTarget final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(ObjectId, OffSet); }
    void OnEnable() override
    {
        // The control is kept so that OnDisable clears the target on the same one, even if the
        // camera has another by then. The offset is set even when the character doesn't exist.
        if (!(Control = EventControl())) return;
        if (EventCharacterData* target = Character(ObjectId)) Control->SetTargetObject(&target->object);
        Control->CameraTargetPositionOffset = OffSet;
    }
    void OnDisable() override
    {
        if (Control) Control->SetTargetObject(nullptr);
    }

    std::uint32_t ObjectId = 0;
    Vec3 OffSet{0};
    std::shared_ptr<EventSceneCameraControl> Control;
};

class ActivateCameraEffect final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(CameraEffectCode); }
    void OnEnable() override
    {
        const CameraComponent* camera = CameraUtil::FindCameraComponent();
        // Code 0 or a missing camera starts nothing. The command doesn't stop the shake at the end
        // of its span; EventSceneManager::OnUninitialize stops one that is still attached.
        ShakeEffectComponent* shake = CameraEffectCode != 0 && camera ? CameraUtil::GetShakeEffectComponent() : nullptr;
        if (shake)
            shake->StartEffect(
                ShakeCameraHelper::GetShakeCameraRowData(CameraEffectCode), camera->transform.Position());
    }

    std::uint32_t CameraEffectCode = 0;
};

class SetPostEffect final : public EventSceneCommandBase {
    void Parameters(CommandParameters& list) override { list(PostEffectCode); }
    void OnEnable() override { CameraUtil::SetPostEffect(PostEffectCode, PostEffectSceneType::EventScene, false); }

    std::uint32_t PostEffectCode = 0;
};

/// Uses the camera control that was active at its start, even if that changes.
class CameraMove : public TimedCommand {
protected:
    // Returning false keeps the command from having an effect, so Apply can use Control without a
    // check. Overrides call this first for the same reason.
    bool Begin() override { return (Control = EventControl()) != nullptr; }
    std::shared_ptr<EventSceneCameraControl> Control;
};

class SimpleMoveCamera : public CameraMove {
    void Parameters(CommandParameters& list) override
    {
        list(path.CurveSplit);
        list.Rest(path.MovePoints);
    }
    bool Begin() override { return CameraMove::Begin() && path.Prepare(); }
    void Apply(float rate) override { Control->CachedTransform->SetLocalPosition(path.At(rate)); }

    MovePath path;
};

/// Exists in scripts, but has no effect.
class MoveCamera final : public SimpleMoveCamera {
    // The parameters are still read as for SimpleMoveCamera, so a malformed point list fails here
    // too.
    bool Begin() override { return false; }
};

/// Interpolates the angles as the camera reports them, from 0 to 360 degrees, so the rotation doesn't always take the
/// shorter way.
template <bool isAdded> class RotateCamera final : public CameraMove {
    void Parameters(CommandParameters& list) override { list(EulerAngles); }
    bool Begin() override
    {
        if (!CameraMove::Begin()) return false;
        StartEulerAngles = Control->CachedTransform->LocalAngles();
        return true;
    }
    void Apply(float rate) override
    {
        // With a start of 350 and a value of 20, the added form ends at 370 and turns 20 degrees
        // forward. The plain form ends at 20 and turns 330 degrees back, passing 185 halfway.
        const Vec3 end = isAdded ? StartEulerAngles + EulerAngles : EulerAngles;
        Control->CachedTransform->SetLocalAngles(Lerp(StartEulerAngles, end, rate));
    }

    Vec3 EulerAngles{0}, StartEulerAngles{0};
};

class ChangeFOV final : public CameraMove {
    void Parameters(CommandParameters& list) override { list(StartFOV, EndFOV); }
    bool Begin() override
    {
        if (!CameraMove::Begin()) return false;
        // A missing value counts as -1, so it is replaced just like a negative one, while 0 is
        // kept. Apply relies on StartFOV being set here. From a current 30 to an end of 50, a rate
        // of 0.5 gives 40.
        if (StartFOV.value_or(-1) < 0) StartFOV = Control->FieldOfView();
        return true;
    }
    void Apply(float rate) override { Control->SetFieldOfView(Lerp(*StartFOV, EndFOV, rate)); }

    std::optional<float> StartFOV; // none or below 0: the value at the start of the command
    float EndFOV = 0;
};

// The texts are the keys used in scripts. The exporter writes several of them, such as
// "ChangeFOV", so a key has to change in both places.
constexpr CommandKind kinds[] = {
    Key<SwitchEventSceneCamera>("SwitchEventSceneCamera"),
    Key<SetCameraPosition>("SetCameraPosition"),
    Key<SetCameraTarget>("SetCameraTarget"),
    Key<ActivateCameraEffect>("ActivateCameraEffect"),
    Key<SetPostEffect>("SetPostEffect"),
    Key<SimpleMoveCamera>("SimpleMoveCamera"),
    Key<MoveCamera>("MoveCamera"),
    Key<RotateCamera<false>>("RotateCamera"),
    Key<RotateCamera<true>>("AddRotateCamera"),
    Key<ChangeFOV>("ChangeFOV"),
};

} // namespace

CommandKinds CameraCommands() { return kinds; }

} // namespace yondel::EventScene
