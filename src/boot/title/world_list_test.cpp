/*
 * Tests the list of worlds from the gate's answer to the player's tap, with a local HTTP server in
 * place of the gate. World builds an entry, Fetch serves a list and waits for the model's verdict,
 * and Shown reduces the visible order to a short text that a test can compare.
 */
#include "boot/account/account_model.h"
#include "boot/game_main_object.h"
#include "boot/register.h"
#include "boot/title/ui_world_list.h"
#include "boot/title/world_list_model.h"
#include "core/platform/crypt.h"
#include "core/platform/deployment.h"
#include "core/player_prefs.h"
#include "protocol/structs.h"
#include "resources/resource_store.h"
#include "ui/window_stage.h"

#include "engine/log.h"
#include "engine/platform/loopback_http.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

class WorldListTest : public testing::Test {
protected:
    WorldListTest()
    {
        RegisterBootWindows();
        ResourceStore::Instance().Serve("content");
        // World encrypts its token with these settings and ReadWorld decrypts it with them, so
        // they must be set before the first entry is built.
        Deployment::Parse(R"({ "tokenCipher": { "password": "p", "salt": "saltsalt" } })");
        auto& application = stage.scene.Create("application").Add<GameMainObject>();
        stage.Frames(2);
        // The connection name "Test" becomes part of the preference keys for order and avatars.
        application.SelectingAccessPoint =
            WorldConnection::AccessPoint{.GateSvrUrl = gate.Url("/"), .ConnectionName = "Test", .world = {}};
    }
    ~WorldListTest() override
    {
        // Models, resources and deployment settings are reached through static calls and would
        // otherwise carry over into the next test.
        Database::GetInstance().DeleteModelAll();
        ResourceStore::Instance().Serve({});
        Deployment::Parse("{}");
    }

    // Returns an entry that ReadWorld accepts. `changes` replaces or adds fields, so a test states
    // only what it is about. The region and the crash report rate are left out, as they are
    // optional.
    static Json World(int id, const Json::Object& changes = {})
    {
        Json world = Json::Object{{"id", id}, {"name", "World " + std::to_string(id)}, {"login_sv_host", "host"},
            {"login_sv_port", 40000}, {"link_url", "link"}, {"account_svr_url", "account"},
            {"link_access_token", Crypt::EncryptString("token")}, {"cdn_url", "cdn"}, {"replay_svr_url", "replay"},
            {"is_maintenance", false}, {"is_visible", true}, {"status", 0}};
        for (const auto& [key, value] : changes) world.Set(key, value);
        return world;
    }
    /// Returns whether the list was accepted.
    bool Fetch(Json worlds)
    {
        gate.Answer("/worlds.json", {.body = Json(Json::Object{{"worlds", std::move(worlds)}}).Dump()});
        // Empty until one of the callbacks runs, which tells "no answer yet" from a failure. The
        // callbacks refer to this local, so the function has to wait for them.
        std::optional<bool> done;
        Model().RequestGetWorldList([&] { done = true; }, [&](const std::string&) { done = false; });
        EXPECT_TRUE(RunPostedUntil([&] { return done.has_value(); }));
        return done.value_or(false);
    }
    static WorldListModel& Model() { return WorldListModel::Get(); }
    static std::string Shown()
    {
        std::string ids;
        // Keeps only the last digit, so 99999999 appears as 9 and 99999998 as 8. The ids in one
        // test need different last digits.
        for (const auto* world : Model().VisibleWorlds()) ids += std::to_string(world->WorldId % 10) + " ";
        return ids;
    }

    // Members are built in this order and destroyed in reverse, so the platform outlives the
    // server and the stage.
    ScriptedPlatform platform;
    LoopbackHttp gate;
    WindowStage stage;
};

