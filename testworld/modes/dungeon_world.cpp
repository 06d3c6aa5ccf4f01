/*
 * Plays the server's side of dungeons: it lists, creates and fills rooms, runs the player's visit
 * to one of them, and serves the elite dungeons, which have no rooms. Enter begins a visit: it
 * takes the ticket, records room, team and end time, and gives Away a function that fills the area
 * with members and monsters. Touching a monster sets rival and hasFought; the next filling of the
 * area counts that battle, and OnArrived then reports it and clears the flag. The script holds the
 * timed steps of the visit, and ownRoom returns to 0 once the player has arrived outside.
 */
#include "testworld/modes/dungeon_world.h"

#include "masterdata/helpers/dungeon_table_helper.h"
#include "protocol/quests.h"
#include "testworld/battle/battle_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/field/away.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/menus/menus_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

namespace Result = enum_result_state;
// self is the player's account id in a room's member list and also the object id in the message
// that stops their walk.
constexpr std::uint32_t self = 1, eliteBoost = 7;
constexpr std::uint64_t keeper = 57001, hound = 57002; // the codes of the boss and the medium boss
constexpr chatmessage_icon_struct face{20, 141};

const WorldPiece::Joins<DungeonWorld> joins;
// Enter takes one ticket for each visit, so this stock pays for five.
const Purse::Stock stock([](Purse& purse) { purse.Give(DungeonWorld::ticket, 5); });

// Times are in milliseconds: InMinutes(5) is Now() + 300'000, and InMinutes(0) is simply now.
std::uint64_t InMinutes(std::uint64_t minutes) { return Now() + minutes * 60'000; }

instancedungeon_account_data_struct Member(std::uint32_t id, std::string name)
{
    return {
        .account_id = id, .name = std::move(name), .icon = face, .status = enum_instancedungeon_member_status::living};
}

/// The hero whom a member looks like.
std::uint64_t HeroLike(std::uint32_t account)
{
    constexpr std::uint64_t heroes = 60'134'000'000, man = 4703, woman = 4804;
    constexpr std::uint64_t known[] = {203, 303, 402, 802, 3703, 3303, 3404}; // Corin, Ilse, Maro, Wren, Osk, Pia, Rune
    // Accounts 200 to 206 pick from the table: 203 gives index 3 and with it 802, Wren's hero.
    // Below 200 the unsigned subtraction wraps to a huge index, which fails the size check too, so
    // those accounts get the man or the woman by even or odd id, as do the ones above 206.
    const std::uint32_t index = account - 200;
    return heroes + (index < std::size(known) ? known[index] : account % 2 == 0 ? man : woman);
}

std::int32_t BattleWith(std::uint64_t monster) { return monster == keeper ? 5701 : 5702; }

using Rewards = std::vector<result_item_struct>;
/// The rewards that the dungeon's menu lists.
Rewards RewardsOf(std::uint32_t code)
{
    const InstanceDungeonData& dungeon = OrEmpty(InstanceDungeonTableHelper::Get(code));
    // A list can be named under both the personal and the join rewards; the set keeps it once.
    // Personal {3, 5} and join {5, 2} give the lists 2, 3 and 5, in that order.
    std::set<std::uint32_t> lists(dungeon.personalRewardCode.begin(), dungeon.personalRewardCode.end());
    lists.insert(dungeon.joinRewardCode.begin(), dungeon.joinRewardCode.end());
    Rewards rewards;
    for (const std::uint32_t list : lists)
        for (const auto& reward : InstanceDungeonRewardTableHelper::Get(list))
            rewards.push_back({reward->itemCode, static_cast<std::uint32_t>(reward->itemCount)});
    return rewards;
}

/// Adds the blessing of the elite dungeons to the player's boosts, or extends it.
std::vector<boost_struct> BlessUntil(std::uint64_t end, std::vector<boost_struct>& boosts)
{
    // Erasing first keeps a single blessing in the list, so an extension replaces the old end
    // time. The caller's list is changed in place, and the returned copy is for a message.
    std::erase_if(boosts, [](const boost_struct& boost) { return boost.type == eliteBoost; });
    boosts.push_back({.type = eliteBoost, .value = 200, .expired_at = end, .from_item_code = DungeonWorld::blessing});
    return boosts;
}

} // namespace

