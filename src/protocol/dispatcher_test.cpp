/*
 * Runs the dispatcher on encoded frames, partly through senders whose connections append to byte
 * buffers in place of a network. Listener records the pongs it hears and can run a closure in the
 * middle of a call, which lets tests throw or end subscriptions during a dispatch. LogLines
 * collects what is logged while it exists. The cases cover routing, failures, colliding ids and
 * the lifetime of subscriptions.
 */
#include "protocol/dispatcher.h"

#include "engine/log.h"
#include "protocol/frame.h"
#include "protocol/sender.h"
#include "protocol/session.h"

#include <gtest/gtest.h>

#include <optional>
#include <stdexcept>

namespace protocol {
namespace {
using Bytes = std::vector<std::uint8_t>;

struct Listener : engine::Tracked {
    std::vector<std::uint64_t> pongs;
    std::function<void()> during = [] {};
    void OnPong(const A2C_pong& message)
    {
        pongs.push_back(message.value);
        during();
    }
};

// The listener holds a pointer to this object, so it must not be copied or moved. The lines are
// declared before the id so that they exist when the listener is added.
struct LogLines {
    std::vector<std::string> lines;
    int id = engine::AddLogListener([this](engine::LogKind, std::string_view text) { lines.emplace_back(text); });
    ~LogLines() { engine::RemoveLogListener(id); }
};

Bytes Pong(std::uint64_t value) { return Encode(A2C_pong{.value = value}); }

/// Splits a stream into frames, as a connection does, and dispatches them.
void Receive(DispatcherBase& dispatcher, Bytes& stream, Side sentBy)
{
    std::span<const std::uint8_t> rest = stream;
    while (!rest.empty()) {
        // The header counts only the bytes after itself, so its own size is added to reach the
        // next frame.
        const auto size =
            frameHeaderSize + static_cast<std::size_t>(PayloadSize(rest.first<frameHeaderSize>(), sentBy));
        EXPECT_TRUE(dispatcher.Dispatch(rest.first(size)));
        rest = rest.subspan(size);
    }
    stream.clear();
}

TEST(Dispatcher, ClientAndServerExchangeMessages)
{
    Bytes toServer, toClient;
    SenderClient client;
    SenderServer server;
    DispatcherClient clientReceiver;
    DispatcherServer serverReceiver;
    Listener listener;
    clientReceiver.On<A2C_pong, &Listener::OnPong>(listener);
    serverReceiver.On<C2A_ping>(
        listener, [&](const C2A_ping& ping) { server.Send(A2C_pong{.value = ping.value + 1}); });

    client.Send(C2A_ping{.value = 1}); // dropped, since there is no connection
    client.SetConnection([&](auto frame) { toServer.insert(toServer.end(), frame.begin(), frame.end()); });
    server.SetConnection([&](auto frame) { toClient.insert(toClient.end(), frame.begin(), frame.end()); });
    for (const std::uint64_t value : {10, 300}) client.Send(C2A_ping{.value = value});
    // Dispatching the pings makes the server's closure send the pongs, so this must come before
    // the client receives.
    Receive(serverReceiver, toServer, Side::Client);
    Receive(clientReceiver, toClient, Side::Server);
    EXPECT_EQ(listener.pongs, (std::vector<std::uint64_t>{11, 301}));
}

TEST(Dispatcher, LogsFailuresWithoutTheValuesOfTheMessage)
{
    DispatcherClient dispatcher;
    Listener first, second;
    dispatcher.On<L2C_response_login>(first, [](const L2C_response_login&) { FAIL(); });
    dispatcher.On<A2C_pong, &Listener::OnPong>(first);
    dispatcher.On<A2C_pong, &Listener::OnPong>(second);

    Bytes cut = Encode(L2C_response_login{.usertoken = "secret"});
    cut.pop_back();
    Bytes unknown = Pong(1);
    // Byte 17 is the last of the id, which fills bytes 10 to 17. One changed bit gives an id that
    // no message has.
    unknown[17] ^= 1;
    first.during = [] { throw std::runtime_error("secret"); };
    LogLines log;
    EXPECT_FALSE(dispatcher.Dispatch(cut));
    EXPECT_FALSE(dispatcher.Dispatch(unknown));
    EXPECT_FALSE(dispatcher.Dispatch(Encode(C2A_ping{}))) << "only clients send this message";
    // An empty frame fails before its id is read, so it is logged with the id 0.
    EXPECT_FALSE(dispatcher.Dispatch({}));
    EXPECT_FALSE(dispatcher.Dispatch(Pong(1)));
    EXPECT_TRUE(second.pongs.empty()) << "no subscriber is called after one that failed";
    EXPECT_EQ(log.lines.size(), 5u);
    EXPECT_NE(log.lines.at(0).find("L2C_response_login"), std::string::npos);
    for (const std::string& line : log.lines) EXPECT_EQ(line.find("secret"), std::string::npos) << line;

    first.during = [] {};
    EXPECT_TRUE(dispatcher.Dispatch(Pong(2)));
    EXPECT_EQ(second.pongs, (std::vector<std::uint64_t>{2}));
    EXPECT_TRUE(dispatcher.Dispatch(Encode(response_ready{}))) << "known, but without a subscriber";
}

/// A message with any command id and the fields of a pong.
template <std::uint64_t id> struct PongWithId : A2C_pong {
    static constexpr std::uint64_t commandId = id;
};

// Both ids leave the remainder 2047 in the table of 2048 entries. The first takes that last entry,
// and the second wraps around to entry 0. The third id passes both and ends at a free entry, so it
// must be reported as unknown and not reach a neighbour's subscriber.
TEST(Dispatcher, DistinguishesMessageIdsWithTheSameLowestBits)
{
    using First = PongWithId<0x01'0000'ffff>;
    using Second = PongWithId<0x02'0000'ffff>;
    DispatcherClient dispatcher;
    Listener listener;
    std::string heard;
    dispatcher.On<First>(listener, [&](const First&) { heard += '1'; });
    dispatcher.On<Second>(listener, [&](const Second&) { heard += '2'; });
    dispatcher.Dispatch(Encode(Second{}));
    dispatcher.Dispatch(Encode(First{}));
    EXPECT_FALSE(dispatcher.Dispatch(Encode(PongWithId<0x03'0000'ffff>{})));
    EXPECT_EQ(heard, "21");
}

TEST(Dispatcher, TakesAMessageWhoseIdIsWrittenAsASignedNumber)
{
    DispatcherClient dispatcher;
    Listener listener;
    dispatcher.On<A2C_pong, &Listener::OnPong>(listener);
    Bytes frame = Pong(1);
    // Byte 9 is the marker in front of the id: cf for an unsigned number of 64 bits, d3 for a
    // signed one. The id's own bytes stay the same.
    frame.at(9) = 0xd3;
    EXPECT_TRUE(dispatcher.Dispatch(frame));
    EXPECT_EQ(listener.pongs, (std::vector<std::uint64_t>{1}));
}

TEST(Dispatcher, SubscriptionsEndWithTheirOwner)
{
    DispatcherClient dispatcher;
    Listener first;
    std::optional<Listener> second(std::in_place);
    for (Listener* listener : {&first, &*second, &first}) dispatcher.On<A2C_pong, &Listener::OnPong>(*listener);
    // During the first call the second listener is destroyed, and the first one removes one of its two subscriptions.
    // That one is still called this time.
    first.during = [&] {
        // Lets the closure act only once, although the first listener is called again for the same
        // message.
        if (!second) return;
        second.reset();
        dispatcher.Off<A2C_pong, &Listener::OnPong>(first);
    };
    dispatcher.Dispatch(Pong(1));
    dispatcher.Dispatch(Pong(2));
    // The first message is heard through both subscriptions, the second only through the one that
    // is left.
    EXPECT_EQ(first.pongs, (std::vector<std::uint64_t>{1, 1, 2}));
    dispatcher.Off(first);
    dispatcher.Dispatch(Pong(3));
    EXPECT_EQ(first.pongs.size(), 3u);
}
} // namespace
} // namespace protocol
