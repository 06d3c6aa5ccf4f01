/*
 * Sets up a player, the managers and a block's data so that the block can be walked through alone.
 * LoadData waits for the global setup, creates the managers, makes the player, and then loads the
 * field and its attributes in that order. OnUpdate polls the keys meanwhile, but moves nothing
 * until there are a player and a main camera. File names come from the block's number and are
 * searched for below the authored content.
 */
#include "tools/maps/block_events/block_data_checker.h"

#include "battle/battle_manager.h"
#include "characters/models/player/player_model.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/map/map_attribute_data_reader.h"
#include "field/map/weather/weather_manager.h"
#include "input_sound/input/input_control.h"
#include "tools/debug/test_scenes/test_scene_components.h"
#include "tools/maps/folders.h"
#include "tools/maps/map_loading.h"

#include "engine/input/raw_input.h"
#include "engine/log.h"
#include "engine/physics/mover.h"

namespace yondel {

// Owns the managers that the block needs. Each is registered as the instance before use, and the
// destructor finalizes them in reverse order while all the members still exist. The map managers
// are declared first and so are destroyed last.
struct BlockDataChecker::Managers {
    Managers()
    {
        BattleManager::SetInstance(battle);
        battle.InitializeManager();
        WeatherManager::SetInstance(weather);
    }
    ~Managers()
    {
        weather.FinalizeManager();
        battle.FinalizeManager();
    }
    MapManagers map;
    BattleManager battle;
    WeatherManager weather;
};

// Both are defined here because Managers is incomplete in the header and the unique_ptr must be
// able to delete it.
BlockDataChecker::BlockDataChecker() = default;
BlockDataChecker::~BlockDataChecker() = default;

void BlockDataChecker::OnDestroy() { managers.reset(); }

SceneObject& BlockDataChecker::MakePlayer()
{
    PlayerModelData look;
    look.gender = GENDER::FEMALE;
    look.species = 1;
    look.body = 1'000'100; // the default clothes
    SceneObject* model = PlayerModel::LoadAvatarModelForAttach(look);
    // If the model can't be loaded, an empty object takes its place, so the block can still be
    // walked.
    SceneObject& made = model ? *model : object.GetScene().Create({});
    made.name = "player";
    made.tag = TagName::Player;
    SetLayerRecursively(made, LayerUtility::MyCharacter.Layer);
    made.Add<DebugPlayerControl>();
    auto& body = made.Add<Mover>();
    body.radius = 0.5f;
    body.height = 2;
    body.center = Vec3(0, 1, 0);
    return made;
}

void BlockDataChecker::OnUpdate()
{
    const auto& keys = object.GetScene().Service<RawInput>();
    // Gives one axis of the velocity. At speed 2, 'a' gives -2 and 'd' gives 2; if both are held,
    // the first key wins.
    const auto steered = [&](char less, char more) {
        return keys.Held(Key{less}) ? -moveSpeed : keys.Held(Key{more}) ? float{moveSpeed} : 0;
    };
    const Vec2 velocity{steered('a', 'd'), steered('s', 'w')};
    InputControl::makeInstance().InputUpdate();
    const Camera* camera = Camera::Main();
    if (!player || !camera) return;
    // The player walks in directions relative to the camera. OnMoved reverses the direction that it gets.
    const Vec3 right = camera->transform.Right(), way = right * velocity.x + glm::cross(right, upAxis) * velocity.y;
    // The cross product with the up axis is level however far the camera is tilted, so looking
    // down doesn't slow the walk. Two keys held together give a longer vector than one, as the sum
    // isn't normalized.
    player->Get<DebugPlayerControl>()->OnMoved({-way.x, -way.z});
    // Without movement there is no direction to look along, so the player keeps facing the same
    // way.
    if (way != Vec3(0)) player->transform.SetRotation(LookAlong(way));
}

std::string BlockDataChecker::SearchFile(const std::filesystem::path& current, const std::string& directryName,
    const std::string& targetFileName, bool fSubdir)
{
    const std::filesystem::path file = current / targetFileName;
    // The overload with an error code returns false for a path it can't read instead of throwing.
    // For the name "12.txt" in the folder "a" below the start, the result is "world/field/a/12".
    if (std::error_code unreadable; is_regular_file(file, unreadable)) return directryName + "/" + file.stem().string();
    if (fSubdir)
        for (const std::string& name : FoldersIn(current))
            if (auto found = SearchFile(current / name, directryName + "/" + name, targetFileName, true);
                !found.empty())
                return found;
    return {};
}

std::string BlockDataChecker::FindFile(const std::string& ending) const
{
    // Block 12 with the ending "_attr.txt" gives "12_attr.txt", without leading zeros.
    const std::string root = "world/field", name = std::to_string(m_BlockID) + ending;
    const std::string found = SearchFile(AuthoredContent() / root, root, name, true);
    if (found.empty()) Log(LogKind::Warning, "there is no file " + name);
    return found;
}

Routine BlockDataChecker::LoadData()
{
    co_await NextFrame();
    co_await Until(&GameMainObject::IsGlobalSetupFinished);
    managers = std::make_unique<Managers>();
    UseAuthoredContent();
    // The placed block's name has seven digits, such as "0000012" for block 12. It is hidden when
    // the files are to be checked, so that the two don't overlap.
    if (SceneObject* placed = object.GetScene().Find(Format("{0:d7}", int{m_BlockID})); placed && m_FiledataCheckMode)
        SetActiveIncludingDescenedents(*placed, false);
    // The player must exist before MakeAttribute, which makes it the camera's target.
    player = &MakePlayer();
    co_await LoadFieldData();
    co_await MakeAttribute();
}

Routine BlockDataChecker::LoadFieldData()
{
    if (!m_FiledataCheckMode) co_return;
    const std::string path = FindFile(".txt");
    const auto& blocks = BlockManager::GetInstance();
    if (!path.empty() && blocks) co_await blocks->BlockArtDataReload("FieldRootObject", {path}, {});
}

Routine BlockDataChecker::MakeAttribute()
{
    const Ref<CameraComponent> camera = CameraUtil::FindCameraComponent();
    const std::string path = camera ? FindFile("_attr.txt") : "";
    if (path.empty()) co_return;
    MapAttributeDataReader reader;
    co_await reader.Load(path);
    // Loading suspends this routine and the camera may be gone afterwards, so it is tested a
    // second time.
    if (!reader.IsValid() || !camera) co_return;
    camera->AttachCameraControl(CameraAttributeHolder(reader));
    camera->SetTargetObject(player.Get());
    co_await ReadAttributeLight(reader);
}

} // namespace yondel
