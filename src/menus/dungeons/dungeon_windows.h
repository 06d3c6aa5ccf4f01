#pragma once
#include "modes/dungeons/dungeon_menu.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Asks for the password of a room. The caller closes the window once the player is in.
class UIInstanceDungeonPasswordInputWindow final : public FieldWindow {
public:
    UIInstanceDungeonPasswordInputWindow();
    void Setup(std::function<void(const std::string&)> onConfirm) { onClickConfirm = std::move(onConfirm); }
    void OnClickStartButton();

private:
    void OnCreate() override;
    void OnDisappear() override;

    Field<Ref<UIInput>> passwordInput{"passwordInput"};
    Handlers<&UIInstanceDungeonPasswordInputWindow::OnClickStartButton> handlers;
    std::function<void(const std::string&)> onClickConfirm;
};

/// The menu from which the player enters an instance dungeon of the kind "light".
class UIInstanceLightDungeonMenuWindow final : public DungeonMenu {
public:
    UIInstanceLightDungeonMenuWindow();
    /// Redeclared because the window manager opens the class that `&Class::Setup` names.
    void Setup(std::uint32_t code) { DungeonMenu::Setup(code); }

private:
    void Reload() override;

    Field<Ref<UISprite>> bossSprite{"bossSprite"};
};

} // namespace yondel
