#pragma once
#include "protocol/items.h"
#include "testworld/test_world.h"

namespace yondel {

/// The yondel's facilities and presets. On its first floor stand a gold mine that yields by the clock, a music room
/// and a map table, on the second a drill yard and a barrel that draws mana; a storehouse and a treasury are in the
/// warehouse.
class FacilitiesWorld : public WorldPiece {
public:
    static constexpr std::uint32_t digging = 4601, storehouse = 4602, musicRoom = 4603, treasury = 4604,
                                   mapTable = 4605, drillYard = 4612, rainBarrel = 4615;
    /// Facilities that the player has only if a test gives them.
    static constexpr std::uint32_t pump = 4611, anvil = 4613, partsShed = 4614;

    explicit FacilitiesWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void Keep(Memory& memory) override;
    /// Gives the player a facility; call it before they enter. Without a place it goes into the warehouse.
    void Own(std::uint32_t serial, std::optional<yondl_facility_grid_struct> grid = {});
    /// Puts this character into a facility; 0 takes them out.
    void Occupy(std::uint32_t serial, std::uint32_t character);

    std::uint32_t refusal = 0; // unless 0, the result of every change, which then has no effect

private:
    void Set(const std::vector<setting_yondel_facility_struct>& settings);
    void Collect(const std::vector<std::uint32_t>& serials);
    void AnswerFigures();
    void AnswerPresets();

    std::vector<yondel_facility_struct> installed;
    std::vector<yondel_exterior_slot_struct> presets;
    std::vector<std::uint32_t> favourites; // the player's favourite heroes
    std::uint32_t presents = 0;            // the presents that beasts have given
};

} // namespace yondel
