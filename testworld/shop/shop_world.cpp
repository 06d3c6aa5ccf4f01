/*
 * Plays the server's side of the shops for tests: the handlers registered in the constructor
 * answer requests to open a shop, to buy, to restore stamina and to use potions. A purchase goes
 * through Sell, which checks the offer, takes the price through Pay and has the Purse piece
 * deliver the goods. The map of bought counts ties the parts together: line-ups show it, limits
 * are checked against it, and bought avatar parts are found through it. Recover and Drink work on
 * the purse too, but reply through Purse::Answer with a callback that tells whether the change was
 * made.
 */
#include "testworld/shop/shop_world.h"

#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<ShopWorld> joins;

// Paid stones are a currency of their own, with the code right after that of the free ones, so the
// purse counts the two separately.
constexpr std::uint64_t paidStone = Purse::stone + 1;

// Points of a kind are addressed as an offset from guildPoints, which is why the arena's enum
// value is added to it.
const Purse::Stock stock([](Purse& purse) {
    purse.Give(ShopWorld::harvestCoin, 400);
    purse.Give(Purse::guildPoints + enum_pointitem_type::arena, 120);
});

} // namespace

ShopWorld::ShopWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_request_open_shop>(
        [this](const auto& request) { world.area.Send(A2C_response_open_shop{.lineup = LineUpOf(request.shopcode)}); });
    // A single purchase is answered with the response for several, as a list of one result.
    world.On<C2A_request_buy_shopitem>([this](const auto& request) {
        world.area.Send(A2C_response_buy_shopitems{{Sell(request.shopitemcode, request.count)}});
    });
    world.On<C2A_request_buy_shopitems>([this](const auto& request) {
        A2C_response_buy_shopitems reply;
        // The items are sold one after the other, so an earlier one can use up the money that a
        // later one needs. A refusal is reported in its own result and doesn't undo the sales
        // before it.
        for (const auto& item : request.shopitems) reply.result.push_back(Sell(item.shopitemcode, item.count));
        world.area.Send(reply);
    });
    world.On<C2A_request_open_listingshop>([this](const auto&) {
        // The end is computed anew for each request, so it lies an hour ahead whenever the shop is
        // opened. Without a salesman this handler sends nothing.
        const auto inAnHour = NowInSeconds() + 3600;
        if (hasSalesman)
            world.area.Send(A2C_response_open_listingshop{
                59, inAnHour, {{.shopitemcode = ducats, .buy_count = bought[ducats]}, {.shopitemcode = dress}}});
    });
    world.On<C2A_request_buy_listingshop>([this](const auto& request) {
        // The line-up code serves as the offer's code here and is narrowed to 32 bits for Sell,
        // while the response repeats it as it came.
        const std::uint32_t result = Sell(static_cast<std::uint32_t>(request.lineupcode), request.count).result;
        world.area.Send(A2C_response_buy_listingshop{result, request.code, request.lineupcode, request.count});
    });
    world.On<C2A_request_update_purchase_point>([this](const auto&) { Recount(); });
    world.On<C2A_request_flag>([this](const auto& request) {
        constexpr std::uint64_t avatarItems = 5;
        if (request.flagcategory == avatarItems) world.area.Send(A2C_request_flag{avatarItems, OwnedLooks()});
    });
    world.On<C2A_request_recovery_stamina>([this](const auto& request) { Recover(request.serial); });
    world.On<C2A_request_use_stackeditem>([this](const auto& request) { Drink(request); });
}

void ShopWorld::Keep(Memory& memory) { memory.Keep("shop", bought); }

