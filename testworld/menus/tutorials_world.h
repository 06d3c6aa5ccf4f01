#pragma once
#include "testworld/world_piece.h"

#include <cstdint>

namespace yondel {

/// All tutorials that start by themselves, and that of the guilds, count as seen; a test clears the flag of the one
/// that it plays.
class TutorialsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t teacher = 152, warpPoint = 101, clearing = 102;

    explicit TutorialsWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;

    /// Whether the meadow has a teacher who offers lessons, and the places to which these lead.
    bool hasTeacher = false;

private:
    /// Begins a new player's next lesson: first walking, then looking around.
    void TeachNext();
    std::size_t taught = 0;
};

} // namespace yondel
