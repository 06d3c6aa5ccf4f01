/*
 * Shows the sample's operations as buttons in a window with a log, a field for the latest secret
 * and a footer of switches. The controller decides what a tab contains, and the view owns the
 * widgets: Switch passes a tab method to the view, which deletes the old buttons and then calls
 * the method to add new ones. Choosing an environment initializes the kit once, after which the
 * tabs lead from Title to Game to Shop. The kit's log lines come back to the view's AddLog, and
 * secrets arrive separately through Sample::OnSecret.
 */
#include "tools/debug/account_kit/link_tzemvo_sample_gui.h"

#include "account_kit/link_auth.h"
#include "account_kit/link_config_loader.h"
#include "account_kit/link_system.h"
#include "account_kit/purchases/link_purchase.h"
#include "core/platform/device_services.h"
#include "core/ui_utility.h"
#include "tools/debug/account_kit/link_tzemvo_sample.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/text.h"

namespace ZumbrelLink {
namespace {

using Controller = LinkTzemvoSampleGUIController;
using Sample = LinkTzemvoSample;

// A button without a label below it is left as it is.
void SetCaption(UIButton& button, const std::string& text)
{
    if (UILabel* label = button.object.FirstBelow<UILabel>(true)) label->SetText(text);
}

// A plain function pointer is enough because the operations are static or lambdas without
// captures. It also allows the tables of the API tabs to be constexpr.
struct Operation {
    const char* name;
    void (*run)();
};

} // namespace

void LinkTzemvoSampleGUIView::OnCreate()
{
    appTab->onClick.Add(*this, [this] {
        // Calls a copy, since the action switches tabs and thereby assigns a new appTabAction
        // while it is still running. Calling the member directly would destroy the function during
        // its own call.
        if (const auto action = appTabAction) action();
    });
    clearLogButton->onClick.Add(*this, [this] { logText->SetText(""); });
    copyButton->onClick.Add(*this, [this] { Platform::Current().device->CopyText(secretInput->Value()); });
    // Unhandled errors appear in the same log as the kit's lines.
    object.Need<yondel::UnhandledLogController>().OnError.Add<&LinkTzemvoSampleGUIView::AddLog>(*this);
    Sample::OnSecret.Add<&LinkTzemvoSampleGUIView::ShowSecret>(*this);
}

// Appends a message and keeps the label's text bounded. Lengths are counted in UTF-16 units,
// whereas the string is erased by bytes, hence the size() of the cut part.
void LinkTzemvoSampleGUIView::AddLog(const std::string& message)
{
    constexpr std::size_t longestMessage = 1024, longestLog = 65536;
    std::string text = logText->Text() + "\n";
    // A message of 2000 units is cut to 1021 and gets three dots, which makes 1024 again.
    text +=
        Utf16Length(message) > longestMessage ? std::string(Utf16Cut(message, longestMessage - 3)) + "..." : message;
    // Drops the oldest half of the limit at once, about 32768 units, instead of a little with each
    // message. The cut goes by length, so the first remaining line may be incomplete.
    if (Utf16Length(text) >= longestLog) text.erase(0, Utf16Cut(text, longestLog / 2).size());
    logText->SetText(text);
    // Only one scroll runs at a time: a new message restarts the wait, so a burst of messages
    // scrolls once at its end.
    scrolling.Stop();
    if (object.Active()) scrolling = StartRoutine(ScrollLog());
}

/// Scrolls to the end of the log once the label has its new size, which takes a few frames.
Routine LinkTzemvoSampleGUIView::ScrollLog()
{
    for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
    logArea->InvalidateBounds();
    logArea->SetDragAmount(0, 1);
}

void LinkTzemvoSampleGUIView::SwitchTab(const std::function<void()>& tab)
{
    // Counted before the tab is built, so that a tab reading TabCount gets its own number. A reply
    // that arrives later can compare it to learn whether its tab is still there.
    ++tabCount;
    // deleted at once, so that the new buttons take the old ones' positions
    yondel::UIUtility::DeleteChildren(&buttonArea->object, true);
    tab();
    buttonArea->Reposition();
}

void LinkTzemvoSampleGUIView::SetAppTab(const std::string& name, std::function<void()> action)
{
    SetCaption(*appTab, name);
    appTabAction = std::move(action);
}

void LinkTzemvoSampleGUIView::AddButton(const std::string& name, std::function<void()> callback)
{
    UIButton& button = buttonPrefab.Make(&buttonArea->transform);
    // Makes the copy visible even if the prefab itself is kept inactive.
    button.object.SetActive(true);
    SetCaption(button, name);
    button.onClick.Add(*this, std::move(callback));
    buttonArea->Reposition();
}

void LinkTzemvoSampleGUIView::RefreshFooterButtons(
    bool debugEnabled, bool logAPIEnabled, bool sendReceiptEnabled, bool consumeEnabled)
{
    const auto show = [](UIButton& button, const std::string& name, bool isOn) {
        SetCaption(button, name + " = " + (isOn ? "True" : "False"));
    };
    show(*debugModeButton, "Debug", debugEnabled);
    show(*apiModeButton, "API", logAPIEnabled);
    show(*sendReceiptModeButton, "Send Receipt", sendReceiptEnabled);
    show(*consumeModeButton, "Consume", consumeEnabled);
}

void LinkTzemvoSampleGUIView::ShowSecret(const std::string& name, const std::string& secret)
{
    secretLabel->SetText(name);
    secretInput->SetValue(secret);
}

// The tab is a template argument, so the lambdas need to capture nothing but the controller.
template <void (Controller::*tab)()> void Controller::Switch()
{
    view->SwitchTab([this] { (this->*tab)(); });
}
// Called first by the Env, Title, Game and Shop tabs. It makes the app tab button lead back to the
// current one, even after a visit to the Auth or Purchase tab, which don't call this and so leave
// the button alone.
template <void (Controller::*tab)()> void Controller::SetAppTab(const std::string& name)
{
    view->SetAppTab(name, [this] { Switch<tab>(); });
    AddQuit();
}

void Controller::OnStart()
{
    LinkSystem::DebugEnabled = true;
    LinkSystem::LogAPIEnabled = false;
    LinkSystem::SendReceiptEnabled = LinkSystem::ConsumeEnabled = true;
    view->AuthTab().onClick.Add(*this, [this] { Switch<&Controller::AuthAPITab>(); });
    view->PurchaseTab().onClick.Add(*this, [this] { Switch<&Controller::PurchaseAPITab>(); });
    RefreshFooterButtons();
    // `isOn` refers to a static flag of LinkSystem, so the reference stays valid after OnStart has
    // returned. The footer is refreshed from the flags after each click, which keeps captions and
    // flags the same.
    const auto toggles = [this](UIButton& button, bool& isOn) {
        button.onClick.Add(*this, [this, &isOn] {
            isOn = !isOn;
            RefreshFooterButtons();
        });
    };
    toggles(view->DebugModeButton(), LinkSystem::DebugEnabled);
    toggles(view->APIModeButton(), LinkSystem::LogAPIEnabled);
    toggles(view->SendReceiptModeButton(), LinkSystem::SendReceiptEnabled);
    toggles(view->ConsumeModeButton(), LinkSystem::ConsumeEnabled);
    Switch<&Controller::EnvTab>();
}

void Controller::RefreshFooterButtons()
{
    view->RefreshFooterButtons(LinkSystem::DebugEnabled, LinkSystem::LogAPIEnabled, LinkSystem::SendReceiptEnabled,
        LinkSystem::ConsumeEnabled);
}

// Sets up the kit for one environment and opens the Title tab. This works once per controller:
// configName is set only after success, so a failed attempt leaves the choice open, and a later
// call just logs which environment is in use.
void Controller::Initialize(const std::string& newConfigName)
{
    if (!configName.empty()) return view->AddLog("Already initialized as Env:" + configName);
    LinkSystem::DebugEnabled = true;
    const auto read = [this](const std::string& message) { view->AddLog(message); };
    const std::vector<std::string> described = LinkConfigLoader::ConfigNames();
    // Names that the loader knows are set up by the loader, and the log has to be connected here.
    // Other names use the deployment's service through Sample::Initialize, which connects the log
    // itself.
    if (std::ranges::find(described, newConfigName) != described.end()) {
        LinkSystem::logListeners.Add(*this, read);
        LinkConfigLoader::Initialize(newConfigName);
    } else if (!Sample::Initialize(*this, read)) {
        return view->AddLog("The deployment has no account service to try out.");
    }
    Sample::AcceptLinkToken();
    Sample::LinkSDKVersion();
    configName = newConfigName;
    RefreshFooterButtons();
    Switch<&Controller::TitleTab>();
}

// Adds a button whose operation needs the kit. If no environment has been chosen, the first press
// initializes "LinkDev"; should that fail, configName is still empty and the operation is skipped.
void Controller::AddOperation(const std::string& name, std::function<void()> operation)
{
    view->AddButton(name, [this, operation = std::move(operation)] {
        if (configName.empty()) Initialize("LinkDev");
        if (!configName.empty()) operation();
    });
}
void Controller::AddQuit()
{
    view->AddButton("Application.Quit", [] { Platform::Current().Quit(); });
}

void Controller::EnvTab()
{
    SetAppTab<&Controller::EnvTab>("Env");
    AddOperation("LINK SDK Version", &Sample::LinkSDKVersion);
    std::vector<std::string> names = LinkConfigLoader::ConfigNames();
    names.insert(names.begin(), "Mock");
    // Uses AddButton rather than AddOperation, which would initialize "LinkDev" before the chosen
    // environment had its turn. The name is captured by value because the list ends with this
    // method.
    for (const std::string& name : names) view->AddButton("Env: " + name, [this, name] { Initialize(name); });
}

void Controller::TitleTab()
{
    SetAppTab<&Controller::TitleTab>("Title");
    // Needs no check of configName, since this tab is first reached through Initialize. The reply
    // may come after the controller is gone, hence WhileAlive; a failed login rebuilds the Title
    // tab.
    view->AddButton("Login", yondel::WhileAlive(*this, [this] {
        LinkAuth::LoginToLinkServer(
            yondel::WhileAlive(*this, [this](const LinkLoginResult& result, const std::string&) {
                view->AddLog(result.ToString());
                if (result.IsSuccess())
                    Switch<&Controller::GameTab>();
                else
                    Switch<&Controller::TitleTab>();
            }));
    }));
    AddOperation("Restore with Email", &Sample::RestoreLinkAccountWithEmail);
    AddOperation("Restore with Password", &Sample::RestoreLinkAccountWithPasswordBackup);
    AddOperation("Restore with Restore Token", &Sample::RestoreLinkAccountWithToken);
}

void Controller::GameTab()
{
    SetAppTab<&Controller::GameTab>("Game");
    view->AddButton("Back to Title", [this] { Switch<&Controller::TitleTab>(); });
    AddOperation("Open Export URL", &Sample::OpenExportURL);
    AddOperation("Backup with Email", &Sample::IntegratedBackupLinkAccountWithEmail);
    AddOperation("Backup with Password", &Sample::RegisterPasswordBackup);
    view->AddButton("Open Shop", [this] { Switch<&Controller::ShopTab>(); });
}

/// The products arrive after three replies; by then the tester may have switched to another tab.
void Controller::ShopTab()
{
    SetAppTab<&Controller::ShopTab>("Shop");
    view->AddButton("Back to Game", [this] { Switch<&Controller::GameTab>(); });
    const auto addProducts = yondel::WhileAlive(
        *this, [this, tab = view->TabCount()](const LinkResult&, const std::vector<ProductInfo>& products) {
            // If the shop was tab 5 and the tester has moved on, the count is 6 or more and the
            // products are dropped. Reopening the shop also raises the count, so an older reply
            // can't add the same products twice.
            if (tab != view->TabCount()) return;
            for (const ProductInfo& product : products)
                AddOperation("Buy " + product.Title, [id = product.ProductId] { Sample::PurchaseItem(id, "game"); });
        });
    // Each step starts in the callback of the one before, which keeps the order. The first two
    // results aren't examined, so the products are requested in any case.
    LinkPurchase::PurchaseInitialize([addProducts](const LinkResult&) {
        LinkPurchase::CheckSettingAvailable([addProducts](const LinkPurchaseSettingAvailableResult&) {
            LinkPurchase::FetchProducts(Sample::ItemIds, addProducts);
        });
    });
}

void Controller::AuthAPITab()
{
    constexpr Operation operations[] = {{"Get LinkSessionToken", &Sample::GetLinkSessionToken},
        {"Get LinkDeviceToken", &Sample::GetLinkDeviceToken}, {"Login to LINK Server", &Sample::LoginToLinkServer},
        {"Create LinkExportToken", &Sample::CreateLinkExportToken}, {"Create Backup Email", &Sample::CreateEmailBackup},
        {"Show Backup Email", &Sample::ShowEmailBackup}, {"Regenerate Backup Email", &Sample::RegenerateEmailBackup},
        {"Delete Backup Email", &Sample::DeleteEmailBackup}, {"Clear Session Token", &Sample::ClearLinkSessionToken},
        {"Clear Device Token", &Sample::ClearLinkDeviceToken}};
    for (const Operation& operation : operations) AddOperation(operation.name, operation.run);
}

void Controller::PurchaseAPITab()
{
    // The two purchases need arguments, so they are wrapped in lambdas, which convert to function
    // pointers as long as they capture nothing.
    constexpr Operation operations[] = {{"Purchase:Initialize", &Sample::PurchaseInitialize},
        {"Purchase:CheckSetting", &Sample::PurchaseCheckSetting}, {"Purchase:CheckAge", &Sample::PurchaseCheckAge},
        {"Purchase:InputAge", &Sample::PurchaseInputAge},
        {"Purchase:BuyItem1", [] { Sample::PurchaseItem(Sample::ItemId1, ""); }},
        {"Purchase:BuyItem2 on world01", [] { Sample::PurchaseItem(Sample::ItemId2, "world01"); }},
        {"Purchase:Restore", &Sample::RestoreItem}, {"Fetch Items", &Sample::FetchItems},
        {"Force Consume Items", &Sample::ForceConsumeItem}};
    for (const Operation& operation : operations) AddOperation(operation.name, operation.run);
}

} // namespace ZumbrelLink
