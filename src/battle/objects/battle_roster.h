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

/// Who is in the battle: the part of BattleManager that makes them from the server's records, keeps them by the
/// server's numbers and takes them away.
class BattleRoster {
public:
    using OnError = std::function<void(const std::string&)>;

    /// In the order in which they came.
    SerializableDictionary<std::uint32_t, Ref<BattleObjectData>> CharacterList;
    /// The same, in a list that stays as it is.
    std::vector<BattleObjectData*> Characters() const;
    virtual BattleObjectData* GetBattleData(std::uint32_t objectId) const;
    BattleObjectData* SelfYondel() const;
    Event<BattleObjectData&> OnAddObject, OnDeleteObject;

    /// One without an id, or with that of another one, is thrown away.
    void AddCharacterList(std::uint32_t objectId, BattleObjectData& objectData);
    // They go in the battle's next update.
    void RequestDestoryCharacter(std::uint32_t objectId);
    void RequestDestoryCharacters();
    void UpdateSummonCharacterCount(const BattleObjectData& objectData);
    /// 1 when he is there, 2 when he waits for his turn, else 0.
    std::uint32_t IsExistPlayerCharacter(std::uint32_t objectId) const;

    /// The player's own are made now; those of other players by and by.
    Routine CreateBattleBlockCharacter(std::vector<battle_characterinformation_struct> infos);
    /// One in each frame, when all models are loaded.
    Routine CreateBattleBlockMob(std::vector<battle_monster_struct> monsters, OnError onError = {});
    Routine CreateBattleBlockYondel(std::vector<battle_yondel_struct> yondels);
    Routine CreateBattleBlockGimmick(std::vector<battle_gimmick_struct> gimmicks);
    void PopBattleCharacter(const std::vector<battle_characterinformation_struct>& characters);
    // None for one that the master data doesn't know.
    BattleObjectData* CreateBattleCharacter(const battle_characterinformation_struct& playerInfo,
        OBJECT_CONTROL_TYPE controlType, bool isJoin, bool isBeastJoin);
    BattleObjectData* CreateBattleMob(const battle_monster_struct& info, bool isAdvent);
    BattleObjectData* CreateBattleGimmick(const battle_gimmick_struct& info, bool isAdvent);
    BattleObjectData* CreateBattleYondel(const battle_yondel_struct& info, bool isAdvent);
    /// Once all have been made.
    void SearchBattleTargetFromPlayers();

    // What the server says of those who are still being made is kept for them.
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
    /// Nobody is waited for any more.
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
    std::set<std::uint32_t> comingObjects; // named by the server, and not made yet
    std::map<std::uint32_t, battle_move_struct> reservedMoveInfo;
};

} // namespace yondel