TEST_F(WorldListTest, ListsTheWorldsInUseFirstAndImportsTheOrderOfAnotherDevice)
{
    const Json::Array three{World(1), World(2), World(3)};
    // This first fetch stores the positions 0, 1 and 2, on which the order after the second fetch
    // rests.
    ASSERT_TRUE(Fetch(three));
    EXPECT_EQ(Shown(), "1 2 3 ");
    EXPECT_EQ(Model().WorldList()[0].LinkAccessToken, "token");
    AccountModel::Get().SetSelectedWorldId(3);
    WorldConnection::WorldConnectionInfo::SetIsExistAvatar(2, true);
    ASSERT_TRUE(Fetch(Json::Array{World(4), World(1), World(2), World(3)}));
    EXPECT_EQ(Shown(), "3 2 1 4 ") << "order: the last world, worlds with an avatar, worlds known before, new worlds";

    // World 4 came with the second fetch and has no stored position, so it isn't exported.
    EXPECT_EQ(Model().ExportWorldListOrder().size(), 3u);
    // World 3 is still selected and gets 0. World 1 gets 100005 through its avatar, world 4 gets
    // 200001, and world 2, which the import doesn't mention, gets 300000.
    Model().ImportWorldListOrder(
        {{.world_id = 1, .order_num = 5, .is_existavater = true}, {.world_id = 4, .order_num = 1}});
    EXPECT_EQ(Shown(), "3 1 4 2 ");
    EXPECT_FALSE(MyPlayerPrefs::HasKey(WorldConnection::WorldConnectionInfo::GetIsExistAvaterKey(2)));
}

TEST_F(WorldListTest, OffersVisibleWorldsOfThePlayersRegionAndReviewersOnlyTheReviewWorld)
{
    // World 1 is unlisted, world 2 belongs to another region, and 99999999 is the review world, so
    // these three are hidden. World 4 gives its region as a number, and world 5 gives none.
    ASSERT_TRUE(Fetch(Json::Array{World(1, {{"is_visible", false}}), World(2, {{"service_region_code", "Taiwan"}}),
        World(3, {{"service_region_code", "Japan"}, {"crash_report_rate", 1}}),
        World(4, {{"service_region_code", "0"}}),
        World(5, {{"is_maintenance", true}, {"service_region_code", nullptr}}), World(99999999), World(99999998)}));
    EXPECT_EQ(Shown(), "3 4 5 8 ");
    // Worlds 3, 4, 5 and 8 are visible, but 5 is under maintenance and 8 is excluded from the
    // random choice. Several draws are made because a single one could hit 3 or 4 by luck.
    for (int i = 0; i < 20; ++i)
        EXPECT_LE(Model().GetRandomActiveWorldInfo()->WorldId, 4u) << "the random world must be open";
    // Needs no new fetch, since visibility is worked out at each call. World 3 is still in the
    // list but can't be found during the review.
    AccountModel::Get().IsInReview = true;
    EXPECT_EQ(Shown(), "9 ");
    EXPECT_FALSE(Model().GetWorldInfo(3));
}

