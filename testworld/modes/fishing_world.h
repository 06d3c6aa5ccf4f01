#pragma once
#include "protocol/field.h"
#include "testworld/world_piece.h"

#include "engine/date_time.h"

#include <map>
#include <optional>

namespace yondel {

/// The meadow's pond, fished from its western shore. Its three fish bite in turn; each is landed by one pull within
/// the gauge's good zone.
class FishingWorld : public WorldPiece {
public:
    static constexpr std::uint64_t rod = 18000011001, longRod = 18000011002, worm = 17000011001;
    static constexpr vector3_struct shore{14.5f, 0, -5};

    explicit FishingWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// Off in tests, which count the meadow's event locations and the player's items.
    bool isOpen = false;

private:
    void Land();
    void TellFlags();
    std::vector<fish_ranking_struct> Ranking(const fishing_fish_struct& own) const;

    std::optional<DateTime> bite, escape;
    std::map<std::uint32_t, fishing_fish_struct> largest; // the largest catch of each kind
    std::uint32_t catches = 0;
};

} // namespace yondel
