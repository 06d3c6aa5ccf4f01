#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// What a stamp or marker wheel offers, and how stamps look.
class UIYondelBattleStampSettings final : public YondelBehaviour {
public:
    struct StampInfo : Record {
        Field<bool> leaderOnly{"leaderOnly"};
        Field<std::uint64_t> stampCode{"stampCode"};
    };
    Field<std::vector<StampInfo>> stamps{"stamps"};
    Field<float> stampTimeout{"stampTimeout", 3}; // seconds that a stamp is seen

    /// Empty for a code that has no picture.
    std::string GetStampSpriteName(std::uint64_t stampCode) const
    {
        return stampCode < stampSpriteNames.size() ? stampSpriteNames[stampCode] : std::string();
    }

private:
    Field<std::vector<std::string>> stampSpriteNames{"stampSpriteNames"}; // by code
};

} // namespace yondel