DungeonWorld::DungeonWorld(TestWorld& in) : WorldPiece(in)
{
    // The right side of an assignment is evaluated first since C++17, so id++ takes effect after
    // the old id has been used for minutes and member. The first room is 1 with 18 minutes and
    // Signy, account 211; the last is 8 with 39 minutes and Hale, account 218. Adding 210 keeps
    // even ids even, so HeroLike gives Hale the man's looks and Signy the woman's.
    for (std::uint32_t id = 1;
        const char* name : {"First time here", "Slow and steady", "Before dinner", "Moss collectors", "Bring a lantern",
            "No goats, please", "Second try", "After dinner"})
        rooms[id++] = {vault, name, "", 15 + 3 * id, {Member(210 + id, id % 2 == 0 ? "Hale" : "Signy")}};
    rooms[openRoom] = {vault, "All welcome", "", 30, {Member(201, "Ilse"), Member(202, "Maro")}};
    rooms[lockedRoom] = {vault, "Corin's room", "moss", 75, {Member(200, "Corin")}};
    rooms[fullRoom] = {
        vault, "Quick run", "", 25, {Member(203, "Wren"), Member(204, "Osk"), Member(205, "Pia"), Member(206, "Rune")}};
    ServeRooms();
    ServeRun();
    ServeElite();
}

// Keeps the stored end while at least five minutes are left and otherwise starts a whole new
// period. A room of 30 minutes first seen at 12:00 closes at 12:30; asked at 12:24 it still says
// 12:30, asked at 12:26 it moves to 12:56.
std::uint64_t DungeonWorld::Room::End()
{
    constexpr std::uint64_t leastMinutes = 5;
    if (end < InMinutes(leastMinutes)) end = InMinutes(minutes);
    return end;
}

void DungeonWorld::ServeRooms()
{
    world.On<C2A_request_instancedungeon_list>([this](const auto& ask) {
        world.area.Send(A2C_response_instancedungeon_list{ask.dungeoncode, ask.count, List(ask.dungeoncode, "")});
    });
    world.On<C2A_request_instancedungeon_search_keyword>([this](const auto& ask) {
        world.area.Send(A2C_response_instancedungeon_search_keyword{
            ask.dungeoncode, ask.keyword, List(ask.dungeoncode, ask.keyword)});
    });
    world.On<C2A_request_instancedungeon_room_detail>([this](const auto& ask) {
        // A request for an unknown room gets no answer.
        if (!rooms.contains(ask.instancedungeonid)) return;
        Room& room = rooms.at(ask.instancedungeonid);
        world.area.Send(A2C_response_instancedungeon_room_detail{
            {ask.instancedungeonid, room.code, room.name, room.End(), room.members, !room.password.empty()}});
    });
    world.On<C2A_request_instancedungeon_create>([this](const auto& ask) {
        // Create runs to its end, with Enter and the call to Away, before the reply that carries
        // its result is sent.
        world.area.Send(A2C_response_instancedungeon_create{Create(ask.param, ask.customteam)});
    });
    // Light dungeons pass an empty team, so Enter adds no characters to the player's entry and
    // ownTeam has no slots.
    world.On<C2A_request_instancelightdungeon_create>(
        [this](const auto& ask) { world.area.Send(A2C_response_instancelightdungeon_create{Create(ask.param, {})}); });
    world.On<C2A_request_instancedungeon_join>([this](const auto& ask) {
        world.area.Send(A2C_response_instancedungeon_join{
            Enter(ask.dungeoncode, ask.instancedungeonid, ask.password, ask.customteam)});
    });
    world.On<C2A_request_instancelightdungeon_join>([this](const auto& ask) {
        world.area.Send(
            A2C_response_instancelightdungeon_join{Enter(ask.dungeoncode, ask.instancedungeonid, ask.password, {})});
    });
}

// The keyword may stand anywhere in the name, and case matters: "Quick" finds "Quick run", "quick"
// does not. Asking a listed room for its end can renew it, which is why the rooms are not const
// here.
std::vector<instancedungeon_list_struct> DungeonWorld::List(std::uint32_t code, const std::string& keyword)
{
    std::vector<instancedungeon_list_struct> list;
    for (auto& [id, room] : rooms) {
        if (room.code != code || room.name.find(keyword) == std::string::npos) continue;
        list.push_back({id, code, room.name, room.End(), {}, !room.password.empty()});
        for (const auto& member : room.members) list.back().members.push_back(member.account_id);
    }
    return list;
}

