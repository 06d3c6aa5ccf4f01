// An event scene, a cutscene and a drama of ten minutes each, with a spoken line every three seconds, characters who
// walk and gesture, effects, sounds and camera moves. For each minute, prints the processor time of the longest and of
// an average frame in milliseconds, and how much larger the heap is than before the scene.
//   build/client/long_scenes_bench [NAME...]    only these scenes
#include "core/settings/game_config.h"
#include "masterdata/builder.h"
#include "masterdata/database_asset.h"
#include "masterdata/writer.h"
#include "protocol/quests.h"
#include "resources/bundles/content_packer.h"
#include "resources/resources_path.h"
#include "story/event_scene_manager.h"
#include "story/event_scenes/event_scene_system.h"
#include "story/ui_drama.h"
#include "testworld/playing.h"
#include "timed.h"

#include "engine/json.h"
#include "engine/text.h"

#include <cstdio>
#include <malloc.h>

namespace yondel {
namespace {

// These codes are also written out in the files that Content makes: the script is 9001.txt, the
// Talk clips have 9001 as TableCode, and the cutscene's digits 0100009 and 00 form its path. They
// have to change together.
constexpr std::uint32_t eventScene = 9001, drama = 9002;
constexpr std::uint64_t cutscene = 2'010'000'900;
// 600 / 3 gives 200 lines. Script spells out 600 as the end of its commands, so it has to follow a
// change of `seconds`.
constexpr int seconds = 600, lineSeconds = 3, lines = seconds / lineSeconds, firstVoice = 90'000'000;

int VoiceOf(int line) { return firstVoice + line * 10; }

class LongScenes : public Timed<Playing> {
public:
    void Play(const std::vector<std::string>& names)
    {
        world.content.Publish(PackContent(Content()));
        EnterField();
        Wait(3);
        std::printf("%-36s %9s %9s %9s\n", "", "longest", "mean", "heap kB");
        world.area.On<C2A_end_eventscene>([this](const auto& end) {
            if (end.scenecode == cutscene) world.area.Send(A2C_screen_fade_in{}); // as servers do after cutscenes
        });
        const auto isAskedFor = [&](std::string_view name) {
            return names.empty() || std::ranges::count(names, name) > 0;
        };
        const auto& ends = Watch<C2A_end_eventscene>();
        for (const auto& [name, code, menu] : {std::tuple("eventScene", std::uint64_t{eventScene}, "UIEventSceneMenu"),
                 {"cutscene", cutscene, "UICutsceneMenu"}}) {
            if (!isAskedFor(name)) continue;
            // Plays each scene twice: first to its end, then for up to eight minutes, after which
            // the back key is pressed and, a minute later, the scene is skipped.
            for (const bool isSkipped : {false, true}) {
                const std::size_t before = ends.size();
                // The end message alone isn't enough: the scene counts as over once the player is
                // also back in the field.
                const auto isOver = [&] { return ends.size() > before && IsInField(); };
                world.area.Send(A2C_play_eventscene{.scenecode = code});
                if (isSkipped) {
                    Measure(name, isOver, 8);
                    Picture(name);
                    stage->Back();
                    Measure("the back key", isOver, 1);
                    Picture(std::string(name) + "_back");
                    Tap(std::string(menu) + "/OnClickSkip");
                    Tap("CommonDialog/foot/buttons/YES");
                }
                Measure(name, isOver);
            }
        }
        if (!isAskedFor("drama")) return;
        // Nothing below taps for the next line, so the drama has to go on by itself.
        Config::GetGameConfig().AutoDramaButton = true;
        const auto& answers = Watch<C2A_end_play_drama>();
        for (const bool isSkipped : {false, true}) {
            const std::size_t before = answers.size();
            const auto isOver = [&] { return answers.size() > before; };
            world.area.Send(A2C_play_drama{{.code = drama}});
            if (isSkipped) {
                Measure("drama", isOver, 8);
                Tap("OnClickHistory");
                Measure("its log", isOver, 1);
                Picture("log");
                Tap("history/OnClickClose");
                Tap("UIDrama/OnClickSkip");
            }
            Measure("drama", isOver);
        }
    }

private:
    void TestBody() override {}

