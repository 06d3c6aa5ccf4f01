/*
 * Passes a typed room password to the caller's callback and, in a separate menu, shows a dungeon's
 * boss picture or an icon in its place.
 */
#include "menus/dungeons/dungeon_windows.h"

#include "items/icons/ui_item_data_icon.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

UIInstanceDungeonPasswordInputWindow::UIInstanceDungeonPasswordInputWindow() = default;

void UIInstanceDungeonPasswordInputWindow::OnCreate()
{
    passwordInput->SetDefaultText(TextOf("DIC_INSTANCE_DUNGEON_MENU_PASSWORD_DEFAULT_MESSAGE"));
}

void UIInstanceDungeonPasswordInputWindow::OnDisappear()
{
    // Emptied on leaving, so that the last password isn't there when the window is shown again.
    if (passwordInput) passwordInput->SetValue("");
}

void UIInstanceDungeonPasswordInputWindow::OnClickStartButton()
{
    const std::string password = passwordInput->Value();
    if (password.empty()) return Tell("DIC_INSTANCE_DUNGEON_MENU_PASSWORD_EMPTY_MESSAGE");
    // The window stays open, which lets the player try again after a wrong password.
    SafeInvoke(onClickConfirm, password);
}

UIInstanceLightDungeonMenuWindow::UIInstanceLightDungeonMenuWindow() = default;

void UIInstanceLightDungeonMenuWindow::Reload()
{
    DungeonMenu::Reload();
    UIUtility::SetSprite(bossSprite, std::string(dungeonData->bossSpriteName), true);
    // The icon stands in only when the dungeon names no boss sprite.
    UIUtility::SetActive(bossIcon, dungeonData->bossSpriteName.empty());
}

} // namespace yondel
