#pragma once
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Where the player names a deck or a team.
class UIColosseumInputNameMenu final : public FieldWindow {
public:
    using Named = std::function<void(const std::string&)>;

    UIColosseumInputNameMenu(); // defined where its widgets' classes are complete
    /// Calls `closeAction` with the name when the player confirms it.
    static void Show(const std::string& teamName, Named closeAction);
    /// Sends the name to the server.
    static void ShowForDeck(std::uint32_t teamID, const std::string& teamName);
    void OnClickDecision();

private:
    Field<Ref<UIInput>> inputName{"inputName"};
    Handlers<&UIColosseumInputNameMenu::OnClickDecision> handlers;

    Named onCloseAction;
};

} // namespace yondel
