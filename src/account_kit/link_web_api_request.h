#pragma once
#include "account_kit/link_config.h"
#include "account_kit/link_result.h"

#include "engine/json.h"

#include <chrono>

namespace ZumbrelLink {

/// The answer of the account service: a result, and after success the requested value.
template <class T> struct LinkAPIAnswer {
    LinkAPIResult result;
    T value{};
    std::string ToString() const { return result.ToString(); }
};
template <class T> using LinkAPICallback = std::function<void(const LinkAPIAnswer<T>&)>;

/// Gives null for an empty text, for fields that the service expects even then.
inline Json TextOrNull(const std::string& text) { return text.empty() ? Json() : Json(text); }

/// Sends requests to the account service. Each callback is called once, in a later frame. A response is a success if it
/// is a JSON object with a status below 400. Failed requests are not repeated.
class LinkWebAPIRequest {
public:
    using Callback = LinkAPICallback<Json>;
    static void Get(const LinkConfig& config, std::string_view endpoint, Json::Object param, Callback callback);
    static void Post(const LinkConfig& config, std::string_view endpoint, Json::Object param, Callback callback);

    static inline std::string Idfv; // sent when EnableDeviceTracking is on
    static inline std::chrono::milliseconds stallLimit{30'000};
};

} // namespace ZumbrelLink
