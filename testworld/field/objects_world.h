#pragma once
#include "protocol/field.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"

namespace yondel {

/// The meadow's objects: the player's yondel in its chosen body, Old Tamsin with a story, two monsters, and a traveller
/// who walks around.
class ObjectsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t npc = 100, monster = 101, otherMonster = 102, traveller = 200;
    explicit ObjectsWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// These functions return an object for the meadow, the area's first block.
    blockobject_struct Npc(std::uint32_t id, vector3_direction_struct place) const;
    blockobject_struct Monster(std::uint32_t id, vector3_direction_struct place) const;
    field_another_playerinformation_struct Player(
        std::uint32_t id, std::string name, vector3_direction_struct place) const;

    /// Off in tests, which add the players that they need.
    bool hasTraveller = false;
    /// Off in tests, since the mark over Old Tamsin's head is one more button, which begins a drama.
    bool marksQuests = false;
    /// A defeated monster is gone until the player comes from another place again, since it would hide them.
    void Defeat(std::uint32_t monsterId) { defeated = monsterId; }
    /// A monster that is in the meadow.
    std::uint32_t PresentMonster() const { return isFirstGone ? otherMonster : monster; }

    /// The drama that the NPC tells.
    std::uint32_t story = 1;

private:
    /// Gives the yondel the body of this serial or code, if the player owns it.
    void ChangeBody(std::uint64_t serialOrCode);
    void TellYondel();
    blockobject_struct Object(std::uint32_t id, enum_baseobject_type::type kind, vector3_direction_struct place) const;
    item_struct body;
    std::uint64_t cover = 0;
    std::uint32_t defeated = 0;
    bool isFirstGone = false;
    std::optional<DateTime> nextLeg;
    std::size_t leg = 0;
};

} // namespace yondel
