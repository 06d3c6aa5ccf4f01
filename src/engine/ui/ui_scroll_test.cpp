/*
 * Builds small interfaces from JSON text on a UIStage and plays touches, wheel steps and keys on
 * them, to check scroll views, layouts, text fields and popup lists. The scroll tests share a
 * fixture with one list and its bar, while the other tests make a stage of their own. Input is
 * acted out by the stage or posted to RawInput; posted input takes effect when frames run, so the
 * expectations follow a call of Frames. Expected places are worked out from the sizes given in the
 * JSON text.
 */
#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/input/raw_input.h"
#include "engine/text.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_popup_list.h"
#include "engine/ui/ui_progress_bar.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_table.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// The view is centred on 0 and so shows y from 125 down to -125. Ten rows make 1000 units of
// content, of which 750 can be scrolled.
class ScrollTest : public testing::Test {
protected:
    /// Ten rows, 100 high, in a view of 250, with a bar beside it.
    ScrollTest()
    {
        for (int i = 0; i < 10; ++i)
            stage.Get<UIButton>("row" + std::to_string(i)).onClick.Add(view, [this, i] { tapped = i; });
    }
    // A row's position is its middle, so half of its height leads to its upper edge.
    float Top(int row) { return stage.Find("row" + std::to_string(row)).transform.Position().y + 50; }
    UIStage stage;
    // Members are initialised in the order of their declaration: stage must stand before view,
    // because Made fills it, and bar after view, because only then is there a bar to find.
    UIScrollView& view = Made();
    UIScrollBar& bar = stage.Get<UIScrollBar>("bar");
    int tapped = -1;

private:
    UIScrollView& Made()
    {
        std::string text = R"({ "components": [ { "type": "UIPanel" } ], "children": [
            { "id": "view", "components": [ { "type": "UIPanel", "depth": 1, "clipping": "Hard", "region": [0, 0, 300, 250] },
                { "type": "UIScrollView", "verticalScrollBar": "#bar" } ], "children": [ { "id": "table", "position": [-150, 125, 0],
                "components": [ { "type": "UITable", "columns": 1 }, { "type": "UICentering", "enabled": false } ], "children": [)";
        for (int i = 0; i < 10; ++i)
            text += R"({ "id": "row)" + std::to_string(i) +
                    R"(", "components": [ { "type": "UIWidget", "width": 300, "height": 100, "fitsCollider": true },
                { "type": "BoxCollider" }, { "type": "UIDragForwarder" }, { "type": "UIButton", "changesColor": false } ] },)";
        // The last row leaves a comma behind, which JSON doesn't allow before the closing bracket.
        text.back() = ' ';
        text +=
            R"(] } ] }, { "id": "bar", "position": [200, 0, 0], "components": [ { "type": "UIWidget", "width": 20, "height": 250, "fitsCollider": true },
            { "type": "BoxCollider" }, { "type": "UIScrollBar", "background": "#bar", "direction": "TopToBottom" } ] } ] })";
        stage.Make(text);
        // These frames let the table place its rows and the view set its bar, which the tests rely
        // on from their first line.
        stage.Frames(2);
        return stage.Get<UIScrollView>("view");
    }
};

