/*
 * Sends links through the test device and records in one string which callback hears them. The
 * steps build on each other: callbacks set or removed earlier decide where later links go.
 */
#include "account_kit/link_deep_link.h"

#include "account_kit/link_result.h"
#include "account_kit/testing/kit_test.h"

namespace ZumbrelLink {
namespace {

TEST_F(KitTest, DistinguishesLinksThatRestoreAnAccountFromOtherLinks)
{
    std::string heard;
    const auto takeToken = [&](LinkDeepLink::TokenKind, const std::string& token) { heard += "token " + token; };
    const auto takeUrl = [&](const std::string& url) { heard += "url " + url; };
    Links& links = platform.links;
    links.accepted = {"yondel:"};
    // Arrives before there is a callback, so it has to wait until AcceptLinkToken turns delivery
    // on.
    links.Arrive("yondel://restore/s3cret-launch");
    LinkDeepLink::AcceptLinkToken(takeToken);
    EXPECT_EQ(heard, "token s3cret-launch") << "the link that started the game";
    LinkDeepLink::AcceptUrl(takeUrl);

    const auto arrive = [&](const std::string& url) {
        heard.clear();
        links.Arrive(url);
        return heard;
    };
    // Only the last two pieces count; the host and path before "restore" don't matter, and a query
    // stays part of the token.
    EXPECT_EQ(arrive("yondel://a.example/x/restore/s3cret?by=mail"), "token s3cret?by=mail");
    // No restore links: the first has nothing after "restore/", the second differs in case, and
    // the third is a single piece.
    for (const std::string url : {"yondel://a.example/restore/", "yondel://a.example/Restore/s3cret", "yondel:s3cret"})
        EXPECT_EQ(arrive(url), "url " + url);
    LinkDeepLink::AcceptLinkToken();
    EXPECT_EQ(arrive("yondel://restore/s3cret"), "url yondel://restore/s3cret");

    // Links without a callback are logged, but without a possible token.
    LinkDeepLink::AcceptLinkToken(takeToken);
    LinkDeepLink::AcceptUrl();
    // The token callback keeps delivery on, but neither link has the form that it takes.
    EXPECT_EQ(arrive("yondel://a.example/s3cret"), "");
    EXPECT_EQ(arrive("yondel:s3cret"), "");

    LinkSystem::Initialize(service.Config());
    LinkDeepLink::AcceptUrl(takeUrl);
    EXPECT_EQ(arrive("yondel://restore/s3cret"), "url yondel://restore/s3cret")
        << "the token callback belonged to the previous initialisation";
    EXPECT_THROW(LinkDeepLink::AcceptUrl({}), Error);
}

} // namespace
} // namespace ZumbrelLink
