/*
 * Adds the shared battle files to the sets for players, mobs and yondels. The base constructors
 * name the own file, and LoadCommonAction later reads the files added here in the order of the
 * AddFile calls.
 */
#pragma once
#include "characters/models/actions/action_sets.h"

namespace yondel {

struct BattlePlayerAction : PlayerAction {
    static constexpr const char *CommonActionPath = "Action/ACT_BATTLE_CHARA_COMMON",
                                *StatusActionPath = "Action/ACT_STATUS";
    explicit BattlePlayerAction(const PlayerModelData& modelData) : PlayerAction(modelData)
    {
        AddFile(CommonActionPath);
        AddFile(StatusActionPath);
    }
};

struct BattleMobAction : MobAction {
    static constexpr const char *BattleMobCommonActionPath = "Action/ACT_BATTLE_MOB_COMMON",
                                *StatusActionPath = BattlePlayerAction::StatusActionPath;
    // Without arguments this selects the MobAction constructor that has no own file and turns
    // enablePersonalAction off.
    explicit BattleMobAction(const auto&... buildData) : MobAction(buildData...)
    {
        AddFile(BattleMobCommonActionPath);
        AddFile(StatusActionPath);
    }
};

/// Loads the yondel's own file into ActionList, and only the shared files into the controller.
struct BattleYondelAction : YondelAction {
    static constexpr const char* CommonActionPath = "Action/ACT_BATTLE_YONDEL_COMMON";
    explicit BattleYondelAction(const YondelModelData& modelData);
    void LoadAction() override;

private:
    // Kept because LoadAction needs it for the variation, long after the constructor's model data
    // was at hand.
    std::uint32_t personCode;
};

} // namespace yondel
