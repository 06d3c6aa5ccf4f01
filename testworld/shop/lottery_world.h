#pragma once
#include "masterdata/records.h"
#include "protocol/items.h"
#include "testworld/test_world.h"
#include "testworld/world_piece.h"

namespace yondel {

/// Lotteries for stones and for tickets. Each gives its prizes in a fixed order, which continues with the next draw.
class LotteryWorld : public WorldPiece {
public:
    static constexpr std::uint64_t oneHero = 5901, fiveHeroes = 5902, gatherers = 5911, festival = 5931;
    static constexpr std::uint64_t ticket = 8'000'590'003;
    /// A prize for which there is never room.
    static constexpr std::uint64_t overflowing = 1'000'540'003;

    explicit LotteryWorld(TestWorld& world);
    void Keep(Memory& memory) override;

    // Settings that tests can change.
    bool hasDailyDraw = false;
    bool offersFlagGacha = false;

private:
    using Prizes = std::vector<bought_lottery_pack_item>;
    std::int32_t DrawsLeft(std::uint64_t code);
    bool IsOnSale(std::uint64_t code);
    void Draw(std::uint64_t lotteryCode, std::uint32_t times, Prizes& items, Prizes& overflow);
    bought_lottery_pack_item Give(const LotteryItemData& prize);

    std::map<std::uint32_t, std::uint32_t> drawn;  // the number of prizes drawn from each list
    std::map<std::uint64_t, std::uint32_t> bought; // the number of draws bought from each lottery
};

} // namespace yondel