TEST_F(ScrollTest, AListMovesWithTheFingerAndSpringsBackFromItsEnds)
{
    EXPECT_NEAR(Top(0), 125, 0.5f);
    // The view shows 250 of 1000 units.
    EXPECT_NEAR(bar.BarSize(), 0.25f, 0.01f);
    int dragged = 0;
    view.onDragStarted.Add(view, [&] { ++dragged; });
    // Without momentum the list stays where the finger leaves it, so its place can be worked out:
    // 125 + 120 = 245.
    view.hasMomentum = false;
    stage.Drag("row1", {0, 120});
    EXPECT_EQ(dragged, 1);
    EXPECT_NEAR(Top(0), 245, 1);
    EXPECT_EQ(tapped, -1) << "a drag is no tap";
    EXPECT_NEAR(bar.Value(), 120.0f / 750, 0.01f);
    const float before = Top(1);
    // Row 2 now lies from 45 to -55, inside the view, so this tap must not move the list.
    stage.Tap("row2");
    EXPECT_EQ(tapped, 2);
    EXPECT_EQ(Top(1), before);
    // Row 0 now lies from 245 to 145, above the view's upper edge at 125.
    stage.Tap("row0");
    EXPECT_EQ(tapped, 0);
    EXPECT_GT(std::abs(Top(1) - before), 50) << "UIStage scrolls to an object outside of the view before it taps it";
    // Takes back the scrolling that the tap caused, so that the next drag begins 120 units from
    // the start of the list.
    view.MoveRelative({0, before - Top(1)});
    // The first 120 units lead back to the start, the rest pulls the list beyond it.
    stage.Drag("row2", {0, -200});
    stage.Seconds(1);
    EXPECT_NEAR(Top(0), 125, 1) << "a list that was pulled beyond its start springs back";
    view.SetDragAmount(0, 1, true);
    // At the end the last row's lower edge meets that of the view at -125, and its upper edge is
    // 100 higher.
    EXPECT_NEAR(Top(9), -125 + 100, 1);
    EXPECT_EQ(bar.Value(), 1);
    // The bar moves the list by its change event: half of 750 is 375.
    bar.SetValue(0.5f);
    EXPECT_NEAR(Top(0), 125 + 375, 1);
    view.ResetPosition();
    EXPECT_NEAR(Top(0), 125, 0.5f);
    EXPECT_EQ(bar.Value(), 0);
    // One wheel step is a quarter of the view by default, 250 * 0.25 = 62.5, and a negative step
    // goes towards the end.
    stage.scene.Service<RawInput>().Post(WheelEvent{{0, -1}, stage.PointOn(stage.Find("row1"))});
    stage.Frames();
    EXPECT_NEAR(Top(0), 125 + 62.5f, 1);
    view.ResetPosition();
    stage.Drag("row2", {0, -200});
    // No frame runs between here and the expectation, so it is the disabling that must put the
    // list in its place, not the spring.
    view.object.SetActive(false);
    view.object.SetActive(true);
    EXPECT_NEAR(Top(0), 125, 1) << "the list springs back also when its window is closed meanwhile";
}

TEST_F(ScrollTest, TheHandleOfAVeryLongListsBarCanBeHeld)
{
    // As a plain share of 250 units the handle would be 0.025 high. A touch 10 units below the
    // bar's upper end must still hold it instead of making the bar jump there.
    bar.SetBarSize(0.0001f);
    const Vec2 top = stage.scene.Service<UIScreen>().ToPixels({200, 115});
    stage.Down(top);
    stage.Frames(2);
    EXPECT_EQ(bar.Value(), 0) << "the list doesn't move until the finger does";
    stage.Up(top);
}

TEST_F(ScrollTest, AFlickedListKeepsScrollingAndACentringListStopsWithARowInTheMiddle)
{
    stage.Drag("row1", {0, 120}, 3);
    const float released = Top(0);
    stage.Seconds(2);
    EXPECT_GT(Top(0), released + 50);
    view.ResetPosition();
    auto& centering = stage.Get<UICentering>("table");
    std::string centred;
    centering.onCenter.Add(view, [&](SceneObject& row) { centred += row.name + " "; });
    // Enabling centres the nearest child at once: the middle of row 1 is at -25, that of row 0 at
    // 75.
    centering.SetEnabled(true);
    EXPECT_EQ(centred, "row1 ");
    centering.CenterOn(&stage.scene.Find("table")->transform.Child(5));
    stage.Seconds(2);
    EXPECT_NEAR(Top(5), 50, 1);
    // With momentum the nearest child would be sought ahead of the middle. Without it the drag
    // takes row 5 to -80 and row 4 to 20, so row 4 is nearest.
    view.hasMomentum = false;
    stage.Drag("row5", {0, -80});
    stage.Seconds(2);
    EXPECT_EQ(centred, "row1 row5 row4 ");
    EXPECT_NEAR(Top(4), 50, 1);
}

