#pragma once
#include "protocol/items.h"
#include "testworld/test_world.h"
#include "testworld/world_piece.h"

namespace yondel {

/// The menu's shop, the yondel's shop with its lottery booth, a salesman, and the stones that the store has sold.
class ShopWorld : public WorldPiece {
public:
    static constexpr std::uint32_t menuShop = 59, coreShop = 60;
    /// Codes of offers.
    static constexpr std::uint32_t potion = 5901, tonic = 5902, sabre = 5904, ticket = 5905, moneyPack = 5907,
                                   dress = 5908, firstBundle = 5911, secondBundle = 5912, booth = 5921, ducats = 5931;
    static constexpr std::uint64_t harvestCoin = 4'000'590'001;

    explicit ShopWorld(TestWorld& world);
    void Keep(Memory& memory) override;
    void HavePast() override { bought[tonic] = 1; }
    /// Takes the price from the purse; of stones, the free ones first.
    bool Pay(std::uint64_t currency, std::uint32_t amount);

    std::map<std::uint32_t, std::uint32_t> bought; // the number bought of each offer
    // Settings that tests can change.
    std::set<std::uint32_t> refused; // offers that the server refuses to sell
    bool hasSalesman = false, offersFlagItem = false;

private:
    shop_struct LineUpOf(std::uint32_t shopCode);
    shopbuylineupitem_result_struct Sell(std::uint32_t code, std::uint32_t count);
    void Recount();
    void Recover(std::uint32_t serial);
    void Drink(const C2A_request_use_stackeditem& request);
    void AddMana(std::uint32_t amount);
    std::vector<flag_struct> OwnedLooks();

    std::size_t countedOrders = 0;
};

} // namespace yondel
