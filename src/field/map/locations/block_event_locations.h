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

/// The scene object of an event location.
struct BlockRectInfo {
    std::uint32_t eventID = 0;
    Ref<SceneObject> gameObj;
    Ref<Collider> collider;              // null if the location can't be touched
    std::vector<std::uint32_t> contains; // objects inside the location, whose touch has been reported
    bool isActive = false;
};

enum class offline_event_type { move, startpoint, mob, npc = 4 };

/// What a location does in a block without a server.
struct OffLineEventLocationData {
    offline_event_type eventType = offline_event_type::move;
    std::uint32_t areaId = 0, blockId = 0; // destination of a move
    vector3_direction_struct startPoint;
    blockobject_struct blockObject;
};

/// A place in the block with a function, such as an exit, a wall or a gathering point.
struct ActiveBlockEventLocation : Tracked {
    enum_event_type::type locationType{};
    eventlocation_struct location; // updated with the server's changes
    BlockRectInfo rectInfo;
    EffectHandle effectCtrl;
    Ref<SceneObject> model;
    std::optional<OffLineEventLocationData> offlineData;
};

/// Creates the event locations of a block, applies the server's changes to them, and reports locations that the player
/// steps into.
class BlockEventLocations {
public:
    using RectInfo = BlockRectInfo;

    std::vector<Shared<ActiveBlockEventLocation>> ActiveEventLocationList;
    Ref<SceneObject> BlockEventLocationRoot;
    Event<ActiveBlockEventLocation&> OnEventLocationAdd, OnEventLocationDelete, OnEventLocationChanged,
        OnBlockRectTouch, OnBlockRectLeave;

    void InitEventLocation(const block_data_struct& block);
    void DestroyEventLocation();
    /// The caller must add the new location to the list.
    Shared<ActiveBlockEventLocation> CreateActiveBlockEventLocation(const eventlocation_struct& location);
    /// Adds a collider of the location's shape; null if the location can't be touched.
    static Collider* AddCollider(SceneObject& object, const eventlocation_struct& location);
    /// The location's position, on the ground for kinds that stand on it.
    static Vec3 GetEventLocationPoint(const ActiveBlockEventLocation& info);
    static void CreateEventLocationEffect(ActiveBlockEventLocation& info);
    static void CreateEventLocationModel(ActiveBlockEventLocation& info);
    static void CreatePopEnemyEffect(SceneObject& object);

    /// Must be called in each frame, with the player's character.
    void RunEventLocations(const YondelObjectData& object);
    static bool CollisionDetection(Vec3 position, const ActiveBlockEventLocation& info);

    /// With `isRetry`, a location that isn't found behind the loading screen is looked for again after that has closed.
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
        std::uint32_t areaCode, areaId, blockId; // the player's location when the message arrived
    };

    Shared<ActiveBlockEventLocation> FindLocation(std::uint32_t locationId) const;

    std::vector<LocationTimeEraseInfo> LocationTimeEraseList;
};

} // namespace yondel
