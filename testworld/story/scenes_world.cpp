/*
 * Ties an object in the area to a short dialogue: touching it plays a drama with a question, and
 * the result code of that drama picks the event scene to play. A flag shared by the two handlers
 * makes sure that an answer counts only after its question. The object is added to the area's
 * description only when it is switched on.
 */
#include "testworld/story/scenes_world.h"
#include "protocol/quests.h"
#include "testworld/field/objects_world.h"
#include "testworld/test_world.h"

namespace yondel {

const WorldPiece::Joins<ScenesWorld> joinsWithScenes;

ScenesWorld::ScenesWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        isAsking = touch.toobjectid == storyteller;
        if (isAsking) world.area.Send(A2C_play_drama{{.code = question}});
    });
    world.On<C2A_end_play_drama>([this](const auto& end) {
        constexpr std::uint64_t tales[] = {turnipThief, nightWatch, greatRace};
        // The exchange clears the flag whatever the result, so one question starts at most one
        // scene. Results count from 1: 2 plays tales[1], nightWatch, while 0 and 4 play nothing.
        if (std::exchange(isAsking, false) && end.resultcode >= 1 && end.resultcode <= std::size(tales))
            world.area.Send(A2C_play_eventscene{.scenecode = tales[end.resultcode - 1]});
    });
    // After a cutscene the loading screen stays until the server lifts it.
    world.On<C2A_end_eventscene>([this](const auto& end) {
        if (end.scenecode == turnipThief) world.area.Send(A2C_screen_fade_in{});
    });
}

void ScenesWorld::Describe(A2C_area_initialize& start)
{
    if (!hasStoryteller) return;
    blockobject_struct npc = world.Piece<ObjectsWorld>().Npc(storyteller, {-3.4f, 0, 2, 120});
    npc.baseinformatin.code = 39;
    start.areas.blocks.front().blockobjects.push_back(npc);
}

} // namespace yondel
