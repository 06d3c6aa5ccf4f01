#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"

#include <optional>
#include <variant>
#include <vector>

namespace yondel {

class YondelObjectData;

enum class OBJECT_STATE {
    NONE,
    IDLE,
    MOVE_REMOTE,
    DAMAGE,
    DOWN,
    FAINT,
    ACTION,
    STATIONARY,
    KNOCKBACK,
    NO_MOTION_KNOCKBACK,
    BLOWOFF,
    DEAD,
    DEAD_BLOWOFF,
    DEAD_LOOP,
    SP_ATK_REMOTE,
    SP_ATK_FAIL,
    RESURRECTION,
    ADVENT,
    POP_ADVENT,
    REACTION,
    STONE,
    FROZEN,
    CRYSTAL,
    SLEEP,
    RESTRICTION,
    PARALYSIS,
    PREDATION,
    BE_PREDATION,
    IMMOBILIZED,
    INVINCIBLE,
    DRAMA_EMOTION,
    REPEAT_SWING,
    VICTORY,
    ROTATION_REMOTE,
    CROSS_RIVER,
    STOP,
};

enum class DAMAGE_SIDE { FRONT, BACK };

// Data that can be passed with a request for a state. Times are in seconds.

struct KnockbackExtend {
    Vec3 direction{0}; // from the start to the end of the movement
    float moveTime = 0;
    DAMAGE_SIDE side = DAMAGE_SIDE::FRONT;
};
struct BlowOffExtend {
    Vec3 direction{0};
    float moveTime = 0, rigidTime = 0, downTime = 0;
    DAMAGE_SIDE side = DAMAGE_SIDE::FRONT;
};
struct DamageExtend {
    DAMAGE_SIDE side = DAMAGE_SIDE::FRONT;
};
struct DeadExtend {
    Vec3 position{0};
    std::uint32_t effectID = 0;
    bool isInitializeDead = false; // the object was dead before it came into view
};
struct SkillExtend {
    Row<SkillData> skill;
    Ref<YondelObjectData> target;
    std::optional<Vec3> targetPosition;
};
struct ReactionExtend {
    std::uint32_t startAction = 0;
    std::optional<std::uint32_t> loopAction;
    bool keepActionEndStatusFlg = false; // without a loop, keeps the last pose
};
struct IdleExtend {
    std::uint32_t emotionId = 0;
    bool isForceLastMotion = false;
};
struct RepeatSwingExtend {
    std::uint32_t actionId = 0;
};
struct ConditionExtend {
    Ref<YondelObjectData> source; // who has caused the condition
};
struct DramaEmotionExtend {
    std::vector<std::uint32_t> actionList;
};
using ObjectStateExtend = std::variant<std::monostate, KnockbackExtend, BlowOffExtend, DamageExtend, DeadExtend,
    SkillExtend, ReactionExtend, IdleExtend, RepeatSwingExtend, ConditionExtend, DramaEmotionExtend>;

/// The request's data if they are of type T, otherwise T's default values.
template <class T> T ExtendAs(const ObjectStateExtend& extend)
{
    const T* held = std::get_if<T>(&extend);
    return held ? *held : T{};
}

} // namespace yondel
