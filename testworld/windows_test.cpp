#include "testworld/battle/battle_world.h"
#include "testworld/every_window.h"
#include "testworld/playing.h"

#include "boot/yondel_scene_manager.h"
#include "client/components.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "input_sound/input/input_control.h"
#include "input_sound/sound/sound_manager.h"
#include "resources/resource_store.h"
#include "resources/resources_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widget/buttons.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "engine/log.h"
#include "engine/physics/physics.h"
#include "engine/platform/files.h"
#include "engine/screen.h"
#include "engine/sound/audio_mixer.h"
#include "engine/text.h"
#include "engine/ui/layout/layout_text.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_toggle.h"

#include <random>

namespace yondel {
namespace {

constexpr int groups = 4; // each is a test with its own login

bool IsAskedFor(const std::string& name)
{
    const char* word = std::getenv("WINDOWS");
    return !word || name.find(word) != name.npos;
}

/// Lists what the player should see or touch but can't, because it lies outside the screen.
std::string Outside(SceneObject& window)
{
    std::string names;
    const Rect screen = window.GetScene().Service<UIScreen>().Bounds();
    for (const UIWidget* widget : window.Below<UIWidget>()) {
        const auto* label = dynamic_cast<const UILabel*>(widget);
        if (widget->FinalAlpha() == 0 || !((label && !label->Text().empty()) || widget->object.Get<UIButton>()))
            continue;
        const Vec3 middle = widget->transform.WorldPoint(Vec3(widget->LocalRect().Center(), 0));
        if (widget->Panel() && widget->Panel()->Shows(middle) && !screen.Contains(middle))
            names += widget->object.name + " ";
    }
    return names;
}

/// Lists objects that listen to touches but have no area to touch. Scroll bars are left out, since they may only show a
/// position.
std::string OutOfReach(const SceneObject& window)
{
    std::string names;
    for (const Component* component : window.Below<Component>(true)) {
        const SceneObject& object = component->object;
        if (&object == &window || !dynamic_cast<const TouchListener*>(component) || object.Get<BoxCollider>() ||
            component->Type().name == "UIScrollBar")
            continue;
        const Transform* at = &object.transform;
        while (at && at->object.name != "unseen") at = at->Parent();
        if (!at) names += object.name + " (" + component->Type().name + ") ";
    }
    return names;
}

/// Lists buttons that do nothing when they are tapped.
std::string Idle(const SceneObject& window)
{
    std::string names;
    for (const UIButton* button : window.Below<UIButton>()) {
        const SceneObject& object = button->object;
        const auto* caption = object.FirstBelow<UILabel>();
        const auto acts = std::ranges::count_if(object.Components(), [](const Component* component) {
            return dynamic_cast<const TouchListener*>(component) && component->Type().name != "UIDragForwarder";
        });
        if (button->Enabled() && object.Get<BoxCollider>() && button->onClick.Empty() && acts == 1 && caption &&
            !caption->Text().empty() && caption->FinalAlpha() > 0 &&
            !object.Above<UIFilterButton>()) // a filter button passes taps on
            names += object.name + " ";
    }
    return names;
}

TEST(Layouts, EachFitsItsClass)
{
    ScriptedPlatform platform;
    UIStage stage;
    RegisterComponents();
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/Layouts"))
        if (file.is_regular_file()) EXPECT_NO_THROW(AddLayouts(ReadFile(file).value(), file.path().string()));
    ASSERT_FALSE(ClassesWithLayout().empty());
    ResourceStore::Instance().Serve("content");
    std::string complaints; // errors about values that don't fit their fields
    const int listener = AddLogListener([&](LogKind, std::string_view text) {
        if (text.find(".prefab, ") != text.npos) complaints.append(text).push_back('\n');
    });
    const auto registered = AllComponentTypes();
    for (const std::string& name : ClassesWithLayout()) {
        const ComponentType* type = FindComponentType(name);
        EXPECT_TRUE(type) << name << " has a layout and is not registered";
        if (!type) continue;
        EXPECT_NO_THROW(
            EXPECT_EQ(OutOfReach(engine::detail::BuildTemplate(stage.scene, *PlainTemplate(*type))), "") << name);
    }
    RemoveLogListener(listener);
    EXPECT_EQ(complaints, "");
    for (const ComponentType* type : AllComponentTypes())
        EXPECT_TRUE(!type->make || std::ranges::count(registered, type))
            << "a server's template can't name " << type->name;
}

class EveryWindow : public Playing, public testing::WithParamInterface<int> {
protected:
    EveryWindow()
        : errorListener(AddLogListener([this](LogKind kind, std::string_view text) {
              // A routine that is started in an inactive part of the window never runs.
              if (kind != LogKind::Error && !text.starts_with("routine not started")) return;
              faults.append(text).push_back('\n');
              // Some buttons need data that this test doesn't set; only code that opens the window in the game does.
              if (text.find("object that is none") != text.npos) errors.append(text).push_back('\n');
          }))
    {
    }
    ~EveryWindow() override { RemoveLogListener(errorListener); }

