// Plays the client as on a server that has run for years. Prints how long it works on its slowest frame, without the
// servers and the drawing, in milliseconds: while it enters the field, opens a window or enters a mode, and when many
// messages of one kind arrive at once meanwhile.
//   build/client/large_game_bench [ROWS] [THINGS] [MESSAGES] [NAME...]
//       ROWS times the master data of the small world; THINGS more heroes and quests of the player; only these windows
//       and modes
#include "grown_master_data.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/database_asset.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "resources/bundles/content_packer.h"
#include "testworld/every_window.h"
#include "testworld/field/objects_world.h"
#include "testworld/traveller.h"
#include "timed.h"

#include <cstdio>
#include <malloc.h>

namespace yondel {
namespace {

// OnFrame collects the time of each frame in `frames`, which Measure and MeasureBursts clear and
// then read. Main calls Play directly, so TestBody stays empty.
class LargeGame : public Timed<Traveller> {
public:
    void Play(std::uint32_t rows, std::uint32_t heroes, std::uint32_t count, const std::vector<std::string>& names)
    {
        messages = count;
        ContentFiles files = world.Content();
        // A reference into `files`, so assigning the grown file changes what PackContent packs. It
        // dangles once `files` is cleared.
        std::string& file = files["Masters/YondelData.bytes"];
        const masterdata::GrownMasterData grown(masterdata::ReadFile<YondelDatabase>(file), rows);
        file = grown.File();
        std::printf("%.1f MB of master data, %u more heroes and quests, bursts of %u messages\n%-45s %8s %8s",
            double(file.size()) / 1e6, heroes, messages, "", "slowest", "usual");
        // The heads of the burst columns continue the line just printed. Measure begins with a
        // line break instead of ending with one, so that MeasureBursts can add its figures to the
        // same row.
        for (const Burst& burst : bursts) std::printf(" %9s", burst.name);
        world.content.Publish(PackContent(files));
        files.clear();
        Measure("from the title into the field", [this] { EnterField(); });
        Recruit(grown, heroes);
        Measure("the field", [this] { Wait(5); });
        MeasureBursts();

        const auto isAskedFor = [&](const std::string& name) {
            return names.empty() || std::ranges::count(names, name) > 0;
        };
        for (const auto& [index, name] : WindowsThatStandAlone()) {
            if (!isAskedFor(name)) continue;
            Measure(name, [&] { Open(index); });
            MeasureBursts();
            Guard(name, [&] { Close(index); });
        }
        for (const Mode& mode : modes) {
            if (!isAskedFor(mode.name)) continue;
            Measure(mode.name, [&] {
                Begins(mode);
                Wait(2);
            });
            MeasureBursts();
            Guard(mode.name, [&] { ReturnToField(); });
        }
        std::printf("\n%.0f MB on the heap, with the servers\n", double(mallinfo2().uordblks) / 1e6);
    }

private:
    struct Burst {
        const char* name;
        // A plain function pointer, so the lambdas in `bursts` can't capture and get the game as
        // an argument.
        void (*send)(LargeGame& game, std::uint32_t number);
    };
    static const std::vector<Burst> bursts;

    void TestBody() override {}
    void OnFrame(double milliseconds) override { frames.push_back(milliseconds); }
    // Sorts the frame times, so the last is the slowest and the middle one the usual: of 5 frames,
    // the third. `play` has to run at least one frame, because both figures are taken from the
    // list.
    void Measure(const std::string& name, const std::function<void()>& play)
    {
        frames.clear();
        const bool isDone = Guard(name, play);
        std::ranges::sort(frames);
        std::printf(
            "\n%-45s %8.1f %8.1f%s", name.c_str(), frames.back(), frames[frames.size() / 2], isDone ? "" : " failed");
        std::fflush(stdout);
    }
    void MeasureBursts()
    {
        for (const Burst& burst : bursts) {
            // Asked again before each kind, since the client may have left the area after the
            // burst before. With 0 messages, the default, no burst is sent.
            if (messages == 0 || !world.area.HasClient()) return;
            for (std::uint32_t i = 0; i < messages; ++i) burst.send(*this, i);
            // Cleared after sending, so the figure is the slowest frame of the wait that follows,
            // not of the sending.
            frames.clear();
            Guard(burst.name, [this] { Wait(0.3f); });
            std::printf(" %9.1f", std::ranges::max(frames));
            std::fflush(stdout);
        }
    }

