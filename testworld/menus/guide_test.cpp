/*
 * Runs the adventurer guide against a simulated server and drives it by taps, as a player would.
 * One test sets up a hero's state, asks IsGuideGoalMet about one goal condition after another,
 * then follows three goals to the windows that they lead to. The other reads a hero's goals and
 * claims rewards while the server is slow. Both go through OpenGuide, which enters by way of the
 * yondel's editor. Changes made through the purse or the world reach the client's models with a
 * delay, so the tests wait before they look.
 */
#include "characters/character_inventory_info.h"
#include "menus/guide/adventurer_guide_model.h"
#include "menus/guide/guide_conditions.h"
#include "player/user_flag_model.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/purse.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/yondel/parts_world.h"
#include "yondel/facilities/floor/facility_floor.h"
#include "yondel/facilities/ui_yondel_facility_edit.h"

namespace yondel {

namespace {

using enum WindowIndex;

class PlayingGuide : public PlayingMode {
protected:
    /// Opens the guide from the yondel's editor.
    void OpenGuide()
    {
        // The editor may still be open when the guide is opened again within one test, and then
        // the way through the game menu is skipped.
        if (!IsOpen(YondelFacilityEdit)) {
            if (!stage->Shows("OpenInterior")) Tap("OnClickGameMenu");
            Tap("OpenInterior");
            ASSERT_TRUE(Until(
                [] {
                    // The guide's button is tapped after this wait, and an open window is not
                    // enough for it: the editor's floor must have been loaded as well, which may
                    // take up to 20 seconds.
                    const auto* editor = WindowManager::GetWindow<UIYondelFacilityEdit>();
                    return editor && editor->IsOpen() && editor->floor->IsReady();
                },
                20));
        }
        Tap("buttonAdbentureGuide");
        ASSERT_TRUE(Opens(guide));
    }
    static constexpr auto guide = AdventurerGuideWindow, goal = AdventurerGuideDetailWindow;
};

TEST_F(PlayingGuide, EachKindOfGuideGoalChecksItsConditionAndOpensTheMatchingWindow)
{
    constexpr std::uint64_t toveCode = 601'340'007, rarity = 4;
    Purse& purse = world.Piece<Purse>();
    // This is a copy of the purse's character. The changes below have no effect until Put hands it
    // back, and the wait after that lets them reach the client.
    auto hero = *purse.Character(tove);
    hero.level = {12, 0, 2};
    hero.defaultskill = 4'600'103;
    hero.activeskill = {4'600'202};
    // a normal slot, and one that awakens the equipment by one level
    hero.equipment[0].openslot.normal = {1 << 1 | 1 << 7};
    hero.equipment[1].limitbreakcount = 3;
    hero.anima_enhance_checkpoints = {{1, 0}, {2, 0}};
    purse.Put(hero);
    Wait(0.5f);

    using enum GuideCondition;
    // Passes false as the former state, so that a true result must come from the condition itself
    // and not from a goal that was met before.
    const auto isMet = [&](GuideCondition condition, std::uint64_t code, std::uint32_t value) {
        return IsGuideGoalMet({.category = std::uint32_t(condition),
                                  .characterCode = toveCode,
                                  .conditionCode = code,
                                  .conditionValue = value},
            false);
    };
    // Each row holds the highest value for which the goal is still met. The loop expects success
    // at that value and failure one above it: the hero's level 12 passes for 12 and fails for 13.
    // Rows with the value 0, such as the level at rarity 5, show that nothing counts towards the
    // goal, since even 1 fails.
    const std::tuple<GuideCondition, std::uint64_t, std::uint32_t> most[] = {
        {Possession, Purse::gold, purse.Count(Purse::gold)}, {FacilityLevel, 220'004'605, 2}, {Rarity, toveCode, 4},
        {InstalledFacilities, 220'004'601, 1}, {EquipmentOfRarity, 6, 2}, {BoardSlots, toveCode, 2},
        {SkillLevel, toveCode, 3}, {YondelParts, PartsWorld::plateCode, PartsWorld::plates}, {Awakening, 0, 1},
        {AuxiliarySlots, toveCode, 1}, {BattlePower, 9, 0}, {Formation, 1, 1}, {LimitBreaks, rarity, 2},
        {EquipmentLimitBreaks, 1, 3}, {EquipmentLimitBreaks, 99, 0}, {Level, rarity, 12}, {Level, rarity + 1, 0},
        {CheckPoints, rarity, 2}};
    for (const auto& [condition, code, value] : most) {
        EXPECT_TRUE(isMet(condition, code, value)) << int(condition) << " " << code;
        EXPECT_FALSE(isMet(condition, code, value + 1)) << int(condition) << " " << code;
    }
    // Here and for the library the value picks one particular thing instead of setting a minimum,
    // so the table's step to value + 1 wouldn't fit. In the library 3 is met while the smaller 2
    // is not.
    EXPECT_TRUE(isMet(BoardEffect, toveCode, 5501));
    EXPECT_FALSE(isMet(BoardEffect, toveCode, 5502));
    EXPECT_TRUE(isMet(EquipmentInLibrary, 0, 3)) << "the player has had a River Sword";
    EXPECT_FALSE(isMet(EquipmentInLibrary, 0, 2)) << "but no Reed Blade";
    EXPECT_TRUE(isMet(WarpPoint, 4301, 0));
    // This post is still closed here. The same question is asked again at the end of the test,
    // after the last way has sent the player there.
    EXPECT_FALSE(isMet(WarpPoint, 4302, 0));
    for (const bool wasMet : {false, true}) // a goal of an unknown category stays as it was
        EXPECT_EQ(IsGuideGoalMet({.category = 25}, wasMet), wasMet);

    EXPECT_FALSE(isMet(Support, 0, 0));
    // The condition was false just before, so its change to true can be put down to this message
    // from the server.
    world.area.Send(A2C_support{});
    EXPECT_TRUE(Until([&] { return isMet(Support, 0, 0); }, 2));

    // the goal's first quest is cleared
    UserFlagModel::GetCategory(UserFlagKey::CategoryQuestClear).UpdateBit(1, 17, true);
    // Each way is a page of the guide, the index of a cell on it and the window that the goal's
    // button must open. The field menu comes last because its goal also sets the player walking,
    // which the final check waits for.
    const std::tuple<const char*, std::size_t, WindowIndex> ways[] = {
        {"otherPageTab", 1, GuildWindow}, {"otherPageTab", 2, QuestList}, {"travelPageTab", 0, FieldMenu}};
    for (const auto& [page, cell, window] : ways) {
        OpenGuide();
        Press(guide, page);
        Press(guide, "OnClickCell", cell);
        ASSERT_TRUE(Opens(goal));
        Press(goal, "OnClickTransition");
        EXPECT_TRUE(Opens(window)) << page << cell;
        // The transition has to close both windows of the guide, or they would cover the window
        // that it leads to.
        EXPECT_FALSE(IsOpen(guide) || IsOpen(goal));
        if (window != FieldMenu) Press(window, "OnClickClose");
    }
    EXPECT_TRUE(Until([&] { return isMet(WarpPoint, 4302, 0); }, 30)) << "the player walks to the post and opens it";
}

TEST_F(PlayingGuide, TheGuideListsAHerosGoalsAndADoubleTapClaimsTheRewardOnce)
{
    const auto& claims = Watch<C2A_request_adventurer_guide_bounty>();
    AdventurerGuideModel& model = AdventurerGuideModel::Get();
    OpenGuide();
    Picture("guide_heroes");
    Press(guide, "OnTapCell", 2); // opens Brenna's goals
    EXPECT_EQ(Texts(guide, "titleLabel"), "Raise Brenna to level 25, Evolve Brenna to 4 stars");
    Picture("guide_hero");
    Press(guide, "OnClickCell", 1);
    ASSERT_TRUE(Opens(goal));
    EXPECT_EQ(Texts(goal, "titleLabel"), "Evolve Brenna to 4 stars");
    Picture("guide_goal");
    Press(goal, "OnClickTransition");
    EXPECT_TRUE(Opens(CharacterPopupMenuWindow));
    EXPECT_FALSE(IsOpen(guide) || IsOpen(goal));
    Press(CharacterPopupMenuWindow, "OnClickClose");

    OpenGuide();
    Press(guide, "OnTapCell", 3); // opens Corin's goals
    // The point is computed once, before the first tap, so that the second one lands on the same
    // spot whatever the screen shows by then.
    const Vec2 reward = stage->PointOn(*Seen(guide, "OnClickCell").at(0));
    // Two taps with 0.7 seconds after each take 1.4 seconds, so both fall before the answer, which
    // comes after 1500 milliseconds.
    world.delay = {1500};
    for (int taps = 2; taps > 0; --taps) { // a second tap while the server is slow
        stage->Down(reward);
        stage->Up(reward);
        Wait(0.7f);
    }
    ASSERT_TRUE(Opens(QuestReward));
    world.delay = {};
    // Leaves time for a second request to show up, which makes the count of one below meaningful.
    Wait(1.5f);
    EXPECT_EQ(claims.size(), 1u);
    EXPECT_EQ(claims.at(0).adventurer_guide_code, 6012u);
    EXPECT_TRUE(model.IsRewardRecived(6012));
    Press(QuestReward, "OnClickConfirm");
    EXPECT_TRUE(stage->Shows("receivedSprite"));
    Press(guide, "travelPageTab");
    Picture("guide_travels");
    Press(guide, "otherPageTab");
    Picture("guide_others");
    Press(guide, "OnClickCell");
    ASSERT_TRUE(Opens(QuestReward));
    // Entry 6001 has the lower code but can't be claimed, so the tap on the first cell must have
    // reached 6002.
    EXPECT_EQ(claims.at(1).adventurer_guide_code, 6002u) << "the entry whose condition is met comes first";
    EXPECT_FALSE(model.CanRewardRecived(6001));
}

} // namespace

} // namespace yondel
