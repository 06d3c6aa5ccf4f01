#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include <string>

namespace yondel {

/// A title with its emblem; code 0 has none.
class UIHonorCell : public YondelBehaviour {
public:
    void Setup(std::uint64_t trophyCode, const IconData& icon, const std::string& name);
};

/// The player's titles.
class UIHonorInformationWindow {
public:
    static void Show();
};

} // namespace yondel
