// The sample field with 200 other players, without drawing: messages, routines, characters, interface, and the lists of
// what would be drawn. All times are those of the processor.
// CrowdedField: the players' yondels and servants are there, too, and the menu is open. The time is that of a frame
// while all of them walk, and the reference is the same field without them. Counters: the longest frame while they
// arrive, walk, change their clothes, talk and leave, and how much memory one of them takes. Battle: a battle of five
// players with five heroes each, and with as many summons for each hero, against ten monsters. There are three blows in
// each frame. PassersBy: players who all wear different clothes pass by, fifty every three minutes. Each body has a
// picture of 512 x 512. Counters: the memory when the last have gone, and the longest frame.
#include "soft_picture.h"
#include "testworld/battle/battle_world.h"
#include "testworld/field/objects_world.h"
#include "timed.h"

#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/builder.h"
#include "masterdata/reader.h"
#include "masterdata/writer.h"
#include "resources/bundles/content_packer.h"
#include "resources/resources_path.h"

#include "engine/platform/random.h"
#include "engine/text.h"
#include "engine/ui/ui_screen.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace yondel {
namespace {

// Each of the three measurements enters the field once, sends messages in the servers' name and
// lets time pass only through OneFrame, so that each frame's cost is known. Play does so for a
// stretch of time and keeps the worst frame, while the benchmark loops time single frames. An
// object serves one measurement, as places and the random numbers carry on from where they are.
class Traveller : public Timed<Playing> {
public:
    void Measure(benchmark::State& state)
    {
        const auto players = static_cast<std::uint32_t>(state.range(0));
        EnterField();
        Config::GetGameConfig().CreateFieldServant = static_cast<int>(GraphicsConfig::ServantDisplayType::All);
        // Taken before anyone arrives. Both memory counters are differences from this value.
        const double before = Heap();
        A2C_area_pop_player arrivals;
        for (std::uint32_t id = first; id < first + players; ++id) {
            // The place at index i belongs to the player with id first + i. Walk depends on this
            // order.
            const vector3_struct& place = places.emplace_back(Anywhere());
            auto& player = arrivals.another.emplace_back(Player(id, {place.x, place.y, place.z}));
            player.yondelinfo.main_body = world.lastArea.self.yondelinfo.main_body_code;
            player.servantinfo = BattleWorld::Hero(id, id, 0).characterinfo;
        }
        world.area.Send(arrivals);
        // The time grows with the crowd, so that all have appeared by the end: 165 seconds for 200
        // players, 5 for none.
        Play(state, "arrival_ms", players * 0.8f + 5);
        const auto& field = *FieldManager::GetInstance();
        // There must be more yondels than other players, because one's own is in that list, too.
        // For the servants, one per player is enough. Without this check a half-empty field would
        // give good times.
        if (field.YondelList.size() <= players || field.ServantList.size() < players)
            return state.SkipWithError("not all yondels and servants are there");
        if (players) state.counters["kB_each"] = (Heap() - before) / players / 1000;
        Picture("crowd");
        Tap("OnClickGameMenu");
        Wait(2);

        float untilLeg = 0;
        double longest = 0;
        for (auto _ : state) {
            // A new leg every two seconds. The countdown starts at 0, so the first measured frame
            // already sends everyone off.
            if ((untilLeg -= frame) < 0) {
                untilLeg = 2;
                Walk(players);
            }
            const double took = OneFrame();
            state.SetIterationTime(took / 1000);
            longest = std::max(longest, took);
        }
        state.counters["walk_ms"] = longest;

        // Each player takes the looks of the next id, so player 300 dresses like 301.
        for (std::uint32_t id = first; id < first + players; ++id)
            world.area.Send(A2C_update_avatar{id, Player(id + 1, {}).displayinfo.displayercharacter});
        Play(state, "clothes_ms", 10);
        for (std::uint32_t id = first; id < first + players; ++id) world.area.Send(A2C_blockobject_talk{id, 1});
        Play(state, "talk_ms", 10);
        A2C_block_remove_objects leavers;
        for (std::uint32_t id = first; id < first + players; ++id) leavers.objectid.push_back(id);
        world.area.Send(leavers);
        Play(state, "leave_ms", 5);
        // What is left for the whole crowd, not for each player. The menu was opened after the
        // first reading and is still open, so it is included.
        if (players) state.counters["kB_left"] = (Heap() - before) / 1000;
    }

