#pragma once
#include "masterdata/records.h"
#include "protocol/field.h"
#include "testworld/test_world.h"

namespace yondel {

/// The area's two blocks. The arch in the north of each leads into the other; the code of each block's warp point is
/// the block's number. The second block has event locations of all kinds, and two more exits in its north-west.
class AreaWorld : public WorldPiece {
public:
    /// Event locations, in both blocks.
    static constexpr std::uint32_t exit = 1, wall = 2, gatheringPoint = 3;
    /// Event locations of the second block. The path and the post lead into the first one. Under the bridge, the player
    /// is offered a stay in other areas. The weather changes whenever the player enters the stone circle.
    static constexpr std::uint32_t path = 4, post = 5, offer = 6, stoneCircle = 7;
    static constexpr vector3_struct gatheringPlace{-2, 0, -7};

    explicit AreaWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// The block that the player enters next.
    std::uint32_t block = 1;
    /// Puts the player into the middle of the block when the next area is sent; in the meadow, within sight of the
    /// raid's boss.
    void GoTo(std::uint32_t newBlock)
    {
        block = newBlock;
        place = newBlock == 1 ? vector3_direction_struct{-4, 0, 1, 295} : vector3_direction_struct{};
    }
    /// The hour of the game's day at which the player enters.
    std::uint64_t hour = 12;
    /// Whether a returning player continues at the place where they left, and the game's clock runs on. Off in tests,
    /// where each return begins at the same place and hour.
    bool goesOn = false;
    /// The cleared fog of each block, one bit for each cell. The cell in which the player begins is clear.
    std::map<std::uint32_t, std::uint64_t> fogs{{1, 1ull << 27}};

private:
    void ChangeBlock(vector3_direction_struct arrival);
    /// The player gets the materials that grow in the block by stepping on them; then they grow again.
    void Gather();
    bool GrowsHere(const masterdata::HabitatData& material) const;
    /// Places the player in front of the NPC whom they address, so that the two rarely hide each other.
    void FaceNpc(std::uint32_t id);
    const baseinformation_struct* MonsterBeside(const vector3_direction_struct& at) const;
    /// Returns the place, or if a monster stands beside it, one a little further back on the player's way.
    vector3_direction_struct AwayFromMonsters(vector3_direction_struct at) const;

    vector3_direction_struct place; // where the player stopped last, if `goesOn`
    bool isSpecialWeather = false;  // in the second block
    std::uint32_t addressed = 0;    // the object that the player has just touched
    std::uint64_t dawn = 0;         // the server time at which the game's day began

    std::optional<DateTime> regrowth;
};

} // namespace yondel