shop_struct ShopWorld::LineUpOf(std::uint32_t shopCode)
{
    shop_struct shop;
    ForEach(FindOrEmpty(Master().ShopTabLineUpTable, shopCode), [&](const ShopTabLineUpData& tab) {
        // The tab is added before its offers, so back() below refers to it, and a tab without
        // offers is still sent. Reading a count with bought[] inserts a zero for an offer never
        // bought, so zero and absent have to mean the same to readers of the map.
        shop.tabs.push_back({.tab_category = tab.tabCategory});
        for (const auto offer :
            All(Master().ShopTabLineUpItemTable, Is(&ShopTabLineUpItemData::tabCode, tab.tabCategory)))
            if (offersFlagItem || !offer->isFlagShopItem)
                shop.tabs.back().items.push_back(
                    {.shopitemcode = offer->shopItemCode, .buy_count = bought[offer->shopItemCode]});
    });
    return shop;
}

bool ShopWorld::Pay(std::uint64_t currency, std::uint32_t amount)
{
    Purse& purse = world.Piece<Purse>();
    // The part of the price that this currency can cover. For a price of 100 with 30 free stones
    // it is 30, and the other 70 are taken as paid stones in the same call to Take.
    const std::uint32_t free = std::min(amount, purse.Count(currency));
    if (currency == Purse::stone && free < amount) return purse.Take({{currency, free}, {paidStone, amount - free}});
    return purse.Take({{currency, amount}});
}

// The order of the checks decides which error is reported, and nothing is counted or delivered
// before Pay has succeeded. An unknown code and a refused one get the same error.
shopbuylineupitem_result_struct ShopWorld::Sell(std::uint32_t code, std::uint32_t count)
{
    namespace Result = enum_result_state;
    Purse& purse = world.Piece<Purse>();
    const auto offer = ShopTabLineUpItemTableHelper::Get(code);
    // Reads the count when it is called, so a success reports the count after the sale and a
    // refusal the unchanged one.
    const auto answer = [&](std::uint32_t result) {
        return shopbuylineupitem_result_struct{result, {code, count, bought[code]}};
    };
    if (!offer || refused.contains(code)) return answer(Result::error_shop_stop_lineup);
    // A limit of 0 means no limit. With a limit of 3 and 2 already bought, one more passes because
    // 3 isn't above 3, and two more are refused.
    if (offer->sellLimit != 0 && bought[code] + count > offer->sellLimit)
        return answer(Result::error_shop_buy_limit_over);
    if (!Pay(offer->priceCode, offer->priceCount * count)) return answer(Result::error_shop_price_less);
    // Purchases are counted here, not pieces: buying an offer of 5 pieces 3 times adds 3 to the
    // count and delivers 15 pieces.
    bought[code] += count;
    world.Piece<RewardsWorld>().Count(RewardsWorld::thingsBought, count);
    purse.Deliver(offer->itemCode, offer->itemCount * count);
    return answer(Result::success);
}

/// The avatar parts that a new player can choose, the player's gender, and the parts that have been bought.
std::vector<flag_struct> ShopWorld::OwnedLooks()
{
    const auto& own = world.Visitor().avatar;
    // An empty avatar has no element to read, so the player then counts as gender 0.
    const std::uint64_t gender = own.empty() ? 0 : own[enum_avatar_index::gender];
    // Parts with the same index share one value, with a bit for each: bits 0 and 3 together give
    // 9. The shifted 1 must be 64 bits wide, or bits from 32 up couldn't be set.
    std::map<std::uint64_t, std::int64_t> flags;
    ForEach(Master().AvatarItemTable, [&](const AvatarItemData& look) {
        const bool isOwn = look.part == AVATAR_PART::GENDER && static_cast<std::uint64_t>(look.gender) == gender;
        // A part that no shop offers has no entry here, so the pointer is tested before its count
        // is looked up.
        const auto offer = ShopTabLineUpItemTableHelper::GetByItemCode(look.code);
        if (look.isInitialSelectable || isOwn || (offer && bought[offer->shopItemCode] != 0))
            flags[look.flagIndex] |= std::int64_t{1} << look.flagBitCount;
    });
    std::vector<flag_struct> owned;
    for (const auto& [index, value] : flags) owned.push_back({.index = index, .value = value});
    return owned;
}

