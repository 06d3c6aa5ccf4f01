#pragma once
#include "core/objects/load_queue.h"
#include "protocol/structs.h"

#include "engine/math.h"

#include <functional>
#include <map>

namespace yondel {

class FieldManager;
class FieldObjectData;
class YondelFieldData;

/// Creates the objects that the server announces: those that a new block needs at once behind the loading screen, all
/// others gradually.
class FieldObjectLoader {
public:
    explicit FieldObjectLoader(FieldManager& field) : field(field) {}
    void Update(float delta);
    /// Drops all announced objects that haven't been created yet.
    void Clear();

    // The first objects of an area or block.
    Routine CreateAreaBlockNpc(std::vector<blockobject_struct> objects, Vec3 rangeTarget, bool isAdvent);
    Routine CreateAreaAvatarNpc(std::vector<block_avatar_object_struct> avatars);
    void CreateAreaBlockAnotherPlayer(const std::vector<field_another_playerinformation_struct>& players);

    // Objects that are announced later. Those that exist or are queued already are ignored.
    void Pop(const blockobject_struct& object);
    void Pop(const block_avatar_object_struct& avatar);
    void Pop(const field_another_playerinformation_struct& player);
    /// Drops all earlier announcements for this id.
    void Cancel(std::uint32_t objectId);
    /// Stores a position for an object that doesn't exist yet. The object will start there.
    void KeepPlace(std::uint32_t objectId, const vector3_struct& place) { keptPlaces[objectId] = place; }
    /// Delays a change of a player who is still being loaded until they are in the field.
    void WhenThere(std::uint32_t objectId, std::function<void()> change);
    /// Changes `position` to the stored one, if there is one, which is then removed.
    void TakeKeptPlace(std::uint32_t objectId, vector3_direction_struct& position);

    // Followers of players. If there are two changes, only the later one counts.
    RoutineOf<Ref<YondelFieldData>> CreateSelfYondel(field_self_yondel_information_struct info);
    Routine CreateServant(Ref<FieldObjectData> owner, characterinformation_struct info);
    void ChangeYondel(FieldObjectData& owner, const field_self_yondel_information_struct& info);
    void ChangeYondel(FieldObjectData& owner, const field_another_yondel_information_struct& info);
    void ChangeServant(FieldObjectData& owner, const characterinformation_struct& info);

private:
    /// The order of announcements and removals. Objects that belong to the area itself have the lowest number.
    using Turn = std::uint64_t;
    static constexpr Turn withArea = 0;
    bool IsRemoved(std::uint32_t objectId, Turn announced) const;
    bool IsWanted(const baseinformation_struct& object, Turn announced) const;
    void Queue(LoadQueue& queue, std::uint32_t objectId, Turn announced, Routine creation);

    Routine CreateBlockObject(blockobject_struct object, Vec3 rangeTarget, bool isAdvent, Turn announced);
    void PutBlockObject(blockobject_struct object, Vec3 rangeTarget, bool isAdvent);
    FieldObjectData* BuildBlockObject(const blockobject_struct& object, Vec3 rangeTarget);
    FieldObjectData* FromPool(const blockobject_struct& object);
    void Settle(FieldObjectData& data, bool isAdvent);
    void FaceTargets(const std::vector<blockobject_struct>& objects) const;

    template <class Builder>
    RoutineOf<Ref<FieldObjectData>> CreateFigure(Builder builder, baseinformation_struct object, Turn announced);
    Routine CreateAnotherPlayer(field_another_playerinformation_struct player, Turn announced);
    Routine CreateAvatarNpc(block_avatar_object_struct avatar, Turn announced);

    Routine CreateAnotherYondel(Ref<FieldObjectData> owner, field_another_yondel_information_struct info);
    Routine UpdateSelfYondel(Ref<FieldObjectData> owner, field_self_yondel_information_struct info);
    /// Replaces the owner's current yondel.
    template <class Builder> RoutineOf<Ref<YondelFieldData>> BuildYondel(Builder builder, Ref<FieldObjectData> owner);

    FieldManager& field;
    LoadQueue blockObjects, players, avatarNpcs, yondelChanges, servantChanges;
    Turn lastTurn = withArea;
    std::map<std::uint32_t, Turn> removals;
    std::map<std::uint32_t, vector3_struct> keptPlaces;
    std::map<std::uint32_t, std::vector<std::function<void()>>> keptChanges;
};

} // namespace yondel
