/*
 * Plays battles from the field to their result against a simulated server: a test sends server
 * messages through world.area and checks the windows on the stage and the requests that the client
 * sends back. The start message from Start() is adjusted first and passed to Fights or Begin,
 * because it fixes heroes, skills and monsters. The list from Watch fills up as requests arrive,
 * so it is taken before the step that should cause one. Windows need time to open and to accept
 * input, hence the mix of Until, Comes and fixed waits.
 */
#include "battle/hud/pallet/ui_action_skill_gauge.h"
#include "battle/hud/tutorials/battle_tutorials.h"
#include "battle/results/monster_join.h"
#include "battle/results/ui_information_from_battle_defeat.h"
#include "characters/cells/character_cells.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "testworld/battle/playing_battle.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/data_asset.h"
#include "engine/input/raw_input.h"
#include "engine/object_template.h"

namespace yondel {
namespace {

class BattleCourseTest : public PlayingBattle {
protected:
    // The code of the monster that asks to join in the win messages below.
    static constexpr std::uint64_t brambleImp = 61134000901;

    /// A battle led by a hero whom the player owns, who has levels and a leader's skill.
    A2C_battle_initialize WithBrenna()
    {
        // Only the characterinfo of the first hero is exchanged. Object ids, skills and the other
        // fighters stay as Start() made them. The purse must own brenna, as the result of the
        // lookup is dereferenced at once.
        A2C_battle_initialize start = world.Piece<W>().Start();
        start.battle_base.objects.characters[0].characterinfo = *world.Piece<Purse>().Character(brenna);
        return start;
    }
    // Plays the server's part of a skill: its use, then its effect. The parameter hp is what the
    // target has left, not what it loses, so Hit(W::hero, W::sweep, W::imp, 100) leaves the imp
    // with 100. A heal differs only in its type.
    void Hit(std::uint32_t user, std::uint64_t skill, std::uint32_t target, std::uint32_t hp, std::uint32_t type = 0)
    {
        world.area.Send(A2C_battle_skill_use{{{.objectid = user, .skillcode = skill, .targetid = target}}});
        world.area.Send(A2C_battle_damage{{{.damagetype = type,
            .skillcode = skill,
            .fromobjectid = user,
            .targetobjectid = target,
            .targetobjecthp = hp}}});
        // Callers check the screen right after Hit, so both messages must have been handled by
        // then.
        Wait(0.5f);
    }
};

TEST_F(BattleCourseTest, PassiveSkillsAndFormationsAreAnnouncedAtTheStart)
{
    constexpr std::uint32_t wedge = 380101, hardy = 3401, keenEye = 4601, warDrums = 3601;
    EnterField();
    A2C_battle_initialize start = WithBrenna();
    start.selfplayer.playerinformation.formationcode = wedge;
    // With the formation, five codes are sent for this hero, but the checks below expect only four
    // cards: three at first and "Keen Eye" after them.
    start.battle_base.objects.characters[0].passiveskills = {hardy, warDrums, 999, keenEye};
    // The second hero starts without stamina, which makes Button(1, 0) unavailable further down.
    start.battle_base.objects.characters[1].stamina = 0;
    start.battle_base.self_team_passive_code = {hardy, warDrums};
    world.Piece<W>().Begin(start);
    ASSERT_TRUE(Comes("card"));
    // Joins the names on the visible cards, each followed by a semicolon. While the effect is
    // hidden the result is empty, so Until can go on asking between two sets of cards.
    const auto cards = [this] {
        std::string names;
        if (!stage->Shows("passiveSkillEffect")) return names;
        for (const UILabel* label : stage->Find("passiveSkillEffect").Below<UILabel>())
            if (label->object.name == "nameLabel") names += label->Text() + ";";
        return names;
    };
    EXPECT_EQ(cards(), "Wedge Lv1;Rallying Cry;Hardy;");
    EXPECT_EQ(stage->Text("labelScale"), "1.25");
    EXPECT_EQ(stage->Text("teamPassiveSkillEffect"), "Attack");
    Wait(1.2f);
    Picture("course_passives");
    EXPECT_TRUE(Until([&] { return cards() == "Keen Eye;"; }, 3));
    EXPECT_TRUE(Until([this] { return !stage->Shows("passiveSkillEffect") && !stage->Shows("labelScale"); }, 4));
    EXPECT_TRUE(Button(1, 0).Unavailable()) << "this hero is tired";
    FlagControl& ailments = Fighter(W::hero)->DisableSkillFlag;
    // The flags are bits: On(1 | 2) gives 3, Off(2) leaves 1 and Off(1) leaves 0. The button must
    // stay blocked until the value is 0, not just until the first ailment is lifted.
    ailments.On(1 | 2);
    ailments.Off(2);
    EXPECT_TRUE(Button(0, 0).Unavailable()) << "one of the two ailments is left";
    ailments.Off(1);
    EXPECT_FALSE(Button(0, 0).Unavailable());

    const Template<UIActionSkillGauge> plan(AssetAs<const ObjectTemplate>(LoadAsset("Layouts/UIActionSkillGauge")));
    // The gauge is tied to the skill of the same button that is tapped next, and it exists before
    // the tap so that it can follow the skill from its start.
    plan.Make(&UIBattleMain::Get()->transform).SetSkill(Button(0, 0).GetSkill());
    stage->Tap(Button(0, 0).object);
    Wait(2.5f);
    // About half after 2.5 seconds means some five seconds for the whole gauge at an even pace.
    // The shine may come only later, which is why it is checked as absent here and awaited
    // afterwards.
    EXPECT_NEAR(stage->Get<UISprite>("GaugeSprite").FillAmount(), 0.5f, 0.1f);
    EXPECT_FALSE(stage->Shows("shineObject"));
    EXPECT_TRUE(Comes("shineObject"));
}

TEST_F(BattleCourseTest, ADefeatedMonsterCanJoinInPlaceOfAnOwnedOneIfThereIsNoRoom)
{
    world.Ignore<C2A_request_active_training_facility>();
    // Whichever facility the client asks about, the answer names the imp as active in it. This is
    // what later bars the imp from being sent away. The handler is set before the field is
    // entered, so an early request gets the same answer.
    world.area.On<C2A_request_active_training_facility>([this](const auto& request) {
        world.area.Send(A2C_response_active_training_facility{request.facility_serial, imp});
    });
    EnterField();
    // With the stables full, the new monster can join only if another one leaves, which brings up
    // the selection with swapButton.
    world.Piece<Purse>().FillStables(*world.Piece<Purse>().Character(imp));
    ASSERT_TRUE(Fights(WithBrenna()));
    const auto& answers = Watch<C2A_request_battle_invite_monster>();
    // The two numbers for the hero differ by the 30 granted as experience. The result has to show
    // a new level for him before it comes to the monster.
    world.area.Send(A2C_battle_result_win{.experience = {{.basevalue = 30}},
        .characters = {{W::hero, 90, 120}},
        .monster = {.code = brambleImp, .level = {.level = 1}}});
    Tap("OnConfTap");
    ASSERT_TRUE(Comes("afterLevelLabel"));
    EXPECT_TRUE(stage->Text("afterLevelLabel").ends_with("2"));
    Wait(1.2f);
    Picture("course_level");
    Tap("OnConfTap");

    // Posts Escape down and then up as raw key events, with no pause after the window has opened.
    // The half second afterwards gives a wrongly accepted press time to show up as an answer.
    const auto pressBackAtOnce = [this] {
        for (const bool down : {true, false})
            stage->scene.Service<RawInput>().Post(KeyEvent{.key = Key::Escape, .down = down});
        Wait(0.5f);
    };
    Tap("OnJoin");
    pressBackAtOnce();
    Tap("OnSelectMonster");
    Wait(1);
    // After a whole second the selection accepts this step back and returns to the question. The
    // Escape that follows hits the question while it is new again, so it must not count as a
    // refusal.
    stage->Back();
    pressBackAtOnce();
    EXPECT_TRUE(answers.empty()) << "the player hasn't had time to read the question";
    Tap("OnSelectMonster");
    ASSERT_TRUE(Comes("swapButton"));
    Wait(1);
    // Taps the cell of the character with this serial and tells whether swapButton is enabled for
    // it. Cells without a character are passed over. It also checks that a cell is grey exactly
    // when its character can't be chosen.
    const auto mayGo = [this](std::uint32_t serial) {
        SceneObject& cell = Seek<UICharacterCellLarge>([=](const auto& cell) {
            return cell.CharacterInfo() && cell.CharacterInfo()->Serial == serial;
        }).object;
        stage->Tap(cell);
        const bool isOffered = stage->Get<UIButton>("swapButton").Enabled();
        const bool isGrey = std::ranges::any_of(
            cell.Below<UISprite>(), [](const auto* sprite) { return sprite->object.name == "disabledMask"; });
        EXPECT_NE(isGrey, isOffered);
        return isOffered;
    };
    EXPECT_FALSE(mayGo(imp)) << "this imp is training";
    // The second imp is tapped last, so it is the selected one when swapButton is pressed. In the
    // reverse order the imp in training would be selected and the button disabled.
    EXPECT_TRUE(mayGo(secondImp));
    Picture("course_swap");
    Tap("OnClickSwapButton");
    ASSERT_TRUE(Comes("fromLabel"));
    // Kept from the question so that it can be compared with the serial in the answer: the
    // character named to the player must be the one that is discharged.
    const std::string leaving = stage->Text("fromLabel");
    Tap("OnConfirm");
    ASSERT_TRUE(Until([&] { return !answers.empty(); }, 3));
    EXPECT_EQ(answers[0].answer, 1u);
    ASSERT_EQ(answers[0].discharge.size(), 1u);
    const auto gone = ItemInventoryModel::Get().GetCharacterFromSerial(answers[0].discharge[0]);
    EXPECT_EQ(leaving, Format("{0}\nLv{1}", gone->Data()->name, gone->Level));
}

TEST_F(BattleCourseTest, HastyTapsDontSendAwayAMonsterThatWantsToJoin)
{
    EnterField();
    ASSERT_TRUE(Fights());
    const auto& answers = Watch<C2A_request_battle_invite_monster>();
    world.area.Send(A2C_battle_result_win{.monster = {.code = brambleImp, .level = {.level = 1}}});
    // A condition that also acts: as long as no join window is active, it taps its way through the
    // result pages. The window is looked for before the tap, so the tap can't land on the window
    // once it is there, and the test goes on as soon as it appears.
    const auto speaks = [this] {
        const auto windows = stage->scene.All<UIBattleResultMonsterJoinWindow>();
        if (std::ranges::any_of(windows, [](auto* window) { return window->object.Active(); })) return true;
        if (stage->Shows("OnConfTap")) stage->Tap("OnConfTap");
        return false;
    };
    ASSERT_TRUE(Until(speaks, 30));
    EXPECT_FALSE(stage->Shows("OnJoin"));
    // At this point the monster is still speaking and OnJoin isn't shown. These two inputs hurry
    // the message along, and the press on OnJoinCancel follows without a wait.
    stage->Back();
    stage->Tap("OnClickMessage");
    const Vec2 sendAway = stage->PointOn(stage->Find("OnJoinCancel"));
    stage->Down(sendAway);
    stage->Up(sendAway);
    Wait(1);
    EXPECT_TRUE(answers.empty()) << "the player hasn't had time to read the question";
    // The same step back that was too early before is accepted after a second and means no: the
    // answer is 0, where joining gave 1.
    stage->Back();
    ASSERT_TRUE(Until([&] { return !answers.empty(); }, 3));
    EXPECT_EQ(answers[0].answer, 0u);
}

TEST_F(BattleCourseTest, TheAutopilotDeclinesAMonsterForWhichThereIsNoRoom)
{
    EnterField();
    world.Piece<Purse>().FillStables(*world.Piece<Purse>().Character(imp));
    // Both this setting and the autopilot's battle mode are switched on before the battle. From
    // then on the test taps nothing, so the result pages and the monster's question must be dealt
    // with without a player.
    Config::GetGameConfig().AutoResultButton = true;
    AutopilotManager::GetInstance()->ActivateAutopilot(
        FieldManager::GetInstance()->Self->object, AutopilotManager::AutopilotMode::Battle);
    ASSERT_TRUE(Fights());
    const auto& answers = Watch<C2A_request_battle_invite_monster>();
    // Taken once the battle runs, so that a request from entering the field earlier isn't mistaken
    // for the return.
    const auto& returns = Watch<C2A_request_initialize_data>();
    world.area.Send(A2C_battle_result_win{.monster = {.code = brambleImp, .level = {.level = 1}}});
    ASSERT_TRUE(Until([&] { return !returns.empty(); }, 40));
    // Checked only after the return, when no further answer is due: the refusal must have been
    // sent exactly once.
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].answer, 0u);
}

