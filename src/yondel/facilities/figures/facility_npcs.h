#pragma once
#include "core/game_time.h"
#include "yondel/facilities/figures/floor_figure.h"
#include "yondel/facilities/figures/npc_cast.h"
#include "yondel/facilities/model_loads.h"

#include <deque>

namespace yondel {

class UIYondelFacilityEdit;

/// The characters on the normal floors. They appear one after the other, a while after the editor has opened, and the
/// same ones stay for some time.
class FacilityNpcs {
public:
    explicit FacilityNpcs(UIYondelFacilityEdit& editor);

    static bool ShowNpcCharacters();
    /// Base codes of the heroes and beasts whose bonus the player has collected; none until the server has answered.
    std::optional<std::vector<std::uint64_t>> acquiredBonusCharaBaseCodeList;
    /// Without a connection, tells the player and returns to the title screen.
    bool RequestAcquiredDramaBonusCharacterList();

    /// Whether the event flags now require other characters.
    bool IsOutdated() const;
    /// Continues loading the chosen characters, keeps them if they are recent enough, or chooses new ones.
    void StartCreateNpc();
    void RemakeNpcAll(bool isStart);
    /// Called when the editor is hidden.
    void Suspend();
    void DeleteNpcs();
    void Update(float seconds);

    void NpcUpdateAttachGround(SceneObject& ground);
    void ShowNpcs(bool visible);
    void SwitchNpcCollider(bool isEnabled);
    std::size_t GetNpcCount() const;
    const NpcCast& Cast() const { return cast; }
    Row<CharacterData> CharacterHit(const Collider& collider) const;

private:
    enum class Phase { None, Waiting, WaitingForHeroTaps, Loading };

    void UpdateCreation(float seconds);
    void Choose();
    void Load(std::size_t index);
    void OnNpcLoadEnd(std::uint32_t index, SceneObject& model);

    UIYondelFacilityEdit& editor;
    ModelLoads NpcModelLoader;
    NpcCast cast;
    std::deque<StrollingFigure> NpcObjectInfoList; // one for each member of `cast`
    Phase phase = Phase::None;
    float waitTime = 0;
    std::size_t requested = 0;
    std::optional<GameTime> cacheNpcStartedTime;
    bool isSuspended = false;
};

} // namespace yondel
