#pragma once
#include "boot/game_main_object.h"
#include "field/map/block_manager.h"
#include "field/objects/field_manager.h"

namespace yondel {

/// The folder in which the tools read and write unfinished content: the deployment setting "authoredContent", or else
/// "content".
std::filesystem::path AuthoredContent();
/// Makes the game load its content from that folder, with its master data unless some are loaded already.
void UseAuthoredContent();

/// Shows or hides the invisible parts of a map that block rays.
void ShowRays(const SceneObject& map, bool isShown);

/// The managers that a map needs outside of the game's field. While they exist, the game doesn't use its servers.
class MapManagers {
public:
    MapManagers();
    ~MapManagers();
    MapManagers(const MapManagers&) = delete;

    /// Replaces the present map. False, with an error in the log, if nothing of the map can be loaded.
    RoutineOf<bool> Load(std::uint32_t mapCode);

private:
    Ref<GameMainObject> application = GameMainObject::GetInstance();
    std::optional<GameMainObject::OfflineInitMode> modeBefore;
    FieldManager field;
    BlockManager blocks;
};

} // namespace yondel
