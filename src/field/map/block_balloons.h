#pragma once
#include "core/common.h"

#include <cstdint>
#include <string>

namespace yondel {

class UIFishBalloon;

/// Balloons over characters: a message for each, and the one that offers fishing.
class BlockBalloons {
public:
    BlockBalloons();
    ~BlockBalloons();

    /// Shows a message for `duration` seconds over a character of the field, or of the battle if `isField` is false.
    void ShowMessageBalloon(std::uint32_t objectId, const std::string& message, bool isField, float duration);
    /// Null if the character isn't in the field.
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
