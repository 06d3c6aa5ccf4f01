#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// A passive skill that holds in an enigma.
class UIEnigmaBuffCell : public YondelBehaviour {
public:
    void Setup(std::uint32_t passiveCode);
};

} // namespace yondel
