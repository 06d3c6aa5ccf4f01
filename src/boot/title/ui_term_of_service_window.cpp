/*
 * Shows the legal texts either as a question, with a top page and callbacks for the answer, or as
 * a single document. OpenConfirmWindow looks up the category in a table, shows that text's label
 * and hides the one before. The category given to Request decides whether the way back leads to
 * the top page or closes the window. The licences come from the content server after the window
 * has opened, so their text can appear while it is already on screen.
 */
#include "boot/title/ui_term_of_service_window.h"

#include "boot/game_main_object.h"
#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/ui/ui_scroll_view.h"

namespace yondel {
namespace {

using Window = UITermOfServiceWindow;
using Category = Window::DisplayCategory;

/// The key of the system's own licence text; empty if it has none.
std::string GetLicenseTextKey(SystemKind system)
{
    switch (system) {
    case SystemKind::Ios:
        return "DIC_TOS_LICENSE_IOS_TEXT";
    case SystemKind::Android:
        return "DIC_TOS_LICENSE_ANDROID_TEXT";
    case SystemKind::Windows:
        return "DIC_TOS_LICENSE_WINDOWS_TEXT";
    default:
        return "";
    }
}

/// Empty if the text can't be loaded; the player isn't told.
RoutineOf<std::string> FetchLicenseText(std::string key)
{
    // Without an address nothing is requested. For the common text, the empty result makes the
    // next opening try again.
    if (GameMainObject::CdnUrl().empty()) co_return "";
    // The content server's address isn't always encrypted.
    const HttpCall call = Platform::Current().http.Start(
        {.url = Format("{0}/licences/{1}.txt", GameMainObject::CdnUrl(), key), .allowPlain = true});
    // The reference stays valid during the wait because the call is kept in the coroutine's frame.
    co_await Until([&call] { return call.Done(); });
    co_return call.Response().Ok() ? ValidText(call.Response().body) : "";
}

} // namespace

// Rows are found by category, so their order has no effect. Basic has no row because it stands for
// the question and not for a document; OpenConfirmWindow changes nothing when given it.
const Window::Document Window::documents[] = {
    {Category::TermOfService, "DIC_TOS_TERM_OF_SERVICE_TITLE", &Window::termOfServiceMainText},
    {Category::PrivacyPolicy, "DIC_TOS_PRIVACY_POLICY_TITLE", &Window::privacyPolicyMainText},
    {Category::StoneTermOfService, "DIC_TOS_STONE_TERM_OF_SERVICE_TITLE", &Window::stoneTermOfServiceMainText},
    {Category::PrivacyProtection, "DIC_TOS_PRIVACY_PROTECTION_TITLE", &Window::privacyProtectionMainText},
    {Category::FundSettlementLaw, "DIC_TOS_FUND_SETTLEMENT_LAW_TITLE", &Window::fundSettlementLawMainText},
    {Category::License, "DIC_TOS_LICENSE_TITLE", &Window::licenseMainText},
    {Category::Credit, "DIC_TOS_CREDIT_TITLE", &Window::creditMainText},
};

void UITermOfServiceWindow::OnCreate()
{
    // Each text has to start hidden, because HideActiveText later hides just the one shown last.
    for (const Document& document : documents) UIUtility::SetActive(this->*document.text, false);
    UIUtility::SetActive(topWindow, false);
    UIUtility::SetActive(confirmWindow, false);
    if (licenseMainText) licenseMainText->SetText("");
}

void UITermOfServiceWindow::Open()
{
    WindowBase::Open();
    // Once the common text has been loaded, later openings reuse what the label holds.
    if (!hasLicenses) StartRoutine(FetchLicenses());
}

/// Shows the licences for all systems, followed by those for this system.
Routine UITermOfServiceWindow::FetchLicenses()
{
    std::string text = co_await FetchLicenseText("DIC_TOS_LICENSE_COMMON_TEXT");
    hasLicenses = !text.empty(); // otherwise the next opening tries again
    // The common text is shown before the second request, so the player needn't wait for both.
    if (licenseMainText) licenseMainText->SetText(text);
    const std::string key = GetLicenseTextKey(Platform::Current().device->System());
    if (key.empty()) co_return;
    const std::string own = co_await FetchLicenseText(key);
    // This replaces the whole label, hence the common text is put in front again. If the system's
    // own text is empty, the label keeps the common one.
    if (licenseMainText && !own.empty()) licenseMainText->SetText(text + "\n" + own);
}

// Close drops both callbacks, so each request has to bring its own.
void UITermOfServiceWindow::Request(std::function<void()> accept, std::function<void()> decline)
{
    OnAccept = std::move(accept);
    OnDecline = std::move(decline);
    Category = DisplayCategory::Basic;
    Open();
    OpenWnd(topWindow);
}

void UITermOfServiceWindow::Request(DisplayCategory category)
{
    // Reading a document asks for no answer, so callbacks left from an earlier request must not
    // stay.
    OnAccept = OnDecline = nullptr;
    Category = category;
    Open();
    OpenConfirmWindow(category);
}

void UITermOfServiceWindow::OpenConfirmWindow(DisplayCategory category)
{
    const auto* document = std::ranges::find(documents, category, &Document::category);
    if (document == std::end(documents)) return;
    // This must come before the label is replaced, or the previous text would stay visible with
    // nothing left to hide it by.
    HideActiveText();
    activeConfirmMainTextLabel = (this->*document->text).Get();
    if (activeConfirmMainTextLabel) {
        UIUtility::SetActive(activeConfirmMainTextLabel, true);
        activeConfirmMainTextLabel->SetOverflow(TextOverflow::GrowHeight);
        // Done after the label is shown and set to grow with its text, so that a document doesn't
        // open at an earlier scroll position.
        if (auto* view = activeConfirmMainTextLabel->object.Above<UIScrollView>()) view->ResetPosition();
    }
    if (confirmTitleLabel) confirmTitleLabel->SetText(StringTableHelper::Get(document->titleKey));
    CloseWnd(topWindow);
    OpenWnd(confirmWindow);
}

void UITermOfServiceWindow::HideActiveText()
{
    UIUtility::SetActive(activeConfirmMainTextLabel, false);
    activeConfirmMainTextLabel = nullptr;
}

void UITermOfServiceWindow::OcClickGoToTop()
{
    // A document requested on its own has no top page to go back to.
    if (Category != DisplayCategory::Basic) return Close();
    CloseWnd(confirmWindow);
    OpenWnd(topWindow);
}

/// Closes an open document first, and declines the terms otherwise.
void UITermOfServiceWindow::OnBackKey()
{
    if (confirmWindow && confirmWindow->IsOpen()) return OcClickGoToTop();
    OnClickDecline();
}

// The callback is taken as a copy. If it closes the window, OnAccept and OnDecline are emptied,
// and the function still running must not be destroyed with them.
void UITermOfServiceWindow::Answer(std::function<void()> answer)
{
    SafeInvoke(answer);
    Close();
}

/// The window itself closes after its pages have closed.
void UITermOfServiceWindow::Close()
{
    // Emptied before the pages close, so a tap during the closing no longer reaches the callbacks.
    OnAccept = OnDecline = nullptr;
    CloseWnd(topWindow);
    CloseWnd(confirmWindow);
    if (object.Active()) StartRoutine(FinishClosing());
}

Routine UITermOfServiceWindow::FinishClosing()
{
    const auto isClosed = [](const Ref<WindowBase>& page) { return !page || !page->IsOpen(); };
    // A page that isn't set counts as closed; otherwise the wait would never end.
    co_await Until([this, isClosed] { return isClosed(topWindow) && isClosed(confirmWindow); });
    // Hidden only now, as the page would otherwise be empty while it closes.
    HideActiveText();
    Closed();
}

} // namespace yondel
