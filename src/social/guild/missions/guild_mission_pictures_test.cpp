/*
 * Answers icon requests by hand: the asset source stores each callback, so the test decides in
 * which order pictures arrive and what has become of the widget by then.
 */
#include "social/guild/missions/guild_mission_pictures.h"

#include "masterdata/testing/test_master.h"

#include "engine/scene.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(GuildMissionPictures, TheLatestRequestedItemIconIsShownOnceItIsLoaded)
{
    TestMaster master;
    const IconData icon{.type = 3, .code = 7};
    master.Set(&YondelDatabase::StackedItemTable, {{5, {.id = 5, .icon = &icon}}});
    std::vector<std::function<void(std::shared_ptr<Asset>)>> loads;
    std::string path;
    SetAssetSource({}, [&](const std::string& asked, auto loaded) {
        path = asked;
        loads.push_back(std::move(loaded));
    });
    Scene scene;
    auto& kept = scene.Create("kept").Add<UITexture>();
    auto& lost = scene.Create("lost");
    // Code 6 isn't in the table. Its request is loads[0], which the one for code 5, loads[1],
    // replaces.
    GuildMissionSeasonTableExtensions::SetItemIcon(6, kept);
    GuildMissionSeasonTableExtensions::SetItemIcon(5, kept);
    EXPECT_EQ(path, "UI/Icon_Texture/3/3_7.png");
    GuildMissionSeasonTableExtensions::SetItemIcon(5, lost.Add<UITexture>());
    EXPECT_FALSE(kept.Enabled());

    scene.DestroyNow(&lost);
    const auto older = std::make_shared<Texture>(Texture::Kind::Target, 1, 1);
    const auto picture = std::make_shared<Texture>(Texture::Kind::Target, 1, 1);
    // The widget of loads[2] is gone by now, and loads[0] answers last with an outdated picture.
    // Neither may disturb kept.
    loads[2](picture);
    loads[1](picture);
    loads[0](older);
    EXPECT_TRUE(kept.Enabled());
    EXPECT_EQ(kept.GetTexture(), picture);
    // The source captures locals by reference, so it is replaced before they go out of scope.
    SetAssetSource({});
}

} // namespace
} // namespace yondel