TEST_F(BattleCourseTest, SkillTutorialsEndOnlyAfterTheSkillHasTakenEffect)
{
    using Step = BattleTutorial::Step;
    // Waits up to eight seconds for a lesson to reach a step. The window may not exist yet when
    // this is first asked, hence the null check before CurrentStep().
    const auto reaches = [this](WindowIndex index, Step step) {
        return Until(
            [=] {
                const auto* lesson = WindowManager::GetWindow<BattleTutorial>(index);
                return lesson && lesson->CurrentStep() == step;
            },
            8);
    };
    const auto teaches = [&](WindowIndex index, Step step) {
        WindowManager::CreateAndOpen(index);
        return reaches(index, step);
    };
    EnterField();
    A2C_battle_initialize start = world.Piece<W>().Start();
    start.battle_base.objects.characters[0].activeskill = {{.skillcode = W::mend}, {.skillcode = W::sweep}};
    ASSERT_TRUE(Fights(start));

    WindowManager::CreateAndOpen(WindowIndex::TutorialBattleSkill);
    ASSERT_TRUE(Comes("UIBattleSkillTutorial"));
    // The lesson is opened before the opening effect is over and gets to TAP after this call,
    // which reports the end of that effect directly.
    Battle().OnBattleStartEffectFinished();
    ASSERT_TRUE(reaches(WindowIndex::TutorialBattleSkill, Step::TAP));
    // The same skill on the same target, but from the partner, must leave the lesson open. Only
    // the hero's own use two lines below ends it.
    Hit(W::partner, W::sweep, W::imp, 200);
    EXPECT_TRUE(stage->Shows("tapObject")) << "the other hero has used the skill";
    Hit(W::hero, W::sweep, W::imp, 100);
    EXPECT_FALSE(stage->Shows("tapObject"));

    ASSERT_TRUE(teaches(WindowIndex::TutorialBattleHealing, Step::DRAG));
    EXPECT_TRUE(Button(1, 0).Unavailable());
    // A heal on the hero himself takes the lesson from DRAG to NONE. Opened again it starts at
    // DRAG, and the heal on the partner then frees the other hero's button, which the lesson had
    // blocked.
    Hit(W::hero, W::mend, W::hero, 500, enum_damage_type::recover);
    ASSERT_TRUE(reaches(WindowIndex::TutorialBattleHealing, Step::NONE));
    ASSERT_TRUE(teaches(WindowIndex::TutorialBattleHealing, Step::DRAG));
    Hit(W::hero, W::mend, W::partner, 500, enum_damage_type::recover);
    EXPECT_FALSE(Button(1, 0).Unavailable());

    ASSERT_TRUE(teaches(WindowIndex::TutorialBattleAttackSkill, Step::DRAG));
    // This lesson blocks even the second button of the same hero and leaves only the first one
    // usable, until the hit has arrived.
    EXPECT_TRUE(Button(0, 1).Unavailable() && !Button(0, 0).Unavailable());
    Hit(W::hero, W::dart, W::imp, 0);
    EXPECT_FALSE(Button(0, 1).Unavailable());

    // The server repeats a lesson that the player has failed. The callback is called once, when they have passed it.
    int passed = 0;
    // The lesson is requested twice without being passed in between. It has to reach DRAG both
    // times with the count still at 0, and the heal after the loop brings the count to 1.
    for (int time = 0; time < 2; ++time) {
        WindowManager::PerformedToCreateAndWindow<UITutorialControl>(
            [&](UITutorialControl& tutorials) {
                tutorials.RequestBattleTutorial("first_battle", 41, [&passed] { ++passed; });
            },
            WindowIndex::TutorialControl);
        ASSERT_TRUE(reaches(WindowIndex::TutorialBattleHealing, Step::DRAG));
        EXPECT_EQ(passed, 0);
    }
    Hit(W::hero, W::mend, W::partner, 500, enum_damage_type::recover);
    EXPECT_TRUE(Until([&] { return passed == 1; }, 3));
}

