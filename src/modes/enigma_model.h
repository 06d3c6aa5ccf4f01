#pragma once
#include "core/common.h"

namespace yondel {

class EnigmaModel : public Model {
public:
    static EnigmaModel& Get() { return GetModel<EnigmaModel>(); }
    bool IsNowEnigmaMode() const;
};

} // namespace yondel
