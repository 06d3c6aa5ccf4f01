// A frame, without drawing, of a three-minute replay with 40 characters who walk and are hit, with their gauges, names
// and numbers. It may take 3 ms. The reference is the same replay with an empty map.
#include "colosseum/colosseum_manager.h"
#include "net/network_manager.h"
#include "net/replay_file.h"
#include "protocol/battle.h"
#include "protocol/frame.h"
#include "testworld/colosseum/duel_world.h"
#include "testworld/playing.h"
#include "ui/window/window_manager.h"

#include <benchmark/benchmark.h>

namespace yondel {
namespace {

class Spectator : public Playing {
public:
    void Measure(benchmark::State& state)
    {
        EnterField();
        // The recording is stored under the name that the next call asks for, so the replay takes
        // the same way as one that a player has saved.
        NetworkManager::GetInstance()->GetReplay().SaveRecord(
            "long", WriteReplay(Recording(static_cast<std::uint32_t>(state.range(0)))));
        ColosseumManager::GetInstance()->OnRequestReplayColosseum("long", enum_colosseum_type::duel, 0);
        // Loading and the opening messages lie before this window appears, and so outside the
        // measured frames.
        if (!Until([] { return WindowManager::IsActiveWindow(WindowIndex::ColosseumChatStamp); }))
            return state.SkipWithError("it doesn't begin");
        Wait(3);
        for (auto _ : state) stage->Frames();
    }

private:
    void TestBody() override {}

    ReplayFile Recording(std::uint32_t units)
    {
        const DuelWorld& duel = world.Piece<DuelWorld>();
        ReplayFile file{.version = 1, .records = {{}}};
        std::uint64_t now = 0;
        // Stamps each message with the value of now at the time of the call. Records therefore
        // have to be added in the order in which they are to be played.
        const auto add = [&](const auto& message) {
            file.records.push_back({message.commandId, Encode(message), now});
        };
        add(B2C_colosseum_initialize{{.battlecode = DuelWorld::battleCode}});
        add(B2C_send_colosseum_character_data{1, duel.Side(true)});
        add(B2C_response_all_character_data{duel.Side(false)});
        add(B2C_response_colosseum_yondels{});
        // Both countdown messages carry time 0, so the battle starts without the wait.
        add(B2C_response_colosseum_start_countdown{7});
        add(B2C_response_colosseum_start_countdown{0});

        std::vector<std::uint32_t> ids(units);
        std::uint32_t lastId = 0;
        // 1800 steps of 100 ms make the 180 seconds of the battle.
        for (std::uint32_t step = 0; step < 1800; ++step, now += 100) {
            for (std::uint32_t i = 0; i < units; ++i) {
                // Rows of ten, two apart: unit 23 has x = -2 and z = 0. The direction turns around
                // every 20 steps, which is every two seconds.
                const float x = static_cast<float>(i % 10) - 5, z = static_cast<float>(i / 10) * 2 - 4,
                            way = step / 20 % 2 == 0 ? 1 : -1;
                if (step == 0 || (step + i * 5) % 200 == 0) { // each character is replaced after twenty seconds
                    // The old id must leave before the new one enters. exchange returns the old id
                    // for this message and stores the new one, which the next message uses as
                    // lastId. In step 0 the old id is 0, which no character has, as the ids start
                    // at 1.
                    add(A2C_battle_deadobject{{std::exchange(ids[i], ++lastId)}});
                    add(B2C_colosseum_create_characters{
                        {{1, lastId, 1 + i % 2, DuelWorld::Character(1 + i), {x, 0, z}}}});
                }
                // Each unit gets a new walk every 20 steps, just when the last one of 2000 ms
                // ends, and i spreads them over the steps. Unit 3 walks from z - 1 to z + 1 at
                // step 17 and back at step 37, so it never jumps.
                if ((step + i) % 20 == 0)
                    add(A2C_battle_move_notfiy{{{ids[i], now + 2000, {{x, 0, z - way}, {x, 0, z + way}}}}});
                // One hit a second for each unit, which makes four per step with 40 units. The
                // points stay at 300, so only the replacement above removes a character.
                if ((step + i) % 10 == 0)
                    add(A2C_battle_damage{{{.damage = {.value = 10},
                        .targetobjectid = ids[i],
                        .targetobjecthp = 300,
                        .reaction = {.id = enum_reaction::done}}}});
            }
            // Every three seconds, the seconds left: step 30 says 177, and step 1770 says 3.
            if (step % 30 == 0) add(B2C_response_colosseum_battle_countdown{180 - step / 10});
        }
        return file;
    }
};

void ReplayFrame(benchmark::State& state) { Spectator().Measure(state); }
// The number of frames is fixed because the recording has an end and the loop doesn't start it
// again.
BENCHMARK(ReplayFrame)->Arg(0)->Arg(40)->Iterations(5000)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();
