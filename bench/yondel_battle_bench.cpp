// One frame, without drawing, of a yondel battle with 10 yondels, 20 monsters controlled by this client, and 200
// bullets in flight, on a map of 1,000 colliders. The reference is the same battle at rest.
#include "client/components.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/testing/yondel_battle_stage.h"

#include "engine/world/navigation.h"

#include <benchmark/benchmark.h>

using namespace yondel;

namespace {

void YondelBattleFrame(benchmark::State& state)
{
    RegisterComponents();
    YondelBattleStage stage;
    const auto ground = std::make_shared<Mesh>();
    ground->points = {{-95, 0, -95}, {-95, 0, 95}, {95, 0, 95}, {95, 0, -95}};
    ground->corners = {0, 1, 2, 0, 2, 3};
    // Pillars 6 apart, 1 wide.
    for (int i = 0; i < 1000; ++i) {
        // Rows of 32: number 33 stands at (-87, 1, -87). The outermost pillars are at 93, inside
        // the ground's edge at 95.
        const Vec3 place(float(i % 32) * 6 - 93, 1, float(i / 32) * 6 - 93);
        stage.Block(place, {1, 2, 1});
        const auto first = static_cast<std::uint32_t>(ground->points.size());
        // The top of the pillar, a square at height 2, joins the navigation mesh as two more
        // triangles.
        for (const Vec3 corner : {Vec3(-1, 0, -1), Vec3(-1, 0, 1), Vec3(1, 0, 1), Vec3(1, 0, -1)})
            ground->points.push_back(place + corner * 0.5f + upAxis);
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) ground->corners.push_back(first + corner);
    }
    NavMeshData map;
    map.mesh = ground;
    map.agentRadius = 1;
    if (!NavigationOf(stage.scene).Use(map)) state.SkipWithError("no navigation mesh");

    const bool isBusy = state.range(0) != 0;
    // Steps of 24, four pillar distances, keep everyone halfway between pillars: id 8 stands at x
    // -12 and z -36, and the nearest pillars in x are at -15 and -9.
    const auto place = [](std::uint32_t id) { return Vec3(float(id % 6) * 24 - 60, 0.05f, float(id / 6) * 24 - 60); };
    stage.aiCharacter.maxSpeed = 8;
    stage.aiCharacter.acceleration = 20;
    stage.aiCharacter.aiTargetSearchRange = 100;
    for (std::uint32_t id = 1; id <= 10; ++id) stage.Join(id, id % 2, place(id));
    for (std::uint32_t id = 11; id <= 30; ++id) {
        auto& monster = stage.Release(id, id % 2, place(id));
        if (!isBusy) monster.ClearOrder(); // without an order it stands still
    }

    // Made outside the loop, because CreateBullet gets a pointer into this array.
    const YondelBattleSkillData skills[] = {
        {.bulletType = YondelBattleBulletType::Straight,
            .bulletSpeed = 30,
            .bulletSize = 0.3f,
            .baseFireRangeFar = 90,
            .lifeTime = 3},
        {.bulletType = YondelBattleBulletType::Parabola,
            .bulletSpeed = 20,
            .bulletSize = 0.4f,
            .baseFireRangeFar = 90,
            .damageRange = 6,
            .lifeTime = 6},
        {.bulletType = YondelBattleBulletType::HomingStraight,
            .bulletSpeed = 10,
            .bulletSize = 0.3f,
            .baseFireRangeFar = 90,
            .homing = 0.2f,
            .lifeTime = 8},
    };
    YondelBattleBulletManager& bullets = *YondelBattleBulletManager::GetInstance();
    std::uint32_t shots = 0;
    for (auto _ : state) {
        // Tops the bullets up to 200 before each frame, within the measured time. At rest none is
        // made.
        while (isBusy && bullets.BulletList.size() < 200) {
            // The number is raised here first, and the lines below use the new one: shot 1 goes
            // from id 2 to id 11. One id is always even and the other odd, so nobody shoots at
            // himself, and id % 2 always differs between the two.
            auto* from = stage.battle.GetFieldCharacter(++shots % 30 + 1);
            auto* to = stage.battle.GetFieldCharacter((shots * 7 + 3) % 30 + 1);
            const Vec3 start = from->BattleData->Position() + upAxis * 4.0f, end = to->BattleData->Position();
            bullets.CreateBullet(*from->BattleData, &skills[shots % 3], nullptr, start, end - start + upAxis * 10.0f,
                end, to->BattleData.Get(), true);
        }
        stage.server.Exchange();
        stage.Pass(FieldStage::frame);
    }
    // Taken after the last frame, so it can be below 200 when bullets have ended in it.
    state.counters["bullets"] = static_cast<double>(bullets.BulletList.size());
    // Shows whether the monsters really walked, which is part of what sets the two cases apart.
    const auto isMoving = [](const auto& monster) { return monster.second->BattleCharacterController->IsMoving(); };
    state.counters["moving"] = static_cast<double>(std::ranges::count_if(stage.battle.FieldAICharacters, isMoving));
}
BENCHMARK(YondelBattleFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
