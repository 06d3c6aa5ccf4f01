/*
 * Tests the labels and small views of the battlefield's interface through a staged field. Most
 * tests add objects with Named, send server messages with Receive, let time run with Pass and then
 * read the widgets by name. The order of steps matters, because labels are placed during an update
 * and state carries over from one case to the next.
 */
#include "boot/game_main_object.h"
#include "field/map/locations/block_event_locations.h"
#include "field/objects/data/another_player_field_data.h"
#include "field/objects/hud/action_buttons.h"
#include "field/objects/hud/field_texts.h"
#include "field/objects/hud/ui_field_target_info.h"
#include "field/objects/labels/field_labels.h"
#include "field/objects/labels/ui_field_character_indicator.h"
#include "field/objects/labels/ui_field_character_info.h"
#include "field/objects/testing/field_stage.h"
#include "protocol/field.h"
#include "ui/widgets.h"

#include "engine/physics/physics.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The string table is filled before Enter. The name format is just "{0}", so a plate's text equals
// the name, while LEFT uses {0} twice to show that repeated placeholders are filled.
struct FieldLabelsTest : testing::Test, FieldStage {
    FieldLabelsTest()
    {
        master.Set(&YondelDatabase::StringTable,
            {{"DIC_FIELD_CHARACTERINFO_NAME_FORMAT", "{0}"}, {"LEFT", "{0} of {1}, {0}!"}});
        Enter();
    }
    template <class T> T& Named(std::uint32_t id, Vec3 place, std::string name)
    {
        T& data = Add<T>(id, place);
        // The name is set before the labels are made, and the frame afterwards lets them take
        // their places. The indicator call has no effect for objects that aren't other players, so
        // monsters can use this helper too.
        data.Name = std::move(name);
        field.labels->MakeFieldCharacterUI(id);
        field.labels->MakeCharacterIndicator(id);
        Pass(frame);
        return data;
    }
};

TEST_F(FieldLabelsTest, ANamePlateShowsItsPlayersStateAndIsCleanWhenReused)
{
    auto& ann = Named<AnotherPlayerFieldData>(7, {0, 0, 10}, "Ann");
    EXPECT_EQ(Text("plate/name"), "Ann");
    Receive(A2C_blockobject_change_state{{{7, enum_blockobjectstate_type::battle_sos_level2}}});
    Receive(A2C_change_autopilot_mode_notify{7, enum_autopilot_mode::material});
    EXPECT_EQ(Text("sosLevel"), "SOS2");
    EXPECT_TRUE(Shows("gathers"));

    const struct {
        // The depths 31 and 29 lie on either side of the default visibleDistance of 30. At x = 12
        // the target is off the right edge and has just an arrow; at x = -12 the margin on the
        // left keeps the plate as well. Behind the camera there is neither.
        Vec3 place;
        bool hasPlate, hasArrow;
    } cases[] = {{{0, 0, 31}, false, false}, {{12, 0, 10}, false, true}, {{-12, 0, 10}, true, true},
        {{0, 0, -12}, false, false}, {{0, 0, 29}, true, false}};
    for (const auto& [place, hasPlate, hasArrow] : cases) {
        ann.transform.SetPosition(place);
        Pass(frame);
        EXPECT_EQ(Shows("plate"), hasPlate) << place.x << " " << place.z;
        EXPECT_EQ(Shows("pointer/call"), hasArrow) << place.x << " " << place.z;
    }

    Receive(A2C_block_remove_object{7});
    // The monster is added straight after Ann's removal, without a Pass between them, so it takes
    // over a plate that last showed her SOS and gathering icons. The count of 1 proves the reuse,
    // and the last check that her state is gone.
    Named<MobFieldData>(8, {0, 0, 10}, "Hog");
    EXPECT_EQ(scene.All<UIFieldCharacterInfo>(true).size(), 1u);
    EXPECT_EQ(Text("plate/name"), "Hog");
    EXPECT_FALSE(Shows("sos") || Shows("gathers"));
}

