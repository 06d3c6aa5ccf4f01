#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// Shows a cost beside the amount that the player has. The cost is red if the player has too little.
class UICostView : public YondelBehaviour {
public:
    UICostView();
    void SetCostIcon(const IconData& iconData);
    void SetPossessionIcon(const IconData& iconData);
    void SetCostNum(std::int64_t number);
    void SetPossessionNum(std::int64_t number);
    std::int64_t CostNum = 0, PossessionNum = 0;

private:
    void UpdateLabelColor();

    Field<Ref<UILabel>> possessionLabel{"possessionLabel"}, costLabel{"costLabel"};
    Field<Ref<UIIcon>> possessionIcon{"possessionIcon"}, costIcon{"costIcon"};
    Field<Color> lackLabelColor{"lackLabelColor", {1, 0, 0, 1}},
        defaultLabelColor{"defaultLabelColor", {0.5333f, 0.345f, 0.1647f, 1}};
};

/// What a character costs in the colosseum.
class UICostIcon : public YondelBehaviour {
public:
    UICostIcon();
    void SetCost(std::uint32_t cost);

private:
    Field<Ref<UILabel>> costLabel{"costLabel"};
};

/// A price in gold.
class CostGoldView : public Component {
public:
    CostGoldView();
    void SetCostLabelText(std::uint64_t cost);
    void UpdateLabelColor(bool isLack);

private:
    Field<Ref<UILabel>> label{"label"};
    Field<Color> lackOfGoldLabelColor{"lackOfGoldLabelColor", {1, 0, 0, 1}},
        defaultLabelColor{"defaultLabelColor", {0.5333f, 0.345f, 0.1647f, 1}};
};

} // namespace yondel
