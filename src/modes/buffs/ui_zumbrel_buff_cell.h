#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// What the player gets for holding so many stones.
class UIZumbrelBuffCell : public YondelBehaviour {
public:
    void Setup(const ZumbrelBuffData& data);
    /// With the picture of its item.
    void Setup(std::uint32_t buffCode);

private:
    Field<Ref<UILabel>> stoneCountLabel{"stoneCountLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UIIcon>> buffIcon{"buffIcon"};
};

} // namespace yondel
