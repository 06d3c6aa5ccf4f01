// A window of each common kind, as short as they are: a long list behind tabs, and a detail view that asks the player.
#include "masterdata/helpers/string_table_helper.h"
#include "ui/dialog/message_windows.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_table.h"
#include "ui/window_stage.h"

#include "engine/ui/ui_toggle.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct Beast {
    std::string name;
    int kind = 0;
    std::vector<std::string> skills;
};

class UIBeastSkillCell : public YondelBehaviour {
public:
    void Show(const std::string& skill) { skillLabel->SetText(skill); }

private:
    Field<Ref<UILabel>> skillLabel{"skillLabel"};
};

/// One beast, which can get another name.
class UIBeastWindow : public WindowBase {
public:
    void Show(Beast newBeast)
    {
        beast = std::move(newBeast);
        nameLabel->SetText(beast.name);
        skills.Fill(
            Ref<UILayout>(skillTable), skillCell, beast.skills, [](auto& cell, auto& skill) { cell.Show(skill); });
    }
    void OnClickRename()
    {
        UICommonInputDialog::Open({.title = beast.name,
            .charaLimit = 8,
            .onConfirm = WhileAlive(*this, [this](const std::string& name) { Rename(name); }),
            .closeOnConfirm = true});
    }
    void OnClickClose() { Close(); }

private:
    void Rename(const std::string& name)
    {
        if (name.empty()) return CommonDialogManager::Open_Ok("A name, please.");
        beast.name = name;
        Show(beast);
    }

    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UITable>> skillTable{"skillTable"};
    Field<Template<UIBeastSkillCell>> skillCell{"skillCell"};
    Handler<&UIBeastWindow::OnClickRename> clickRename{"OnClickRename"};
    Handler<&UIBeastWindow::OnClickClose> clickClose{"OnClickClose"};
    BackKey<&UIBeastWindow::OnClickClose> backKey;
    CellList<UIBeastSkillCell> skills;
    Beast beast;
};

class UIBeastCell : public YondelBehaviour {
public:
    void Show(const Beast& newBeast)
    {
        beast = newBeast;
        beastLabel->SetText(beast.name);
    }
    void OnClickBeast()
    {
        WindowManager::CreateAndOpen(WindowIndex::FriendWindow, {},
            WhileAlive(*this, [this](WindowBase& window) { dynamic_cast<UIBeastWindow&>(window).Show(beast); }));
    }

private:
    Field<Ref<UILabel>> beastLabel{"beastLabel"};
    Handler<&UIBeastCell::OnClickBeast> click{"OnClickBeast"};
    Beast beast;
};

/// Hundreds of beasts, of one kind at a time.
class UIBeastListWindow : public WindowBase {
public:
    void Show(std::vector<Beast> newBeasts)
    {
        beasts = std::move(newBeasts);
        Refresh();
    }
    void OnCreate() override
    {
        WindowBase::OnCreate();
        for (const auto& tab : tabs) tab->onChange.Add<&UIBeastListWindow::OnChangeTab>(*this);
        controller.emplace(*tableView, beastCell);
        controller->OnRefreshTableCell.Add(
            *this, [](const Beast& beast, SceneObject& cell) { cell.FirstBelow<UIBeastCell>(true)->Show(beast); });
        tableView->AttachController(*controller);
    }

private:
    void OnChangeTab()
    {
        const Ref<UIToggle> tab = UIToggle::current; // the one that was switched off is told too
        if (tab && tab->Value()) Refresh();
    }
    void Refresh()
    {
        std::vector<Beast> shown;
        for (const Beast& beast : beasts)
            if (tabs[static_cast<std::size_t>(beast.kind)]->Value()) shown.push_back(beast);
        controller->SetData(std::move(shown));
        scrollView->ResetPosition();
    }

    Field<std::vector<Ref<UIToggle>>> tabs{"tabs"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIBeastCell>> beastCell{"beastCell"};
    std::optional<CarouselTableController<Beast>> controller;
    std::vector<Beast> beasts;
};

TEST(ExampleWindowsTest, AListLeadsToADetailViewThatAsksForAName)
{
    WindowStage stage;
    RegisterFor<UIBeastListWindow>(WindowIndex::MailMainWindow);
    RegisterFor<UIBeastWindow>(WindowIndex::FriendWindow);
    std::vector<Beast> beasts;
    for (int i = 0; i < 300; ++i) beasts.push_back({"Beast " + std::to_string(i), i % 2, {"bite", "howl"}});
    auto& list = stage.Open<UIBeastListWindow>();
    list.Show(beasts);
    stage.Frames(2);
    stage.Tap("tabs1");
    EXPECT_EQ(stage.Text("beastLabel"), "Beast 1");
    stage.Tap("OnClickBeast");
    stage.Frames(3);
    EXPECT_EQ(stage.Text("nameLabel"), "Beast 1");
    EXPECT_EQ(stage.scene.All<UIBeastSkillCell>().size(), 2u);

    stage.Tap("OnClickRename");
    stage.Frames(3);
    stage.Tap("OnClickConfirm");
    EXPECT_EQ(stage.DialogText(), "A name, please.");
    stage.Answer(CommonDialog::ButtonType::OK);
    stage.Tap("OnClickRename");
    stage.Frames(3);
    stage.Get<UIInput>("uIInput").SetValue("Fang");
    stage.Tap("OnClickConfirm");
    EXPECT_EQ(stage.Text("nameLabel"), "Fang");
    stage.Tap("OnClickClose");
    EXPECT_FALSE(stage.Shows("nameLabel"));
}

} // namespace
} // namespace yondel
