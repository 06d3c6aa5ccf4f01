// A developer edits the way points of a map.
#include "testworld/tools/map_tools.h"
#include "tools/maps/way_points/way_point_edit_scene.h"
#include "tools/ui_prepro_debug.h"
#include "ui/window/window_manager.h"

#include "engine/input/raw_input.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

using LineMode = EditWayLine::LineMode;

class WayPointsTest : public MapTools {
protected:
    static _WayPointEditScene& Editor() { return *_WayPointEditScene::Instance(); }

    // Waits until the text of a dialog begins with the question, so that the tap can't hit an
    // earlier dialog. A failed ASSERT leaves only this method: the test itself goes on with its
    // next step.
    void Answer(const char* question, const char* button)
    {
        ASSERT_TRUE(Until([&] { return Dialog().starts_with(question); })) << Dialog();
        Tap(std::string("CommonDialog/foot/buttons/") + button);
    }
    using MapTools::Click;
    void Click(const EditWayPoint& point) { Click(point.transform.Position()); }
    // Turns both places into pixels before the finger goes down, because a drag can move the
    // camera, and the same place would then lie under another pixel. The frames between the steps
    // let the editor see the touch begin, move and end one after the other.
    void Drag(Vec3 from, Vec3 to)
    {
        const Vec2 start(Camera::Main()->ToScreen(from)), end(Camera::Main()->ToScreen(to));
        stage->Down(start);
        stage->Frames();
        stage->Move(end);
        stage->Frames();
        stage->Up(end);
        Wait(0.2f);
    }
    void ClickMouse(int button)
    {
        auto& input = stage->scene.Service<RawInput>();
        for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
            input.Post(TouchEvent{button, phase, {960, 540}});
        Wait(0.2f);
    }

    // Picks the nearest point however far away it is, so a wrong place gives a wrong point and no
    // failure. The list must not be empty, since the result of the search is dereferenced at once.
    static EditWayPoint& PointAt(Vec3 place)
    {
        return **std::ranges::min_element(Editor().PointList, {},
            [=](const auto& point) { return glm::distance(point->transform.Position(), place); });
    }
    static EditWayLine* LineOf(const EditWayPoint& a, const EditWayPoint& b)
    {
        for (const auto& line : Editor().LineList)
            if (line->IsSameLine(&a, &b)) return line.Get();
        return nullptr;
    }
    /// The connections as pairs of indices, one for each direction in which a line can be walked.
    static std::set<std::pair<int, int>> Links()
    {
        // A two-way line from 3 to 5 gives (3, 5) and (5, 3); with OneWay_StartToEnd it gives only
        // (3, 5). As a set, the result doesn't depend on the order of the lines, so it can be
        // compared after the map is loaded anew.
        std::set<std::pair<int, int>> links;
        for (const auto& line : Editor().LineList) {
            const int start = line->StartPoint->Index, end = line->EndPoint->Index;
            if (line->Mode != LineMode::OneWay_EndToStart) links.emplace(start, end);
            if (line->Mode != LineMode::OneWay_StartToEnd) links.emplace(end, start);
        }
        return links;
    }

    static constexpr const char *save = "編集中のデータをセーブしますか？", *reposition = "再配置";
};

