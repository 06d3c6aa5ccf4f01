/*
 * Plays the server's part for the yondel's mana and experience, the time limit of an area and the
 * web site's default answers. Mana and experience live in world.lastArea, where buying, spending,
 * growing and keeping them all work on the same values, and Describe copies them into the next
 * area. A time limit runs from LimitStay through Update, which tells the client that it is over,
 * to the client's confirmation, which sends the player back.
 */
#include "testworld/menus/menus_world.h"

#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "testworld/field/area_world.h"
#include "testworld/field/away.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/shop/shop_world.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

const WorldPiece::Joins<MenusWorld> joins;

constexpr TimeSpan minute{60'000};
std::uint64_t ServerTime(DateTime date) { return static_cast<std::uint64_t>(date.milliseconds); }

} // namespace

MenusWorld::MenusWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_response_leave_area_limited_time>([this](const auto&) {
        world.Piece<Away>().ReturnLater();
        world.Piece<AreaWorld>().GoTo(1);
        world.SendArea();
    });
    world.On<C2A_request_recovery_mana>([this](const auto&) {
        constexpr std::uint32_t price = 100;
        yondel_mana_struct& mana = world.lastArea.self.yondelinfo.mana;
        world.Piece<Purse>().Answer(A2C_response_recovery_mana{}, [&](auto& reply) {
            // Payment comes first: when it fails, the mana, its recovery time and the count are
            // still untouched.
            if (!world.Piece<ShopWorld>().Pay(Purse::stone, price)) return false;
            mana.mana = mana.maxmana;
            mana.recovery_time = ServerTime(DeviceNow());
            ++mana.mana_recovery_count;
            // The assignment inside the braces fills the reply and the update with the same
            // values, so it has to follow the changes above.
            world.area.Send(A2C_update_yondel_mana{reply.mana = mana});
            return true;
        });
    });
    // The client sends this request whenever the player enters the yondel's rooms.
    world.On<C2A_request_acquired_dramabonus_characters>([this](const auto&) { TellGrowth(); });
    world.accounts.http.Answer("/auth/export_tokens", {.body = R"({"link_export_token": "s3cret-export"})"});
    world.gate.Answer(
        "/api/", {.body = R"({"code": "success", "message": "", "url": "https://fellary.example/posts/1"})"});
}

void MenusWorld::Describe(A2C_area_initialize& start)
{
    auto& yondel = start.self.yondelinfo;
    // A new player starts with 35 experience, while one who already has 80 keeps 80.
    yondel.exp = std::max(world.lastArea.self.yondelinfo.exp, 35u);
    yondel.mana = world.lastArea.self.yondelinfo.mana;
    // A maximum of 0 means that no mana has been set yet, so the starting values below are used
    // once.
    if (yondel.mana.maxmana != 0) return;
    // These numbers fit the rate in TakeMana: 40 missing mana take 20 minutes, of which one has
    // passed since based_at.
    yondel.mana = {.mana = 60,
        .maxmana = 100,
        .based_at = ServerTime(DeviceNow() - minute),
        .recovery_time = ServerTime(DeviceNow()) + 19 * 60'000};
}

void MenusWorld::Keep(Memory& memory)
{
    auto& yondel = world.lastArea.self.yondelinfo;
    memory.Keep("mana", yondel.mana);
    memory.Keep("yondel", yondel.exp, growth);
}

void MenusWorld::TakeMana(std::uint32_t amount)
{
    constexpr std::uint64_t timePerMana = 30'000;
    yondel_mana_struct& mana = world.lastArea.self.yondelinfo.mana;
    const std::uint64_t now = ServerTime(DeviceNow());
    // The mana that is still missing follows from the time left: 19 minutes give 38, and taking 10
    // makes it 48, so 52 of 100 remain and recovery takes 24 minutes. max() keeps the unsigned
    // difference from wrapping when the recovery time has passed.
    const std::uint64_t missing = (std::max(mana.recovery_time, now) - now) / timePerMana + amount;
    // Capping the missing amount at the maximum stops the mana at 0.
    mana.mana = mana.maxmana - static_cast<std::uint32_t>(std::min<std::uint64_t>(missing, mana.maxmana));
    mana.based_at = now;
    mana.recovery_time = now + (mana.maxmana - mana.mana) * timePerMana;
    world.area.Send(A2C_update_yondel_mana{mana});
}

void MenusWorld::TellGrowth()
{
    constexpr std::uint32_t most = 200; // the experience of the highest level
    std::uint32_t& exp = world.lastArea.self.yondelinfo.exp;
    // The inner exchange() empties growth as it is read, so it counts once. With 190 experience
    // and a growth of 20 the result is 200, and the rest is lost.
    const std::uint32_t before = std::exchange(exp, std::min(exp + std::exchange(growth, 0), most));
    if (exp != before) world.area.Send(A2C_update_yondel_experience{before, exp});
}

void MenusWorld::OnEnter()
{
    // A limit doesn't carry over into the next area, so LimitStay has to be called after entering.
    limit.reset();
    world.area.Send(A2C_update_menu{{.mode = mode}});
}

void MenusWorld::LimitStay(TimeSpan time)
{
    limit = DeviceNow() + time;
    world.area.Send(A2C_notify_area_limit_time{ServerTime(*limit)});
}

void MenusWorld::Update()
{
    if (!limit || DeviceNow() < *limit) return;
    // Cleared before the message goes out, so that the next Update doesn't send it again.
    limit.reset();
    world.area.Send(A2C_notify_leave_area_limited_time{});
}

} // namespace yondel
