/*
 * Turns the command line into one of three runs: a display of single windows, a picture of the
 * title, or the game itself. main registers the components, answers the two questions that need no
 * run, and has Read fill an Options that Run then follows. Run installs the platform and the
 * content folder first, since everything after them relies on both. Failures below Run travel as
 * exceptions to main, which prints them and returns 1.
 */
#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "client/components.h"
#include "client/showing.h"
#include "core/platform/deployment.h"
#include "core/platform/developer_build.h"
#include "core/settings/game_config.h"

#include "engine/error.h"
#include "engine/game_loop.h"
#include "engine/graphics/display.h"
#include "engine/graphics/graphics.h"
#include "engine/numbers.h"
#include "engine/object_template.h"
#include "engine/platform/device.h"
#include "engine/platform/link_pipe.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"
#include "resources/resource_store.h"

#include <cstdio>
#include <string>
#include <thread>

namespace {

constexpr const char* usage = R"(usage: ./run [OPTION...] [LINK]
  LINK                   a link that opens the game, such as from a mail; a game that is running receives it
  --gate URL             the servers to play on, instead of a small world on this machine
  --deployment FILE      the settings of these servers, which are needed to play on them: addresses and
                         keys (deployment.json)
  --data FOLDER          where the game stores its data on this device, with the key to the player's account;
                         the servers of another operator need another folder
  --show NAME[,NAME...]  instead of the game, shows classes of windows or widgets, template files, layout
                         files, or "all" windows
  --sample               shows layouts without the game's code, with sample texts and cells, and each page
  --master FOLDER        master data as text, for the texts of what is shown
  --picture FILE         opens no window, but saves the title, or what --show names, as a PNG file;
                         several names make contact sheets
  --size WIDTHxHEIGHT    of the window or picture, in pixels (1280x720)
  --developer            as the first option: starts the tests' build, which has the developers' tools
  --scene NAME           with --developer: starts with a test scene of content/Scenes
  --full-screen
  --version
)";

struct Options {
    engine::WindowSettings window{.title = "Yondel"};
    std::string show, master, picture, gate, deployment = "deployment.json", data, scene = "StartScene", link;
    bool asSample = false;
};

// Fills `options` from the words after the program's name; false means that the usage should be
// printed. Options may come in any order, and a repeated one replaces its earlier value.
bool Read(int count, char** words, Options& options)
{
    // Pairs each option that takes plain text with the member that receives it, so a new one needs
    // just an entry here and a line in the usage.
    constexpr std::pair<std::string_view, std::string Options::*> texts[] = {{"--gate", &Options::gate},
        {"--deployment", &Options::deployment}, {"--data", &Options::data}, {"--show", &Options::show},
        {"--master", &Options::master}, {"--picture", &Options::picture}, {"--scene", &Options::scene}};
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        const std::string_view value = i + 1 < count ? words[i + 1] : "";
        // These two take no value, so they are handled before the check below, which would reject
        // them as the last word.
        if (word == "--full-screen" || word == "--sample") {
            (word == "--sample" ? options.asSample : options.window.fullScreen) = true;
            continue;
        }
        if (!word.starts_with("--") && word.find("://") != word.npos) {
            options.link = word;
            continue;
        }
        // From here on a value is required: `--show` as the last word fails here. A stray word
        // without "://" fails too, either here or as an unknown option further down.
        if (value.empty()) return false;
        ++i;
        const auto text = std::ranges::find(texts, word, &std::pair<std::string_view, std::string Options::*>::first);
        if (text != std::end(texts)) {
            options.*text->second = value;
        } else if (word == "--size") {
            // "1280x720" is cut at position 4 into 1280 and 720. A part that isn't a number
            // becomes 0, which the check for at least 1 rejects together with real zeros and
            // negative sizes.
            const std::size_t cross = value.find('x');
            if (cross == std::string_view::npos) return false;
            options.window.width = engine::Parse<int>(value.substr(0, cross)).value_or(0);
            options.window.height = engine::Parse<int>(value.substr(cross + 1)).value_or(0);
            if (std::min(options.window.width, options.window.height) < 1) return false;
        } else {
            return false;
        }
    }
    return true;
}

// Loads the settings of the servers and checks that those needed for playing are there, so that a
// missing one ends the start with advice instead of failing later.
void LoadDeployment(const Options& options)
{
    using namespace yondel;
    Deployment::Load(options.deployment);
    // Set after loading, so that --gate wins over the address in the file.
    if (!options.gate.empty()) Deployment::Set("gate.Production", options.gate);
    if (Deployment::Get("gate.Production").empty())
        throw engine::Error(
            engine::ErrorKind::None, "no servers are known: name them by --gate URL or --deployment FILE");
    for (const char* key : {"tokenCipher.password", "tokenCipher.salt"})
        if (Deployment::Get(key).empty())
            throw engine::Error(engine::ErrorKind::None,
                options.deployment + " has no " + key + " for these servers: name their settings by --deployment FILE");
    engine::Platform::Current().links.accepted = Deployment::GetAll("links");
}