    WindowBase* Open(WindowIndex index)
    {
        WindowManager::CreateAndOpen(index);
        const auto isOpen = [=] {
            const WindowBase* window = WindowManager::GetWindow(index);
            return window && window->IsOpen();
        };
        return Until(isOpen, 3) ? WindowManager::GetWindow(index) : nullptr;
    }

    /// Does the same as Open, but by a tap of the player.
    WindowBase* OpenByTap(WindowIndex index)
    {
        SceneObject& opener = stage->Make(R"({ "components": [ { "type": "UIPanel", "depth": 5000 },
            { "type": "BoxCollider", "size": [20, 20, 1] }, { "type": "TouchEvents" } ] })");
        opener.layer = LayerUtility::GuiCommon.Layer;
        opener.transform.SetLocalPosition({-900, -500, 0});
        opener.Get<TouchEvents>()->clicked.Add(opener, [&] { WindowManager::CreateAndOpen(index); });
        const Vec2 point = stage->PointOn(opener);
        stage->Down(point);
        stage->Up(point);
        const auto isOpen = [=] {
            const WindowBase* window = WindowManager::GetWindow(index);
            return window && window->IsOpen();
        };
        const bool hasOpened = Until(isOpen, 3);
        stage->scene.DestroyNow(&opener);
        return hasOpened ? WindowManager::GetWindow(index) : nullptr;
    }

    /// The buttons of the window that the player can touch now, with the points where they would touch them.
    std::vector<std::pair<SceneObject*, Vec2>> ButtonsInReach(const WindowBase& window)
    {
        std::vector<std::pair<SceneObject*, Vec2>> buttons;
        UIScreen& screen = stage->scene.Service<UIScreen>();
        for (const UIButton* button : window.object.Below<UIButton>()) {
            const auto* area = button->object.Get<BoxCollider>();
            if (!area) continue;
            const Vec2 point = screen.ToPixels(Vec2(area->transform.WorldPoint(area->center)));
            if (screen.Hit(point) == &button->object) buttons.emplace_back(&button->object, point);
        }
        return buttons;
    }

    /// Taps all buttons of the window at once and returns how many reacted.
    int ReactionsToTaps(const Ref<WindowBase>& window)
    {
        const struct : Tracked {
        } listener;
        int reactions = 0;
        TouchInput::Get().clicked.Add(listener, [&](SceneObject* object) {
            reactions += window && object && object->transform.IsBelow(window->transform);
        });
        for (const auto& [button, point] : ButtonsInReach(*window)) {
            stage->Down(point);
            stage->Up(point);
        }
        Wait(0.1f);
        return reactions;
    }

