#pragma once
#include "protocol/forward.h"
#include "ui/window/window_base.h"

#include "engine/log.h"

namespace yondel {

class UIColosseumSeasonReward final : public WindowBase {
public:
    void PlaySeasonReward(const new_colosseum_season_struct&) { NOT_BUILT_YET(); }
};

} // namespace yondel
