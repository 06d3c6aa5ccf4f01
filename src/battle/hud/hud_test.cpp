/*
 * Checks the battle HUD from the outside: by what is visible on the screen, which texts appear and
 * which messages go out. The tests on BattleHudTest open real layouts, feed them calls or server
 * messages, let time pass and look widgets up by name. DamageNumberTest instead works on a battle
 * stage, where it lets hits fall and compares the positions of the numbers frame by frame. The
 * geometry of ScreenPlace is tested directly, without any scene.
 */
#include "battle/hud/battle_hud.h"
#include "battle/hud/battle_information.h"
#include "battle/hud/gauges/active_label_control.h"
#include "battle/hud/gauges/screen_place.h"
#include "battle/hud/gauges/ui_battle_damage_number.h"
#include "battle/hud/pallet/mode_buttons.h"
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/register.h"
#include "battle/hud/ui_battle_join_window.h"
#include "battle/hud/ui_battle_main.h"
#include "battle/results/inspiration_notification.h"
#include "battle/testing/battle_stage.h"
#include "field/objects/register.h"
#include "items/testing/item_stage.h"
#include "menus/register.h"
#include "modes/dungeon_models.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/dungeons.h"
#include "ui/window/window_manager.h"

#include "engine/object_template.h"

namespace yondel {

namespace {

struct BattleHudTest : ItemStage {
    BattleHudTest()
    {
        RegisterFieldObjectComponents();
        RegisterMenuComponents();
        RegisterBattleScreen();
    }
    template <class T> T& Show(const std::string& layout)
    {
        // The part is built from its own layout and hung below UIBattleMain, which is opened for
        // it.
        const Template<T> plan(AssetAs<const ObjectTemplate>(LoadAsset("Layouts/" + layout)));
        return plan.Make(&Open<UIBattleMain>().transform);
    }
};

TEST(ScreenPlaceTest, PointOutsideTheScreenIsPlacedOnTheEdgeInItsDirection)
{
    // The second point lies 1.5 above the middle, so a third of the way reaches the top. The last
    // is (0.1, 0) from the middle, is turned round to (-0.1, 0), and 0.5 / 0.1 = 5 takes it to the
    // left edge.
    const struct {
        Vec3 point;
        Vec2 place;
        bool isInside;
    } cases[] = {
        {{0.2f, 0.9f, 5}, {0.2f, 0.9f}, true}, {{0.5f, 2, 5}, {0.5f, 1}, false}, {{-1.5f, 1.5f, 5}, {0, 0.75f}, false},
        {{0.6f, 0.5f, -5}, {0, 0.5f}, false}, // behind the camera, where the picture is mirrored
    };
    for (const auto& [point, place, isInside] : cases) {
        const auto found = ScreenPlace::OfViewport(point);
        EXPECT_LT(glm::distance(found.viewport, place), 0.001f) << point.x;
        EXPECT_EQ(found.isInside, isInside) << point.x;
    }
}

TEST_F(BattleHudTest, FriendListShowsEachPlayerOnceAndClosesGaps)
{
    auto& screen = Open<UIBattleMain>();
    const auto player = [](std::uint32_t id, std::string name, bool fights = true) {
        return battle_playerinformation_struct{.playerid = id, .playername = std::move(name), .inbattle = fights};
    };
    const auto names = [this] {
        std::vector<std::string> shown;
        for (const UILabel* label : Find("FriendListMenu").Below<UILabel>()) shown.push_back(label->Text());
        return shown;
    };
    // Ann comes twice and Eve isn't fighting, so these four entries make two rows; Cy then joins
    // as the third.
    screen.BattleInitialize({player(2, "Ann"), player(3, "Bob"), player(2, "Ann"), player(5, "Eve", false)});
    screen.ReceiveAnotherPlayerJoin(player(4, "Cy"), 0);
    Seconds(1.5f);
    EXPECT_EQ(names(), (std::vector<std::string>{"Ann", "Bob", "Cy"}));
    EXPECT_TRUE(Shows("messageLabel"));
    screen.ReceiveAnotherPlayerLeave(player(2, "Ann"));
    // This message says that Bob isn't in the battle, and such a leave must not take his row away.
    // Ann's does, and Bob moves up.
    screen.ReceiveAnotherPlayerLeave(player(3, "Bob", false));
    Seconds(1.5f);
    EXPECT_EQ(names(), (std::vector<std::string>{"Bob", "Cy"}));
    // The message of Cy's arrival was still there after 1.5 seconds and has to be gone after 3,
    // with the two leaves in between.
    EXPECT_FALSE(Shows("messageLabel"));
}

TEST_F(BattleHudTest, EmptyInformationBoardIsHiddenAndSoAreButtonsThatABattleDisables)
{
    auto& screen = Open<UIBattleMain>();
    screen.battleInformation->Setup("Beat the imp");
    // This overload must leave the mission's text visible, and without its second value the wave
    // label stays hidden.
    screen.battleInformation->Setup(2, std::nullopt);
    EXPECT_TRUE(Shows("clearMissionLabel"));
    EXPECT_FALSE(Shows("waveLabel"));
    // The text "@" counts as empty and hides the whole board.
    screen.battleInformation->Setup("@");
    EXPECT_FALSE(Shows("startRootObject"));

    using enum UIActionPallet::BattleUiDisableType;
    // The flags stand for the escape, auto skill and auto camera buttons, in this order. None
    // comes second, which proves that hidden buttons return.
    const std::pair<UIActionPallet::BattleUiDisableType, std::array<bool, 3>> rules[] = {
        {EscapeAndAutoButtons, {false, false, false}}, {None, {true, true, true}}, {Escape, {false, true, true}},
        {EscapeAndAutoSkill, {false, false, true}}};
    for (const auto& [type, shown] : rules) {
        screen.ActionPallet->DisableActionPallet(type, 7);
        EXPECT_EQ((std::array{Shows("escapeRoot"), Shows("autoSkillRoot"), Shows("autoCameraRoot")}), shown);
    }
}

TEST_F(BattleHudTest, FullBattleCanOnlyBeWatched)
{
    const auto& answers = Watch<C2A_response_battle_visit>();
    UIBattleJoinWindow::Show(false, true);
    Frames(3);
    // Joining is tried first although the battle is full. Together with the visit, exactly one
    // answer may go out, and its response has to be 1.
    WindowManager::GetWindow<UIBattleJoinWindow>()->OnJoin();
    Tap("OnVisit");
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].response, 1u);
    EXPECT_FALSE(Shows("OnVisit"));
}