    void MeasureBattle(benchmark::State& state)
    {
        const auto summons = static_cast<std::uint32_t>(state.range(0));
        EnterField();
        A2C_area_pop_player arrivals;
        for (std::uint32_t id = first; id < first + 200; ++id) {
            const vector3_struct place = Anywhere();
            arrivals.another.push_back(Player(id, {place.x, place.y, place.z}));
        }
        world.area.Send(arrivals);
        Play(state, "arrival_ms", 125);

        BattleWorld& battles = world.Piece<BattleWorld>();
        // A copy of the sample battle, whose players and monsters are replaced below before it
        // begins.
        A2C_battle_initialize start = battles.Start();
        auto& objects = start.battle_base.objects;
        objects.players = {start.selfplayer.playerinformation};
        objects.monsters.clear();
        for (std::uint32_t i = 0; i < 10; ++i) {
            auto& monster =
                objects.monsters.emplace_back(BattleWorld::Imp(BattleWorld::imp + i, {float(i) * 2 - 9, 0, 6}));
            monster.baseinformation.scale = 3;
            // Enough points to outlast the benchmark; the damage messages below also report a
            // fixed rest of 900 million.
            monster.baseinformation.hp = monster.baseinformation.maxhp = 1'000'000'000;
        }
        std::vector<std::uint32_t> fighters;
        // Five owners, of whom the first is the player, who is in the list already. With five
        // heroes each this makes 25 fighters, or 100 when each hero has three summons.
        for (std::uint32_t owner = BattleWorld::player; owner < BattleWorld::player + 5; ++owner) {
            if (owner != BattleWorld::player)
                objects.players.push_back(
                    {.objectid = owner, .playerid = owner, .playername = "Corin", .inbattle = true});
            for (std::uint32_t place = 0; place < 5; ++place) {
                const std::uint32_t hero = owner * 100 + place;
                // Round 0 is the hero, and later rounds are the summons, whose ids lie 1000 apart:
                // the second summon of a hero has the hero's id + 2000. They name the hero as
                // their parent, so the hero is added first.
                for (std::uint32_t summon = 0; summon <= summons; ++summon) {
                    auto& one = objects.characters.emplace_back(
                        BattleWorld::Hero(hero + summon * 1000, owner, float(fighters.size() % 20) - 10));
                    // The heroes stand at z = -3 and each round of summons one step further back,
                    // the second at -5. The monsters are on the other side, at z = 6.
                    one.baseinformation.position.z = -3 - float(summon);
                    one.baseinformation.scale = summon ? 3 : 1;
                    one.baseinformation.summons = summon > 0;
                    if (summon) one.baseinformation.modelsocket.parentobjectid = hero;
                    fighters.push_back(one.baseinformation.battleobjectid);
                }
            }
        }
        battles.Begin(start);
        Play(state, "entry_ms", 20);
        Picture("battle" + std::to_string(summons));

        double longest = 0;
        std::size_t turn = 0;
        for (auto _ : state) {
            for (int strikes = 0; strikes < 3; ++strikes) {
                // Steps of seven reach every fighter in turn, as 7 shares no factor with 25 or
                // 100: the first blows come from the indices 7, 14 and 21. The target uses the
                // number already increased, so these go to the monsters 1, 2 and 3. Every third
                // blow is a sweep.
                const std::uint32_t from = fighters[++turn * 7 % fighters.size()],
                                    to = objects.monsters[turn % 10].baseinformation.battleobjectid;
                battles.TellSkill(from, turn % 3 ? BattleWorld::strike : BattleWorld::sweep, to);
                battles.TellDamage(from, BattleWorld::strike, to, 1234, 900'000'000);
            }
            const double took = OneFrame();
            state.SetIterationTime(took / 1000);
            longest = std::max(longest, took);
        }
        state.counters["fighters"] = double(fighters.size());
        state.counters["longest_ms"] = longest;
    }

    void MeasurePassersBy(benchmark::State& state)
    {
        const auto looks = static_cast<std::uint32_t>(state.range(0));
        // The larger content has to be published before the client enters and loads its master
        // data.
        world.content.Publish(PackContent(WithClothes(looks)));
        EnterField();
        Wait(5);
        // The number of looks must be a multiple of this, or the last group would ask for costumes
        // that WithClothes hasn't made. 500 gives ten groups.
        constexpr std::uint32_t atOnce = 50;
        const double before = Heap();
        double longest = 0;
        for (auto _ : state) {
            for (std::uint32_t look = 0; look < looks; look += atOnce) {
                A2C_area_pop_player arrivals;
                A2C_block_remove_objects leavers;
                for (std::uint32_t i = look; i < look + atOnce; ++i) {
                    const vector3_struct place = Anywhere();
                    auto& player = arrivals.another.emplace_back(Player(first + i, {place.x, place.y, place.z}));
                    player.displayinfo.displayercharacter.avatar.at(enum_avatar_index::uniform) = firstCostume + i;
                    // Noted while the group arrives, so that exactly the same players are sent
                    // away later.
                    leavers.objectid.push_back(first + i);
                }
                world.area.Send(arrivals);
                // 36 seconds of presence and 144 of absence make the three minutes of a group.
                Play(state, "arrival_ms", 36);
                // Play overwrites its counter with each group, so the worst of all groups is kept
                // here and written back at the end.
                longest = std::max(longest, double(state.counters["arrival_ms"]));
                if (look == 0) Picture("passers_by");
                world.area.Send(leavers);
                Play(state, "leave_ms", 144);
            }
        }
        state.counters["arrival_ms"] = longest;
        state.counters["MB_left"] = (Heap() - before) / 1e6;
    }

private:
    static constexpr float frame = 1.0f / 30;
    static constexpr std::uint32_t first = 300;
    static constexpr std::uint64_t firstCostume = 41'500'000'000;

