#pragma once
#include "account_kit/link_auth.h"
#include "account_kit/link_system.h"
#include "account_kit/testing/account_service.h"
#include "ui/window_stage.h"

#include "engine/log.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>
#include <mutex>

namespace ZumbrelLink {

/// Initialises the kit with its own account service. All logging is on, and each test fails if a secret is in the log.
class KitTest : public testing::Test {
protected:
    KitTest()
    {
        LinkSystem::DebugEnabled = LinkSystem::LogAPIEnabled = true;
        Restart();
    }
    ~KitTest() override
    {
        RemoveLogListener(listener);
        for (const std::string& line : log) {
            for (const char* secret : {"s3cret", "receipt 1", "signature 1", "purchase 1"})
                EXPECT_EQ(line.find(secret), std::string::npos) << line;
        }
        LinkSystem::DebugEnabled = LinkSystem::LogAPIEnabled = false;
    }

    /// Restarts the game; the device and the service keep their data.
    void Restart()
    {
        stage.reset();
        stage.emplace();
        LinkSystem::Initialize(service.Config());
    }
    /// Runs frames until the condition holds.
    bool Until(const std::function<bool()>& condition)
    {
        return RunPostedUntil([&] {
            stage->Frames();
            return condition();
        });
    }
    LinkLoginResultCode Login()
    {
        std::optional<LinkLoginResultCode> code;
        LinkAuth::LoginToLinkServer([&](const LinkLoginResult& result, const std::string&) { code = result.Code(); });
        EXPECT_TRUE(Until([&] { return code.has_value(); }));
        return code.value_or(LinkLoginResultCode::Failure);
    }

    ScriptedPlatform platform;
    AccountService service;
    std::optional<yondel::WindowStage> stage;

private:
    std::mutex mutex;
    std::vector<std::string> log;
    const int listener = AddLogListener([this](LogKind, std::string_view text) {
        const std::lock_guard lock(mutex);
        log.emplace_back(text);
    });
};

} // namespace ZumbrelLink
