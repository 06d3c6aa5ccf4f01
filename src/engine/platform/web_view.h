#pragma once
#include "engine/event.h"
#include "engine/platform/http.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

/// A message from a page to the game. The page sends it by going to an address of the scheme that is reserved for this.
struct WebMessage {
    std::string path;
    TextPairs arguments;
};

/// A browser page over the game's picture. Destroying this object closes it.
class WebView {
public:
    virtual ~WebView() = default;
    virtual void SetMargins(int top, int left, int bottom, int right) = 0; // in pixels
    virtual void Load(const std::string& address) = 0;
    virtual void Show(float seconds) = 0;
    virtual void Hide(float seconds) = 0;
    virtual void Back() = 0;
    virtual void Forward() = 0;
    Event<const WebMessage&> onMessage;
    /// Called when the player wants to leave the page, say with the back key; true lets it close.
    std::function<bool()> mayClose;
};

class WebViews {
public:
    virtual ~WebViews() = default;
    virtual std::unique_ptr<WebView> Make() = 0;
};

} // namespace engine
