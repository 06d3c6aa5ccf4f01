#pragma once
#include "battle/battle_effects.h"

#include "engine/routine.h"

namespace yondel {

class ColosseumObjectData;

/// Plays the effects of a colosseum battle that aren't part of a character's action.
class ColosseumEffectController final : public BattleEffects {
public:
    ~ColosseumEffectController();

    /// Loads the effects of these characters' skills, so that nothing needs loading during the battle.
    Routine PreloadActionData(std::vector<BattleObjectData*> characters)
    {
        return PreloadSkillEffects(std::move(characters), true, true);
    }
    void PreloadEffects();
    void CreatePlayerEffect(ColosseumObjectData& character);

    /// Shows the signal in the middle of the map that counts the seconds of each turn.
    void CreateSignalEffect(bool isTurned);
    EffectHandle SignalEffectCtrl;

    /// These functions show a marker on the ground, which loops until its handle releases it.
    static void CreatePlacementMarkerEffect(EffectHandle& marker, Vec3 position);
    static void CreateWaittingMarkerEffect(EffectHandle& marker, Vec3 position);
    /// Plays an effect over a widget. The overload with a handle loops it until the handle releases it.
    static void PlayOver(int effectId, const Transform& widget);
    static void PlayOver(int effectId, const Transform& widget, EffectHandle& handle);

private:
    EffectOwner RootEffectOwner;
};

} // namespace yondel