    /// Closes whatever a tap has opened.
    void ClearAllBut(WindowIndex kept)
    {
        CommunicationWaiting::ForceClose();
        if (CommonDialogManager::IsCommonDialogOpened()) CommonDialogManager::GetInstance()->dialog().ForceClose();
        for (int i = 0; i < windowCount; ++i)
            if (WindowIndex(i) != kept && !standing.contains(WindowIndex(i))) WindowManager::Delete(WindowIndex(i));
    }

    void TapAll(WindowIndex index, const std::string& name)
    {
        std::seed_seq seed(name.begin(), name.end());
        std::mt19937 random(seed);
        std::set<std::string> tapped; // by name, so that only one cell of each list is tapped
        while (WindowBase* window = IsInField() ? Open(index) : nullptr) {
            std::vector<SceneObject*> controls;
            for (const BoxCollider* area : window->object.Below<BoxCollider>()) {
                SceneObject& object = area->object;
                if ((object.Get<UIButton>() || object.Get<UIToggle>()) && !tapped.contains(object.name))
                    controls.push_back(&object);
            }
            if (controls.empty()) return;
            SceneObject& control = *controls[random() % controls.size()];
            const std::string what = *tapped.insert(control.name).first;
            UIScreen& screen = stage->scene.Service<UIScreen>();
            const Vec2 point = screen.ToPixels(control.transform.WorldPoint(control.Get<BoxCollider>()->center));
            if (screen.Hit(point) != &control) continue; // covered, or scrolled out of view
            ++taps;
            TouchInput::Get().ForgetLastTap(); // so that no tap is ignored for following another too quickly
            stage->Down(point);
            stage->Up(point);
            Wait(0.2f);
            EXPECT_EQ(std::exchange(errors, {}), "") << "after a tap on " << what;
            if (IsInField()) ClearAllBut(index);
        }
    }

    /// Checks that the back key closes the window if it has a close button.
    void PressBack(WindowIndex index)
    {
        WindowBase* window = WindowManager::GetWindow(index);
        UIScreen& screen = stage->scene.Service<UIScreen>();
        const auto isCross = [&](const UIButton* button) {
            const auto* caption = button->object.FirstBelow<UILabel>();
            const auto* area = button->object.Get<BoxCollider>();
            return caption && caption->Text() == "✕" && area &&
                   screen.Hit(screen.ToPixels(Vec2(area->transform.WorldPoint(area->center)))) == &button->object;
        };
        const bool isPart = index == WindowIndex::GameMenu; // belongs to other windows, which handle the back key
        if (!window || isPart || std::ranges::none_of(window->object.Below<UIButton>(), isCross)) return;
        stage->Back();
        EXPECT_TRUE(Until([&] { return !WindowManager::IsActiveWindow(index) || !Dialog().empty(); }, 2));
        if (IsInField()) ClearAllBut(WindowIndex(windowCount));
    }

    void Try(WindowIndex index, const std::string& name)
    {
        SCOPED_TRACE(name);
        std::fprintf(stderr, "trying %s\n", name.c_str()); // shows the window when a sanitizer stops the test
        errors.clear();
        faults.clear();
        const bool isOpen = Open(index);
        const WindowBase* window = WindowManager::GetWindow(index);
        ASSERT_TRUE(window);
        const std::string shownBy = window->Type().name;
        EXPECT_TRUE(std::ranges::count(ClassesWithLayout(), shownBy) == 1 ||
                    LoadAsset(ResourcesManager::GetInstance().PathOf(index)))
            << shownBy << " has neither layout nor template";
        if (excused.contains(shownBy)) return;
        ASSERT_TRUE(isOpen);
        EXPECT_EQ(std::exchange(faults, {}), "") << "while the window opened";
        Wait(0.3f);
        Picture("window-" + name);
        if (const WindowBase* shown = WindowManager::GetWindow(index)) EXPECT_EQ(Idle(shown->object), "");
        for (const Vec2 size :
            {Vec2(1440, 1080), Vec2(2400, 1080), Vec2(1350, 1080), Vec2(960, 1080), Vec2(1920, 1080)}) {
            SetScreenSize(size);
            stage->Frames(2);
            if (WindowBase* window = WindowManager::GetWindow(index)) EXPECT_EQ(Outside(window->object), "") << size.x;
        }
        EXPECT_EQ(std::exchange(errors, {}), "");
        PressBack(index);
        TapAll(index, name);
        if (!IsInField()) return;
        WindowManager::Close(index);
        EXPECT_TRUE(Until([=] { return !WindowManager::IsActiveWindow(index); }, 3)) << "the window doesn't close";
        const std::string before = Lasting();
        EXPECT_TRUE(Open(index)) << "the window doesn't open again";
        WindowManager::Delete(index); // as when a battle begins or the game returns to the title
        EXPECT_TRUE(Until([&] { return Lasting() == before; }, 3)) << Lasting() << " in place of " << before;
        EXPECT_EQ(errors, "");
    }

