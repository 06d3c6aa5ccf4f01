/*
 * Runs ScanField directly on colliders placed by hand, so no map has to be loaded and no manager
 * exists. The fixture fills the map table with one field and one battle map, and the result
 * reaches the tests through the scan's callback, which copies the plots. A scan spreads over
 * frames, so each test starts one, lets frames pass and then looks at `plots`; how many frames it
 * needs follows from the number of cells.
 */
#include "core/names.h"
#include "core/platform/deployment.h"
#include "field/map/block_manager.h"
#include "masterdata/testing/test_master.h"
#include "menus/maps/warp/developer_lists.h"
#include "tools/maps/debug_lines.h"
#include "tools/maps/heights/field_height_scanner.h"
#include "ui/widgets.h"

#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/scene_object.h"
#include "engine/transform.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The fifth digit separates the two: 0 in 2001001 is a field, 1 in 2001101 a battle map.
constexpr std::uint32_t fieldMap = 2001001, battleMap = 2001101;

struct FieldHeightScannerTest : testing::Test {
    FieldHeightScannerTest()
    {
        scanner.plotInterval = 1;
        master.Set(&YondelDatabase::MapTable,
            {{.id = fieldMap, .realWidth = 4.5f, .realHeight = 3, .realOriginX = 10, .realOriginZ = 20},
                {.id = battleMap, .realWidth = 0.5f, .realHeight = 2}});
    }
    SceneObject& Ground(Vec3 place)
    {
        SceneObject& ground = scene.Create("ground");
        ground.layer = LayerUtility::MapHit.Layer;
        ground.transform.SetPosition(place);
        return ground;
    }
    // Clears the old result first, so that an empty `plots` afterwards means that this scan hasn't
    // reported, and not that an earlier one did.
    void Scan(std::uint32_t map)
    {
        plots.reset();
        scanner.StartRoutine(scanner.ScanField(map, [this](const PlotData& data) { plots = data.plots; }));
    }

    // The scene comes first because the root and the scanner are created in it, and members are
    // initialised in this order.
    Scene scene;
    TestMaster master;
    SceneObject& root = scene.Create(BlockManager::BLOCK_FIELD_ROOT);
    FieldHeightScanner& scanner = scene.Create("scanner").Add<FieldHeightScanner>();
    std::optional<PlotPoints> plots;
};

TEST_F(FieldHeightScannerTest, AFieldScanFindsTheGroundOfEachCellAndItsGaps)
{
    SceneObject& ground = Ground({11.5f, 1, 21.5f}); // covers the first three columns
    ground.transform.SetLocalScale({3, 2, 9});
    ground.Add<BoxCollider>();
    Scan(fieldMap);
    scene.Frames(2); // eight cells in each frame after the first
    // A map of 4.5 by 3 has 5 by 3 cells, as the cut column counts. The second frame does 8 of the
    // 15 and the third the other 7, so nothing is reported yet.
    EXPECT_FALSE(plots);
    scene.Frame(0.03f);
    ASSERT_TRUE(plots);
    ASSERT_EQ(plots->size(), 5u);
    ASSERT_EQ(plots->at(4).size(), 3u);
    // The box reaches from x 10 to 13 and past both ends in z, so three columns of three cells
    // have ground. Its top is at 1 + 2 / 2 = 2.
    EXPECT_EQ(scanner.mapHitPointCount, 9);
    EXPECT_LT(glm::distance(plots->at(2)[1], Vec3(12.5f, 2, 21.5f)), 0.01f);
    EXPECT_EQ(plots->at(3)[1], Vec3(13.5f, PlotData::NONE_Y, 21.5f));
    EXPECT_EQ(scene.All<DebugLines>().at(0)->Lines().size(), 15u);

    scanner.isBorderModify = true;
    Scan(fieldMap);
    scene.Frames(5);
    ASSERT_TRUE(plots);
    EXPECT_GT(plots->at(1)[0].y, 1); // this cell is at the map's edge, but not beside a gap
    // Column 2 has ground but lies beside the empty column 3, so the border rule removes all of
    // it.
    for (const Vec3& plot : plots->at(2)) EXPECT_EQ(plot.y, PlotData::NONE_Y);
    scene.Frames(30);
    EXPECT_TRUE(scene.All<DebugLines>().at(0)->Lines().empty());
}

TEST_F(FieldHeightScannerTest, ABattleMapScanReadsTheColoursOfTriangles)
{
    const auto mesh = std::make_shared<Mesh>();
    mesh->points = {{-50, 0, -50}, {0, 0, 50}, {50, 0, -50}};
    mesh->corners = {0, 1, 2};
    auto& ground = Ground({0, 0, 0}).Add<MeshCollider>();
    ground.mesh = mesh;
    ground.Changed();
    const auto scanned = [&] {
        Scan(battleMap);
        scene.Frames(4); // the map is narrower than a cell, so each frame scans one cell
        return plots ? plots->at(0) : std::vector<Vec3>();
    };
    // A mesh without colours reads as black, yet both cells still count as ground.
    EXPECT_EQ(scanned(), std::vector(2, Vec3(0)));
    EXPECT_EQ(scanner.mapHitPointCount, 2);
    // The collider shares this mesh, so the next scan reads the new colours; the shape stays the
    // same.
    mesh->colors.assign(3, Color::OfBytes(12, 34, 255));
    EXPECT_EQ(scanned(), std::vector(2, Vec3(12, 34, 255)));
}

TEST_F(FieldHeightScannerTest, AnUnknownMapHasNoHeightsAndAScanWithoutAFieldReportsNothing)
{
    // A map that isn't in the table still calls back, with no plots. Without the field's root
    // there is no callback at all.
    Scan(1);
    scene.Frames(2);
    ASSERT_TRUE(plots);
    EXPECT_TRUE(plots->empty());
    scene.DestroyNow(&root);
    Scan(fieldMap);
    scene.Frames(9);
    EXPECT_FALSE(plots);
}

TEST(PlotDataTest, TheExportPathDependsOnTheMapsServerIdAndKind)
{
    Deployment::Set("serverResource", "servers");
    const auto path = [](std::uint32_t map, std::uint32_t hit) {
        return PlotData{.setting{map, hit, 0.5f, {}}}.ExportPath().generic_string();
    };
    // An id of 0 falls back to the map's code, while 7 replaces it. The kind of map picks the
    // file's name; 2001 has no fifth digit and so counts as a map without heights.
    EXPECT_EQ(path(fieldMap, 0), "servers/map/2001001/map_height.txt");
    EXPECT_EQ(path(battleMap, 7), "servers/map/7/map_grid.txt");
    EXPECT_EQ(path(2001, 0), "servers/map/2001/map_grid.txt");
    Deployment::Set("serverResource", "");
    EXPECT_TRUE(path(fieldMap, 0).ends_with("/server/resource/map/2001001/map_height.txt"));
}

} // namespace
} // namespace yondel
