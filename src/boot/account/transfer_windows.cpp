/*
 * Moves an account to another device, from both ends. On the old device a link token is created
 * and handed to a web page, where the player registers the account. On the new one the player
 * enters a restore token, or a deep link supplies it, and the form submits it. After a successful
 * restore the stored traces of the old account are cleared, the world order is requested from a
 * login server and the game returns to the title.
 */
#include "boot/account/transfer_windows.h"

#include "account_kit/link_auth.h"
#include "account_kit/link_system.h"
#include "boot/account/account_model.h"
#include "boot/account/export_pages.h"
#include "boot/game_main_object.h"
#include "boot/title/world_list_model.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "protocol/session.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/waiting.h"
#include "ui/window/window_manager.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

using ZumbrelLink::LinkAuth;

void TellNoConnection() { Tell("DIC_ERROR_COMMUNICATION"); }

/// Opens the web page on which the player registers the account. `finished` is only called on success.
void RegisterForTransfer(std::function<void()> finished)
{
    // The page opens from the callback, because it needs the token. If no token can be made, no
    // page opens and the player is told.
    LinkAuth::CreateLinkExportToken(
        [finished = std::move(finished)](const auto& result, const std::string& linkExportToken) {
            if (!result.IsSuccess()) return TellNoConnection();
            OpenExportPage(ExportPage::Entry, linkExportToken);
            // OnClickRegistButton passes an empty function, so there may be nothing to call.
            SafeInvoke(finished);
        });
}

} // namespace

void TransferWindow::OnClose()
{
    Close();
    // Must come before the reset, which gives up the reference to the window to be reopened.
    OpenPreviousWindow();
    previousWindow.reset();
}

void UIInheritanceMenu::SetUp(bool openedInGame)
{
    // In a layout without this button the descriptions are left as they are too.
    if (!inheritFormButton) return;
    UIUtility::SetActive(descriptionForInGame, openedInGame);
    UIUtility::SetActive(descriptionForTitle, !openedInGame);
    UIUtility::SetActive(inheritFormButton, !openedInGame);
    // Done after the buttons are shown or hidden, so the grid is arranged for those that remain.
    if (buttonGrid) buttonGrid->Reposition();
}

void UIInheritanceMenu::OnAppear()
{
    using Menu = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow,
        {WindowIndex::FieldMenu, Menu::HideFieldUIElements}, {WindowIndex::FieldMenu, Menu::ForceCloseFieldMenuBar}});
}

void UIInheritanceMenu::OnClickRegistButton()
{
    // The callback captures nothing of this window, which is closed right after the dialog opens.
    CommonDialogManager::Open_OkCancel(TextOf("DIC_INHERIT_REGIST_MESSAGE"), [] {
        // With a link session the token can be requested directly; otherwise the login has to
        // succeed first.
        if (!LinkAuth::GetLinkSessionToken().empty()) return RegisterForTransfer({});
        LinkAuth::LoginToLinkServer([](const auto& result, const std::string&) {
            if (result.IsSuccess())
                RegisterForTransfer({});
            else
                TellNoConnection();
        });
    });
    Close();
}

void UIInheritanceMenu::OnClickInheritFormButton()
{
    // The form opens only once this menu has closed. It receives the menu's own previous window,
    // so leaving the form skips the menu. ClearAction keeps a later close from opening the form
    // again.
    ActionOnClosed.Add(*this, [this](WindowBase&) {
        WindowManager::CreateAndOpen<UIInheritFormWindow>([previous = previousWindow](UIInheritFormWindow& form) {
            form.previousWindow = previous;
            form.SetUp();
        });
        ClearAction();
    });
    Close();
}

void UIInheritanceMenu::OnClickHelpButton()
{
    const auto* world = GameMainObject::SelectedWorld();
    if (!world) return;
    const bool isProduction = GameMainObject::GetInstance()->IsConnectedToProduction();
    Platform::Current().device->OpenUrl(Format("{0}/news/{1}", world->AccountSvUrl,
        TextOf(isProduction ? "DIC_INHERIT_HELPPAGE_URL_PRODUCTION" : "DIC_INHERIT_HELPPAGE_URL_QA")));
}

void UIInheritFormWindow::SetUp()
{
    formInput->SetDefaultText(TextOf("DIC_INHERIT_FORM_DEFAULT_TEXT"));
    // Covers a token that arrived before the form was opened. One that arrives while it is open
    // comes through OnChangeLinkDeepLinkRestoreToken.
    const std::string& token = AccountModel::Get().LinkDeepLinkRestoreToken();
    if (!token.empty()) formInput->SetValue(token);
    // Called directly so that the submit button matches the text from the start: disabled if the
    // field is empty.
    OnChangeFormInput();
}
void UIInheritFormWindow::OnChangeFormInput() { UIUtility::EnableButton(submitButton, !formInput->Value().empty()); }

