// One frame, without drawing, of a battle with 30 fighters under five conditions each, 50 bullets in flight and 20
// hits. The reference is the same battle at rest.
#include "battle/testing/battle_stage.h"
#include "client/components.h"

#include <benchmark/benchmark.h>

using namespace yondel;

namespace {

constexpr std::uint32_t fighters = 30, firstCondition = 200;

void BattleFrame(benchmark::State& state)
{
    RegisterComponents();
    BattleStage stage;
    const ConditionEffectData stacking{.overlapType = 2};
    stage.master.Set(&YondelDatabase::ConditionEffectTable,
        {{200, stacking}, {201, stacking}, {202, stacking}, {203, stacking}, {204, stacking}});
    // Argument 0 is the battle at rest, 1 the busy one. The flag stands in the loop conditions
    // below, so at rest the same code runs without conditions, hits or bullets.
    const bool isBusy = state.range(0) != 0;
    for (std::uint32_t id = 1; id <= fighters; ++id) {
        // The fighters stand in two lines, even ids at z = 4 and odd ones at z = 16, with x
        // running from -14 to 15.
        BattleObjectData& one = stage.Join(id, id % 2, {float(id) - 15, 0, id % 2 == 0 ? 4 : 16});
        FieldStage::Teach(one, {{0, 0}, {560, 0.3f}});
        for (std::uint32_t type = firstCondition; isBusy && type < firstCondition + 5; ++type)
            one.ConditionCtrl->OnRecvUpdateCondition({id, {{.type = type, .expired_at = stage.In(1'000'000'000)}}});
    }
    A2C_battle_damage hits;
    // Each hit reports 500 points left instead of subtracting its 10, so that the same message can
    // be sent in each frame without wearing anyone down.
    for (std::uint32_t id = 1; isBusy && id <= 20; ++id)
        hits.damages.push_back({.damage = {.value = 10},
            .fromobjectid = id + 1,
            .targetobjectid = id,
            .targetobjecthp = 500,
            .reaction = {.id = enum_reaction::done}});

    const SkillData skill;
    const SkillActionData arc{.bulletType = 8, .bulletSpeed = 10, .bulletMaxHeight = 2};
    std::uint32_t shots = 0;
    for (auto _ : state) {
        // Bullets that have landed are replaced before the frame, which keeps the load at 50.
        while (isBusy && stage.bullets.BulletList.size() < 50) {
            // The shooter stays between 1 and 29, so that the target, from + 1, always exists:
            // shot 1 comes from fighter 2, shot 28 from 29, shot 29 from 1.
            const std::uint32_t from = ++shots % (fighters - 1) + 1;
            stage.bullets.CreateBullet(
                *stage.battle.GetBattleData(from), skill, arc, stage.battle.GetBattleData(from + 1), {});
        }
        stage.server.Send(hits);
        stage.server.Exchange();
        stage.Pass(FieldStage::frame);
    }
    // The bullets go while skill and arc, from which they were made, still exist. Both are
    // declared after the stage and so are destroyed before it.
    stage.bullets.DestroyAll();
}
BENCHMARK(BattleFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
