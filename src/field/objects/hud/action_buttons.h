#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/color.h"
#include "engine/date_time.h"

namespace engine {
class TweenAlpha;
}

// The small buttons of the battle's action pallet.
namespace yondel {

/// Whether the camera finds its place by itself.
class UIActionAutoCamera final : public UIView {
public:
    void ChangeEnable();
    void OnClickAutoCamera();

private:
    void OnAppear() override { ChangeEnable(); }
    Field<Ref<SceneObject>> btnEnable{"btnEnable"}, btnDisable{"btnDisable"};
    Handlers<&UIActionAutoCamera::OnClickAutoCamera> handlers;
};

/// Leaves the battle, if the server allows that, or once it has lasted long enough.
class UIActionEscape final : public UIView {
public:
    /// Only time takes it back to a lower one.
    enum class EscapeType : std::uint32_t { CanEscape, TimeEscape, NeverEscape };
    void DontEscape(std::uint32_t escapeFlag);
    void OnClickEscape();

private:
    void OnStart() override;
    void OnAppear() override;
    void OnUpdate() override;
    Field<Ref<UIButton>> escapeButton{"escapeButton"};
    Handlers<&UIActionEscape::OnClickEscape> handlers;
    EscapeType escapeType = EscapeType::CanEscape;
    DateTime startTime;
};

/// Throws the bait for which the monster joins the player.
class UIActionKibidango final : public Component {
public:
    void OnClickKibidan();

private:
    void OnStart() override;
    Field<Ref<UIButton>> kibidanBtn{"kibidanBtn"};
    Field<Ref<UILabel>> countLabel{"countLabel"}, errorLabel{"errorLabel"};
    Field<Ref<UISprite>> btnSprite{"btnSprite"};
    Field<Color> btnNonActiveColor{"btnNonActiveColor", Color{0.5f, 0.5f, 0.5f}};
    Field<Ref<TweenAlpha>> errorTween{"errorTween"};
    Handlers<&UIActionKibidango::OnClickKibidan> handlers;
    const char* refusalKey = nullptr; // none: it can be thrown
};

} // namespace yondel
