/*
 * Sets up a battle that tests can fill with fighters through Join. The constructor registers the
 * managers and takes the battle through its start, and a component in the scene then updates both
 * in each frame. The destructor finalizes the battle while the managers still exist.
 */
#pragma once
#include "battle/battle_manager.h"
#include "battle/conditions/barrier_controller.h"
#include "battle/conditions/condition_controller.h"
#include "battle/objects/object_kinds.h"
#include "battle/skills/bullet_manager.h"
#include "field/objects/testing/field_stage.h"
#include "protocol/battle.h"

namespace yondel {

/// A running battle on a flat field, for fighters without models. The player has the id 1 and is in team 0.
class BattleStage : public FieldStage {
public:
    BattleStage()
    {
        // BattleDriver finds the managers through GetInstance, so they are registered before it is
        // added.
        BattleManager::SetInstance(battle);
        BulletManager::SetInstance(bullets);
        battle.InitializeManager();
        battle.OnInitializeBattleImmediatelyFollowing({.playerinformation = {.playerid = 1, .inbattle = true}}, {}, {});
        battle.OnFinishInitializeBattle();
        scene.Create("battle").Add<BattleDriver>();
    }
    ~BattleStage() override { battle.FinalizeManager(); }

    template <class T = BattleObjectData> T& Join(std::uint32_t id, std::uint32_t team, Vec3 place = Vec3(0))
    {
        T& one = Add<T>(id, place);
        one.TeamId = team;
        // Matches the `playerid` given in the constructor, so fighters of team 0 belong to the
        // player.
        one.PlayerID = team == 0 ? 1 : 0;
        // The inner assignment runs first, so MaxHp is already 1000 when SetNowHp is called.
        one.SetNowHp(one.MaxHp = 1000);
        one.ConditionCtrl = &one.object.template Add<ConditionController>();
        one.BarrierCtrl = &one.object.template Add<BarrierController>();
        one.SetPlayerLayer();
        battle.AddCharacterList(id, one);
        return one;
    }
    // A time in the form the server sends: In(5000) is five seconds from now.
    static std::uint64_t In(std::uint64_t milliseconds) { return GameTime::Now().time + milliseconds; }

    BattleManager battle;
    BulletManager bullets;

private:
    struct BattleDriver : Component {
        void OnUpdate() override { BulletManager::GetInstance()->OnUpdate(); }
        // Runs late so that the bullets have already moved in this frame.
        void OnLateUpdate() override { BattleManager::GetInstance()->OnUpdate(); }
    };
};

} // namespace yondel
