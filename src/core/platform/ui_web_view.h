#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/platform/web_view.h"

#include <memory>
#include <optional>

namespace yondel {

/// The margins around a web page, in pixels.
struct WebViewEdgeInsets {
    int top = 0, left = 0, bottom = 0, right = 0;

    /// Converts margins that were made for a standard screen to this screen.
    WebViewEdgeInsets CalcFixedInsets(Vec2 rate) const;
    std::string ToString() const;
    friend bool operator==(const WebViewEdgeInsets&, const WebViewEdgeInsets&) = default;
};

/// A web page over the game. It closes with its object.
class WebViewComponent final : public Component {
public:
    WebView& View();

private:
    std::unique_ptr<WebView> view;
};

/// Shows the game's notices, help and event pages.
class UIWebView final : public Component {
public:
    /// The pages that the game links to.
    enum class UrlType {
        TopPage,
        Info,
        CampaignInfo,
        HelpTop,
        EventPage,
        DailyBoss,
        DailyBossSchedule,
        Colosseum,
        ColosseumMap,
        TowerHelp,
        Lottery,
        BPRankingHelp,
        GuildMission,
        YondelParts,
        ColosseumEvent,
        War,
        Community,
        Enigma,
        DuelSchedule,
        EnigmaSchedule,
        Arena,
        Fishing,
        RazuzGuide,
        DuelTournament,
        YondelBattle,
        None = 1000
    };
    static std::string GetUrl(UrlType urlType, std::string_view customAddPath, bool isAddInGameParam);
    static std::string GetUrl(std::string_view addUrl);

    void OpenWebView(const std::string& url);
    void CloseWebView();
    /// None before the first page is opened.
    WebView* WebViewInstance() const;

    /// Opens another page in the system's browser when the shown page asks for it.
    static void OnReceivedMessage(const WebMessage& message);
    static std::optional<std::string> MessageToURLString(const TextPairs& arguments);

    static constexpr float fadeSeconds = 0.4f;

private:
    Ref<WebViewComponent> webViewComponent;
};

} // namespace yondel
