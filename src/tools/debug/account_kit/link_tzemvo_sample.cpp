/*
 * Runs one account or purchase operation of the kit per method and reports how it went. The
 * methods return before the answer is there: a form or a server call takes a callback, which logs
 * the result and may start the next step, so a chain such as form, kit call and log is written as
 * nested callbacks. Results go to the kit's log, while tokens, passcodes, passwords and mail
 * addresses go through LogSecret, which raises OnSecret for whoever listens. Initialize has to
 * succeed first when the deployment's service is used, as it sets up the kit and connects the
 * reader of the log.
 */
#include "tools/debug/account_kit/link_tzemvo_sample.h"

#include "account_kit/link_auth.h"
#include "account_kit/link_deep_link.h"
#include "account_kit/link_system.h"
#include "account_kit/link_ui.h"
#include "account_kit/purchases/link_purchase.h"
#include "core/platform/deployment.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/text.h"

namespace ZumbrelLink {
namespace {

using Sample = LinkTzemvoSample;

void Log(const std::string& line) { LinkSystem::Log(line); }
std::string TextOf(bool flag) { return flag ? "True" : "False"; }
// For the optional parts of a purchase result: a missing value is logged as "(null)" instead of
// being dereferenced.
template <class T> std::string TextOf(const std::optional<T>& value) { return value ? value->ToString() : "(null)"; }
void LogResult(const char* operation, const LinkResultBase& result)
{
    Log(std::string(operation) + " result: " + result.ToString());
}

/// The log only gets `line` and a placeholder; the secret itself goes to the tester.
void LogSecret(const std::string& line, const std::string& name, const std::string& secret)
{
    // An empty secret leaves nothing after `line`, so the log still tells whether there was one.
    // OnSecret is raised in both cases.
    Log(line + (secret.empty() ? "" : std::string(hiddenSecret)));
    Sample::OnSecret(name, secret);
}
// For example, the name "passcode" gives the log line "passcode = " followed by the placeholder,
// and OnSecret gets the bare name.
void LogSecret(const std::string& name, const std::string& secret) { LogSecret(name + " = ", name, secret); }

// Builds the callback that the three ways of restoring from a form share. It keeps the pointer
// `operation` until the reply arrives, so callers must pass a string that lives that long, such as
// a literal.
LinkAuth::RestoreLinkAccountCallback Restored(const char* operation)
{
    return [operation](const LinkRestoreAccountResult& result, const std::string& deviceToken) {
        LogResult(operation, result);
        if (!result.IsSuccess()) return;
        LogSecret("LinkDeviceToken", deviceToken);
        // Asked from the kit, since the reply only carries the device token. A listener that shows
        // just the latest secret, as the sample's window does, ends up with this one.
        LogSecret("LinkSessionToken", LinkAuth::GetLinkSessionToken());
    };
}

// Has the signature of the kit's callback, so that ShowEmailBackup can pass it directly. The
// integrated operation calls it by hand and then goes on.
void LogEmailBackup(const LinkResult& result, bool isRegistered, const std::string& email)
{
    LogResult("ShowEmailBackup", result);
    Log("isRegistered: " + TextOf(isRegistered));
    LogSecret("email: ", "email", email);
}

} // namespace

void Sample::GetLinkSessionToken()
{
    Log("GetLinkSessionToken");
    LogSecret("LinkSessionToken", LinkAuth::GetLinkSessionToken());
}
void Sample::GetLinkDeviceToken()
{
    Log("GetLinkDeviceToken");
    LogSecret("LinkDeviceToken", LinkAuth::GetLinkDeviceToken());
}

void Sample::LoginToLinkServer()
{
    LinkAuth::LoginToLinkServer([](const LinkLoginResult& result, const std::string& sessionToken) {
        LogResult("LoginToLinkServer", result);
        if (result.IsSuccess())
            LogSecret("SUCCEEDED. LinkSessionToken = ", "LinkSessionToken", sessionToken);
        else
            Log("FAILED. Error = " + result.Detail());
    });
}

void Sample::ClearLinkSessionToken()
{
    LinkAuth::ClearLinkSessionToken();
    Log("Logout from LINK server.");
}
void Sample::ClearLinkDeviceToken()
{
    LinkAuth::ClearLinkDeviceToken();
    Log("Deleted LinkDeviceToken from client.");
}

// Works in two steps, as do the next two methods: the form collects what the player would type,
// and only its callback calls the kit. The callbacks capture nothing, so they don't depend on
// anything that might be gone by then.
void Sample::RestoreLinkAccountWithToken()
{
    LinkUI::InputLinkRestoreToken([](const std::string& token) {
        LinkAuth::RestoreLinkAccountWithToken(token, Restored("RestoreLinkAccountWithToken"));
    });
}
void Sample::RestoreLinkAccountWithEmail()
{
    LinkUI::RestoreWithEmailBackup([](const std::string& email, const std::string& passcode) {
        LinkAuth::RestoreLinkAccountWithEmailBackup(email, passcode, Restored("RestoreLinkAccountWithEmail"));
    });
}
void Sample::RestoreLinkAccountWithPasswordBackup()
{
    LinkUI::RestoreWithPasswordBackup([](const std::string& userPassword, const std::string& generatedPassword) {
        LinkAuth::RestoreWithPasswordBackup(userPassword, generatedPassword, Restored("RestoreWithPasswordBackup"));
    });
}

void Sample::CreateLinkExportToken()
{
    LinkAuth::CreateLinkExportToken([](const LinkResult& result, const std::string& exportToken) {
        LogResult("CreateLinkExportToken", result);
        if (result.IsSuccess()) LogSecret("LinkExportToken", exportToken);
    });
}
// Requests an export token and opens the first configured export URL with it. A failed result and
// an empty list of URLs both end the operation before the browser is involved.
void Sample::OpenExportURL()
{
    LinkAuth::CreateLinkExportToken([](const LinkResult& result, const std::string& exportToken) {
        LogResult("CreateLinkExportToken", result);
        const std::vector<std::string> urls = LinkSystem::Config().LinkExportUrls;
        if (!result.IsSuccess()) return;
        if (urls.empty()) return Log("FAILED. No export URL is configured.");
        // The log gets the URL with the placeholder, whereas the next line opens it with the real
        // token. The token is appended without a separator, so the configured URL must already end
        // where the token belongs.
        Log("SUCCESS. url = " + urls.front() + std::string(hiddenSecret));
        engine::Platform::Current().device->OpenUrl(urls.front() + exportToken);
    });
}

void Sample::ShowEmailBackup() { LinkAuth::ShowEmailBackup(LogEmailBackup); }
// Leads through the mail backup like a game would: it asks the kit for the current state, creates
// a backup if none is registered, and otherwise shows the registered address with a choice of what
// to do.
void Sample::IntegratedBackupLinkAccountWithEmail()
{
    LinkAuth::ShowEmailBackup([](const LinkResult& result, bool isRegistered, const std::string& email) {
        if (!result.IsSuccess()) return LogResult("ShowEmailBackup", result);
        LogEmailBackup(result, isRegistered, email);
        if (!isRegistered) return CreateEmailBackup();
        // The form answers with a word. "regenerate" and "delete" start the matching operation;
        // with another word nothing happens, so a new choice in the form needs a line here.
        LinkUI::ShowEmailBackup(email, [](const std::string& command) {
            if (command == "regenerate") RegenerateEmailBackup();
            if (command == "delete") DeleteEmailBackup();
        });
    });
}
void Sample::CreateEmailBackup()
{
    LinkUI::CreateEmailBackup([](const std::string& email) {
        // Reports what the form returned, before the kit is asked. The log therefore gets two
        // lines for this operation, and the second one, from LogResult, is the kit's answer.
        Log("CreateEmailBackup result: " + (email.empty() ? "" : std::string(hiddenSecret)));
        LinkAuth::CreateEmailBackup(email, [](const LinkEmailBackupResult& result, const std::string& passcode) {
            LogResult("CreateEmailBackup", result);
            if (result.IsSuccess()) LogSecret("passcode", passcode);
        });
    });
}
void Sample::RegenerateEmailBackup()
{
    LinkAuth::RegenerateEmailBackup([](const LinkResult& result, const std::string& passcode) {
        LogResult("RegenerateEmailBackup", result);
        if (result.IsSuccess()) LogSecret("passcode", passcode);
    });
}
void Sample::DeleteEmailBackup()
{
    LinkAuth::DeleteEmailBackup([](const LinkResult& result) { LogResult("DeleteEmailBackup", result); });
}
// The player chooses one password and the kit generates another. Restoring asks for both, which is
// why the generated one is handed to the tester here; the unnamed argument isn't used.
void Sample::RegisterPasswordBackup()
{
    LinkUI::RegisterPasswordBackup([](const std::string& userPassword) {
        LinkAuth::RegisterPasswordBackup(
            userPassword, [](const LinkPasswordBackupResult& result, const std::string&, const std::string& generated) {
                LogResult("RegisterPasswordBackup", result);
                if (result.IsSuccess()) LogSecret("Generated password", generated);
            });
    });
}

// Operations for purchases.

void Sample::PurchaseInitialize()
{
    LinkPurchase::PurchaseInitialize([](const LinkResult& result) {
        LogResult("PurchaseInitialize", result);
        if (result.IsSuccess()) Log("purchase initialized success.");
    });
}

void Sample::PurchaseCheckSetting()
{
    LinkPurchase::CheckSettingAvailable([](const LinkPurchaseSettingAvailableResult& result) {
        using Code = LinkPurchaseSettingAvailableResultCode;
        LogResult("CheckSettingAvailable", result);
        // Tells three cases apart: success, purchases disabled by the server, and any other code,
        // which is logged as "FAILED.".
        Log(result.IsSuccess()                      ? "Purchase Setting Ok!"
            : result.Code() == Code::ServerDisabled ? "Purchase is disable by LINK server."
                                                    : "FAILED.");
    });
}

void Sample::PurchaseCheckAge()
{
    LinkPurchase::CheckAgeAvailable([](const LinkPurchaseAgeAvailableResult& result, bool isChild) {
        LogResult("CheckAgeAvailable", result);
        // Tested before IsSuccess, so that a missing age leads to the form however the kit
        // classifies this code. PurchaseInputAge logs its own result, and this check isn't
        // repeated afterwards.
        if (result.Code() == LinkPurchaseAgeAvailableResultCode::Unregistered) {
            Log("Purchase age is not registered. Prompting age input.");
            return PurchaseInputAge();
        }
        if (!result.IsSuccess()) return Log("FAILED.");
        if (!isChild) return Log("Purchase Age Ok! Can purchase = true");
        Log("Purchase Age is child. Prompting parental control check.");
        // For a child the answer of the parental control form decides. It is only logged and isn't
        // passed on to a later purchase.
        LinkUI::CheckParentalControl([](bool isPermitted) { Log("Can purchase = " + TextOf(isPermitted)); });
    });
}

void Sample::PurchaseInputAge()
{
    LinkUI::InputAge([](int year, int month) {
        LinkPurchase::InputAge(year, month, [](const LinkResult& result, bool isChild) {
            LogResult("InputAge", result);
            if (result.IsSuccess()) Log("REGISTERED. isChild = " + TextOf(isChild));
        });
    });
}

// Buys one product. The world is given twice, inside the JSON text and as an argument of its own,
// and the reply is logged in full whether or not the purchase succeeded.
void Sample::PurchaseItem(const std::string& itemId, const std::string& world)
{
    const engine::Json gameInfo = engine::Json::Object{{"cp", 1}, {"productId", itemId}, {"worldName", world}};
    LinkPurchase::BuyProduct(itemId, gameInfo.Dump(), world, [](const BoughtProduct& bought) {
        LogResult("BuyProduct", bought.result);
        Log(engine::Format("result: {0}, gameInfo: {1}, worldName: {2}, purchasedPoints: {3}, balance: {4}, "
                           "isAlreadyDelivered: {5} restrictions: {6}",
            bought.result.ToString(), bought.gameInfo, bought.worldName, bought.purchasedPoints, TextOf(bought.balance),
            TextOf(bought.isAlreadyDelivered), TextOf(bought.restrictions)));
    });
}

// Restores earlier purchases while an activity indicator is shown. The indicator has to stop on
// each way out: `tell` stops it when the reply comes, and the catch block when the call itself
// throws.
void Sample::RestoreItem()
{
    const auto tell = [](const RestoredProducts& restored) {
        LogResult("RestoreProducts", restored.result);
        // Comes before the check of the result, or a failed restore would leave the indicator
        // running.
        LinkActivityIndicator::Stop();
        if (!restored.result.IsSuccess()) return;
        std::string text = "restoreSucceededPurchases:\n";
        for (const std::string& id : restored.restoreSucceededPurchases) text += "- " + id + "\n";
        text += "restoreFailedPurchase:\n";
        for (const std::string& id : restored.restoreFailedPurchase) text += "- " + id + "\n";
        text += "restoreDetails:\n";
        for (const auto& [id, result] : restored.restoreDetails) text += "- " + id + " : " + result.CodeName() + "\n";
        Log(text);
    };
    // Must precede the call: if `tell` ran first, its Stop would come too early and the indicator
    // would stay.
    LinkActivityIndicator::Start();
    try {
        LinkPurchase::RestoreProducts(tell); // may call `tell` before it returns
    } catch (...) {
        LinkActivityIndicator::Stop();
        throw;
    }
}

void Sample::ForceConsumeItem()
{
    LinkPurchase::ForceConsume([](const ConsumedProducts& consumed) {
        LogResult("ForceConsume", consumed.result);
        std::string ids;
        // Puts a comma before each id but the first: "a" and "b" become "a,b", and an empty list
        // stays an empty string.
        for (const std::string& id : consumed.productId) ids += (ids.empty() ? "" : ",") + id;
        Log("result = " + consumed.result.ToString() + ", productId = " + ids);
    });
}

void Sample::FetchItems()
{
    LinkPurchase::FetchProducts(ItemIds, [](const LinkResult& result, const std::vector<ProductInfo>& products) {
        LogResult("FetchProducts", result);
        for (const ProductInfo& product : products)
            Log(engine::Format("ProductId = {0}, Price = {1}, LocalizedPrice = {2}, Title = {3}, Description = {4}",
                product.ProductId, product.Price, product.LocalizedPrice, product.Title, product.Description));
    });
}

// The kit itself: version, log, links and set-up.

void Sample::LinkSDKVersion() { Log("LINK SDK Version = " + std::string(LinkSystem::LinkSDKVersion)); }
void Sample::LinkLog(const std::string& message) { Log(message); }

void Sample::AcceptLinkToken()
{
    LinkDeepLink::AcceptLinkToken([](LinkDeepLink::TokenKind kind, const std::string& token) {
        // Links can carry other kinds of tokens, which are ignored here. A restore token is used
        // at once, without a form or a question to the player.
        if (kind != LinkDeepLink::TokenKind::RestoreToken) return;
        LogSecret("Restore from URL. LinkRestoreToken = ", "LinkRestoreToken", token);
        LinkAuth::RestoreLinkAccountWithToken(
            token, [](const LinkRestoreAccountResult& result, const std::string& deviceToken) {
                if (result.IsSuccess())
                    LogSecret("SUCCESSED. LinkSessionToken = ", "LinkDeviceToken", deviceToken);
                else
                    Log("FAILED. Error = " + result.ToString());
            });
    });
}

// Sets up the kit from the deployment's settings. The same address serves as base URL and as the
// only export URL, so OpenExportURL finds an entry after this set-up.
bool Sample::Initialize(const engine::Tracked& reader, std::function<void(const std::string&)> read)
{
    using yondel::Deployment::Get;
    const LinkConfig config{.LinkAccessToken = Get("accountKitSample.accessToken"),
        .LinkBaseUrl = Get("accountKitSample.url"),
        .LinkExportUrls = {Get("accountKitSample.url")},
        .Base64PublicKey = Get("accountKitSample.publicKey"),
        .EnableDeviceTracking = true};
    // Leaves before the listener is added, so a failed attempt changes nothing and can be repeated
    // without connecting `read` twice.
    if (config.LinkAccessToken.empty() || config.LinkBaseUrl.empty()) return false;
    // Added before the kit is initialized, so that lines logged during the set-up reach `read` as
    // well.
    LinkSystem::logListeners.Add(reader, std::move(read));
    LinkSystem::Initialize(config);
    return true;
}

} // namespace ZumbrelLink
