/*
 * Gives battle tests short ways to the running battle's parts and to begin a battle and wait for
 * it. Fights has the world begin one and then waits through Opens, up to 20 seconds, returning
 * false if the opening isn't over by then. Battle and Eye dereference their pointers unchecked, so
 * both objects must exist.
 */
#pragma once
#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/ui_battle_main.h"
#include "testworld/battle/battle_world.h"
#include "testworld/playing.h"

namespace yondel {

/// For tests that play through a battle.
class PlayingBattle : public Playing {
protected:
    using W = BattleWorld;

    static BattleManager& Battle() { return *BattleManager::GetInstance(); }
    static BattleCameraControl& Eye() { return *BattleCameraControl::Current(); }
    static BattleObjectData* Fighter(std::uint32_t id) { return Battle().GetBattleData(id); }
    static UIActionSkillButton& Button(std::size_t pallet, std::size_t slot)
    {
        return *UIBattleMain::Get()->ActionPallet->SkillPallets().at(pallet)->SkillButtons().at(slot);
    }

    /// After the message that begins a battle: waits until its opening is over.
    bool Opens()
    {
        // Starts as false and is shared with the callback, which may still run after the waiting
        // has timed out and this function has returned.
        const auto isOpen = std::make_shared<bool>();
        Battle().OnBattleStartEffectFinishedAction.Add(world, [isOpen] { *isOpen = true; });
        return Until([isOpen] { return *isOpen; }, 20);
    }
    bool Fights() { return Fights(world.Piece<W>().Start()); }
    bool Fights(const A2C_battle_initialize& start, W::Mode mode = {})
    {
        world.Piece<W>().Begin(start, std::move(mode));
        return Opens();
    }
    bool Comes(const char* name)
    {
        return Until([=, this] { return stage->Shows(name); }, 20);
    }
};

} // namespace yondel