void ShopWorld::Recount()
{
    constexpr std::uint32_t stonesPerOrder = 100; // as many as the account service credits
    Purse& purse = world.Piece<Purse>();
    // countedOrders remembers how far the list has been worked through, so each order is credited
    // once. With 3 orders credited and 1 counted, this gives 200 stones; asked again, it gives
    // none, but the totals are still sent.
    for (; countedOrders < world.accounts.credited.size(); ++countedOrders) purse.Give(paidStone, stonesPerOrder);
    purse.Update();
    world.area.Send(A2C_response_update_purchase_point{purse.Count(paidStone), purse.Count(Purse::stone)});
}

void ShopWorld::Recover(std::uint32_t serial)
{
    constexpr std::uint32_t price = 100;
    Purse& purse = world.Piece<Purse>();
    purse.Answer(A2C_response_recovery_stamina{.serial = serial}, [&](auto&) {
        const auto& heroes = purse.Owned().character.characters;
        const auto owned = std::ranges::find(heroes, serial, &characterinformation_struct::serial);
        // The hero is looked up before the price is taken, so an unknown serial costs nothing.
        if (owned == heroes.end() || !Pay(Purse::stone, price)) return false;
        characterinformation_struct hero = *owned;
        // Adds a whole maximum instead of filling up to it: 30 of 80 becomes 110.
        hero.stamina.stamina += hero.stamina.maxstamina;
        ++hero.stamina.stamina_recoverycount;
        purse.Put(hero);
        return true;
    });
}

/// Uses a potion that restores stamina or mana.
void ShopWorld::Drink(const C2A_request_use_stackeditem& request)
{
    namespace Effect = enum_stackeditem_effect_type;
    const StackItem& potion = OrEmpty(ItemTableHelper::GetStackItem(request.itemcode));
    const bool isForHero = potion.effectType == Effect::stamina_recovery;
    // Items with other effects get no answer from this handler.
    if (!isForHero && potion.effectType != Effect::mana_recovery) return;
    // The potions of one request work together: 3 potions of 50 restore 150.
    const auto amount = static_cast<std::uint32_t>(potion.effectParam * request.count);
    Purse& purse = world.Piece<Purse>();
    purse.Answer(A2C_response_use_stackeditem{0, request.itemcode, request.count, request.targetserial}, [&](auto&) {
        auto hero = purse.Character(request.targetserial);
        // A missing hero is noticed before the potions are taken, so they aren't used up for
        // nothing. Mana needs no hero, so the target is ignored for it.
        if ((isForHero && !hero) || !purse.Take({{request.itemcode, request.count}})) return false;
        if (isForHero) {
            hero->stamina.stamina += amount;
            ++hero->stamina.stamina_recoverycount;
            purse.Put(*hero);
        } else {
            AddMana(amount);
        }
        return true;
    });
}

/// Adds mana to the current amount, which is the last one sent plus what has recovered since.
void ShopWorld::AddMana(std::uint32_t amount)
{
    // A reference into the last area sent, so the new amount is the starting point of the next
    // call.
    yondel_mana_struct& mana = world.lastArea.self.yondelinfo.mana;
    // A potion can lift the mana above its maximum. The min then makes the missing part 0, where a
    // plain subtraction would wrap around.
    const std::uint64_t missing = mana.maxmana - std::min(mana.mana, mana.maxmana);
    // At least 1, because it is the divisor below and both times can be equal.
    const std::uint64_t whole = std::max<std::uint64_t>(mana.recovery_time - mana.based_at, 1);
    // With 40 of 100 mana and 150 of 600 time units gone, 60 * 150 / 600 = 15 has recovered, so a
    // potion of 20 leads to 75. The inner min stops the recovery at the full missing part.
    mana.mana += amount + static_cast<std::uint32_t>(missing * std::min(Now() - mana.based_at, whole) / whole);
    // The recovery up to now is already in the amount, so counting restarts here. The base never
    // passes the recovery time, which keeps their difference from going below zero.
    mana.based_at = std::min(Now(), mana.recovery_time);
    ++mana.mana_recovery_count;
    world.area.Send(A2C_update_yondel_mana{mana});
}

} // namespace yondel
