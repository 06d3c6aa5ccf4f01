#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

#include "engine/event.h"
#include "engine/math.h"

#include <optional>

namespace engine {
class Collider;
class SceneObject;
} // namespace engine

namespace yondel {

class YondelObjectData;

/// What an event location is in the scene.
struct BlockRectInfo {
    std::uint32_t eventID = 0;
    Ref<SceneObject> gameObj;
    Ref<Collider> collider;              // none for one that can't be touched
    std::vector<std::uint32_t> contains; // the objects inside, whose touch has been reported
    bool isActive = false;
};

enum class offline_event_type { move, startpoint, mob, npc = 4 };

/// What a location stands for where no server says it.
struct OffLineEventLocationData {
    offline_event_type eventType = offline_event_type::move;
    std::uint32_t areaId = 0, blockId = 0; // where a move leads
    vector3_direction_struct startPoint;
    blockobject_struct blockObject;
};

/// A place of the block at which something is or happens: an exit, a wall, a gathering point.
struct ActiveBlockEventLocation : Tracked {
    enum_event_type::type locationType{};
    eventlocation_struct location; // follows the server's changes
    BlockRectInfo rectInfo;
    EffectHandle effectCtrl;
    Ref<SceneObject> model;
    std::optional<OffLineEventLocationData> offlineData;
};

/// Builds the event locations of a block, keeps them as the server says, and reports those that the player steps into.
class BlockEventLocations {
public:
    using RectInfo = BlockRectInfo;

    std::vector<Shared<ActiveBlockEventLocation>> ActiveEventLocationList;
    Ref<SceneObject> BlockEventLocationRoot;
    Event<ActiveBlockEventLocation&> OnEventLocationAdd, OnEventLocationDelete, OnEventLocationChanged,
        OnBlockRectTouch, OnBlockRectLeave;

    void InitEventLocation(const block_data_struct& block);
    void DestroyEventLocation();
    /// It is not yet in the list.
    Shared<ActiveBlockEventLocation> CreateActiveBlockEventLocation(const eventlocation_struct& location);
    /// Of the location's shape; none when that can't be touched.
    static Collider* AddCollider(SceneObject& object, const eventlocation_struct& location);
    /// On the ground for the kinds that stand on it.
    static Vec3 GetEventLocationPoint(const ActiveBlockEventLocation& info);
    static void CreateEventLocationEffect(ActiveBlockEventLocation& info);
    static void CreateEventLocationModel(ActiveBlockEventLocation& info);
    static void CreatePopEnemyEffect(SceneObject& object);

    /// In each frame, with the player's own character.
    void RunEventLocations(const YondelObjectData& object);
    static bool CollisionDetection(Vec3 position, const ActiveBlockEventLocation& info);

    /// With `isRetry`, one that is unknown while the loading screen is up is looked for again after it.
    void SetBlockEventlocationActive(std::uint32_t locationId, bool flag, bool isRetry);
    void UpdateEventLocationParemerter(std::uint32_t locationId, const std::vector<std::int32_t>& args);
    void OnRecvBlockEventlocationActive(const std::vector<eventlocation_activa_struct>& locations);
    void OnRecvBlockEventLocationParameterUpdate(const std::vector<eventlocation_eventarg_struct>& locations);
    void OnRecvBlockEventlocationTimeErase(const std::vector<eventlocation_timeerase_struct>& locations);

protected:
    void MakeLocationRoot();
    void UpdateEventlocationTimeErase();

private:
    struct LocationTimeEraseInfo {
        eventlocation_timeerase_struct data;
        std::uint32_t areaCode, areaId, blockId; // that it came for
    };

    Shared<ActiveBlockEventLocation> FindLocation(std::uint32_t locationId) const;

    std::vector<LocationTimeEraseInfo> LocationTimeEraseList;
};

} // namespace yondel
