#pragma once
#include "account_kit/link_result.h"
#include "ui/window/window_base.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_table.h"

namespace yondel {

/// Base of the windows for moving an account to another device. When the player closes one, it opens the previous
/// window.
class TransferWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnClose();

private:
    Handlers<&TransferWindow::OnClose> handlers;
    BackKey<&TransferWindow::OnClose> backKey;
};

/// Lets the player register the account, so that it can be moved to another device. On the title it also offers the
/// form that moves an account to this device.
class UIInheritanceMenu final : public TransferWindow {
public:
    void SetUp(bool openedInGame);
    void OnClickRegistButton();
    void OnClickInheritFormButton();
    void OnClickHelpButton();

private:
    void OnAppear() override;
    Field<Ref<SceneObject>> inheritFormButton{"inheritFormButton"}, descriptionForInGame{"descriptionForInGame"},
        descriptionForTitle{"descriptionForTitle"};
    Field<Ref<UIGrid>> buttonGrid{"buttonGrid"};
    Handlers<&UIInheritanceMenu::OnClickRegistButton, &UIInheritanceMenu::OnClickInheritFormButton,
        &UIInheritanceMenu::OnClickHelpButton>
        handlers;
};

/// Takes the token that moves an account to this device. A link may fill in the token, but only the player can submit
/// it.
class UIInheritFormWindow final : public TransferWindow {
public:
    void SetUp();
    void OnChangeFormInput();
    void OnClickCoordinationButton();
    void OnSubmit();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnChangeLinkDeepLinkRestoreToken(const std::string& token);
    void DoSubmit();
    void OnErrorInheritForm(const ZumbrelLink::LinkRestoreAccountResult& result);
    static void OnSuccessInheritForm();
    static void FetchWorldOrder();
    Field<Ref<UIInput>> formInput{"formInput"};
    Field<Ref<UIButton>> submitButton{"submitButton"};
    Handlers<&UIInheritFormWindow::OnChangeFormInput, &UIInheritFormWindow::OnClickCoordinationButton,
        &UIInheritFormWindow::OnSubmit>
        handlers;
};

/// Tells players whose account exists only on this device that they can secure it.
class UIInheritAnnouncementWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnClickInheritance();
    void OnClose();

private:
    Handlers<&UIInheritAnnouncementWindow::OnClickInheritance, &UIInheritAnnouncementWindow::OnClose> handlers;
    BackKey<&UIInheritAnnouncementWindow::OnClose> backKey;
};

} // namespace yondel
