/*
 * Checks that messages come out of the queue complete, once and in order, however their bytes were
 * cut into reads. Link plays both sides: Arrive copies bytes into the queue as a connection would,
 * and PollAll hands whole frames to handlers that note what they got. Everything runs on one
 * thread, so the tests cover order and limits, not races.
 */
#include "net/queued_dispatcher.h"

#include "core/common.h"
#include "net/replay.h"
#include "protocol/colosseum.h"
#include "protocol/dispatcher.h"
#include "protocol/session.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {
using Bytes = std::vector<std::uint8_t>;

/// A queue that a test fills instead of a socket.
struct Link : Tracked {
    explicit Link(Replay* recorder = nullptr) : queue(dispatcher, recorder)
    {
        dispatcher.On<download_jsoncommand>(
            *this, [this](const auto& message) { texts.push_back(message.jsoncommand); });
        queue.onBroken = [this] { ++breaks; };
    }
    void Arrive(std::span<const std::uint8_t> bytes)
    {
        while (!bytes.empty()) {
            const auto room = queue.Room();
            const auto part = bytes.first(std::min(room.size(), bytes.size()));
            std::ranges::copy(part, room.begin());
            queue.Post(part.size());
            bytes = bytes.subspan(part.size());
        }
    }
    /// Delivers the bytes in reads of this size, with a frame of the game after every `readsPerFrame` reads.
    void Receive(std::span<const std::uint8_t> bytes, std::size_t readSize, std::size_t readsPerFrame)
    {
        for (std::size_t reads = 1; !bytes.empty(); ++reads) {
            const auto read = bytes.first(std::min(readSize, bytes.size()));
            Arrive(read);
            bytes = bytes.subspan(read.size());
            if (reads % readsPerFrame == 0) queue.PollAll();
        }
        // One call is enough for the rest, since PollAll takes everything posted so far at once
        // and checks its limit only between rounds.
        queue.PollAll();
    }

    DispatcherClient dispatcher;
    QueuedDispatcher queue;
    std::vector<std::string> texts;
    int breaks = 0;
};

Bytes Text(const std::string& text) { return Encode(download_jsoncommand{.jsoncommand = text}); }
Bytes operator+(Bytes first, const Bytes& second)
{
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

TEST(QueuedDispatcher, SplitsFramesCorrectlyForEveryReadSize)
{
    // With the highest byte first, 0, 0, 0, 3 counts three payload bytes, and 4, 0, 0, 1 is 64 MiB
    // + 1, one more than the queue allows. The second tooLong in the stream would show if onBroken
    // were called twice.
    const Bytes emptyFrame(8), withoutId{0, 0, 0, 3, 0, 0, 0, 0, 1, 2, 3}, tooLong{4, 0, 0, 1, 0, 0, 0, 0};
    const Bytes stream =
        Text("one") + emptyFrame + Text("") + withoutId + Text("three") + tooLong + Text("never") + tooLong;
    for (std::size_t readSize = 1; readSize <= stream.size(); ++readSize) {
        Link link;
        link.Receive(stream, readSize, 2);
        EXPECT_EQ(link.texts, (std::vector<std::string>{"one", "", "three"})) << readSize;
        EXPECT_EQ(link.breaks, 1) << readSize;
    }
}

TEST(QueuedDispatcher, NewDataNeverOverwriteUnhandledData)
{
    std::vector<std::string> texts;
    Bytes stream;
    for (int i = 0; i < 200; ++i) {
        // The lengths jump between 0 and 8999, starting with 0, 7919 and 6838, and one text is far
        // longer than a block of the queue.
        texts.emplace_back(i == 100 ? 1'000'000 : i * 7919 % 9000, static_cast<char>('a' + i % 26));
        stream = std::move(stream) + Text(texts.back());
    }
    for (const auto& [readSize, readsPerFrame] : {std::pair(1460, 7), {50'000, 3}, {100'000, 1000}}) {
        Link link;
        link.Receive(stream, readSize, readsPerFrame);
        EXPECT_TRUE(link.texts == texts) << readSize;
    }
}

TEST(QueuedDispatcher, AnEndlessStreamOfMessagesNeitherBlocksTheGameNorFillsItsMemory)
{
    Link link;
    const Bytes message = Text(std::string(1'000'000, 'x'));
    // Each handled message sends the next, so only the limit in PollAll ends a call: at about a
    // million bytes per round, 4 MiB are reached in the fifth.
    link.dispatcher.On<download_jsoncommand>(link, [&](const auto&) { link.Arrive(message); });
    link.Arrive(message);
    link.queue.PollAll();
    const std::size_t handled = link.texts.size();
    EXPECT_GT(handled, 1u);
    link.queue.PollAll();
    EXPECT_GT(link.texts.size(), handled);
    while (!link.queue.IsFull()) link.Arrive(message);
    // With the sending handler still on, each waiting message would post another, and the queue
    // would be full again.
    link.dispatcher.Off(link);
    link.queue.PollAll();
    EXPECT_FALSE(link.queue.IsFull());
}

TEST(QueuedDispatcher, RecordsHandledMessagesButNoneWhoseHandlerFailed)
{
    Replay replay([] { return 1; });
    Link link(&replay);
    const auto state = [](std::uint32_t value) { return Encode(B2C_response_colosseum_state{.state = value}); };
    link.dispatcher.On<B2C_response_colosseum_state>(link, [&](const auto& message) {
        // The queue passes a frame to the recorder after its handlers have run, so 2 is recorded
        // although recording starts only here, while 1 came too early.
        if (message.state == 2) replay.StartRecord(Replay::RecordType::Colosseum, 0);
        // 5 is posted behind 4, which is already waiting, and is handled in the next round of the
        // same PollAll.
        if (message.state == 3) link.Arrive(state(5));
        if (message.state == 4) throw Error(ErrorKind::None, "a handler fails");
    });
    link.Arrive(state(1) + state(2) + state(3) + state(4));
    link.queue.PollAll();

    replay.SetPlayerData({});
    replay.SetEnemyData({});
    std::filesystem::remove(Replay::GetPath("queue"));
    ASSERT_TRUE(replay.FinishRecord("queue"));
    const auto records = replay.Decode("queue").value();
    std::vector<std::uint32_t> states;
    for (const RecordData& record : std::span(records).subspan(1))
        states.push_back(Decode<B2C_response_colosseum_state>(record.Buffer).state);
    EXPECT_EQ(states, (std::vector<std::uint32_t>{2, 3, 5}));
}

} // namespace
} // namespace yondel
