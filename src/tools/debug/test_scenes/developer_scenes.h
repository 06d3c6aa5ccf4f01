#pragma once
#include "boot/game_main_object.h"
#include "characters/menu_models/ui_model_loader.h"
#include "field/effects/effect_controller.h"
#include "ui/forward.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// Shows which widget the player's finger is on and, while it drags, a line to what it hits in the world.
class _ScreenInputTestScene final : public Component {
private:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnScreenPressed(SceneObject* ui, bool pressed, Vec2 positionOnScreen);
    void OnScreenDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2 delta, Vec2 positionOnScreen);
    void Show(const SceneObject* start, const SceneObject* hover);
    Field<Ref<UILabel>> startLabel{"startLabel"}, hoverLabel{"hoverLabel"};
    Ref<SceneObject> ray; // a line to the point under the finger
    float rayLeft = 0;    // seconds until the ray disappears
};

/// Plays effects and dramas by their ids.
class _UITestScene final : public Component {
public:
    Field<int> dramaCode{"dramaCode"}, dramaIndex{"dramaIndex"};
    Field<GameMainObject::AccessPointType> point{"point", GameMainObject::AccessPointType::Develop};
    Field<int> effectId{"effectId", 69999013}, effectTrigger{"effectTrigger", 1};
    Field<bool> effectLoop{"effectLoop"};
    Field<Ref<SceneObject>> effectPrefab{"effectPrefab"}; // its name is the effect's id: EP_000123_01 is 12301
    Ref<EffectController> effect;

    void Debug_Btn_1();
    void Debug_Btn_2();
    void Debug_Btn_3();
    void Debug_Btn_4();
    void Debug_Btn_5();

private:
    std::optional<int> EffectId() const;
    Handlers<&_UITestScene::Debug_Btn_1, &_UITestScene::Debug_Btn_2, &_UITestScene::Debug_Btn_3,
        &_UITestScene::Debug_Btn_4, &_UITestScene::Debug_Btn_5>
        handlers;
};

/// Buttons and switches with which developers test features. It survives changes of scene.
class _DeveloperSandboxScene final : public Component {
public:
    struct PlayDramaInfo : Record {
        Field<int> id{"id"}, index{"index"};
    };
    struct ModelCreateInfo : Record {
        Field<int> Index{"Index"};
        Field<Vec3> Position{"Position"};
        Field<std::string> CharacterCode{"CharacterCode", "60102000203"};
        Field<std::string> AddActionPath{"AddActionPath"}; // a further action file, or empty
        Ref<SceneObject> Model;
    };
    Field<GameMainObject::AccessPointType> selectAccessPoint{
        "selectAccessPoint", GameMainObject::AccessPointType::Develop};
    Field<bool> openAssetDownload{"openAssetDownload"};
    Field<std::vector<PlayDramaInfo>> dramaList{"dramaList"};
    Field<bool> playDrama{"playDrama"};
    Field<int> waitFlame{"waitFlame", 2}; // frames between two dramas
    Field<Ref<UIModelLoader>> loader{"loader"};
    Field<std::vector<ModelCreateInfo>> ModeInfoList{"ModeInfoList"};
    Field<int> daramaCode{"daramaCode", 99999999}, daramaIndex{"daramaIndex"};

    void Debug_Btn_1() { playDrama = true; }
    void Debug_Btn_2();
    void Debug_Btn_3();
    void Debug_Btn_4();
    void Debug_Btn_7();
    void Debug_Btn_8();

private:
    void OnStart() override;
    void OnUpdate() override;
    Routine PlayDramaList();
    static Routine AssetDownload();
    void OnLoadEnd(std::uint32_t index, SceneObject& model);
    Ref<SceneObject> CharacterModelRoot;
    Running playing;
    bool addinv = false;
    using Self = _DeveloperSandboxScene;
    Handlers<&Self::Debug_Btn_1, &Self::Debug_Btn_2, &Self::Debug_Btn_3, &Self::Debug_Btn_4, &Self::Debug_Btn_7,
        &Self::Debug_Btn_8>
        handlers;
};

} // namespace yondel
