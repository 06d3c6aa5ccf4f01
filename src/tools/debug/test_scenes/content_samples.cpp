/*
 * Two samples for developers. The first makes an effect from its list at intervals and hands it to
 * a component that plays, ends and destroys it. The second points the bundle manager at the
 * nightly content and then loads pictures strictly one after the other, changing the variant
 * between them, because the variant and the resource store are shared by whatever loads next.
 */
#include "tools/debug/test_scenes/content_samples.h"

#include "core/platform/deployment.h"
#include "core/ui_utility.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/glimra.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/resource_store.h"
#include "tools/debug/test_scenes/test_scene_components.h"

#include "engine/scene.h"

namespace yondel {

void VFXTest::OnCreate()
{
    Time& time = object.GetScene().time;
    time.targetFps = time.captureFps = FrameRate;
}

void VFXTest::OnUpdate()
{
    Scene& scene = object.GetScene();
    CurrentTime += scene.time.delta;
    // The test for an empty list also protects the modulo below from a division by zero.
    if (CurrentTime < IntervalTime || VFX.empty()) return;
    // Starts again from zero and drops the excess: with an interval of 1 and frames of 0.3
    // seconds, effects come 1.2 seconds apart.
    CurrentTime = 0;
    const Template<SceneObject>& next = VFX[Index];
    // Moves on before the entry is tested, so an empty entry costs one interval and doesn't block
    // the list.
    Index = (Index + 1) % VFX.size();
    if (!next) return;
    SceneObject& made = next.Make(nullptr);
    made.transform.SetPosition({UIUtility::Random(-15.0f, 15.0f), 0, UIUtility::Random(-10.0f, 20.0f)});
    if (auto* follows = made.Get<EffectTransformController>()) scene.DestroyNow(follows);
    made.Add<VFXTestInstance>();
}

Routine VFXTestInstance::Play()
{
    constexpr float finish = 5, end = 6;
    const Ref<GlimraInstance> effect = object.Get<GlimraInstance>();
    if (effect) {
        effect->autoRelease = true;
        effect->Play();
    }
    co_await Seconds(finish);
    // The effect can disappear during the wait, so it is tested again. Its loop ends after 5
    // seconds, and the remaining second lets it fade before the object goes.
    if (effect) effect->Kick(EffectInstance::endLoopTrigger);
    co_await Seconds(end - finish);
    object.GetScene().Destroy(&object);
}

Routine AssetBundleSample::LoadAndSetSprite(std::string path, Ref<UITexture> image)
{
    const auto picture = co_await ResourceStore::Instance().LoadResourceAsyncCoroutine<Texture>(std::move(path));
    // The widget may have been destroyed while the picture was loading.
    if (!image) co_return;
    image->SetEnabled(true);
    image->SetTexture(picture);
}

Routine AssetBundleSample::Begin()
{
    const std::string address = Deployment::Get("developers.nightlyContent");
    if (address.empty()) co_return;
    co_await Until([this] { return IsTestSceneReady(object.GetScene()); });
    ResourceStore& store = ResourceStore::Instance();
    AssetBundleManager::SetSourceAssetBundleURL(address);
    if (!co_await AssetBundleManager::Initialize()) co_return;

    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Japan);
    co_await LoadAndSetSprite("TestAsset/test.png", common);
    // The same path is loaded under three variants. Clearing the store between them keeps a
    // picture of one variant from standing in for the next.
    store.Clear();
    AssetBundleUtil::SetCurrentVariant("hogehoge"); // a variant that no bundle has
    co_await LoadAndSetSprite("TestAsset/test.png", notExistVariant);
    store.Clear();
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Taiwan);
    co_await Seconds(3);
    co_await LoadAndSetSprite("TestAsset/test2.png", fromResoureces);
    co_await LoadAndSetSprite("TestAsset/test3.png", fromExternalResoureces);
    co_await LoadAndSetSprite("TestAsset/test.png", tw);
    store.Clear();
    co_await Seconds(3);

    const auto image = co_await store.LoadResourceAsyncCoroutine<ObjectTemplate>("TestAsset/TestImage.prefab");
    SceneObject* made = UIUtility::Instantiate(loadRoot, Template<SceneObject>(image));
    if (auto* widget = made ? made->Get<UIWidget>() : nullptr) widget->SetSize(226, 48);
}

} // namespace yondel
