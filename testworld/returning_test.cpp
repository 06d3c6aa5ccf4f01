/*
 * Checks what the small world still knows after a restart. Most tests follow one path: start a
 * world on a folder, change its state by messages or directly on its pieces, call Keep, then open
 * a second TestWorld on the same folder and compare what it recalls. Keep has to come before the
 * second world is made, since the folder is what the two share. Settings such as goesOn and
 * hasTeacher are set anew before each Recall. The last two tests work on the stored files
 * directly.
 */
#include "field/field_scene.h"
#include "menus/tutorials/tutorial_type.h"
#include "net/messages.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "testworld/battle/battle_world.h"
#include "testworld/battle/formations_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/colosseum/menus_world.h"
#include "testworld/field/area_world.h"
#include "testworld/memory.h"
#include "testworld/menus/tutorials_world.h"
#include "testworld/modes/arena_world.h"
#include "testworld/modes/raid_world.h"
#include "testworld/playing.h"
#include "ui/window/window_manager.h"

#include "engine/platform/files.h"

namespace yondel {
namespace {

TEST_F(Playing, AReturningPlayerStartsInTheField)
{
    EnterField();
    Wait(2);
    EXPECT_TRUE(FieldScene::GetInstance());
    EXPECT_EQ(Dialog(), "");
}

TEST_F(Playing, APlayersPositionAndTeamsSurviveARestartOfTheSmallWorld)
{
    const auto folder = platform.device.DataFolder() / "world";
    const auto open = [](TestWorld& opened) {
        opened.Piece<AreaWorld>().goesOn = true;
        opened.Recall();
    };
    StartWorld(folder);
    open(world);
    EnterField();
    Sender().Send(C2A_request_move_stop{.objectid = 1, .position = {.x = 7, .z = -2}});
    // The restored z is expected near 4.7, about 2.3 short of the 7 sent here and far from the -2
    // of the first stop, so it must come from this second one.
    Sender().Send(C2A_request_move_stop{.objectid = 1, .position = {.x = 7, .z = 7}}); // beside a monster
    Sender().Send(C2A_request_change_battleformation{
        .active_formation_id = 2, .update_formation = {FormationsWorld::Team(2, FormationsWorld::wedge, {petra})}});
    // Gives the messages time to arrive, as Keep could otherwise store the state from before them.
    Wait(0.5f);
    world.Keep();
    TestWorld again(folder);
    open(again);
    A2C_area_initialize start;
    again.Piece<AreaWorld>().Describe(start);
    const auto& place = start.self.displayinfo.blockobject.baseinformatin.position.position;
    EXPECT_EQ(place.x, 7);
    EXPECT_NEAR(place.z, 4.7f, 0.1f) << "a little before the monster, where no battle begins at once";
    const FormationsWorld& formations = again.Piece<FormationsWorld>();
    EXPECT_EQ(formations.activeId, 2u);
    ASSERT_EQ(formations.teams.size(), 1u);
    EXPECT_EQ(formations.teams[0].leader_serial, petra);
}

TEST_F(Playing, HeroesWhoFightByThemselvesStillDoSoAfterARestartOfTheSmallWorld)
{
    const auto folder = platform.device.DataFolder() / "world";
    StartWorld(folder);
    world.Recall();
    EnterField();
    Sender().Send(C2A_battle_change_aimode{.newaimode = eunm_battle_ai_mode::use_skill});
    Wait(0.5f);
    world.Keep();
    TestWorld again(folder);
    again.Recall();
    EXPECT_EQ(again.Piece<BattleWorld>().Start().selfplayer.playerinformation.aimode, eunm_battle_ai_mode::use_skill);
}

TEST_F(Playing, TheScoreInTheArenaAndTheColosseumsStaminaSurviveARestartOfTheSmallWorld)
{
    const auto folder = platform.device.DataFolder() / "world";
    StartWorld(folder);
    world.Recall();
    world.Piece<ArenaWorld>().score = 420;
    world.Piece<ColosseumMenusWorld>().stamina[0] = 1;
    world.Keep();
    TestWorld again(folder);
    again.Recall();
    EXPECT_EQ(again.Piece<ArenaWorld>().score, 420u);
    EXPECT_EQ(again.Piece<ColosseumMenusWorld>().stamina[0], 1u);
}

TEST_F(Playing, AWonRaidSurvivesARestartOfTheSmallWorldAfterWhichAnotherBossAppears)
{
    const auto folder = platform.device.DataFolder() / "world";
    StartWorld(folder);
    world.Recall();
    // Set directly, without a battle, so there is no message to wait for before Keep.
    world.Piece<RaidWorld>().history = {{.id = RaidWorld::raidId, .status = enum_raid_history_status::subjugate}};
    world.Keep();
    TestWorld again(folder);
    again.Recall();
    const RaidWorld& raids = again.Piece<RaidWorld>();
    ASSERT_EQ(raids.history.size(), 1u);
    EXPECT_EQ(raids.history[0].id, RaidWorld::raidId);
    EXPECT_NE(raids.info.raid_base.raidid, RaidWorld::raidId);
}

TEST_F(Playing, ANewPlayerWhoReturnsToTheSmallWorldGoesOnWithTheLessonThatTheyHadReached)
{
    constexpr std::uint32_t walking = 1000 + std::uint32_t(TutorialType::FieldMove);
    const auto folder = platform.device.DataFolder() / "world";
    const auto enter = [&] {
        StartWorld(folder);
        world.Piece<TutorialsWorld>().hasTeacher = true;
        world.Recall();
        EnterField();
    };
    enter();
    // Set on the first visit only. After the restart nothing here says how far the player had
    // come, so the lesson must come from what was stored.
    world.Visitor().isNew = true;
    Sender().Send(tutorial_end{walking});
    // The camera lesson's window shows that the end of the walking lesson has been handled, so
    // Keep does not run too early.
    ASSERT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::TutorialFieldCamera); }, 10));
    world.Keep();
    End();
    enter();
    EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::TutorialFieldCamera); }, 10));
}

TEST_F(Playing, TheSmallWorldSavesWhatAFullDiskHasRefusedOnceThereIsRoom)
{
    const auto folder = platform.device.DataFolder() / "world";
    WriteFile(folder, "nothing can be stored below a file");
    Memory memory(folder);
    // Refused, because a plain file stands where the folder should be. The same text is saved
    // again below on purpose: skipping unchanged text must not count a refused save as done.
    memory.Save("purse", "gold");
    std::filesystem::remove(folder);
    memory.Save("purse", "gold");
    EXPECT_EQ(memory.Load("purse"), "gold");
}

TEST_F(Playing, TheSmallWorldRemembersItsPlayersAfterARestart)
{
    const auto folder = platform.device.DataFolder() / "world";
    // Pins the file's name and keys. The second avatar number is above 4294967295, so 32 bits
    // could not hold it.
    WriteFile(folder / "players.json",
        R"({ "phone": { "hasAgreed": true, "name": "Mira", "species": 1, "avatar": [2, 40102002001] } })");
    TestWorld again(folder);
    EXPECT_EQ(again.players["phone"].name, "Mira");
    EXPECT_EQ(again.players["phone"].avatar, (std::vector<std::uint64_t>{2, 40102002001}));
}

} // namespace
} // namespace yondel
