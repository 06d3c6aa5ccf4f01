/*
 * Tests links from outside, the scripted device and store, pausing, and the desktop platform. Most
 * tests create a ScriptedPlatform, either as the current platform or just for its data folder, in
 * which a DesktopPlatform or a LinkPipe then works on real files. Some change the process's
 * environment, such as PATH or TZ, and have to put it right before they end, because later tests
 * may run in the same process.
 */
#include "engine/date_time.h"
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/platform/link_pipe.h"
#include "engine/platform/loopback_http.h"
#include "engine/platform/scripted.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

namespace engine {
namespace {

TEST(Links, IgnoresUnacceptedLinksAndDeliversAnEarlierLinkToANewListener)
{
    Links links;
    links.accepted = {"yondel://restore/", "https://game.example/restore/"};
    std::string heard;
    // Each fails another check: a foreign beginning, a line break, and a length of 3017 where 2048
    // is the limit. None may take the place of the kept link.
    for (const std::string& foreign : {std::string("https://evil.example/restore/a"),
             std::string("yondel://restore/a\nb"), "yondel://restore/" + std::string(3000, 'a')})
        links.Arrive(foreign);
    links.Arrive("yondel://restore/first");
    links.Listen([&](const std::string& address) { heard += address + " "; });
    links.Arrive("https://game.example/restore/second");
    EXPECT_EQ(heard, "yondel://restore/first https://game.example/restore/second ");
}

TEST(Links, StartingTheGameASecondTimePassesTheLinkToTheRunningGame)
{
    const ScriptedPlatform folders;
    const std::filesystem::path data = folders.device.DataFolder();
    const std::string link = "yondel://restore/token";
    // The pipe doesn't exist yet, so opening it fails.
    EXPECT_FALSE(LinkPipe::Send(data, link));
    Links links;
    links.accepted = {"yondel://"};
    std::string heard;
    links.Listen([&](const std::string& address) { heard += address + " "; });
    {
        LinkPipe pipe(data);
        EXPECT_TRUE(LinkPipe::Send(data, link));
        EXPECT_TRUE(LinkPipe::Send(data, link + "2"));
        // One read can bring both lines, which Deliver has to split. The second call finds the
        // pipe empty and must not repeat anything.
        pipe.Deliver(links);
        pipe.Deliver(links);
    }
    EXPECT_EQ(heard, link + " " + link + "2 ");
    // The pipe's file is still in the folder; Send fails because nobody has it open for reading.
    EXPECT_FALSE(LinkPipe::Send(data, link)) << "no game is running any more";
}

TEST(Device, OpensOnlyAddressesOfWebPagesMailAndTheAppStore)
{
    ScriptedPlatform platform;
    for (const char* refused :
        {"file:///etc/passwd", "javascript:alert(1)", "java\nscript:alert(1)", "/bin/sh", "--help", "", "https"})
        EXPECT_FALSE(Platform::Current().device->OpenUrl(refused)) << refused;
    for (const char* opened :
        {"https://a.example/?b=1", "HTTP://a.example", "mailto:a@b.example", "market://details?id=1"})
        EXPECT_TRUE(Platform::Current().device->OpenUrl(opened)) << opened;
    // Exactly the four accepted addresses were recorded, so no refused one got through to the
    // device.
    EXPECT_EQ(platform.device.opened.size(), 4u);
    // White space around an address is removed, while a space inside it is encoded.
    EXPECT_TRUE(Platform::Current().device->OpenUrl(" https://a.example/the news\r\n"));
    EXPECT_EQ(platform.device.opened.back(), "https://a.example/the%20news");
}

TEST(ScriptedStore, RestoreDeliversAPurchaseAgainUntilItIsConsumed)
{
    ScriptedPlatform platform;
    std::string said;
    std::vector<StoreDelivery> delivered;
    const auto answer = [&](const StoreResult& result) { said += result.Ok() ? "ok " : result.code + " "; };
    const auto deliver = [&](const StoreDelivery& delivery) {
        said += delivery.orderId + " ";
        delivered.push_back(delivery);
    };
    Store& store = *Platform::Current().store;
    store.Initialize("key", deliver, answer);
    // Fails the next purchase only: order1 is cancelled and order2 goes through.
    platform.store.failures["Purchase"] = {"CANCELLED"};
    store.Purchase("order1", "gems", answer);
    store.Purchase("order2", "gems", answer);
    store.Restore(answer);
    RunPostedUntil([&] { return delivered.size() == 2; });
    store.Consume(delivered.at(0), answer);
    store.Restore(answer);
    // Three in a row can only be the answers to the second purchase's Consume and the last Restore
    // after that of the first Restore; before that, an order stands between them.
    RunPostedUntil([&] { return said.ends_with("ok ok ok "); });
    // In order: Initialize, the cancelled order1, order2 with its answer, order2 restored with its
    // answer, Consume, and a Restore that has nothing left to deliver.
    EXPECT_EQ(said, "ok CANCELLED order2 ok order2 ok ok ok ");
}

TEST(Platform, UsesANewTimeZoneAfterAPause)
{
    ScriptedPlatform platform;
    const auto hourIn = [&](const char* zone) {
        // In POSIX notation the sign is reversed: "JST-9" is nine hours ahead of UTC, so midnight
        // UTC is 9 o'clock there. The C library may keep the old zone until Pause(false) calls
        // tzset.
        setenv("TZ", zone, 1);
        platform.Pause(true);
        platform.Pause(false);
        return Calendar(DateTime{}, Zone::Local).hour;
    };
    EXPECT_EQ(hourIn("JST-9"), 9);
    EXPECT_EQ(hourIn("CET-1"), 1);
    unsetenv("TZ");
    tzset();
}

TEST(DesktopPlatform, StoresTheInstallationIdTheAccountsTokenAndPreferencesInItsFolder)
{
    const ScriptedPlatform folders;
    const std::filesystem::path folder = folders.device.DataFolder();
    std::string id;
    {
        const auto platform = DesktopPlatform(folder);
        id = platform->device->InstallationId();
        platform->credentials->Write("t0ken");
        platform->preferences.SetInt("a", 1);
        // Pausing is what saves the preferences. The platform then ends with this scope, so the
        // second one has to read everything from the folder.
        platform->Pause(true);
    }
    const auto platform = DesktopPlatform(folder);
    EXPECT_EQ(platform->device->InstallationId(), id);
    EXPECT_EQ(platform->credentials->Read(), "t0ken");
    EXPECT_EQ(platform->preferences.GetInt("a"), 1);
    EXPECT_EQ(std::filesystem::status(folder / "account").permissions(), std::filesystem::perms(0600));
    platform->credentials->Write(std::nullopt);
    EXPECT_EQ(platform->credentials->Read(), std::nullopt);
    // A directory under the file's name exists but can't be read as a file, which has to differ
    // from the missing token above.
    std::filesystem::create_directory(folder / "account");
    EXPECT_THROW(platform->credentials->Read(), Error) << "an unreadable file is not taken for a missing one";
}

TEST(DesktopPlatform, HasOneInstallationIdUntilItEndsEvenIfTheIdCantBeStored)
{
    const ScriptedPlatform folders;
    const std::filesystem::path folder = folders.device.DataFolder();
    // The folder's own path becomes a file, so every attempt to store something in it fails.
    WriteFile(folder, "nothing can be stored below a file");
    const auto platform = DesktopPlatform(folder);
    const std::string id = platform->device->InstallationId();
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(platform->device->InstallationId(), id);
}

TEST(DesktopPlatform, TellsTheGameWhenThereIsNoBrowserForAPage)
{
    const ScriptedPlatform folders;
    const std::filesystem::path folder = folders.device.DataFolder();
    const auto platform = DesktopPlatform(folder);
    struct : Tracked {
    } game;
    int told = 0;
    platform->device->onBrowserMissing.Add(game, [&] { ++told; });
    // Copied into a string, because setenv may invalidate the pointer that getenv returned.
    const std::string before = std::getenv("PATH");
    setenv("PATH", ("/nowhere:" + folder.string()).c_str(), 1);
    EXPECT_FALSE(platform->device->OpenUrl("https://a.example"));
    EXPECT_EQ(told, 1);
    // An empty file is enough, as long as it is executable and in a folder of PATH.
    WriteFile(folder / "xdg-open", "");
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms(0700));
    EXPECT_TRUE(platform->device->HasBrowser());
    setenv("PATH", before.c_str(), 1);
}

TEST(DesktopPlatform, ConnectionsEndWithTheGameEvenIfItHasOpenedABrowser)
{
    const ScriptedPlatform folders;
    const std::filesystem::path folder = folders.device.DataFolder();
    const auto platform = DesktopPlatform(folder);
    // Stands for a connection to a server. Neither end is marked close-on-exec, so a browser
    // process could inherit them.
    int ends[2] = {-1, -1};
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
    const auto [game, server] = ends;
    // This browser outlives the test's wait. Its output goes nowhere, so that it doesn't hold the
    // test's own output open.
    WriteFile(folder / "xdg-open", "#!/bin/sh\nexec sleep 20 >/dev/null 2>&1\n");
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms(0700));
    const std::string before = std::getenv("PATH");
    setenv("PATH", (folder.string() + ":" + before).c_str(), 1);
    EXPECT_TRUE(platform->device->OpenUrl("https://a.example"));
    setenv("PATH", before.c_str(), 1);
    close(game);
    // Shorter than the 20 seconds of sleep: if the browser holds a copy of the game's end, recv
    // fails with -1 after 5 seconds instead of reporting the end once the script is over.
    const timeval limit{5, 0};
    setsockopt(server, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit);
    char byte = 0;
    // 0 means that every copy of the other end is closed, including any in the started process.
    EXPECT_EQ(recv(server, &byte, 1, 0), 0) << "the server doesn't hear that the player has left";
    close(server);
}

