/*
 * Plays the server's side of the tutorials in a test. On entry it marks a range of tutorials as
 * seen, and with a teacher it also adds an NPC and two places to the meadow. New players get the
 * lessons one at a time: the end of area loading starts the current one, and its tutorial_end
 * moves the counter on and starts the next.
 */
#include "testworld/menus/tutorials_world.h"

#include "menus/tutorials/tutorial_type.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "testworld/field/objects_world.h"
#include "testworld/memory.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

const WorldPiece::Joins<TutorialsWorld> joins;
constexpr std::uint64_t story = 1, tutorials = 2, menuItems = 4;
// The order here is the order of teaching, since learned is an index into this array.
constexpr std::uint32_t firstLessons[] = {
    1000 + std::uint32_t(TutorialType::FieldMove), 1000 + std::uint32_t(TutorialType::FieldCamera)};

} // namespace

TutorialsWorld::TutorialsWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_request_setflag>([this](const auto& request) {
        constexpr std::uint64_t menuButtonLock = 52;
        if (request.category == menuItems && request.index == menuButtonLock)
            world.area.Send(A2C_request_flag{
                .flagcategory = menuItems, .flags = {{.index = request.index, .value = request.value}}});
    });
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        constexpr std::uint32_t question = 5201;
        if (touch.toobjectid == teacher) world.area.Send(A2C_play_drama{{.code = question}});
    });
    world.On<C2A_end_area_initialize>([this](const auto&) { Teach(); });
    world.On<tutorial_end>([this](const auto& lesson) {
        // An end that repeats or belongs to another lesson must not advance the counter.
        if (!IsTeaching() || lesson.tutorialindex != firstLessons[learned]) return;
        // After the first lesson learned is 1 and the player stays new. After the second it wraps
        // to 0, which clears isNew, so Teach sends nothing more.
        learned = (learned + 1) % std::size(firstLessons);
        world.Visitor().isNew = learned != 0;
        Teach();
    });
}

void TutorialsWorld::Keep(Memory& memory) { memory.Keep("first_lessons", learned); }

bool TutorialsWorld::IsTeaching() const { return hasTeacher && world.Visitor().isNew; }

void TutorialsWorld::Teach()
{
    if (IsTeaching()) world.area.Send(tutorial_start{firstLessons[learned]});
}

void TutorialsWorld::Describe(A2C_area_initialize& start)
{
    if (!hasTeacher) return;
    // The area needs at least one block by now, as front() on an empty list is undefined.
    block_data_struct& meadow = start.areas.blocks.front();
    blockobject_struct& quill =
        meadow.blockobjects.emplace_back(world.Piece<ObjectsWorld>().Npc(teacher, {2.2f, 0, 3, 215}));
    quill.baseinformatin.code = 52001;
    const auto add = [&](std::uint32_t id, vector3_direction_struct place, vector3_struct size) {
        meadow.eventlocations.push_back({.eventlocid = id,
            .type = enum_blockrect_type::rect,
            .position = place,
            .scale = size,
            .active = true,
            .locationtype = enum_event_type::effect});
    };
    add(warpPoint, {6.3f, 0, -10.2f}, {7, 20, 4});
    add(clearing, {0, 0, 10}, {13, 20, 7}); // along the whole stone wall
}

void TutorialsWorld::OnEnter()
{
    constexpr std::uint64_t first = 5200, end = 5250, species = 52;
    A2C_request_flag seen{.flagcategory = tutorials};
    // The end is excluded, so this sends 5200 to 5249 in one message.
    for (std::uint64_t index = first; index < end; ++index) seen.flags.push_back({.index = index, .value = 1});
    world.area.Send(seen);
    world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = species, .value = 1}}});
}

} // namespace yondel
