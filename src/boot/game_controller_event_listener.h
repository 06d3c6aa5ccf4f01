#pragma once
#include "core/yondel_behaviour.h"

#include <map>

namespace yondel {

/// Lets the buttons of a game controller press buttons of the interface. Each window has one listener for its buttons,
/// and only the frontmost button reacts. Only iOS devices support such controllers.
class UIGameControllerEventListener final : public YondelBehaviour {
public:
    enum class GameControllerButton {
        None,
        PauseButton,
        ButtonY,
        ButtonA,
        ButtonX,
        ButtonB,
        LeftShoulder,
        RightShoulder,
        Up,
        Down,
        Left,
        Right,
        All = 255
    };

private:
    using Button = GameControllerButton;
    struct GameControllerObject : Record {
        Field<Ref<SceneObject>> target{"target"};
        Field<Button> button{"button", Button::None};
    };
    void OnStart() override;
    void OnUpdate() override;
    static Button PressedButton();
    static SceneObject* GetTopGameObject(Button button);
    bool IsOwn(const SceneObject& target) const;
    static void Press(SceneObject& target);
    static void Release(SceneObject& target);

    Field<std::vector<GameControllerObject>> gameControllerObject{"gameControllerObject"};
    static inline std::vector<Ref<UIGameControllerEventListener>> listeners;
    static inline std::map<Button, Ref<SceneObject>> buttonState; // the widget that each controller button holds down
};
bool ReadName(std::string_view name, UIGameControllerEventListener::GameControllerButton& button);

} // namespace yondel
