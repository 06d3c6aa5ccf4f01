// One frame, without drawing, of a field with 50 players and 40 monsters on the move and 20 NPCs, all with labels; and
// of one with twice as many. The reference is the field with the player alone.
#include "client/components.h"
#include "field/objects/data/another_player_field_data.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/labels/field_labels.h"
#include "field/objects/labels/head_up_label.h"
#include "field/objects/testing/field_stage.h"

#include <benchmark/benchmark.h>

using namespace yondel;

namespace {

void FieldFrame(benchmark::State& state)
{
    RegisterComponents();
    FieldStage stage;
    stage.master.Set(&YondelDatabase::StringTable, {{"DIC_FIELD_CHARACTERINFO_NAME_FORMAT", "{0}"}});
    stage.Enter();
    // All objects are in view and within the range of their labels.
    Random random(1);
    const auto anywhere = [&] { return Vec3(random.Range(-6.0f, 6.0f), 0, random.Range(8.0f, 28.0f)); };
    std::vector<FieldObjectData*> walkers;
    std::uint32_t id = 1;
    const auto add = [&]<class T>(std::type_identity<T>, int count, bool walks) {
        for (std::int64_t left = count * state.range(0); left > 0; --left) {
            T& data = stage.Add<T>(++id, anywhere());
            data.Name = "Somebody " + std::to_string(id);
            FieldStage::Teach(data, {{0, 0}});
            data.SetPlayerLayer();
            stage.field.labels->MakeFieldCharacterUI(id);
            stage.field.labels->MakeCharacterIndicator(id);
            if (walks) walkers.push_back(&data);
        }
    };
    add(std::type_identity<AnotherPlayerFieldData>(), 50, true);
    add(std::type_identity<MobFieldData>(), 40, true);
    add(std::type_identity<NpcFieldData>(), 20, false);
    walkers.push_back(stage.field.Self.Get());

    for (auto _ : state) {
        for (FieldObjectData* walker : walkers) {
            const Vec3 goal = walker->IsSelf() ? Vec3(random.Range(-3.0f, 3.0f), 0, 0) : anywhere();
            if (walker->RemoteCtrl->isArrived()) stage.field.SendObjectMoveRequest(*walker, {goal}, 1);
        }
        stage.Pass(FieldStage::frame);
    }
    state.counters["labels"] = static_cast<double>(stage.scene.All<HeadUpLabel>().size());
}
BENCHMARK(FieldFrame)->Arg(0)->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
