#pragma once
#include "testworld/test_world.h"

#include "protocol/field.h"

namespace yondel {

/// The area's two blocks: the arch in the north of each leads into the other, and each has a warp point of its number.
class AreaWorld : public WorldPiece {
public:
    /// Event locations, in both blocks.
    static constexpr std::uint32_t exit = 1, wall = 2, gatheringPoint = 3;

    explicit AreaWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// Where the player comes in next.
    std::uint32_t block = 1;
    /// To the middle of the block, with the next area.
    void GoTo(std::uint32_t newBlock)
    {
        block = newBlock;
        place = {};
    }
    /// Of the game's day, as he comes in.
    std::uint64_t hour = 12;
    /// Off in tests, in which each return begins at the same place and hour.
    bool goesOn = false;

private:
    void ChangeBlock();
    /// The player gets the leaves by stepping on them; then they grow again.
    void Gather();
    /// Who comes back beside a monster is in a battle again at once.
    bool IsQuiet(const vector3_direction_struct& at) const;

    vector3_direction_struct place; // where he stopped last, while it goes on
    std::uint64_t dawn = 0;         // of the day on which he came

    std::optional<DateTime> regrowth;
    std::map<std::uint32_t, std::uint64_t> fogs{{1, 1ull << 27}}; // the cell in which he begins is clear
};

} // namespace yondel
