/*
 * Drives the way point editor through its own handlers on a small made-up map and checks the lines
 * that result. The fixture opens the editor on temporary files, and Graph turns the lines into a
 * short text, so that a test can compare all of them after each step. What a click does depends on
 * the editor's present mode, so the order of taps and clicks within a test matters.
 */
#include "core/names.h"
#include "core/platform/deployment.h"
#include "field/map/testing/map_stage.h"
#include "menus/maps/warp/developer_lists.h"
#include "tools/maps/register.h"
#include "tools/maps/way_points/way_point_connector.h"
#include "tools/maps/way_points/way_point_edit_scene.h"
#include "ui/widgets.h"

#include "engine/platform/files.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using LineMode = EditWayLine::LineMode;

struct WayPointEditTest : testing::Test, MapStage {
    WayPointEditTest()
    {
        RegisterMapTools();
        RegisterComponent<UIFindWayMapList>();
        RegisterComponent<UIFindWayMapButton>();
        master.Set(&YondelDatabase::MapTable,
            {{.id = 5, .fieldPaths = master.Rows<std::string_view>({"art"}), .wayPointPath = "maps/way"}});
        TemplateFile("OP_tree.prefab", "{}");
        TextFile("art", "Assets/ExternalResources/OP_tree.prefab,0,0,0,0,0,0,1,1,1,,\n");
        // WriteWayPoint puts its file below this folder. The setting outlives the fixture, so the
        // destructor has to set it again.
        Deployment::Set("authoredContent", folder.string());
        editor = &Open<_WayPointEditScene>();
        Frames(3);
        scene.All<UIFindWayMapList>().at(0)->Close();
        Frames(30);
    }
    ~WayPointEditTest() override
    {
        Deployment::Set("authoredContent", "");
        std::filesystem::remove_all(folder);
    }
    /// Writes "0-1 both, 1-2 start to end" as "0=1 1>2"; blocked lines end in "!".
    std::string Graph()
    {
        std::string text;
        for (const auto& line : editor->LineList) {
            // The number of the mode picks the character: 0 is "=", 1 is ">", 2 is "<" and 3 is
            // "x".
            text += std::to_string(line->StartPoint->Index) + "=><x"[static_cast<int>(line->Mode)] +
                    std::to_string(line->EndPoint->Index);
            text += line->lineRenderer->startColor == line->canNotMoveColor ? "! " : " ";
        }
        return text;
    }
    EditWayPoint& Point(int index)
    {
        // Searches by the point's own index, not its place in the list: after a load the first
        // point can have index 3. The index must exist, because the result is dereferenced at
        // once.
        return **std::ranges::find_if(editor->PointList, [&](const auto& point) { return point->Index == index; });
    }
    void Load()
    {
        editor->OnSelectedMap(First(Master().MapTable, Is(&MapInfo::id, 5u)));
        Frames(30);
        Answer(CommonDialog::ButtonType::CANCEL);
        Frames(5);
    }

    // The process id keeps test runs at the same time out of each other's files.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("way_points_" + std::to_string(getpid()));
    Ref<_WayPointEditScene> editor;
};

TEST_F(WayPointEditTest, ClicksCreateMoveAndDeletePointsAndReverseOrSplitLines)
{
    for (float x : {0.0f, 4.0f, 8.0f}) editor->OnClickMap({x, 0, 0});
    editor->OnClickPoint(Point(1));
    // After this click point 1 stands at (4, 0, 1) and the indices 0 to 2 are in use, so 3 is the
    // smallest free one.
    editor->OnClickMap({4, 0, 1});
    EXPECT_EQ(editor->FindEmptyIndex(), 3);
    Tap("OnClickChangeMode");
    editor->OnClickPoint(Point(0));
    // The first click joins the base point 0 to point 1, the next two make the line one-way in
    // either direction, the fourth removes it, and the fifth starts over.
    for (const char* expected : {"0=1 ", "0>1 ", "0<1 ", "", "0=1 "}) {
        editor->OnClickPoint(Point(1));
        EXPECT_EQ(Graph(), expected);
    }
    editor->OnClickLineLenght(*editor->LineList.at(0));
    EXPECT_EQ(Graph(), "0=3 3=1 ");
    // Halfway between (0, 0, 0) and (4, 0, 1).
    EXPECT_EQ(Point(3).transform.Position(), Vec3(2, 0, 0.5f));
    // Clicks on the line itself go from "=" over ">" and "<" to "x", where clicks on the point
    // would have removed it.
    for (int i = 0; i < 3; ++i) editor->OnClickLine(*editor->LineList.at(0));
    EXPECT_EQ(Graph(), "0x3 3=1 ");
    // Leaving the line mode drops lines that are set to "x".
    Tap("OnClickChangeMode");
    EXPECT_EQ(Graph(), "3=1 ");
    editor->OnClickPoint(Point(1));
    Solid({3, 0, 0}, {0.5f, 9, 9});
    // The line from (2, 0, 0.5) to (5, 0, 0) now crosses the wall at x = 3. It is kept, but gets
    // the colour of a blocked line.
    editor->OnClickMap({5, 0, 0});
    EXPECT_EQ(Graph(), "3=1! ");
    Tap("OnClickChangeMode");
    // Deletes point 3 together with its line, which leaves the points 0, 1 and 2.
    editor->OnClickPoint(Point(3));
    EXPECT_EQ(Graph(), "");
    EXPECT_EQ(editor->PointList.size(), 3u);
}