TEST_F(BattleHudTest, ASpectatorInADungeonCanJoinTheBattleAsSoonAsTheirHeroesAreRevived)
{
    BattleManager battle;
    BattleManager::SetInstance(battle);
    // Three of four places are free, so a full battle can't be what hides the join button. Between
    // the two checks nothing but the reported health changes.
    battle.UpdateBattlePlayersInfo({.remain_join_num = 3, .limit_join_num = 4});
    constexpr std::uint32_t account = 7, area = 5;
    UserInfoModel::Get().AccountId = account;
    master.Set(&YondelDatabasePartial::InstanceDungeonTable, {{1, {.code = 1, .areaCode = area}}});
    InstanceDungeonModel& dungeon = InstanceDungeonModel::Get();
    dungeon.OnSetupReceiver();
    dungeon.OnInitializeAreaImmediatelyFollowing(area);
    // The report uses the same account as UserInfoModel, so that it counts for the spectator's own
    // heroes.
    const auto report = [&](float health) {
        Receive(A2C_update_instancedungeon_account_data{{{.account_id = account, .characters = {{1, health}}}}});
    };
    report(0);
    Open<UIBattleMain>().SetIsVisitor(true);
    EXPECT_FALSE(Shows("OnClickBattleJoin"));
    report(100);
    EXPECT_TRUE(Shows("OnClickBattleJoin"));
}