TEST_F(WorldListTest, AnInvalidListIsRejectedAndThePreviousOneKept)
{
    ASSERT_TRUE(Fetch(Json::Array{World(1)}));
    // The first three aren't arrays. In the lists where a valid world 2 precedes the bad entry, a
    // list that was taken over halfway would show up as "2 ". The last token wasn't made by
    // EncryptString.
    for (const Json& bad :
        Json::Array{Json(), "text", World(2), Json::Array{1}, Json::Array{World(2), World(3, {{"id", "3"}})},
            Json::Array{World(2), World(3, {{"id", 1.5}})}, Json::Array{World(2), World(3, {{"id", 5'000'000'000}})},
            Json::Array{World(2), World(3, {{"name", nullptr}})}, Json::Array{World(2), World(3, {{"is_visible", 1}})},
            Json::Array{World(2, {{"service_region_code", "japan"}})},
            Json::Array{World(2, {{"crash_report_rate", "1"}})},
            Json::Array{World(2, {{"link_access_token", "dG9rZW4="}})}}) {
        EXPECT_FALSE(Fetch(bad)) << bad.Dump();
        EXPECT_EQ(Shown(), "1 ");
    }
}

TEST_F(WorldListTest, TheLogSaysWhatTheOperatorHasToCorrect)
{
    std::string logged;
    const int listener = AddLogListener([&](LogKind, std::string_view text) { logged += text; });
    // Empties the collected text with each question, so a message can't satisfy a later check.
    const auto isSaid = [&](std::string_view what) { return std::exchange(logged, "").find(what) != logged.npos; };
    EXPECT_FALSE(Fetch(Json::Array{World(1, {{"cdn_url", nullptr}})}));
    EXPECT_TRUE(isSaid("worlds.json: cdn_url is missing"));
    // Built before the settings change, so its token is encrypted with the old password and can't
    // be decrypted with the new one.
    const Json world = World(1);
    Deployment::Parse(R"({ "tokenCipher": { "password": "another", "salt": "saltsalt" } })");
    EXPECT_FALSE(Fetch(Json::Array{world}));
    EXPECT_TRUE(isSaid("tokenCipher"));
    gate.Answer("/worlds.json", {.status = 404});
    // Without callbacks the log is the only sign that the request has ended, so the test polls it.
    Model().RequestGetWorldList({}, {});
    EXPECT_TRUE(RunPostedUntil([&] { return isSaid("/worlds.json: status 404"); }));
    // The listener refers to the local `logged` and must be gone before the test returns. The
    // checks above are EXPECT, not ASSERT, so that a failure doesn't skip this line.
    RemoveLogListener(listener);
}

TEST_F(WorldListTest, TheAddressOfTheGateCanBeWrittenWithoutASlashAtItsEnd)
{
    Deployment::Parse(R"({ "gate": { "Production": "https://gate.example/prd" } })");
    const auto found = WorldConnection::FindAccessPoint(WorldConnection::AccessPointType::Production);
    // RequestGetWorldList appends "worlds.json" directly, so the slash has to be added when the
    // access point is found.
    EXPECT_EQ(found->GateSvrUrl, "https://gate.example/prd/");
}

TEST_F(WorldListTest, TheWindowLetsThePlayerSwitchToAnotherWorld)
{
    std::vector<std::uint32_t> chosen;
    auto& list = stage.scene
                     .Make(*AssetAs<const ObjectTemplate>(ResourceStore::Instance().LoadBuiltIn("Layouts/UIWorldList")),
                         &stage.Root().transform)
                     .Need<UIWorldList>();
    list.OnSelectionWorld.Add(list, [&](const UIWorldList::World& world) { chosen.push_back(world.WorldId); });
    // Joins the ids of the cells in their order on the screen. Cells that a filter hides are
    // missing from it.
    const auto cells = [&] {
        std::string names;
        for (const auto* cell : stage.scene.All<UIWorldListItem>()) names += std::to_string(cell->worldInfo().WorldId);
        return names;
    };
    const auto canConfirm = [&] {
        return stage.Get<UIButton>("OnClickConfirm").GetState() != UIButton::State::Disabled;
    };

    AccountModel::Get().SetSelectedWorldId(3);
    // World 3 is selected and comes first, then 1 and 2 in the order of the file. Status 3 is
    // Full, which the filter below looks for.
    ASSERT_TRUE(Fetch(Json::Array{World(1), World(2, {{"status", 3}}), World(3)}));
    list.Open();
    stage.Frames(3);
    EXPECT_EQ(cells(), "312");
    EXPECT_FALSE(canConfirm()) << "the player is in this world already";
    stage.Tap("OnClickFilterVisibleFull");
    stage.Frames(2);
    EXPECT_EQ(cells(), "2");
    stage.Tap("OnClickFilterVisibleAll");
    stage.Frames(2);
    // The last cell is world 2. Marking it in place of world 3 enables the confirm button.
    stage.Tap(stage.scene.All<UIWorldListItem>().back()->object);
    EXPECT_TRUE(canConfirm());
    stage.Tap("OnClickConfirm");
    EXPECT_EQ(chosen, (std::vector<std::uint32_t>{2}));
    EXPECT_FALSE(list.IsOpen());

    // With one world, Open reports it within the call, so no frames have to pass before the check.
    ASSERT_TRUE(Fetch(Json::Array{World(7)}));
    list.Open();
    EXPECT_EQ(chosen.back(), 7u) << "the only world is chosen without a question";
}

} // namespace
} // namespace yondel
