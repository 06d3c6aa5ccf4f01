#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

/// The rooms of a dungeon that the player could join.
class UIInstanceDungeonRoomList : public YondelBehaviour {
public:
    void Setup(std::uint32_t dungeonCode);
    /// Lists that come meanwhile are somebody else's.
    bool IsSuspended = false;
};

/// Searches for rooms.
class UIInstanceDungeonRoomListWindow : public WindowBase {
public:
    void Setup(std::uint32_t dungeonCode);
};

/// Asks for the name and the password of a new room.
class UIInstanceDungeonRoomCreateWindow : public WindowBase {
public:
    void Setup(const InstanceDungeonData& dungeon,
        std::function<void(const std::string& roomName, const std::string& password)> onConfirm);
};

} // namespace yondel