TEST_F(BattleCourseTest, TheAttackTutorialContinuesWithTheNextMonsterIfAnotherPlayerDefeatsItsTarget)
{
    constexpr std::uint32_t second = 22;
    constexpr auto lesson = WindowIndex::TutorialBattleAttackSkill;
    EnterField();
    A2C_battle_initialize start = world.Piece<W>().Start();
    auto& monsters = start.battle_base.objects.monsters;
    // The copy has the object id of the first monster until the next line gives it 22. The ids
    // must differ, since Fighter and the messages pick a monster by id.
    monsters.push_back(monsters[0]);
    monsters[1].baseinformation.battleobjectid = second;
    monsters[1].baseinformation.position.x = 2;
    ASSERT_TRUE(Fights(start));
    const auto waitsForDrag = [] {
        const auto* shown = WindowManager::GetWindow<BattleTutorial>(lesson);
        return shown && shown->CurrentStep() == BattleTutorial::Step::DRAG;
    };
    // Waits for DRAG and half a second more, so that the line is in place before its end is read.
    // Called without using the result, it just makes sure that the lesson is ready.
    const auto goal = [&] { // the end of the line that the player has to draw
        EXPECT_TRUE(Until(waitsForDrag, 8));
        Wait(0.5f);
        return stage->Get<TweenPosition>("dragTweener").to;
    };
    WindowManager::CreateAndOpen(lesson);
    goal();
    world.area.Send(A2C_battle_deadobject{{W::imp}});
    ASSERT_TRUE(Until([] { return !Fighter(W::imp); }, 10));
    // The imp is gone, so this line leads to the second monster. It is the reference for the line
    // after reopening, which may differ by less than 20 units.
    const Vec3 next = goal();
    WindowManager::Close(lesson);
    WindowManager::CreateAndOpen(lesson);
    EXPECT_LT(glm::distance(next, goal()), 20) << "a lesson that is opened again starts with the same line";
    // The lesson closes on a hit against monster 22, which shows that it really has changed its
    // target.
    Hit(W::hero, W::dart, second, 0);
    EXPECT_TRUE(Until([] { return !WindowManager::IsActiveWindow(lesson); }, 3));
}

