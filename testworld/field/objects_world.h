#pragma once
#include "protocol/field.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"

namespace yondel {

/// Who is in the meadow: the player's yondel in its chosen body, an old woman with a story, two monsters,
/// and a traveller on his round.
class ObjectsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t npc = 100, monster = 101, otherMonster = 102, traveller = 200;
    explicit ObjectsWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// In the block that the player was put into.
    blockobject_struct Npc(std::uint32_t id, vector3_direction_struct place) const;
    blockobject_struct Monster(std::uint32_t id, vector3_direction_struct place) const;
    field_another_playerinformation_struct Player(
        std::uint32_t id, std::string name, vector3_direction_struct place) const;

    /// Off in tests, which bring those whom they need.
    bool hasTraveller = false;
    /// The drama that the NPC tells.
    std::uint32_t story = 1;

private:
    /// The body of this serial or code, if he has one.
    void ChangeBody(std::uint64_t serialOrCode);
    void TellYondel();
    blockobject_struct Object(std::uint32_t id, enum_baseobject_type::type kind, vector3_direction_struct place) const;
    area_position_struct block;
    item_struct body;
    std::uint64_t cover = 0;
    std::optional<DateTime> nextLeg;
    std::size_t leg = 0;
};

} // namespace yondel
