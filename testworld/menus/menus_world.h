#pragma once
#include "protocol/enums.h"
#include "testworld/world_piece.h"

#include "engine/date_time.h"

#include <optional>

namespace yondel {

/// The mode of the menus, the yondel's experience and mana, the players' web site, and a time limit for the area.
class MenusWorld : public WorldPiece {
public:
    explicit MenusWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// The yondel learns from what its traveller does as soon as they come to its rooms: only there does the client
    /// celebrate a new level.
    void GrowYondel(std::uint32_t experience) { growth += experience; }
    void TakeMana(std::uint32_t amount);
    /// When it is over and he has been told, he is put back where he began.
    void LimitStay(TimeSpan time);
    std::uint32_t mode = enum_menumode::type2;

private:
    void TellGrowth();
    std::uint32_t growth = 0; // of which the yondel doesn't know yet
    std::optional<DateTime> limit;
};

} // namespace yondel
