#pragma once
#include "core/common.h"

#include <cstdint>
#include <string>

namespace yondel {

class UIFishBalloon;

/// What floats over characters: one message for each, and the offer to fish.
class BlockBalloons {
public:
    BlockBalloons();
    ~BlockBalloons();

    /// Over a character of the field or of the battle, for so many seconds.
    void ShowMessageBalloon(std::uint32_t objectId, const std::string& message, bool isField, float duration);
    /// None for somebody who is not in the field.
    UIFishBalloon* CreateFishBallon(std::uint32_t objectId);
    void SetSelfFishBalllonActive(bool active);
    bool IsSelfFishBalloonOn = false;

protected:
    void InitializeUI();
    void FinalizeUI();

private:
    struct Caches;
    std::unique_ptr<Caches> caches;
    Ref<UIFishBalloon> selfFishBalloon;
};

} // namespace yondel
