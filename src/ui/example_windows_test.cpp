// Examples of the two most common windows: a long list behind tabs, and a detail view that asks the player for a text.
#include "ui/dialog/message_windows.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace yondel {
namespace {

// The test casts 0 and 1 to these kinds, so their order matters there.
enum class BeastKind { Wild, Tame };
struct Beast {
    std::string name;
    BeastKind kind = BeastKind::Wild;
    std::vector<std::string> skills;
};

class UIBeastSkillCell : public YondelBehaviour {
public:
    // The list reuses its cells, so this must set everything that the cell shows.
    void Show(const std::string& skill) { skillLabel->SetText(skill); }

private:
    Field<Ref<UILabel>> skillLabel{"skillLabel"};
};

/// Shows one beast, which the player can rename.
class UIBeastWindow : public FieldWindow {
public:
    // Taking the beast by value lets Rename pass the window's own member: the argument is a copy,
    // which is then moved back.
    void Show(Beast newBeast)
    {
        beast = std::move(newBeast);
        nameLabel->SetText(beast.name);
        // Fill expects a Ref<UILayout>, hence the explicit conversion of the table field. The
        // cells of the previous beast are reused, and surplus ones are switched off or deleted.
        skills.Fill(
            Ref<UILayout>(skillTable), skillCell, beast.skills, [](auto& cell, auto& skill) { cell.Show(skill); });
    }
    void OnClickRename()
    {
        // The callback captures a bare `this`, so WhileAlive ties it to the window, which may be
        // closed before the player confirms.
        UICommonInputDialog::Open({.title = beast.name,
            .charaLimit = 8,
            .onConfirm = WhileAlive(*this, [this](const std::string& name) { Rename(name); }),
            .closeOnConfirm = true});
    }

private:
    void Rename(const std::string& name)
    {
        // An empty name changes nothing and only opens a message. The input dialog closes on
        // confirming, so the player has to tap rename again.
        if (name.empty()) return CommonDialogManager::Open_Ok("A name, please.");
        beast.name = name;
        Show(beast);
    }

    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UITable>> skillTable{"skillTable"};
    Field<Template<UIBeastSkillCell>> skillCell{"skillCell"};
    Handler<&UIBeastWindow::OnClickRename> clickRename{"OnClickRename"};
    CellList<UIBeastSkillCell> skills;
    Beast beast;
};

class UIBeastCell : public YondelBehaviour {
public:
    void Show(const Beast& newBeast)
    {
        // The cell keeps its own copy because the tap comes later, when the list that filled it
        // may be gone.
        beast = newBeast;
        beastLabel->SetText(beast.name);
    }
    void OnClickBeast()
    {
        // The function that sets up the window holds another copy, so it doesn't depend on this
        // cell, which may show a different beast by then.
        WindowManager::CreateAndOpen<UIBeastWindow>([shown = beast](UIBeastWindow& window) { window.Show(shown); });
    }

private:
    Field<Ref<UILabel>> beastLabel{"beastLabel"};
    Handler<&UIBeastCell::OnClickBeast> click{"OnClickBeast"};
    Beast beast;
};

/// Lists hundreds of beasts, one kind per tab.
class UIBeastListWindow : public FieldWindow {
public:
    void Show(std::vector<Beast> newBeasts)
    {
        beasts = std::move(newBeasts);
        // Selecting the tab leads to ShowKind, which reads `beasts`, so the new list must be
        // stored first.
        tabs.Select(BeastKind::Wild);
    }
    void OnCreate() override
    {
        // The toggles stand in the order of BeastKind: the first one selects Wild, the second one
        // Tame.
        tabs.Connect(*this, {wildTab, tameTab}, [this](BeastKind kind) { ShowKind(kind); });
    }

private:
    void ShowKind(BeastKind kind)
    {
        std::vector<Beast> shown;
        // The order within a kind is kept, so the first tame beast of the whole list is also the
        // first cell of its tab.
        std::ranges::copy_if(beasts, std::back_inserter(shown), [=](const Beast& beast) { return beast.kind == kind; });
        cells.Fill(tableView, beastCell, shown, [](UIBeastCell& cell, const Beast& beast) { cell.Show(beast); });
    }

    Field<Ref<UIToggle>> wildTab{"wildTab"}, tameTab{"tameTab"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIBeastCell>> beastCell{"beastCell"};
    Tabs<BeastKind> tabs;
    CarouselList<UIBeastCell, Beast> cells;
    std::vector<Beast> beasts;
};

// Follows one entry through both windows: list, tab, detail view, a refused empty name, an
// accepted name, closing.
TEST(ExampleWindowsTest, AListOpensADetailViewWhereThePlayerRenamesTheEntry)
{
    WindowStage stage;
    // Both classes are registered up front, because the cell opens UIBeastWindow by its type
    // alone.
    RegisterFor<UIBeastListWindow>(WindowIndex::MailMainWindow);
    RegisterFor<UIBeastWindow>(WindowIndex::FriendWindow);
    std::vector<Beast> beasts;
    // Even numbers become wild and odd ones tame, 150 of each, so the tabs start with "Beast 0"
    // and "Beast 1".
    for (int i = 0; i < 300; ++i) beasts.push_back({"Beast " + std::to_string(i), BeastKind(i % 2), {"bite", "howl"}});
    auto& list = stage.Open<UIBeastListWindow>();
    list.Show(beasts);
    stage.Frames(2);
    EXPECT_EQ(stage.Text("beastLabel"), "Beast 0");
    stage.Tap("tameTab");
    EXPECT_EQ(stage.Text("beastLabel"), "Beast 1");
    stage.Tap("OnClickBeast");
    stage.Frames(3);
    EXPECT_EQ(stage.Text("nameLabel"), "Beast 1");
    // One cell for each of the two skills, "bite" and "howl".
    EXPECT_EQ(stage.scene.All<UIBeastSkillCell>().size(), 2u);

    stage.Tap("OnClickRename");
    stage.Frames(3);
    // Nothing has been entered, so Rename receives an empty string and the message appears.
    stage.Tap("OnClickConfirm");
    EXPECT_EQ(stage.DialogText(), "A name, please.");
    stage.Answer(CommonDialog::ButtonType::OK);
    stage.Tap("OnClickRename");
    stage.Frames(3);
    stage.Get<UIInput>("uIInput").SetValue("Fang");
    stage.Tap("OnClickConfirm");
    EXPECT_EQ(stage.Text("nameLabel"), "Fang");
    // The path names the window, since the list window has the same base class and is still open.
    stage.Tap("UIBeastWindow/OnClickClose");
    EXPECT_FALSE(stage.Shows("nameLabel"));
}

} // namespace
} // namespace yondel
