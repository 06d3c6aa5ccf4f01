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

/// The whole client against a small world of its own, without a display, on a clock that the test drives.
class Playing : public testing::Test {
protected:
    /// What one test lists for developers stays listed for those after it.
    explicit Playing(bool forDevelopers = isDeveloperBuild);
    ~Playing() override;

    /// The player opens the game; the device keeps what it knows from earlier.
    void Start();
    void End();
    /// The servers, in the place of those before. With a folder they know their players from there.
    void StartWorld(const std::filesystem::path& folder);
    /// From the title to where the news have been read.
    void Login();
    /// Mira, who has played before, opens the game and stands in the field. Throws when she doesn't get there.
    void EnterField();
    /// Among the travellers of whom a new player chooses one. Throws when he doesn't get there.
    void WaitForAvatars();
    /// The first of them, up to where his looks and his name are chosen.
    void ChooseAvatar(const std::string& name);
    /// The loading screen is gone, the notices are over, and the player can walk.
    static bool IsInField();
    /// He has left the field, and stands in it again or in another.
    bool EntersAgain();

    /// One frame of the game, and what the servers do meanwhile.
    void Frame(float seconds);
    /// Plays on until the condition holds, for so many seconds at most.
    bool Until(const std::function<bool()>& condition, float limit = 60);
    void Wait(float seconds);
    /// The player looks at another program, or his phone sleeps. The servers go on.
    void LeaveFor(TimeSpan span);
    /// Taps it as soon as it has come up and nothing covers it any more.
    void Tap(const std::string& name);
    /// Goes through the lists on the screen, down from the top, until the condition holds: they have cells only for what
    /// is seen of them. Throws when none has it.
    void ScrollUntil(const std::function<bool()>& condition);
    /// The cell of which this is true.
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
    /// The text of the common dialog; empty without one.
    std::string Dialog();
    /// Reads a notice and closes it.
    std::string Read();
    /// The player can start.
    bool IsTitleReady();
    /// The messages of this kind that the area server gets from now on.
    template <class M> const std::vector<M>& Watch()
    {
        const auto seen = std::make_shared<std::vector<M>>();
        world.area.On<M>([seen](const M& message) { seen->push_back(message); });
        return *seen;
    }

    /// Texts on the screen that are none: keys, names from the code, places that nobody has filled.
    std::string UnfitTexts();
    /// For looking at what the player sees: PICTURES names a folder, and SCREEN another size, as in 1600x720.
    void Picture(const std::string& name);
    /// What exists, for whoever looks for a fault: name, components.
    void Print();

private:
    void HearEcho(const std::string& next);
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