// The ticket is checked before the room is made; otherwise a refusal in Enter would leave an empty
// room in the list. The new id is one above the highest, so 24 while fullRoom is the last. Enter
// gets the room's own password and therefore accepts it.
std::uint32_t DungeonWorld::Create(const instancedungeon_create_struct& wish, const battleformation_struct& team)
{
    if (world.Piece<Purse>().Count(ticket) == 0) return Result::error_instancedungeon_less_ticket;
    const std::uint32_t id = rooms.empty() ? 1 : rooms.rbegin()->first + 1;
    rooms[id] = {wish.dungeoncode, wish.name, wish.password};
    return Enter(wish.dungeoncode, id, wish.password, team);
}

// Room 0 stands for a quick join and leads to openRoom. The ticket is taken after the other
// checks, so a full room or a wrong password costs nothing. From there on nothing can refuse, and
// the visit's state is set before Away is told to go. The result is 0 on success and an error code
// otherwise.
std::uint32_t DungeonWorld::Enter(
    std::uint32_t code, std::uint32_t roomId, const std::string& password, const battleformation_struct& team)
{
    const auto found = rooms.find(roomId == 0 ? openRoom : roomId);
    if (found == rooms.end()) return Result::error_instancedungeon_no_instanceid;
    Room& room = found->second;
    if (room.members.size() >= 4) return Result::error_instancedungeon_limit_member;
    if (room.password != password) return Result::error_instancedungeon_password;
    if (!world.Piece<Purse>().Take({{ticket, 1}})) return Result::error_instancedungeon_less_ticket;
    room.members.push_back(Member(self, world.Visitor().name));
    // A slot with serial 0 is empty and brings no character.
    for (const battleformation_slot_struct& slot : team.slots)
        if (slot.serial != 0) room.members.back().characters.push_back({slot.serial, 100});
    ownTeam = team;
    ownRoom = found->first;
    // The visit keeps its own copy of the end, because a later End() may renew the room's. PlanEnd
    // reads runEnd and must come after this line.
    runEnd = room.End();
    PlanEnd();
    // These belong to the visit and not to the room, so they start afresh even in a room that was
    // visited before. Clearing the spoils keeps the items of earlier battles out of this visit's
    // list.
    bossHp = 1;
    isNew = true;
    world.Piece<BattleWorld>().spoils.clear();
    isHoundBeaten = false;
    // This function fills the area on entry and again after a battle, which is why it first counts
    // the battle just fought. It leaves hasFought set, because OnArrived still needs it to
    // announce the boss's defeat.
    world.Piece<Away>().Go(OrEmpty(InstanceDungeonTableHelper::Get(code)).areaCode, [this](A2C_area_initialize& start) {
        if (hasFought && world.Piece<BattleWorld>().IsWon()) {
            isHoundBeaten |= rival == hound;
            // A half is exact in binary, so two wins take the health from 1 over 0.5 to exactly 0,
            // and the comparisons with 0 can be relied on.
            if (rival == keeper) bossHp -= 0.5f;
            for (auto& member : rooms.at(ownRoom).members)
                if (member.account_id == self) member.contribution += 500;
        }
        const ObjectsWorld& objects = world.Piece<ObjectsWorld>();
        // The other members stand in a row, two apart: in openRoom account 201 is at x = -4 and
        // 202 at x = -2. The player is skipped before x moves on, so no gap is left for them.
        for (float x = -6; const auto& member : rooms.at(ownRoom).members) {
            if (member.account_id == self) continue;
            start.another.push_back(objects.Player(member.account_id, member.name, {x += 2, 0, 3}));
            auto& shown = start.another.back().displayinfo.displayercharacter;
            shown.code = HeroLike(member.account_id);
            shown.avatar = LookOf(shown.code);
        }
        // The event argument carries the same battle code that the touch handler later puts into
        // the battle.
        const auto add = [&](std::uint32_t id, std::uint64_t code, vector3_direction_struct place) {
            blockobject_struct& monster =
                start.areas.blocks.front().blockobjects.emplace_back(objects.Monster(id, place));
            monster.baseinformatin.code = code;
            monster.eventarg = {BattleWith(code)};
        };
        // A beaten monster is left out when the area is filled again.
        if (bossHp > 0) add(boss, keeper, {3, 0, 8, 180});
        if (!isHoundBeaten) add(mediumBoss, hound, {-9, 0, 9, 160});
        world.area.Send(start);
    });
    return 0;
}

