#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Lists what the facilities add up to.
class UIInstalledExpantionBalloon : public YondelBehaviour {
public:
    enum class LineType { Empty, Title, TotalLabel, ItemLabel };
    struct ContentsLine {
        LineType type{};
        std::string leftStr{}, rightStr{};
    };
    void SetUp(const std::string& title, const std::vector<ContentsLine>& lines, std::uint32_t toggleGroupId);
};

} // namespace yondel
