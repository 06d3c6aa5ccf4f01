#pragma once
#include "protocol/items_forward.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;

/// Renames one of the player's characters.
class UICharacterChangeNameWindow : public FieldWindow {
public:
    /// Called when the window closes, with the new name if the server has accepted one.
    using OnChanged = std::function<void(const std::optional<std::string>&)>;
    void SetUp(
        const CharacterInventoryInfo& inventoryInfo, const std::string& displayName, OnChanged onNotifyChangeName);
    void OnUpdateNameField();
    void OnClickSend();
    void OnClickClose() override { Close(); }
    void Close() override;

private:
    void OnAppear() override;
    void OnResponceChangeCharacterName(const A2C_response_change_character_name& reply);

    Field<Ref<UILabel>> currentNameLabel{"currentNameLabel"};
    Field<Ref<UIInput>> nameInput{"nameInput"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Handlers<&UICharacterChangeNameWindow::OnUpdateNameField, &UICharacterChangeNameWindow::OnClickSend> handlers;
    std::uint32_t serial = 0;
    std::optional<std::string> characterNameChanged;
    OnChanged onChanged;
};

} // namespace yondel
