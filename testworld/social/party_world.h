#pragma once
#include "protocol/social.h"
#include "testworld/world_piece.h"

#include "engine/date_time.h"

#include <map>

namespace yondel {

/// The player's party and those of some travellers whom the world plays. The travellers have a party of their own, and
/// accept an invitation after a moment.
class PartyWorld : public WorldPiece {
public:
    static constexpr std::uint32_t self = 1, corin = 200, ilse = 201, maro = 202;
    static constexpr std::uint32_t travellersParty = 1;
    explicit PartyWorld(TestWorld& world);
    void Update() override;

    /// If off, an invitation waits for Answer() until its time is over.
    bool acceptsByItself = true;
    // What the travellers do. Invitations come from the leader of the named party.
    void Invite(std::uint32_t partyId, std::uint32_t guest);
    void Answer(bool accepts);
    bool Join(std::uint32_t partyId, std::uint32_t account);
    void Leave(std::uint32_t account);
    /// An empty party for an account without one.
    field_party_struct PartyOf(std::uint32_t account) const;

private:
    void ServeOwnParty();
    void ServeOtherParties();
    /// What others see of a member: guild, place and team as they are now.
    field_party_member_struct Member(std::uint32_t account) const;
    field_party_formation_struct OwnTeam() const;
    field_party_struct AsShown(field_party_struct party) const;
    void TellOwnParty();
    void EndInvitation(enum_party_invite_response::type why);

    struct Invitation {
        std::uint32_t partyId, guest;
        engine::DateTime since;
    };
    std::map<std::uint32_t, field_party_struct> parties; // of each member only the account; AsShown adds the rest
    std::optional<Invitation> invitation;
    std::uint32_t lastParty = travellersParty;
};

} // namespace yondel
