// The memory that remains allocated after long play, that of the small world included: enters and leaves each mode, and
// opens and closes each window, again and again.
//   build/client/long_play_bench [ROUNDS] [NAME...]    only these modes and windows
#include "testworld/every_window.h"
#include "testworld/story/scenes_world.h"
#include "testworld/traveller.h"
#include "ui/window/communication_waiting.h"

#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/text.h"

#include <cstdio>
#include <malloc.h>

namespace yondel {
namespace {

class LongPlay : public Traveller {
public:
    void Play(int rounds, const std::vector<std::string>& names)
    {
        const auto isAskedFor = [&](const std::string& name) {
            return names.empty() || std::ranges::count(names, name) > 0;
        };
        std::printf("%-50s %12s\n", "each round more adds", "kB, objects");
        EnterField();
        for (const Mode& mode : modes) {
            if (!isAskedFor(mode.name)) continue;
            // A round ends in the field where it began, so that rounds can follow one another and
            // what they leave behind adds up.
            Measure(mode.name, rounds, [&] {
                Begins(mode);
                Wait(1);
                ReturnToField();
            });
        }
        // A reference to a list that grows with each such message from the client, so comparing
        // its size with `before` reveals a new one.
        const auto& ends = Watch<C2A_end_eventscene>();
        for (const auto& [name, code] :
            {std::pair("EventScene", ScenesWorld::greatRace), {"Cutscene", ScenesWorld::turnipThief}}) {
            if (!isAskedFor(name)) continue;
            Measure(name, rounds, [&, code] {
                const std::size_t before = ends.size();
                world.area.Send(A2C_play_eventscene{.scenecode = code});
                if (!Until([&] { return ends.size() > before && IsInField(); }, 100)) std::puts("(it doesn't end)");
                Wait(1);
            });
        }
        const auto excused = WindowsInNeedOfOthers();
        // A window in need of others is left out even if it is named on the command line.
        for (const auto& [index, name] : AllWindows())
            if (isAskedFor(name) && !excused.contains(name)) Measure(name, rounds, [&] { OpenAndClose(index); });
    }

private:
    void TestBody() override {}

    /// The number of objects with each name.
    std::map<std::string, int> Objects()
    {
        std::map<std::string, int> objects;
        // The lambda takes itself as a parameter, since it can't name itself while it is being
        // defined.
        const auto count = [&](const auto& self, const Transform& top) -> void {
            ++objects[top.object.name];
            for (const Transform* child : top.Children()) self(self, *child);
        };
        for (const Transform* root : stage->scene.Roots()) count(count, *root);
        return objects;
    }
    double HeapBytes()
    {
        // Drops the recorded drawing calls first, or they would count as memory left behind. The
        // cast throws unless the device is a RecordingGraphics.
        dynamic_cast<RecordingGraphics&>(stage->scene.Service<Drawing>().Device()).calls = {};
        return double(mallinfo2().uordblks);
    }
    /// Measures what each round leaves in memory. The first rounds fill caches and don't count.
    void Measure(const std::string& name, int rounds, const std::function<void()>& play)
    {
        // A fifth of the rounds, but at least 2: 20 rounds are preceded by 4, 5 rounds by 2.
        const int first = std::max(rounds / 5, 2);
        for (int i = 0; i < first; ++i) play();
        // Taken before the heap is read, so this map's own memory is part of the first reading as
        // it is of the last.
        const auto objects = Objects();
        const double heap = HeapBytes();
        for (int i = 0; i < rounds; ++i) play();
        // 40,000 bytes more after 20 rounds print as 2.00.
        std::printf("%-50s %12.2f", name.c_str(), (HeapBytes() - heap) / rounds / 1000);
        for (const auto& [object, count] : Objects()) {
            const auto former = objects.find(object);
            const int more = count - (former == objects.end() ? 0 : former->second);
            // Names only objects that grew by at least one per round: after 20 rounds, 20 more are
            // shown and 19 aren't.
            if (more >= rounds) std::printf(" %s %+d", object.c_str(), more);
        }
        std::puts("");
        std::fflush(stdout);
    }

    void ReturnToField()
    {
        CommunicationWaiting::ForceClose();
        if (!Dialog().empty()) CommonDialogManager::ForceClose();
        if (world.area.HasClient()) world.SendArea(), Arrive();
        // The title is the detour for when the way through the area server didn't lead back to the
        // field.
        if (!IsInField() || !FieldManager::GetInstance()) {
            std::puts("(by way of the title)");
            GameMainObject::GoToTitle();
            ReachTitle();
            EnterFieldAgain();
        }
        Wait(1);
    }
    void OpenAndClose(WindowIndex index)
    {
        WindowManager::CreateAndOpen(index);
        // The result isn't used: a window that doesn't open in time is closed all the same.
        Until([=] { return WindowManager::GetWindow(index) && WindowManager::GetWindow(index)->IsOpen(); }, 1);
        Wait(0.3f);
        CommunicationWaiting::ForceClose();
        if (!Dialog().empty()) CommonDialogManager::ForceClose();
        WindowManager::Close(index);
        Until([=] { return !WindowManager::IsActiveWindow(index); }, 1);
        if (!FieldManager::GetInstance()) ReturnToField();
    }
};

} // namespace
} // namespace yondel

int main(int count, char** words)
{
    // At least 1, since Measure divides by it.
    const int rounds = count > 1 ? std::max(std::atoi(words[1]), 1) : 20;
    yondel::LongPlay().Play(rounds, {words + std::min(count, 2), words + count});
}
