#pragma once
#include "testworld/world_piece.h"

#include <cstdint>

namespace yondel {

/// The player has seen all tutorials that start by themselves; a test takes the flag of its own away.
class TutorialsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t teacher = 152, warpPoint = 101, clearing = 102;

    explicit TutorialsWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;

    /// Somebody who offers lessons, and the places to which they lead.
    bool hasTeacher = false;

private:
    /// A new player learns to walk and to look around before anything else.
    void TeachNext();
    std::size_t taught = 0;
};

} // namespace yondel
