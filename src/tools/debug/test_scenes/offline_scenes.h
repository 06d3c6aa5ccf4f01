#pragma once
#include "boot/game_main_object.h"
#include "protocol/structs.h"

namespace yondel {

class BattleObjectData;
class FieldObjectData;
class MapManagers;
class TestSceneButtons;

/// A battle without servers, for testing actions by hand.
class _ActionTestScene final : public Component {
public:
    enum class StartFocus { Player, Mob };
    // These functions make the characters whose codes are set in the scene; code 0 makes none.
    BattleObjectData* CreatePlayer();
    BattleObjectData* CreateMob();

private:
    void OnStart() override { StartRoutine(Begin()); }
    Routine Begin();
    void ShowButtons();

    Field<Ref<SceneObject>> fieldSceneObject{"fieldSceneObject"}; // inactive until the battle is set up
    Field<int> initArea{"initArea"}, initBlock{"initBlock", 1}, initBattleBlock{"initBattleBlock", 101};
    Field<StartFocus> focus{"focus", StartFocus::Player};
    Field<std::uint64_t> createPlayerCode{"createPlayerCode", 200300};
    Field<std::uint32_t> createMobCode{"createMobCode", 210020000};
    Field<Vec3> createPlayerPosition{"createPlayerPosition", Vec3(0, 10, -5)},
        createMobPosition{"createMobPosition", Vec3(2, 10, -5)};
    std::uint32_t NextObjectId = 1000;
    bool isDisp = true; // whether all buttons are shown
    Ref<TestSceneButtons> buttons;
};

/// Lets the developer walk through one block of a map without servers.
class _BlockTestSet final : public Component {
public:
    _BlockTestSet();
    ~_BlockTestSet() override;
    Ref<FieldObjectData> Self;
    bool IsInitialized = false;
    bool resetPosition = false; // moves the player back to the start
    void SetUpStartPosition();

private:
    void OnStart() override { StartRoutine(Begin()); }
    void OnUpdate() override;
    void OnDestroy() override;
    Routine Begin();
    void InitializeArea(std::uint32_t mapCode);
    void AttachCamera();
    void ChangeSpeed(float step);

    Field<Ref<SceneObject>> startPointObject{"startPointObject"};
    Field<std::shared_ptr<TextAsset>> attrTextObject{"attrTextObject"}; // named after the map: MAP_attr
    Field<std::string> characterCode{"characterCode", "60102000203"};
    Field<bool> showGUI{"showGUI", true};
    std::unique_ptr<MapManagers> managers;
    Ref<TestSceneButtons> buttons;
    float speedRate = 1;
};

} // namespace yondel
