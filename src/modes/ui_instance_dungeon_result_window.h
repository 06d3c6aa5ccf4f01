#pragma once
#include "ui/window/window_base.h"

#include <map>

namespace yondel {

/// Things that the player has got, under a title.
class UIInstanceDungeonResultWindow : public WindowBase {
public:
    void Setup(const std::map<std::uint64_t, std::uint32_t>& countsByItemCode, const std::string& title);
};

} // namespace yondel
