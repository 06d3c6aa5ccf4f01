#pragma once
#include "core/shared.h"
#include "field/map/locations/block_event_locations.h"
#include "yondel/battle/areas/yondel_battle_conquest_area.h"

#include "engine/routine.h"

namespace yondel {

class YondelBattleManager;

/// The areas of a yondel battle: which of this client's fighters are inside, and the state that the server sends. A
/// part of YondelBattleManager.
class YondelBattleAreas {
public:
    explicit YondelBattleAreas(YondelBattleManager& battle) : battle(battle) {}

    std::vector<Shared<ActiveBlockEventLocation>> eventLocationList; // effect and buff areas
    std::vector<Shared<YondelBattleConquestArea>> conquestAreas;
    Event<YondelBattleConquestArea&> OnAddConquestArea;
    Event<bool, std::uint32_t> onSelfMovingToConquestArea; // whether the yondel has entered or left, and the area's id
    Event<bool> onRuningInToDeadZone;                      // the player's yondel has entered or left a buff area

    /// Called while the battle loads; creates one area in each frame.
    Routine InitializeEventLocation(std::vector<eventlocation_struct> els);
    void OnUpdateEventLocation(const std::vector<eventlocation_struct>& els);
    void ClearEventLocations();
    void SendJoinInConquestArea(bool joinIn, std::uint32_t objectId, std::uint32_t areaId);

protected:
    ~YondelBattleAreas() = default;
    void UpdateAoECheck();
    void UpdateEventLocations();

private:
    using Location = ActiveBlockEventLocation;
    /// Updates the area if it exists, else creates it.
    void Apply(const eventlocation_struct& el);
    void CreateEventLocationSingle(const eventlocation_struct& el);
    static void CreateEventLocationEffect(Location& info);
    void RunEventLocations(const YondelBattleFieldCharacterBase& character);

    YondelBattleManager& battle;
    Ref<SceneObject> BlockEventLocationRoot;
};

} // namespace yondel