TEST_F(BattleCourseTest, ThePlayerLeavesAFinishedBattleEvenIfItsEndCantBeShown)
{
    EnterField();
    ASSERT_TRUE(Fights());
    // Done after the battle has opened, so only its end meets the new settings. The cache is
    // emptied first, or rows that were read earlier could hide the new source.
    GameSettingsHelper::ClearCache();
    GameSettingsHelper::SetSource([](std::string_view key) -> GameSettingsHelper::Row {
        // Static because the returned span refers to this array after the lambda has ended. Just
        // one key has a row, with the single value "0.1"; for other keys there is none.
        static constexpr std::string_view tooShort[] = {"0.1"};
        return key == "BATTLE_FINISH_EFFECT_WAIT_TIME" ? std::optional(std::span(tooShort)) : std::nullopt;
    });
    world.area.Send(A2C_battle_result_win{});
    EXPECT_TRUE(Until(&IsInField, 30));
}

TEST_F(BattleCourseTest, TheAttackTutorialLetsThePlayerDragTheSkillOntoTheMonster)
{
    constexpr auto lesson = WindowIndex::TutorialBattleAttackSkill;
    EnterField();
    ASSERT_TRUE(Fights());
    const auto& uses = Watch<C2A_battle_request_use_skill>();
    const auto isAt = [](BattleTutorial::Step step) {
        const auto* shown = WindowManager::GetWindow<BattleTutorial>(lesson);
        return shown && shown->CurrentStep() == step;
    };
    WindowManager::CreateAndOpen(lesson);
    ASSERT_TRUE(Until([&] { return isAt(BattleTutorial::Step::DRAG); }, 8));
    Wait(0.5f);
    // Aims 0.7 above the imp's position, at its body instead of the ground under it.
    const Vec2 imp = Camera::Main()->ToScreen(Fighter(W::imp)->Position() + upAxis * 0.7f);
    stage->Down(stage->PointOn(Button(0, 0).object));
    // The short waits let frames pass between press, move and release, so the client sees a drag
    // and not one jump.
    Wait(0.1f);
    stage->Move(imp);
    Wait(0.3f);
    stage->Up(imp);
    Wait(0.3f);
    ASSERT_EQ(uses.size(), 1u);
    EXPECT_EQ(uses[0].targetid, W::imp);
    EXPECT_TRUE(Until([&] { return !isAt(BattleTutorial::Step::DRAG); }, 3));
}

