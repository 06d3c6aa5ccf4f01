/*
 * Plays the server's part for the objects in the meadow and for the body and cover of the player's
 * yondel. The constructor registers the answers to the client's messages, and Describe() puts the
 * characters into the message that starts an area. If there is a traveller, Describe() also sets
 * the time of their first walk, and Update() then sends them from point to point. Changes to the
 * yondel end in TellYondel(), which updates the remembered area and informs the client.
 */
#include "testworld/field/objects_world.h"

#include "protocol/items.h"
#include "protocol/quests.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/story/quests_world.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

const WorldPiece::Joins<ObjectsWorld> joins;

constexpr item_struct firstBody{.serial = 9001, .itemcode = 20000000001};
// The traveller visits these points in order and goes from the last back to the first.
constexpr vector3_struct travellersRound[] = {{-6, 0, 10}, {-1, 0, 12}, {4, 0, 10}, {0, 0, 9}};

// The purse must hold the first body too, because ChangeBody() looks there. Without it the player
// couldn't change back to that body.
const Purse::Stock stock([](Purse& purse) { purse.Put(firstBody); });

} // namespace

ObjectsWorld::ObjectsWorld(TestWorld& in) : WorldPiece(in), body(firstBody)
{
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        // Talk() is asked only when the NPC is touched, and a true result means that no drama is
        // sent from here. The story is read at the time of the touch, so a test can set it
        // beforehand.
        if (touch.toobjectid == npc && !world.Piece<QuestsWorld>().Talk())
            world.area.Send(A2C_play_drama{{.code = story}});
    });
    world.On<C2A_end_play_drama>([this](const auto&) { world.area.Send(A2C_end_drama{}); });
    world.On<C2A_request_change_yondel_body>([this](const auto& request) { ChangeBody(request.item_serial); });
    world.On<C2A_request_change_yondel_cover>([this](const auto& request) {
        cover = request.covercode;
        TellYondel();
    });
    world.On<C2A_request_equip_yondel_exterior>([this](const auto& request) {
        // The cover is set first because ChangeBody() informs the client, which thus gets both
        // changes in one message.
        cover = request.cover;
        ChangeBody(request.body);
    });
}

blockobject_struct ObjectsWorld::Object(
    std::uint32_t id, enum_baseobject_type::type kind, vector3_direction_struct place) const
{
    blockobject_struct object{.state = enum_blockobjectstate_type::normal};
    object.baseinformatin = {
        .objectid = id, .type = static_cast<std::uint32_t>(kind), .position = TestWorld::meadow, .scale = {1, 1, 1}};
    // The meadow supplies the rest of the position, and just the place and direction within it are
    // replaced.
    object.baseinformatin.position.position = place;
    return object;
}

blockobject_struct ObjectsWorld::Npc(std::uint32_t id, vector3_direction_struct place) const
{
    blockobject_struct object = Object(id, enum_baseobject_type::npccharacter, place);
    object.baseinformatin.code = object.tapmode = 1;
    return object;
}

blockobject_struct ObjectsWorld::Monster(std::uint32_t id, vector3_direction_struct place) const
{
    blockobject_struct object = Object(id, enum_baseobject_type::monstercharacter, place);
    object.baseinformatin.code = 2;
    object.eventarg = {1};
    return object;
}

// The yondel information stays empty, so a caller who wants the player to have a yondel fills in
// its body.
field_another_playerinformation_struct ObjectsWorld::Player(
    std::uint32_t id, std::string name, vector3_direction_struct place) const
{
    field_another_playerinformation_struct player;
    auto& shown = player.displayinfo;
    shown.account_id = id;
    // The remainder keeps levels between 8 and 14. Id 300, for example, leaves 6 and gives level
    // 14.
    shown.account_level = 8 + id % 7; // the same level as in the traveller's guild and party
    shown.blockobject = Object(id, enum_baseobject_type::player, place);
    shown.blockobject.baseinformatin.level = shown.account_level;
    shown.account_name = shown.blockobject.baseinformatin.name = name;
    shown.displayercharacter.code = 60101000203;
    shown.displayercharacter.avatar = SampleLook(static_cast<std::uint64_t>(GENDER::MALE), id);
    return player;
}

