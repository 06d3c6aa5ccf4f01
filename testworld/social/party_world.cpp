/*
 * Answers one player's party requests and lets other characters create traffic beside that player
 * by joining, leaving and inviting. Parties are stored with bare member accounts; AsShown looks up
 * guild, place and team anew whenever members are sent. Request handlers and public methods change
 * the same map through Join and Leave, which tell the player when the party concerned is the
 * player's own. One invitation at a time is pending, from Invite until it is answered or ended,
 * and Update must run repeatedly for it to be accepted or to run out.
 */
#include "testworld/social/party_world.h"

#include "testworld/battle/formations_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/field/area_world.h"
#include "testworld/field/away.h"
#include "testworld/items/purse.h"
#include "testworld/social/guild_world.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

const WorldPiece::Joins<PartyWorld> joins;

constexpr std::size_t places = 4;
// A traveller's own acceptance is due well before the time limit, so while acceptsByItself is on,
// the limit matters only for invitations to the player.
constexpr TimeSpan thinking{2'000}, timeToAnswer{21'000};
constexpr std::uint32_t refused = enum_result_state::error_party_unkown;

} // namespace

PartyWorld::PartyWorld(TestWorld& in) : WorldPiece(in)
{
    constexpr std::uint32_t gathering = 4, openToAll = 2;
    // Its number equals the initial lastParty, so the first party that the player creates becomes
    // number 2 and can't overwrite this one.
    parties[travellersParty] = {travellersParty, ilse, gathering, "Herbalists", openToAll, Now(), {{ilse}}};
    ServeOwnParty();
    ServeOtherParties();
}

void PartyWorld::ServeOwnParty()
{
    world.On<C2A_request_party_data>([this](const auto&) { world.area.Send(A2C_response_party_data{PartyOf(self)}); });
    world.On<C2A_request_create_party>([this](const auto& request) {
        if (PartyOf(self).id != 0) return world.area.Send(A2C_response_create_party{refused});
        const std::uint32_t id = ++lastParty;
        parties[id] = {id, self, request.filter, request.name, request.optionflag, Now(), {{self}}};
        world.area.Send(A2C_response_create_party{0, PartyOf(self)});
        TellOwnParty();
    });
    world.On<C2A_request_change_party_param>([this](const auto& request) {
        // Without a party, PartyOf returns an empty one, whose leader isn't the player either, so
        // one test covers both cases.
        if (PartyOf(self).leaderid != self) return world.area.Send(A2C_response_change_party_param{refused});
        // PartyOf returns a copy, so the change has to go to the stored party. The check above
        // proves that the key exists; the index adds nothing.
        field_party_struct& party = parties[PartyOf(self).id];
        party.name = request.name;
        party.optionflag = request.optionflag;
        party.filter = request.filter;
        TellOwnParty();
        world.area.Send(A2C_response_change_party_param{0, party.name, party.optionflag, party.filter});
    });
    world.On<C2A_request_invite_party>([this](const auto& request) {
        const bool may = PartyOf(self).leaderid == self && PartyOf(request.accountid).id == 0;
        world.area.Send(A2C_response_invite_party{may ? 0 : refused, request.accountid});
        if (may) Invite(PartyOf(self).id, request.accountid);
    });
    world.On<C2A_request_kick_party_member>([this](const auto& request) {
        const bool may = PartyOf(request.partymemberaccountid).leaderid == self;
        world.area.Send(A2C_response_kick_party_member{may ? 0 : refused, request.partymemberaccountid});
        if (may) Leave(request.partymemberaccountid);
    });
    world.On<C2A_request_party_leader_change>([this](const auto& request) {
        // Looking up the new leader's party instead of the player's also proves that the new
        // leader is a member of it.
        const bool may = PartyOf(request.leaderid).leaderid == self;
        if (may) parties[PartyOf(self).id].leaderid = request.leaderid;
        world.area.Send(A2C_response_party_leader_change{may ? 0 : refused, request.leaderid});
        TellOwnParty();
    });
    world.On<C2A_request_exit_party>([this](const auto&) { Leave(self); });
}

void PartyWorld::ServeOtherParties()
{
    world.On<C2A_request_party_list>([this](const auto&) {
        A2C_response_party_list reply;
        for (const auto& [id, party] : parties) reply.parties.push_back(AsShown(party));
        world.area.Send(reply);
    });
    world.On<C2A_request_party_detail>([this](const auto& request) {
        // Indexing with an unknown number would add an empty party to the map, hence the search.
        const auto found = parties.find(request.partyid);
        world.area.Send(
            A2C_response_party_detail{found != parties.end() ? AsShown(found->second) : field_party_struct()});
    });
    world.On<C2A_request_join_party>([this](const auto& request) {
        const bool hasJoined = Join(request.partyid, self);
        world.area.Send(A2C_response_join_party{hasJoined ? 0 : refused, PartyOf(self)});
    });
    world.On<C2A_pop_invite_party>([this](const auto& answer) { Answer(answer.res == 1); });
}

