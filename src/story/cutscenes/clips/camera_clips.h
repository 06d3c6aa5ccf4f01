#pragma once
#include "engine/animation/clip.h"
#include "field/rendering/image_effects/cutscene_render_camera.h"
#include "story/cutscenes/cutscene_camera.h"
#include "story/cutscenes/cutscene_data.h"
#include "story/cutscenes/cutscene_screen_camera.h"

// Where the cameras look, which of them is live, and what is done to the picture.
namespace yondel::CutsceneData {

/// Tells a camera of its actor something in each of its frames.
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
    Field<Curve> Roll{"Roll", Curve::Constant(0)}; // degrees by the clip's frames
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

/// Works on the finished picture.
class ScreenClip : public ClipBase {
protected:
    void OnAwake() override { screen = CutsceneScreenCamera::Of(*actor); }
    Ref<CutsceneScreenCamera> screen;
};

/// Cuts to one of the actors "1_CameraRoot" to "10_CameraRoot". The old picture fades out over all but one of its
/// frames.
class ClipData_SwitchCamera final : public ScreenClip {
public:
    void OnEnter(float frame) override;

private:
    void OnAwake() override;
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;
    void SetCrossFade(float rate) const;
    /// Every cutscene is made with the first three.
    bool HasCameras() const { return RefCamera.size() > 2 && RefCamera[0] && RefCamera[1] && RefCamera[2]; }

    Field<int> CameraTarget{"CameraTarget"}; // from 0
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

/// The screen stays covered after it.
class ClipData_FadeOut final : public FadeClip {
    void OnUpdate(float frame) override { Cover(Share(frame)); }
    void OnLeave(float frame) override { Cover(frame < 0 ? 0 : 1); }
};

class ClipData_Grayscale final : public ScreenClip {
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;

    Field<engine::Color> Color{"Color"};
    Field<CutsceneScreenCamera::ColorBlendMode> BlendMode{"BlendMode"};
    Field<Curve> AlphaCurve{"AlphaCurve", Curve::Constant(1)}; // from 0 at its begin to 1 at its end
};

class ClipData_Noise final : public ScreenClip {
    void OnUpdate(float frame) override;
    void OnLeave(float frame) override;
};

} // namespace yondel::CutsceneData
