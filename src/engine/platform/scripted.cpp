/*
 * Implements those scripted services that do more than record a call. The store's requests share
 * one path: Take fetches a planned failure, a success may change `unconsumed` or post deliveries,
 * and Reply posts the answer last. These callbacks go through the main queue, so a test must let
 * that queue run to see them. The platform's constructor and destructor swap the current platform
 * in and out.
 */
#include "engine/platform/scripted.h"

#include "engine/error.h"
#include "engine/main_queue.h"

#include <algorithm>

namespace engine {

// The new id keeps devices apart that exist at the same time. The folder is only named here, not
// created.
ScriptedDevice::ScriptedDevice() : folder(std::filesystem::temp_directory_path() / ("yondel-" + NewGuid())) {}

ScriptedDevice::~ScriptedDevice()
{
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}

std::optional<std::string> ScriptedCredentials::Read()
{
    if (broken) throw Error(ErrorKind::None, "credentials are out of reach");
    return token;
}

void ScriptedCredentials::Write(const std::optional<std::string>& newToken)
{
    if (broken || full) throw Error(ErrorKind::None, "credentials are out of reach");
    token = newToken;
}

StoreResult ScriptedStore::Take(const std::string& kind)
{
    // Taking the entry out is what makes a failure count once. Without an entry the result is a
    // default one, whose empty code means success.
    const auto failure = failures.extract(kind);
    return failure ? failure.mapped() : StoreResult{};
}

void ScriptedStore::Reply(const std::string& kind, Answer answer, StoreResult result)
{
    if (!silent[kind]) PostToMain([answer = std::move(answer), result = std::move(result)] { answer(result); });
}

void ScriptedStore::Initialize(const std::string&, std::function<void(const StoreDelivery&)> onDelivery, Answer answer)
{
    deliver = std::move(onDelivery);
    Reply("Initialize", std::move(answer), Take("Initialize"));
}

void ScriptedStore::CheckAvailable(Answer answer)
{
    Reply("CheckAvailable", std::move(answer), Take("CheckAvailable"));
}

void ScriptedStore::FetchProducts(std::vector<std::string> ids, ProductsAnswer answer)
{
    std::vector<StoreProduct> found;
    // The result keeps the order of `products`, not of `ids`; unknown ids are left out without a
    // failure.
    std::ranges::copy_if(products, std::back_inserter(found),
        [&](const StoreProduct& product) { return std::ranges::find(ids, product.id) != ids.end(); });
    Reply(
        "FetchProducts",
        [answer = std::move(answer), found = std::move(found)](
            const StoreResult& result) { answer(result, result.Ok() ? found : std::vector<StoreProduct>()); },
        Take("FetchProducts"));
}

void ScriptedStore::Purchase(const std::string& orderId, const std::string& productId, Answer answer)
{
    const StoreResult result = Take("Purchase");
    if (result.Ok()) {
        // The first purchase gets "receipt 1", "signature 1" and "purchase 1". Consume relies on
        // the last being unique.
        const std::string number = std::to_string(++bought);
        unconsumed.push_back(
            {orderId, productId, Type(), "receipt " + number, "signature " + number, "purchase " + number});
        // Posted before the reply, since a delivery must arrive ahead of its result. It happens
        // even if "Purchase" is silent. The listener is copied, so a later Initialize doesn't
        // redirect it.
        PostToMain([deliver = deliver, delivery = unconsumed.back()] {
            if (deliver) deliver(delivery);
        });
    }
    Reply("Purchase", std::move(answer), result);
}

void ScriptedStore::Restore(Answer answer)
{
    const StoreResult result = Take("Restore");
    if (result.Ok()) {
        // Works on a copy of the list, so a listener may consume deliveries while the loop runs.
        PostToMain([deliver = deliver, deliveries = unconsumed] {
            for (const StoreDelivery& delivery : deliveries) {
                if (deliver) deliver(delivery);
            }
        });
    }
    Reply("Restore", std::move(answer), result);
}

void ScriptedStore::Consume(const StoreDelivery& consumed, Answer answer)
{
    const StoreResult result = Take("Consume");
    if (result.Ok()) {
        std::erase_if(unconsumed,
            [&](const StoreDelivery& delivery) { return delivery.purchaseToken == consumed.purchaseToken; });
    }
    Reply("Consume", std::move(answer), result);
}

std::unique_ptr<WebView> ScriptedWebViews::Make() { return std::make_unique<View>(*this); }
ScriptedWebViews::View::View(ScriptedWebViews& all) : all(all) { all.open.push_back(this); }
ScriptedWebViews::View::~View() { std::erase(all.open, this); }

void ScriptedGamesService::Connect()
{
    PostToMain(WhileAlive(*this, [this] {
        // `result` is read when the queue gets here, not when Connect is called, so a test can
        // still change it in between.
        connected = result == 0;
        onResult(result);
    }));
}

ScriptedPlatform::ScriptedPlatform() : before(current)
{
    // `before` has already taken the old value in the initializer list. Nested platforms must end
    // in reverse order to restore it properly.
    current = this;
    random = Random(1);
}

ScriptedPlatform::~ScriptedPlatform() { current = before; }

} // namespace engine
