#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// A boost for holding a number of stones.
class UIZumbrelBuffCell : public YondelBehaviour {
public:
    void Setup(const ZumbrelBuffData& data);
    /// Shows the picture of the boost's item.
    void Setup(std::uint32_t buffCode);

private:
    Field<Ref<UILabel>> stoneCountLabel{"stoneCountLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UIIcon>> buffIcon{"buffIcon"};
};

} // namespace yondel
