#pragma once
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_stage.h"

namespace yondel {

/// A scene with the window manager and the common dialog, for tests of windows. Windows open from plain templates,
/// where an object has the name of the field that holds it and a button that of the method it calls.
///     WindowStage stage;
///     stage.Open<UIFriendWindow>();
///     stage.Tap("OnClickRemove");
///     EXPECT_NE(stage.DialogText(), "");
///     stage.Answer(CommonDialog::ButtonType::OK);
class WindowStage : public UIStage {
public:
    explicit WindowStage(int width = 1440, int height = 1080);

    /// Opens the window through the manager, as the game does. The first tap counts, as if the player had opened it.
    template <class T> T& Open(WindowIndex index)
    {
        WindowManager::CreateAndOpen(index);
        Frames(3);
        scene.Service<TouchInput>().ForgetLastTap();
        if (T* window = dynamic_cast<T*>(WindowManager::GetWindow(index))) return *window;
        throw Error(ErrorKind::None, "window " + std::string(NameOf(index)) + " is of another class");
    }
    WindowBase& Open(WindowIndex index) { return Open<WindowBase>(index); }
    /// Opens the window that is registered for the class. A class without one gets an object of its own.
    template <class T> T& Open()
    {
        RegisterComponent<T>();
        if (const auto index = WindowShownBy(*ComponentTypeOf<T>())) return Open<T>(*index);
        T* window = MakePlain(*ComponentTypeOf<T>()).template Get<T>();
        if constexpr (std::derived_from<T, WindowBase>) window->Open();
        Frames();
        return *window;
    }

    /// The text of the open question; empty if there is none.
    std::string DialogText();
    void Answer(CommonDialog::ButtonType button);

    /// The texts of all labels with this name in a list, as in "Ann, Bob".
    std::string Texts(std::string_view name);

    SceneObject& Root() { return *root; }

private:
    SceneObject& MakePlain(const ComponentType& type);
    Ref<SceneObject> root;
};

} // namespace yondel