TEST_F(ScrollTest, ATapDoesntStopAListThatIsSpringingBackOrCentringARow)
{
    // Touches the middle of the view while a spring is moving the list, without moving the finger.
    // Only two frames pass before that, so that there is still a way to go after the release.
    const auto tapOnItsWay = [&] {
        stage.Frames(2);
        const float before = view.transform.LocalPosition().y;
        const Vec2 place = stage.scene.Service<UIScreen>().ToPixels(Vec2(0));
        stage.Down(place);
        stage.Frames(3);
        stage.Up(place);
        stage.Frames(2);
        EXPECT_GT(std::abs(view.transform.LocalPosition().y - before), 1) << "the list goes on moving";
        stage.Seconds(2);
    };
    stage.Drag("row2", {0, -200});
    tapOnItsWay();
    EXPECT_NEAR(Top(0), 125, 1) << "the list has sprung back to its start";
    auto& centering = stage.Get<UICentering>("table");
    // The centring component is disabled in this fixture. CenterOn works all the same, as it only
    // asks whether the view is enabled.
    centering.CenterOn(&stage.scene.Find("table")->transform.Child(5));
    tapOnItsWay();
    EXPECT_NEAR(Top(5), 50, 1) << "the list still moves to the row that was to be centred";
}

TEST_F(ScrollTest, AListThatGetsShorterWhileItSpringsBackStaysInSight)
{
    view.SetDragAmount(0, 1, true);
    stage.Drag("row8", {0, 150});
    stage.Frames(2); // while it springs back to its end
    // Five rows leave 500 units, so the list may be scrolled by 250 at most. The spring still aims
    // at 750, where no row would be seen; FollowContent has to stop it and bring row 4 to the
    // lower edge.
    for (int row = 5; row < 10; ++row) stage.Find("row" + std::to_string(row)).SetActive(false);
    stage.Get<UITable>("table").Reposition();
    view.FollowContent();
    stage.Seconds(1);
    EXPECT_NEAR(Top(4), -125 + 100, 1);
}

