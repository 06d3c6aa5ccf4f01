#pragma once
#include "battle/battle_effects.h"

#include "engine/routine.h"

namespace yondel {

class ColosseumObjectData;

/// The effects of a colosseum battle that belong to no action.
class ColosseumEffectController final : public BattleEffects {
public:
    ~ColosseumEffectController();

    /// Loads the effects of these characters' skills, so that nothing has to be loaded in the battle.
    Routine PreloadActionData(std::vector<BattleObjectData*> characters)
    {
        return PreloadSkillEffects(std::move(characters), true, true);
    }
    void PreloadEffects();
    void CreatePlayerEffect(ColosseumObjectData& character);

    /// In the middle of the map; it counts the seconds of each turn.
    void CreateSignalEffect(bool isTurned);
    EffectHandle SignalEffectCtrl;

    /// Both loop on the ground until their handle lets go.
    static void CreatePlacementMarkerEffect(EffectHandle& marker, Vec3 position);
    static void CreateWaittingMarkerEffect(EffectHandle& marker, Vec3 position);
    /// Over a widget; with a handle it loops.
    static void PlayOver(int effectId, const Transform& widget);
    static void PlayOver(int effectId, const Transform& widget, EffectHandle& handle);

private:
    EffectOwner RootEffectOwner;
};

} // namespace yondel
