/*
 * Collects the name and password of a new room and hands them to the callback given to Setup.
 * Setup adapts the password area to the dungeon, and the checkbox switches between the input and a
 * label showing the same text. The start button validates both values before it calls back.
 */
#include "modes/dungeons/rooms/ui_instance_dungeon_room_create_window.h"

#include "modes/dungeons/dungeon_menu.h"
#include "player/user_info_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include "engine/text.h"

namespace yondel {

namespace {

constexpr std::size_t RoomNameLimit = 12;

std::string DefaultRoomName()
{
    return TextOf("DIC_INSTANCE_DUNGEON_MENU_ROOM_DEFAULT_NAME", UserInfoModel::Get().Name);
}

} // namespace

void UIInstanceDungeonRoomCreateWindow::OnCreate()
{
    roomNameInput->SetDefaultText(TextOf("DIC_INSTANCE_DUNGEON_MENU_ROOM_NAME_DEFAULT_MESSAGE"));
    passwordInput->SetDefaultText(TextOf("DIC_INSTANCE_DUNGEON_MENU_PASSWORD_DEFAULT_MESSAGE"));
}

void UIInstanceDungeonRoomCreateWindow::Setup(Row<InstanceDungeonData> dungeon, OnConfirm onConfirm)
{
    onClickConfirm = std::move(onConfirm);
    allowsPassword = dungeon->privateRoomAvailable;
    UIUtility::SetActive(passwordOkContainer, allowsPassword);
    UIUtility::SetActive(passwordNgContainer, !allowsPassword);
    // Brings the input and its label in line with the checkbox, which may still be ticked from the
    // last time.
    OnCheckUsePassword();
    if (roomNameInput->Value().empty()) roomNameInput->SetValue(DefaultRoomName());
    SetTextKey(explanationLabel, "DIC_INSTANCE_DUNGEON_MENU_CONFIRM", DungeonTitle(*dungeon));
}

void UIInstanceDungeonRoomCreateWindow::OnCheckUsePassword()
{
    const std::string& typed = passwordInput->Value();
    passwordInputOffLabel->SetText(
        typed.empty() ? TextOf("DIC_INSTANCE_DUNGEON_MENU_PASSWORD_DEFAULT_MESSAGE") : typed);
    UIUtility::SetActive(passwordInput, passwordCheckBox->Value());
    UIUtility::SetActive(passwordInputOffLabel, !passwordCheckBox->Value());
}

void UIInstanceDungeonRoomCreateWindow::OnClickStartButton()
{
    // The tick alone isn't enough: it can remain from a dungeon that allowed passwords.
    const bool usesPassword = allowsPassword && passwordCheckBox->Value();
    const std::string password = usesPassword ? passwordInput->Value() : "";
    if (usesPassword && password.empty()) return Tell("DIC_INSTANCE_DUNGEON_MENU_PASSWORD_EMPTY_MESSAGE");
    const std::string name = roomNameInput->Value().empty() ? DefaultRoomName() : roomNameInput->Value();
    // The default name is exempt, since a long player name could push it past the limit. Length is
    // in UTF-16 units, so 12 kana fit, but 7 emoji of two units each make 14 and are refused.
    if (name != DefaultRoomName() && Utf16Length(name) > RoomNameLimit)
        return Tell("DIC_INSTANCE_DUNGEON_MENU_ROOM_NAME_OVERFLOW_MESSAGE");
    SafeInvoke(onClickConfirm, name, password);
}

} // namespace yondel
