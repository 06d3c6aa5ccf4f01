/*
 * Builds a small battle for tests: the constructor starts a round through the manager's own entry
 * points and drives it from a scene component, and the destructor ends it. Fighters are put
 * together by hand, bypassing the table lookups and the creation routines of the manager. Join,
 * Release and ReleaseYondel first call Place for the scene object, then initialise its battle
 * data, and later call Begin, which sets health, controller and layer. The records they use are
 * public members that a test can change beforehand.
 */
#pragma once
#include "field/objects/testing/field_stage.h"
#include "masterdata/records.h"
#include "player/user_info_model.h"
#include "protocol/yondel_battle.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

/// A round of a yondel battle on a flat field, for fighters without models. The player has account 7 and the yondel
/// with id 1, in team 1.
class YondelBattleStage : public FieldStage {
public:
    YondelBattleStage()
    {
        // The order counts: BeginBattle copies the account id and compares it with the owner of
        // the announced yondel to set SelfObjectID and SelfTeamID, both 1 here. No fighter is made
        // from that entry; a test calls Join with id 1 for it.
        YondelBattleManager::SetInstance(battle);
        UserInfoModel::Get().AccountId = 7;
        const yondelbattle_baseinformation_struct self{.objectid = 1, .teamid = 1, .owner_accountid = 7};
        battle.InitializeYondelBattlemmediatelyFollowing(game, {}, {}, {{.baseinformation = self}}, {});
        battle.OnRoundStart(0);
        scene.Create("battle").Add<BattleDriver>();
    }
    ~YondelBattleStage() override { battle.FinalizeManager(); }

    /// Adds a player's yondel.
    YondelBattleFieldCharacterYondel& Join(std::uint32_t id, std::uint32_t team, Vec3 place)
    {
        // Account ids are derived from the object id, for instance 103 for yondel 3, while id 1
        // gets the player's 7.
        const yondelbattle_player_struct player{.accountid = id == 1 ? 7 : 100 + id, .teamid = team};
        const yondelbattle_yondel_struct yondel{.baseinformation = {.objectid = id, .teamid = team}};
        const auto joined = std::make_shared<YondelBattleFieldCharacterYondel>(player, yondel, &role, &body);
        YondelBattleBattleData& data = Place(*joined, id, team, place);
        data.InitializeAsFieldPlayerYondel(&body, &role, yondel, player);
        // Begin chooses the layer and local updating by these flags, so they are set first.
        joined->IsSelfYondel = joined->IsLocalCharacter = id == 1;
        battle.FieldYondelCharacters[id] = joined;
        if (id == 1) battle.SelfBattleCharacter = joined.get();
        Begin(*joined, team);
        return *joined;
    }
    /// Adds a monster with an AI. With `isLocal`, this client runs it.
    YondelBattleFieldCharacterAIMob& Release(std::uint32_t id, std::uint32_t team, Vec3 place, bool isLocal = true)
    {
        const yondelbattle_npc_struct npc{.baseinformation = {.objectid = id, .teamid = team}};
        const auto released = std::make_shared<YondelBattleFieldCharacterAIMob>(npc, &aiCharacter, &monster, &weapons);
        Place(*released, id, team, place).InitializeAsFieldAIMob(&monster, npc, aiCharacter, weapons);
        battle.FieldAICharacters[id] = released;
        // Account 0 differs from this client's 7. Begin reads IsLocalCharacter, so the controller
        // is settled before it.
        released->UpdateAIControllerId(isLocal ? battle.SelfAccountID : 0);
        Begin(*released, team);
        released->MakeAgent(place);
        return *released;
    }

    /// Adds an AI yondel with these parts, which are loaded some frames later.
    YondelBattleFieldCharacterAIYondel& ReleaseYondel(
        std::uint32_t id, std::uint32_t team, Vec3 place, std::vector<YondelBattleFieldPartInfo> parts)
    {
        const yondelbattle_yondel_struct yondel{.baseinformation = {.objectid = id, .teamid = team}};
        const auto released =
            std::make_shared<YondelBattleFieldCharacterAIYondel>(yondel, &role, &body, &aiCharacter, &yondelWeapons);
        Place(*released, id, team, place).InitializeAsFieldAIYondel(&body, yondel, aiCharacter, yondelWeapons);
        released->BattleData->CreateYondelParts(std::move(parts), {}, true);
        battle.FieldAICharacters[id] = released;
        released->UpdateAIControllerId(battle.SelfAccountID);
        Begin(*released, team);
        released->MakeAgent(place);
        return *released;
    }

    // Destroyed after the records declared below it. The stage's destructor has by then released
    // the fighters, which were given pointers to those records.
    YondelBattleManager battle;
    YondelBattleGameData game{.gameType = YondelBattleGameType::PvE};
    YondelTableData body{.radiusPhysique = 1};
    YondelBattleRoleData role{.acceleration = 20, .maxSpeed = 10};
    MobData monster{.bodyRadius = 1};
    YondelBattleAICharacterData aiCharacter{.code = 3, .characterType = YondelBattleCharacterType::Mob};
    YondelBattleAIMobSetData weapons;
    YondelBattleAIYondelSetData yondelWeapons;

private:
    // Asks for the instance in every frame, so the scene must not be updated once FinalizeManager
    // has removed it.
    struct BattleDriver : Component {
        void OnUpdate() override { YondelBattleManager::GetInstance()->OnUpdate(); }
    };

    YondelBattleBattleData& Place(
        YondelBattleFieldCharacterBase& fighter, std::uint32_t id, std::uint32_t team, Vec3 place)
    {
        // As a child of the battle's root, the object goes when ClearFighters destroys that root.
        SceneObject& object = scene.Create("fighter " + std::to_string(id), &battle.YondelBattleObjectRoot->transform);
        object.transform.SetPosition(place);
        YondelBattleBattleData& data = object.Add<YondelBattleBattleData>();
        data.TeamId = team;
        auto& mover = object.Add<Mover>();
        // With its centre at 1.6 and a height of 3, the shape reaches from 0.1 to 3.1 above the
        // fighter's origin.
        mover.center = Vec3(0, 1.6f, 0);
        mover.radius = 1.5f;
        mover.height = 3;
        mover.Changed();
        data.CharacterCtrl = &mover;
        fighter.BattleData = &data;
        fighter.BattleCharacterController = &object.Add<YondelBattleFieldCharacterController>();
        return data;
    }
    void Begin(YondelBattleFieldCharacterBase& fighter, std::uint32_t team)
    {
        YondelBattleBattleData& data = *fighter.BattleData;
        // The inner assignment happens first, so the maximum is in place when the current value is
        // set, and the fighter starts with full health.
        data.SetNowHp(data.MaxHp = 1000);
        fighter.BattleCharacterController->SetupBattleData(data);
        fighter.BattleCharacterController->SetupDefualtPosition(data.Position());
        fighter.BattleCharacterController->SyncPositionAndRotation(data.Position(), 0, true);
        fighter.BattleCharacterController->SetAsLocalUpdate(fighter.IsLocalCharacter);
        // The own yondel is tested first because it normally is in the own team as well, and would
        // otherwise get the layer of a teammate.
        if (fighter.IsSelfYondel)
            data.SetSelfLayer();
        else if (team == battle.SelfTeamID)
            data.SetPlayerLayer();
        else
            data.SetEnemyLayer();
    }
};

} // namespace yondel
