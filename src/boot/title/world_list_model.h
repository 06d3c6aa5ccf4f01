#pragma once
#include "boot/world_connection.h"

#include <functional>
#include <vector>

namespace protocol {
struct worldlist_order_struct;
}

namespace yondel {

/// The worlds of the selected access point, in an order that stays the same on this device: the last one played first,
/// then those with an avatar, then the others in the order in which they were first listed, and new ones last.
class WorldListModel : public Model {
public:
    using World = WorldConnection::WorldConnectionInfo;
    static WorldListModel& Get() { return GetModel<WorldListModel>(); }
    bool IsResetOnDelete() const override { return false; }

    /// After a failure the previous list is kept.
    void RequestGetWorldList(std::function<void()> OnComplete, std::function<void(const std::string&)> OnError);
    const std::vector<World>& WorldList() const { return worldList; }
    std::vector<const World*> VisibleWorlds() const;
    /// Null if there is no such world, or if a store is reviewing the game and the world isn't the one for reviewers.
    /// The pointer is valid until the list is fetched again.
    const World* GetWorldInfo(std::uint32_t worldId) const;
    bool IsAllWorldMaintenance() const;
    /// The chosen world, or a random one that is open.
    std::optional<World> GetRandomActiveWorldInfo() const;
    static std::string GetWorldName(std::uint32_t worldId);

    static std::string GetIsFirstFetchWorldListKey()
    {
        return "IsFirstFetchWorldList" + WorldConnection::ConnectionName();
    }
    static std::string GetWorldListOrderKey(std::uint32_t worldId)
    {
        return "WorldListOrder" + WorldConnection::ConnectionName() + std::to_string(worldId);
    }
    void OrderFixSort();
    void ClearFixSortInfo();
    // The login server stores the order for when the account moves to another device.
    std::vector<worldlist_order_struct> ExportWorldListOrder();
    void ImportWorldListOrder(const std::vector<worldlist_order_struct>& order);

private:
    std::vector<World> worldList;
};

} // namespace yondel