// Tells the scene where to find scenes by name, which has to happen before the first Load:
// "StartScene" is read from "Scenes/StartScene.prefab". Outside the developers' build `first` is
// not used for loading.
void StartGame(engine::Scene& scene, const std::string& first)
{
    scene.sceneSource = [](const std::string& name) {
        return engine::AssetAs<const engine::ObjectTemplate>(
            yondel::ResourceStore::Instance().LoadBuiltIn("Scenes/" + name + ".prefab"));
    };
    if (!scene.Load(yondel::isDeveloperBuild ? first : "StartScene"))
        throw engine::Error(engine::ErrorKind::MissingKey, "the folder content/ has no scene " + first);
}

/// Runs the game until the title is ready, in real time, since its servers need that.
void PlayToTitle(engine::Scene& scene, engine::Display& display)
{
    using namespace std::chrono;
    // A steady clock keeps the limit at 60 seconds even if the device's time is changed meanwhile.
    // It is checked between frames, so a single long frame can overrun it.
    const auto limit = steady_clock::now() + seconds(60);
    const auto isThere = [] {
        const auto& title = yondel::TitleScene::GetInstance();
        return title && title->IsInitialized();
    };
    while (!isThere()) {
        if (steady_clock::now() > limit)
            throw engine::Error(engine::ErrorKind::None, "the title didn't appear within a minute");
        engine::PlayFrames(scene, display, 1);
        std::this_thread::sleep_for(milliseconds(5));
    }
}

void Run(const Options& options)
{
    using namespace engine;
    Platform::Install(DesktopPlatform(options.data));
    yondel::ResourceStore::Instance().Serve("content");
    yondel::ResourceStore::Instance().showsPlainPictures = true;
    const int width = options.window.width, height = options.window.height;
    const bool inMemory = !options.picture.empty();
    // Returns before LoadDeployment, so windows can be shown without any settings for servers.
    if (!options.show.empty()) {
        const yondel::Showing showing{options.show, options.asSample, options.master};
        return inMemory ? showing.Save(options.picture, width, height)
                        : showing.Play(*OpenWindow(options.window), width, height);
    }
    // Has to precede the handling of links below, because it also sets which links are accepted.
    LoadDeployment(options);
    const std::filesystem::path data = Platform::Current().device->DataFolder();
    if (!options.link.empty()) {
        // A game already running on the same data folder takes the link, and this process ends
        // with success. Otherwise the link is handed to this process. This is tried before
        // `laterLinks` opens a pipe for the same folder.
        if (LinkPipe::Send(data, options.link)) return;
        Platform::Current().links.Arrive(options.link);
    }
    WindowSettings window = options.window;
    // Either source can switch full screen on; neither can switch it off for the other.
    window.fullScreen |= yondel::Config::GetGameConfig().IsPcFullScreen;
    const auto display = inMemory ? OpenPicture(width, height) : OpenWindow(window);
    Scene scene;
    LinkPipe laterLinks(data);
    // The step holds `laterLinks` by reference, so that object must live for as long as frames are
    // played.
    scene.AddStep(FrameStep::Input, [&] { laterLinks.Deliver(Platform::Current().links); });
    StartGame(scene, options.scene);
    if (inMemory) {
        PlayToTitle(scene, *display);
        // Plays 30 more frames once the title reports that it is ready, and takes the picture
        // after them.
        PlayFrames(scene, *display, 30);
        return SavePng(display->Device().Pixels(*display->Device().Screen()), options.picture);
    }
    Play(scene, *display);
    // Play also returns when the game ended before its setup was complete; the exception turns
    // that into exit code 1.
    if (!yondel::GameMainObject::IsGlobalSetupFinished()) throw Error(ErrorKind::None, "the game can't start");
}

} // namespace

int main(int count, char** words)
{
    yondel::RegisterComponents();
    yondel::GameMainObject::commandLine.assign(words, words + count);
    // Answered only when it is the sole argument. Along with other words, --version or --help
    // reaches Read, which doesn't know it and makes main return 2.
    const std::string_view question = count == 2 ? words[1] : "";
    if (question == "--version" || question == "--help") {
        std::fputs(question == "--help" ? usage : "yondel 3.28\n", stdout);
        return 0;
    }
    Options options;
    if (!Read(count, words, options)) {
        std::fputs(usage, stderr);
        return 2;
    }
    try {
        Run(options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "yondel: %s\n", error.what());
        return 1;
    }
    return 0;
}
