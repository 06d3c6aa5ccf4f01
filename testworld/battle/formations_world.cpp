/*
 * Plays the server's part for team formations: it answers the client's requests from the active
 * team, the list of teams and the learnt formations, which Keep hands to the memory together. An
 * accepted change replaces the teams and is followed by an update to the client, while learning a
 * formation is first paid for through the purse.
 */
#include "testworld/battle/formations_world.h"

#include "protocol/battle.h"
#include "protocol/items.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"

namespace yondel {
namespace {

// Three manuals pay for one upgrade at two each and leave one, too few for a second; the single
// scroll pays for the crescent.
const Purse::Stock stock([](Purse& purse) {
    purse.Give(FormationsWorld::drillManual, 3);
    purse.Give(FormationsWorld::crescentScroll, 1);
});

const WorldPiece::Joins<FormationsWorld> joins;

} // namespace

battleformation_struct FormationsWorld::Team(
    std::uint32_t id, std::uint64_t formation, std::array<std::uint32_t, 6> members)
{
    battleformation_struct team{id, formation, members[0]};
    // Slots are numbered from 1, and empty ones are sent too, with serial 0.
    for (std::uint32_t slot = 0; const std::uint32_t serial : members) team.slots.push_back({id, ++slot, serial});
    return team;
}

FormationsWorld::FormationsWorld(TestWorld& world)
    : WorldPiece(world), teams{Team(1, wedge, {brenna, corin}), Team(2, shieldWall, {petra, tove}), Team(3, wedge, {})}
{
    world.On<C2A_request_battleformation_information>([this](const auto&) { SendTeams(); });
    world.On<C2A_request_battleformationlist>(
        [this](const auto&) { this->world.area.Send(A2C_response_battleformationlist{owned}); });
    world.On<C2A_request_change_battleformation>([this](const auto& request) {
        // The answer goes out before the check, so a refusal is reported as well but changes
        // nothing.
        this->world.area.Send(A2C_response_change_battleformation{refusal});
        if (refusal != 0) return;
        activeId = request.active_formation_id;
        teams = request.update_formation;
        SendTeams();
    });
    world.On<C2A_request_get_battleformation>([this](const auto& request) {
        this->world.template Piece<Purse>().Answer(
            A2C_response_get_battleformation{.formation_code = request.formation_code},
            [&](auto&) { return Learn(request.formation_code); });
    });
}

void FormationsWorld::Keep(Memory& memory) { memory.Keep("teams", activeId, teams, owned); }

void FormationsWorld::SendTeams() { world.area.Send(A2C_update_battleformation{activeId, teams}); }

bool FormationsWorld::Learn(std::uint64_t code)
{
    const stack_item_struct item =
        code == crescent ? stack_item_struct{crescentScroll, 1} : stack_item_struct{drillManual, 2};
    // Payment comes first, so a failure leaves formations and teams untouched.
    if (!world.Piece<Purse>().Take({{Purse::gold, 500}, item})) return false;
    // Code 380102 finds 380101 and replaces it; 380301 has no earlier level in the list and is
    // appended.
    const auto earlier = std::ranges::find(owned, code - 1);
    if (earlier == owned.end())
        owned.push_back(code);
    else
        *earlier = code;
    for (auto& team : teams)
        if (team.formation_code == code - 1) team.formation_code = code;
    return true;
}

} // namespace yondel
