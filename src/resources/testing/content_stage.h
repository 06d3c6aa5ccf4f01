#pragma once
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/resource_store.h"
#include "resources/testing/content_server.h"

#include "engine/main_queue.h"
#include "engine/platform/scripted.h"
#include "engine/scene.h"

#include <chrono>

namespace yondel {

/// An empty device and a content server, for tests that load content. Creates a scene, or uses a given one.
///     ContentStage stage;
///     stage.server.Publish(PackContent({{"Masters/YondelData.bytes", bytes}}));
///     ASSERT_TRUE(stage.Choose());
struct ContentStage {
    explicit ContentStage(Scene* given = nullptr)
        : ownScene(given ? nullptr : std::make_unique<Scene>()), scene(given ? *given : *ownScene)
    {
        ResourceStore::Instance().Serve({});
        runner = &scene.Create("runner").Add<Runner>();
    }
    ~ContentStage()
    {
        SetAssetSource({});
        ResourceStore::Instance().Clear();
    }

    /// Connects to the content server, as when the player chooses a world.
    bool Choose()
    {
        AssetBundleManager::SetSourceAssetBundleURL(server.Url());
        return Await(AssetBundleManager::Initialize()) && Await(AssetBundleManager::InitializeAdditionalInfo());
    }
    /// Runs frames until the condition holds. Returns false after testPatience.
    template <class F> bool Until(F condition)
    {
        const auto end = std::chrono::steady_clock::now() + testPatience;
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            WaitForPosted(std::chrono::milliseconds(1));
            scene.Frame(1.0f / 30);
        }
        return true;
    }
    /// Starts a routine; the returned value is set when it ends.
    template <class T> std::shared_ptr<std::optional<T>> Start(RoutineOf<T> routine)
    {
        const auto result = std::make_shared<std::optional<T>>();
        runner->StartRoutine(Keep(std::move(routine), result));
        return result;
    }
    /// Runs frames until the routine ends, and returns its result.
    template <class T> T Await(RoutineOf<T> routine)
    {
        const auto result = Start(std::move(routine));
        if (!Until([&] { return result->has_value(); })) throw Error(ErrorKind::None, "the routine doesn't end");
        return std::move(**result);
    }
    /// Loads an asset from the store, waiting for downloads.
    std::shared_ptr<Asset> Load(const std::string& path)
    {
        return Await(ResourceStore::Instance().LoadResourceAsyncCoroutine<Asset>(path));
    }

    ScriptedPlatform platform;
    const std::unique_ptr<Scene> ownScene;
    Scene& scene;
    ContentServer server;

private:
    struct Runner final : Component {};
    template <class T> static Routine Keep(RoutineOf<T> routine, std::shared_ptr<std::optional<T>> result)
    {
        *result = co_await routine;
    }
    Ref<Runner> runner;
};

} // namespace yondel
