/*
 * Builds the addresses of the game's web pages and shows them in a web view over the game. An
 * address is the shipping path from the settings followed by a page name, and optionally an extra
 * path and the in-game parameters. OpenWebView fetches the view from the object's
 * WebViewComponent, which makes it on first use, then subscribes to its messages, sets the
 * margins, loads and shows. CloseWebView only unsubscribes and hides, so the same view serves the
 * next page. An "openurl" message from the page is turned into an address and handed to the
 * device.
 */
#include "core/platform/ui_web_view.h"

#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/scene_object.h"
#include "engine/text.h"

namespace yondel {
namespace {

// The order must follow UrlType: ColosseumMap is 8 and so finds the second "help/duel-colosseum".
// A value inserted in the enum needs its entry at the same position here.
constexpr const char* pages[] = {
    // the names of the pages, indexed by UrlType
    "top",
    "ingame-information",
    "ingame-information",
    "help",
    "cbt-event",
    "help/hero-trial",
    "cbt-dailyboss",
    "help/duel-colosseum",
    "help/duel-colosseum",
    "help/griffon-tower",
    "lottery",
    "help/bpranking",
    "guild-event",
    "yondelparts",
    "duel-colosseum-event",
    "help/war",
    "community",
    "help/enigma",
    "duel_schedule",
    "enigma-schedule",
    "help/arena",
    "help/fishing",
    "polka-guide",
};

std::string Page(UIWebView::UrlType type)
{
    // DuelTournament and YondelBattle are 23 and 24, just past the last index of 22, so they must
    // be handled before the lookup.
    if (type == UIWebView::UrlType::DuelTournament)
        return GameSettingsHelper::Read("DUEL_TOURNAMENT_URL", 0, "event/duel-tournament2020");
    if (type == UIWebView::UrlType::YondelBattle)
        return GameSettingsHelper::Read("QVX_HELP_URL", 0, "help/didodozi-rezuvorer");
    const auto place = static_cast<std::size_t>(type);
    // None is 1000 and yields an empty name, which leaves only the base path and whatever the
    // caller adds.
    return place < std::size(pages) ? pages[place] : "";
}

/// The setting is a format string, so its braces are doubled.
std::string InGamePath() { return Format(GameSettingsHelper::WebviewInGameAddPath.Value()); }

constexpr Vec2 standardScreenSize{1920, 1080};
constexpr WebViewEdgeInsets viewInsets{50, 10, 10, 10};

} // namespace

// Top and bottom scale with the height, left and right with the width. Fractions are cut off: 25
// at a rate of 0.5 becomes 12.
WebViewEdgeInsets WebViewEdgeInsets::CalcFixedInsets(Vec2 rate) const
{
    const auto scaled = [](int pixels, float by) { return static_cast<int>(static_cast<float>(pixels) * by); };
    return {scaled(top, rate.y), scaled(left, rate.x), scaled(bottom, rate.y), scaled(right, rate.x)};
}

std::string WebViewEdgeInsets::ToString() const
{
    return Format("(top:{0},left:{1},bottom:{2},right:{3})", top, left, bottom, right);
}

WebView& WebViewComponent::View()
{
    if (!view) view = Platform::Current().webViews->Make();
    return *view;
}

// No separators are inserted, so the settings and customAddPath must bring their own slashes. The
// fragment comes last because everything after a # belongs to it, parameters included.
std::string UIWebView::GetUrl(UrlType urlType, std::string_view customAddPath, bool isAddInGameParam)
{
    return GameSettingsHelper::WebviewPathShipping.Value() + Page(urlType) + std::string(customAddPath) +
           (isAddInGameParam ? InGamePath() : "") + (urlType == UrlType::ColosseumMap ? "#help6" : "");
}

std::string UIWebView::GetUrl(std::string_view addUrl)
{
    return GameSettingsHelper::WebviewPathShipping.Value() + std::string(addUrl) + InGamePath();
}

void UIWebView::OpenWebView(const std::string& url)
{
    webViewComponent = &object.Need<WebViewComponent>();
    WebView& view = webViewComponent->View();
    // Removing first keeps a single subscription when several pages are opened in a row; otherwise
    // one message could open the browser more than once.
    view.onMessage.RemoveAll(*this);
    view.onMessage.Add(*this, &OnReceivedMessage);
    const bool pcFullscreen =
        Platform::Current().device->System() == SystemKind::Windows && Config::GetGameConfig().IsPcFullScreen;
    // The margins are worked out at each opening, so a later change of the screen size shows only
    // with the next page.
    const WebViewEdgeInsets margins =
        viewInsets.CalcFixedInsets(DeviceDisplay::ScreenRate(standardScreenSize, pcFullscreen));
    view.SetMargins(margins.top, margins.left, margins.bottom, margins.right);
    view.Load(url);
    view.Show(fadeSeconds);
}

void UIWebView::CloseWebView()
{
    WebView* view = WebViewInstance();
    if (!view) return;
    view->onMessage.RemoveAll(*this);
    view->Hide(fadeSeconds);
}

WebView* UIWebView::WebViewInstance() const { return webViewComponent ? &webViewComponent->View() : nullptr; }

void UIWebView::OnReceivedMessage(const WebMessage& message)
{
    if (message.path != "openurl") return;
    if (const auto address = MessageToURLString(message.arguments)) Platform::Current().device->OpenUrl(*address);
}

// Both parts are required; if either is absent or empty there is no address. A repeated name takes
// its last value.
std::optional<std::string> UIWebView::MessageToURLString(const TextPairs& arguments)
{
    std::string scheme;
    std::string hostpath;
    for (const auto& [name, value] : arguments) {
        if (name == "scheme") scheme = value;
        if (name == "hostpath") hostpath = value;
    }
    return scheme.empty() || hostpath.empty() ? std::nullopt : std::optional(scheme + "://" + hostpath);
}

} // namespace yondel