TEST(UILayout, TableCellsFitTheirChildrenAndGridCellsHaveOneSize)
{
    UIStage stage;
    const auto cell = [](const char* name, int width, int height, const char* more = "") {
        return std::string(R"({ "id": ")") + name + R"(")" + more +
               R"(, "components": [ { "type": "UIWidget", "width": )" + std::to_string(width) + R"(, "height": )" +
               std::to_string(height) + " } ] }";
    };
    // The inactive cell is far larger than the others, so a layout that counted it would clearly
    // miss the expected places.
    const std::string cells = cell("a", 100, 20) + "," + cell("b", 40, 60) + "," +
                              cell("hidden", 500, 500, R"(, "active": false)") + "," + cell("c", 60, 10);
    // Tables place a widget by its size: in the first case the first column is 100 wide and the
    // first row 60 high, and padding lies on both sides, so b is at 110 + 5 + 20 = 135 and c at
    // -(66 + 3 + 5) = -74. In the third case the whole block of 100 by 90 is shifted by -50 and 45
    // to centre it. Grids count in cell sizes alone, so with two per line c begins the second line
    // at -50.
    const struct {
        const char* layout;
        Vec2 a, b, c;
    } cases[] = {
        {R"("type": "UITable", "columns": 2, "padding": [5, 3])", {55, -13}, {135, -33}, {35, -74}},
        {R"("type": "UITable")", {50, -10}, {120, -30}, {170, -5}},
        {R"("type": "UITable", "columns": 1, "pivot": "Center")", {0, 35}, {-30, -5}, {-20, -40}},
        {R"("type": "UIGrid", "maxPerLine": 2, "cellWidth": 100, "cellHeight": 50)", {0, 0}, {100, 0}, {0, -50}},
        {R"("type": "UIGrid", "arrangement": "Vertical", "cellWidth": 100, "cellHeight": 50)", {0, 0}, {0, -50},
            {0, -100}},
    };
    for (const auto& one : cases) {
        SceneObject& made =
            stage.Make(std::string(R"({ "components": [ { )") + one.layout + R"( } ], "children": [ )" + cells + "] }");
        stage.Frames();
        for (const auto& [name, place] : {std::pair("a", one.a), {"b", one.b}, {"c", one.c}})
            EXPECT_TRUE(Near(made.transform.Find(name)->LocalPosition(), Vec3(place, 0), 0.6f))
                << one.layout << " " << name << " " << made.transform.Find(name)->LocalPosition().x << " "
                << made.transform.Find(name)->LocalPosition().y;
        // The next case makes objects with the same ids.
        stage.scene.DestroyNow(&made);
    }
}

TEST(UIInput, AcceptsTypedAndComposedTextUpToItsLimit)
{
    UIStage stage;
    stage.Make(R"({ "components": [ { "type": "UIPanel" } ], "children": [ { "id": "input", "components": [
        { "type": "UILabel", "text": "name?", "width": 200, "height": 40, "fitsCollider": true }, { "type": "BoxCollider" },
        { "type": "UIInput", "label": "#input", "characterLimit": 5 } ] } ] })");
    auto& input = stage.Get<UIInput>("input");
    RawInput& keys = stage.scene.Service<RawInput>();
    int submitted = 0;
    input.onSubmit.Add(input, [&] { ++submitted; });
    // The field isn't selected yet, so this text must not reach it.
    keys.Post(TextEvent{"lost"});
    stage.Tap("input");
    EXPECT_TRUE(UIInput::KeyboardVisible());
    // Composed text is shown before it is final, with the caret behind it.
    keys.Post(CompositionEvent{"に"});
    stage.Frames();
    EXPECT_EQ(stage.Text("input"), "に|");
    keys.Post(TextEvent{"日本\n"});
    // Puts the caret between the two characters, where the next text is inserted.
    keys.Post(KeyEvent{.key = Key::Left});
    keys.Post(TextEvent{"a\xF0\x9F\x98\x80 b"}); // the emoji counts as two characters
    stage.Frames();
    // The two Japanese characters and the a count one each and the emoji two, which fills the
    // limit of 5, so the space and the b are dropped.
    EXPECT_EQ(input.Value(), "日a\xF0\x9F\x98\x80本");
    // The emoji must go as a whole, not by one of its two halves.
    keys.Post(KeyEvent{.key = Key::Backspace});
    keys.Post(KeyEvent{.key = Key::Return});
    stage.Frames();
    EXPECT_EQ(input.Value(), "日a本");
    EXPECT_EQ(submitted, 1);
    EXPECT_FALSE(input.IsSelected());
    EXPECT_FALSE(UIInput::KeyboardVisible());
    stage.Tap("input");
    // A field that is hidden loses its selection and doesn't get it back when it is shown again,
    // so the text typed after that is lost.
    input.object.SetActive(false);
    EXPECT_FALSE(input.IsSelected());
    input.object.SetActive(true);
    keys.Post(TextEvent{"lost"});
    stage.Frames();
    EXPECT_EQ(input.Value(), "日a本");
    // An empty field shows the text that its label had at first.
    input.SetValue("");
    EXPECT_EQ(stage.Text("input"), "name?");

    stage.Tap("input");
    keys.Post(CompositionEvent{"に"});
    stage.Frames();
    input.SetSelected(false);
    EXPECT_EQ(input.Value(), "に") << "composed text is kept when the player touches something else";
    stage.Tap("input");
    // With the composed character kept from before, these four letters reach the limit of 5.
    keys.Post(TextEvent{"abcd"});
    keys.Post(CompositionEvent{"ほ"});
    keys.Post(TextEvent{"ほ"});
    stage.Frames();
    EXPECT_EQ(stage.Text("input"), "にabcd|") << "text beyond the character limit disappears";
}

TEST(UIInput, KeepsTheCaretInItsPlaceWhenAHandlerRemovesSpaces)
{
    UIStage stage;
    stage.Make(R"({ "components": [ { "type": "UIPanel" } ], "children": [ { "id": "input", "components": [
        { "type": "UILabel", "width": 200, "height": 40, "fitsCollider": true }, { "type": "BoxCollider" },
        { "type": "UIInput", "label": "#input" } ] } ] })");
    auto& input = stage.Get<UIInput>("input");
    input.SetValue("our band");
    // The handler sets the value again from within the change event, which must neither move the
    // caret to the end nor confuse the text that follows.
    input.onChange.Add(input, [&] { input.SetValue(Replace(input.Value(), " ", "")); });
    stage.Tap("input");
    RawInput& keys = stage.scene.Service<RawInput>();
    // Three steps to the left put the caret before "and". Backspace takes the b and the handler
    // the space, which leaves the caret in "our|and". The typed space vanishes in the same way,
    // while g, r and h stay in order.
    for (int i = 0; i < 3; ++i) keys.Post(KeyEvent{.key = Key::Left});
    keys.Post(KeyEvent{.key = Key::Backspace});
    for (const char* typed : {"g", "r", " ", "h"}) keys.Post(TextEvent{typed});
    stage.Frames();
    EXPECT_EQ(stage.Text("input"), "ourgrh|and");
}

