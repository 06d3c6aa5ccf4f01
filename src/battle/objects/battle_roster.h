#pragma once
#include "core/common.h"
#include "core/containers.h"
#include "core/objects/object_pool.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/event.h"
#include "engine/math.h"
#include "engine/routine.h"

#include <map>
#include <set>

namespace yondel {

class BattleHeadUps;
class BattleManager;
class BattleObjectData;
class CharacterObjectCache;
class CharacterObjectRootController;

enum class OBJECT_CONTROL_TYPE { MANUAL, MANUAL_STANDBYROOM, REMOTE, AI, VIEWER };

/// The fighters of the battle: the part of BattleManager that creates them from the server's records, stores them by
/// their object ids and removes them.
class BattleRoster {
public:
    using OnError = std::function<void(const std::string&)>;

    /// The fighters by object id, in the order of arrival.
    SerializableDictionary<std::uint32_t, Ref<BattleObjectData>> CharacterList;
    /// A copy of the list, which doesn't change while it is being iterated.
    std::vector<BattleObjectData*> Characters() const;
    virtual BattleObjectData* GetBattleData(std::uint32_t objectId) const;
    BattleObjectData* SelfYondel() const;
    Event<BattleObjectData&> OnAddObject, OnDeleteObject;

    /// An object whose id is 0 or already in use is refused, and destroyed when the battle ends.
    void AddCharacterList(std::uint32_t objectId, BattleObjectData& objectData);
    // The fighters are destroyed in the battle's next update.
    void RequestDestoryCharacter(std::uint32_t objectId);
    void RequestDestoryCharacters();
    void UpdateSummonCharacterCount(const BattleObjectData& objectData);
    /// Returns 1 for an existing character, 2 for one that is waiting to be created, else 0.
    std::uint32_t IsExistPlayerCharacter(std::uint32_t objectId) const;

    /// Creates the player's own characters at once; those of other players follow one by one.
    Routine CreateBattleBlockCharacter(std::vector<battle_characterinformation_struct> infos);
    /// When all models are loaded, one monster is created in each frame.
    Routine CreateBattleBlockMob(std::vector<battle_monster_struct> monsters, OnError onError = {});
    Routine CreateBattleBlockYondel(std::vector<battle_yondel_struct> yondels);
    Routine CreateBattleBlockGimmick(std::vector<battle_gimmick_struct> gimmicks);
    void PopBattleCharacter(const std::vector<battle_characterinformation_struct>& characters);
    // These functions return null if the master data doesn't know the fighter.
    BattleObjectData* CreateBattleCharacter(const battle_characterinformation_struct& playerInfo,
        OBJECT_CONTROL_TYPE controlType, bool isJoin, bool isBeastJoin);
    BattleObjectData* CreateBattleMob(const battle_monster_struct& info, bool isAdvent);
    BattleObjectData* CreateBattleGimmick(const battle_gimmick_struct& info, bool isAdvent);
    BattleObjectData* CreateBattleYondel(const battle_yondel_struct& info, bool isAdvent);
    /// Sets each hero's target by the id that the server sent. Call when all fighters have been created.
    void SearchBattleTargetFromPlayers();

    // These functions keep a move until its fighter has been created, and a death until an update in which its fighter
    // exists.
    void ReserveMove(const battle_move_struct& move) { reservedMoveInfo[move.objectid] = move; }
    void ReserveDeath(std::uint32_t objectId) { DeadStackList.push_back(objectId); }

    std::shared_ptr<CharacterObjectCache> ObjectCache;
    std::shared_ptr<BattleHeadUps> HeadUps;
    static bool IsAllowedToUseObjectPool(const MobData& mobData);
    void OnClearGameCaches();
    void SetCharacterRootScale(Vec3 scale);
    void SetCharacterRootLocalPosition(Vec3 position);

protected:
    virtual ~BattleRoster() = default;
    void InitializeRoster();
    void FinalizeRoster();
    /// Stops waiting for fighters that haven't been created yet.
    void ForgetComingObjects();
    void UpdatePlayerLoad();
    void UpateRequestedDelete();
    void UpdateObjects();
    void UpdateDead();
    void ClearTrashObjects();

    Ref<SceneObject> BattleObjectRoot;
    Ref<CharacterObjectRootController> characterRoot;

private:
    static constexpr std::int64_t cFlameLoadIntervalElapsedMilliseconds = 150;
    static constexpr float cLoadIntervalSeconds = 0.5f;

    BattleManager& Battle();
    void DestoryCharacter(BattleObjectData& objectData);
    void CreateBattleBlockCharacterOne(const battle_characterinformation_struct& info);
    BattleObjectData* CreateMobBattleData(const battle_monster_struct& info);
    void MakeHeadUpsOfMob(BattleObjectData& mob);
    bool IsPartyHaveSameMonster(std::uint32_t personCode) const;
    void OnCompleteCreateObject(BattleObjectData& objectData);

    std::optional<ObjectPoolManager> ObjectPoolControl;
    std::vector<Ref<BattleObjectData>> TrashCharacterList;
    std::vector<std::uint32_t> deleteRequestList, DeadStackList;
    SerializableDictionary<std::uint32_t, battle_characterinformation_struct> delayPlayerLoadDic;
    float delayPlayerLoadInterval = 0;
    std::set<std::uint32_t> comingObjects; // announced by the server, but not created yet
    std::map<std::uint32_t, battle_move_struct> reservedMoveInfo;
};

} // namespace yondel
