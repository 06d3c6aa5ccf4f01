/*
 * Takes a new name for a character, checks it locally and asks the server to change it. SetUp has
 * to come first, since it supplies the serial for the request and the callback for the result. An
 * accepted name is kept until the window closes, and Close hands it to the callback. If no name
 * was accepted, the callback gets an empty optional.
 */
#include "characters/menu/ui_character_change_name_window.h"

#include "core/settings/game_settings_helper.h"
#include "core/text/text_analysis.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UICharacterChangeNameWindow::OnAppear() { Hear<&UICharacterChangeNameWindow::OnResponceChangeCharacterName>(); }

void UICharacterChangeNameWindow::SetUp(
    const CharacterInventoryInfo& inventoryInfo, const std::string& displayName, OnChanged onNotifyChangeName)
{
    serial = inventoryInfo.Serial;
    onChanged = std::move(onNotifyChangeName);
    // Without this reset, a reused window could report the name accepted during its previous use.
    characterNameChanged.reset();
    UIUtility::SetLabelText(currentNameLabel, displayName);
    nameInput->characterLimit = static_cast<int>(GameSettingsHelper::PlayerAvatarNameLengthMax.Value());
    nameInput->SetValue(displayName);
    if (characterIcon) characterIcon->Setup(inventoryInfo.Data());
}

void UICharacterChangeNameWindow::OnUpdateNameField() { NgwordTableHelper::OnUpdateNameField(*nameInput); }

void UICharacterChangeNameWindow::OnClickSend()
{
    const std::string& name = nameInput->Value();
    if (name.empty())
        Tell("DIC_AVATAR_SETUP_NAME_INPUT_IS_EMPTY_DIALOG", GameSettingsHelper::PlayerAvatarNameLengthMax.Value());
    else if (NgwordTableHelper::IsNameContainNGWord(name) || TextAnalysis::IsContainAnalysisCommandChars(name))
        Tell("DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG");
    else
        Sender().Send(C2A_request_change_character_name{serial, name});
}

void UICharacterChangeNameWindow::OnResponceChangeCharacterName(const A2C_response_change_character_name& reply)
{
    // The server can refuse a name that passed the local check, and the player then sees the same
    // message.
    if (reply.result == enum_result_state::error_ngword)
        return Tell("DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG");
    if (reply.result != enum_result_state::success) return Tell("DIC_CHARACTER_MENU_NAME_CHANGE_NG");
    // Stored before the notice opens, so the callback gets the new name even if the window closes
    // before the notice is answered.
    characterNameChanged = reply.name;
    Tell("DIC_CHARACTER_MENU_NAME_CHANGE_OK", {.then = WhileAlive(WhileOpen(), [this] { Close(); })});
}

void UICharacterChangeNameWindow::Close()
{
    // Emptying onChanged before the call means that a second Close, even one made inside the
    // callback, reports nothing.
    SafeInvoke(std::exchange(onChanged, nullptr), characterNameChanged);
    FieldWindow::Close();
}

} // namespace yondel
