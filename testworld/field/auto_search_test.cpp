/*
 * Tests how the client fetches, offers and shows the result of an auto search, and what it shows
 * before one starts. The tests play the server through `world.area`, either answering the client's
 * request or sending a result unasked, and then tap through the windows by the names of their
 * buttons. Since windows and cells appear with a delay, most checks wait for a label first.
 */
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/auto_search/ui_auto_search_detail_cell.h"
#include "field/map/auto_search/ui_auto_search_result.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "testworld/characters/characters_world.h"
#include "testworld/playing.h"

namespace yondel {
namespace {

using AutoSearchTest = Playing;

TEST_F(AutoSearchTest, TheResultOfAnAutoSearchIsRequestedAndShownOnce)
{
    constexpr std::uint64_t leaf = 2'000'540'011, imp = 61'134'000'901;
    // No character of the player has this id, so its entry in the result must not get a cell.
    constexpr std::uint32_t dismissed = 999;
    int asked = 0;
    world.area.On<C2A_request_autosearch_result>([&](const auto&) {
        ++asked;
        // The data hold one case for each rule: two entries of the same leaf, which share a cell,
        // two equal monsters, which don't, and three characters of whom two are shown. Corin's
        // gain is 1140 - 900 = 240.
        world.area.Send(A2C_response_autosearch_result{
            .resultdata = {.gold = 1250,
                .reward = {{leaf, 3}, {leaf, 4}},
                .monster = {{.code = imp}, {.code = imp}},
                .characters = {{corin, 900, 1140}, {dismissed, 0, 5}, {maro, 410, 440}}}});
    });
    EnterField();
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    // The area has been entered twice by now, but the result may be requested only once.
    EXPECT_EQ(asked, 1);

    const AutoSearchManager& search = *AutoSearchManager::GetInstance();
    ASSERT_TRUE(search.HasAutoSearchResult());
    Tap("autoSearchResultButton");
    ASSERT_TRUE(Until([this] { return stage->Shows("earnedGoldLabel"); }));
    // Opening the window uses the result up, so it can't be offered again.
    EXPECT_FALSE(search.HasAutoSearchResult());
    EXPECT_EQ(stage->Text("earnedGoldLabel"), "1250");
    EXPECT_EQ(stage->scene.All<UIAutoSearchResultExpCell>().size(), 2u);
    EXPECT_EQ(stage->Text("addtionalExpLabel"), "+240");
    Picture("auto_search");

    for (const std::size_t prizes : {1u, 2u}) { // the leaves are shown together, each monster by itself
        Tap("OnConfrim");
        const Vec2 button = stage->PointOn(stage->Find("OnConfrim"));
        // This second tap comes right after the first. If it counted as another confirmation, the
        // number of cells below would belong to a later page.
        stage->Down(button);
        stage->Up(button);
        Wait(0.5f);
        EXPECT_EQ(stage->scene.All<UIAutoSearchDetailCell>().size(), prizes) << "a second, quick tap skips nothing";
        Picture(Format("auto_search_{0}", prizes));
    }
    Tap("OnConfrim");
    EXPECT_TRUE(Until([this] { return !stage->Shows("OnConfrim"); }, 3));
}

TEST_F(AutoSearchTest, ALateAutoSearchResultIsOfferedWhenItArrives)
{
    EnterField();
    Wait(1);
    EXPECT_FALSE(stage->Shows("autoSearchResultButton"));
    // Sent without a request at this moment, long after the field was entered, so the button must
    // react to the message itself.
    world.area.Send(A2C_response_autosearch_result{.resultdata = {.gold = 1250}});
    ASSERT_TRUE(Until([this] { return stage->Shows("autoSearchResultButton"); }, 3));
    Tap("autoSearchResultButton");
    EXPECT_TRUE(Until([this] { return stage->Shows("earnedGoldLabel"); }, 3));
}

TEST_F(AutoSearchTest, AnAutoSearchShowsItsPossibleRewardsBeforeItStarts)
{
    EnterField();
    AutopilotManager::GetInstance()->ActivateAutopilot(
        FieldManager::GetInstance()->Self->object, AutopilotComponent::Battle);
    Tap("OnClickAutoSearchStart");
    ASSERT_TRUE(Until([this] { return stage->Shows("partyBattlePowerLabel"); }, 5));
    Wait(0.5f);
    Picture("auto_search_before");
    EXPECT_EQ(stage->Text("areaNameLabel"), "Around Greenhollow");
    const auto prizes = stage->scene.All<UIAutoSearchDetailCell>();
    ASSERT_EQ(prizes.size(), 8u);
    const auto height = [&](std::size_t prize) { return prizes[prize]->transform.Position().y; };
    // The last two of the eight cells are the monsters; equal heights mean that they share a row.
    EXPECT_EQ(height(6), height(7)) << "monsters stand side by side, too";
    Tap("OnClickStartAutoSearch");
    Read();
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }, 20));
}

} // namespace
} // namespace yondel