    static std::string Script()
    {
        // Sets the stage before the first line is spoken. The four commands that create characters
        // number them 1 to 4, and the commands of the lines call them by these numbers.
        std::string script = "<PlayLoading=0,0><InitializeCommands=0,0>"
                             "<UnableInteractive=0,600><HideFieldCharacter=0,600><HideWindow=0,600>"
                             "<OpenEventMenu=0,600><LoadMap=0,0,2000102><ChangeGameTime=0,600,1,16,30>"
                             "<SwitchEventSceneCamera=0,600,1.5,1.9,-1.5,9,345,0,40>"
                             "<CreateAvatar=0,600,1,1,0.5,0,3.5,240,1><CreateNpc=0,600,2,1,-4,0,8,150,1>"
                             "<CreateCharacter=0,600,3,60134000103,2,-4.3,0,4.8,120,1>"
                             "<CreateCharacter=0,600,4,60134000203,1,-2.1,0,4.8,240,1>"
                             "<EndLoading=0,0><EventSkip=0,599>\n";
        // Writes start and end, not length: a start of 3 and a length of 2.8 become 3.00,5.80.
        const auto add = [&](const std::string& command, double start, double length, const std::string& rest) {
            script += Format("<{0}={1:f2},{2:f2},{3}>", command, start, start + length, rest);
        };
        // Each command ends before the next line begins 3 seconds later; the longest lasts 2.9.
        for (int line = 0; line < lines; ++line) {
            const double start = lineSeconds * line;
            const int actor = 1 + line % 4, side = line % 2 ? 1 : -1;
            // Speakers take turns, 1 to 4 and again. The talk number is the `kind` of the rows in
            // Content, which also starts at 1.
            add("TalkCharacter", start, 2.8, Format("{0},{1},", actor, line + 1));
            add("ActionCharacter", start, 2.5, Format("{0},300,", actor));
            add("Facial", start, 2.5, Format("{0},2", actor));
            add("CharacterAttention", start, 2.9, Format("{0},{1},1", 1 + (line + 1) % 4, actor));
            add("MoveCharacter", start, 2.9,
                Format("{0},4,{1},0,{2},0,{3}", 1 + (line + 2) % 4, line % 2, side * 2, 4 + line % 3));
            add("SimpleMoveCamera", start, 2.8, Format("0,1.5,1.9,-1.5,{0},1.4,-0.2", side));
            add("ChangeFOV", start, 2.8, Format(",{0}", 34 + line % 5));
            add("CreateEffect", start, 2.8, Format("100390010,1,{0},2,3.8,0,1", side));
            add("MoveEffect", start + 0.5, 2, "100390010,0,-1,2,3.8,0.5,2,3.5");
            add("PlaySe", start + 1, 0, "10010,1,1,0,0,0");
            script += '\n';
        }
        return script + "<PlayLoading=600,600><FinalizeCommands=600,600><EndLoading=600,600,1>\n";
    }

