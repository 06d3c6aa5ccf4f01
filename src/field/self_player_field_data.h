#pragma once
#include "field/yondel_object_data.h"
#include "masterdata/database_asset.h"
#include "protocol/structs.h"

namespace yondel {

/// The player's own character in the field, and what his yondel is like.
class SelfPlayerFieldData : public YondelObjectData {
public:
    Ref<Transform> transform;
    bool IsInUseChangeStaff = false; // he looks like somebody else for a while
    bool IsEnable = false;           // seen, and moved by the player
    field_self_yondel_information_struct YondelInfo;
    std::uint64_t YondelCoverCode = 0; // that the yondel shows
    Row<YondelLevelTableData> YondelLevelData() const
    {
        return DatabaseAsset::GetInstance().GetYondelLevelData(YondelInfo.exp);
    }
};

} // namespace yondel