TEST_F(BattleHudTest, TeamOrderButtonIsHiddenWhileInactiveAndAiButtonShowsTheServersMode)
{
    auto& orders = Show<UIActionTeamOrderButton>("UIActionTeamOrderButton");
    // The same call that shows the enabled container further down must have no visible effect
    // here, while the button is inactive.
    orders.OnRecvChangeTeamOrder(true);
    EXPECT_FALSE(Shows("enableContainer") || Shows("disabledContainer"));
    orders.SetIsActive(true);
    orders.OnRecvChangeTeamOrder(true);
    EXPECT_TRUE(Shows("enableContainer") && !Shows("disabledContainer"));
    orders.SetIsActive(false);
    EXPECT_FALSE(Shows("enableContainer"));

    Show<UIActionAiButton>("UIActionAiButton").OnRecvChangeAiMode(11, 2);
    EXPECT_TRUE(Shows("disabledContainer") && !Shows("enableContainer"));
}

TEST_F(BattleHudTest, BannerOfADiscoveredFormationSlidesInFromTheSideToTheMiddle)
{
    auto& banner = Show<UIBattleResultInspirationNotification>("UIBattleResultInspirationNotification");
    banner.SetLabel("Wedge", TextAlign::Left);
    banner.SetPosition({100, 300, 0});
    banner.Play();
    // Play sets the start at once, before a frame has passed. The 100 and 300 given to SetPosition
    // turn up in neither check.
    EXPECT_EQ(banner.transform.LocalPosition(), Vec3(525, 15, 0));
    Seconds(1);
    EXPECT_EQ(banner.transform.LocalPosition(), Vec3(0, 15, 0));
    EXPECT_EQ(Text("nameLabel"), "Wedge");
}

struct DamageNumberTest : testing::Test, BattleStage {
    DamageNumberTest() { RegisterBattleScreen(); }

    /// Whether two numbers that haven't faded yet have digits in the same place.
    bool OneCoversAnother()
    {
        // Numbers 80 apart across and 30 up cover each other; 80 and 40 don't. The alpha limit
        // below leaves out numbers in the last 15% of their time, since alpha is four times the
        // share of time left.
        constexpr Vec2 threeDigits{85, 35};
        std::vector<Vec2> readable;
        for (const auto* number : scene.All<UIBattleDamageNumber>())
            if (const auto* label = number->object.FirstBelow<UILabel>(); label && label->Alpha() > 0.6f)
                readable.emplace_back(number->transform.Position());
        for (std::size_t i = 0; i < readable.size(); ++i)
            for (std::size_t j = 0; j < i; ++j)
                if (glm::all(glm::lessThan(glm::abs(readable[i] - readable[j]), threeDigits))) return true;
        return false;
    }
};

TEST_F(DamageNumberTest, NumbersOfHitsInQuickSuccessionDontCoverEachOther)
{
    BattleHeadUps headUps;
    auto& imp = Join(2, 1);
    // A gap of 0 puts six hits into one moment, as many as FindPlace has places. With longer gaps,
    // places are taken again while older numbers may still be rising.
    for (const int framesBetween : {0, 10, 20, 30, 50}) {
        bool isCovered = false;
        for (int hit = 0; hit < 6; ++hit) {
            headUps.MakeDamage(100, 0, WeakType::Normal, {}, {}, imp, nullptr);
            isCovered |= OneCoversAnother();
            // Looking just after the hit isn't enough: the numbers keep moving, so one could rise
            // into another later.
            for (int passed = 0; passed < framesBetween; ++passed) {
                Pass(frame);
                isCovered |= OneCoversAnother();
            }
        }
        EXPECT_FALSE(isCovered) << framesBetween;
        // Two seconds outlast the default play time of 1, so the next gap starts without old
        // numbers.
        Pass(2);
    }
}

TEST_F(BattleHudTest, LabelInformsItsOwnerOfItsDestructionUnlessTheOwnerCausedIt)
{
    // Destroying the root takes the attached label along, and the owner must hear of it once.
    // OnDestoryFromParent is the owner's own doing and must stay silent. The two frames let the
    // destruction take effect before the calls are counted.
    for (const bool isSentAway : {false, true}) {
        int told = 0;
        SceneObject& root = scene.Create("labels");
        auto& label = scene.Create("label").Add<UIBattleActiveLabelControl>();
        label.Attach([&](auto&) { ++told; }, &root.transform);
        if (isSentAway)
            label.OnDestoryFromParent();
        else
            scene.Destroy(&root);
        Frames(2);
        EXPECT_EQ(told, isSentAway ? 0 : 1);
    }
}

} // namespace

} // namespace yondel
