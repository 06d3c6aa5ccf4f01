/*
 * Checks the state, runs the age and consent dialogs and starts payments for the game. Simple
 * requests go to the purchase API or the store bridge, and their answers are converted for the
 * callback. The age check is a routine that may ask for a birth date and then for the parents'
 * consent. Buying, restoring and forced consuming need an initialised store and share one payment
 * slot, so a second one is refused while the first is running.
 */
#include "account_kit/purchases/link_purchase.h"

#include "account_kit/link_system_object.h"
#include "account_kit/purchases/link_payment.h"
#include "account_kit/purchases/ui_link_age_confirm_window.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

namespace ZumbrelLink {
namespace {

using Kit = std::shared_ptr<LinkWrapper>;
using API = LinkAPIErrorCode;
using yondel::CommonDialog;
using yondel::CommonDialogManager;

constexpr int dialogDepth = 10000; // above all windows that sell something
constexpr const char* isChildParentAskText = "未成年の方へ\n 幻魔石/ゴールドを買うために、"
                                             "おとうさんやおかあさんに許可（おゆるし）をもらいましたか？";
constexpr const char* isChildParentFailedText =
    "未成年の方へ\n 20歳未満のお客様は保護者の同意なしに幻魔石/ゴールドを購入することはできません。";

/// Checks the callback and that the store is initialised.
Kit StoreKitFor(const auto& callback)
{
    Kit kit = LinkSystemObject::KitFor(callback);
    if (!kit->isPurchaseInitialized) throw LinkPurchaseNotInitializedException();
    return kit;
}

enum class Reply { Yes, No, None };

/// Returns None when the dialog is closed without an answer, or with its scene.
RoutineOf<Reply> Ask(std::function<void(std::function<void(Reply)>)> open)
{
    const Ref<CommonDialogManager> manager = CommonDialogManager::GetInstance();
    // No dialog can open without a manager, so waiting for a reply would never end.
    if (!manager) co_return Reply::None;
    Answer<Reply> reply;
    // Registered before the dialog opens, so that closing it by force answers None instead of
    // leaving the routine waiting.
    CommonDialogManager::AddForceCloseAction([answer = reply.Callback()] { answer(Reply::None); });
    CommonDialog::RequestDepthOnce = dialogDepth;
    open(reply.Callback());
    // The reference to the manager becomes empty when its scene goes, and no button can answer
    // then. Waiting for `reply` alone would never end in that case.
    co_await Until([&] { return reply.Ready() || !manager; });
    if (!reply.Ready()) co_return Reply::None;
    co_return co_await reply;
}

RoutineOf<bool> HasParentsConsent()
{
    const Reply consent = co_await Ask([](const std::function<void(Reply)>& answer) {
        CommonDialogManager::Open_YesNo(isChildParentAskText, [=] { answer(Reply::Yes); }, [=] { answer(Reply::No); });
    });
    // Only an explicit No opens the explanation; a dialog closed without an answer gives false at
    // once. The reply to the explanation is ignored, but waiting for it makes the caller go on
    // only after it has closed.
    if (consent == Reply::No) {
        co_await Ask([](const std::function<void(Reply)>& answer) {
            CommonDialogManager::Open_Ok(isChildParentFailedText, [=] { answer(Reply::Yes); }, true);
        });
    }
    co_return consent == Reply::Yes;
}

struct BirthDate {
    int year, month;
};

/// Returns none when the player cancels.
RoutineOf<std::optional<BirthDate>> AskBirthDate()
{
    constexpr auto index = yondel::WindowIndex::LinkAgeConfirmWindow;
    using Window = yondel::UILinkAgeConfirmWindow;
    Answer<std::optional<BirthDate>> reply;
    yondel::WindowManager::CreateAndOpen<Window>(index, [answer = reply.Callback()](Window& window) {
        // Any result other than Decide counts as cancelled and gives an empty date.
        window.Setup([answer](Window::eResult result, unsigned year, unsigned month) {
            if (result == Window::eResult::Decide)
                answer(BirthDate{static_cast<int>(year), static_cast<int>(month)});
            else
                answer(std::nullopt);
        });
    });
    // The window closes while a dialog asks to confirm the date. If neither is open, there will be no answer.
    co_await Until([&] {
        return reply.Ready() ||
               !(yondel::WindowManager::IsActiveWindow(index) || CommonDialogManager::IsCommonDialogOpened());
    });
    // Both the window and the dialog are gone without a reply, which counts as cancelled too.
    if (!reply.Ready()) co_return std::nullopt;
    co_return co_await reply;
}

struct CheckedAge {
    LinkUIResult result; // success means that the player may buy
};

// A player without a birth date is asked for it, and the answer to InputAge then replaces the
// first one. If that answer says child and the parents' reply is No, the result is UserCanceled. A
// player who is not a child skips the consent question.
RoutineOf<CheckedAge> CheckAge(Kit kit, std::string sessionToken)
{
    Answer<LinkAPIAnswer<bool>> registered;
    kit->purchaseAPI.CheckAgeAvailable(sessionToken, registered.Callback());
    LinkAPIAnswer<bool> isChild = co_await registered;
    if (isChild.result.Code() == API::PURCHASE_BIRTH_DATE_NOT_REGISTERED) {
        const auto birth = co_await AskBirthDate();
        if (!birth) co_return CheckedAge{LinkUIResultCode::UserCanceled};
        Answer<LinkAPIAnswer<bool>> entered;
        kit->purchaseAPI.InputAge(sessionToken, birth->year, birth->month, entered.Callback());
        isChild = co_await entered;
    }
    // Covers both requests: a failed first check, other than a missing birth date, and a failed
    // InputAge end here.
    if (!isChild.result.IsSuccess()) co_return CheckedAge{LinkUIResult::Failure(isChild.result)};
    bool mayPurchase = !isChild.value;
    if (!mayPurchase) mayPurchase = co_await HasParentsConsent();
    co_return CheckedAge{mayPurchase ? LinkUIResultCode::Success : LinkUIResultCode::UserCanceled};
}

// The second argument repeats whether the check succeeded, so it is false after a failure and
// after a cancelled dialog.
Routine RunCheck(RoutineOf<CheckedAge> check, LinkPurchase::InputAgeWithUICallback callback)
{
    const CheckedAge age = co_await OrFailure(std::move(check));
    callback(age.result, age.result.IsSuccess());
}

template <class Outcome>
Routine RunProcess(std::string name, RoutineOf<Outcome> steps, std::function<void(const Outcome&)> callback)
{
    co_await NextFrame(); // `payment` must be set before this routine can end
    const Outcome outcome = co_await OrFailure(std::move(steps));
    // CleanupProcess has emptied the slot if the steps ran to their end. If the slot is still
    // taken, they ended early, which is logged, and it stays taken until this routine ends.
    if (!LinkSystemObject::GetInstance()->payment.Done())
        LinkSystem::Log(name + " failed. result: " + outcome.result.ToString());
    callback(outcome);
}

template <class Outcome>
void StartProcess(std::string name, RoutineOf<Outcome> steps, std::function<void(const Outcome&)> callback)
{
    LinkSystemObject& object = *LinkSystemObject::GetInstance();
    // A second payment is turned down at once, before this function returns, and the running one
    // isn't touched.
    if (!object.payment.Done()) return callback({LinkPurchaseResultCode::ProcessConflicted});
    LinkSystem::Log(name + " started.");
    object.payment = object.StartRoutine(RunProcess<Outcome>(name, std::move(steps), std::move(callback)));
}

} // namespace

void LinkPurchase::PurchaseInitialize(PurchaseInitializeCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    // The store isn't initialised twice; in this case the callback runs before this method
    // returns.
    if (kit->isPurchaseInitialized) return callback(LinkResult::Success());
    kit->context.PurchaseBridge->Initialize(kit->context.Config, [=](const LinkBridgeResult& result) {
        // A failure doesn't undo an earlier success: if two calls overlap and the first succeeds,
        // the flag stays true after the second fails.
        kit->isPurchaseInitialized |= result.IsSuccess();
        callback(result.ToLinkResult());
    });
}

void LinkPurchase::CheckSettingAvailable(CheckSettingAvailableCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->context.PurchaseBridge->CheckStoreAvailable([=](const LinkBridgeResult& store) {
        using Code = LinkPurchaseSettingAvailableResultCode;
        // A store that isn't available ends the check here, without a request to the service.
        if (!store.IsSuccess()) return callback(Code::ClientDisabled);
        kit->purchaseAPI.CheckSettingAvailable([=](const LinkAPIAnswer<bool>& isEnabled) {
            // Only a successful answer of false means that the service has disabled purchases. A
            // failed request goes to the conversion below, so it isn't mistaken for that.
            if (isEnabled.result.IsSuccess() && !isEnabled.value)
                callback({Code::ServerDisabled, isEnabled.result});
            else
                callback(ResultOf<Code>(isEnabled.result));
        });
    });
}

void LinkPurchase::CheckAgeAvailable(CheckAgeAvailableCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->purchaseAPI.CheckAgeAvailable(kit->RequireSessionToken(), [=](const LinkAPIAnswer<bool>& isChild) {
        using Code = LinkPurchaseAgeAvailableResultCode;
        const auto result =
            ResultOf<Code>(isChild.result, {{API::PURCHASE_BIRTH_DATE_NOT_REGISTERED, Code::Unregistered}});
        // An unknown age counts as a child: a missing birth date or a failed request gives true,
        // so a caller who looks only at the flag doesn't take the player for an adult.
        callback(result, !result.IsSuccess() || isChild.value);
    });
}

void LinkPurchase::CheckAgeAvailableWithUI(InputAgeWithUICallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    // The session token is read here, before the routine starts, and serves both requests of the
    // check.
    LinkSystemObject::GetInstance()->StartRoutine(
        RunCheck(CheckAge(kit, kit->RequireSessionToken()), std::move(callback)));
}

void LinkPurchase::InputAge(int year, int month, InputAgeCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->purchaseAPI.InputAge(kit->RequireSessionToken(), year, month, [=](const LinkAPIAnswer<bool>& isChild) {
        // A failed request gives true here as well, for the same reason as in CheckAgeAvailable.
        callback(isChild.result.ToLinkResult(), !isChild.result.IsSuccess() || isChild.value);
    });
}

void LinkPurchase::RequestBirthDate(RequestBirthDateCallback callback)
{
    const Kit kit = LinkSystemObject::KitFor(callback);
    kit->purchaseAPI.RequestBirthDate(
        kit->RequireSessionToken(), [=](const LinkAPIAnswer<LinkPurchaseAPI::BirthDate>& birth) {
            // Year and month have a meaning only if the result is a success.
            callback(birth.result.ToLinkResult(), birth.value.year, birth.value.month);
        });
}

void LinkPurchase::FetchProducts(const std::vector<std::string>& productIds, FetchProductsCallback callback)
{
    // The object expression is evaluated before the arguments, so the callback is checked before
    // it is moved away.
    StoreKitFor(callback)->context.PurchaseBridge->FetchProducts(productIds, std::move(callback));
}

void LinkPurchase::BuyProduct(const std::string& productId, const std::string& gameInfo, const std::string& worldName,
    BuyProductCallback callback)
{
    // A store that isn't initialised is reported by an exception, while a conflict with a running
    // payment goes to the callback.
    StartProcess("BuyProcess", BuyProcess(StoreKitFor(callback), productId, gameInfo, worldName), std::move(callback));
}

void LinkPurchase::RestoreProducts(RestoreProductsCallback callback)
{
    StartProcess("RestoreProcess", RestoreProcess(StoreKitFor(callback)), std::move(callback));
}

void LinkPurchase::ForceConsume(ForceConsumeCallback callback)
{
    // An empty callback skips this test and is left to StoreKitFor, which checks it.
    if (callback && !LinkSystem::DebugEnabled)
        throw Error(ErrorKind::None, "ForceConsume must not be called in production.");
    StartProcess("ForceConsumeCallback", ForceConsumeProcess(StoreKitFor(callback)), std::move(callback));
}

} // namespace ZumbrelLink
