#pragma once
#include "engine/animation/clip.h"
#include "field/rendering/image_effects/cutscene_render_camera.h"
#include "story/cutscenes/cutscene_camera.h"
#include "story/cutscenes/cutscene_data.h"
#include "story/cutscenes/cutscene_screen_camera.h"

// Clips for the cameras' targets, the switching between cameras, and effects on the picture.
namespace yondel::CutsceneData {

/// Controls a camera of its actor in each frame of the clip.
template <class T> class CameraClip : public ClipBase {
    void OnAwake() override { RefCamera = actor->FirstBelow<T>(true); }
    void OnUpdate(float frame) override
    {
        if (RefCamera) Direct(*RefCamera, frame);
    }
    void OnLeave(float) override
    {
        if (RefCamera) Release(*RefCamera);
    }
    virtual void Direct(T& camera, float frame) const = 0;
    virtual void Release(T&) const {}

    Ref<T> RefCamera;
};

class ClipData_LookLocalTarget final : public CameraClip<CutsceneCamera> {
    void Direct(CutsceneCamera& camera, float frame) const override;
};

class ClipData_LookWorldTarget final : public CameraClip<CutsceneCamera> {
    void Direct(CutsceneCamera& camera, float frame) const override;
    Field<Ref<Transform>> TargetObject{"TargetObject"};
};

class ClipData_LookMoveDirection final : public CameraClip<CutsceneCamera> {
    void Direct(CutsceneCamera& camera, float frame) const override;
};

class ClipData_ApplyYUp final : public CameraClip<CutsceneCamera> {
    void Direct(CutsceneCamera& camera, float frame) const override;
    Field<bool> EnableTargetZ{"EnableTargetZ"}, EnableCurve{"EnableCurve"};
    Field<Curve> Roll{"Roll", Curve::Constant(0)}; // the camera's roll in degrees, by the frame of the clip
};

class ClipData_DoF final : public CameraClip<CutsceneRenderCamera> {
    void Direct(CutsceneRenderCamera& camera, float frame) const override;
    void Release(CutsceneRenderCamera& camera) const override;
    Field<Ref<SceneObject>> FocalTarget{"FocalTarget"};
};

class ClipData_MotionBlur final : public CameraClip<CutsceneRenderCamera> {
    void Direct(CutsceneRenderCamera& camera, float) const override { camera.EnableMotionBlur = true; }
    void Release(CutsceneRenderCamera& camera) const override { camera.EnableMotionBlur = false; }
};

/// Changes the finished picture.
class ScreenClip : public ClipBase {
protected:
    void OnAwake() override { screen = CutsceneScreenCamera::Of(*actor); }
    Ref<CutsceneScreenCamera> screen;
};

/// Switches to one of the actors "1_CameraRoot" to "10_CameraRoot". The previous picture fades out until the clip's
/// second-last frame.
class ClipData_SwitchCamera final : public ScreenClip {
public:
    void OnEnter(float frame) override;

private:
    void OnAwake() override;
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;
    void SetCrossFade(float rate) const;
    /// All cutscenes contain at least the first three cameras.
    bool HasCameras() const { return RefCamera.size() > 2 && RefCamera[0] && RefCamera[1] && RefCamera[2]; }

    Field<int> CameraTarget{"CameraTarget"}; // counted from 0
    std::vector<Ref<SceneObject>> RefCamera;
};

class FadeClip : public ScreenClip {
protected:
    void Cover(float rate) const;

private:
    Field<Color> FadeColor{"FadeColor", {0, 0, 0, 0}};
};

class ClipData_FadeIn final : public FadeClip {
    void OnUpdate(float frame) override { Cover(1 - Share(frame)); }
    void OnLeave(float) override { Cover(0); }
};

/// After the clip the screen stays covered.
class ClipData_FadeOut final : public FadeClip {
    void OnUpdate(float frame) override { Cover(Share(frame)); }
    void OnLeave(float frame) override { Cover(frame < 0 ? 0 : 1); }
};

class ClipData_Grayscale final : public ScreenClip {
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;

    Field<engine::Color> Color{"Color"};
    Field<CutsceneScreenCamera::ColorBlendMode> BlendMode{"BlendMode"};
    Field<Curve> AlphaCurve{"AlphaCurve", Curve::Constant(1)}; // over the clip's length, from 0 to 1
};

class ClipData_Noise final : public ScreenClip {
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;
};

} // namespace yondel::CutsceneData
