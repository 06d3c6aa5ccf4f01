/*
 * Plays the server's side of the lotteries: it lists the offers, sells draws, takes tickets and
 * gives the daily draw. Each kind of draw ends in Draw, which walks the lottery's prize lists and
 * lets Give hand over one prize at a time. Two counters carry the state and go to Memory: the
 * purchases decide what is still on sale, and the prizes drawn decide which one comes next.
 */
#include "testworld/shop/lottery_world.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/shop/shop_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<LotteryWorld> joins;

} // namespace

LotteryWorld::LotteryWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_request_preparation_lottery_packs>([this](const auto&) {
        constexpr std::uint64_t twoDays = 2 * 86'400 + 600;
        preparation_lottery_packs special{.category = static_cast<std::uint32_t>(LOTTERY_CATEGORY::SPECIAL)};
        const auto offer = [&](std::uint64_t code) {
            const bool endsSoon = code == oneHero || code == fiveHeroes;
            if (IsOnSale(code))
                special.pack_data.push_back(
                    {.code = code, .can_buy = DrawsLeft(code), .alive_sec = endsSoon ? twoDays : 0});
        };
        ForEach(Master().LotterySaleSettingTable, [&](const LotterySaleSettingData& group) {
            offer(group.leftPackCode);
            offer(group.rightPackCode);
        });
        if (offersFlagGacha) offer(festival);
        world.area.Send(A2C_response_preparation_lottery_packs{{special}});
    });
    world.On<C2A_request_buy_lottery_pack>([this](const auto& request) {
        world.Piece<Purse>().Answer(A2C_response_buy_lottery_pack{.code = request.code}, [&](auto& reply) {
            const auto lottery = LotteryTableHelper::GetLotteryData(request.code);
            // IsOnSale lets a used-up lottery through if no step follows it, so DrawsLeft is asked
            // as well. Pay comes last because the conditions stop at the first refusal: nothing is
            // charged for a draw that can't be had.
            if (!lottery || !IsOnSale(request.code) || DrawsLeft(request.code) == 0 ||
                !world.Piece<ShopWorld>().Pay(lottery->priceCode, lottery->priceCount))
                return false;
            ++bought[request.code];
            Draw(request.code, 1, reply.items, reply.exclude_items);
            for (const auto& bonus : lottery->lotteryBonusList) {
                world.Piece<Purse>().Deliver(bonus.itemCode, bonus.count);
                reply.items.push_back({.item_code = bonus.itemCode, .item_count = bonus.count, .isbonus = true});
            }
            world.Piece<RewardsWorld>().OnDeed(RewardsWorld::prizeDrawn);
            return true;
        });
    });
    world.On<C2A_request_use_ticket>([this](const auto& request) {
        Purse& purse = world.Piece<Purse>();
        purse.Answer(A2C_response_use_ticket{.itemcode = request.itemcode, .count = request.count}, [&](auto& reply) {
            if (request.itemcode != ticket || !purse.Take({{ticket, request.count}})) return false;
            Draw(gatherers, request.count, reply.getitems, reply.getitems);
            return true;
        });
    });
    world.On<C2A_request_get_login_bonus>([this](const auto&) {
        A2C_response_get_login_bonus reply{
            .result = enum_result_state::error_not_award, .next = 86'400, .code = gatherers};
        // The setting isn't reset here, so each request gets a draw while it is on.
        if (hasDailyDraw) {
            reply.result = enum_result_state::success;
            Draw(gatherers, 1, reply.items, reply.exclude_items);
        }
        world.area.Send(reply);
    });
}

void LotteryWorld::Keep(Memory& memory) { memory.Keep("lottery", drawn, bought); }

/// -1 for a lottery without a limit.
std::int32_t LotteryWorld::DrawsLeft(std::uint64_t code)
{
    // A purchase needs a draw left, so the count stays within the limit and the unsigned
    // difference doesn't wrap.
    const std::uint32_t limit = OrEmpty(LotteryTableHelper::GetLotteryData(code)).canBuy;
    return limit == 0 ? -1 : static_cast<std::int32_t>(limit - bought[code]);
}

/// Of a lottery with steps, only the current one is on sale.
bool LotteryWorld::IsOnSale(std::uint64_t code)
{
    // With two steps of one draw each, only the first is on sale at the start. Once bought, it has
    // 0 left and a successor, so it gives way to the second. The second has no successor and stays
    // listed with 0 left. A previous step without a limit has -1 left and would hold back the next
    // for good.
    const auto lottery = LotteryTableHelper::GetLotteryData(code);
    if (!lottery || (lottery->prevStepLotteryCode != 0 && DrawsLeft(lottery->prevStepLotteryCode) != 0)) return false;
    return DrawsLeft(code) != 0 || !LotteryTableHelper::GetNextStepUpGacha(code);
}

void LotteryWorld::Draw(std::uint64_t lotteryCode, std::uint32_t times, Prizes& items, Prizes& overflow)
{
    for (const auto& draw : LotteryTableHelper::GetLotteryData(lotteryCode)->lotteryDrawList) {
        const List<LotteryItemData> pool = LotteryTableHelper::GetLotteryItemList(draw.lotteryItemDataCode);
        for (std::uint32_t i = 0; i < draw.count * times; ++i) {
            // The position belongs to the list and not to the lottery, so lotteries that share a
            // list continue each other's order. From a list of three, two draws of two give the
            // prizes 0, 1 and then 2, 0. The list must not be empty.
            items.push_back(Give(pool[drawn[draw.lotteryItemDataCode]++ % pool.size()]));
            if (items.back().item_code == overflowing) overflow.push_back(items.back());
        }
    }
}

bought_lottery_pack_item LotteryWorld::Give(const LotteryItemData& prize)
{
    Purse& purse = world.Piece<Purse>();
    bought_lottery_pack_item won{.item_code = prize.itemCode, .item_count = prize.itemCount};
    if (DataUtility::ToCodeToken(prize.itemCode) == enum_item_code_token::character) {
        const auto hero = CharacterTableHelper::GetCharacterData(prize.itemCode);
        if (std::ranges::count(
                purse.Owned().character.characters, prize.itemCode, &characterinformation_struct::code) == 0) {
            purse.Recruit(hero->code);
            return won;
        }
        // A hero whom the player already has turns into 25 anima of the base character. The hero's
        // own code goes along, which tells the conversion from a plain prize.
        won = {.item_code = DataUtility::TokenToCode(enum_item_code_token::anima) + hero->baseCharacterCode,
            .item_count = 25,
            .convanima_characode = static_cast<std::int64_t>(prize.itemCode)};
    }
    // The overflowing prize is reported but doesn't go to the purse.
    if (won.item_code != overflowing) purse.Deliver(won.item_code, won.item_count);
    return won;
}

} // namespace yondel
