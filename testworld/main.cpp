// Runs the client against a small world of its own:  test_world FOLDER CLIENT [ARGUMENT...]
#include "masterdata/database_asset.h"
#include "masterdata/reader.h"
#include "resources/master_text.h"
#include "testworld/open_world.h"
#include "testworld/test_world.h"

#include "engine/main_queue.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"

#include <csignal>
#include <cstdio>
#include <spawn.h>
#include <sys/wait.h>

namespace {

pid_t process = 0; // the client's

/// Ctrl+C and `kill` end the client. The world ends after it, when it has saved what the player has done.
void EndClient(int signal) { kill(process, signal); }

/// Returns the client's exit status.
int Play(const std::filesystem::path& folder, char** client)
{
    engine::Platform::Install(engine::DesktopPlatform(folder / "world"));
    // In tests the world reads the master data that the client has loaded. Here the client is another process.
    yondel::DatabaseAsset::GetInstance().Use(masterdata::ReadFile<masterdata::YondelDatabase>(
        yondel::ReadMasterText("testworld/content/Masters/YondelData.bytes")));
    yondel::TestWorld world(folder / "world");
    yondel::OpenToPlayers(world);
    // Tests choose between two worlds, but both have the same players.
    world.PublishWorlds({world.World(1, "Brackenward")});
    const std::filesystem::path settings = folder / "deployment.json";
    engine::WriteFile(settings, world.Deployment(), engine::FileAccess::OwnerOnly);

    std::vector<std::string> own{"--deployment", settings.string(), "--data", (folder / "device").string()};
    std::vector<char*> words{client[0]};
    for (std::string& word : own) words.push_back(word.data());
    for (char** word = client + 1; *word; ++word) words.push_back(*word);
    words.push_back(nullptr);
    if (const int error = posix_spawn(&process, client[0], nullptr, nullptr, words.data(), environ); error != 0) {
        std::fprintf(stderr, "%s: %s\n", client[0], std::strerror(error));
        return 1;
    }
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, EndClient);
    int status = 0;
    while (waitpid(process, &status, WNOHANG) == 0) {
        engine::WaitForPosted(std::chrono::milliseconds(20));
        engine::RunPosted();
        world.Update();
    }
    world.Keep();
    return WIFEXITED(status) ? WEXITSTATUS(status) : 1;
}

} // namespace

int main(int count, char** words)
{
    if (count < 3) {
        std::fputs("usage: test_world FOLDER CLIENT [ARGUMENT...]\n", stderr);
        return 2;
    }
    try {
        return Play(words[1], words + 2);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "test_world: %s\n", error.what());
        return 1;
    }
}
