#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

/// Something that a search can bring.
class UIAutoSearchDetailCell : public YondelBehaviour {
public:
    void Setup(const AutoSearchLotteryData& data);
};

} // namespace yondel