    /// The small world with so many more costumes, each with a mesh and a picture of its own.
    ContentFiles WithClothes(std::uint32_t looks) const
    {
        ContentFiles files = world.Content();
        // All costumes have the same mesh and picture but under paths of their own, so the client
        // can't share them by name and has to load and release each.
        const std::string body = files.at("Chara/000/001/0000/01/model/CM_001_0000_01_001_00.glb"),
                          picture = SoftPicture(512);
        std::string& master = files["Masters/YondelData.bytes"];
        const auto whole = masterdata::ReadFile<YondelDatabase>(master);
        // The rows that exist are kept, since the sample characters still wear them. The new ones
        // are added behind.
        std::vector costumes(whole->CostumeTable.begin(), whole->CostumeTable.end());
        for (std::uint32_t i = 0; i < looks; ++i) {
            const std::uint32_t model = 1'040'000 + i;
            costumes.push_back({firstCostume + i, {.code = firstCostume + i, .modelId = model}});
            const std::string path = ResourcesPath::AvatarModelPartsPath(model, 1);
            // Adds a text file next to the model. The $ in it stands for the path without its
            // ending, so that the .mat file names the .png beside it. The mesh and the picture are
            // stored directly, as a $ among their bytes has to stay.
            const auto add = [&](const char* ending, const std::string& bytes) {
                files[Replace(path, ".prefab", ending)] = Replace(bytes, "$", Replace(path, ".prefab", ""));
            };
            files[Replace(path, ".prefab", ".glb")] = body;
            files[Replace(path, ".prefab", ".png")] = picture;
            add(".mat",
                R"({"shader": "Zumbrel/Yondel/Chara/Zadad_Yondel_chara", "values": {"_MainTex": {"asset": "$.png"}}})");
            add(".prefab", R"({"use": "$.glb", "set": {"part.materials": [{"asset": "$.mat"}]}})");
        }
        masterdata::MasterBuilder builder;
        // All other tables are taken over as they are. The builder and the data read from the old
        // file must last until WriteFile has returned.
        YondelDatabase database = *whole;
        database.CostumeTable = builder.Entries(std::span(std::as_const(costumes)));
        master = masterdata::WriteFile(database);
        return files;
    }

    field_another_playerinformation_struct Player(std::uint32_t id, vector3_direction_struct place)
    {
        return world.Piece<ObjectsWorld>().Player(id, "Corin", place);
    }
    vector3_struct Anywhere() { return {random.Range(-6.0f, 6.0f), 0, random.Range(2.0f, 14.0f)}; }
    void Walk(std::uint32_t players)
    {
        A2C_block_move_notfiy moves;
        // The walk takes 1.9 of the leg's 2 seconds, so that everyone has arrived shortly before
        // the next leg starts.
        const auto arrival = static_cast<std::uint64_t>(clock.now.milliseconds) + 1900;
        for (std::uint32_t i = 0; i < players; ++i) {
            // Stores the new goal and returns the old one, so that each leg begins where the last
            // one ended.
            const vector3_struct from = std::exchange(places[i], Anywhere());
            moves.moves.push_back({first + i, arrival, {from, places[i]}});
        }
        world.area.Send(moves);
    }
    // Called while Frame runs. This is how the time reaches OneFrame, which reads it right
    // afterwards.
    void OnFrame(double milliseconds) override { took = milliseconds; }
    /// Returns how many milliseconds of the processor the frame has taken.
    double OneFrame()
    {
        Frame(frame);
        return took;
    }
    // Lets the given number of seconds pass in frames of 1/30 s, so 5 seconds are about 150
    // frames, and stores the longest. A second call with the same counter replaces the first
    // result.
    void Play(benchmark::State& state, const char* counter, float seconds)
    {
        double longest = 0;
        for (; seconds > 0; seconds -= frame) longest = std::max(longest, OneFrame());
        state.counters[counter] = longest;
    }
    // Large blocks, such as those of pictures, are mapped by malloc on their own and are missing
    // from uordblks, so hblkhd is added.
    static double Heap() { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd); }

    void TestBody() override {}

    double took = 0;
    // The fixed seed repeats the same places and walks in each run.
    Random random{1};
    std::vector<vector3_struct> places;
};

void CrowdedField(benchmark::State& state) { Traveller().Measure(state); }
// 600 frames are 20 seconds of the game, or about ten legs of walking.
BENCHMARK(CrowdedField)->Arg(0)->Arg(200)->Iterations(600)->UseManualTime()->Unit(benchmark::kMillisecond);

void Battle(benchmark::State& state) { Traveller().MeasureBattle(state); }
// The argument is the number of summons for each hero. 300 frames with three blows each make 900
// blows.
BENCHMARK(Battle)->Arg(0)->Arg(3)->Iterations(300)->UseManualTime()->Unit(benchmark::kMillisecond);

void PassersBy(benchmark::State& state) { Traveller().MeasurePassersBy(state); }
// A single pass is already long: ten groups of three minutes make half an hour of the game.
BENCHMARK(PassersBy)->Arg(500)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
} // namespace yondel

BENCHMARK_MAIN();
