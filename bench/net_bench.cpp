// Measures messages from a server on the loopback to a typed handler, a number of them for each game frame; against a
// bare loop of recv over the same bytes. "ratio" is the share of that loop's throughput, measured just before.
#include "allocations.h"
#include "engine/main_queue.h"
#include "net/connection.h"
#include "net/queued_dispatcher.h"
#include "net/replay.h"
#include "protocol/dispatcher.h"
#include "protocol/frame.h"
#include "protocol/session.h"

#include <benchmark/benchmark.h>

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace yondel {
namespace {

/// Sends its messages to the connected receiver whenever `asked` is set. It polls instead of sleeping, since waking a
/// thread takes as long as a small exchange.
class Feeder {
public:
    explicit Feeder(std::size_t messages)
    {
        const auto message = protocol::Encode(protocol::A2C_pong{1ull << 40, 1ull << 41});
        for (std::size_t i = 0; i < messages; ++i) bytes.insert(bytes.end(), message.begin(), message.end());
        listener = socket(AF_INET, SOCK_STREAM, 0);
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        if (bind(listener, Address(), size) != 0 || listen(listener, 1) != 0) std::abort();
        getsockname(listener, Address(), &size);
        thread = std::jthread([this](const std::stop_token& stop) {
            const int client = accept(listener, nullptr, nullptr);
            const int yes = 1;
            setsockopt(client, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
            while (!stop.stop_requested()) {
                if (!asked) continue;
                asked = false;
                for (std::size_t sent = 0; sent < bytes.size();)
                    sent += static_cast<std::size_t>(send(client, bytes.data() + sent, bytes.size() - sent, 0));
            }
            close(client);
        });
    }
    ~Feeder()
    {
        thread.request_stop();
        thread.join();
        close(listener);
    }
    sockaddr* Address() { return reinterpret_cast<sockaddr*>(&address); }
    int Port() const { return ntohs(address.sin_port); }
    /// Enough for a receiver's buffers to have been filled and used again.
    std::size_t WarmUpFrames() const { return 100 + (200 << 10) / bytes.size(); }

    std::vector<std::uint8_t> bytes;
    alignas(128) std::atomic<bool> asked = false; // on a cache line that the receiver has no other use for

private:
    sockaddr_in address{};
    int listener;
    std::jthread thread;
};

using Clock = std::chrono::steady_clock;
double SecondsSince(Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); }

double BareReceiveSeconds(std::int64_t messages, std::int64_t frames)
{
    Feeder feeder(static_cast<std::size_t>(messages));
    const int client = socket(AF_INET, SOCK_STREAM, 0);
    if (connect(client, feeder.Address(), sizeof(sockaddr_in)) != 0) std::abort();
    std::vector<std::uint8_t> buffer(128 << 10);
    const auto frame = [&] {
        feeder.asked = true;
        for (std::size_t left = feeder.bytes.size(); left > 0;)
            left -= static_cast<std::size_t>(recv(client, buffer.data(), buffer.size(), 0));
    };
    for (std::size_t i = 0; i < feeder.WarmUpFrames(); ++i) frame();
    const auto start = Clock::now();
    for (std::int64_t i = 0; i < frames; ++i) frame();
    const double seconds = SecondsSince(start);
    close(client);
    return seconds;
}

/// Receives messages as the game does, from the socket to a handler.
class Client : public engine::Tracked {
public:
    explicit Client(std::int64_t messages) : messages(messages), feeder(static_cast<std::size_t>(messages))
    {
        dispatcher.On<protocol::A2C_pong, &Client::OnPong>(*this);
        while (!connection.IsConnected()) engine::RunPosted();
        for (std::size_t i = 0; i < feeder.WarmUpFrames(); ++i) {
            AskAndWait();
            Handle();
        }
    }
    void Ask()
    {
        due += messages;
        feeder.asked = true;
    }
    void AskAndWait()
    {
        Ask();
        while (connection.ReceivedBytes() < due / messages * feeder.bytes.size()) {
        }
    }
    /// Handles the messages as the game's main thread does, until all that were asked for have arrived. It never sleeps
    /// in between.
    void Handle()
    {
        while (handled < due) queue->PollAll();
    }

private:
    void OnPong(const protocol::A2C_pong& pong)
    {
        if (pong.servertime == 1ull << 41) ++handled;
    }

    const std::int64_t messages;
    std::int64_t due = 0;
    std::int64_t handled = 0;
    Feeder feeder;
    protocol::DispatcherClient dispatcher;
    Replay replay{{}};
    const std::shared_ptr<QueuedDispatcher> queue = std::make_shared<QueuedDispatcher>(dispatcher, &replay);
    Connection connection{"127.0.0.1", feeder.Port(), queue, {}};
};

void MessagesPerFrame(benchmark::internal::Benchmark* runs) { runs->RangeMultiplier(10)->Range(1, 1000)->Arg(5000); }

/// Measures the time from the order to send until the last message is handled.
void Receive(benchmark::State& state)
{
    const double bareSeconds = BareReceiveSeconds(state.range(0), state.max_iterations);
    Client client(state.range(0));
    const std::size_t before = allocations;
    const auto start = Clock::now();
    for (auto _ : state) {
        client.Ask();
        client.Handle();
    }
    const double seconds = SecondsSince(start);
    const std::size_t allocated = allocations - before;
    state.SetItemsProcessed(state.iterations() * state.range(0));
    state.counters["ratio"] = bareSeconds / seconds;
    state.counters["allocations"] = static_cast<double>(allocated);
}
// Single runs differ by the cores that their threads happen to get: the median counts.
BENCHMARK(Receive)->Apply(MessagesPerFrame)->UseRealTime()->Repetitions(15)->DisplayAggregatesOnly();

/// Measures what the messages of a frame cost the main thread when all of them have arrived already.
void MainThreadShare(benchmark::State& state)
{
    Client client(state.range(0));
    for (auto _ : state) {
        client.AskAndWait();
        const auto start = Clock::now();
        client.Handle();
        state.SetIterationTime(SecondsSince(start));
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(MainThreadShare)->Apply(MessagesPerFrame)->UseManualTime()->Iterations(10'000);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();
