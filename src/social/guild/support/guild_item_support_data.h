#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"

#include <set>

namespace yondel {

/// An item that members can ask each other for.
struct GuildItemSupportData {
    /// In the order of the table, for the player's yondel as it is now; without what is no known item.
    static std::vector<GuildItemSupportData> All();
    /// What his yondel's level has unlocked.
    static std::uint32_t OwnUnlockLevel();

    IYondelItemData ItemData;
    Row<GuildItemRequestData> RequestData;
    bool IsUnlocked = false;

    /// As far as he has room for them.
    std::uint32_t MaxItemRequest() const;
    /// Opens the window that asks for so many, or tells from which level on he can.
    void Request(std::uint32_t count) const;
};
using GuildItemList = std::vector<GuildItemSupportData>;

/// The item with the count that can be asked for.
class UIGuildItemSupportCell : public YondelBehaviour {
public:
    void Setup(const GuildItemSupportData& data);

private:
    Field<Ref<UIItemDataIcon>> icon{"supportItemIcon"};
    Field<Ref<SceneObject>> disabledMask{"disabledMask"}, lockedSprite{"lockedSprite"};
};

/// The library's codes of the heroes, or the beasts, of one species.
std::set<std::uint64_t> LibraryCodesOf(bool areBeasts, std::uint32_t species);

} // namespace yondel
