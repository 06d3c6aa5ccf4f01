#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

/// One thing to talk about.
class UIYondelFacilitySelectTalkCell : public YondelBehaviour {
public:
    void Setup(const YondelFacilityTalkData& talk, std::function<void(const YondelFacilityTalkData&, bool)> onClick);
};

} // namespace yondel
