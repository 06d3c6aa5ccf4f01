#include "testworld/web_pages.h"

#include "core/platform/ui_web_view.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(WebPages, EveryPageThatTheClientOpensHasItsOwnText)
{
    using enum UIWebView::UrlType;
    const std::string general = WebPage({.path = "/pages/"}).body;
    // the address of the last world, if an earlier test of this process has loaded its master data
    const std::size_t site = UIWebView::GetUrl(None, "", false).size();
    for (int type = 0; type <= static_cast<int>(YondelBattle); ++type) {
        const std::string url = UIWebView::GetUrl(static_cast<UIWebView::UrlType>(type), "3", false);
        const std::string path = "/pages/" + url.substr(site, url.find('#') - site);
        const engine::ServedAnswer page = WebPage({.path = path});
        EXPECT_EQ(page.status, 200) << path;
        EXPECT_EQ(page.body == general, type == static_cast<int>(TopPage) || type == static_cast<int>(HelpTop)) << path;
    }
    EXPECT_EQ(WebPage({.path = "/android/unknown.json"}).status, 404);
}

} // namespace
} // namespace yondel
