#pragma once
#include "field/map/block_manager.h"
#include "field/objects/field_manager.h"

namespace yondel {

/// The managers that a map needs, for scenes that are not the game's field.
class MapManagers {
public:
    MapManagers();
    ~MapManagers();
    MapManagers(const MapManagers&) = delete;

    /// In place of the map that is there. False, with a log line, when there is nothing of it to load.
    RoutineOf<bool> Load(std::uint32_t mapCode);

private:
    FieldManager field;
    BlockManager blocks;
};

} // namespace yondel
