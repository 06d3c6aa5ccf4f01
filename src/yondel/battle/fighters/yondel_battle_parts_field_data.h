#pragma once
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

/// A part on a yondel in a battle. It kicks back when it fires.
class YondelBattlePartsFieldData final : public YondelPartsFieldData {
public:
    /// It rests where it sits now.
    void InitializeFireRecoil() { defualtLocalPosition = transform.LocalPosition(); }
    void OnPartFired();

private:
    void OnUpdate() override;

    Vec3 defualtLocalPosition{0};
    float curRecoilStep = 0; // 0 at rest, up to 1
};

} // namespace yondel
