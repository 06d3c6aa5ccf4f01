/*
 * Names the ids of actions and sorts ids into ranges, by which motions are loaded in groups. The
 * enums stand in namespaces but are unscoped, so their names turn into plain ids without a cast.
 * The checks of ActionCategory take any id, named or not, and IsLoadAction combines them into the
 * groups. Ranges and groups overlap, so one id can belong to several of them.
 */
#pragma once
#include <cstdint>

namespace yondel {

/// The actions that the code starts by name. Action files may define others, and may use any motion for any action.
namespace ACTION_ID {
// clang-format off
enum type : std::uint32_t {
    F_IDLE = 0, F_FREE = 2, F_WALK = 10, F_CHEER = 11,
    // A name without a number is one above the name before it, so adding or removing one shifts
    // the rest of its run. Here F_RUN_S_L1 is 51 and F_RUN_E_R is 58, the bounds that
    // IsMoveFineMotion has as plain numbers.
    F_RUN = 50, F_RUN_S_L1, F_RUN_S_R1, F_RUN_S_L2, F_RUN_S_R2, F_RUN_S_L3, F_RUN_S_R3, F_RUN_E_L, F_RUN_E_R,
    F_STEP_DOWN_LP = 91, F_ADVENT = 120, F_RETREAT = 125, F_DEATH = 126,
    F_FISH_IDLE = 130, F_FISH_THROW, F_FISH_WAIT, F_FISH_CANCEL, F_FISH_H_START = 135, F_FISH_H_ATK, F_FISH_H_UP,
    F_ATK_IDLE = 200, F_ATK_1, F_ATK_2, F_ATK_3, F_AVATAR_CLICK = 214, F_YONDEL_JUMP = 250,
    F_WARPPOINT_OPENED = 400, F_WARPPOINT_OPENING,
    B_IDLE = 500, B_RUN = 550, B_DMG_F = 560, B_DMG_B,
    // The runs from 570 and 575 have the same order, so a name in B is 5 above its partner in F.
    // For the B_KNOCK names below, the distance is 3.
    B_BLOW_ST_F = 570, B_BLOW_LP_F, B_DOWN_ST_F, B_DOWN_LP_F, B_DOWN_ED_F,
    B_BLOW_ST_B = 575, B_BLOW_LP_B, B_DOWN_ST_B, B_DOWN_LP_B, B_DOWN_ED_B,
    B_KNOCK_ST_F = 580, B_KNOCK_LP_F, B_KNOCK_ED_F, B_KNOCK_ST_B, B_KNOCK_LP_B, B_KNOCK_ED_B,
    B_DEATH_ST = 590, B_DEATH_LP, B_DEATH_ED, B_STUNNED_ST = 610, B_STUNNED_LP, B_STUNNED_ED,
    B_ADVENT = 620, B_POP_ADVENT = 625, B_SP_IDLE = 630, B_SP_RUN = 640, B_VICTORY_ST = 800, B_VICTORY_LP,
    B_CROSS_RIVER_ST = 810, B_CROSS_RIVER_LP, B_CROSS_RIVER_ED, B_CHARACTER_JOIN_ST = 820, B_CHARACTER_JOIN_LP,
    B_ATK = 1000, B_ATK1, B_ATK2, B_ATK3,
};
// clang-format on
} // namespace ACTION_ID

/// The actions of yondel facilities. Servers never refer to them.
namespace ClAction {
// The idle action shares the number 0 with F_IDLE and so falls under the minimum actions. The
// others lie between 20000 and 29999, the range of CL_RESERVATION.
enum type : std::uint32_t {
    YondelFacilityIdleAction = 0,
    YondelFacilityMiningcIdleAction = 20001,
    YondelFacilityMiningMaxcIdleAction = 20002,
    YondelFacilityExecutionAction = 20003,
    YondelFacilityCoreExecutionActionCode = 20100,
    YondelExteriorCoreExecutionActionCode = 20110,
};
} // namespace ClAction

/// The purpose of an action, by the range of its id.
struct ActionCategory {
    /// The actions whose motions are loaded together.
    enum class LOAD_TYPE {
        MINIMUM = 0,
        COMMON = 10,
        FIELD = 20,
        FIELD_PLAYER = 21,
        FIELD_FISH = 22,
        BATTLE = 30,
        CL_RESERVATION = 40,
        EVENT = 50
    };

    static constexpr bool IsMinimumAction(std::uint32_t id) { return id < 50; }
    // Starts at 0 and so includes the minimum actions: 10 is in both ranges, 50 only in this one.
    static constexpr bool IsCommonAction(std::uint32_t id) { return id < 100; }
    // 50 is F_RUN and 550 is B_RUN. F_WALK (10) and B_SP_RUN (640) don't count as moves.
    static constexpr bool IsMoveAction(std::uint32_t id) { return id == 50 || id == 550 || IsMoveFineMotion(id); }
    static constexpr bool IsMoveFineMotion(std::uint32_t id) { return id >= 51 && id <= 58; }
    // Includes the ranges of the player and of fishing: 135 is in all three, F_WARPPOINT_OPENED
    // (400) only in this one.
    static constexpr bool IsFieldMotion(std::uint32_t id) { return id >= 100 && id <= 499; }
    static constexpr bool IsFieldPlayerMotion(std::uint32_t id) { return id >= 100 && id <= 299; }
    static constexpr bool IsFishMotion(std::uint32_t id) { return id >= 130 && id <= 139; }
    // Includes the attack actions, 1000 to 1999.
    static constexpr bool IsBattleMotion(std::uint32_t id) { return id >= 500 && id <= 19999; }
    static constexpr bool IsAttackAction(std::uint32_t id) { return id >= 1000 && id <= 1999; }
    static constexpr bool IsClResetvationMotion(std::uint32_t id) { return id >= 20000 && id <= 29999; }
    static constexpr bool IsEventMotion(std::uint32_t id) { return id >= 30000 && id <= 39999; }

    static constexpr bool IsLoadAction(LOAD_TYPE type, std::uint32_t id)
    {
        switch (type) {
        case LOAD_TYPE::MINIMUM:
            return IsMinimumAction(id);
        case LOAD_TYPE::COMMON:
            return IsCommonAction(id);
        case LOAD_TYPE::FIELD:
            return IsCommonAction(id) || IsFieldMotion(id);
        case LOAD_TYPE::FIELD_PLAYER:
            return IsCommonAction(id) || IsFieldPlayerMotion(id);
        // Unlike the two field groups above, this group and those below leave out the common
        // actions: F_IDLE isn't part of FIELD_FISH or BATTLE, so whoever needs both has to load
        // COMMON too.
        case LOAD_TYPE::FIELD_FISH:
            return IsFishMotion(id);
        case LOAD_TYPE::BATTLE:
            return IsBattleMotion(id);
        case LOAD_TYPE::CL_RESERVATION:
            return IsClResetvationMotion(id);
        case LOAD_TYPE::EVENT:
            return IsEventMotion(id);
        }
        // Each enumerator has a case, so only a number cast to LOAD_TYPE gets here, and it accepts
        // every id. A new enumerator needs its own case, or it would load everything.
        return true;
    }
};

using LOAD_TYPE = ActionCategory::LOAD_TYPE;

} // namespace yondel
