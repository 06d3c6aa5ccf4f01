/*
 * Covers three separate areas: the conversion of error names to codes and log text, the reading of
 * product and balance records from JSON, and the path of products and log lines from the device to
 * the kit's callers. Only the last needs the KitTest fixture, because its answers arrive over
 * several frames.
 */
#include "account_kit/link_result.h"

#include "account_kit/link_bridges.h"
#include "account_kit/testing/kit_test.h"

namespace ZumbrelLink {
namespace {

TEST(LinkResult, ConvertsErrorNamesOfTheServiceAndTheStoreToCodes)
{
    const auto refused = LinkAPIResult::Build("auth/device_revoked", "by support");
    EXPECT_EQ(refused.Code(), LinkAPIErrorCode::AUTH_DEVICE_REVOKED);
    EXPECT_EQ(refused.Name, "auth/device_revoked");
    // The two spaces after AUTH_DEVICE_REVOKED surround the empty place of a cause. "by support"
    // appears twice because the outer result takes its detail from its cause.
    EXPECT_EQ(LinkLoginResult(LinkLoginResultCode::DeviceRevoked, refused).ToString(),
        "[LinkLoginResult DeviceRevoked [LinkAPIResult AUTH_DEVICE_REVOKED  by support] by support]");
    EXPECT_EQ(LinkAPIResult::Build("new_error", "").Code(), LinkAPIErrorCode::UNKNOWN);
    // Build reports errors only, so this name isn't accepted as a code.
    EXPECT_EQ(LinkAPIResult::Build("success", "").Code(), LinkAPIErrorCode::UNKNOWN);

    const auto canceled = LinkBridgeResult::Build("google_play/purchase_user_canceled", "back key");
    EXPECT_EQ(canceled.Code(), LinkBridgeErrorCode::GOOGLE_PLAY_PURCHASE_USER_CANCELED);
    EXPECT_EQ(canceled.ToString(), "[LinkBridgeResult GOOGLE_PLAY_PURCHASE_USER_CANCELED back key]");
    EXPECT_EQ(canceled.ToLinkResult().Detail(), "back key");
    EXPECT_TRUE(LinkBridgeResult::Build("", "").ToLinkResult().IsSuccess());

    // Other clients of the service use these numbers. The last one changes if a code is inserted or missing.
    EXPECT_EQ(static_cast<int>(LinkPurchaseResultCode::ConsumeFailed), 17);
    EXPECT_EQ(static_cast<int>(LinkAPIErrorCode::UNKNOWN), 26);
    EXPECT_EQ(static_cast<int>(LinkBridgeErrorCode::UNKNOWN), 24);
}

TEST(PurchaseRecords, ReadProductsAndBalancesFromJson)
{
    const auto products = ProductInfo::FromJson(R"({"products":[
        {"productIdentifier":"a","localizedTitle":"A","price":120.99,"localizedPrice":"¥120"}, 7, {"price":"-0.5"}]})");
    // Two of three entries: the bare 7 isn't an object and is skipped.
    ASSERT_EQ(products.size(), 2u);
    EXPECT_EQ(products[0].ToString(), "ProductInfo[productId:a title:A price:120.99 localizedPrice:¥120 description:]");
    // The fraction is cut off, not rounded: 120.99 gives 120, and -0.5 below gives 0.
    EXPECT_EQ(products[0].GetPrice(), 120);
    EXPECT_TRUE(products[0].IsValid());
    EXPECT_EQ(products[1].GetPrice(), 0);
    EXPECT_FALSE(products[1].IsValid());
    EXPECT_TRUE(ProductInfo::FromJson("{}").empty());
    EXPECT_THROW(ProductInfo::FromJson(R"({"products":[{"price":"dear"}]})"), Error);
    // 3e9 exceeds 2147483647, the largest 32-bit int, and is refused instead of wrapping.
    EXPECT_THROW((ProductInfo{.Price = 3e9}.GetPrice()), Error);

    const Balance balance(Json::Parse(R"({"JPY":{"google_play":2.5,"app_store":3.5,"web":"much"},"USD":1})"));
    // Balances are rounded, with halves going to the even neighbour: 2.5 gives 2, and 3.5 gives 4.
    EXPECT_EQ(balance.GetBalance("JPY", "google_play"), 2);
    EXPECT_EQ(balance.GetBalance("JPY", "app_store"), 4);
    // A currency that is absent counts as 0, while text that isn't a number or a value of the
    // wrong type throws.
    EXPECT_EQ(balance.GetBalance("EUR", "google_play"), 0);
    EXPECT_THROW(balance.GetBalance("JPY", "web"), Error);
    EXPECT_THROW(balance.GetBalance("USD", "google_play"), Error);
    EXPECT_THROW(Balance(Json()).GetBalance("JPY", "web"), Error);
}

TEST_F(KitTest, FetchesProductsAndForwardsTheDevicesLog)
{
    // The store states prices in millionths: "990000" is 0.99.
    platform.store.products = {{"a", "990000", "A", "¥0.99", "one"}, {"b", "120000000", "B", "¥120", "two"}};
    std::vector<ProductInfo> fetched;
    // The result follows the store's order, not that of the request, and the unknown "c" is left
    // out without a failure.
    LinkPurchaseBridge::OfDevice()->FetchProducts({"b", "a", "c"}, [&](const LinkResult& result, const auto& products) {
        EXPECT_TRUE(result.IsSuccess());
        fetched = products;
    });
    EXPECT_TRUE(Until([&] { return fetched.size() == 2; }));
    EXPECT_EQ(fetched[0].Price, 0.99);
    EXPECT_EQ(fetched[1].Price, 120);

    struct Listener : Tracked {
    } listener;
    std::vector<std::string> heard;
    LinkSystem::logListeners.Add(listener, [&](const std::string& line) { heard.push_back(line); });
    LinkLoggerBridge logger;
    // Switching on twice must not deliver a line twice. After switching off, only the kit's own
    // line is heard.
    for (const bool isOn : {true, true, false}) {
        logger.SetNativeLogListenerEnabled(isOn);
        logger.NativeLog("hello");
        LinkSystem::Log("own");
        // Listeners are called from posted actions, so nothing is heard until frames run.
        stage->Frames(2);
    }
    EXPECT_EQ(heard,
        (std::vector<std::string>{"own", "[Info] LinkWrapper: hello", "own", "[Info] LinkWrapper: hello", "own"}));
}

} // namespace
} // namespace ZumbrelLink
