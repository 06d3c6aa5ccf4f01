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

/// Makes the objects that the server announces: at once behind the loading screen, else by and by.
class FieldObjectLoader {
public:
    explicit FieldObjectLoader(FieldManager& field) : field(field) {}
    void Update(float delta);
    /// Forgets all that was announced and has not been made.
    void Clear();

    // What an area or block begins with.
    Routine CreateAreaBlockNpc(std::vector<blockobject_struct> objects, Vec3 rangeTarget, bool isAdvent);
    Routine CreateAreaAvatarNpc(std::vector<block_avatar_object_struct> avatars);
    void CreateAreaBlockAnotherPlayer(const std::vector<field_another_playerinformation_struct>& players);

    // What comes later. Those who are there or on their way are passed over.
    void Pop(const blockobject_struct& object);
    void Pop(const block_avatar_object_struct& avatar);
    void Pop(const field_another_playerinformation_struct& player);
    /// What has been announced under this id so far is not made.
    void Cancel(std::uint32_t objectId);
    /// One that isn't there yet will begin at this place.
    void KeepPlace(std::uint32_t objectId, const vector3_struct& place) { keptPlaces[objectId] = place; }
    /// What changes about a player who is on his way is done once he is there.
    void WhenThere(std::uint32_t objectId, std::function<void()> change);
    /// Moves the position to the kept place, which is then forgotten.
    void TakeKeptPlace(std::uint32_t objectId, vector3_direction_struct& position);

    // Those who follow a player. Of two changes the later one counts.
    RoutineOf<Ref<YondelFieldData>> CreateSelfYondel(field_self_yondel_information_struct info);
    Routine CreateServant(Ref<FieldObjectData> owner, characterinformation_struct info);
    void ChangeYondel(FieldObjectData& owner, const field_self_yondel_information_struct& info);
    void ChangeYondel(FieldObjectData& owner, const field_another_yondel_information_struct& info);
    void ChangeServant(FieldObjectData& owner, const characterinformation_struct& info);

private:
    /// The place of a message among announcements and removals. The area's own come before all others.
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
    /// Takes the place of the one that its owner has.
    template <class Builder> RoutineOf<Ref<YondelFieldData>> BuildYondel(Builder builder, Ref<FieldObjectData> owner);

    FieldManager& field;
    LoadQueue blockObjects, players, avatarNpcs, yondelChanges, servantChanges;
    Turn lastTurn = withArea;
    std::map<std::uint32_t, Turn> removals;
    std::map<std::uint32_t, vector3_struct> keptPlaces;
    std::map<std::uint32_t, std::vector<std::function<void()>>> keptChanges;
};

} // namespace yondel
