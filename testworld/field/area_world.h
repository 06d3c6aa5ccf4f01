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

    /// Where the player comes in next.
    std::uint32_t block = 1;
    /// Of the game's day, as he comes in.
    std::uint64_t hour = 12;

private:
    void ChangeBlock();

    std::map<std::uint32_t, std::uint64_t> fogs{{1, 1ull << 27}}; // the cell in which he begins is clear
};

} // namespace yondel
