/*
 * Checks two separate parts of the enigma mode. The first test calls the lookup of
 * EnigmaHistoryData directly and needs no server. The other two use the Enigma fixture: they set
 * up the shared EnigmaModel, feed it server messages through Receive and then read the state that
 * results.
 */
#include "modes/enigma_model.h"
#include "protocol/dungeons.h"
#include "ui/server_stage.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

// The constructor registers the model's receivers first, because the tests rely on Receive
// reaching the model.
struct Enigma : testing::Test, ServerStage {
    Enigma() { model.OnSetupReceiver(); }
    EnigmaModel& model = EnigmaModel::Get();
};

TEST(EnigmaHistoryData, FindsAPlayersNearestEventInTheGivenOrElseTheOtherDirection)
{
    EnigmaHistoryData data;
    // Steps 1 and 7 belong to account 8, steps 2 and 4 to account 7. Indexes 3, 5 and 6 are left
    // out, so that a search can start in a gap.
    for (const auto [index, account] : {std::pair{1u, 8u}, {2u, 7u}, {4u, 7u}, {7u, 8u}})
        data.HistoryDict[index] = {.index = index, .account_id = account};
    // A found value of 0 means no step. From 5 onwards account 7 has nothing later, so the search
    // turns back to 4; from 1 backwards it has nothing earlier, so it turns forward to 2. Account
    // 9 has no steps in either direction.
    const struct {
        std::uint32_t from;
        bool isPrev;
        std::uint32_t account, found;
    } cases[] = {{5, false, 0, 7}, {6, true, 0, 4}, {8, false, 0, 7}, {3, false, 7, 4}, {5, false, 7, 4},
        {1, true, 7, 2}, {0, true, 0, 1}, {3, false, 9, 0}, {3, true, 9, 0}};
    for (const auto& one : cases) {
        const auto* step = data.GetNearestHistory(one.from, one.isPrev, one.account);
        EXPECT_EQ(step ? step->index : 0, one.found) << one.from << ' ' << one.isPrev << ' ' << one.account;
    }
}

TEST_F(Enigma, OnlyNewAndFulfilledGuildTasksAreAnnouncedAndThePlayerThenFollowsTheNextTask)
{
    namespace State = enum_enigma_order_state;
    // Emptying the queue after each message makes the result tell only whether this one message
    // was announced.
    const auto update = [&](std::uint32_t code, std::uint32_t state) {
        Receive(A2C_enigma_update_order{{{.order_code = code, .state = state}}});
        return !std::exchange(model.NotificationQueue, {}).empty();
    };
    // Orders that are already there on entering the area are not news, so the queue must stay
    // empty.
    model.OnInitializeEnigmaArea({.order = {{.order_code = 5, .state = State::accepted}}}, {});
    EXPECT_TRUE(model.NotificationQueue.empty());
    EXPECT_FALSE(update(5, State::accepted));
    EXPECT_TRUE(update(3, State::accepted));
    // Order 9 was not known as accepted before, so its fulfilment is not announced.
    EXPECT_FALSE(update(9, State::achieved));
    // Order 3 arrived later and doesn't displace order 5, which stays the target until it is
    // achieved.
    EXPECT_EQ(model.TargetEnigmaOrder().value().order_code, 5u);
    EXPECT_TRUE(update(5, State::achieved));
    EXPECT_EQ(model.TargetEnigmaOrder().value().order_code, 3u);
    // An order that runs out of time leaves without an announcement, and as it was the last one,
    // no target remains.
    EXPECT_FALSE(update(3, State::timeout));
    EXPECT_FALSE(model.TargetEnigmaOrder());
}

TEST_F(Enigma, CharactersWhoAreDeadOutOfUsesOrInAnotherStageCantFightAndAreSortedLast)
{
    master.Set(&YondelDatabasePartial::EnigmaTable, {{1, {.code = 1, .seasonCode = 2}}});
    master.Set(&YondelDatabasePartial::EnigmaSeasonTable, {{.code = 2, .limitUseCountPerCharacter = 5}});
    model.OnInitializeEnigmaArea({.enigma_info = {.code = 1}}, {});
    // Character 1 has used 3 of 5, which leaves 2. Character 2 has no health, character 3 has 6
    // uses against a limit of 5, and character 4 belongs to stage 9 instead of 1.
    Receive(A2C_response_enigma_formation{{}, {{1, 1, 0.5f, 3, 5}, {2, 1, 0, 1, 5}, {3, 1, 1, 6, 5}, {4, 9, 1, 1, 5}}});
    Receive(A2C_response_update_enigma_formation{.result = 1});
    EXPECT_EQ(model.CharacterHpList().at(0).HpRate, 50);
    // Unavailable characters get 6, one above the limit, so they come last in ascending order;
    // with the flag set they get -1, which is last in descending order. Character 5 isn't in the
    // formation and keeps all 5 uses.
    for (const auto [serial, key] : {std::pair{1u, 2}, {2u, 6}, {3u, 6}, {4u, 6}, {5u, 5}}) {
        EXPECT_EQ(model.IsAvailableCharacter(serial), key != 6) << serial;
        EXPECT_EQ(model.GetRemainingUseCountForSort(serial, false), key) << serial;
        EXPECT_EQ(model.GetRemainingUseCountForSort(serial, true), key == 6 ? -1 : key) << serial;
    }
}

} // namespace

} // namespace yondel