// Needs a current room: with ownRoom at 0, at() would throw, since the ids given out here start at
// 1.
instancedungeon_information_struct DungeonWorld::Information() const
{
    return {ownRoom, rooms.at(ownRoom).password, 0, bossHp};
}

void DungeonWorld::ServeRun()
{
    world.On<C2A_request_instancedungeon_account_data>(
        [this](const auto&) { world.area.Send(A2C_response_instancedungeon_account_data{rooms.at(ownRoom).members}); });
    world.On<C2A_request_instancedungeon_information>(
        [this](const auto&) { world.area.Send(A2C_response_instancedungeon_information{Information()}); });
    world.On<C2A_request_instancedungeon_formation_change>([this](const auto& ask) {
        // The new team is kept for the next battle, not just echoed.
        ownTeam = ask.customteam;
        world.area.Send(A2C_response_instancedungeon_formation_change{0, ownTeam});
    });
    world.On<C2A_end_area_initialize>([this](const auto&) { OnArrived(); });
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        // Touches of other objects are ignored, and once the time is up no new battle can begin.
        if ((touch.toobjectid != boss && touch.toobjectid != mediumBoss) || Now() >= runEnd) return;
        rival = touch.toobjectid == boss ? keeper : hound;
        // in front of the monster; otherwise the player would walk on into its body until the battle is loaded
        world.area.Send(A2C_block_move_stop{{{self, {rival == keeper ? 3.f : -9.f, 0, 6}}}});
        // Set when the battle starts, so that EndRun holds back for as long as it lasts.
        hasFought = true;
        BattleWorld& battles = world.Piece<BattleWorld>();
        battles.Send(ownTeam);
        A2C_battle_initialize start = battles.StartAgainst(rival);
        start.battle_base.battlecode = BattleWith(rival);
        // Only the boss yields items; a battle with the hound finds none.
        battles.Begin(start, {.finds = rival == keeper ? RewardsOf(rooms.at(ownRoom).code) : Rewards()});
    });
    world.On<C2A_request_instancedungeon_getitemhistory>([this](const auto&) {
        world.area.Send(A2C_response_instancedungeon_getitemhistory{world.Piece<BattleWorld>().spoils});
    });
    world.On<C2A_request_instancedungeon_exit>([this](const auto&) {
        world.area.Send(A2C_response_instancedungeon_exit{});
        world.Piece<Away>().Return();
    });
}

// True in the area of whichever dungeon the table lists; it does not compare the area with
// ownRoom.
bool DungeonWorld::IsInside() const
{
    const std::uint32_t area = world.Piece<Away>().Area();
    return bool(First(InstanceDungeonTableHelper::InstanceDungeonTable(), Is(&InstanceDungeonData::areaCode, area)));
}

void DungeonWorld::PlanEnd()
{
    constexpr std::int64_t minute = 60'000;
    // Signed, so that subtracting the minutes below cannot wrap around when little time is left.
    const auto left = static_cast<std::int64_t>(runEnd - Now());
    // Drops the timers of an earlier visit, which would otherwise end this one too soon. With 30
    // minutes left, the notices come after 25 and 29 minutes and EndRun after 30.
    script.Clear();
    for (const std::int64_t minutes : {5, 1})
        script.Later(left - minutes * minute,
            [=, this] { world.area.Send(A2C_instancedungeon_limittime{static_cast<std::uint64_t>(minutes)}); });
    script.Later(left, [this] { EndRun(); });
}

void DungeonWorld::EndRun()
{
    constexpr std::int64_t notice = 4000;
    if (hasFought) return; // OnArrived ends it
    world.area.Send(A2C_instancedungeon_event{enum_instancedungeon_eventtype::timeup});
    script.Later(notice, [this] {
        // The player may have left during the four seconds of the notice; leading them out again
        // would be wrong then.
        if (!IsInside()) return;
        world.area.Send(A2C_response_instancedungeon_getitemhistory{world.Piece<BattleWorld>().spoils});
        world.Piece<Away>().Return();
    });
}

