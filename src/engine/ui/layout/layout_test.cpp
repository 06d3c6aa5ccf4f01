/*
 * Builds small windows from layout texts, runs them on a stage for some frames and compares the
 * resulting rectangles, alphas, texts and handler calls with what the layout asks for. Stall and
 * Ware supply the fields and handlers that the layouts name; what a tap has called is read from
 * Stall's told and Ware's bought. A test usually calls Open, which registers the text and makes a
 * Stall, changes something and lets frames pass before it measures again. Registered layouts and
 * UICaption's functions are static and outlast a test, so a test that sets the functions has to
 * clear them.
 */
#include "engine/screen.h"
#include "engine/ui/layout/declared.h"
#include "engine/ui/layout/layout_helpers.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_table.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Serves both as the cell of a table and, through Stall's offer, as a part placed directly in the
// window. Each instance counts its own taps, which shows whose handler ran.
struct Ware : Component {
    void OnClickBuy() { ++bought; }
    Field<Ref<UILabel>> price{"price"};
    Handler<&Ware::OnClickBuy> buy;
    int bought = 0;
};
// Has one or more fields of each kind that the layouts here place: labels, buttons, a list of
// buttons, an input, a table with its cell, and plain numbers that can be set but not placed.
struct Stall : Component {
    void OnClickClose() { told += "close "; }
    void OnClickPage(int page) { told += std::to_string(page) + " "; }
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, note{"note"};
    Field<Ref<UIButton>> closeButton{"closeButton"};
    Field<std::vector<Ref<UIButton>>> pageButtons{"pageButtons"};
    Field<Ref<UIInput>> input{"input"};
    Field<Ref<SceneObject>> tick{"tick"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<Ware>> cell{"cell"};
    Field<Ref<Ware>> offer{"offer"};
    Field<int> limit{"limit"}, type{"type"};
    Handlers<&Stall::OnClickClose, &Stall::OnClickPage> handlers;
    // Handlers append to this, so one comparison checks which ones ran, in which order and with
    // which argument.
    std::string told;
};
// Has the fields and handlers of Stall but a class name that no test registers a layout for.
struct BareStall : Stall {};

struct LayoutTest : testing::Test, UIStage {
    // Can be called repeatedly, as a class may get a new layout from the file name it had before.
    // Earlier windows aren't removed here, so tests that open several look things up through the
    // returned Stall.
    Stall& Open(const std::string& layout)
    {
        AddLayouts("Ware: cell OnClickBuy: price\nStall: " + layout, "stall.layout");
        Stall& stall = *scene.Make(*PlainTemplate<Stall>()).Get<Stall>();
        // Components such as UIFlow do their work in OnLateUpdate, so places can be measured only
        // after frames have run.
        Frames(2);
        return stall;
    }
    // Measures in the space of a newly created object, so that rectangles of objects with
    // different parents can be compared. The middle of the screen is 0 and y grows upwards: on a
    // screen 1080 high the top edge is at 540.
    Rect Place(SceneObject& object) { return object.Get<UIRect>()->RectIn(scene.Create("world").transform); }
    Rect Place(std::string_view name) { return Place(Find(name)); }
};

TEST_F(LayoutTest, CreatesWidgetsForTheFieldsInALayoutAndHiddenOnesForTheRest)
{
    Stall& stall = Open(R"(board "Stall" titleLabel closeButton limit=7 type=3
      // a comment
      buttons: pageButtons OnClickPage(1) "One, two", pageButtons OnClickPage(2) "Two"
      offer
      list table cell)");
    EXPECT_EQ(stall.limit, 7);
    EXPECT_EQ(stall.type, 3);
    ASSERT_EQ(stall.pageButtons.size(), 2u);
    EXPECT_EQ(Text("pageButtons0"), "One, two");
    Tap("pageButtons1");
    Tap("closeButton");
    // The layout names only the field, yet its button is also found by the name of the handler
    // that belongs to it.
    EXPECT_EQ(&Find("OnClickClose"), &stall.closeButton->object);
    EXPECT_EQ(stall.told, "2 close ");

    Ware& ware = stall.cell.Make(&stall.table->transform);
    stall.table->Reposition();
    Tap(ware.object);
    // The offer is another Ware from the same layout. If the tap had counted for both, the
    // difference would be 0.
    EXPECT_EQ(ware.bought - stall.offer->bought, 1);
    EXPECT_NEAR(Place(ware.object).Width(), stall.table->object.Above<UIPanel>()->ViewSize().x, 10);

    // The layout mentions neither field. Both references must still be set, so that code using
    // them works, but the widgets can't be seen or tapped.
    ASSERT_TRUE(stall.note && stall.input);
    EXPECT_EQ(stall.note->FinalAlpha(), 0);
    EXPECT_THROW(Tap("input"), Error);
}

TEST_F(LayoutTest, TextStaysInsideTheBorderOfItsInputField)
{
    for (const char* field : {"input \"Your mail\"", "input \"Your mail\" lines=4", "row: input \"Your mail\" grow"}) {
        // Each pass opens another window, so the input is reached through the Stall and not by its
        // name, which several objects now have.
        const Stall& stall = Open("board\n  " + std::string(field));
        const Rect rim = Place(stall.input->object), text = Place(stall.input->label->object);
        EXPECT_GE(rim.top - text.top, 8) << field;
        EXPECT_GE(text.bottom - rim.bottom, 8) << field;
    }
}

TEST_F(LayoutTest, ATextThatReplacesAnotherIsScrolledToItsBeginning)
{
    Stall& stall = Open(R"(board "Stall"
      scroll height=300: titleLabel, note hidden)");
    // Forty lines are far higher than the 300 of the scroll view. With a text that fits, the
    // beginning would be in view in any case.
    std::string page;
    for (int line = 0; line < 40; ++line) page += "line\n";
    stall.titleLabel->SetText(page);
    stall.note->SetText(page);
    Frames(2);
    stall.titleLabel->object.SetActive(false);
    stall.note->object.SetActive(true);
    auto* view = stall.note->object.Above<UIScrollView>();
    // The reset comes after the labels have been swapped, so it has to work for the note, which
    // was hidden while its text was set.
    view->ResetPosition();
    Frames(2);
    // Has the bounds measured anew, so that the comparison doesn't use ones from before the swap.
    view->InvalidateBounds();
    EXPECT_NEAR(view->Bounds().top, view->Panel().FinalRegion().top, 20);
}

TEST_F(LayoutTest, AnErrorNamesItsFileAndLine)
{
    const std::pair<const char*, const char*> cases[] = {
        {"board\n  note\n  row: nte", "stall.layout:4: Stall has no field or handler 'nte'"},
        {"board\n  note\n\n  note", "stall.layout:5: 'note' has a place already"},
        {"board\n  limit", "stall.layout:3: 'limit' is nothing that can be placed"},
        {"board\n  note fontSise=3", "stall.layout:3: nothing here has a field 'fontSise'"},
        {"board\n  input onChange=OnEdit", "stall.layout:3: Stall has no handler 'OnEdit'"},
        {"board\n  note titleLabel", "stall.layout:3: 'titleLabel' needs a place of its own"},
        {"board\n  row: (column: note", "stall.layout:3: ')' is missing"},
        {"board\n\tnote\n  input", "stall.layout:3: indented with a tab instead of spaces"},
    };
    for (const auto& [layout, complaint] : cases) {
        try {
            Open(layout);
            ADD_FAILURE() << layout;
        } catch (const Error& error) {
            EXPECT_STREQ(error.what(), complaint);
        }
    }
    // Stall belongs to "stall.layout" since the loop above. A second file that claims it is
    // refused as soon as it is added, before a window is made.
    EXPECT_THROW(AddLayouts("Stall: board", "other.layout"), Error);
}

TEST_F(LayoutTest, ElementsStayAtTheScreenEdgesAndBoardsFitEveryScreenWidth)
{
    Open("screen\n  closeButton top left\n  input bottom right\n  board huge modeless: note");
    // The widths give screens of 4:3, 16:9 and 20:9. The board is as wide as the first one and
    // stays at 1840 on the two others.
    for (const float width : {1440.0f, 1920.0f, 2400.0f}) {
        SetScreenSize({width, 1080});
        Frames();
        EXPECT_NEAR(Place("closeButton").left, -width / 2, 30);
        EXPECT_NEAR(Place("closeButton").top, 540, 30);
        EXPECT_NEAR(Place("input").right, width / 2, 30);
        EXPECT_NEAR(Place("input").bottom, -540, 30);
        EXPECT_NEAR(Place("board").Width(), std::min(width, 1840.0f), 30);
    }
}

TEST_F(LayoutTest, ABoardShrunkForATabletIsAsHighAsTheScreenAndItsContentIsNotShrunkTwice)
{
    SetScreenSize({1440, 1080});
    Open("board huge\n  list table cell\n  board name=inner: note");
    EXPECT_NEAR(Place("board").Height(), 1010, 5);
    // The inner board and its shade are inside a board that is shrunk to the screen. If that scale
    // were applied to them again, they would come out narrower than 1100 and 1440.
    EXPECT_NEAR(Place("inner/board").Width(), 1100, 5);
    EXPECT_NEAR(Place("inner/shade").Width(), 1440, 5);
}

TEST_F(LayoutTest, ACaptionThatIsLongerInAnotherLanguageTakesFreeRoomBesideIt)
{
    // Compares the end of the text, since the replaced captions have "Recommended " in front of
    // the same word. A caption that isn't found gives 0.
    const auto width = [&](std::string_view end) {
        Stall& stall = Open(R"(board modeless
          row: "Price", note
          row: "Owner" width=90, titleLabel)");
        for (const UILabel* caption : stall.object.Below<UILabel>())
            if (caption->Text().ends_with(end)) return caption->Width();
        return 0;
    };
    const int price = width("Price"), owner = width("Owner");
    UICaption::textOf = [](std::string_view key) { return "Recommended " + std::string(key); };
    UICaption::textsVersion = [] { return 1u; };
    EXPECT_GT(width("Price"), 2 * price);
    EXPECT_EQ(width("Owner"), owner) << "the layout sets this one's width";
    // Both functions are static, so they would change the captions of the tests that follow.
    UICaption::textOf = {};
    UICaption::textsVersion = {};
}

TEST_F(LayoutTest, AListShowsItsPlaceholderTextOnlyWhileItIsEmpty)
{
    Stall& stall = Open("board\n  list table cell \"Sold out\"");
    // Gives -1 if no label has the text, which matches neither expected value, so a missing
    // placeholder isn't taken for a hidden one.
    const auto alpha = [this] {
        Frames();
        for (const UILabel* label : scene.All<UILabel>())
            if (label->Text() == "Sold out") return label->FinalAlpha();
        return -1.0f;
    };
    EXPECT_EQ(alpha(), 1);
    Ware& ware = stall.cell.Make(&stall.table->transform);
    EXPECT_EQ(alpha(), 0);
    ware.object.SetActive(false); // an inactive cell is no entry
    EXPECT_EQ(alpha(), 1);
}

TEST_F(LayoutTest, HiddenElementsLeaveNoGapAndAButtonOverAListCanBeTapped)
{
    Stall& stall = Open(R"(board
      buttons: pageButtons*3
      layers: (list table cell), closeButton OnClickClose top
      panel packed name=plate: titleLabel, note)");
    // The distance from one button to the next. With the middle button hidden, the third must
    // stand where the second was, which is one such step from the first.
    const float step = Place("pageButtons1").left - Place("pageButtons0").left;
    stall.pageButtons[1]->object.SetActive(false);
    stall.cell.Make(&stall.table->transform);
    stall.table->Reposition();
    Frames();
    EXPECT_NEAR(Place("pageButtons2").left - Place("pageButtons0").left, step, 1);
    // The remaining two are centred again: the left edge of one is as far from the middle as the
    // right edge of the other.
    EXPECT_NEAR(Place("pageButtons0").left, -Place("pageButtons2").right, 1);
    Tap("closeButton");
    EXPECT_EQ(stall.told, "close ");
    const Rect plate = Place("plate"), note = Place("note");
    stall.titleLabel->object.SetActive(false);
    Frames(2);
    EXPECT_NEAR(Place("plate").top, plate.top, 1);
    EXPECT_LT(Place("plate").Height(), plate.Height() - 30) << "the plate ends below its last visible element";
    EXPECT_GT(Place("note").bottom, note.bottom + 30);
}

TEST_F(LayoutTest, APackedPanelHoldsAllCellsOfItsTable)
{
    Stall& stall = Open("board\n  panel packed name=plate\n    titleLabel\n    column table cell height=40");
    for (const std::size_t count : {1, 9}) {
        while (stall.table->GetChildList().size() < count) stall.cell.Make(&stall.table->transform);
        stall.table->Reposition();
        Frames(2);
        // Positive while the plate reaches below the last cell. The upper limit of 40, one cell's
        // height, catches a plate that is too long.
        const float below = Place(stall.table->GetChildList().back()->object).bottom - Place("plate").bottom;
        EXPECT_GT(below, 0) << count;
        EXPECT_LT(below, 40) << count;
    }
}

TEST_F(LayoutTest, CellsShrinkToFitARowThatDoesntScroll)
{
    Stall& stall = Open("board\n  row table cell center name=row");
    std::set<float> middles;
    // Cells are added but not removed, so the counts have to be passed in rising order.
    const auto width = [&](std::size_t count) {
        while (stall.table->GetChildList().size() < count) stall.cell.Make(&stall.table->transform);
        stall.table->Reposition();
        const auto cells = stall.table->GetChildList();
        const Rect first = Place(cells.front()->object), last = Place(cells.back()->object), board = Place("board");
        EXPECT_GE(first.left, board.left) << count;
        EXPECT_LE(last.right, board.right) << count;
        // The rounded heights of all three calls go into one set, so a single entry at the end
        // means that shrinking didn't move the row up or down.
        middles.insert(std::round(first.Center().y));
        return first.Width();
    };
    const float natural = width(1);
    EXPECT_EQ(width(2), natural);
    EXPECT_LT(width(30), natural);
    EXPECT_EQ(middles.size(), 1u) << "the row's cells stay in its middle";
}

TEST_F(LayoutTest, ASingleCellOfACentredGridIsInItsMiddle)
{
    Stall& stall = Open("board\n  grid table cell columns=5 width=600 center");
    const Ware& ware = stall.cell.Make(&stall.table->transform);
    stall.table->Reposition();
    EXPECT_NEAR(Place(ware.object).Center().x, Place("board").Center().x, 15);
}

TEST_F(LayoutTest, ACheckBoxContainsItsTickAndAnEnabledChoiceIsHighlighted)
{
    Stall& stall = Open("board\n  check OnClickPage(3) tick \"Always\"\n  row choices: pageButtons \"One\"");
    Tap("OnClickPage");
    EXPECT_EQ(stall.told, "3 ");
    EXPECT_TRUE(Place("OnClickPage").Contains(Place(*stall.tick).Center()));
    UIButton& choice = *stall.pageButtons[0];
    // The highlight is the button's target, which shows only in the normal state. The label has to
    // stay readable in both.
    for (const auto& [state, alpha] : {std::pair(UIButton::State::Disabled, 0), {UIButton::State::Normal, 1}}) {
        choice.SetState(state, true);
        EXPECT_EQ(choice.target->FinalAlpha(), alpha);
        EXPECT_EQ(choice.object.FirstBelow<UILabel>()->FinalAlpha(), 1);
    }
}

TEST_F(LayoutTest, ATweenedElementKeepsItsLayoutPositionAndAClockGaugeIsAFilledSprite)
{
    Open("board\n  row: note, closeButton +TweenPosition\n  picture: +UISprite clock name=clock");
    const Rect before = Place("closeButton");
    Seconds(2);
    EXPECT_EQ(Place("closeButton"), before);
    EXPECT_GT(before.left, 0);
    EXPECT_EQ(Get<UISprite>("clock").Kind(), SpriteKind::Filled);
}

TEST_F(LayoutTest, AWindowWithoutALayoutHasReadableCaptionsAndNoOverlaps)
{
    auto& stall = *scene.Make(*PlainTemplate<BareStall>()).Get<BareStall>();
    Frames(2);
    const std::vector<const char*> names{
        "titleLabel", "closeButton", "note", "input", "offer", "scroll", "pageButtons0", "OnClickPage"};
    for (std::size_t i = 0; i < names.size(); ++i) {
        // Compares each pair once, as j stays below i.
        for (std::size_t j = 0; j < i; ++j)
            EXPECT_TRUE(Place(names[i]).Overlap(Place(names[j])).Empty()) << names[i] << " over " << names[j];
    }
    Tap("closeButton");
    EXPECT_EQ(stall.told, "close ") << "a field and its handler are one button";
    EXPECT_EQ(Text("note"), "");
    // The leading "OnClick" and the trailing "Button" are dropped, and words after the first begin
    // with a small letter.
    EXPECT_EQ(InWords("OnClickDeleteAllButton"), "Delete all");
}

} // namespace
} // namespace engine
