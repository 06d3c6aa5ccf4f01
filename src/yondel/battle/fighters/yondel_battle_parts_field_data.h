#pragma once
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

/// A part mounted on a yondel in a battle. It recoils when it fires.
class YondelBattlePartsFieldData final : public YondelPartsFieldData {
public:
    /// Stores the present position as the rest position.
    void InitializeFireRecoil() { defualtLocalPosition = transform.LocalPosition(); }
    void OnPartFired();

private:
    void OnUpdate() override;

    Vec3 defualtLocalPosition{0};
    float curRecoilStep = 0; // 0 at rest, at most 1
};

} // namespace yondel
