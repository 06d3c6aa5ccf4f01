/*
 * Runs a carousel table inside a scroll view and checks which items show, how many cells get made
 * and how often they are filled. Make builds the scene, hooks counting handlers to the controller,
 * attaches it to the list and hands it numbered items. Seen then steps a frame and reads the
 * labels back as one string, so each expectation compares what a player would see. The tests
 * scroll by dragging, by amount and by focusing an item.
 */
#include "ui/widget/carousel_table.h"
#include "ui/window_stage.h"

#include "engine/text.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The controller is declared after the stage and so destroyed before it, while the list it is
// attached to still exists.
class CarouselTest : public testing::Test {
protected:
    /// Makes a list with cells of 50 x 50 in a view of 120 x 120.
    void Make(int columns, int itemCount, int ageInFrames = 2)
    {
        // Zero columns stands for a horizontal list: it selects both the scroll direction and the
        // matching cell view.
        const std::string text = Replace(Replace(Replace(R"({ "components": [ { "type": "UIPanel" } ], "children": [
            { "id": "view", "components": [ { "type": "UIPanel", "clipping": "Hard", "region": [0, 0, 120, 120] },
                { "type": "UIScrollView", "movement": "$way", "verticalScrollBar": "#bar", "hasMomentum": false } ], "children": [
                { "id": "list", "position": [-60, 60, 0], "components": [ { "type": "UITable", "columns": $columns },
                    { "type": "CarouselTableView", "viewBoundsWidget": "#bounds" } ] } ] },
            { "id": "bounds", "components": [ { "type": "UIWidget", "width": 120, "height": 120 } ] },
            { "id": "bar", "position": [100, 0, 0], "components": [ { "type": "UIWidget", "width": 10, "height": 120 },
                { "type": "UIScrollBar", "direction": "TopToBottom", "background": "#bar" } ] },
            { "id": "cell", "active": false, "components": [ { "type": "UILabel", "width": 50, "height": 50, "fitsCollider": true },
                { "type": "BoxCollider" }, { "type": "UIDragForwarder" }, { "type": "$kind" } ] } ] })",
                                                     "$way", columns == 0 ? "Horizontal" : "Vertical"),
                                             "$columns", std::to_string(columns)),
            "$kind", columns == 0 ? "CarouselTableHorizontalCell" : "CarouselTableVerticalCell");
        SceneObject& top = stage.Make(text);
        stage.Frames(ageInFrames);
        list = &stage.Get<CarouselTableView>("list");
        view = &stage.Get<UIScrollView>("view");
        controller.emplace(*list, top.transform.Find("cell")->object);
        // Both handlers are added before the controller is attached and gets data, so that the
        // counters include the first cells.
        controller->OnInitializeTableCell.Add(*list, [this](const int&, SceneObject&) { ++made; });
        controller->OnRefreshTableCell.Add(*list, [this](const int& item, SceneObject& cell) {
            ++filled;
            cell.Get<UILabel>()->SetText(std::to_string(item));
        });
        list->AttachController(*controller);
        std::vector<int> items(static_cast<std::size_t>(itemCount));
        for (int i = 0; i < itemCount; ++i) items[static_cast<std::size_t>(i)] = i;
        controller->SetData(items);
        view->ResetPosition();
    }
    /// The items that are at least partly visible, in reading order.
    std::string Seen()
    {
        stage.Frames();
        std::map<std::pair<int, int>, std::string> seen;
        for (const UILabel* cell : list->object.Below<UILabel>()) {
            const Vec3 at = cell->transform.Position();
            // A cell reaches 25 from its centre and the view 60, so they overlap below a distance
            // of 85. Negating y sorts the rows from top to bottom, then x from left to right.
            if (std::abs(at.x) < 84 && std::abs(at.y) < 84) seen[{-int(at.y), int(at.x)}] = cell->Text();
        }
        std::string all;
        for (const auto& [place, text] : seen) all += text + " ";
        return all;
    }
    WindowStage stage;
    CarouselTableView* list = nullptr;
    UIScrollView* view = nullptr;
    std::optional<CarouselTableController<int>> controller;
    int made = 0, filled = 0;
};

TEST_F(CarouselTest, ALongListIsShownWithAFewReusedCells)
{
    Make(1, 1000);
    EXPECT_EQ(Seen(), "0 1 2 ");
    // A height of 120 touches three rows of 50, and one spare row makes four.
    EXPECT_EQ(made, 4);
    EXPECT_NEAR(view->Bounds().Height(), 50'000, 60);
    filled = 0;
    // The rows are 50 high, so a drag of 60 moves item 0 out of the view and brings in item 3.
    stage.Drag("list", {0, 60});
    EXPECT_EQ(Seen(), "1 2 3 ");
    EXPECT_EQ(filled, 1) << "only the cell of the new item is filled";
    view->SetDragAmount(0, 1);
    EXPECT_EQ(Seen(), "997 998 999 ") << "the whole way in one frame";
    list->FocusScrollPosition(view, 500);
    // This is checked before Seen, which would step a frame.
    EXPECT_EQ(std::ranges::count(list->object.Below<UILabel>(), "500", &UILabel::Text), 1)
        << "the item has its cell in the same frame";
    EXPECT_EQ(Seen(), "499 500 501 ");
    EXPECT_EQ(made, 4);
    // Just the bounds widget grows, not the clipping panel. Six rows of 50 fill 300, and the spare
    // one makes seven.
    stage.Get<UIWidget>("bounds").SetSize(120, 300);
    stage.Frames();
    EXPECT_EQ(made, 7) << "a larger view needs more cells";
    controller->SetData({7, 8});
    view->ResetPosition();
    EXPECT_EQ(Seen(), "7 8 ");
    controller->SetData({});
    EXPECT_EQ(Seen(), "");
    controller->Dispose();
    stage.Frames();
    // Inactive labels count here too, so a cell that was merely hidden would fail the test.
    EXPECT_EQ(list->object.Below<UILabel>(true).size(), 0u);
}

TEST_F(CarouselTest, ANewListScrollsToTheChosenItemInItsFirstFrame)
{
    // With an age of 0 no frame runs before the data and the focus are set.
    Make(1, 1000, 0);
    list->FocusScrollPosition(view, 500);
    EXPECT_EQ(Seen(), "499 500 501 ");
}

TEST_F(CarouselTest, AGridWithAnIncompleteLastRowKeepsItsColumns)
{
    // Eleven items in two columns make six rows, the last with item 10 alone. The end of the list
    // shows rows 3 to 5, which is items 6 to 10.
    Make(2, 11);
    EXPECT_EQ(Seen(), "0 1 2 3 4 5 ");
    view->SetDragAmount(0, 1);
    EXPECT_EQ(Seen(), "6 7 8 9 10 ");
    view->SetDragAmount(0, 0);
    EXPECT_EQ(Seen(), "0 1 2 3 4 5 ");
}

TEST_F(CarouselTest, AHorizontalListScrolls)
{
    Make(0, 30);
    EXPECT_EQ(Seen(), "0 1 2 ");
    view->SetDragAmount(1, 0);
    EXPECT_EQ(Seen(), "27 28 29 ");
}

} // namespace
} // namespace yondel
