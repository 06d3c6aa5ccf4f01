/*
 * Drives the network manager over real loopback sockets while the game's clock is set by hand.
 * BareServer produces broken byte streams and abrupt endings; TestServer answers with proper
 * messages. The fixture records error texts, disconnect reasons and message numbers, and the tests
 * compare these lists after running frames. Socket callbacks are posted and run in Frame, so a
 * test decides whether they come before, after or without an Update.
 */
#include "net/network_manager.h"

#include "engine/device_clock.h"
#include "engine/main_queue.h"
#include "net/test_server.h"
#include "net/vectors.h"
#include "protocol/frame.h"
#include "protocol/session.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <stdexcept>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace yondel {
namespace {

using Strings = std::vector<std::string>;

/// A server on a plain socket, with which a test controls every byte and how the connection ends.
class BareServer {
public:
    // Binds to the loopback address with port 0, for which the system picks a free port. Parallel
    // test runs therefore don't collide.
    explicit BareServer(int family = AF_INET)
    {
        listener = socket(family, SOCK_STREAM, 0);
        sockaddr_storage address{};
        address.ss_family = static_cast<sa_family_t>(family);
        socklen_t size = sizeof address;
        if (family == AF_INET)
            reinterpret_cast<sockaddr_in&>(address).sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        else
            reinterpret_cast<sockaddr_in6&>(address).sin6_addr = in6addr_loopback;
        EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
        EXPECT_EQ(listen(listener, 1), 0);
        const timeval limit{std::chrono::seconds(testPatience).count(), 0}; // also limits accept
        setsockopt(listener, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit);
        // Reads back the chosen port. It lies at the same offset in IPv4 and IPv6 addresses, so
        // the cast in the next line serves both.
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(reinterpret_cast<sockaddr_in&>(address).sin_port);
    }
    ~BareServer()
    {
        HangUp();
        close(listener);
    }
    // Blocks until a client connects or the time limit passes, in which case client becomes -1.
    void Accept() { client = accept(listener, nullptr, nullptr); }
    void Send(std::span<const std::uint8_t> bytes) const
    {
        // Without MSG_NOSIGNAL, writing to a connection closed by the other side would end the
        // whole test process with a signal instead of failing this expectation.
        EXPECT_EQ(send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL), static_cast<ssize_t>(bytes.size()));
    }
    /// The next message of this type; other messages before it are skipped.
    template <class M> M Receive() const
    {
        for (;;) {
            // The header is read first because it holds the payload's size. MSG_WAITALL keeps a
            // message that arrives in several pieces from being cut short.
            std::vector<std::uint8_t> frame(frameHeaderSize);
            recv(client, frame.data(), frameHeaderSize, MSG_WAITALL);
            const std::size_t size = PayloadSize(std::span(frame).first<frameHeaderSize>(), Side::Client);
            frame.resize(frameHeaderSize + size);
            recv(client, frame.data() + frameHeaderSize, size, MSG_WAITALL);
            if (CommandId(frame) == M::commandId) return Decode<M>(frame);
        }
    }
    void HangUp()
    {
        // Resetting the member lets the destructor call HangUp again without closing a descriptor
        // that has been reused since.
        if (client >= 0) close(std::exchange(client, -1));
    }
    void Reset()
    {
        // Lingering for zero seconds makes close drop the connection with a reset instead of an
        // orderly end.
        const linger atOnce{1, 0};
        setsockopt(client, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
        HangUp();
    }
    /// Replaces the client's socket by another file, so that its next write fails.
    void BreakClient() const
    {
        // Finds the client's end by its peer, which is this server's port. The accepted socket has
        // the client's own port as its peer, so it is skipped. Descriptors 0 to 2 are the standard
        // streams.
        for (int file = 3; file < 256; ++file) {
            sockaddr_in peer{};
            socklen_t size = sizeof peer;
            if (getpeername(file, reinterpret_cast<sockaddr*>(&peer), &size) != 0 || ntohs(peer.sin_port) != port)
                continue;
            const int nothing = open("/dev/null", O_RDWR);
            // Puts the other file under the same number, so the client goes on using its
            // descriptor but no longer reaches a socket.
            dup2(nothing, file);
            close(nothing);
        }
    }
    int port = 0;
    int client = -1;

private:
    int listener = -1;
};

/// Stands in for the game around the network manager.
class NetworkManagerTest : public testing::Test, protected Tracked {
protected:
    // The instance is set before InitializeManager. The subscriptions belong to the fixture and
    // end with it.
    NetworkManagerTest()
    {
        NetworkManager::SetInstance(network);
        network.InitializeManager();
        network.OnDisconnectedActionServer.Add(
            *this, [this](std::string_view reason) { reasons.emplace_back(reason); });
        Receiver().On<download_jsoncommand>(
            *this, [this](const auto& message) { received.push_back(message.requestid); });
    }
    ~NetworkManagerTest() { network.FinalizeManager(); }
    void Frame()
    {
        // Posted socket callbacks run first, so a failure they report is handled by the Update
        // that follows.
        RunPosted();
        network.Update();
    }
    void FrameUntil(const std::function<bool()>& condition)
    {
        // Measures real time, since the game's clock stands still unless a test moves it. The
        // limit turns a hang into a failed expectation.
        const auto limit = std::chrono::steady_clock::now() + testPatience;
        while (!condition() && std::chrono::steady_clock::now() < limit) {
            WaitForPosted(std::chrono::milliseconds(10));
            Frame();
        }
        EXPECT_TRUE(condition());
    }
    /// The player confirms all error texts.
    void PressOk()
    {
        // Takes the list first, so errors shown by these continuations wait for another press.
        for (const auto& ok : std::exchange(waitingOk, {})) SafeInvoke(ok);
    }

