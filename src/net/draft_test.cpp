/*
 * Checks which value a Draft shows when edits, requests, replies and server updates cross, first
 * over one connection and then across reconnects to a test server.
 */
#include "net/draft.h"

#include "net/test_server.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(Draft, KeepsThePlayersValueUntilTheServerHasAnsweredAllRequests)
{
    Draft<int> draft;
    draft.Take(1);
    draft.Set(2);
    draft.Take(1); // sent before the player's change
    EXPECT_EQ(*draft, 2);
    draft.Send(2);
    draft.Send(3);
    draft.Answer(true);
    // Only changes the value beneath the player's 3.
    draft.Take(2);
    EXPECT_EQ(*draft, 3) << "the second request is still unanswered";
    draft.Answer(true);
    EXPECT_EQ(*draft, 3);
    draft.Take(4);
    EXPECT_EQ(*draft, 4) << "the player has nothing unanswered";

    draft.Send(5);
    draft.Set(6);
    draft.Answer(true);
    EXPECT_EQ(*draft, 6) << "the player has changed the value again since the request";
    draft.Send(6);
    // The refusal drops 6, so the 5 accepted before shows again.
    draft.Answer(false);
    EXPECT_EQ(*draft, 5);
    draft.Answer(false);
    EXPECT_EQ(*draft, 5) << "an answer without a request";
}

TEST(Draft, AfterALostConnectionTheServersValueReplacesTheOneThatWasSent)
{
    TestServer server;
    server.Connect();
    Draft<int> draft;
    const auto reconnect = [&] {
        server.HangUp();
        server.Exchange();
        server.Connect();
    };
    draft.Take(1);
    draft.Send(2);
    reconnect();
    EXPECT_EQ(*draft, 2) << "no server has contradicted the player's value";
    draft.Take(1);
    EXPECT_EQ(*draft, 1) << "the request was lost";

    draft.Send(3);
    draft.Set(4);
    reconnect();
    // 3 equals the last value sent but not the player's 4, so 4 stays.
    draft.Take(3);
    EXPECT_EQ(*draft, 4) << "the player's latest change was never sent";
    draft.Send(4);
    // The update has already cleared the request for 3, so this refusal concerns 4 and uncovers
    // the server's 3.
    draft.Answer(false);
    EXPECT_EQ(*draft, 3) << "the reply belongs to the only request over this connection";
}

} // namespace
} // namespace yondel
