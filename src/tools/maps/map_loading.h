#pragma once
#include "boot/game_main_object.h"
#include "field/map/block_manager.h"
#include "field/objects/field_manager.h"

namespace yondel {

/// The folder that the deployment settings name as "authoredContent", else "content": where the tools find what is
/// being made, and write it.
std::filesystem::path AuthoredContent();
/// Loads from there, and takes its master data unless the game has some.
void UseAuthoredContent();

/// Shows or hides the parts of a map that only stop rays.
void ShowRays(const SceneObject& map, bool isShown);

/// The managers that a map needs, for scenes that are not the game's field. While they are there, the game does without
/// its servers.
class MapManagers {
public:
    MapManagers();
    ~MapManagers();
    MapManagers(const MapManagers&) = delete;

    /// In place of the map that is there. False, with a log line, when there is nothing of it to load.
    RoutineOf<bool> Load(std::uint32_t mapCode);

private:
    Ref<GameMainObject> application = GameMainObject::GetInstance();
    std::optional<GameMainObject::OfflineInitMode> modeBefore;
    FieldManager field;
    BlockManager blocks;
};

} // namespace yondel
