/*
 * Lets the player pay for a limited time in another area. A touch on the offer plays a drama; its
 * end, or a request that names its own payment, leads to Enter, which charges the player, stores
 * the length of the stay and sends them off. Update waits until Away reports an area and then
 * hands the stored time to the menus.
 */
#include "protocol/field.h"
#include "protocol/quests.h"
#include "testworld/field/area_world.h"
#include "testworld/field/away.h"
#include "testworld/items/purse.h"
#include "testworld/menus/menus_world.h"

namespace yondel {
namespace {

/// Areas in which the player can only stay for a while. A drama in the second block offers them: one for tickets, the
/// other for mana.
class StaysWorld final : public WorldPiece {
public:
    explicit StaysWorld(TestWorld& in) : WorldPiece(in)
    {
        world.On<C2A_block_recttouch>([this](const auto& touch) {
            isOffered = touch.rectid == AreaWorld::offer;
            if (isOffered) world.area.Send(A2C_play_drama{{.code = offers}});
        });
        world.On<C2A_end_play_drama>([this](const auto& end) {
            constexpr std::uint32_t oneTicket = 5;
            // Any end of a drama uses up the offer, so one touch buys at most one stay.
            if (std::exchange(isOffered, false) && end.resultcode == oneTicket) Enter(cellar, 1);
        });
        world.On<C2A_request_areamove_with_cost>([this](const auto& request) {
            for (const stack_item_struct& paid : request.stackitems) Enter(request.code, paid.count);
        });
    }

    void Update() override
    {
        if (stay && world.Piece<Away>().Area() != 0) world.Piece<MenusWorld>().LimitStay(*std::exchange(stay, {}));
    }

private:
    static constexpr std::uint32_t offers = 4310, cellar = 4310;

    void Enter(std::uint32_t code, std::uint32_t count)
    {
        const WorldAreaData& area = OrEmpty(Find(Master().WorldAreaTable, code));
        // A joinItemNum of zero would divide by zero below.
        if (area.joinItemNum == 0 || count == 0) return;
        if (DataUtility::ToCodeToken(area.joinItemCode) == enum_item_code_token::mana)
            world.Piece<MenusWorld>().TakeMana(count);
        else if (!world.Piece<Purse>().Take({{area.joinItemCode, count}}))
            return;
        // The division gives whole stays: with a limitTime of 60 and 10 items a stay, 20 items
        // give 60 * 1000 * 2 = 120,000 milliseconds.
        stay = TimeSpan{std::int64_t{area.limitTime} * 1000 * (count / area.joinItemNum)};
        world.Piece<Away>().Go(code, [this](A2C_area_initialize& start) { world.area.Send(start); });
    }

    bool isOffered = false;
    std::optional<TimeSpan> stay;
};

const WorldPiece::Joins<StaysWorld> joins;

} // namespace
} // namespace yondel
