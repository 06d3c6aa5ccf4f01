/*
 * Times whole scene frames in a field where 201 characters change place before each frame, once
 * with the minimap active and once with it inactive. The setup gives the master data one map,
 * registers the managers, fills the character list and only then opens the minimap, which gets a
 * few frames to settle. Each timed frame moves the characters, runs the scene and asks the screen
 * for its layers. The difference between the two variants is the cost of the minimap; allocations
 * per frame are reported beside the time.
 */
#include "allocations.h"
#include "client/components.h"
#include "field/map/block_manager.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/field/ui_mini_map.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include "engine/ui/ui_screen.h"

#include <benchmark/benchmark.h>

// A frame of the minimap, up to its lists for drawing: the player and 200 others move under 64 cells of fog. It may
// take 0.5 ms. The reference is the same frame with the minimap hidden.

namespace yondel {
namespace {

void MovingFrame(benchmark::State& state, bool isShown)
{
    RegisterComponents();
    ServerStage stage;
    stage.master.Set(&YondelDatabase::MapTable, {{.id = 1,
                                                    .realWidth = 600,
                                                    .realHeight = 600,
                                                    .realOriginX = -300,
                                                    .realOriginZ = -300,
                                                    .realMaxSize = 600,
                                                    .minimapDisplayRadius = 30,
                                                    .fieldmapScale = 1,
                                                    .fullOpenGridNum = 64}});
    FieldManager field;
    FieldManager::SetInstance(field);
    BlockManager blocks;
    BlockManager::SetInstance(blocks);
    // The argument also sets NowBlockMapID, so the current map is already 1 when the call runs.
    blocks.SetupMapFog(blocks.NowBlockMapID = 1, 1, 1, 0, false);
    std::vector<Transform*> movers;
    for (std::uint32_t id = 1; id <= 201; ++id) {
        SceneObject& object = stage.scene.Create("mover");
        // The cast gives both branches one type, without which the conditional would not compile.
        // Id 1 is the player, the other 200 are NPCs.
        FieldObjectData& data =
            id == 1 ? static_cast<FieldObjectData&>(object.Add<SelfPlayerFieldData>()) : object.Add<NpcFieldData>();
        data.SetEnabled(false);
        field.CharacterList[id] = &data;
        movers.push_back(&object.transform);
    }
    auto& minimap = stage.Open<UIMiniMap>();
    stage.Frames(3);
    // Counted before SetActive, so both variants report the sprites of a visible minimap.
    state.counters["sprites"] = static_cast<double>(minimap.object.Below<UISprite>().size());
    minimap.object.SetActive(isShown);

    UIScreen& screen = stage.scene.Service<UIScreen>();
    int step = 0;
    const auto frame = [&] {
        // Runs from 0 to 9.9 in steps of 0.1, then jumps back to 0 at every hundredth step.
        const float way = static_cast<float>(++step % 100) * 0.1f;
        for (int i = 0; Transform * mover : movers) {
            // A grid of 15 columns, 4 units apart: number 0 starts at (-28, -28), number 200 at
            // (-8, 24). Even and odd ones drift apart in x, so the picture does not merely shift
            // as a whole.
            mover->SetPosition(Vec3(i % 15 * 4 - 28, 0, i / 15 * 4 - 28) + Vec3(i % 2 ? way : -way, 0, way));
            ++i;
        }
        stage.scene.Frame(1.0f / 60);
        benchmark::DoNotOptimize(screen.Layers().size());
    };
    // One frame after the switch runs uncounted, so that its one-time work enters neither the time
    // nor the allocations.
    frame();
    const std::size_t before = allocations;
    for (auto _ : state) frame();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}

BENCHMARK_CAPTURE(MovingFrame, MiniMap, true);
BENCHMARK_CAPTURE(MovingFrame, Reference, false);

} // namespace

} // namespace yondel

BENCHMARK_MAIN();