TEST(DesktopPlatform, RemovesATokenThatWasOnlyHalfWrittenWhenTheGameWasKilled)
{
    const ScriptedPlatform folders;
    const std::filesystem::path folder = folders.device.DataFolder();
    const auto files = [&] { return std::distance(std::filesystem::directory_iterator(folder), {}); };
    const auto beKilled = [&] {
        // Writing 2000 bytes passes the limit of 1000, and SIGXFSZ then kills the process in the
        // middle of the token. EXPECT_EXIT runs this in a child process, so the limit doesn't stay
        // for other tests.
        const rlimit most{.rlim_cur = 1000, .rlim_max = 1000};
        setrlimit(RLIMIT_FSIZE, &most);
        std::signal(SIGXFSZ, SIG_DFL);
        DesktopPlatform(folder)->credentials->Write(std::string(2000, 't'));
    };
    EXPECT_EXIT(beKilled(), testing::KilledBySignal(SIGXFSZ), "");
    ASSERT_EQ(files(), 1);
    // Creating a platform is enough to start the clean-up; the object itself isn't needed.
    DesktopPlatform(folder);
    EXPECT_EQ(files(), 1) << "another game may be writing it just now";
    // Makes the leftover an hour old, so that it no longer passes for a file being written.
    std::filesystem::last_write_time(std::filesystem::directory_iterator(folder)->path(),
        std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
    DesktopPlatform(folder);
    EXPECT_EQ(files(), 0);
}

} // namespace
} // namespace engine
