/*
 * Checks how maps are chosen by their digits, and runs whole batches from loading to the written
 * files. The fixture fills the map table with maps that share an id, can't be loaded or are of
 * another kind, and sends the output to a temporary folder. The tests run the batch routine to its
 * end and then read back what was written, along with the scanner's fields.
 */
#include "core/names.h"
#include "core/platform/deployment.h"
#include "field/map/testing/map_stage.h"
#include "menus/maps/warp/developer_lists.h"
#include "tools/maps/heights/field_height_scanner.h"
#include "ui/widgets.h"

#include "engine/platform/files.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(ScanMapModeTest, TheDigitsOfAMapsCodeDecideItsKind)
{
    // Each code is tried with every mode before All, and only the expected one may accept it. For
    // 2001 the expected mode is All, which the loop doesn't reach, so all of them must refuse.
    // 1001401 shows that raids ignore the first digit.
    const std::pair<std::uint32_t, ScanMapMode> cases[] = {{2001001, ScanMapMode::FieldMapAll},
        {2001101, ScanMapMode::BattleMapAll}, {1001001, ScanMapMode::TownMapAll}, {2001301, ScanMapMode::EnigmaMapAll},
        {2001201, ScanMapMode::ColosseumMapAll}, {2001501, ScanMapMode::DailyBoss}, {1001401, ScanMapMode::Raid},
        {2001, ScanMapMode::All}};
    for (const auto& [code, expected] : cases)
        for (int mode = 0; mode < static_cast<int>(ScanMapMode::All); ++mode)
            EXPECT_EQ(IsOfMode(code, ScanMapMode{mode}), ScanMapMode{mode} == expected) << code << " " << mode;
    EXPECT_TRUE(IsOfMode(2001, ScanMapMode::All));
}

struct HeightScanRunsTest : testing::Test, MapStage {
    HeightScanRunsTest()
    {
        Deployment::Set("serverResource", folder.string());
        const auto art = master.Rows<std::string_view>({"art"});
        const auto map = [&](std::uint32_t id, std::uint32_t serverHit) {
            return MapInfo{.id = id, .fieldPaths = art, .realWidth = 2, .realHeight = 1, .serverHit = serverHit};
        };
        // 2003001 has no field paths, so it can't be loaded; 2001101 is a battle map, which the
        // field mode leaves out.
        master.Set(&YondelDatabase::MapTable, {map(2001001, 7), map(2002001, 7), {.id = 2003001, .serverHit = 8},
                                                  map(2001101, 9), map(2004001, 0), map(2005001, 0)});
        // One empty tree is enough for the map to count as loaded, but it offers no ground, so the
        // cells get a height of -1.
        TemplateFile("OP_tree.prefab", "{}");
        TextFile("art", "Assets/ExternalResources/OP_tree.prefab,0,0,0,0,0,0,1,1,1,,\n");
        scanner.plotInterval = 1;
        scanner.scanMapMode = ScanMapMode::FieldMapAll;
        Frames();
    }
    ~HeightScanRunsTest() override
    {
        // The setting outlives the fixture, so it mustn't keep pointing to the deleted folder.
        Deployment::Set("serverResource", "");
        std::filesystem::remove_all(folder);
    }
    // A missing file reads as "none", so tests can compare without a separate check.
    std::string Written(const std::string& name) { return ReadFile(folder / "map" / name).value_or("none"); }

    // The process id keeps test runs at the same time out of each other's files. The folder is
    // initialised before the constructor's body, which needs it.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("height_scan_" + std::to_string(getpid()));
    FieldHeightScanner& scanner = scene.Create("scanner").Add<FieldHeightScanner>();
};

TEST_F(HeightScanRunsTest, ABatchScansMapsThatShareServerDataOnceAndContinuesAfterAnError)
{
    scanner.isExportImage = true;
    Finish(scanner.ScanSelectMapTypeAllShowExportAleart());
    // The map of 2 by 1 has two cells of size 1 and its corner at 0, 0; the cells' middles are at
    // x 0.5 and 1.5.
    const std::string empty = "2,1,1,0,0\n0.5,-1,0.5\n1.5,-1,0.5\n";
    EXPECT_EQ(Written("7/map_height.txt"), empty);
    EXPECT_EQ(Written("2004001/map_height.txt"), empty);
    EXPECT_EQ(Written("2005001/map_height.txt"), empty);
    EXPECT_NE(Written("7/map_height.png"), "none");
    EXPECT_EQ(Written("8/map_height.txt"), "none");
    EXPECT_EQ(Written("9/map_grid.txt"), "none");
    EXPECT_EQ(scanner.mapCode, 2005001u);
    // 2002001 was skipped because 7 was already listed. 8 is listed although its map failed, and
    // the maps with 0 aren't listed.
    EXPECT_EQ(scanner.serverHitList, (std::vector<std::uint32_t>{7, 8}));
}

TEST_F(HeightScanRunsTest, ACancelledBatchEndsAfterTheCurrentMap)
{
    // Calls the routine directly, since OnClickScan would clear the flag. The first map is still
    // finished, then the batch ends and resets the flag.
    scanner.isScanBreak = true;
    Finish(scanner.ScanSelectMapTypeAllShowExportAleart());
    EXPECT_NE(Written("7/map_height.txt"), "none");
    EXPECT_EQ(Written("2004001/map_height.txt"), "none");
    EXPECT_FALSE(scanner.isScanBreak);
}

} // namespace
} // namespace yondel