TEST_F(BattleCourseTest, AfterADefeatThePlayerCanSwipeThroughAdviceThatOpensOtherWindows)
{
    EnterField();
    world.Piece<W>().advisesAfterLoss = true;
    ASSERT_TRUE(Fights());
    world.Piece<W>().Lose();
    Tap("OnGiveUpButton");
    Tap("YES");
    ASSERT_TRUE(Comes("pageScroll"));
    Wait(2);
    EXPECT_FALSE(stage->Shows("leftButton"));
    Picture("course_advice");
    // A swipe of 400 to the left turns to the second page, and only then is there a page to go
    // back to, hence leftButton.
    stage->Drag("pageScroll", {-400, 0});
    Wait(1);
    EXPECT_TRUE(stage->Shows("leftButton"));
    Tap("OnSwitchNeedDisplayValue");
    EXPECT_FALSE(Config::GetGameConfig().NeedDisplayInformationFromBattleDefeat);

    // Taps the first button on a page, counted from 0, and expects its window to open and the
    // advice to close. A target left open by an earlier call would satisfy the wait at once, so it
    // has to be closed before the next call.
    const auto followPage = [this](std::size_t page, WindowIndex target = WindowIndex::CharacterWindow) {
        const Transform& cell = *stage->Get<UITable>("pageTable").GetChildList().at(page);
        stage->Tap(cell.object.FirstBelow<UIButton>()->object);
        EXPECT_TRUE(Until([=] { return WindowManager::IsActiveWindow(target); }, 5));
        EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::InformationFromBattleDefeat));
    };
    followPage(1);

    // The menu of a mode opens again after its battle. The advice must close it, because it would hide the character
    // window.
    WindowManager::Close(WindowIndex::CharacterWindow);
    WindowManager::CreateAndOpen(WindowIndex::TowerMenu);
    Wait(2);
    // Show() opens the advice although NeedDisplayInformationFromBattleDefeat has been switched
    // off above.
    UIInformationFromBattleDefeat::Show();
    ASSERT_TRUE(Comes("pageScroll"));
    Wait(2);
    followPage(0);
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::TowerMenu));

    WindowManager::Close(WindowIndex::CharacterWindow);
    Wait(2);
    UIInformationFromBattleDefeat::Show();
    ASSERT_TRUE(Comes("pageScroll"));
    Wait(2);
    followPage(3, WindowIndex::YondelExteriorEdit);
    Wait(1);
    Picture("course_advice_exterior");
}

} // namespace
} // namespace yondel
