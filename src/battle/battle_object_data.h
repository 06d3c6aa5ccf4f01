#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <string>

namespace yondel {

/// A character as the battle knows it.
class BattleObjectData : public Tracked {
public:
    virtual ~BattleObjectData() = default;
    virtual bool IsPlayer() const { return false; }
    std::string Name;
    IconData Icon;
    std::uint32_t TeamId = 0, PlayerId = 0;
    // By the player's own team and id.
    virtual bool IsEnemy() const;
    virtual bool IsSelf() const;

    struct Attack {
        Row<SkillData> skill;
        Row<SkillActionData> action; // the one that plays
        bool hasTarget = false;      // its state is a remote skill attack on somebody
    };
    /// None unless it is making a remote attack (IsAttackRemote).
    std::optional<Attack> RemoteAttack() const;
};

class PlayerBattleData : public BattleObjectData {
public:
    bool IsPlayer() const override { return true; }
};

} // namespace yondel
