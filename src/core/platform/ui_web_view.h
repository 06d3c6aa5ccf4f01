#pragma once
#include "core/common.h"

#include "engine/component.h"
#include "engine/platform/web_view.h"

#include <memory>
#include <optional>

namespace yondel {

/// What stays free around a page, in pixels.
struct WebViewEdgeInsets {
    int top = 0, left = 0, bottom = 0, right = 0;

    /// Made for a standard screen, as they are on this one.
    WebViewEdgeInsets CalcFixedInsets(Vec2 rate) const;
    std::string ToString() const;
    friend bool operator==(const WebViewEdgeInsets&, const WebViewEdgeInsets&) = default;
};

/// A page over the game, gone with its object.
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
    /// None before a page was opened.
    WebView* WebViewInstance() const;

    /// A page may ask for another one in the system's browser.
    static void OnReceivedMessage(const WebMessage& message);
    static std::optional<std::string> MessageToURLString(const TextPairs& arguments);

    static constexpr float fadeSeconds = 0.4f;

private:
    Ref<WebViewComponent> webViewComponent;
};

} // namespace yondel
