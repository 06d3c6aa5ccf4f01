/*
 * Tests how the checker finds a block's files, loads the block from them, and otherwise leaves the
 * placed block alone. The fixture writes empty files to a temporary folder for the search by name,
 * and registers the contents and a template separately. Check then runs a checker for block 42
 * over ten frames, after which the tests look at the scene.
 */
#include "core/platform/deployment.h"
#include "field/map/testing/map_stage.h"
#include "tools/maps/block_events/block_data_checker.h"

#include "engine/input/raw_input.h"
#include "engine/platform/files.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct BlockDataCheckerTest : testing::Test, MapStage {
    BlockDataCheckerTest()
    {
        Deployment::Set("authoredContent", folder.string());
        // Decoys surround a/deep/42.txt: a second 42.txt in b, a name with a suffix, and an
        // extension in capitals that a search for 43.txt must not match.
        for (const char* path : {"b/42.txt", "a/deep/42.txt", "a/42_attr.txt", "a/43.TXT"})
            WriteFile(folder / "world/field" / path, "");
        TemplateFile("OP_tree.prefab", "{}");
        TextFile("world/field/a/deep/42", "Assets/ExternalResources/OP_tree.prefab,0,0,0,0,0,0,1,1,1,,\n");
        TextFile("world/field/a/42_attr", "<Camera.Depth=9>\n");
    }
    ~BlockDataCheckerTest() override
    {
        Deployment::Set("authoredContent", "");
        std::filesystem::remove_all(folder);
    }
    BlockDataChecker& Check(bool asFiles)
    {
        auto& checker = scene.Create("checker").Add<BlockDataChecker>();
        checker.m_BlockID = 42;
        checker.m_FiledataCheckMode = asFiles;
        Frames(10);
        return checker;
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("block_check_" + std::to_string(getpid()));
    // The name is the block's id 42, padded with zeros to seven digits.
    SceneObject& placed = scene.Create("0000042");
};

TEST_F(BlockDataCheckerTest, FindsABlocksFilesInAnyFolder)
{
    const auto find = [&](const char* name, bool below) {
        return BlockDataChecker::SearchFile(folder / "world/field", "world", name, below);
    };
    EXPECT_EQ(find("42.txt", true), "world/a/deep/42");
    // Without the folders below, only world/field itself is searched, and no file lies directly in
    // it.
    EXPECT_EQ(find("42.txt", false), "");
    EXPECT_EQ(find("43.txt", true), "");
}

TEST_F(BlockDataCheckerTest, LoadsABlockFromItsFilesAndMovesThePlayerByKeys)
{
    Check(true);
    EXPECT_FALSE(placed.Active());
    EXPECT_TRUE(scene.Find("OP_tree"));
    ASSERT_TRUE(camera->Control);
    const SceneObject& player = *scene.FindTag("Player");
    const Vec3 start = player.transform.Position();
    scene.Service<RawInput>().Post(KeyEvent{Key{'w'}});
    Frames(30);
    const Vec3 way = player.transform.Position() - start;
    // The dot product counts only movement along the camera's view, so a step sideways adds
    // nothing.
    EXPECT_GT(glm::dot(way, Camera::Main()->transform.Forward()), 1);
}

TEST_F(BlockDataCheckerTest, TheBlockInTheSceneIsKeptUnlessItsFilesAreToBeChecked)
{
    Check(false);
    EXPECT_TRUE(placed.Active());
    EXPECT_FALSE(scene.Find("OP_tree"));
    EXPECT_TRUE(camera->Control);
}

} // namespace
} // namespace yondel