    /// State that windows change outside of themselves and must restore.
    std::string Lasting() const
    {
        const auto levels = std::dynamic_pointer_cast<AudioMixer>(ResourcesManager::GetInstance().LoadMixer(1));
        const auto& sound = SoundManager::GetInstance();
        return Format("volume {0}, muted {1}, input paused {2}, time {3}, waiting {4}",
            levels ? levels->Parameter(SoundManager::MASTER_VOLUME_KEY).value_or(0) : 0,
            int(sound && sound->MuteAtTemporary()), int(InputControl::GetInstance()->Pause), stage->scene.time.scale,
            int(CommunicationWaiting::IsWaiting()));
    }

    void StandInField()
    {
        // Some buttons lead into a battle, where the yondel's windows don't open.
        const auto& field = FieldManager::GetInstance();
        if (IsInField() && field && field->Self) return;
        EnterField();
        for (const char* curtain : {"SceneLoading(Clone)", "Fade"})
            if (!Until([&] { return !stage->Shows(curtain); }, 5)) stage->Find(curtain).SetActive(false);
        manager = WindowManager::GetInstance();
        standing.clear();
        for (int i = 0; i < windowCount; ++i)
            if (WindowManager::IsActiveWindow(WindowIndex(i))) standing.insert(WindowIndex(i));
    }
    /// False after a button has led back to the title.
    bool IsInField() const { return bool(manager); }

    int taps = 0;
    const std::set<std::string> excused = WindowsInNeedOfOthers();

private:
    std::string faults, errors;
    const int errorListener;
    Ref<WindowManager> manager;
    std::set<WindowIndex> standing; // windows that are always open in the field
};

TEST_P(EveryWindow, OpensAgainAfterAllItsButtonsWereTapped)
{
    int tried = 0;
    for (const auto& [index, name] : AllWindows()) {
        if (int(index) % groups != GetParam() || !IsAskedFor(name) || excused.contains(name)) continue;
        ++tried;
        StandInField();
        Try(index, name);
        if (IsInField()) ClearAllBut(WindowIndex(windowCount));
    }
    EXPECT_TRUE(taps > tried || !IsAskedFor("")) << "something covers the windows";
}

/// Opens each window first as a server or a timer does, while the player is tapping, and then by a tap of the player.
TEST_P(EveryWindow, TakesAQuickTapOnlyIfThePlayerHasOpenedIt)
{
    int quick = 0;
    for (const auto& [index, name] : AllWindows()) {
        if (int(index) % groups != GetParam() || !IsAskedFor(name) || excused.contains(name)) continue;
        SCOPED_TRACE(name);
        StandInField();
        if (WindowManager::IsActiveWindow(index)) continue;          // always open in the field
        Until([] { return !CommunicationWaiting::IsWaiting(); }, 5); // for the results of earlier taps
        Wait(1);
        if (!Open(index)) continue;
        EXPECT_EQ(ReactionsToTaps(WindowManager::GetWindow(index)), 0)
            << "a window that opens by itself must ignore quick taps";
        if (!IsInField()) continue;
        ClearAllBut(WindowIndex(windowCount));
        Wait(0.5f);
        const WindowBase* window = IsInField() ? OpenByTap(index) : nullptr;
        if (!window) continue;
        // Not tapped here, since some windows slide in or wait for a server first.
        for (const auto& [button, point] : ButtonsInReach(*window)) {
            EXPECT_FALSE(TouchInput::Get().IsTooQuickFor(*button))
                << button->name << ": a window that the player opens must take quick taps";
            ++quick;
        }
        if (IsInField()) ClearAllBut(WindowIndex(windowCount));
    }
    EXPECT_TRUE(quick > 0 || !IsAskedFor("")) << "something covers the windows";
}

