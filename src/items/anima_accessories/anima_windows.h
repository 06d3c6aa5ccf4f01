#pragma once
#include "core/shared.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;
class StackItemInventoryInfo;

/// Turns anima that count for a whole species into those of one character.
class UIUniversalAnimaChangeWindow : public WindowBase {
public:
    void Setup(const Shared<StackItemInventoryInfo>& universalAnima,
        const Shared<StackItemInventoryInfo>& timeLimitedUniversalAnima,
        const Shared<CharacterInventoryInfo>& character, std::uint64_t animaCode, std::uint32_t animaNum,
        std::function<void(std::uint32_t)> onChangedAnimaCount);
};

/// What anima enhancement has given a character.
class UIAnimaEnhanceValueWindow : public WindowBase {
public:
    void Setup(
        const Shared<CharacterInventoryInfo>& character, std::function<void()> onOpenOtherPage, bool ignoreOpenButton);
};

} // namespace yondel
