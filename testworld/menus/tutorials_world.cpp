#include "testworld/menus/tutorials_world.h"

#include "protocol/field.h"
#include "protocol/session.h"
#include "testworld/field/objects_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

const WorldPiece::Joins<TutorialsWorld> joins;
constexpr std::uint64_t story = 1, tutorials = 2, menuItems = 4;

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
}

void TutorialsWorld::Describe(A2C_area_initialize& start)
{
    if (!hasTeacher) return;
    block_data_struct& meadow = start.areas.blocks.front();
    meadow.blockobjects.push_back(world.Piece<ObjectsWorld>().Npc(teacher, {-6, 0, -3, 70}));
    meadow.eventlocations.push_back({.eventlocid = meetingPlace,
        .type = enum_blockrect_type::rect,
        .position = {0, 0, 22},
        .scale = {3, 20, 3},
        .active = true,
        .locationtype = static_cast<std::uint32_t>(enum_event_type::blockmove),
        .typeargs = {0}});
}

void TutorialsWorld::OnEnter()
{
    constexpr std::uint64_t first = 5200, end = 5250, species = 52;
    A2C_request_flag seen{.flagcategory = tutorials};
    for (std::uint64_t index = first; index < end; ++index) seen.flags.push_back({.index = index, .value = 1});
    world.area.Send(seen);
    world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = species, .value = 1}}});
}

} // namespace yondel
