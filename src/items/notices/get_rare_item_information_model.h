#pragma once
#include "core/common.h"

#include <map>

namespace yondel {

/// The rare items that the player has won in the field and not looked at yet.
class GetRareItemInformationModel : public Model {
public:
    static GetRareItemInformationModel& Get() { return GetModel<GetRareItemInformationModel>(); }
    /// Ignores items below a minimum rarity. The master data can make exceptions in both directions.
    void AddItem(std::uint64_t code, std::uint32_t count);
    bool IsGotRareItem() const { return !getItemList.empty(); }
    void CallGetRareItemWindow();

private:
    std::map<std::uint64_t, std::uint32_t> getItemList; // counts by item code
};

} // namespace yondel