    /// The short cutscene of the small world with longer tracks and more clips.
    static std::string Cutscene(const std::string& original)
    {
        constexpr int fps = 60, end = seconds * fps;
        // Takes a length but writes an end frame: a Talk clip at 5 for 160 frames ends at 165.
        const auto clip = [](const char* type, int begin, int length, const std::string& settings = "{}") {
            return "{ \"ClipType\": \"" + std::string(type) + "\", \"BeginFrame\": " + std::to_string(begin) +
                   ", \"EndFrame\": " + std::to_string(begin + length) + ", \"Settings\": " + settings + " }";
        };
        std::string system, talk, effects;
        for (int line = 0; line < lines; ++line) {
            const int begin = line * lineSeconds * fps;
            // Starts with a comma, because these clips go behind the FadeIn clip. `talk` opens a
            // list instead, so its first clip has none, and `effects` goes behind `talk`.
            system += "," + clip("SwitchCamera", begin + 2, 31, line % 2 ? R"({ "CameraTarget": 1 })" : "{}");
            system +=
                "," + clip("Grayscale", begin + 60, 60, R"({ "Color": "#ffe0b0", "AlphaCurve": [[0, 0], [1, 1]] })");
            talk += (line ? "," : "") +
                    clip("Talk", begin + 5, 160,
                        Replace(R"({ "TableCode": "9001", "Kind": "$" })", "$", std::to_string(line + 1)));
            talk +=
                "," +
                clip("Motion", begin, 179,
                    Replace(R"({ "Clip": { "asset": "Chara/400/0001/anim/CA_400_0001_00$.anim" }, "BlendFrame": 9 })",
                        "$", line % 2 ? "000" : "301"));
            effects +=
                "," + clip("VFX", begin + 10, 120,
                          R"({ "EffectTemplate": { "asset": "Fx/Glimra/10/0390/prefab/EP_10_0390_01_0.prefab" } })");
        }
        std::string scene =
            Replace(original, R"("LengthFrame": 360)", Format(R"("LengthFrame": {0}, "GoalFrame": {0})", end));
        scene = Replace(
            scene, R"({ "ClipType": "FadeIn", "BeginFrame": 0, "EndFrame": 30 })", clip("FadeIn", 0, 30) + system);
        // Replaces from `from` up to but not including `to`, so the closing brackets stay. If
        // `from` isn't in the scene, replace throws std::out_of_range; without `to`, everything to
        // the end goes. The original cutscene and the texts searched for here have to agree to the
        // letter.
        const auto replaceFrom = [&](std::string_view from, std::string_view to, const std::string& with) {
            const auto begin = scene.find(from), until = scene.find(to, begin);
            scene.replace(begin, until - begin, with);
        };
        replaceFrom(R"({ "ClipType": "SwitchCamera", "BeginFrame": 180)", "] } ] } ] }", clip("FadeOut", end - 30, 30));
        replaceFrom(R"({ "ClipType": "Motion", "BeginFrame": 0, "EndFrame": 180)", "] } ] } ] }", talk + effects);
        return Replace(scene, R"("EndFrame": 360)", Format(R"("EndFrame": {0})", end));
    }

    /// Two and a half seconds of a quiet hum.
    static std::string Wave()
    {
        constexpr std::uint32_t rate = 44100, count = rate * 5 / 2;
        std::string file = "RIFF";
        // Writes the lowest byte first, as RIFF files need: 44,100 in 4 bytes becomes 44 AC 00 00
        // in hexadecimal.
        const auto add = [&](std::uint32_t value, int bytes) {
            for (; bytes > 0; --bytes, value >>= 8) file += static_cast<char>(value & 255);
        };
        // Sizes have to match what follows: two bytes for each of 110,250 samples make 220,500
        // bytes of data, and the first size adds the 36 bytes of header after itself.
        add(36 + count * 2, 4), file += "WAVEfmt ", add(16, 4), add(1, 2), add(1, 2), add(rate, 4), add(rate * 2, 4);
        add(2, 2), add(16, 2), file += "data", add(count * 2, 4);
        // A sawtooth: rises from 0 to 1,990 over 200 samples, then falls back to 0.
        for (std::uint32_t i = 0; i < count; ++i) add(i % 200 * 10, 2);
        return file;
    }

    ContentFiles Content() const
    {
        ContentFiles files = world.Content();
        files["EventScene/000009/9001.txt"] = Script();
        files["Cutscene/0100009/00.prefab"] = Cutscene(files["Cutscene/0100001/00.prefab"]);
        const std::string wave = Wave();
        // Each line gets a sound file and a prefab of its own, though the sound is the same, so
        // there are 200 separate voices of about 220 kB.
        for (int line = 0; line < lines; ++line) {
            const std::string path = ResourcesPath::GetVoiceResourcePath(VoiceOf(line));
            const std::string sound = Replace(path, ".prefab", ".wav");
            files[sound] = wave;
            files[path] =
                Replace(R"({ "components": [ { "type": "AudioSource", "clip": { "asset": "$" } } ] })", "$", sound);
        }
        std::string& master = files["Masters/YondelData.bytes"];
        const auto whole = masterdata::ReadFile<YondelDatabase>(master);
        YondelDatabase database = *whole;
        masterdata::MasterBuilder builder;
        std::vector<Entry<std::uint32_t, CutsceneTalkTableData>> talk;
        std::vector<DramaData> conversation;
        for (int line = 0; line < lines; ++line) {
            constexpr const char* text = "Somebody was here last night, and it was neither you nor me.";
            const auto voice = static_cast<std::uint32_t>(VoiceOf(line)), kind = static_cast<std::uint32_t>(line + 1);
            talk.push_back({kind, {.code = eventScene, .kind = kind, .text = text, .voiceID = voice}});
            DramaData row{.code = drama,
                .dramaCharacterCode = line % 2 ? 39u : 1u,
                .text = "It was neither of us.",
                .voiceID = VoiceOf(line)};
            row.target = line % 2 ? DramaTarget::LeftChara : DramaTarget::RightChara;
            if (line % 2) row.actionLeft = 300;
            conversation.push_back(row);
        }
        std::vector talks(whole->CutsceneTalkTable.begin(), whole->CutsceneTalkTable.end());
        talks.push_back({eventScene, builder.Entries(std::span(std::as_const(talk)))});
        std::ranges::sort(talks, {}, [](const auto& entry) { return entry.key; });
        database.CutsceneTalkTable = builder.Entries(std::span(std::as_const(talks)));
        std::vector dramas(whole->DramaTable.begin(), whole->DramaTable.end());
        // The entry is made from a pointer and a count, so `conversation` must not change or go
        // away before WriteFile has run.
        dramas.push_back({drama, {conversation.data(), conversation.size()}});
        database.DramaTable = builder.Entries(std::span(std::as_const(dramas)));
        master = masterdata::WriteFile(database);
        return files;
    }

    // glibc counts large blocks that it maps separately in hblkhd, so uordblks alone would miss
    // them.
    static double Heap() { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd); }
    void OnFrame(double milliseconds) override
    {
        longest = std::max(longest, milliseconds);
        total += milliseconds;
        ++frames;
    }
    // Plays up to `minutes` of game time in frames of 1/30 s, about 1,800 a minute. The default of
    // 20 is twice a scene's length, so a scene that doesn't end stops the measurement there.
    void Measure(const std::string& name, const std::function<bool()>& isOver, int minutes = 20)
    {
        constexpr float frame = 1.0f / 30;
        // The heap column is relative to the start of this call. After a skip, that is a point in
        // the middle of the scene.
        const double heap = Heap();
        const auto tell = [&](const std::string& what) {
            std::printf("%-36s %9.1f %9.2f %9.0f\n", what.c_str(), longest, total / frames, (Heap() - heap) / 1000);
            std::fflush(stdout);
            // Each printed line covers only the frames since the one before. At least one must
            // have run, as the mean divides by their number.
            longest = total = frames = 0;
        };
        longest = total = frames = 0;
        float played = 0;
        for (int minute = 1; minute <= minutes && !isOver(); ++minute) {
            for (float second = 0; second < 60 && !isOver(); second += frame, played += frame) Frame(frame);
            tell(Format("{0}, minute {1}", name, minute));
        }
        // Reached when the time limit passes first. The calls with 8 and 1 minutes count on this
        // to go on with the scene still running.
        if (!isOver()) return;
        std::printf("%s ended after %.1f s\n", name.c_str(), played);
        Wait(15);
        tell("    afterwards");
    }

    double longest = 0, total = 0;
    int frames = 0;
};

} // namespace
} // namespace yondel

// Without names, the range is empty and all three scenes are played.
int main(int count, char** words) { yondel::LongScenes().Play({words + 1, words + count}); }
