/*
 * Runs a battle or a walk through a map without servers, using dummy records in place of what they
 * would send. Both scenes start a routine that waits until the test scene is ready, sets up the
 * managers, makes the characters and only then shows its buttons. The battle scene relies on the
 * field scene to reach its battle state, while the block scene owns its map managers and drives
 * the field manager from its own update.
 */
#include "tools/debug/test_scenes/offline_scenes.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/hud/debug/ui_battle_debug.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/map_attribute_data_reader.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/start_positions.h"
#include "net/vectors.h"
#include "player/user_info_model.h"
#include "resources/resources_manager.h"
#include "tools/debug/test_scenes/test_scene_buttons.h"
#include "tools/debug/test_scenes/test_scene_components.h"
#include "tools/maps/map_loading.h"
#include "ui/window/window_manager.h"

#include "engine/log.h"
#include "engine/numbers.h"

namespace yondel {
namespace {

constexpr int facing = 180;

BattleObjectData* Place(BattleObjectData* made, const vector3_direction_struct& position)
{
    // Passes null on, so the callers can return the result of a creation that failed.
    if (made) StartPositions::SetUpStartPosition(*made, position);
    return made;
}

} // namespace

BattleObjectData* _ActionTestScene::CreatePlayer()
{
    const auto& battle = BattleManager::GetInstance();
    if (createPlayerCode == 0 || !battle) return nullptr;
    const auto position = c3sVectorDirection(createPlayerPosition, facing);
    BattleObjectData* player =
        battle->CreateBattleCharacter(FieldScene::MakeDummyBattlePlayer(NextObjectId++, createPlayerCode, 1, position),
            OBJECT_CONTROL_TYPE::MANUAL, true, false);
    if (player) player->SetPlayerLayer();
    return Place(player, position);
}

BattleObjectData* _ActionTestScene::CreateMob()
{
    const auto& battle = BattleManager::GetInstance();
    if (createMobCode == 0 || !battle) return nullptr;
    const auto position = c3sVectorDirection(createMobPosition, facing);
    BattleObjectData* mob =
        battle->CreateBattleMob(FieldScene::MakeDummyBattleMonster(NextObjectId++, createMobCode, position), true);
    if (mob) mob->SetMobLayer();
    return Place(mob, position);
}

Routine _ActionTestScene::Begin()
{
    co_await Until([this] { return IsTestSceneReady(object.GetScene()); });
    const auto& application = GameMainObject::GetInstance();
    // The area, the blocks and the offline mode are written before the field scene object is
    // activated, so that they are in place when it starts.
    UserInfoModel::Get().MasterAreaId = UserInfoModel::Get().MasterAreaCode = static_cast<std::uint32_t>(initArea);
    UserInfoModel::Get().MasterAreaBlock = static_cast<std::uint32_t>(initBlock);
    application->OfflineBattleBlock = static_cast<std::uint32_t>(initBattleBlock);
    application->OfflineInit = GameMainObject::OfflineInitMode::Battle;
    UIUtility::SetActive(fieldSceneObject, true);
    // The field scene may not exist yet when this is first asked, hence the test for null.
    // Characters are made only once the battle state is reached.
    co_await Until([] {
        const auto& scene = FieldScene::GetInstance();
        return scene && scene->InternalState() == FieldScene::InternalStateType::BattleScene;
    });

    const Ref<BattleObjectData> player = CreatePlayer(), mob = CreateMob();
    if (player) BattleManager::GetInstance()->FocusCharacter(*player, true, false);
    // If the chosen character wasn't made, the window gets null as its target.
    WindowManager::CreateAndOpen<UIBattleDebug>(
        [target = focus == StartFocus::Mob ? mob : player](UIBattleDebug& window) { window.SetTarget(target.Get()); });
    buttons = TestSceneButtons::Create(*this);
    ShowButtons();
}

void _ActionTestScene::ShowButtons()
{
    if (!buttons) return;
    // The first button names what a press will do: "off" while the others are shown, "on" while
    // they are hidden. A press flips the flag and builds the list anew.
    std::vector<TestSceneButtons::Item> items{{isDisp ? "off" : "on", [this] {
                                                   isDisp = !isDisp;
                                                   ShowButtons();
                                               }}};
    if (isDisp) {
        items.push_back({"CreatePlayer", [this] { CreatePlayer(); }});
        items.push_back({"CreateMob", [this] { CreateMob(); }});
    }
    buttons->Show("", items);
}

// Defined here because the header only declares MapManagers, and the unique_ptr needs the complete
// type to destroy it.
_BlockTestSet::_BlockTestSet() = default;
_BlockTestSet::~_BlockTestSet() = default;

Routine _BlockTestSet::Begin()
{
    transform.SetPosition(Vec3(0));
    co_await Until([this] { return IsTestSceneReady(object.GetScene()); });
    const std::string name =
        attrTextObject ? std::filesystem::path(attrTextObject->path).stem().string() : std::string();
    // A file with the stem 123_attr gives map 123. Without "_attr" the whole stem is parsed;
    // without a text the name is empty, and the routine ends with the error.
    const auto map = Parse<std::uint32_t>(std::string_view(name).substr(0, name.find("_attr")));
    if (!map) co_return Log(LogKind::Error, name + " is the name of no map");
    managers = std::make_unique<MapManagers>();
    co_await managers->Load(*map);
    InitializeArea(*map);
    // Set last, because OnUpdate already runs while the map loads and must not drive the field
    // manager before the area is ready.
    IsInitialized = true;
    if (showGUI) buttons = TestSceneButtons::Create(*this);
    // A step of 0 applies the current speed and draws the buttons; the speed is applied even when
    // showGUI is off.
    ChangeSpeed(0);
}

void _BlockTestSet::InitializeArea(std::uint32_t mapCode)
{
    const auto& field = FieldManager::GetInstance();
    field->OnInitializeArea();
    const auto code = Parse<std::uint64_t>(characterCode).value_or(0);
    // The player comes before the start position and the camera, which both use it. A character
    // code that can't be parsed becomes 0.
    Self = &field->CreateSelfPlayer(FieldScene::MakeDummyPlayer(1, code, 2, "player"), {}, false);
    Self->IsEnable = false;
    Self->SetPlayerLayer();
    SetUpStartPosition();
    AttachCamera();
    BlockManager::GetInstance()->SetMapCodeFromDebug(mapCode);
    field->OnFinishInitializeArea();
}

void _BlockTestSet::AttachCamera()
{
    CameraComponent* camera = CameraUtil::FindCameraComponent();
    if (!camera) return;
    MapAttributeDataReader reader;
    reader.Read(ControlText::LoadBlockCameraData(attrTextObject.get()));
    camera->AttachCameraControl(CameraAttributeHolder(reader));
    // The target is set before the camera's position is initialized, so that the control can start
    // from the player.
    camera->SetTargetObject(&Self->object);
    if (camera->Control) camera->Control->InitializeCameraPosition();
}

void _BlockTestSet::ChangeSpeed(float step)
{
    // At 0.5 a further "-" changes nothing, and neither does "+" at 5.
    speedRate = std::clamp(speedRate + step, 0.5f, 5.0f);
    FieldManager::GetInstance()->ManagerInfo.DebugFieldSpeedScale = speedRate;
    if (buttons)
        buttons->Show(Format("MoveSpeedRate : {0}", speedRate),
            {{"+", [this] { ChangeSpeed(0.5f); }}, {"-", [this] { ChangeSpeed(-0.5f); }},
                {"Start", [this] { resetPosition = true; }}});
}

void _BlockTestSet::SetUpStartPosition()
{
    // Cleared before the test, so a request without a player or a start point is dropped and not
    // repeated in each frame.
    resetPosition = false;
    if (!Self || !startPointObject) return;
    const Transform& start = startPointObject->transform;
    // The angle loses its fraction: 89.7 becomes 89.
    StartPositions::SetUpStartPosition(
        *Self, c3sVectorDirection(start.Position(), static_cast<int>(start.WorldAngles().y)));
}

void _BlockTestSet::OnUpdate()
{
    // "Start" only sets the flag. The move happens here, before the field manager's update, which
    // then sees the new position in the same frame.
    if (resetPosition) SetUpStartPosition();
    if (IsInitialized) FieldManager::GetInstance()->OnUpdate();
}

void _BlockTestSet::OnDestroy() { managers.reset(); }

} // namespace yondel