TEST_F(FieldLabelsTest, APlayersNameIsShownLetterByLetterOverTheirHead)
{
    // "[-]" is markup to a label, so an unprotected name would read "Anna" and could pass for
    // another player's. Markup and zero-width joiners are removed before comparing, since the
    // reader doesn't see them.
    Named<AnotherPlayerFieldData>(7, {0, 0, 10}, "An[-]na");
    EXPECT_EQ(Replace(WithoutMarkup(Text("plate/name")), "\u200D", ""), "An[-]na") << "this isn't Anna";
}

TEST_F(FieldLabelsTest, ReachingAGatheringPointIsReportedOnceEvenAfterAnEventSceneRebuiltIt)
{
    // offline mode is on while there is no application
    scene.Create("application").Add<GameMainObject>().SetEnabled(false);
    const auto& touches = Watch<C2A_block_recttouch>();
    BlockRectInfo point{.eventID = 4, .isActive = true};
    // The second round destroys the point's object and builds another with the same eventID, as an
    // event scene would. The label of the destroyed object is free by then, so the new one should
    // take it over instead of getting a second label that reports too.
    for (int times = 0; times < 2; ++times) {
        if (point.gameObj) scene.DestroyNow(point.gameObj.Get());
        point.gameObj = &scene.Create("point");
        point.gameObj->transform.SetPosition({5, 0, 0});
        point.collider = &point.gameObj->Add<BoxCollider>();
        field.MakeFieldMaterialUI(point);
    }
    // Switching the point off and on again must not cause another report either. The updates find
    // the label through the game object of the last round.
    for (const bool isActive : {false, true}) {
        point.isActive = isActive;
        field.UpdateFieldMaterialUI(point);
    }
    Pass(frame);
    field.Self->transform.SetPosition({5, 0, 0});
    Pass(0.1f);
    Exchange();
    EXPECT_EQ(touches.size(), 1u);
}

TEST_F(FieldLabelsTest, AMonstersNamePlateShowsItsDangerAndWhetherItCanBeTamed)
{
    // The player's level allows rarities up to 3. Drops 3 and 4 lead to characters of the same
    // rarity, so one is within the limit and the other above it. Drop 5 has no row at all.
    master.Set(&YondelDatabase::YondelLevelTable, {{1, {.level = 1, .beastRarityLimit = 3}}});
    master.Set(&YondelDatabase::CharacterTable, {{3, {.code = 3, .rarity = 3}}, {4, {.code = 4, .rarity = 4}}});
    master.Set(&YondelDatabase::DropTable, {{3, {.items = master.Rows<DropItemData>({{.code = 3}})}},
                                               {4, {.items = master.Rows<DropItemData>({{.code = 4}})}}});
    const struct {
        // The second monster is too rare to join, while the third is equally rare but ignores the
        // level. A battlePower of 1 goes with #ff6a5e and the bossFlag with #e39bff; the others
        // stay white.
        BattleTableData battle;
        const char* color;
        bool joins;
    } cases[] = {{{.monsterDrop = 3}, "#ffffff", true}, {{.monsterDrop = 4, .battlePower = 1}, "#ff6a5e", false},
        {{.monsterDrop = 4, .monsterDropIgnoreYondelLevel = true, .bossFlag = true}, "#e39bff", true},
        {{.monsterDrop = 5}, "#ffffff", false}};
    auto& mob = Named<MobFieldData>(8, {0, 0, 10}, "Hog");
    for (const auto& [battle, color, joins] : cases) {
        mob.battleData = &battle;
        // The plate doesn't notice a new battleData by itself within this loop, as no frame
        // passes.
        field.labels->RefreshNamePlates();
        EXPECT_EQ(Get<UILabel>("plate/name").Color(), Color::Parse(color));
        EXPECT_EQ(Shows("join"), joins);
    }
    // The monster outlives the local cases, so its pointer into them is cleared.
    mob.battleData = nullptr;
}