// Expects at least one block in the area, since the characters go into the first one.
void ObjectsWorld::Describe(A2C_area_initialize& start)
{
    baseinformation_struct& self = start.self.displayinfo.blockobject.baseinformatin;
    self.scale = {1, 1, 1};
    start.self.yondelinfo.main_body_serial = body.serial;
    start.self.yondelinfo.main_body_code = body.itemcode;
    start.self.yondelinfo.main_cover_code = cover;

    block_data_struct& meadow = start.areas.blocks.front();
    std::vector<blockobject_struct> present{
        Npc(npc, {-3, 0, 7, 160}), Monster(monster, {7, 0, 8, 230}), Monster(otherMonster, {12, 0, 4, 280})};
    // This relies on the NPC being first in the list, so it has to come before the removal below,
    // which can shift the entries.
    if (marksQuests) present[0].blocknpctableindex = 1; // as in the quests that he gives
    isFirstGone = defeated == monster;
    // The exchange runs once, when the lambda is made, and clears the defeat. The defeated
    // character is therefore absent from this area message and present again in the next. The line
    // above must read the value first.
    std::erase_if(present, [gone = std::exchange(defeated, 0)](
                               const blockobject_struct& one) { return one.baseinformatin.objectid == gone; });
    meadow.blockobjects.insert(meadow.blockobjects.begin(), present.begin(), present.end());
    // A time left from an earlier area would make Update() move a traveller who isn't in this one.
    nextLeg.reset();
    if (!hasTraveller) return;
    const vector3_struct first = travellersRound[leg = 0];
    start.another.push_back(Player(traveller, "Corin", {first.x, first.y, first.z}));
    auto& look = start.another.back().displayinfo.displayercharacter; // that of the hero of the same name
    look.code = 60134000203;
    look.avatar = LookOf(look.code);
    // The first walk is due at once, so the next Update() starts it.
    nextLeg = DeviceNow();
}

void ObjectsWorld::OnEnter()
{
    constexpr std::uint64_t story = 1, yondelStatus = 27;
    world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = yondelStatus, .value = 2}}});
}

void ObjectsWorld::Keep(Memory& memory) { memory.Keep("body", body, cover); }

// Accepts either the serial or the code of an item and takes the first owned item that matches. If
// none does, the body stays as it was, and the client is still told which one is worn.
void ObjectsWorld::ChangeBody(std::uint64_t serialOrCode)
{
    const auto& owned = world.Piece<Purse>().Owned().another.items;
    const auto chosen = std::ranges::find_if(
        owned, [&](const item_struct& one) { return one.serial == serialOrCode || one.itemcode == serialOrCode; });
    if (chosen != owned.end()) body = *chosen;
    TellYondel();
}

void ObjectsWorld::TellYondel()
{
    // This is a reference into the remembered area, so an area sent from it later carries the
    // current yondel as well.
    auto& self = world.lastArea.self;
    self.yondelinfo.main_body_serial = body.serial;
    self.yondelinfo.main_body_code = body.itemcode;
    self.yondelinfo.main_cover_code = cover;
    world.area.Send(A2C_update_self_yondel{self.displayinfo.blockobject.baseinformatin.objectid, self.yondelinfo});
}

void ObjectsWorld::Update()
{
    constexpr TimeSpan walk{1500}, rest{4000};
    if (!nextLeg || DeviceNow() < *nextLeg) return;
    // Walks begin at least 5.5 seconds apart: 1.5 for the way and 4 at rest.
    nextLeg = DeviceNow() + walk + rest;
    const vector3_struct from = travellersRound[leg];
    // The starting point is read before the step. From leg 3 the next is (3 + 1) % 4 = 0, the
    // first point again.
    leg = (leg + 1) % std::size(travellersRound);
    const auto arrival = static_cast<std::uint64_t>((DeviceNow() + walk).milliseconds);
    world.area.Send(A2C_block_move_notfiy{{{traveller, arrival, {from, travellersRound[leg]}}}});
}

} // namespace yondel