TEST(UIInput, WritesWhereThePlayerTouchesItsTextAndOpensTheKeyboardAgain)
{
    UIStage stage;
    stage.Make(R"({ "components": [ { "type": "UIPanel" } ], "children": [ { "id": "input", "components": [
        { "type": "UILabel", "width": 200, "height": 40, "fitsCollider": true }, { "type": "BoxCollider" },
        { "type": "UIInput", "label": "#input" } ] } ] })");
    auto& input = stage.Get<UIInput>("input");
    RawInput& keys = stage.scene.Service<RawInput>();
    input.SetValue("おお");
    const auto write = [&](const char* text) {
        stage.Tap("input"); // in its middle, as the text is
        keys.Post(TextEvent{text});
        stage.Frames();
        return input.Value();
    };
    EXPECT_EQ(write("き"), "おおき") << "the first touch selects the field";
    input.SetValue("おお");
    // Text input ends here, so the next touch has to open the keyboard again and also put the
    // caret between the two characters.
    stage.scene.Service<Drawing>().GetDisplay().EndText();
    EXPECT_EQ(write("き"), "おきお");
    EXPECT_TRUE(UIInput::KeyboardVisible());
}

TEST(UIInput, TakesTheWideDigitsOfJapaneseKeyboardsForNumbers)
{
    UIStage stage;
    auto& input = *stage.Make(R"({ "components": [ { "type": "UIInput", "validation": "Integer" } ] })").Get<UIInput>();
    // Wide digits become plain ones, and the character that is no digit is dropped.
    input.SetValue("１2個３");
    EXPECT_EQ(input.Value(), "123");
}

TEST(UIPopupList, ReportsTheChosenItem)
{
    UIStage stage;
    stage.Make(R"({ "components": [ { "type": "UIPanel" } ], "children": [ { "id": "sort", "components": [
        { "type": "UILabel", "width": 200, "height": 40, "fitsCollider": true }, { "type": "BoxCollider" }, { "type": "UIPopupList", "label": "#sort" } ] } ] })");
    auto& list = stage.Get<UIPopupList>("sort");
    // The data is ten times the index, so that the two can't be mistaken for each other.
    for (int i = 0; i < 3; ++i) list.AddItem("by " + std::to_string(i), 10 * i);
    int chosen = -1;
    list.onChange.Add(list, [&] {
        chosen = *list.Data<int>();
        list.Clear(); // the handler may replace the items
    });
    stage.Tap("sort");
    stage.Tap("by 2");
    EXPECT_EQ(chosen, 20);
    // The label keeps the chosen text although the handler has removed the items.
    EXPECT_EQ(stage.Text("sort"), "by 2");
    EXPECT_FALSE(list.IsOpen());
}

TEST(UIPopupList, ScrollsToEachOfManyItems)
{
    UIStage stage;
    stage.Make(
        R"({ "components": [ { "type": "UIPanel" } ], "children": [ { "id": "sort", "position": [0, 100, 0], "components": [
        { "type": "UILabel", "width": 200, "height": 40, "fitsCollider": true }, { "type": "BoxCollider" }, { "type": "UIPopupList", "label": "#sort" } ] } ] })");
    auto& list = stage.Get<UIPopupList>("sort");
    for (int i = 0; i < 60; ++i) list.AddItem("by " + std::to_string(i));
    // Last, middle and first item: the list has to scroll both ways. Nothing is chosen yet in the
    // first round.
    for (const char* wanted : {"by 59", "by 30", "by 0"}) {
        stage.Tap("sort");
        stage.Frames();
        // An opened list must already show the item that was chosen before.
        if (!list.Value().empty())
            EXPECT_TRUE(
                stage.Find(list.Value()).Above<UIPanel>()->Shows(stage.Find(list.Value()).transform.Position()));
        stage.Drag("by 30", {0, 100});
        EXPECT_TRUE(list.IsOpen()) << "a drag chooses nothing";
        stage.Tap(wanted);
        EXPECT_EQ(stage.Text("sort"), wanted);
    }
    stage.Tap("sort");
    stage.Drag("by 5", {0, 100});
    // The touch isn't released: pressing alone must close the list.
    stage.Down({10, 10});
    stage.Frames();
    EXPECT_FALSE(list.IsOpen()) << "a touch elsewhere closes the list also after a drag";
}

} // namespace
} // namespace engine
