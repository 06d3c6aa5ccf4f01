#pragma once
#include "engine/event.h"
#include "engine/platform/http.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

/// A page's word to the game: the page went to an address of the scheme that is kept for this.
struct WebMessage {
    std::string path;
    TextPairs arguments;
};

/// A browser page over the game's picture, gone with this object.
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
    /// Asked when the player wants to leave the page, say with the back key; true lets it close.
    std::function<bool()> mayClose;
};

class WebViews {
public:
    virtual ~WebViews() = default;
    virtual std::unique_ptr<WebView> Make() = 0;
};

} // namespace engine
