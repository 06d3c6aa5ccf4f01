#include "field/camera/camera_control.h"
#include "field/camera/camera_util.h"
#include "testworld/battle/battle_world.h"
#include "testworld/traveller.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/if_open.h"

#include "engine/physics/physics.h"
#include "engine/ui/ui_button.h"

#include <random>

namespace yondel {

namespace {

/// From the field the player taps through random windows, and leaves them in one of five ways.
class MenuWalk : public Traveller, public testing::WithParamInterface<int> {
protected:
    MenuWalk() : Traveller(false) {}

    static bool IsAsked() { return CommonDialogManager::IsCommonDialogOpened() || CommunicationWaiting::IsWaiting(); }

    /// The buttons that can be tapped, except the one that opens the exterior editor, which only its own buttons close.
    std::vector<SceneObject*> Buttons(const SceneObject* below = nullptr)
    {
        std::vector<SceneObject*> buttons;
        for (const BoxCollider* area : Reachable(below))
            if (area->object.Get<UIButton>() && area->object.name != "OpenExterior") buttons.push_back(&area->object);
        return buttons;
    }

    /// Expects that at least one of the windows opened by the last tap can be touched.
    void ExpectReach(const Windows& before)
    {
        Windows opened = Open();
        std::erase_if(opened, [&](WindowIndex index) { return before.contains(index); });
        if (opened.empty() || IsAsked()) return;
        EXPECT_TRUE(std::ranges::any_of(opened,
            [&](WindowIndex index) {
                const WindowBase* window = WindowManager::GetWindow(index);
                return !window->object.FirstBelow<UIButton>() || !Buttons(&window->object).empty();
            }))
            << Names(opened) << "can't be touched after" << way;
    }
    void Walk(int steps)
    {
        for (; steps > 0 && IsInField(); --steps) {
            const auto buttons = Buttons();
            if (buttons.empty()) return;
            SceneObject& button = *buttons[random() % buttons.size()];
            way += " " + button.name;
            const Windows before = Open();
            stage->Tap(button);
            Wait(0.5f);
            ExpectReach(before);
        }
    }
    void Leave(int how)
    {
        if (CommonDialogManager::IsCommonDialogOpened()) CommonDialogManager::ForceClose();
        for (int tap = 0; how < 2 && tap < 12 && Open() != standing; ++tap) {
            const auto buttons = Buttons();
            const auto cross = std::ranges::find(buttons, "OnClickClose", &SceneObject::name);
            if (how == 1 && cross != buttons.end())
                stage->Tap(**cross);
            else
                stage->Back();
            Wait(0.4f);
        }
        if (how == 2) WindowManager::Close(WindowTag::Field), WindowManager::ShowFieldMenu();
        if (how == 4) {
            Fight();
            EXPECT_EQ(Names(Open()), Names(standingInBattle)) << "in a battle, after" << way;
        }
        if (how >= 3) world.SendArea(), EntersAgain();
        Wait(1);
    }
    void Fight()
    {
        world.Piece<BattleWorld>().Begin();
        const auto readsFirst = [] { // closes the news, for which a battle waits
            for (const WindowIndex news : WaitUIProcessController::GetWindowIndexes())
                if (IfOpen(news)) WindowManager::Close(news);
            return IsInBattle();
        };
        EXPECT_TRUE(Until(readsFirst, 30)) << way;
        Wait(2);
    }

    std::mt19937 random{Number("WALK_SEED", 1)};
    Windows standing, standingInBattle;
    std::string way;
};

/// WALK_SEED sets the seed of the random walks through the menus, WALKS their number.
TEST_P(MenuWalk, LeavingTheMenusInAnyWayRestoresTheField)
{
    EnterField();
    standing = Open();
    if (GetParam() == 4) {
        Fight();
        standingInBattle = Open();
        world.SendArea();
        EntersAgain();
        Wait(1);
    }
    for (std::uint32_t walks = Number("WALKS", 6); walks > 0; --walks) {
        way.clear();
        Walk(4);
        if (!FieldScene::GetInstance() || !world.area.HasClient()) { // the player has returned to the title
            GameMainObject::GoToTitle();
            ReachTitle();
            EnterFieldAgain();
            continue;
        }
        if (!IsInField()) Leave(3);
        // The window that this tap opens is still being made when the player leaves.
        if (const auto buttons = Buttons(); GetParam() >= 2 && !buttons.empty()) {
            SceneObject& button = *buttons[random() % buttons.size()];
            way += " " + button.name;
            stage->Tap(button);
        }
        Leave(GetParam());
        EXPECT_EQ(Names(Open()), Names(standing)) << "after" << way;
        EXPECT_TRUE(CameraUtil::GetCameraControl()->EnableInteractive) << "after" << way;
    }
}
INSTANTIATE_TEST_SUITE_P(Way, MenuWalk, testing::Range(0, 5));

} // namespace

} // namespace yondel
