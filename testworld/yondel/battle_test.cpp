#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "resources/resources_manager.h"
#include "testworld/playing.h"
#include "testworld/yondel/battle_world.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/camera/yondel_battle_camera_control.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/results/yondel_battle_result_window.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {

namespace {

class YondelBattleRoad : public Playing {
protected:
    using Server = YondelBattleWorld;
    using Slot = YondelBattleYondelPartsSlot;
    Server& server = world.Piece<Server>();

    static YondelBattleManager& Battle() { return *YondelBattleManager::GetInstance(); }
    static YondelBattleBattleData& Fighter(std::uint32_t id)
    {
        return *Ref(Battle().GetFieldCharacter(id))->BattleData;
    }
    static Vec3 PlaceOf(std::uint32_t id) { return Fighter(id).Position(); }

    bool StartRound()
    {
        RegisterFor<YondelBattleFieldMenu>(WindowIndex::YondelBattleFieldMenu);
        RegisterFor<YondelBattleResultWindow>(WindowIndex::YondelBattleResultWindow);
        EnterField();
        server.Begin();
        return Until([] { return Battle().IsRoundStart(); }, 60);
    }

    /// As long as the player pushes the pad.
    void Drive(int forward, int right, float seconds)
    {
        const float end = static_cast<float>(Scene::Current().time.now) + seconds;
        Until(
            [=] {
                Battle().SelfBattleCharacter->OnUpdateHorizonalInputMove(forward, right);
                return Scene::Current().time.now >= end;
            },
            seconds + 1);
    }

    static void Fire(Slot slot, Vec3 target)
    {
        YondelBattleBattleData& own = *Ref(Battle().SelfBattleData());
        const Vec3 muzzle = own.FieldPartsController->GetFirePos(slot), way = Normalized(target - muzzle);
        const auto part = own.FieldPartsController->GetPartCharacter(slot)->partInfo;
        const auto skill = own.GetSlotSkill(slot);
        YondelBattleBulletManager::GetInstance()->CreateBullet(
            own, skill, part.YBPartsData, muzzle, way, target, nullptr, true);
        Battle().RequestSendFire(own.ObjectID, part.ItemCode, slot, skill->code, muzzle, way, target, 0);
    }
};

TEST_F(YondelBattleRoad, APlayerDrivesFiresTakesAnAreaAndComesBackToTheField)
{
    ASSERT_TRUE(StartRound());
    EXPECT_TRUE(FieldScene::GetInstance()->IsYondelBattleScene());
    EXPECT_TRUE(dynamic_cast<YondelBattleCameraControl*>(CameraUtil::GetCameraControl()));
    EXPECT_EQ(Battle().FieldYondelCharacters.size(), 2u);
    Picture("start");

    const auto& moves = Watch<C2T_yondelbattle_update_position>();
    Drive(1, 0, 5);
    EXPECT_GT(PlaceOf(Server::own).z, 6);
    EXPECT_LT(PlaceOf(Server::own).z, 14) << "the wall stops it";
    EXPECT_TRUE(std::ranges::any_of(moves, [](const auto& move) { return move.positions.objectid == Server::own; }));
    const float rivalWas = PlaceOf(Server::rival).z;
    Wait(1);
    EXPECT_GT(std::abs(PlaceOf(Server::rival).z - rivalWas), 1) << "the server says where the rival drives";
    Picture("wall");

    // The imp walks round the wall, marks the player and fires.
    const auto& hits = Watch<C2T_yondelbattle_damage>();
    EXPECT_TRUE(Battle().GetFieldCharacter(Server::imp)->IsLocalCharacter);
    EXPECT_TRUE(Until([] { return PlaceOf(Server::imp).z < 12; }, 20));
    EXPECT_TRUE(Until([] { return Fighter(Server::own).NowHp() < Fighter(Server::own).MaxHp; }, 30));
    Picture("imp");

    EXPECT_TRUE(Until(
        [&] {
            Fire(Slot::Main_Weapon, PlaceOf(Server::rival) + YondelBattleManager::visable_check_world_offset);
            return Fighter(Server::rival).IsDead();
        },
        30));
    EXPECT_FALSE(hits.empty());
    EXPECT_GE(Battle().SelfTeamScore(), 1u);
    Picture("destroyed");

    const auto& joins = Watch<C2T_yondelbattle_conquest_joinarea>();
    const auto isIn = [&] {
        return !joins.empty() && joins.back().joinobjectid == Server::own && joins.back().joinflag;
    };
    EXPECT_TRUE(Until(
        [&] {
            const Vec3 way = Battle().conquestAreas.at(0)->Position - PlaceOf(Server::own);
            Battle().SelfBattleCharacter->OnUpdateHorizonalInputMove(way.z > 1 ? 1 : -1, way.x > 1    ? 1
                                                                                         : way.x < -1 ? -1
                                                                                                      : 0);
            return isIn();
        },
        20));
    EXPECT_TRUE(Until([] { return Battle().conquestAreas.at(0)->OwnerTeamId == Server::playerTeam; }, 15));
    Wait(1);
    Picture("area");

    server.Finish();
    EXPECT_TRUE(Until([] { return Battle().CurrentPhase == YondelBattleGamePhase::End; }));
    Battle().C2T_yondelbattle_end_result();
    EXPECT_TRUE(Until([] { return IsInField(); }, 60));
}

} // namespace

} // namespace yondel
