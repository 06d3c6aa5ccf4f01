#pragma once
#include "field/effects/effect_handle.h"
#include "ui/window/window_base.h"

namespace engine {
class Camera;
class UIButton;
class UILabel;
} // namespace engine

namespace yondel {

/// Plays an effect some time after its object is shown.
class UIEffectPlayerBase : public YondelBehaviour {
public:
    void OnEnable() override;

protected:
    virtual void Create(const EffectRequest& request) = 0;
    EffectHandle ctrl;

private:
    Field<int> effectID{"effectID"};
    Field<bool> isLoop{"isLoop", true};
    Field<float> triggerInvocationTime{"triggerInvocationTime"};
    Field<int> triggerNumber{"triggerNumber"};
    Field<float> playSpeed{"playSpeed", 1}, startDelayTime{"startDelayTime"};
};

/// Plays its effect over the interface, at its own position, until it is hidden.
class UIEffectPlayer final : public UIEffectPlayerBase {
public:
    void OnDisable() override { ctrl.Release(); }

private:
    void Create(const EffectRequest& request) override;
    Field<Ref<SceneObject>> root{"root"}; // null: its own object
};

/// Keeps its effect as a child, which is shown and hidden with it.
class UIPartsEffectPlayer final : public UIEffectPlayerBase {
    void Create(const EffectRequest& request) override;
};

/// Plays an effect over the whole screen, and closes when the effect has ended or can't be loaded.
class UIOneShotFullScreenEffectWindow final : public WindowBase {
public:
    static void Play(int effectID, bool showSkipButton);
    /// Ends when the window has closed again.
    static Routine PlayAndWait(int effectID, bool showSkipButton);

    void Set(int effectID);
    void OnClickSkipButton();
    int EffectID = 0;
    int PlayingCount() const { return static_cast<int>(plays.size()); }

    void OnAppear() override;
    void OnUpdate() override;
    void OnDisappear() override { plays.clear(); }

private:
    void Show(int effectID, bool showSkipButton);

    Field<Ref<UIButton>> skipButton{"skipButton"};
    Handler<&UIOneShotFullScreenEffectWindow::OnClickSkipButton> skip{"OnClickSkipButton"};
    std::vector<EffectHandle> plays;
};

/// A label over an object that another camera shows. It grows as that camera zooms in.
class UIEffectLabel final : public YondelBehaviour {
public:
    Field<Ref<SceneObject>> Object3D{"Object3D"};
    Field<Ref<Camera>> ViewCamera{"ViewCamera"};
    Field<float> OffsetX{"OffsetX", -50}, OffsetY{"OffsetY", 100};
    float FieldOfViewMax = 0, FieldOfViewMin = 0;

    void SetLabelText(const std::string& text);
    void Hide() { object.SetActive(false); }
    void OnUpdate() override;

private:
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<float> labelMinimumScale{"labelMinimumScale", 0.2f}, labelScaleFactor{"labelScaleFactor", 1};
};

/// Passes requests for effects to the handler that is set in PlayEffect.
class UIEffectRoot final : public YondelBehaviour, public MonoInstance<UIEffectRoot> {
public:
    std::function<void(int effectID, bool loop)> PlayEffect;
    void Play(int effectID, bool loop) const { SafeInvoke(PlayEffect, effectID, loop); }
    void OnCreate() override { SetInstance(*this); }
};

} // namespace yondel
