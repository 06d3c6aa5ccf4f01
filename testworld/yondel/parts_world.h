#pragma once
#include "protocol/enums.h"
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"
#include "testworld/world_piece.h"

namespace yondel {

/// The yondel's parts: a cannon that can be upgraded twice, and five oak plates, of which two merge into a better one.
/// Facilities are upgraded here, too.
class PartsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t cannon = 4701, firstPlate = 4711, plates = 5;
    static constexpr std::uint32_t forge = 4721; // a facility on the second floor
    static constexpr std::uint64_t cannonCode = 21'000'470'101, plateCode = 21'000'470'201;

    explicit PartsWorld(TestWorld& world);
    void Describe(A2C_area_initialize& start) override;
    void OnEnter() override;
    void Keep(Memory& memory) override;
    /// Mounts the cannon on the roof; call it before the player enters.
    void WearCannon();

    std::vector<equip_yondel_parts_struct> worn;
    std::uint32_t synthesisResult = enum_result_state::success;

private:
    void AnswerWearing();
    void AnswerEvolutions();
    template <class Item> void EndWork(Item& item);
    void TellYondel();
    /// Applies a change to the part or facility with this serial. Returns whether it exists.
    template <class Change> bool ChangeItem(std::uint32_t serial, Change change);
    void Evolve(const C2A_request_evolution& request, bool paysInStones = false);
    void Collect(const evolution_item_struct& item);
    void Merge(const C2A_request_recycle_yondelparts& request);

    std::map<std::uint32_t /*serial*/, std::uint32_t> feeds;
};

} // namespace yondel
