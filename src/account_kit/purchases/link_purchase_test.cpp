/*
 * Runs the public purchase calls against a simulated account service and store, whose failures,
 * silences and answers each test sets beforehand. The calls report through callbacks, so the tests
 * wait with Until and then compare what was told with what the service has credited and what the
 * store still holds unconsumed. Those two lists show whether a paid purchase was lost or credited
 * twice. Interrupted purchases are followed by a restart and a restore, which has to finish them.
 */
#include "account_kit/purchases/link_purchase.h"

#include "account_kit/link_ui.h"
#include "account_kit/testing/kit_test.h"

#include "engine/ui/ui_input.h"

#include <algorithm>

namespace ZumbrelLink {
namespace {

using Code = LinkPurchaseResultCode;
using Products = std::vector<std::string>;
using ButtonType = yondel::CommonDialog::ButtonType;

class LinkPurchaseTest : public KitTest {
protected:
    LinkPurchaseTest() { GetReady(); }
    // Besides the constructor, tests call this after a restart or a new initialisation, because
    // buying and restoring throw until PurchaseInitialize has succeeded again.
    void GetReady()
    {
        EXPECT_EQ(Login(), LinkLoginResultCode::Success);
        bool isReady = false;
        LinkPurchase::PurchaseInitialize([&](const LinkResult& result) { isReady = result.IsSuccess(); });
        EXPECT_TRUE(Until([&] { return isReady; }));
    }
    BoughtProduct Buy(const std::string& product = "stones")
    {
        std::optional<BoughtProduct> bought;
        LinkPurchase::BuyProduct(product, "", "12", [&](const BoughtProduct& outcome) { bought = outcome; });
        EXPECT_TRUE(Until([&] { return bought.has_value(); }));
        // If the callback never came, the expectation above has already failed; the substitute
        // lets the test go on without reading an empty optional.
        return bought.value_or(BoughtProduct{Code::Failure});
    }
    RestoredProducts Restore()
    {
        std::optional<RestoredProducts> restored;
        LinkPurchase::RestoreProducts([&](const RestoredProducts& outcome) { restored = outcome; });
        EXPECT_TRUE(Until([&] { return restored.has_value(); }));
        return restored.value_or(RestoredProducts{Code::Failure});
    }
    // Compares whole paths, so requests for an order id at "/purchase/orders/identifier" aren't
    // counted.
    long Receipts() const { return std::ranges::count(service.Asked(), "/purchase/orders"); }
};

TEST_F(LinkPurchaseTest, ReportsWhetherPurchasesAreAvailable)
{
    std::vector<std::string> told;
    const auto tell = [&](const LinkResultBase& result) { told.push_back(result.CodeName()); };
    // Empties the list while returning it, so that the next wait can't end on an old entry.
    // Comparing the whole list also reveals a callback that came twice.
    const auto next = [&] {
        EXPECT_TRUE(Until([&] { return !told.empty(); }));
        return std::exchange(told, {});
    };
    // A planned failure is used up by one call: the second check below succeeds although nothing
    // resets it.
    platform.store.failures["CheckAvailable"] = {"GOOGLE_PLAY_IAB_SETUP_FAILED"};
    LinkPurchase::CheckSettingAvailable(tell);
    EXPECT_EQ(next(), Products{"ClientDisabled"});
    // The store is checked first; when it is unavailable, the service isn't asked at all.
    EXPECT_EQ(std::ranges::count(service.Asked(), "/purchase/status"), 0);
    LinkPurchase::CheckSettingAvailable(tell);
    EXPECT_EQ(next(), Products{"Success"});
    service.http.Answer("/purchase/status", {.body = R"({"enabled":false})"});
    LinkPurchase::CheckSettingAvailable(tell);
    EXPECT_EQ(next(), Products{"ServerDisabled"});

    LinkPurchase::CheckAgeAvailable([&](const LinkPurchaseAgeAvailableResult& result, bool isChild) {
        EXPECT_TRUE(isChild) << "unchecked players count as children";
        tell(result);
    });
    EXPECT_EQ(next(), Products{"Unregistered"});

    Restart();
    platform.store.failures["Initialize"] = {"GOOGLE_PLAY_IAB_SETUP_FAILED"};
    LinkPurchase::PurchaseInitialize(tell);
    EXPECT_EQ(next(), Products{"Failure"});
    EXPECT_THROW(LinkPurchase::BuyProduct("stones", "", "12", [](auto&) {}), LinkPurchaseNotInitializedException);
    // A failed initialisation isn't final; the same call may simply be repeated.
    LinkPurchase::PurchaseInitialize(tell);
    EXPECT_EQ(next(), Products{"Success"});

    // Placed directly in the store, so the service has no credit for it. The receipt count of 0 at
    // the end shows that ForceConsume drops the purchase without sending anything.
    platform.store.unconsumed = {{"order-1", "stones", "google_play", "receipt 1", "signature 1", "purchase 1"}};
    const auto consumed = [&](const ConsumedProducts& products) { told = products.productId; };
    LinkSystem::DebugEnabled = false;
    EXPECT_THROW(LinkPurchase::ForceConsume(consumed), Error) << "the player would lose a paid purchase";
    LinkSystem::DebugEnabled = true;
    LinkPurchase::ForceConsume(consumed);
    EXPECT_EQ(next(), Products{"stones"});
    EXPECT_EQ(Receipts(), 0);
}

TEST_F(LinkPurchaseTest, ConsumesAPurchaseAfterItIsCredited)
{
    const BoughtProduct bought = Buy();
    EXPECT_EQ(bought.result.ToString(), "[LinkPurchaseResult success]");
    EXPECT_EQ(bought.productId, "stones");
    EXPECT_EQ(bought.purchasedPoints, 100);
    EXPECT_FALSE(bought.isAlreadyDelivered);
    EXPECT_EQ(service.credited.size(), 1u);
    EXPECT_TRUE(platform.store.unconsumed.empty());
    // Nothing is left to restore, so the count below stays at the one receipt sent by Buy.
    EXPECT_TRUE(Restore().restoreSucceededPurchases.empty());
    EXPECT_EQ(Receipts(), 1);
}

// Breaks off a purchase at one step after another. Whatever the step, a paid purchase must end up
// credited exactly once and consumed, and a second restore must find nothing to do.
TEST_F(LinkPurchaseTest, TheNextRestoreFinishesAnInterruptedPurchaseOnce)
{
    constexpr const char *issue = "/purchase/orders/identifier", *order = "/purchase/orders";
    auto& store = platform.store;
    struct Case {
        const char* at;
        std::function<void()> interrupt;
        std::optional<Code> told; // none: the game is closed before the callback
        // `paid` is the number of credits gained by the end of the case, whether before or during
        // the restore. `restored` is the number of purchases the interruption leaves in the store.
        // When the receipt's answer is lost, the credit already exists but the purchase is
        // unconsumed, so both are 1 and the repeated receipt must not add a credit. When only the
        // answer to consuming is missing, the store is already empty, so `restored` is 0.
        std::size_t paid, restored;
    };
    const Case cases[] = {
        {"the order", [&] { service.lostAnswer = issue; }, Code::Failure, 0, 0},
        {"the store's question", [&] { store.failures["Purchase"] = {"google_play/purchase_user_canceled"}; },
            Code::UserCanceled, 0, 0},
        {"the payment", [&] { store.silent["Purchase"] = true; }, std::nullopt, 1, 1},
        {"sending the receipt", [&] { service.lostRequest = order; }, Code::SendReceiptFailed, 1, 1},
        {"the receipt's answer", [&] { service.lostAnswer = order; }, Code::SendReceiptFailed, 1, 1},
        {"consuming", [&] { store.failures["Consume"] = {"GOOGLE_PLAY_CONSUME_FAILED"}; }, Code::ConsumeFailed, 1, 1},
        {"the answer to consuming", [&] { store.silent["Consume"] = true; }, std::nullopt, 1, 0},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.at);
        const std::size_t credited = service.credited.size();
        one.interrupt();
        if (one.told) {
            EXPECT_EQ(Buy().result.Code(), *one.told);
        } else {
            LinkPurchase::BuyProduct("stones", "", "12", [](const BoughtProduct&) { FAIL(); });
            // No callback marks the end here, so the state has to. With `restored` at 0 the store
            // is also empty before the payment, and the second condition then waits for a new
            // credit. With `restored` at 1 that condition holds from the start, and the unconsumed
            // purchase is what counts.
            EXPECT_TRUE(Until([&] {
                return store.unconsumed.size() == one.restored && service.credited.size() + one.restored > credited;
            }));
        }
        EXPECT_EQ(store.unconsumed.size(), one.restored);

        // Lifts the interruption first, or the restore could run into it as well.
        store.silent.clear();
        service.lostRequest = service.lostAnswer = "";
        Restart();
        GetReady();
        const RestoredProducts restored = Restore();
        EXPECT_TRUE(restored.result.IsSuccess()) << restored.result.ToString();
        // Builds a list of `restored` copies: {"stones"} for 1, an empty list for 0.
        EXPECT_EQ(restored.restoreSucceededPurchases, Products(one.restored, "stones"));
        EXPECT_EQ(service.credited.size(), credited + one.paid);
        EXPECT_TRUE(store.unconsumed.empty());
        const long receipts = Receipts();
        EXPECT_TRUE(Restore().restoreSucceededPurchases.empty());
        EXPECT_EQ(Receipts(), receipts);
    }
}

TEST_F(LinkPurchaseTest, ReportsWhyAReceiptIsRejected)
{
    struct Case {
        ServedAnswer answer;
        Code code;
        bool isConsumed;
    };
    // Only a failed delivery is consumed despite the error; after the other answers the purchase
    // stays in the store for a later restore. The last two requests succeed, but their result is
    // neither "ok" nor "created", so even "success" counts as a failed receipt.
    const Case cases[] = {
        {{.status = 403, .body = R"({"error":"purchase/deliver_failed"})"}, Code::DeliverFailed, true},
        {{.status = 403, .body = R"({"error":"purchase/incorrect"})"}, Code::IncorrectReceipt, false},
        {{.status = 403, .body = R"({"error":"purchase/disabled"})"}, Code::PurchaseDeferred, false},
        {{.status = 403, .body = R"({"error":"unauthorized_client"})"}, Code::UnauthorizedClient, false},
        {{.body = R"({"result":"success"})"}, Code::SendReceiptFailed, false},
        {{.body = R"({"result":"pending"})"}, Code::SendReceiptFailed, false},
    };
    auto& unconsumed = platform.store.unconsumed;
    for (const Case& one : cases) {
        SCOPED_TRACE(one.answer.body);
        // The answer stays in place for the whole case, so the purchase and the restore below meet
        // the same rejection.
        service.http.Answer("/purchase/orders", one.answer);
        const BoughtProduct bought = Buy();
        EXPECT_EQ(bought.result.Code(), one.code);
        EXPECT_EQ(bought.productId, one.isConsumed ? "stones" : "");
        EXPECT_EQ(unconsumed.empty(), one.isConsumed);

        // Replaces what Buy left behind with the same purchase listed twice; the restore must
        // report it once.
        unconsumed = {{"order-1", "stones", "google_play", "receipt 1", "signature 1", "purchase 1"},
            {"order-1", "stones", "google_play", "receipt 1", "signature 1", "purchase 1"}};
        const RestoredProducts restored = Restore();
        // The overall code is ConsumeFailed whatever the reason, even if the purchase was
        // consumed. The actual reason is found in restoreDetails.
        EXPECT_EQ(restored.result.Code(), Code::ConsumeFailed);
        EXPECT_EQ(restored.restoreFailedPurchase, Products{"stones"}) << "each purchase once";
        EXPECT_EQ(restored.restoreDetails.at("stones").Code(), one.code);
        EXPECT_EQ(unconsumed.empty(), one.isConsumed);
        unconsumed.clear();
    }
}

TEST_F(LinkPurchaseTest, RunsOnePaymentAtATimeAcrossInitialisations)
{
    std::vector<Code> told;
    // Generic, because it serves as the callback for both purchases and restores; both outcomes
    // have a `result`.
    const auto tell = [&](const auto& outcome) { told.push_back(outcome.result.Code()); };
    LinkPurchase::BuyProduct("stones", "", "12", [&](const BoughtProduct& bought) {
        tell(bought);
        // Starting a restore from inside the callback must work, so the payment has to count as
        // finished before its callback runs.
        LinkPurchase::RestoreProducts(tell);
    });
    LinkPurchase::RestoreProducts(tell);
    // Checked without waiting: the conflict is reported before RestoreProducts returns.
    EXPECT_EQ(told, std::vector{Code::ProcessConflicted});
    EXPECT_TRUE(Until([&] { return told.size() == 3; }));

    LinkPurchase::BuyProduct("stones", "", "12", tell);
    // Initialising anew while a purchase is running drops the initialised state, so the restore
    // throws and adds no entry. The running purchase still reports, which makes the fourth entry,
    // and the two purchases give two credits.
    LinkSystem::Initialize(service.Config());
    EXPECT_THROW(LinkPurchase::RestoreProducts(tell), LinkPurchaseNotInitializedException);
    GetReady();
    EXPECT_TRUE(Until([&] { return told.size() == 4; }));
    EXPECT_EQ(told, (std::vector{Code::ProcessConflicted, Code::Success, Code::Success, Code::Success}));
    EXPECT_EQ(service.credited.size(), 2u);
}

TEST_F(LinkPurchaseTest, ReportsTheSpendingLimitOfARejectedOrder)
{
    // Rejects the request for the order id, which comes before the payment. The JSON has no total
    // and no balance; both are expected as 0 in the text below.
    service.http.Answer("/purchase/orders/identifier",
        {.status = 403,
            .body =
                R"({"error":"PURCHASE_LIMIT_EXCEEDED","restrictions":{"age_name":"16-17","limit":5000,"reset_at":"soon"}})"});
    const BoughtProduct bought = Buy();
    EXPECT_EQ(bought.result.Code(), Code::PurchaseLimitExceeded);
    ASSERT_TRUE(bought.restrictions);
    EXPECT_EQ(bought.restrictions->ToString(), "age_name: 16-17 limit: 5000 total: 0 balance: 0 reset_at: soon");
}

TEST_F(LinkPurchaseTest, AsksForTheBirthDateAndTheParentsConsent)
{
    ZumbrelLink::RegisterLinkUI();
    using Steps = std::function<void()>;
    // Builds a step that runs later in the loop, so the button is captured by value; a reference
    // to the parameter would dangle by then.
    const auto answer = [&](ButtonType button) {
        return [this, button] {
            EXPECT_TRUE(Until(&yondel::CommonDialogManager::IsCommonDialogOpened));
            stage->Answer(button);
            // Gives the answered dialog time to go away, so that the next step's wait doesn't take
            // it for a new one.
            stage->Frames(3);
        };
    };
    const auto enter = [&] {
        EXPECT_TRUE(Until([&] { return stage->Shows("OnClickDecide"); }));
        // Both values are out of range on purpose. The check at the end of the test expects them
        // to be sent as 1900 and 12.
        stage->Get<UIInput>("yearInput").SetValue("1850");
        stage->Get<UIInput>("montheInput").SetValue("13");
        stage->Tap("OnClickDecide");
    };
    const auto cancel = [&] {
        EXPECT_TRUE(Until([&] { return stage->Shows("OnClickCancel"); }));
        stage->Tap("OnClickCancel");
    };
    // Opens an unrelated notice over the question. The question has to return once the notice is
    // answered, and closing everything instead counts as cancelling.
    const auto another = [&] {
        EXPECT_TRUE(Until(&yondel::CommonDialogManager::IsCommonDialogOpened));
        yondel::CommonDialogManager::Open_Ok("something else");
    };
    // Removes the window without a tap on its buttons; the caller must still get its one callback.
    const auto sceneChange = [&] {
        EXPECT_TRUE(Until([&] { return stage->Shows("OnClickDecide"); }));
        yondel::WindowManager::Delete(yondel::WindowIndex::LinkAgeConfirmWindow);
    };
    struct Case {
        const char* name;
        bool isRegistered, isChild;
        std::vector<Steps> steps;
        LinkUIResultCode code;
    };
    // The steps follow the order of the dialogs. Refusing consent leads to one more notice that
    // needs an OK. Cancelling the confirmation of a birth date leads back to the input, hence the
    // second `enter`.
    const Case cases[] = {
        {"an adult", true, false, {}, LinkUIResultCode::Success},
        {"a child with the parents' consent", true, true, {answer(ButtonType::YES)}, LinkUIResultCode::Success},
        {"a child without the parents' consent", true, true, {answer(ButtonType::NO), answer(ButtonType::OK)},
            LinkUIResultCode::UserCanceled},
        {"another notice before the answer", true, true, {another, answer(ButtonType::OK), answer(ButtonType::YES)},
            LinkUIResultCode::Success},
        {"a question that is closed without an answer", true, true, {another, &yondel::CommonDialogManager::ForceClose},
            LinkUIResultCode::UserCanceled},
        {"an adult without a registered birth date", false, false,
            {enter, answer(ButtonType::CANCEL), enter, answer(ButtonType::OK)}, LinkUIResultCode::Success},
        {"a child without a registered birth date", false, true,
            {enter, answer(ButtonType::OK), answer(ButtonType::YES)}, LinkUIResultCode::Success},
        {"the player cancels", false, false, {cancel}, LinkUIResultCode::UserCanceled},
        {"the window is deleted", false, false, {sceneChange}, LinkUIResultCode::UserCanceled},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        // A null birth date makes the player unregistered, which brings up the input window.
        service.birthDate = one.isRegistered ? Json(1990) : Json();
        service.isChild = one.isChild;
        std::optional<LinkUIResultCode> code;
        LinkPurchase::CheckAgeAvailableWithUI([&](const LinkUIResult& result, bool mayPurchase) {
            EXPECT_FALSE(code) << "called back twice";
            code = result.Code();
            EXPECT_EQ(mayPurchase, result.IsSuccess());
        });
        for (const Steps& step : one.steps) step();
        EXPECT_TRUE(Until([&] { return code.has_value(); }));
        EXPECT_EQ(code, one.code);
        // Leaves no dialog for the next case. The extra frames also give a wrong second callback
        // time to arrive while `code` still exists.
        yondel::CommonDialogManager::ForceClose();
        stage->Frames(3);
    }
    EXPECT_TRUE(std::ranges::any_of(service.http.Requests(), [](const ServedRequest& request) {
        return request.path == "/purchase/ages" && request.body.find(R"("year":1900,"month":12)") != std::string::npos;
    }));
}

} // namespace
} // namespace ZumbrelLink
