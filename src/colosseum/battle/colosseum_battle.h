#pragma once
#include "colosseum/colosseum_id_and_flag.h"

namespace yondel {

class ColosseumBattle {
public:
    explicit ColosseumBattle(ColosseumIDAndFlag&) {}
};

} // namespace yondel