    // Declared before the network manager, like the lists below, because its callbacks refer to
    // them and members are destroyed in reverse order.
    ManualClock clock;
    Strings shown, reasons;
    std::vector<std::uint32_t> received;
    std::vector<std::function<void()>> waitingOk;
    NetworkSurroundings::Address gameServer;
    bool isOffline = false;
    // Each key serves as its own text, so tests can compare keys. whileConnected stays empty.
    NetworkManager network{{
        .text = [](const std::string& key) { return key; },
        .showError =
            [this](const std::string& text, std::function<void()> onOk) {
                shown.push_back(text);
                waitingOk.push_back(std::move(onOk));
            },
        .gameServer = [this] { return gameServer; },
        .isOffline = [this] { return isOffline; },
    }};
};

std::vector<std::uint8_t> Bytes(std::initializer_list<int> values) { return {values.begin(), values.end()}; }
std::vector<std::uint8_t> Message(std::uint32_t number) { return Encode(download_jsoncommand{.requestid = number}); }

// Every case sends message 1, then something broken. Either the connection ends with the expected
// texts and reasons, or the bad message is skipped and message 2 still arrives.
TEST_F(NetworkManagerTest, ShowsOneErrorForEachFailureAndSkipsDamagedMessages)
{
    auto unknown = Message(2);
    // Changes one bit behind the header, so the frame's length stays right.
    unknown[10] ^= 1;
    auto damaged = Message(3);
    damaged.back() = 0xc1;
    const auto whole = Message(2);
    // Cuts message 2 in the middle, behind its header. Sending the rest later must complete it.
    const std::span start = std::span(whole).first(12), rest = std::span(whole).subspan(12);
    // The server neither reads nor writes for a minute, while the client sends more than the sockets can buffer.
    const auto said = [](std::uint32_t second) { return std::string(256 << 10, static_cast<char>('A' + second)); };
    const auto stall = [&] {
        // Without a pending ping the unanswered time wouldn't grow. Sixty steps of 1000 ms then
        // give 60 seconds.
        network.serverTime.RequestSendPing();
        for (std::uint32_t i = 0; i < 60; ++i) {
            // Sixty messages of 256 KiB make 15 MiB, which have to be kept by the client while the
            // server doesn't read.
            Sender().Send(upload_jsoncommand{i, said(i)});
            clock.Pass({1000});
            Frame();
        }
        EXPECT_EQ(network.serverTime.NoResponseTime(), 60);
    };
    const struct {
        const char* what;
        std::vector<std::uint8_t> sent;
        std::function<void(BareServer&)> then;
        // These defaults fit a connection that fails on reading. Empty lists mark the cases that
        // the connection survives.
        Strings shown = {"DIC_ERROR_SV_READ"}, reasons = {"Read", "Default"};
    } cases[] = {
        {"closes", {}, [](auto& server) { server.HangUp(); }},
        {"closes within a frame", Bytes({0, 0, 0, 40, 0, 0, 0, 0, 0x91}), [](auto& server) { server.HangUp(); }},
        {"resets", {}, [](auto& server) { server.Reset(); }},
        {"sends something else", Bytes({'H', 'T', 'T', 'P', '/', '1', '.', '1', ' ', '4', '0', '0'})},
        {"sends a huge length", Bytes({4, 0, 0, 1, 0, 0, 0, 0})},
        {"sends a negative length", Bytes({0xff, 0xff, 0xff, 0xf0, 0, 0, 0, 0})},
        {"sends something else and closes", Bytes({'H', 'T', 'T', 'P', '/', '1', '.', '1'}),
            [](auto& server) {
                server.HangUp();
                // Lets the hang-up arrive before the next frame, so that the bad data and the end
                // are handled together and must still give one error.
                WaitForPosted(testPatience);
            }},
        {"stalls and resets", {start.begin(), start.end()},
            [&](auto& server) {
                stall();
                server.Reset();
            }},
        {"stalls within a frame and goes on", {start.begin(), start.end()},
            [&](BareServer& server) {
                stall();
                // Everything sent during the stall must arrive unchanged and in order.
                for (std::uint32_t i = 0; i < 60; ++i)
                    EXPECT_TRUE(server.Receive<upload_jsoncommand>().jsoncommand == said(i)) << i;
                server.Send(rest);
                FrameUntil([&] { return received.size() == 2; });
                EXPECT_EQ(received.back(), 2u);
                // The loop below sends message 2 again and expects exactly 1 and 2, so this one is
                // taken out.
                received.pop_back();
            },
            {}, {}},
        {"can't be written to", {},
            [this](auto& server) {
                // The connection has to work before its socket is replaced. The ping sent further
                // below then meets the failing write.
                FrameUntil([&] { return !received.empty(); });
                server.BreakClient();
            },
            {"DIC_ERROR_SV_SEND"}, {"Default"}},
        {"sends an unknown message", unknown, {}, {}, {}},
        {"sends a damaged message", damaged, {}, {}, {}},
        {"sends a frame too short for an id", Bytes({0, 0, 0, 1, 0, 0, 0, 0, 0x90}), {}, {}, {}},
        {"sends an empty frame", Bytes({0, 0, 0, 0, 0, 0, 0, 0}), {}, {}, {}},
    };
    for (const auto& failure : cases) {
        SCOPED_TRACE(failure.what);
        received.clear();
        shown.clear();
        reasons.clear();
        BareServer server;
        EXPECT_TRUE(network.ConnectServer("127.0.0.1", server.port));
        server.Accept();
        FrameUntil([&] { return network.IsConnect(); });
        // Arrives before the failure and must be delivered in all cases.
        server.Send(Message(1));
        server.Send(failure.sent);
        if (failure.then) failure.then(server);
        if (failure.shown.empty()) {
            server.Send(Message(2));
            FrameUntil([&] { return received.size() == 2; });
            // One more frame gives a late loss the chance to show up before the lists are checked.
            Frame();
            EXPECT_EQ(received, (std::vector<std::uint32_t>{1, 2}));
            EXPECT_TRUE(network.IsConnect());
            EXPECT_EQ(shown, Strings());
            EXPECT_EQ(reasons, Strings());
            network.DisconnectServer();
            Frame();
            // A disconnect by the client itself raises the event without an error text.
            EXPECT_EQ(reasons, Strings{"Default"});
            continue;
        }
        FrameUntil([&] { return !received.empty(); });
        // Gives the client something to write, which the case with the replaced socket needs in
        // order to fail.
        Sender().Send(C2A_ping{});
        FrameUntil([&] { return !shown.empty(); });
        // The text is on screen, but the reason is held back until the player confirms it.
        EXPECT_EQ(reasons, Strings());
        PressOk();
        // Confirming raised the first reason. Disposing the connection has recorded a further
        // loss, which this frame reports as "Default".
        Frame();
        Frame();
        EXPECT_EQ(received, std::vector<std::uint32_t>{1});
        EXPECT_EQ(shown, failure.shown);
        EXPECT_EQ(reasons, failure.reasons);
        EXPECT_FALSE(network.IsConnect());
        EXPECT_FALSE(NetworkManager::ExistSender());
    }
}

// Data may be queued before the posted connect callback has run. A handler that wants to answer
// must find the connection usable even then.
TEST_F(NetworkManagerTest, IsConnectedBeforeTheFirstMessageIsHandled)
{
    Receiver().On<download_jsoncommand>(*this, [&](const auto&) { EXPECT_TRUE(network.IsConnect()); });
    BareServer server;
    network.ConnectServer("127.0.0.1", server.port);
    server.Accept();
    server.Send(Message(1));
    // No posted callbacks run in this loop, as if everything happened within one frame.
    for (int i = 0; i < 20'000 && received.empty(); ++i) {
        std::this_thread::yield();
        network.Update();
    }
    // If the loop ended without the message, ordinary frames still get their chance to deliver it.
    FrameUntil([&] { return !received.empty(); });
}

TEST_F(NetworkManagerTest, HandlesRemainingMessagesOfAnEarlierConnection)
{
    BareServer first, second;
    network.ConnectServer("127.0.0.1", first.port);
    first.Accept();
    FrameUntil([&] { return network.IsConnect(); });
    first.Send(Message(1));
    // Announces 40 bytes but delivers one. This remainder must not be joined to the data of the
    // second connection.
    first.Send(Bytes({0, 0, 0, 40, 0, 0, 0, 0, 0x91}));
    first.HangUp();
    WaitForPosted(testPatience); // the end of the connection is posted after all its data
    // No frame runs between here and the new connection, so message 1 still lies in the first
    // queue. Update polls that queue before the newer one.
    network.DisconnectServer();
    network.ConnectServer("127.0.0.1", second.port);
    second.Accept();
    second.Send(Message(2));
    FrameUntil([&] { return received.size() == 2; });
    EXPECT_EQ(received, (std::vector<std::uint32_t>{1, 2}));
    // The first connection ended in the middle of a frame, but it had been given up already, so
    // the player isn't told.
    EXPECT_EQ(shown, Strings());
}

TEST_F(NetworkManagerTest, ConnectsOverIpv6AndIpv4AndReportsUnreachableServers)
{
    BareServer ipv6(AF_INET6), ipv4;
    EXPECT_TRUE(network.ConnectServer("::1", ipv6.port));
    // No Accept is needed, since the system completes the handshake for a listening socket.
    FrameUntil([&] { return network.IsConnect(); });
    EXPECT_FALSE(network.ConnectServer("::1", ipv6.port));
    network.DisconnectServer();
    // Handles the recorded loss before the next connection is opened.
    Frame();
    // On most machines "localhost" also has an IPv6 address, on which this server doesn't listen.
    EXPECT_TRUE(network.ConnectServer("localhost", ipv4.port));
    FrameUntil([&] { return network.IsConnect(); });
    network.DisconnectServer();
    Frame();
    // Removes the "Default" entries left by the two disconnects above.
    reasons.clear();

    // The first host can't be resolved, and on port 1 normally nothing listens. Both must be
    // reported the same way.
    for (const auto& [host, port] : {std::pair("no such host", 80), std::pair("127.0.0.1", 1)}) {
        SCOPED_TRACE(host);
        EXPECT_TRUE(network.ConnectServer(host, port));
        FrameUntil([&] { return !shown.empty(); });
        PressOk();
        Frame();
        EXPECT_EQ(std::exchange(shown, {}), Strings{"DIC_ERROR_SV_CONNECTION"});
        EXPECT_EQ(std::exchange(reasons, {}), (Strings{"Connection", "Default"}));
    }
    // There is no connection at this point, so the refusal comes from offline mode alone.
    isOffline = true;
    EXPECT_FALSE(network.ConnectServer("127.0.0.1", ipv4.port));
}

TEST_F(NetworkManagerTest, ConnectingTimesOutAfterHalfAMinute)
{
    BareServer server;
    network.ConnectServer("127.0.0.1", server.port);
    // Without RunPosted the socket's callbacks don't run, as if the server never answered.
    network.Update();
    // At exactly 30'000 ms the attempt is still allowed to go on; one more millisecond ends it.
    clock.Pass({30'000});
    network.Update();
    EXPECT_EQ(shown, Strings());
    clock.Pass({1});
    network.Update();
    EXPECT_EQ(shown, Strings{"DIC_ERROR_SV_CONNECTION"});
    // The text was shown in the frame of the timeout, before its loss was handled. This Update
    // therefore finds no waiting text and raises "Connection" without a confirmation; the next one
    // reports "Default".
    network.Update();
    network.Update();
    EXPECT_EQ(reasons, (Strings{"Connection", "Default"}));
    // Runs the socket's callbacks at last. They must not add a second error.
    Frame();
    EXPECT_FALSE(network.IsConnect());
    EXPECT_EQ(shown.size(), 1u);

    // The attempt fails while the device sleeps. When it wakes up, the time limit has passed as well; only one error is
    // shown.
    shown.clear();
    network.ConnectServer("127.0.0.1", 1);
    // Waits until the failure has been posted, but doesn't run it yet. Frame then runs it before
    // Update checks the time limit.
    WaitForPosted(testPatience);
    clock.Pass({30'001});
    Frame();
    EXPECT_EQ(shown, Strings{"DIC_ERROR_SV_CONNECTION"});
}

TEST_F(NetworkManagerTest, SwitchesToAnotherServerWithoutAnError)
{
    TestServer first, second;
    first.Connect();
    first.On<request_disconnect>([&](const auto&) { first.HangUp(); });
    // Set before the request, because the server hangs up as soon as it reads it.
    network.IsChangingConnection = true;
    Sender().Send(request_disconnect{});
    first.Exchange();
    // The read side and the end of the connection may both report the hang-up, but a single reason
    // reaches the game.
    EXPECT_EQ(reasons, Strings{"Change"});
    network.IsChangingConnection = false;
    second.Connect();
    // The end of the first connection is reported while the second one is being made, and doesn't affect it.
    network.DisconnectServer();
    second.Connect();
    second.Exchange();
    EXPECT_EQ(reasons, (Strings{"Change", "Default"}));
    EXPECT_TRUE(network.IsConnect());
    // The first server still listens, so the client can return to it.
    gameServer = {"127.0.0.1", first.Port()};
    network.ReconnectServer();
    // ReconnectServer only ends the old connection; a later frame opens the new one.
    EXPECT_FALSE(network.IsConnect());
    FrameUntil([&] { return network.IsConnect(); });

    network.OnError("a");
    // Both errors fall into one frame and appear as one text of two lines, although only the
    // second ends the connection.
    network.OnLoadError("b");
    Frame();
    EXPECT_EQ(shown, Strings{"DIC_ERROR_SV_DOWNLOAD\nDIC_ERROR_SV_DOWNLOAD"});
}

TEST_F(NetworkManagerTest, DeliversAMinuteOfMessagesInOrder)
{
    TestServer server;
    server.Connect();
    // Numbers are counted separately at sending, at the server and on return, so a failure shows
    // which direction lost or swapped a message.
    std::uint32_t nextSent = 0, nextAnswered = 0, answers = 0;
    server.On<upload_jsoncommand>([&](const auto& message) {
        EXPECT_EQ(message.requestid, nextAnswered++);
        server.Send(download_jsoncommand{message.requestid, message.jsoncommand});
    });
    Receiver().On<download_jsoncommand>(*this, [&](const auto& message) {
        EXPECT_EQ(message.requestid, answers++);
        // The length follows from the number, for example 7919 % 3000 = 1919 for message 1. A body
        // attached to the wrong message is thus noticed.
        EXPECT_EQ(message.jsoncommand.size(), message.requestid * 7919u % 3000);
    });
    // 3600 frames of 16 ms are 57.6 seconds. They send 0 to 4 messages in turn, 2 on average,
    // which makes 7200.
    for (int frame = 0; frame < 60 * 60; ++frame) {
        clock.Pass({16});
        for (int i = 0; i < frame % 5; ++i, ++nextSent)
            Sender().Send(upload_jsoncommand{nextSent, std::string(nextSent * 7919u % 3000, 'x')});
        // Most frames don't wait for the other side, so that reads and writes overlap.
        Frame();
        server.Update();
        // Lets both sides catch up every 600 frames, so the backlog stays limited.
        if (frame % 600 == 0) server.Exchange();
    }
    server.Exchange();
    EXPECT_EQ(answers, nextSent);
    EXPECT_GT(answers, 7000u);
    EXPECT_EQ(reasons, Strings());
}

TEST_F(NetworkManagerTest, LosesNoMessagesOfAFloodWhileTheGameIsBusy)
{
    constexpr std::uint32_t count = 40;
    TestServer server;
    server.Connect();
    // 40 messages of 1 MiB each are far more than sockets usually buffer, so receiving has to go
    // on without the game.
    for (std::uint32_t i = 0; i < count; ++i) server.Send(download_jsoncommand{i, std::string(1 << 20, 'x')});
    server.Update();
    // the game handles no messages meanwhile
    for (int quiet = 0; quiet < 10; ++quiet) WaitForPosted(std::chrono::milliseconds(50));
    // Not a single frame has run so far; the whole flood is delivered from here on.
    FrameUntil([&] { return received.size() == count; });
    EXPECT_EQ(received.back(), count - 1);
}

TEST_F(NetworkManagerTest, SynchronizesWithTheServersTime)
{
    constexpr std::uint64_t serverStart = 1'700'000'000'000;
    TestServer server;
    std::vector<std::uint64_t> pings;
    bool answers = true;
    // Each pong returns the ping's value and the same fixed server time, which makes the expected
    // times below easy to derive.
    server.On<C2A_ping>([&](const C2A_ping& ping) {
        pings.push_back(ping.value);
        if (answers) server.Send(A2C_pong{ping.value, serverStart});
    });
    std::string told;
    const auto tell = [&](char what) { return [&told, what] { told += what; }; };
    network.OnApplicationPauseRelease.Add(*this, tell('r'));
    // Resumes twice without a connection. Nothing is told yet, and after connecting the two calls
    // lead to a single 'r'.
    network.OnApplicationPause(false);
    network.OnApplicationPause(false);
    EXPECT_EQ(told, "");

    server.Connect();
    EXPECT_FALSE(network.serverTime.HasInitialized());
    network.serverTime.RequestSendPing(tell('a'));
    // A callback that throws must not keep the next one from running, so 'b' is still expected.
    network.serverTime.RequestSendPing([] { throw std::runtime_error("no window left"); });
    network.serverTime.RequestSendPing(tell('b'));
    clock.Pass({1500});
    server.Exchange();
    EXPECT_EQ(told, "rab");
    // 1500 ms passed between the request and the answer.
    EXPECT_EQ(network.serverTime.PingPongTime(), 1.5f);
    clock.now = {}; // the player changes the device's date
    clock.Pass({8000});
    // Server time advances with the time that has passed since the answer, not with the device's
    // date. The round trip of 1.5 seconds isn't added.
    EXPECT_EQ(GameTime::Now().time, serverStart + 8000);
    EXPECT_EQ(network.serverTime.NoResponseTime(), 0);

    answers = false;
    pings.clear();
    // Eight seconds after the last answer no new ping is due yet; at nine seconds one is sent.
    server.Exchange();
    EXPECT_TRUE(pings.empty());
    clock.Pass({1000});
    server.Exchange();
    // A ping carries the client's current idea of the server's time.
    EXPECT_EQ(pings, std::vector{serverStart + 9000});
    clock.Pass({5000});
    // While a ping is unanswered, the time counts from the last answer: 9 + 5 seconds.
    EXPECT_EQ(network.serverTime.NoResponseTime(), 14);
}

TEST(Vectors, ConversionsForMessagesKeepTheOrderOfTheAxes)
{
    const Quat turn = s4cQuaternion({.x = 1, .y = 2, .z = 3, .w = 4});
    EXPECT_EQ(turn.w, 4);
    EXPECT_EQ(c4sVector(turn).x, 1);
    // Directions are wrapped into the range from 0 to 359, so -90 becomes 270, while 359 stays as
    // it is.
    EXPECT_EQ(c3sVectorDirection({1, 2, 3}, -90).direction, 270u);
    EXPECT_EQ(c3sVectorDirection({1, 2, 3}, 359).direction, 359u);
}

} // namespace
} // namespace yondel
