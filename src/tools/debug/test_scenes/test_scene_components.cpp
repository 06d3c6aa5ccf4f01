/*
 * Provides the components with which a scene can run as a test: starting the application, loading
 * master data, moving a character, spawning effects and labelling fighters. Starting and loading
 * are routines that wait over several frames for global state set elsewhere. The others work per
 * frame or per button press, and the stick's vector is used up by the next fixed update.
 */
#include "tools/debug/test_scenes/test_scene_components.h"

#include "battle/battle_object_data.h"
#include "battle/hud/debug/ui_battle_monitor_window.h"
#include "boot/download/start_up_loading.h"
#include "boot/title/title_scene.h"
#include "boot/yondel_scene_manager.h"
#include "characters/models/actions/action_id.h"
#include "core/platform/deployment.h"
#include "core/ui_utility.h"
#include "masterdata/database_asset.h"
#include "resources/bundles/asset_bundle_manager.h"
#include "resources/resources_manager.h"
#include "resources/resources_path.h"
#include "tools/debug/test_scenes/test_scene_buttons.h"
#include "ui/layout/active_3d_ui_root.h"

#include "engine/physics/mover.h"
#include "engine/platform/platform.h"
#include "engine/scene.h"

namespace yondel {

Routine DebugSceneStart::makeSceneCoroutine()
{
    // An application that exists already is kept; the scene's own one stays inactive then.
    if (!GameMainObject::GetInstance() && gameMainObject) gameMainObject->object.SetActive(true);
    co_await Until([] {
        const auto& scenes = YondelSceneManager::GetInstance();
        return GameMainObject::IsGlobalSetupFinished() && scenes && scenes->IsInitialized();
    });
    if (InitCallBack) InitCallBack();
    // Checked after the callback, so the callback can still set the flag and hold the scene change
    // back. NONE and START match neither case below and stay in this scene.
    co_await Until([this] { return !m_isWaitingMakeScene; });
    if (m_scene_type == TITLE) TitleScene::RequestSceneMove();
    if (m_scene_type == BATTLE) GameMainObject::GoToField();
}

void DebugPlayerControl::OnStart()
{
    m_Animation = &object.Need<AnimationPlayer>();
    for (const int motion : {B_IDLE, B_RUN}) AddMotion(motion);
    playAnimation(B_IDLE);
}

// Looks for the clip under motion type 10 first and under type 0 otherwise. It is added under the
// id as text, the same key that playAnimation uses; a motion without any clip is left out.
void DebugPlayerControl::AddMotion(int motionId)
{
    constexpr std::uint32_t modelType = 2, motionType = 10;
    ResourcesManager& resources = ResourcesManager::GetInstance();
    const auto id = static_cast<std::uint32_t>(motionId);
    auto clip = resources.LoadPlayerAnimationClip(ResourcesPath::AvatarMotionPath(modelType, motionType, id));
    if (!clip) clip = resources.LoadPlayerAnimationClip(ResourcesPath::AvatarMotionPath(modelType, 0, id));
    if (clip) m_Animation->Add(clip, std::to_string(motionId));
}

void DebugPlayerControl::playAnimation(int motionId) { m_Animation->CrossFade(std::to_string(motionId), 0.2f); }

void DebugPlayerControl::OnFixedUpdate()
{
    const bool moves = m_moveVector != Vec3(0);
    // Fades only when moving starts or stops. The flag begins as false, which fits the B_IDLE that
    // OnStart plays.
    if (m_Animation && moves != m_isMoving) playAnimation(moves ? B_RUN : B_IDLE);
    m_isMoving = moves;
    _MoveUpdate(object, m_moveVector, object.GetScene().time.smoothDelta, object.Get<BattleObjectData>());
    // Each fixed update uses the vector up, so the character stops unless OnMoved is called again.
    m_moveVector = Vec3(0);
}

bool DebugPlayerControl::_MoveUpdate(
    SceneObject& object, Vec3& moveVector, float dt, const BattleObjectData* battleData)
{
    // Compares the squared length, so vectors shorter than about 0.003 count as rest.
    if (glm::dot(moveVector, moveVector) <= 0.00001f) return false;
    Transform& place = object.transform;
    auto* mover = object.Get<Mover>();
    const auto move = [&](Vec3 step) {
        if (mover && mover->Enabled())
            mover->Move(step);
        else
            place.SetPosition(place.Position() + step);
    };
    const Vec3 step = moveVector * dt, start = place.Position(), target = start + step;
    move(step);
    // The move was almost purely along x, yet the character ended more than 0.01 away from the
    // planned z, so something pushed it sideways.
    const bool isDeflected = std::abs(moveVector.z) < 0.2f && std::abs(place.Position().z - target.z) > 0.01f;
    if (battleData && battleData->IsPlayer() && isDeflected && step.x != 0) {
        // Compares the way made along x with the planned one and takes off another 0.2. If 0.3 of
        // 0.4 was covered, the share is 0.75 - 0.2 = 0.55. The character then goes back to its
        // start and repeats the move with that share, which is never below 0.1. A step.x of 0 is
        // ruled out above because it is the divisor.
        const float share = std::clamp((place.Position().x - start.x) / step.x - 0.2f, 0.1f, 1.0f);
        place.SetPosition(start);
        moveVector *= share;
        move(moveVector * dt);
    }
    // Only the planned height counts, so a mover cannot leave the character higher or lower than
    // intended.
    place.SetPosition({place.Position().x, target.y, place.Position().z});
    return true;
}

void DebugEffectGenerator::OnStart()
{
    if (!EffectPopRoot) EffectPopRoot = &object.GetScene().Create("PopEffectRoot");
    TestSceneButtons* buttons = TestSceneButtons::Create(*this);
    if (!buttons) return;
    std::vector<TestSceneButtons::Item> items{{"Effect All Delete", [this] { DeleteAllEffect(); }}};
    for (const auto& prefab : EffectPrefab)
        if (prefab)
            items.push_back({prefab.AssetOrNone() ? prefab.AssetOrNone()->Name() : prefab.Pattern()->name,
                [this, prefab] { GenerateEffect(prefab); }});
    buttons->Show("Effects", items);
}

void DebugEffectGenerator::GenerateEffect(const Template<SceneObject>& prefab)
{
    if (!prefab) return;
    SceneObject& made = prefab.Make(EffectPopRoot ? &EffectPopRoot->transform : nullptr);
    made.transform.SetLocalPosition(GetRandomPopPosition());
    // Remembered so that DeleteAllEffect can find it.
    generateEffects.emplace_back(&made);
}

Vec3 DebugEffectGenerator::GetRandomPopPosition() const
{
    const auto anywhere = [](float size) {
        // The fraction is cut off, so a size of 2.7 reaches from -2 to 2 in whole steps.
        const int reach = static_cast<int>(size);
        return static_cast<float>(Platform::Current().random.Range(-reach, reach));
    };
    return {anywhere(PutArea.x), anywhere(PutArea.y), anywhere(PutArea.z)};
}

void DebugEffectGenerator::DeleteAllEffect() { UIUtility::DeleteObjects(generateEffects); }

void DebugInfoGenerator::OnUpdate()
{
    // Checked in each update, so the flag can be switched at run time. Making does nothing while a
    // label exists, and deleting does nothing without one.
    if (m_makeBattleCharacterInfo)
        MakeBattleCharacterInfo();
    else
        DeleteBattleCharacterInfo();
}

void DebugInfoGenerator::MakeBattleCharacterInfo()
{
    if (m_debugBattleCharacterInfo) return;
    const Template<SceneObject> label(ResourcesManager::GetInstance().MakeDebugBattleCharacterInfo());
    const auto& overTheWorld = Active3DUIRoot::GetInstance();
    // Without the UI root no label is made, and the next update tries again.
    SceneObject* made = overTheWorld ? UIUtility::Instantiate(&overTheWorld->object, label) : nullptr;
    m_debugBattleCharacterInfo = made ? made->Get<DebugBattleCharacterInfo>() : nullptr;
    if (m_debugBattleCharacterInfo) m_debugBattleCharacterInfo->target = object.Get<BattleObjectData>();
}
void DebugInfoGenerator::DeleteBattleCharacterInfo()
{
    if (m_debugBattleCharacterInfo) UIUtility::DeleteObject(&m_debugBattleCharacterInfo->object);
}

Routine DebugTableLoad::Load()
{
    co_await Until([] { return GameMainObject::GetInstance() && GameMainObject::IsGlobalSetupFinished(); });
    const std::string address = Deployment::Get("developers.content");
    // Loading is skipped if the bundles are initialized already or no address is configured.
    // isLoaded is set in these cases too: it tells that this routine is done, not that it has
    // loaded something.
    if (!AssetBundleManager::IsInitialized() && !address.empty()) co_await LoadDatabaseAssetWithInitialize(address);
    isLoaded = true;
}

bool IsTestSceneReady(const Scene& scene)
{
    // Without a DebugTableLoad, all_of is true and the database alone decides.
    return std::ranges::all_of(scene.All<DebugTableLoad>(), &DebugTableLoad::isLoaded) && DatabaseAsset::Initialized();
}

} // namespace yondel
