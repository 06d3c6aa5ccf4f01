#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The stamps or markers of a wheel, and their pictures.
class UIYondelBattleStampSettings final : public YondelBehaviour {
public:
    struct StampInfo : Record {
        Field<bool> leaderOnly{"leaderOnly"};
        Field<std::uint64_t> stampCode{"stampCode"};
    };
    Field<std::vector<StampInfo>> stamps{"stamps"};
    Field<float> stampTimeout{"stampTimeout", 3}; // seconds for which a stamp is visible

    /// Empty if the code has no picture.
    std::string GetStampSpriteName(std::uint64_t stampCode) const
    {
        return stampCode < stampSpriteNames.size() ? stampSpriteNames[stampCode] : std::string();
    }

private:
    Field<std::vector<std::string>> stampSpriteNames{"stampSpriteNames"}; // indexed by code
};

} // namespace yondel
