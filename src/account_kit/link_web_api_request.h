#pragma once
#include "account_kit/link_config.h"
#include "account_kit/link_result.h"

#include "engine/json.h"

#include <chrono>

namespace ZumbrelLink {

/// What the account service answered: why it failed, or what was asked for.
template <class T> struct LinkAPIAnswer {
    LinkAPIResult result;
    T value{};
    std::string ToString() const { return result.ToString(); }
};
template <class T> using LinkAPICallback = std::function<void(const LinkAPIAnswer<T>&)>;

/// For what the service wants to hear of even when there is none.
inline Json TextOrNull(const std::string& text) { return text.empty() ? Json() : Json(text); }

/// Requests to the account service. Each is answered once, in a later frame; only a JSON object with a status below
/// 400 is a success. None is repeated.
class LinkWebAPIRequest {
public:
    using Callback = LinkAPICallback<Json>;
    static void Get(const LinkConfig& config, std::string_view endpoint, Json::Object param, Callback callback);
    static void Post(const LinkConfig& config, std::string_view endpoint, Json::Object param, Callback callback);

    static inline std::string Idfv; // sent when the configuration says so
    static inline std::chrono::milliseconds stallLimit{30'000};
};

} // namespace ZumbrelLink
