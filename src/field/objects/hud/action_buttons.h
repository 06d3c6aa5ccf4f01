#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include "engine/color.h"
#include "engine/date_time.h"

namespace engine {
class TweenAlpha;
}

// Small buttons beside the skills in a battle.
namespace yondel {

/// Switches the automatic positioning of the battle's camera.
class UIActionAutoCamera final : public UIView {
public:
    void ChangeEnable();
    void OnClickAutoCamera();

private:
    void OnAppear() override { ChangeEnable(); }
    Field<Ref<SceneObject>> btnEnable{"btnEnable"}, btnDisable{"btnDisable"};
    Handlers<&UIActionAutoCamera::OnClickAutoCamera> handlers;
};

/// Lets the player leave the battle, either at once or after a certain time, as the server says.
class UIActionEscape final : public UIView {
public:
    /// The server can only restrict escaping further. A TimeEscape becomes CanEscape when its time is over.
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

/// Throws the bait that can make the monster join the player.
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
    const char* refusalKey = nullptr; // why the bait can't be thrown; null if it can
};

} // namespace yondel
