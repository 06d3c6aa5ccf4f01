#pragma once
#include <cstdint>

namespace masterdata {
enum class BattleType : std::int32_t;
}

namespace yondel {

class BattleManager {
public:
    /// Of the present battle; Normal when there is none.
    static masterdata::BattleType NowBattleType();
};

} // namespace yondel