/// The windows that may be open when a battle begins. Those of the battle itself come first.
const std::set<WindowIndex>& WindowsThatMayStay()
{
    using enum WindowIndex;
    static const std::set<WindowIndex> windows{BattleMain, AchievementNotificationWindow, TutorialBattleAttack,
        TutorialBattleSkill, BattleFinish, BattleMonsterSwapComfirm, WarBattleStart, UIYondelBattleDamageNotifyWindow,
        ChatWindow,
        // windows that belong to duels, scenes or other windows, which close them
        ColosseumMatchingWindow, ColosseumWaitDuelRoomWindow, ColosseumProgressBarWindow, ColosseumBeforeStart,
        ColosseumBattleMain, ColosseumBattleMainOnline, ColosseumChatStamp, EventSceneMenu, CutsceneMenu,
        FullscreenMoviePlayer, YondelBattleBackGroundMenu, WarpSceneChangeWindow,
        // lessons in walking, which continue after the battle
        TutorialControl, TutorialFieldMove, TutorialFieldNpc, TutorialFieldMob1, TutorialFieldMob2,
        // waiting, downloads, web pages and energy saving
        WaitUI, Indicator, AssetCheckWindow, AssetDownloadProgressWindow, FirstAssetDownloadConfirmWindow,
        StandaloneRecommendationWindow, YoutubeWebViewWindow, SnsFellaryDialog, EnelgySavingWindow,
        InstanceDungeonNotificationWindow, OneShotFullScreenEffectWindow,
        // tools for developers
        BattleDebug, ColosseumDebug, FPSDisplay};
    return windows;
}

TEST_P(EveryWindow, IsClosedWhenABattleBegins)
{
    std::vector<WindowIndex> left;
    for (const auto& [index, name] : AllWindows())
        if (int(index) % groups == GetParam() && IsAskedFor(name) && !excused.contains(name) &&
            !WindowsThatMayStay().contains(index) &&
            // a battle waits until the player has closed these windows
            std::ranges::count(WaitUIProcessController::GetWindowIndexes(), index) == 0)
            left.push_back(index);
    const auto isOpen = [](WindowIndex index) { return WindowManager::IsActiveWindow(index); };
    for (bool again = true; again;) { // repeated, because some windows close others
        StandInField();
        for (const WindowIndex index : left) Open(index);
        again = std::erase_if(left, isOpen) != 0 && !left.empty();
        world.Piece<BattleWorld>().Begin();
        ASSERT_TRUE(Until([] { return FieldScene::IsInBattle() && !YondelSceneManager::GetInstance()->IsLoading(); }));
        std::string overBattle;
        for (int i = 0; i < windowCount; ++i)
            if (isOpen(WindowIndex(i)) && !WindowsThatMayStay().contains(WindowIndex(i)))
                overBattle.append(NameOf(WindowIndex(i))).append(" ");
        EXPECT_EQ(overBattle, "");
        world.SendArea();
        ASSERT_TRUE(EntersAgain());
    }
}
INSTANTIATE_TEST_SUITE_P(Group, EveryWindow, testing::Range(0, groups));

} // namespace
} // namespace yondel