void UIInheritFormWindow::OnAppear()
{
    Hear<&UIInheritFormWindow::OnChangeLinkDeepLinkRestoreToken>(AccountModel::Get().OnChangeLinkDeepLinkRestoreToken);
}
// Forgets the token, so the form is not filled with it again the next time it opens.
void UIInheritFormWindow::OnDisappear() { AccountModel::Get().SetLinkDeepLinkRestoreToken({}); }
void UIInheritFormWindow::OnChangeLinkDeepLinkRestoreToken(const std::string& token)
{
    formInput->SetValue(token);
    OnChangeFormInput();
}

void UIInheritFormWindow::OnClickCoordinationButton() { OpenExportPage(ExportPage::RestoreInGame); }

void UIInheritFormWindow::OnSubmit()
{
    // The form is closed while the question is shown. Cancel opens it again; OK submits the text
    // it still holds.
    CommonDialogManager::Open_OkCancel(TextOf("DIC_INHERIT_FORM_CONFIRM_MESSAGE"),
        WhileAlive(*this, [this] { DoSubmit(); }), WhileAlive(*this, [this] { Open(); }));
    Close();
}

void UIInheritFormWindow::DoSubmit()
{
    // Blocks input: otherwise the player could go on playing with the account that is being replaced.
    const auto waiting = std::make_shared<std::optional<Waiting>>(std::in_place);
    LinkAuth::RestoreLinkAccountWithToken(
        formInput->Value(), WhileAlive(*this, [this, waiting](const auto& result, const std::string&) {
            // Ends the wait before either dialog opens. If the callback is discarded without a
            // call, releasing the last copy of the pointer destroys the Waiting as well.
            waiting->reset();
            if (result.IsSuccess())
                OnSuccessInheritForm();
            else
                OnErrorInheritForm(result);
        }));
}

void UIInheritFormWindow::OnErrorInheritForm(const ZumbrelLink::LinkRestoreAccountResult& result)
{
    // Shows the code of the failure, then brings the form back for another attempt.
    CommonDialogManager::Open_Ok(
        TextOf("DIC_INHERIT_FORM_ERROR", result.CodeValue), WhileAlive(*this, [this] { Open(); }));
}

/// Clears what this device has stored about the old account and returns to the title.
void UIInheritFormWindow::OnSuccessInheritForm()
{
    CommonDialogManager::Open_Ok(TextOf("DIC_INHERIT_FORM_SUCCESS"), [] {
        // Only starts the request. The clearing below does not wait for the answer, so a world
        // order that arrives later is imported after the old sorting has been cleared.
        FetchWorldOrder();
        AccountModel& account = AccountModel::Get();
        account.SetSelectedWorldId({});
        account.SessionToken.clear();
        WorldListModel::Get().ClearFixSortInfo();
        YondelFacilityTalkTableHelper::ClearTalkFlagData();
    });
}

void UIInheritFormWindow::FetchWorldOrder()
{
    CommunicationWaiting::OpenWnd();
    // Used for both the answer and a failure, so the waiting window is closed and the title
    // reached even if no order could be fetched.
    const auto finish = [] {
        CommunicationWaiting::CloseWnd();
        GameMainObject::GoToTitle();
    };
    AccountModel::Get().InstantBalancerRequest<L2C_response_redume_first_worldlist_order>(
        WorldListModel::Get().GetRandomActiveWorldInfo(),
        [] {
            // Identifies the player by the link session, since SessionToken has just been cleared.
            Sender().Send(C2L_request_redume_first_worldlist_order{.link_auth_token = LinkAuth::GetLinkSessionToken()});
        },
        [finish](const L2C_response_redume_first_worldlist_order& answer) {
            WorldListModel::Get().ImportWorldListOrder(answer.world_list);
            finish();
        },
        finish);
}

void UIInheritAnnouncementWindow::OnClickInheritance()
{
    // The window closes only if the page was opened, so after a failure the player can press the
    // button again.
    RegisterForTransfer(WhileAlive(*this, [this] { Close(); }));
}
// Unlike TransferWindow::OnClose, this does not reopen the previous window.
void UIInheritAnnouncementWindow::OnClose()
{
    Close();
    previousWindow.reset();
}

} // namespace yondel