// Runs after each arrival in an area, so it handles both the way in and the way out. Outside a
// visit it does nothing.
void DungeonWorld::OnArrived()
{
    if (ownRoom == 0) return;
    if (!IsInside()) {
        // Ends the visit: the remaining timers go first, then the player's place in the room. A
        // room that the player had alone disappears, while one with other members stays. ownRoom
        // is reset last because the lines before it still look up the room.
        script.Clear();
        Room& room = rooms.at(ownRoom);
        std::erase_if(room.members, [](const auto& member) { return member.account_id == self; });
        room.end = 0; // the others open it anew, with a new boss
        if (room.members.empty()) rooms.erase(ownRoom);
        ownRoom = 0;
        return;
    }
    world.area.Send(A2C_update_instancedungeon_lasttime{runEnd});
    if (std::exchange(isNew, false))
        world.area.Send(A2C_show_information_window{enum_information_window::instancedungeon_start});
    // The exchange stands first in the condition, so the flag is cleared whatever the rival was.
    // This has to happen before the check of the time below, because EndRun returns at once while
    // hasFought is set.
    if (std::exchange(hasFought, false) && rival == keeper && bossHp <= 0)
        world.area.Send(
            A2C_instancedungeon_subjugation_boss{{{world.Visitor().name, PortraitOf(world.Visitor().avatar)}}});
    if (Now() >= runEnd) EndRun();
}

// Only works during a visit. The whole member list is sent, not just the new member, whose figure
// appears when the area is next filled.
void DungeonWorld::Join(std::uint32_t accountId, const std::string& name)
{
    auto& members = rooms.at(ownRoom).members;
    members.push_back(Member(accountId, name));
    world.area.Send(A2C_update_instancedungeon_account_data{members});
}

void DungeonWorld::ServeElite()
{
    constexpr std::uint64_t minutesPerUnit = 10;
    // The price is per unit of time: two units cost twice the dungeon's mana.
    const auto takeMana = [this](std::uint32_t dungeon, std::uint32_t units) {
        world.Piece<MenusWorld>().TakeMana(OrEmpty(EliteDungeonTableHelper::Get(dungeon)).mana * units);
    };
    world.On<C2A_request_elite_dungeon_list>(
        [this](const auto&) { world.area.Send(A2C_response_elite_dungeon_list{{{elite}, {elite + 1}}}); });
    world.On<C2A_request_join_elite_dungeon>([=, this](const auto& ask) {
        takeMana(ask.dungeonid, ask.count);
        blessingEnd = InMinutes(minutesPerUnit * ask.count);
        world.area.Send(A2C_responset_join_elite_dungeon{});
        world.Piece<Away>().Go(
            ask.dungeonid, [this, battle = static_cast<std::int32_t>(ask.dungeonid)](A2C_area_initialize& start) {
                // blessingEnd is read when the area is filled, not when the player joined, so a
                // filling after an extension shows the later end.
                BlessUntil(blessingEnd, start.self.boosts);
                const ObjectsWorld& objects = world.Piece<ObjectsWorld>();
                // Assigned, not appended: the block holds these two monsters and nothing else.
                start.areas.blocks.front().blockobjects = {objects.Monster(ObjectsWorld::monster, {-6, 0, 9, 160}),
                    objects.Monster(ObjectsWorld::otherMonster, {7, 0, 8, 230})};
                for (auto& monster : start.areas.blocks.front().blockobjects) monster.eventarg = {battle};
                world.area.Send(start);
            });
    });
    world.On<C2A_request_update_extra_field_conditon>([=, this](const auto& ask) {
        // The area's code serves as the dungeon's id, since joining goes to the area numbered
        // dungeonid.
        takeMana(world.Piece<Away>().Area(), ask.count);
        // Time still left is kept, and a blessing that has run out is extended from now. One more
        // unit with four minutes left gives 14 minutes; three minutes after the end it gives 10,
        // not 7.
        blessingEnd = std::max(blessingEnd, InMinutes(0)) + minutesPerUnit * ask.count * 60'000;
        world.area.Send(A2C_response_update_extra_field_conditon{});
        // This also updates the boosts in the world's last area, so that record agrees with what
        // the game is told.
        world.area.Send(A2C_notify_update_boost{BlessUntil(blessingEnd, world.lastArea.self.boosts)});
    });
}

} // namespace yondel
