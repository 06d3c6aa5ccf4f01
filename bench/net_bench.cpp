// A server on the loopback sends a number of messages for each game frame, up to a typed handler; against a bare loop
// of recv over the same bytes.
#include "net/connection.h"
#include "net/queued_dispatcher.h"
#include "protocol/dispatcher.h"
#include "protocol/frame.h"
#include "protocol/session.h"

#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <new>
#include <semaphore>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace {
std::atomic<std::size_t> allocations = 0;
}
void* operator new(std::size_t size)
{
    ++allocations;
    return std::malloc(size);
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace yondel {
namespace {

/// Writes messages to whoever connects, each time it is asked to.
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
            for (;;) {
                asked.acquire();
                if (stop.stop_requested()) break;
                for (std::size_t sent = 0; sent < bytes.size();)
                    sent += static_cast<std::size_t>(send(client, bytes.data() + sent, bytes.size() - sent, 0));
            }
            close(client);
        });
    }
    ~Feeder()
    {
        thread.request_stop();
        asked.release();
        thread.join();
        close(listener);
    }
    sockaddr* Address() { return reinterpret_cast<sockaddr*>(&address); }
    int Port() const { return ntohs(address.sin_port); }

    std::vector<std::uint8_t> bytes;
    std::counting_semaphore<> asked{0};

private:
    sockaddr_in address{};
    int listener;
    std::jthread thread;
};

void BareReceive(benchmark::State& state)
{
    Feeder feeder(static_cast<std::size_t>(state.range(0)));
    const int client = socket(AF_INET, SOCK_STREAM, 0);
    if (connect(client, feeder.Address(), sizeof(sockaddr_in)) != 0) std::abort();
    std::vector<std::uint8_t> buffer(128 << 10);
    for (auto _ : state) {
        feeder.asked.release();
        for (std::size_t left = feeder.bytes.size(); left > 0;)
            left -= static_cast<std::size_t>(recv(client, buffer.data(), buffer.size(), 0));
    }
    close(client);
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(BareReceive)->RangeMultiplier(10)->Range(1, 1000)->Arg(5000)->MeasureProcessCPUTime()->UseRealTime();

struct Listener : engine::Tracked {
    void OnPong(const protocol::A2C_pong& pong)
    {
        sum += pong.servertime;
        ++count;
    }
    std::uint64_t sum = 0;
    std::int64_t count = 0;
};

void TypedHandler(benchmark::State& state)
{
    Feeder feeder(static_cast<std::size_t>(state.range(0)));
    protocol::DispatcherClient dispatcher;
    Listener listener;
    dispatcher.On<protocol::A2C_pong, &Listener::OnPong>(listener);
    const auto queue = std::make_shared<QueuedDispatcher>(
        protocol::Side::Server, [&](QueuedDispatcher::Frame frame) { return dispatcher.Dispatch(frame); });
    std::atomic<std::size_t> arrived = 0;
    Connection connection("127.0.0.1", feeder.Port(), {.onReadComplete = [&](QueuedDispatcher::Frame frames) {
        queue->Post(frames);
        arrived += frames.size();
        arrived.notify_one();
    }});
    const auto frame = [&] {
        arrived = 0;
        feeder.asked.release();
        // A game frame finds all of it there.
        for (std::size_t size = 0; size < feeder.bytes.size(); size = arrived) arrived.wait(size);
        queue->PollAll();
    };
    for (int i = 0; i < 100; ++i) frame();
    if (listener.count != 100 * state.range(0)) std::abort();
    const std::size_t before = allocations;
    for (auto _ : state) frame();
    state.SetItemsProcessed(state.iterations() * state.range(0));
    state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK(TypedHandler)->RangeMultiplier(10)->Range(1, 1000)->Arg(5000)->MeasureProcessCPUTime()->UseRealTime();

} // namespace
} // namespace yondel

BENCHMARK_MAIN();
