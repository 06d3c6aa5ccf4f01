#pragma once
#include "protocol/items.h"
#include "testworld/test_world.h"

namespace yondel {

/// The yondel's facilities and presets: a gold digging that yields by the clock, a music room and a map table stand on
/// its first floor, a storehouse and a treasury wait in the warehouse.
class FacilitiesWorld : public WorldPiece {
public:
    static constexpr std::uint32_t digging = 4601, storehouse = 4602, musicRoom = 4603, treasury = 4604,
                                   mapTable = 4605;
    explicit FacilitiesWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;

    std::uint32_t refusal = 0; // the result of every change, which then changes nothing

private:
    void Set(const std::vector<setting_yondel_facility_struct>& settings);
    void Collect(const std::vector<std::uint32_t>& serials);
    void AnswerPresets();

    std::vector<yondel_facility_struct> installed;
    std::vector<yondel_exterior_slot_struct> presets;
};

} // namespace yondel
