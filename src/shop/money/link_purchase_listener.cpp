#include "shop/money/link_purchase_listener.h"

#include "account_kit/purchases/link_purchase.h"
#include "boot/account/account_model.h"
#include "core/object_helpers.h"
#include "core/platform/attribution_handler.h"
#include "core/player_prefs.h"
#include "masterdata/lookup.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/waiting.h"

#include "engine/log.h"

namespace yondel {

namespace {

using namespace ZumbrelLink;

constexpr float storePatience = 60; // time limit in seconds for requests during which the player isn't asked anything

/// Set while the player may have paid and the server has not recounted the player's stones yet. When the store has
/// finished a purchase, only this key tells the next run of the game that a recount is due.
constexpr std::string_view recountDueKey = "Purchase.IsRecountDue";

/// The answer of the account kit to `ask`. None if the call fails or exceeds the time limit (in seconds).
template <class T, class Ask> RoutineOf<std::optional<T>> AskKit(Ask ask, std::optional<float> limit)
{
    Answer<T> answer;
    if (!Guard("the store", [&] { ask(answer.Callback()); })) co_return std::nullopt;
    if (limit && !co_await WaitAtMost(*limit, [&] { return answer.Ready(); })) co_return std::nullopt;
    co_return co_await answer;
}

void NoteRecountDue()
{
    YondelPlayerPrefs::SetInt(recountDueKey, 1);
    MyPlayerPrefs::Save();
}

bool Fail(bool isCancelled, std::string_view key = "DIC_LINK_PURCHASE_ERROR")
{
    if (!isCancelled) Tell(key);
    return false;
}

RoutineOf<bool> IsOldEnough()
{
    const auto checkAge = [](std::function<void(LinkUIResultCode)> answer) {
        LinkPurchase::CheckAgeAvailableWithUI([answer](const LinkUIResult& result, bool mayPurchase) {
            answer(result.IsSuccess() && !mayPurchase ? LinkUIResultCode::UserCanceled : result.Code());
        });
    };
    const auto age = co_await AskKit<LinkUIResultCode>(checkAge, std::nullopt);
    co_return age == LinkUIResultCode::Success || Fail(age == LinkUIResultCode::UserCanceled);
}

RoutineOf<bool> Pay(std::string productId)
{
    const auto buy = [&productId](LinkPurchase::BuyProductCallback answer) {
        const auto world = AccountModel::Get().SelectedWorldId();
        LinkPurchase::BuyProduct(productId, "", world ? std::to_string(*world) : "", std::move(answer));
    };
    NoteRecountDue();
    const auto bought = co_await AskKit<BoughtProduct>(buy, std::nullopt);
    if (bought && bought->result.IsSuccess()) co_return true;
    co_return Fail(bought && bought->result.Code() == LinkPurchaseResultCode::UserCanceled);
}

void ReportRevenue(std::string_view productId)
{
    constexpr std::string_view platform = "google_play"; // the store whose number is AccountModel::PayPlatformType
    if (const auto payment =
            First(Master().PaymentTable, Is(&PaymentData::platform, platform), Is(&PaymentData::productId, productId)))
        AttributionHandler::TrackPurchaseEvent(payment->price);
}

} // namespace

void LinkPurchaseListener::OnAppear()
{
    Hear<&LinkPurchaseListener::OnResponceUpdatePurchasePoint>();
    // The connection may have been lost, or the game closed, between payment and recount.
    Hear<A2C_area_initialize>([this](const auto&) {
        if (!uncounted.empty() || YondelPlayerPrefs::HasKey(recountDueKey))
            Sender().Send(C2A_request_update_purchase_point{});
    });
}

void LinkPurchaseListener::PurchaseIntitialize()
{
    if (!initialization.Done() || !purchase.Done()) return;
    restored = uncounted;
    initialization = StartRoutine(Initialize());
}

Routine LinkPurchaseListener::Initialize()
{
    const Waiting waiting;
    const auto ready = co_await AskKit<LinkResult>(LinkPurchase::PurchaseInitialize, storePatience);
    if (ready && ready->IsSuccess()) {
        const bool wasDue = YondelPlayerPrefs::HasKey(recountDueKey);
        NoteRecountDue();
        if (const auto answer = co_await AskKit<RestoredProducts>(LinkPurchase::RestoreProducts, storePatience)) {
            std::ranges::copy(answer->restoreSucceededPurchases, std::back_inserter(restored));
            std::ranges::copy(answer->restoreSucceededPurchases, std::back_inserter(uncounted));
            if (!wasDue && uncounted.empty()) YondelPlayerPrefs::DeleteKey(recountDueKey);
        }
    }
    if (!uncounted.empty()) co_await Recount();
}

void LinkPurchaseListener::TryPurchase(std::string purchaseCode, std::function<void()> onFailure)
{
    if (!CanRequestPurchase()) return;
    PurchaseIntitialize();
    purchase = StartRoutine(Purchase(std::move(purchaseCode), std::move(onFailure)));
}

Routine LinkPurchaseListener::Purchase(std::string productId, std::function<void()> onFailure)
{
    const int connection = ConnectionNumber();
    co_await Running(initialization);
    // The player paid for this product earlier and was told that it had failed or that the server can't be reached. The
    // initialisation has just had it credited or counted, so it must not be sold again.
    if (std::ranges::count(restored, productId) != 0) co_return;
    // No waiting indicator here: it would cover the question about the player's age.
    if (!co_await IsStoreAvailable() || !co_await IsOldEnough()) co_return SafeInvoke(onFailure);
    // After a lost connection the player is at the title, and may have chosen another account or world there.
    if (!NetworkManager::ExistSender() || ConnectionNumber() != connection) co_return SafeInvoke(onFailure);
    const Waiting waiting;
    if (!co_await Pay(productId)) co_return SafeInvoke(onFailure);
    uncounted.push_back(productId);
    co_await Recount();
}

RoutineOf<bool> LinkPurchaseListener::IsStoreAvailable()
{
    const Waiting waiting;
    const auto setting =
        co_await AskKit<LinkPurchaseSettingAvailableResult>(LinkPurchase::CheckSettingAvailable, storePatience);
    co_return (setting && setting->IsSuccess()) || Fail(false, "DIC_LINK_PURCHASE_STOP_PAY");
}

Routine LinkPurchaseListener::Recount()
{
    Sender().Send(C2A_request_update_purchase_point{});
    const auto isOver = [this] { return uncounted.empty() || !NetworkManager::ExistSender(); };
    if (!co_await WaitAtMost(answerTimeLimit, isOver)) Tell("DIC_ERROR_COMMUNICATION");
}

void LinkPurchaseListener::OnResponceUpdatePurchasePoint(const A2C_response_update_purchase_point& reply)
{
    const bool isPaying = !purchase.Done() && uncounted.empty();
    if (!isPaying) YondelPlayerPrefs::DeleteKey(recountDueKey);
    for (const std::string& productId : std::exchange(uncounted, {})) ReportRevenue(productId);
    OnUpdatePurchasePoint(reply.paystonenum, reply.freestonenum);
}

} // namespace yondel
