/*
 * Plays the server's part when a hero's skill is raised. The stock puts the facility in the purse,
 * and one template serves both kinds of request, which differ only in the type of the reply. It
 * pays the cost listed in the master data before it changes and stores the character.
 */
#include "testworld/items/skills_world.h"

#include "masterdata/helpers/character_table_helper.h"
#include "protocol/items.h"
#include "testworld/items/purse.h"

namespace yondel {

namespace {

const Purse::Stock stock([](Purse& purse) {
    purse.Put(item_struct{.serial = SampleSkills::study, .itemcode = 22'000'580'101, .count = 1});
});

/// Raises skills by a level, at the cost in the master data.
class SkillsWorld : public WorldPiece {
public:
    explicit SkillsWorld(TestWorld& world) : WorldPiece(world)
    {
        world.On<C2A_request_character_skilllevel_up>(
            [this](const auto& request) { Raise<A2C_response_character_skilllevel_up>(request); });
        world.On<C2A_request_character_passiveskilllevel_up>(
            [this](const auto& request) { Raise<A2C_response_character_passiveskilllevel_up>(request); });
    }

private:
    template <class Reply> void Raise(const auto& request)
    {
        Purse& purse = world.Piece<Purse>();
        // The reply is filled in before the work is done, and relies on the next level of a skill
        // having the next code: 4'600'101 becomes 4'600'102.
        purse.Answer(Reply{0, request.characterserial, request.skillcode, request.skillcode + 1}, [&](Reply&) {
            std::vector<stack_item_struct> cost;
            for (const auto& item : EvolutionCostTableHelper::GetEvolutionCostItems(request.evolution_cost_code))
                cost.push_back({item.itemCode, item.count});
            auto character = purse.Character(request.characterserial);
            // The character is looked up first, so a request with an unknown serial takes nothing
            // from the purse.
            if (!character || !purse.Take(cost)) return false;
            // The comparison adds 1 or 0, so a skill with another code stays as it is.
            character->defaultskill += character->defaultskill == request.skillcode;
            for (auto& code : character->activeskill) code += code == request.skillcode;
            for (auto& code : character->passiveskill) code += code == request.skillcode;
            purse.Put(*character);
            return true;
        });
    }
};

const WorldPiece::Joins<SkillsWorld> joins;

} // namespace

} // namespace yondel
