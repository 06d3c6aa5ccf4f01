/*
 * Checks that cell lists and carousel lists keep their scroll position when their entries change,
 * and that a carousel asks for more entries at its end. The fixture builds a small scrolled table,
 * and both list types run through the same sequence in ExpectKeepsItsPlace. Seen() turns the
 * labels in view into a string, which the tests compare.
 */
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

#include <numeric>

namespace yondel {
namespace {

/// Cells of 50 x 50 in a view of 120 x 120.
struct ListsTest : testing::Test, WindowStage {
    ListsTest()
    {
        SceneObject& top = Make(R"({ "components": [ { "type": "UIPanel" } ], "children": [
            { "id": "view", "components": [ { "type": "UIPanel", "clipping": "Hard", "region": [0, 0, 120, 120] },
                { "type": "UIScrollView", "hasMomentum": false } ], "children": [
                { "id": "list", "position": [-60, 60, 0], "components": [ { "type": "UITable", "columns": 1 }, { "type": "CarouselTableView" } ] } ] },
            { "id": "cell", "active": false, "components": [ { "type": "UILabel", "width": 50, "height": 50 }, { "type": "CarouselTableVerticalCell" } ] },
            { "id": "tall", "active": false, "components": [ { "type": "UILabel", "width": 50, "height": 100 }, { "type": "CarouselTableVerticalCell" } ] } ] })");
        Frames(2);
        cell = Template<UILabel>(top.transform.Find("cell")->object);
        tall = Template<UILabel>(top.transform.Find("tall")->object);
        view = &Get<UIScrollView>("view");
        table = &Get<UITable>("list");
        carousel = &Get<CarouselTableView>("list");
    }
    static std::vector<int> Numbers(int first, std::size_t count)
    {
        std::vector<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), first);
        return numbers;
    }
    static void Show(UILabel& label, int number)
    {
        // Both patterns are inactive in the scene, so each cell is switched on when it gets its
        // number.
        label.object.SetActive(true);
        label.SetText(std::to_string(number));
    }
    std::string Seen()
    {
        Frames();
        std::map<float, std::string> seen;
        // The view reaches from 60 to -60, so a cell 50 high touches it while its middle is less
        // than 85 away from the centre. At the top the middles are at 35, -15, -65 and -115, which
        // makes three cells. The negated key sorts them from top to bottom.
        for (const UILabel* label : table->object.Below<UILabel>())
            if (const float y = label->transform.Position().y; std::abs(y) < 84) seen[-y] = label->Text();
        std::string all;
        for (const auto& [y, text] : seen) all += text + " ";
        return all;
    }
    template <class List, class Table> void ExpectKeepsItsPlace(List& list, const Table& in)
    {
        list.Fill(in, cell, Numbers(0, 20), Show);
        view->SetDragAmount(0, 1);
        EXPECT_EQ(Seen(), "17 18 19 ");
        // Ten more entries don't move the view: it stays at positions 17 to 19, which now hold 117
        // to 119.
        list.Refill(in, cell, Numbers(100, 30), Show);
        EXPECT_EQ(Seen(), "117 118 119 ");
        list.Refill(in, cell, Numbers(0, 10), Show);
        EXPECT_EQ(Seen(), "7 8 9 ") << "a shorter list is scrolled to its end";
        const std::size_t made = table->object.Below<UILabel>(true).size();
        // Unlike Refill, Fill starts at the top again. The number of labels must stay as it was
        // before.
        list.Fill(in, cell, Numbers(50, 20), Show);
        EXPECT_EQ(Seen(), "50 51 52 ");
        EXPECT_EQ(table->object.Below<UILabel>(true).size(), made) << "cells are reused";
        list.Refill(in, cell, Numbers(0, 1), Show);
        EXPECT_EQ(Seen(), "0 ");
        list.Fill(in, tall, Numbers(0, 5), Show);
        EXPECT_EQ(Seen(), "0 ") << "only one of the taller cells fits";
    }
    Template<UILabel> cell, tall;
    Ref<UIScrollView> view;
    Ref<UITable> table;
    Ref<CarouselTableView> carousel;
};

TEST_F(ListsTest, ARefilledCellListKeepsItsScrollPosition)
{
    CellList<UILabel> list;
    ExpectKeepsItsPlace(list, table);
}

TEST_F(ListsTest, ARefilledCarouselListKeepsItsScrollPosition)
{
    CarouselList<UILabel, int> list;
    ExpectKeepsItsPlace(list, carousel);
}

TEST_F(ListsTest, AGridRequestsMoreItemsAtItsEndAndKeepsItsScrollPositionWhenTheyArrive)
{
    CarouselList<UILabel, int> list;
    int asked = 0;
    list.OnReachedEnd.Add(*view, [&] { ++asked; });
    table->columns = 2;
    // 21 numbers in two columns make 11 rows, with the last number alone in its row.
    list.Fill(carousel, cell, Numbers(0, 21), Show);
    Frames(2);
    EXPECT_EQ(asked, 0);
    view->SetDragAmount(0, 1);
    Frames(3);
    // Several frames at the end still count as one request.
    EXPECT_EQ(asked, 1);
    // Number 14 begins the eighth row. The view covers parts of the last three rows, so at most
    // one row above them may still have cells.
    list.ForEachCell([](UILabel& label) { EXPECT_GE(std::stoi(label.Text()), 14); });

    const Vec3 place = view->transform.LocalPosition();
    list.Append(Numbers(21, 20));
    Frames(2);
    EXPECT_EQ(view->transform.LocalPosition(), place);
    // The old end is no longer the end of the list, so staying there asks for nothing. Only
    // scrolling to the new end, where 40 stands alone, asks again.
    EXPECT_EQ(asked, 1);
    view->SetDragAmount(0, 1);
    EXPECT_TRUE(Seen().ends_with("40 "));
    EXPECT_EQ(asked, 2);
}

} // namespace
} // namespace yondel
