#pragma once
#include "core/platform/developer_build.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"
#include "engine/platform/scripted.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_stage.h"

#include <atomic>
#include <gtest/gtest.h>

namespace yondel {

/// Runs the whole client against a small game world, without a display, on a clock that the test controls.
class Playing : public testing::Test {
protected:
    /// Component classes registered for developers stay registered for later tests in the same process.
    explicit Playing(bool forDevelopers = isDeveloperBuild);
    ~Playing() override;

    /// Starts the game. The device keeps its data from earlier starts.
    void Start();
    void End();
    /// Replaces the servers. They load their players from `folder` if it has any. Mira, who has played before in the
    /// servers that each test begins with, is a new player there.
    void StartWorld(const std::filesystem::path& folder);
    /// Goes from the title through the login until the news have been read.
    void Login();
    /// Starts the game and enters the field as Mira, a player with an account. Throws if the field isn't reached.
    void EnterField();
    /// Waits for the screen on which a new player chooses an avatar. Throws if it doesn't appear.
    void WaitForAvatars();
    /// Chooses the first avatar, goes on to where its look is set, and enters the name.
    void ChooseAvatar(const std::string& name);
    /// Whether the loading screen and the notices are closed and the player can walk.
    static bool IsInField();
    /// Waits until the player has left the field and entered it again, or another one.
    bool EntersAgain();

    /// Runs one frame of the game, and the servers meanwhile.
    virtual void Frame(float seconds);
    /// Runs frames until the condition holds, for at most `limit` seconds. Returns whether it holds.
    bool Until(const std::function<bool()>& condition, float limit = 60);
    void Wait(float seconds);
    /// The player switches to another app or the phone sleeps. The servers keep running.
    void LeaveFor(TimeSpan span);
    /// The player's train goes through a tunnel: the game goes on for ten seconds, but nothing arrives at either side.
    void PassTunnel();
    /// Taps an object as soon as it is visible and nothing covers it.
    void Tap(const std::string& name);
    /// Scrolls through the lists on the screen from the top until the condition holds, because lists only have cells
    /// for visible entries. Throws if it never holds.
    void ScrollUntil(const std::function<bool()>& condition);
    /// Scrolls to a cell and returns it.
    template <class Cell, class IsIt> Cell& Seek(IsIt isIt)
    {
        Cell* found = nullptr;
        ScrollUntil([&] {
            for (Cell* cell : stage->scene.All<Cell>())
                if (!found && cell->object.Active() && isIt(*cell)) found = cell;
            return found != nullptr;
        });
        return *found;
    }
    template <class Cell> Cell& SeekText(std::string_view text)
    {
        return Seek<Cell>([=](const Cell& cell) {
            return std::ranges::any_of(
                cell.object.template Below<UILabel>(), [=](const UILabel* label) { return label->Text() == text; });
        });
    }
    /// The text of the open dialog; empty if there is none.
    std::string Dialog();
    /// Returns the text of a notice and closes it.
    std::string Read();
    /// Whether the title accepts the tap that starts the game.
    bool IsTitleReady();
    /// Records the messages of this type that the area server receives from now on.
    template <class M> const std::vector<M>& Watch()
    {
        const auto seen = std::make_shared<std::vector<M>>();
        world.area.On<M>([seen](const M& message) { seen->push_back(message); });
        return *seen;
    }

    /// Lists texts on the screen that a player shouldn't see: keys, names from the code, and placeholders that were
    /// never filled.
    std::string UnfitTexts();
    /// Saves a picture of the screen if PICTURES names a folder. SCREEN sets another size, as in 1600x720.
    void Picture(const std::string& name);
    /// Prints the upper levels of objects with their components, for debugging.
    void Print();

protected:
    /// The client's part of a frame.
    virtual void RunClient(float seconds);

private:
    void Play(float seconds, float step);
    void FinishOtherThreads();
    void HearEcho(const std::string& next);
    bool isRequestUnanswered = false;
    std::atomic<int> toldSecrets = 0;
    const int listener;

protected:
    ScriptedPlatform platform;
    ManualClock clock{DateTime{1'700'000'000'000}};
    std::optional<TestWorld> running{std::in_place};
    TestWorld& world = *running;
    std::optional<UIStage> stage;
};

} // namespace yondel