    /// Sends one of the things that the player owns, as if it had changed.
    template <std::uint32_t kind, class Section, class Thing>
    void Update(Section inventory_struct::*section, std::vector<Thing> Section::*things, std::uint32_t number)
    {
        // Copies the whole section that the player owns, then narrows its list to one thing, so
        // the section's other fields keep their values. The number wraps around: with 3 things,
        // number 4 sends the second. The list must not be empty.
        const Section& own = world.Piece<Purse>().Owned().*section;
        A2C_update_inventory update{{.flag = kind}};
        update.changeitems.*section = own;
        update.changeitems.*section.*things = {(own.*things)[number % (own.*things).size()]};
        world.area.Send(update);
    }
    /// Gives the player copies of their heroes and monsters.
    void Recruit(const masterdata::GrownMasterData& grown, std::uint32_t count)
    {
        const auto& own = world.Piece<Purse>().Owned().character.characters;
        inventory_struct added{.flag = ItemInventoryModel::Characters};
        for (std::uint32_t i = 0; i < count; ++i) {
            auto& hero = added.character.characters.emplace_back(own[i % own.size()]);
            // New serials keep the copies apart from each other. With 4 own heroes, copies 0 to 3
            // get their codes from Renumbered with 1, copies 4 to 7 with 2.
            hero.serial = 100'000 + i;
            hero.code = grown.Renumbered(hero.code, 1 + i / own.size());
        }
        world.area.Send(A2C_update_inventory{added});
        Measure("new heroes", [this] { Wait(1); });
        // Takes the first `count` quests of the table, or all if it has fewer. The list remains
        // for the quest burst, which draws from it.
        for (const auto& [code, quest] : Master().QuestTable)
            if (quests.size() < count) quests.push_back({.code = code, .stateflag = 1, .param = {0}});
        world.area.Send(A2C_update_order_quest{quests});
        Measure("new quests", [this] { Wait(1); });
    }
    void Open(WindowIndex index)
    {
        WindowManager::CreateAndOpen(index);
        // GetWindow is tested first, since it can give null until the window exists.
        Until([=] { return WindowManager::GetWindow(index) && WindowManager::GetWindow(index)->IsOpen(); }, 1);
        Wait(1);
    }
    void Close(WindowIndex index)
    {
        CommunicationWaiting::ForceClose();
        if (!Dialog().empty()) CommonDialogManager::ForceClose();
        WindowManager::Close(index);
        Until([=] { return !WindowManager::IsActiveWindow(index); }, 1);
        if (!FieldManager::GetInstance()) ReturnToField();
    }
    void ReturnToField()
    {
        CommunicationWaiting::ForceClose();
        if (!Dialog().empty()) CommonDialogManager::ForceClose();
        // Tries the short way first: if the area still has the client, it is sent there anew. Only
        // if that doesn't end in the field does the game go through the title.
        if (world.area.HasClient()) world.SendArea(), Arrive();
        if (IsInField() && FieldManager::GetInstance()) return;
        GameMainObject::GoToTitle();
        ReachTitle();
        EnterFieldAgain();
    }

    std::uint32_t messages = 0;
    std::vector<quest_order_struct> quests;
    std::vector<double> frames; // in milliseconds
};

// The last entry picks from the seven before it by index, so a new kind placed before it has to
// change the 7. There, messages 0 to 6 send number 0 of each kind and 7 to 13 send number 1.
const std::vector<LargeGame::Burst> LargeGame::bursts = {
    {"items",
        [](LargeGame& game, std::uint32_t i) {
            game.Update<ItemInventoryModel::Stacked>(
                &inventory_struct::stackitem, &stack_item_inventory_struct::stackitems, i);
        }},
    {"heroes",
        [](LargeGame& game, std::uint32_t i) {
            game.Update<ItemInventoryModel::Characters>(
                &inventory_struct::character, &character_inventory_struct::characters, i);
        }},
    {"parts",
        [](LargeGame& game, std::uint32_t i) {
            game.Update<ItemInventoryModel::YondelParts>(
                &inventory_struct::yondelparts, &yondel_parts_inventory_struct::parts, i);
        }},
    {"chat",
        [](LargeGame& game, std::uint32_t i) {
            game.world.area.Send(A2C_recv_chat_messsage{{{.chattype = enum_chattype::normal,
                .tolkerid = 500 + i % 50,
                .tolkername = "Corin",
                .time = static_cast<std::uint64_t>(game.clock.now.milliseconds),
                .message = "Has anybody seen the brown imp near the old stone wall today?"}}});
        }},
    {"quests",
        [](LargeGame& game, std::uint32_t i) {
            if (game.quests.empty()) return;
            quest_order_struct& quest = game.quests[i % game.quests.size()];
            quest.param = {i};
            game.world.area.Send(A2C_update_order_quest{{quest}});
        }},
    {"players",
        [](LargeGame& game, std::uint32_t i) {
            constexpr std::uint32_t first = 300, present = 25;
            const vector3_direction_struct place{static_cast<float>(i % 10) - 5, 0, static_cast<float>(i % 7) + 3};
            // Keeps the newest 25 players of a burst: message 25 removes player 300 before it adds
            // 325.
            if (i >= present) game.world.area.Send(A2C_block_remove_object{first + i - present});
            game.world.area.Send(
                A2C_area_pop_player{{game.world.Piece<ObjectsWorld>().Player(first + i, "Corin", place)}});
        }},
    {"moves",
        [](LargeGame& game, std::uint32_t i) {
            const auto arrival = static_cast<std::uint64_t>(game.clock.now.milliseconds) + 1900;
            const vector3_struct from{static_cast<float>(i % 10) - 5, 0, 4}, to{static_cast<float>(i % 9) - 5, 0, 6};
            // Aims at the players that the "players" burst leaves, which are 375 to 399 after 100
            // messages. So "moves" has to follow "players".
            game.world.area.Send(A2C_block_move_notfiy{{{300 + game.messages - 1 - i % 25, arrival, {from, to}}}});
        }},
    {"all kinds", [](LargeGame& game, std::uint32_t i) { bursts[i % 7].send(game, i / 7); }},
};

} // namespace
} // namespace yondel

int main(int count, char** words)
{
    // Text that isn't a number and negative numbers become 0.
    const auto number = [&](int i, int otherwise) {
        return static_cast<std::uint32_t>(count > i ? std::max(std::atoi(words[i]), 0) : otherwise);
    };
    // Names start at the fourth word after the program. With fewer words the range is empty, which
    // stands for all windows and modes.
    yondel::LargeGame().Play(
        std::max(number(1, 300), 1u), number(2, 0), number(3, 0), {words + std::min(count, 4), words + count});
}
