#pragma once
#include "core/common.h"

#include <map>

namespace yondel {

/// Rare things that the player has won in the field, until he has looked at them.
class GetRareItemInformationModel : public Model {
public:
    static GetRareItemInformationModel& Get() { return GetModel<GetRareItemInformationModel>(); }
    /// Things that aren't rare enough are left out, unless the master data says otherwise.
    void AddItem(std::uint64_t code, std::uint32_t count);
    bool IsGotRareItem() const { return !getItemList.empty(); }
    void CallGetRareItemWindow();

private:
    std::map<std::uint64_t, std::uint32_t> getItemList; // counts by item code
};

} // namespace yondel
