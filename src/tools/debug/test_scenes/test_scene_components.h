#pragma once
#include "boot/game_main_object.h"
#include "engine/animation/animation_player.h"

namespace yondel {

class BattleObjectData;
class DebugBattleCharacterInfo;

/// The application of a test scene, which can switch off the timeouts for servers' replies.
class DebugGameMainObject final : public GameMainObject {
public:
    bool IsEnabledForTimeout() const override { return !IsOfflineMode() && isEnabledForTimeout; }

private:
    Field<bool> isEnabledForTimeout{"isEnabledForTimeout", true};
};

/// Starts the game from a test scene: activates its application unless there is one already, and can then change to
/// another scene.
class DebugSceneStart final : public Component {
public:
    enum DEBUG_SCENE_TYPE { NONE, START, TITLE, BATTLE };
    /// Called once the application is ready.
    static inline std::function<void()> InitCallBack;
    Field<bool> m_isWaitingMakeScene{"m_isWaitingMakeScene"};

private:
    void OnStart() override { StartRoutine(makeSceneCoroutine()); }
    Routine makeSceneCoroutine();
    Field<Ref<GameMainObject>> gameMainObject{"gameMainObject"}; // inactive until this component starts it
    Field<DEBUG_SCENE_TYPE> m_scene_type{"m_scene_type", NONE};
};

/// Moves a test character by a stick.
class DebugPlayerControl final : public Component {
public:
    Field<float> m_moveSpeed{"m_moveSpeed", 4};
    void OnMoved(Vec2 stick) { m_moveVector = {stick.x * -m_moveSpeed, 0, stick.y * -m_moveSpeed}; }
    /// Returns false without moving if `moveVector` is about 0. A player's fighter that slides along an obstacle is
    /// slowed down, and `moveVector` is reduced accordingly.
    static bool _MoveUpdate(SceneObject& object, Vec3& moveVector, float dt, const BattleObjectData* battleData);

private:
    void OnStart() override;
    void OnFixedUpdate() override;
    void AddMotion(int motionId);
    void playAnimation(int motionId);
    Vec3 m_moveVector{0};
    Ref<AnimationPlayer> m_Animation;
    bool m_isMoving = false;
};

/// Shows a button for each effect, and plays effects around its root.
class DebugEffectGenerator final : public Component {
public:
    Field<Ref<SceneObject>> EffectPopRoot{"EffectPopRoot"};
    Field<Vec3> PutArea{"PutArea", Vec3(50, 0, 50)};
    Field<std::vector<Template<SceneObject>>> EffectPrefab{"EffectPrefab"};
    std::vector<Ref<SceneObject>> generateEffects;
    void GenerateEffect(const Template<SceneObject>& prefab);
    Vec3 GetRandomPopPosition() const;
    void DeleteAllEffect();

private:
    void OnStart() override;
};

/// Shows the id and name over a fighter.
class DebugInfoGenerator final : public Component {
public:
    Field<bool> m_makeBattleCharacterInfo{"m_makeBattleCharacterInfo"};

private:
    void OnUpdate() override;
    void OnDestroy() override { DeleteBattleCharacterInfo(); }
    void MakeBattleCharacterInfo();
    void DeleteBattleCharacterInfo();
    Ref<DebugBattleCharacterInfo> m_debugBattleCharacterInfo;
};

/// Loads the developers' content and master data for a test scene, unless content is in use already.
class DebugTableLoad final : public Component {
public:
    bool isLoaded = false;

private:
    void OnStart() override { StartRoutine(Load()); }
    Routine Load();
};
/// Whether the master data are loaded and the scene's DebugTableLoad, if it has one, is done.
bool IsTestSceneReady(const Scene& scene);

} // namespace yondel
