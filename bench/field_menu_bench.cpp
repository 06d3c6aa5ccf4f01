#include "allocations.h"
#include "client/components.h"
#include "items/icons/ui_item_data_icon.h"
#include "menus/field_menu/ui_field_menu.h"
#include "social/chat/chat_log_model.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include "engine/ui/ui_screen.h"

#include <benchmark/benchmark.h>

// A frame in which nothing happens, with a party of four and three lines of chat. It should allocate nothing and lay
// out nothing. The reference is the same frame with the menu closed.

namespace yondel {
namespace {

void IdleFrame(benchmark::State& state, bool isOpen)
{
    RegisterComponents();
    ServerStage stage;
    auto& menu = stage.Open<UIFieldMenu>(WindowIndex::FieldMenu);
    const CharacterData hero{.code = 1, .name = "Hero", .rarity = 3};
    for (int i = 0; i < 4; ++i) {
        SceneObject& member = stage.Find("ptTable").transform.Child(i).object;
        member.SetActive(true);
        member.Get<UIItemDataIcon>()->Setup(hero);
        ChatLogModel::GetChatLog().AddChatLog(
            {.type = enum_chattype::guild, .accountId = 2, .nickName = "Ann", .message = "Hello"});
    }
    if (!isOpen) menu.Close();

    std::size_t layouts = 0;
    for (UILayout* table : menu.object.Below<UILayout>(true)) table->onReposition.Add(menu, [&] { ++layouts; });
    UIScreen& screen = stage.scene.Service<UIScreen>();
    const auto frame = [&](float seconds) {
        stage.scene.Frame(seconds);
        benchmark::DoNotOptimize(screen.Layers().size());
    };
    for (int i = 0; i < 30; ++i) frame(1.0f / 30);
    layouts = 0;
    const std::size_t before = allocations;
    for (auto _ : state) frame(1e-6f); // The frames are so short that no chat line disappears.
    const std::size_t made = allocations - before;
    state.counters["allocations"] = static_cast<double>(made);
    state.counters["layouts"] = static_cast<double>(layouts);
}

BENCHMARK_CAPTURE(IdleFrame, FieldMenu, true);
BENCHMARK_CAPTURE(IdleFrame, Reference, false);

} // namespace

} // namespace yondel

BENCHMARK_MAIN();
