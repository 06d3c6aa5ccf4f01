/*
 * Declares the limit break variant of GrowthPresentation, which adds its own sequence of steps and
 * a label for the maximum level.
 */
#pragma once
#include "characters/growth/growth_presentation.h"

namespace yondel {

class UICharacterLimitBreakResult : public GrowthPresentation {
public:
    void SetUp(const Character& character, std::function<void()> onFinish);

private:
    void PlaceModelRoot(Transform& root, const CharacterInventoryInfo& character) override;
    Routine Play(Character character);

    Field<Ref<UILabel>> maxLevelLabel{"maxLevelLabel"};
};

} // namespace yondel
