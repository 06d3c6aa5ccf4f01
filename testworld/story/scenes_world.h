#pragma once
#include "testworld/world_piece.h"

namespace yondel {

/// A storyteller in the meadow, who offers a cutscene and two event scenes.
class ScenesWorld : public WorldPiece {
public:
    static constexpr std::uint32_t storyteller = 139, question = 3901;
    static constexpr std::uint64_t turnipThief = 2'010'000'100, nightWatch = 1001, greatRace = 1002, bothTales = 1003;

    explicit ScenesWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;

    /// Off in tests, which count the meadow's objects.
    bool hasStoryteller = false;

private:
    bool isAsking = false;
};

} // namespace yondel
