// Reading and writing of four messages, against libmsgpack on the same bytes and the same structs.
#include "protocol/battle.h"
#include "protocol/frame.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "protocol/struct_codecs.h"

#include <benchmark/benchmark.h>
#define MSGPACK_NO_BOOST
#include <msgpack.hpp>

#include <cstdlib>
#include <new>
#include <string_view>

namespace {
std::size_t allocations = 0;
}
// Replaces the global operator, so strings and vectors with the standard allocator are counted.
// Memory that a library takes from malloc directly isn't.
void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace protocol {
// Tells libmsgpack the fields of the structs.
auto Fields(auto& m)
    requires requires { m.servertime; }
{
    // A field that just one kind of struct has picks the overload; a struct that fits two would be
    // ambiguous. The order inside `tie` is the order on the wire and must match that of
    // `protocol::Write`, or WriteMessage stops with "other bytes".
    return std::tie(m.value, m.servertime);
}
auto Fields(auto& m)
    requires requires { m.animas; }
{
    return std::tie(m.animas);
}
auto Fields(auto& m)
    requires requires { m.moves; }
{
    return std::tie(m.moves);
}
auto Fields(auto& m)
    requires requires { m.data; }
{
    return std::tie(m.begin, m.end, m.data);
}
auto Fields(auto& m)
    requires requires { m.itemcode; }
{
    return std::tie(m.itemcode, m.count);
}
auto Fields(auto& m)
    requires requires { m.z; }
{
    return std::tie(m.x, m.y, m.z);
}
auto Fields(auto& m)
    requires requires { m.displayid; }
{
    return std::tie(m.accountid, m.name, m.displayid);
}
auto Fields(auto& m)
    requires requires { m.states; }
{
    return std::tie(m.objectid, m.time, m.positions, m.states, m.subtagetobjectid);
}
auto Fields(auto& m)
    requires requires { m.parent_mailid; }
{
    return std::tie(m.mailid, m.parent_mailid, m.from, m.to, m.title, m.time, m.can_response, m.mailtype, m.status,
        m.protect, m.text);
}
// Keeps the two specializations below away from types such as int or std::vector, for which
// libmsgpack has its own. The check for a class comes first and ends the test at once for plain
// numbers.
template <class M>
concept Known = std::is_class_v<M> && requires(M& m) { Fields(m); };
} // namespace protocol

namespace msgpack {
MSGPACK_API_VERSION_NAMESPACE(MSGPACK_DEFAULT_API_NS)
{
    namespace adaptor {
    template <protocol::Known M> struct convert<M> {
        const msgpack::object& operator()(const msgpack::object& in, M& m) const
        {
            // The tuple holds references into `m`, so reading into it fills the struct itself.
            auto fields = Fields(m);
            return in >> fields;
        }
    };
    template <protocol::Known M> struct pack<M> {
        template <class Stream> packer<Stream>& operator()(packer<Stream>& out, const M& m) const
        {
            return out << Fields(m);
        }
    };
    } // namespace adaptor
}
} // namespace msgpack

namespace protocol {
namespace {
template <class M> M Sample();
template <> A2C_pong Sample() { return {.value = 12, .servertime = 1700000000000}; }
template <> A2C_request_animalist Sample()
{
    A2C_request_animalist m;
    // The counts run from 0 to 2093 and so cover three lengths of MessagePack integers: one byte
    // up to 18 * 7 = 126, two bytes up to 36 * 7 = 252, three bytes after that. 300 entries also
    // need the 16-bit array header.
    for (unsigned i = 0; i < 300; ++i) m.animas.push_back({62'000'000'000u + i, i * 7});
    return m;
}
template <> A2C_battle_move_notfiy Sample()
{
    const battle_move_struct move{.objectid = 7,
        .time = 1700000000000,
        .positions = std::vector<vector3_struct>(8, {1.5f, 0.25f, -2.5f}),
        .states = {1, 200, 3}};
    return {.moves = std::vector(12, move)};
}
template <> A2C_response_mail_get_list Sample()
{
    std::string text;
    // Each round adds ten characters of three bytes and a space, 31 bytes. Nine rounds make 279,
    // past the 255 that a header with an 8-bit length can hold.
    for (int i = 0; i < 9; ++i) text += "明日の朝、門の前で。 ";
    const mail_struct mail{.mailid = 1ull << 40,
        .from = {100'000, "旅の仲間", "AB12CD34"},
        .to = {{100'001, "Hero", "EF56GH78"}},
        .title = "Invitation",
        .time = 1700000000,
        .text = text};
    return {.end = 30, .data = std::vector(30, mail)};
}

struct Ours {
    Writer out;
    // The span points into `out` and holds until the next Write on the same object.
    std::span<const std::uint8_t> Write(const auto& message)
    {
        out.Clear();
        protocol::Write(out, message);
        return out.Bytes();
    }
    template <class M> static M Read(std::span<const std::uint8_t> bytes)
    {
        Reader in(bytes);
        M message;
        protocol::Read(in, message);
        return message;
    }
};
struct Libmsgpack {
    msgpack::sbuffer out;
    std::span<const std::uint8_t> Write(const auto& message)
    {
        out.clear();
        msgpack::pack(out, message);
        return {reinterpret_cast<const std::uint8_t*>(out.data()), out.size()};
    }
    template <class M> static M Read(std::span<const std::uint8_t> bytes)
    {
        // The temporary handle owns the parsed objects until the end of the statement, so `as` has
        // to build the message within it.
        return msgpack::unpack(reinterpret_cast<const char*>(bytes.data()), bytes.size())->as<M>();
    }
};

template <class Codec, class M> void WriteMessage(benchmark::State& state)
{
    const M message = Sample<M>();
    Ours ours;
    Codec codec;
    // The two codecs have a buffer each, so both spans stay valid during the comparison. A
    // difference skips the benchmark, since times for different bytes wouldn't compare.
    if (!std::ranges::equal(codec.Write(message), ours.Write(message))) return state.SkipWithError("other bytes");
    for (auto _ : state) benchmark::DoNotOptimize(codec.Write(message).data());
}

template <class Codec, class M> void ReadMessage(benchmark::State& state)
{
    Ours ours;
    // `bytes` points into `ours`, which therefore must live through the loop and not write again.
    // The check below writes into a fresh Ours for that reason.
    const auto bytes = ours.Write(Sample<M>());
    const std::size_t before = allocations;
    if (Ours().Write(Codec::template Read<M>(bytes)).size() != bytes.size())
        return state.SkipWithError("another message");
    for (auto _ : state) benchmark::DoNotOptimize(Codec::template Read<M>(bytes));
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}

#define COMPARE(M)                                                                                                     \
    BENCHMARK(ReadMessage<Ours, M>);                                                                                   \
    BENCHMARK(ReadMessage<Libmsgpack, M>);                                                                             \
    BENCHMARK(WriteMessage<Ours, M>);                                                                                  \
    BENCHMARK(WriteMessage<Libmsgpack, M>)
COMPARE(A2C_pong);
COMPARE(A2C_request_animalist);
COMPARE(A2C_battle_move_notfiy);
COMPARE(A2C_response_mail_get_list);
} // namespace
} // namespace protocol
BENCHMARK_MAIN();
