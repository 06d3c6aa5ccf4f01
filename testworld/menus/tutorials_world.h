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
    void Keep(Memory& memory) override;

    /// Whether the meadow has a teacher who offers lessons, and the places to which these lead.
    bool hasTeacher = false;

private:
    bool IsTeaching() const;
    /// Begins a new player's next lesson: first walking, then looking around.
    void Teach();
    std::uint32_t learned = 0; // how many of these lessons the new player has finished
};

} // namespace yondel
