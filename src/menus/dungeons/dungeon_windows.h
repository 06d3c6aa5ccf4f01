#pragma once
#include "modes/dungeons/dungeon_menu.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Asks for the password of a room. Whoever has opened it closes it when the player is in.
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

/// The gate of a light dungeon.
class UIInstanceLightDungeonMenuWindow final : public DungeonMenu {
public:
    UIInstanceLightDungeonMenuWindow();
    /// Declared here, because windows are opened by the class of a method.
    void Setup(std::uint32_t code) { DungeonMenu::Setup(code); }

private:
    void Reload() override;

    Field<Ref<UISprite>> bossSprite{"bossSprite"};
};

} // namespace yondel
