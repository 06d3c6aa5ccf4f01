/*
 * Plays the server's part for past battles. A request to create one remembers the level of
 * difficulty and starts the battle; when the player enters an area again, OnEnter reads that
 * level, counts a victory and tells QuestsWorld. A bounty request then pays once for a level that
 * has a victory. The counts live in the week's list, which is also what the client receives as
 * information and what Keep hands to the memory.
 */
#include "protocol/battle.h"
#include "protocol/quests.h"
#include "testworld/battle/battle_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/story/quests_world.h"

namespace yondel {
namespace {

/// Past battles, which the player can fight again. Enough victories in a week open the chest of their level of
/// difficulty.
class MemoriesWorld : public WorldPiece {
public:
    explicit MemoriesWorld(TestWorld& in) : WorldPiece(in), week{{1}, {2}, {3}}
    {
        world.On<C2A_request_battle_memories_info>([this](const auto&) { world.area.Send(Week{week}); });
        world.On<C2A_request_battle_memories_create>([this](const auto& request) {
            const auto memory = First(Master().PartialData->BattleMemoriesTable,
                Is(&BattleMemoriesTableData::code, std::uint64_t{request.memoriescode}));
            // An unknown code is answered with result 1, and no battle begins, so the remembered
            // level stays as it was.
            if (!memory) return world.area.Send(A2C_response_battle_memories_create{1, request.memoriescode});
            fought = memory->difficultyCode;
            BattleWorld& battles = world.Piece<BattleWorld>();
            battles.Send(request.customteam);
            A2C_battle_initialize start = battles.Start();
            // The code must be set before Begin, which takes the finished message.
            start.battle_base.battlecode = request.memoriescode;
            battles.Begin(start);
        });
        world.On<C2A_request_battle_memories_bounty>([this](const auto& request) {
            A2C_response_battle_memories_bounty reply{.difficulty = request.difficulty};
            world.Piece<Purse>().Answer(reply, [&](auto& paid) {
                const auto level = std::ranges::find(week, request.difficulty, &battle_memories_struct::difficulty);
                // The order matters: the bonus is marked as taken in the last condition, after the
                // level is known to exist and to have a victory. A claim that comes too early is
                // refused without using up the bonus, and a second claim finds the mark already
                // set.
                if (level == week.end() || level->clear_count == 0 || std::exchange(level->bonus_status, true))
                    return false;
                paid.rewards = {{2000540011, 10}, {2000540013, 5}};
                for (const auto& [code, count] : paid.rewards) world.Piece<Purse>().Give(code, count);
                return true;
            });
        });
    }
    void OnEnter() override
    {
        // Taking the level out resets it to 0, which matches no level of the week. Entering an
        // area without a past battle therefore changes nothing, and one battle can't be counted
        // twice.
        const auto level = std::ranges::find(week, std::exchange(fought, 0), &battle_memories_struct::difficulty);
        if (level == week.end()) return;
        if (world.Piece<BattleWorld>().IsWon()) ++level->clear_count;
        // Reached after a defeat as well, while the count above needs a victory.
        world.Piece<QuestsWorld>().OnPastBattle();
    }
    void Keep(Memory& memory) override { memory.Keep("past_battles", week); }

private:
    using Week = A2C_response_battle_memories_info;
    std::vector<battle_memories_struct> week;
    std::uint32_t fought = 0; // the level of difficulty of the present battle
};

const WorldPiece::Joins<MemoriesWorld> joins;

} // namespace
} // namespace yondel