field_party_member_struct PartyWorld::Member(std::uint32_t account) const
{
    constexpr std::uint64_t heroes[] = {60134000203, 60134000303, 60134000403}, brenna = 60134000103;
    constexpr std::uint32_t meadow = 1; // its block, and its warp point
    GuildWorld& guilds = world.Piece<GuildWorld>();
    field_party_member_struct member{.accountid = account,
        .name = guilds.NameOf(account),
        .joinareacode = 1,
        .join_blockid = meadow,
        .warp_code = meadow,
        .joininstance = 1};
    if (const auto* guild = guilds.GuildOf(account))
        member.guild = {guild->data.guild_id, guild->data.guild_name, guild->setting.flag_id};
    if (account == self) {
        member.level = 20;
        member.joinareacode = world.lastArea.areas.code;
        if (world.Piece<Away>().Area() == 0) member.join_blockid = world.Piece<AreaWorld>().block;
        member.icon = {TravellerOf(world.Visitor().avatar)};
        member.formation = OwnTeam();
    } else {
        // Levels run from 8 to 14 and heroes repeat every three accounts: corin, 200, gets level 8
        // + 4 = 12 and hero 0; maro, 202, gets level 14 and hero 2.
        member.level = 8 + account % 7;
        member.icon = {heroes[(account - corin) % std::size(heroes)]};
        member.formation = {FormationsWorld::wedge, {{member.icon.charactercode, member.level}, {brenna, 9}}};
    }
    return member;
}

field_party_formation_struct PartyWorld::OwnTeam() const
{
    const FormationsWorld& formations = world.Piece<FormationsWorld>();
    field_party_formation_struct shown;
    for (const battleformation_struct& team : formations.teams) {
        if (team.formation_id != formations.activeId) continue;
        shown.formation_code = team.formation_code;
        // A slot whose serial has no character in the Purse is passed over, so the list can be
        // shorter than the slots.
        for (const auto& slot : team.slots)
            if (const auto hero = world.Piece<Purse>().Character(slot.serial))
                shown.characters.push_back({hero->code, hero->level.level});
    }
    return shown;
}

// Works on its own copy, because the stored members must keep only their accounts.
field_party_struct PartyWorld::AsShown(field_party_struct party) const
{
    for (field_party_member_struct& member : party.members) member = Member(member.accountid);
    return party;
}

field_party_struct PartyWorld::PartyOf(std::uint32_t account) const
{
    for (const auto& [id, party] : parties)
        if (std::ranges::count(party.members, account, &field_party_member_struct::accountid) > 0)
            return AsShown(party);
    return {};
}

void PartyWorld::TellOwnParty() { world.area.Send(A2C_update_party{PartyOf(self)}); }

bool PartyWorld::Join(std::uint32_t partyId, std::uint32_t account)
{
    const auto party = parties.find(partyId);
    // The limit is tested before adding: three members admit a fourth, four admit nobody. Refusing
    // an account that has a party keeps each account in at most one, and PartyOf relies on that by
    // returning the first match.
    if (party == parties.end() || party->second.members.size() >= places || PartyOf(account).id != 0) return false;
    party->second.members.push_back({account});
    if (PartyOf(self).id == partyId) TellOwnParty();
    return true;
}

void PartyWorld::Leave(std::uint32_t account)
{
    const std::uint32_t id = PartyOf(account).id;
    if (id == 0) return;
    // Asked before the removal: afterwards a leaving player belongs to no party, and the update
    // that shows the empty party would not be sent.
    const bool isOwn = PartyOf(self).id == id;
    field_party_struct& party = parties[id];
    std::erase_if(party.members, [account](const auto& member) { return member.accountid == account; });
    // Erasing the party ends the life of the reference, so nothing may use it after this. If
    // members remain, the one who joined earliest succeeds the leader: when player 1 leaves a
    // party that 200 and then 202 had joined, 200 leads.
    if (party.members.empty())
        parties.erase(id);
    else if (party.leaderid == account)
        party.leaderid = party.members.front().accountid;
    if (isOwn) TellOwnParty();
}

void PartyWorld::Invite(std::uint32_t partyId, std::uint32_t guest)
{
    invitation = {partyId, guest, DeviceNow()};
    if (guest == self) world.area.Send(A2C_push_invite_party{AsShown(parties.at(partyId))});
}

void PartyWorld::Answer(bool accepts)
{
    if (!invitation) return;
    // Join can still fail here, for instance if the party has filled up since the invitation; the
    // guest's yes then ends as statuserror.
    if (accepts && Join(invitation->partyId, invitation->guest)) return invitation.reset();
    EndInvitation(accepts ? enum_party_invite_response::statuserror : enum_party_invite_response::cancel);
}

void PartyWorld::EndInvitation(enum_party_invite_response::type why)
{
    // Needs a pending invitation, which both callers check first. It is emptied before the message
    // goes out.
    const std::uint32_t guest = std::exchange(invitation, {})->guest;
    if (guest != self) world.area.Send(A2C_push_party_invite_response{static_cast<std::uint32_t>(why), guest});
}

void PartyWorld::Update()
{
    if (!invitation) return;
    const TimeSpan waited = DeviceNow() - invitation->since;
    if (acceptsByItself && invitation->guest != self && waited > thinking) return Answer(true);
    if (waited > timeToAnswer) EndInvitation(enum_party_invite_response::timeoout);
}

} // namespace yondel
