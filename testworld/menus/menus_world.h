#pragma once
#include "protocol/enums.h"
#include "testworld/world_piece.h"

#include "engine/date_time.h"

#include <optional>

namespace yondel {

/// The field menu's mode, the yondel's experience and mana, the players' web site, and a time limit for the area.
class MenusWorld : public WorldPiece {
public:
    explicit MenusWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// Adds experience that the yondel gets when the player enters its rooms: only there does the client celebrate a
    /// new level.
    void GrowYondel(std::uint32_t experience) { growth += experience; }
    void TakeMana(std::uint32_t amount);
    /// Limits the time in the area. When it is over and the client has confirmed that, the player returns to where they
    /// began.
    void LimitStay(TimeSpan time);
    std::uint32_t mode = enum_menumode::type2;

private:
    void TellGrowth();
    std::uint32_t growth = 0; // experience that the client hasn't been told of
    std::optional<DateTime> limit;
};

} // namespace yondel