TEST_F(WayPointsTest, TheWayPointsOfAMapAreEditedTriedAndSaved)
{
    stage->scene.Load("WayPointEdit");
    ChooseMap("2000101");
    Answer(reposition, "CANCEL");
    ASSERT_TRUE(Until([] { return !Editor().PointList.empty(); }));
    Wait(3); // until the camera rests
    Picture("way points");
    const std::size_t count = Editor().PointList.size();

    // Two places on both sides of the wall.
    const Vec3 here(2, 0, 12), beyond(2, 0, 17);
    Click(here);
    Click(beyond);
    ASSERT_EQ(Editor().PointList.size(), count + 2);
    const EditWayPoint &south = PointAt(here), &north = PointAt(beyond), &other = PointAt({-5, 0, 10});
    EXPECT_TRUE(Near(north.transform.Position(), beyond, 0.01f));
    Tap("OnClickAutoConnectLine");
    Answer("半径30m", "OK");
    ASSERT_TRUE(Until([&] { return LineOf(south, other); }));
    // The two points are only 5 apart, far less than 30, but the wall between them keeps the
    // automatic connection from joining them.
    EXPECT_FALSE(LineOf(south, north));

    constexpr int rightButton = -2, middleButton = -3;
    ClickMouse(middleButton); // switches to editing lines
    // South stays the starting point for the next clicks: each changes the line from there to the
    // clicked point, or makes one where there is none.
    Click(south);
    Click(other); // makes the line one-way
    Click(north);
    ASSERT_TRUE(LineOf(south, north));
    EXPECT_EQ(LineOf(south, north)->lineRenderer->startColor, Color(LineOf(south, north)->canNotMoveColor));
    EXPECT_EQ(LineOf(south, other)->lineRenderer->startColor, Color(LineOf(south, other)->onewayColor));
    Picture("lines");
    for (int i = 0; i < 3; ++i) Click(north); // until the line is deleted
    EXPECT_FALSE(LineOf(south, north));
    ClickMouse(rightButton);
    EXPECT_FALSE(Editor().BasePoint);

    ClickMouse(middleButton); // switches to moving points
    Click(north);
    // Kept to show that this drag moves the point and leaves the camera alone. After the right
    // button, a drag on the ground moves the camera instead.
    const Vec3 camera = Editor().CameraTargetPosition, further(2, 0, 19);
    Drag(beyond, further);
    EXPECT_TRUE(Near(north.transform.Position(), further, 0.05f));
    EXPECT_EQ(Editor().CameraTargetPosition, camera);
    ClickMouse(rightButton);
    Drag({-4, 0, 12}, {-2, 0, 12});
    EXPECT_LT(Editor().CameraTargetPosition.x, camera.x);
    Wait(2);

    Tap("OnClickSave");
    Answer(save, "OK");
    Tap("OnClickSearchButton");
    Click({-5.5f, 0, 12});
    Tap("OnClickSearchButton");
    Click({-5.5f, 0, 17});
    Tap("OnClickSearchButton");
    const std::vector<Vec3>& route = Editor().SearchResultRenderer->points;
    // Start and goal both have x = -5.5, so a straight way would stay there. A place more than 7
    // from the middle shows that the route goes round the wall.
    EXPECT_TRUE(std::ranges::any_of(route, [](Vec3 place) { return std::abs(place.x) > 7; })) << route.size();
    Picture("route");
    Tap("OnClickSearchButton");
    Tap("OnClickHelp");
    Picture("help");

    // Read before the map is loaded again, because the indices are those of the present points.
    const auto links = Links();
    EXPECT_NE(links.contains({south.Index, other.Index}), links.contains({other.Index, south.Index}));
    Tap("OnClickFindMap");
    ChooseMap("2000101");
    Answer(save, "CANCEL");
    Answer(reposition, "CANCEL");
    Wait(1);
    EXPECT_EQ(Editor().PointList.size(), count + 2);
    EXPECT_EQ(Links(), links);
}

TEST_F(WayPointsTest, TheEditorOpensFromTheFieldAndTheTitleCanBeOpenedAfterIt)
{
    EnterField();
    WindowManager::CreateAndOpen(WindowIndex::PreproDebug);
    // Asks for the window at each poll, since it may not be there yet right after CreateAndOpen.
    const auto pages = [] { return WindowManager::GetWindow<UIPreproDebug>(WindowIndex::PreproDebug); };
    ASSERT_TRUE(Until([=] { return pages() && pages()->IsOpen(); }));
    pages()->OpenPage(*UIPreproDebug::FindPage("Default"));
    Tap("OnClickGoToScene");
    ChooseMap("2000101");
    Answer(reposition, "OK");
    ASSERT_TRUE(Until([] { return !Editor().PointList.empty(); }));
    Wait(3);
    Picture("way points from the field");
    stage->scene.Load("TitleScene");
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }));
}

} // namespace
} // namespace yondel
