#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

#include <set>

namespace yondel {

/// An item that guild members can request from each other.
struct GuildItemSupportData {
    /// In the order of the table, for the current level of the player's yondel. Unknown items are left out.
    static std::vector<GuildItemSupportData> All();
    /// The level up to which the player's yondel has unlocked items.
    static std::uint32_t OwnUnlockLevel();

    IYondelItemData ItemData;
    Row<GuildItemRequestData> RequestData;
    bool IsUnlocked = false;

    /// Limited by the room in the player's inventory, except for runes and anima.
    std::uint32_t MaxItemRequest() const;
    /// Opens the window that requests `count` items, or says which level unlocks the item.
    void Request(std::uint32_t count) const;
};
using GuildItemList = std::vector<GuildItemSupportData>;

/// An item with the number that can be requested.
class UIGuildItemSupportCell : public YondelBehaviour {
public:
    void Setup(const GuildItemSupportData& data);

private:
    Field<Ref<UIItemDataIcon>> icon{"supportItemIcon"};
    Field<Ref<SceneObject>> disabledMask{"disabledMask"}, lockedSprite{"lockedSprite"};
};

/// The library codes of the heroes or the beasts of one species.
std::set<std::uint64_t> LibraryCodesOf(bool areBeasts, std::uint32_t species);

} // namespace yondel
