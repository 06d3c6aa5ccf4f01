#include "field/field_scene.h"
#include "testworld/playing.h"

#include "engine/platform/files.h"

namespace yondel {
namespace {

TEST_F(Playing, APlayerWhoComesBackStandsInTheField)
{
    EnterField();
    Wait(2);
    EXPECT_TRUE(FieldScene::GetInstance());
    EXPECT_EQ(Dialog(), "");
}

TEST_F(Playing, AWorldThatStartsAgainKnowsItsPlayers)
{
    const auto folder = platform.device.DataFolder() / "world";
    WriteFile(folder / "players.json",
        R"({ "phone": { "hasAgreed": true, "name": "Mira", "species": 1, "avatar": [2, 40102002001] } })");
    TestWorld again(folder);
    EXPECT_EQ(again.players["phone"].name, "Mira");
    EXPECT_EQ(again.players["phone"].avatar, (std::vector<std::uint64_t>{2, 40102002001}));
}

} // namespace
} // namespace yondel