TEST_F(WayPointEditTest, SavedWayPointsAreLoadedAgain)
{
    // Each entry holds the index, the position and then the indices it leads to. Point 9 doesn't
    // exist and 6 is listed twice, so saving drops both extras. 3 and 5 name each other and give
    // "=", while 6 doesn't name 5 and gives ">".
    TextFile(
        "maps/way", "<Way.PointCount=3>\n<Way.Point0=3,0,0,0,5,9>\n<Way.Point1=5,9,0,0,3,6,6>\n<Way.Point2=6,9,0,9>\n");
    Load();
    EXPECT_EQ(Graph(), "3=5 5>6 ");
    EXPECT_TRUE(editor->WriteWayPoint());
    const std::string written = ReadFile(folder / "maps/way.txt").value_or("none");
    EXPECT_EQ(written, "<Way.PointCount=3>\n<Way.Point0=3,0,0,0,5>\n<Way.Point1=5,9,0,0,3,6>\n<Way.Point2=6,9,0,9>\n");
    TextFile("maps/way", written);
    // An unsaved fourth point, which must be gone after the map is loaded again.
    editor->OnClickMap({1, 0, 1});
    editor->OnSelectedMap(editor->SelectedMapInfo);
    Answer(CommonDialog::ButtonType::CANCEL); // discards the changes
    Frames(30);
    Answer(CommonDialog::ButtonType::CANCEL);
    Frames(5);
    EXPECT_EQ(Graph(), "3=5 5>6 ");
    EXPECT_EQ(editor->PointList.size(), 3u);

    // If the file can't be written, the developer is told and the map stays open.
    Deployment::Set("authoredContent", "/dev/null");
    // Nothing can be created below /dev/null, so the save that OK asks for fails and the three
    // loaded points and the new one remain.
    editor->OnClickMap({1, 0, 1});
    editor->OnSelectedMap(editor->SelectedMapInfo);
    Answer(CommonDialog::ButtonType::OK);
    EXPECT_EQ(DialogText(), "セーブに失敗しました");
    EXPECT_EQ(editor->PointList.size(), 4u);
}

TEST_F(WayPointEditTest, ATestRouteAvoidsTheWallAndUsesTheSavedPoints)
{
    TextFile("maps/way", "<Way.PointCount=0>\n");
    Load();
    Solid({0, 0, 0}, {1, 9, 20});
    for (const Vec3 place : {Vec3(-5, 0, 15), Vec3(5, 0, 15)}) editor->OnClickMap(place);
    editor->CreateLine(Point(0), Point(1));
    // The route search gets the points by this call, so it has to come before the search.
    EXPECT_TRUE(editor->WriteWayPoint());
    Tap("OnClickSearchButton");
    editor->OnClickMap({-5, 0, 0});
    Tap("OnClickSearchButton");
    editor->OnClickMap({5, 0, 0});
    Tap("OnClickSearchButton");
    // Start, both way points and goal make at least four points. They are drawn 5 above the ground
    // that was clicked.
    const std::vector<Vec3> route = editor->SearchResultRenderer->points;
    ASSERT_GE(route.size(), 4u);
    EXPECT_EQ(route.front(), Vec3(-5, 5, 0));
    EXPECT_NE(std::ranges::find(route, Vec3(-5, 5, 15)), route.end());
    EXPECT_EQ(route.back(), Vec3(5, 5, 0));
    Tap("OnClickSearchButton");
    EXPECT_TRUE(editor->SearchResultRenderer->points.empty());
    EXPECT_FALSE(editor->SearchStartPoint);
}

TEST_F(WayPointEditTest, TheConnectorJoinsNearPointsWithAFreeLineBetweenThem)
{
    for (const float x : {0.0f, 5.0f, 13.0f, 40.0f}) editor->OnClickMap({x, 0, 0});
    Solid({2.5f, 0, 0}, {0.5f, 9, 9});
    editor->CameraTargetPosition = {};
    Tap("OnClickAutoConnectLine");
    EXPECT_TRUE(DialogText().starts_with(
        "半径30m以内のWayPointの間のラインを繋ぎますか？\n13m以内のPointを最大6個接続します\n"));
    Answer(CommonDialog::ButtonType::OK);
    Frames(5);
    EXPECT_EQ(Graph(), "1=2 ") << "0 is behind the wall, 3 too far from the camera";
    auto& connector = *editor->object.Get<_WayPointConnector>();
    // Now point 3 is joined as well, to its nearest neighbour 2, although that is 27 away.
    connector.IsTargetAll = true;
    connector.AutoConnectLine({});
    EXPECT_EQ(Graph(), "1=2 3=2 ");
    connector.IsTargetAll = false;
    // Point 3 is 10 away from this place, but 1 and 2 are 45 and 37 away, beyond the radius of 30,
    // so their line stays.
    connector.DeleteLine({50, 0, 0});
    EXPECT_EQ(Graph(), "1=2 ");
}

} // namespace
} // namespace yondel
