#pragma once
#include "engine/tracked.h"

#include <chrono>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

using TextPairs = std::vector<std::pair<std::string, std::string>>;

/// Escapes the characters that an address or a form can't contain.
std::string UrlEncoded(std::string_view text);
/// Joins the fields as "name=value&...", with escaped names and values.
std::string UrlEncoded(const TextPairs& fields);
/// Finds the header by its name in upper or lower case; empty when missing.
std::string_view HeaderValue(const TextPairs& headers, std::string_view name);

struct HttpResponse;

/// One part of a form that carries files.
struct HttpFormPart {
    std::string name;
    std::string bytes;
    std::string fileName{};    // empty: a plain field
    std::string contentType{}; // empty: derived from the ending of the file name, if it is a common one
};

/// A GET, or a POST as soon as it has a body or a form. Headers, tokens and the address's query appear in no log.
struct HttpRequest {
    std::string url;
    TextPairs headers{};
    std::optional<std::string> body{};
    std::vector<HttpFormPart> form{};
    std::size_t maxBytes = 64u << 20; // a longer response is an error
    std::chrono::milliseconds connectLimit{30'000};
    std::chrono::milliseconds stallLimit{30'000}; // time without a byte in either direction
    /// Allows unencrypted addresses outside of this machine. For public content only, which is checked by other means
    /// or does no harm if somebody has changed it on its way.
    bool allowPlain = false;
    /// For large content that never changes. What has arrived when the connection breaks is kept here, and the next
    /// request with the same object asks only for the rest. Without a network, such a request waits for one.
    std::shared_ptr<std::string> begun{};
    /// Checks, unpacks or stores a large response in the background, before the main thread gets it. An exception
    /// becomes the response's error.
    std::function<void(HttpResponse&)> prepare{};

    static HttpRequest PostFields(std::string url, const TextPairs& fields);
    static HttpRequest PostJson(std::string url, std::string json);
};

struct HttpResponse {
    int status = 0;
    /// Why no complete response was received; empty when one was, whatever its status.
    std::string error;
    TextPairs headers;
    std::string body;

    /// Whether a complete response was received and its status says success.
    bool Ok() const { return error.empty() && status >= 200 && status < 300; }
    std::string_view Header(std::string_view name) const;
};

/// A running request. Destroying this handle cancels it, and then nothing is called any more.
class HttpCall {
public:
    HttpCall() = default;
    HttpCall(HttpCall&&) noexcept = default;
    HttpCall& operator=(HttpCall&& other) noexcept;
    ~HttpCall() { Cancel(); }
    void Cancel();
    explicit operator bool() const { return state != nullptr; }
    /// Becomes true at the start of a frame.
    bool Done() const;
    /// May only be called when Done(). The reference is valid as long as this handle.
    const HttpResponse& Response() const;
    /// The progress from 0 to 1: of the upload when a form is sent, otherwise of the response; 0 while its length is
    /// unknown.
    float Progress() const;
    std::uint64_t BytesReceived() const;

private:
    friend class HttpClient;
    struct State;
    explicit HttpCall(std::shared_ptr<State> state) : state(std::move(state)) {}
    std::shared_ptr<State> state;
};

/// Runs requests on a thread of its own. Responses reach the main thread at the start of a frame, in the order in which
/// they came in; one with `prepare` follows when that has ended. Certificates are always checked.
class HttpClient {
public:
    using Handler = std::function<void(const HttpResponse&)>;
    struct Options {
        int parallel = 8; // further requests wait until one of these ends
    };
    HttpClient();
    explicit HttpClient(Options options);
    ~HttpClient(); // cancels what still runs

    /// The handler is called once, unless the handle has been destroyed by then.
    [[nodiscard]] HttpCall Start(HttpRequest request, Handler handler = {});
    /// While on, no waiting request starts; running ones continue.
    void HoldWaiting(bool hold);
    /// Runs the request without a handle, as long as the owner lives.
    void Send(const Tracked& owner, HttpRequest request, Handler handler);

private:
    struct Worker;
    Worker& TheWorker();
    const Options options;
    std::unique_ptr<Worker> worker; // created with the first request
};

} // namespace engine
