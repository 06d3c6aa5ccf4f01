/*
 * Plays the server's part for the debug pages. Text commands are split into words and carried out:
 * items and levels go to the Purse, while flags are kept here. Requests for flags are answered
 * from what earlier commands stored, and searches for duels from the battles that DuelWorld has
 * recorded.
 */
#include "protocol/colosseum.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "testworld/colosseum/duel_world.h"
#include "testworld/items/purse.h"

#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {

namespace {

/// Carries out debug commands: "item get CODE COUNT", "character alllevel LEVEL", "flag set CATEGORY INDEX VALUE". It
/// also finds any player's duels.
class DebugWorld : public WorldPiece {
public:
    explicit DebugWorld(TestWorld& world) : WorldPiece(world)
    {
        world.On<debugcommand>([this](const debugcommand& command) {
            const auto words = Split(command.commnad, " ");
            // Words count from 0, so in "item get 10000000000 500" the code is word 2 and the
            // count word 3. A missing or unreadable word gives 0.
            const auto number = [&](std::size_t index) {
                return index < words.size() ? Parse<std::uint64_t>(words[index]).value_or(0) : 0;
            };
            if (command.commnad.starts_with("item get "))
                this->world.Piece<Purse>().Deliver(number(2), static_cast<std::uint32_t>(number(3)));
            if (command.commnad.starts_with("character alllevel ")) Raise(static_cast<std::uint32_t>(number(2)));
            // Values may be negative, so the last word is parsed as signed: "flag set 71 2 -5"
            // stores -5 at index 2 of category 71.
            if (command.commnad.starts_with("flag set "))
                flags[number(2)][number(3)] = Parse<std::int64_t>(words.back()).value_or(0);
        });
        world.On<C2A_request_flag>([this](const C2A_request_flag& request) {
            // An unknown category gets no answer at all. The test also keeps the lookup below from
            // adding an empty category.
            if (!flags.contains(request.flagcategory)) return;
            A2C_request_flag answer{.flagcategory = request.flagcategory};
            for (const auto& [index, value] : flags[request.flagcategory])
                answer.flags.push_back({.index = index, .value = value});
            this->world.area.Send(answer);
        });
        world.On<C2A_request_debug_search_colosseum_histories>([this](const auto& request) {
            const auto& wanted = request.search_replay;
            A2C_response_debug_search_colosseum_histories answer;
            for (const auto& battle : this->world.Piece<DuelWorld>().battles)
                if ((wanted.search_type == 0 || wanted.search_type == battle.type) &&
                    (wanted.accountid1 == 0 || wanted.accountid1 == battle.team1result.account_id))
                    answer.histories.push_back(battle);
            this->world.area.Send(answer);
        });
    }

private:
    void Raise(std::uint32_t level)
    {
        Purse& purse = world.Piece<Purse>();
        // Goes through a copy, because Put changes the purse's characters during the loop.
        for (characterinformation_struct character : std::vector(purse.Owned().character.characters)) {
            character.level.level = level;
            purse.Put(character);
        }
    }
    std::map<std::uint64_t, std::map<std::uint64_t, std::int64_t>> flags; // the flags set by commands, by category
};

const WorldPiece::Joins<DebugWorld> joins;

} // namespace

} // namespace yondel