TEST(OffscreenIndicatorTest, StaysOnTheBorderOfTheScreen)
{
    // Both results lie on the line from the screen's centre to the point. For (0.8, 1.4) the
    // offset (0.3, 0.9) is shortened by 0.5 / 0.9 to about (0.167, 0.5), which gives (0.667, 1).
    EXPECT_EQ(UIFieldOffscreenIndicator::OnBorder({1.5f, 0.5f}), Vec2(1, 0.5f));
    EXPECT_LT(glm::distance(UIFieldOffscreenIndicator::OnBorder({0.8f, 1.4f}), Vec2(0.667f, 1)), 0.001f);
}

TEST_F(FieldLabelsTest, TheTargetsInfoStaysVisibleForAMomentAfterTheFocusIsLost)
{
    const BattleTableData battle{.battlePower = 120};
    Open<UIFieldTargetInfo>();
    auto& mob = Named<MobFieldData>(8, {0, 0, 10}, "Hog");
    mob.battleData = &battle;
    EXPECT_FALSE(Shows("targetWindow"));
    // Each wait of 0.7 s is shorter than the default 0.8 s. The second round fails if focusing
    // again doesn't cancel the first countdown, which has only about 0.1 s left.
    for (int round = 0; round < 2; ++round) {
        field.SetFocusedCharacter(&mob);
        field.SetFocusedCharacter(nullptr);
        Pass(0.7f);
        EXPECT_EQ(Text("nameLabel") + Text("bpLabel"), "Hog120");
    }
    field.SetFocusedCharacter(&mob);
    // Here the focus isn't cleared by hand: removing the object has to end it, and 1.5 s is more
    // than the wait.
    Receive(A2C_block_remove_object{8});
    Pass(1.5f);
    EXPECT_FALSE(Shows("targetWindow"));
}

TEST_F(FieldLabelsTest, AServersMessageCanNameATextKeyAndItsValues)
{
    Open<UIFieldStasisMessage>();
    // Covers plain text, a key with numbers, a key without any, a tag cut off before its ">", and
    // the bare word, which has no slash and so isn't a tag.
    const std::pair<const char*, const char*> cases[] = {{"Run!", "Run!"}, {"<strtable/LEFT$12$3>", "12 of 3, 12!"},
        {"<strtable/LEFT>", "{0} of {1}, {0}!"}, {"<strtable/LEFT$12$3", "12 of {1}, 12!"}, {"strtable", "strtable"}};
    for (const auto& [sent, shown] : cases) {
        Receive(A2C_stasis_message{sent});
        EXPECT_EQ(Text("labelMessage"), shown);
    }
    Receive(A2C_stasis_message{});
    EXPECT_FALSE(Shows("objRoot"));
}

TEST_F(FieldLabelsTest, TheServerCanDisableTheEscapeButtonTemporarilyOrPermanently)
{
    auto& escape = Open<UIActionEscape>();
    // Time adds up over the calls: 590,000, then 595,000, then 601,000, where the button returns.
    // Neither flag 0 nor a repeated flag 1 lifts or restarts the wait. After flag 2, no later flag
    // or time brings the button back.
    const auto isOffered = [&](std::uint32_t flag, TimeSpan later) {
        escape.DontEscape(flag);
        clock.Pass(later);
        Pass(frame);
        return Get<UIButton>("escapeButton").Enabled();
    };
    EXPECT_FALSE(isOffered(1, {590'000}));
    EXPECT_FALSE(isOffered(0, {5'000}));
    EXPECT_TRUE(isOffered(1, {6'000}));
    EXPECT_FALSE(isOffered(2, {}));
    EXPECT_FALSE(isOffered(1, {700'000}));
}

} // namespace
} // namespace yondel
