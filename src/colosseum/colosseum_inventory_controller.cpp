/*
 * Makes and keeps the units of a colosseum battle. Cards are hidden characters, made once for each
 * deck slot, and serve as patterns for what the player places; units on the map are kept in a
 * separate list. A placed character has id 0 until the server's answer binds it to its real id,
 * while units announced by the server get their id from the start. Loading takes several frames,
 * so a unit that joins with a battle message is registered first and built later in a queue. The
 * static methods reach the current battle's controller and do nothing without one.
 */
#include "colosseum/colosseum_inventory_controller.h"

#include "battle/builders/battle_characters.h"
#include "battle/objects/battle_transmission_object_controller.h"
#include "battle/objects/object_kinds.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/field/field_figures.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_character.h"
#include "colosseum/battle/colosseum_notices.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/teams/deck_cost.h"
#include "core/guarded.h"
#include "core/names.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "net/vectors.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {

namespace {

using Self = ColosseumInventoryController;

/// Far more units than any battle has at once: a replay file comes from another player and may contain any number.
constexpr std::size_t mostUnits = 200;

// Null outside a battle, so each caller has to check it.
Self* Current() { return ColosseumBattle::Current() ? &ColosseumBattle::Current()->RootInventoryController : nullptr; }

/// The name that the log gives to a unit that can't be made. The other units are made all the same.
constexpr const char* unit = "a unit of the colosseum";

} // namespace

Self::ColosseumInventoryController(ColosseumBattle& owner) : battle(owner)
{
    const auto type = battle.IDAndFlag.ColosseumType();
    SceneObject& characters = Scene::Current().Create("RootCharacterObject");
    characters.transform.SetParent(&battle.RootColosseumObject->transform, false);
    root = &CharacterObjectRootController::AddCharacterObjectRootController(characters);

    // Read before the starting amount, because a tutorial starts with a full gauge.
    MaxElixir = GameSettingsHelper::Read_Num<std::uint32_t>("COLOSSEUM_ELIXIR_MAX", 0, "0");
    // The default setting holds several values: a duel event reads the one at index 1, other
    // battles that aren't tutorials the one at index 0.
    const std::uint32_t first = type == enum_colosseum_type::tutorial
                                    ? MaxElixir
                                    : GameSettingsHelper::Read_Num<std::uint32_t>("COLOSSEUM_ELIXIR_DEFAULT",
                                          type == enum_colosseum_type::duel_event ? 1 : 0, "0");
    SetElixir(first, first);
}

Self::~ColosseumInventoryController()
{
    // The routines started on the root use this controller, so they must not run on after it is
    // gone.
    if (root) root->StopRoutines();
}

SceneObject* Self::CreateCharacter(const SceneObject& card)
{
    // An object that carries no colosseum data can't serve as a card and gives null.
    const auto* data = card.Get<ColosseumObjectData>();
    return data && Current() ? &Current()->CreateNonObjectIDCharacter(*data).object : nullptr;
}

std::vector<BattleObjectData*> Self::CreatedCharacters()
{
    std::vector<BattleObjectData*> all;
    if (!Current()) return all;
    // References to units that no longer exist are left out.
    for (const auto& unit : Current()->CreatedCharacterInventory)
        if (unit) all.push_back(unit.Get());
    return all;
}

void Self::RemoveCreatedCharacter(YondelObjectData& character)
{
    // Deletes the object only if it was on the list, so a unit of another owner is left alone.
    if (Current() &&
        std::erase_if(Current()->CreatedCharacterInventory, [&](const auto& unit) { return unit.Get() == &character; }))
        UIUtility::DeleteObject(&character.object);
}

void Self::MakeDamage(int damage, WeakType weakType, Vec3, BattleObjectData& target)
{
    if (Current()) Current()->battle.HeadUps.ShowDamage(damage, weakType, target);
}

void Self::MakeRecovery(int recovery, Vec3, BattleObjectData& target)
{
    if (Current()) Current()->battle.HeadUps.ShowRecovery(recovery, target);
}

// The parameters are taken by value because the routine goes on after the caller's arguments may
// be gone.
Routine Self::CreateCard(
    colosseum_characterinformation_struct character, colosseum_use_team_struct slot, std::uint32_t teamId)
{
    ColosseumCharacter builder(character);
    if (!builder.CanMake()) co_return Log(LogKind::Error, Format("the colosseum has no character {0}", character.code));
    co_await builder.PreloadAsync();
    // A card has object id 0: the server never addresses it, and GetRemoteCharacter doesn't search
    // the cards.
    ColosseumObjectData& card = ColosseumCharacter::MakeRoot(0, teamId);
    card.transform.SetParent(&battle.RootColosseumObject->transform, false);
    builder.Initialize(card, slot);
    // The card only holds data for the hand and for copies; it is not meant to be seen on the map.
    card.object.SetActive(false);
    cards.emplace_back(&card);
}

Routine Self::CreateAll(
    std::vector<colosseum_characterinformation_struct> characters, std::vector<colosseum_use_team_struct> slots)
{
    slots.resize(std::min(slots.size(), ColosseumIDAndFlag::MaxSlotnum));
    for (const auto& slot : slots) {
        const auto serialOf = &colosseum_characterinformation_struct::serial;
        const auto found = std::ranges::find(characters, slot.serial, serialOf);
        // A slot whose serial matches no character stays without a card.
        if (found == characters.end()) continue;
        // Copied first, because the erase below makes `found` invalid.
        const colosseum_characterinformation_struct character = *found;
        // All lent characters have serial 0, so each may fill only one slot.
        if (std::ranges::count(characters, slot.serial, serialOf) > 1) characters.erase(found);
        co_await Guarded(unit, CreateCard(character, slot, battle.IDAndFlag.TeamID));
    }
}

// The enemy's slots aren't given, so their ids and costs are worked out from the order and the
// contents of the deck.
Routine Self::CreateAllEnemy(std::vector<colosseum_characterinformation_struct> characters)
{
    characters.resize(std::min(characters.size(), ColosseumIDAndFlag::MaxSlotnum));
    const auto kindOf = [](const auto& one) { return OrEmpty(CharacterDataOf(one)).baseCharacterCode; };
    std::uint32_t slotId = 0;
    for (const auto& one : characters) {
        // Counts the other characters of the same base kind: if three share one, each of them is
        // priced with 2 copies.
        const auto copies = static_cast<std::uint32_t>(std::ranges::count(characters, kindOf(one), kindOf) - 1);
        const auto cost = static_cast<std::int32_t>(RaisedColosseumCost(OrEmpty(CharacterDataOf(one)), copies));
        // Slot ids start at 1, since 0 means that a character comes from no card. The id advances
        // even if a card fails, so it keeps matching the position in the deck.
        co_await Guarded(unit, CreateCard(one, {++slotId, one.serial, cost}, battle.IDAndFlag.GetEnemyTeamID()));
    }
}

Routine Self::CreateYundel(std::vector<battle_yondel_struct> yondels)
{
    for (battle_yondel_struct& info : yondels) {
        // Checked anew for each yondel, as units may have been added during the last preload.
        if (IsFull()) co_return;
        const auto body = YondelTableHelper::GetYondelTableData(info.bodycode);
        // An unknown body or a position off the map skips this yondel and goes on with the next.
        if (!body || !IsOnEarth(info.baseinformation.position)) continue;
        info.parts.resize(std::min(info.parts.size(), mostUnits)); // each part is a unit, too
        BattleYondelCharacter builder(info, body);
        co_await builder.PreloadAsync();
        SceneObject* made = builder.MakeCharacter();
        if (!made) continue;
        auto& yondel = made->Need<YondelBattleData>();
        made->name = Format("ColosseumYondel_{0}", yondel.ObjectID);
        // Lifts a yondel that would stand below height 0; a height above it is kept.
        info.baseinformation.position.y = std::max(info.baseinformation.position.y, 0.0f);
        PutOnMap(yondel, info.baseinformation);
        root->AddYondelCharacter(*made);
        Utility::AppearCharachter(yondel.transform, yondel.ModelScale, true);
        battle.HeadUps.ShowYondelGauge(yondel);
    }
}

// The common last step for yondels and gimmicks: from here on they are on the list, can be found
// by id and take part in the battle.
void Self::PutOnMap(BattleObjectData& unit, const battle_baseinformation_struct& information)
{
    const auto direction = static_cast<float>(information.position.direction);
    AddCreatedCharacter(unit);
    unit.Name = information.name;
    unit.RemoteCtrl = &unit.object.Need<RemoteObjectController>();
    unit.IsEnable = unit.IsGravityNeglect = true;
    unit.transform.SetPosition(s3cVector(information.position));
    unit.transform.SetRotation(TurnAbout(upAxis, direction));
    // The state controller must hold the same angle as the transform.
    unit.StateCtrl->SetFreeRotateAngle(direction);
}

ColosseumObjectData* Self::GetCharacterInfo(std::uint32_t teamId, std::uint32_t slotId) const
{
    // Both sides number their slots from the start, so a slot id means something only together
    // with its team.
    for (const auto& card : cards)
        if (card && card->TeamId == teamId && card->CardSlotId == slotId) return card.Get();
    return nullptr;
}

std::vector<BattleObjectData*> Self::GetAllColosseumObjectData(std::uint32_t teamId) const
{
    std::vector<BattleObjectData*> team;
    for (const auto& card : cards)
        if (card && card->TeamId == teamId) team.push_back(card.Get());
    return team;
}

ColosseumObjectData& Self::CreateNonObjectIDCharacter(const ColosseumObjectData& card)
{
    // No preload is awaited here, so the character can be returned at once; CreateCard has already
    // preloaded the same record.
    ColosseumCharacter builder(card.ColosseumCharacterData);
    ColosseumObjectData& character = ColosseumCharacter::MakeRoot(0, card.TeamId);
    // The character isn't in CreatedCharacterInventory yet. BindPlaced can find it only after
    // AddCreatedCharacter has been called for it.
    root->AddSelfCharacter(character.object);
    builder.Initialize(character, {.slot_id = card.CardSlotId, .cost = static_cast<std::int32_t>(card.ElixirCost)});
    builder.Embody(character);
    // The two sides face each other: team 2 looks the opposite way. The position is only a start
    // until the character is placed.
    character.Place(Vec3(0), card.TeamId == 2 ? 180 : 0);
    battle.HeadUps.ShowName(character, true);
    return character;
}

// Counts entries, including those whose unit is gone but which haven't been erased.
bool Self::IsFull() const { return CreatedCharacterInventory.size() >= mostUnits; }

void Self::AddCreatedCharacter(BattleObjectData& character)
{
    root->AddPlayerCharacter(character.object);
    CreatedCharacterInventory.emplace_back(&character);
}

BattleObjectData* Self::GetRemoteCharacter(std::uint32_t objectId) const
{
    if (objectId == 0) return nullptr; // the id of all units that the server has not named yet
    for (const auto& unit : CreatedCharacterInventory)
        if (unit && unit->ObjectID == objectId) return unit.Get();
    return nullptr;
}

BattleObjectData* Self::GetActor(std::uint32_t objectId) const
{
    // Units come first; the parts of yondels have no entries of their own in the list, so they are
    // searched through their yondel.
    if (BattleObjectData* unit = GetRemoteCharacter(objectId)) return unit;
    for (const auto& unit : CreatedCharacterInventory)
        if (const auto* yondel = dynamic_cast<YondelBattleData*>(unit.Get()))
            for (const auto& part : yondel->YondelPartsData)
                if (part && part->ObjectID == objectId) return part.Get();
    return nullptr;
}

BattleObjectData* Self::GetYondel(std::uint32_t teamId) const
{
    for (const auto& unit : CreatedCharacterInventory)
        if (unit && unit->IsYondel() && unit->TeamId == teamId) return unit.Get();
    return nullptr;
}

// Sorts a new entry into one of three ways: the player's own card in a live battle is bound to the
// character already placed, a code in the gimmick table makes a special gimmick, and anything else
// makes a new character.
void Self::SetObjectIDMatchingCardSlotNumber(const colosseum_create_character_struct& entry)
{
    const colosseum_characterinformation_struct& character = entry.character;
    // In a replay nobody has placed anything, so even the player's own cards have to be created.
    if (entry.teamid == battle.IDAndFlag.TeamID && entry.slot_id != 0 && !battle.IsReplay()) return BindPlaced(entry);
    if (!GimmickTableHelper::GetGimmickData(character.code)) return CreateNamed(entry);
    // The entry has a single HP value, which serves as both current and maximum.
    PopBattleGimmick({character.code, {.battleobjectid = entry.objectid,
                                          .teamid = entry.teamid,
                                          .name = character.name,
                                          .hp = character.hp,
                                          .maxhp = character.hp,
                                          .position = entry.position,
                                          .scale = 1}},
        true);
}

void Self::BindPlaced(const colosseum_create_character_struct& entry)
{
    for (const auto& unit : CreatedCharacterInventory) {
        auto* placed = dynamic_cast<ColosseumObjectData*>(unit.Get());
        // Id 0 is what tells a waiting character from an earlier one of the same card. If slot 3
        // has a unit with id 41 and a new one with id 0, only the new one is bound.
        if (!placed || placed->ObjectID != 0 || placed->CardSlotId != entry.slot_id) continue;
        placed->ObjectID = entry.objectid;
        placed->MaxHp = entry.character.hp;
        placed->SetNowHp(entry.character.hp);
        placed->transform.SetPosition(placed->OldPosition); // the player may still be dragging the character
        if (placed->NameObject) placed->NameObject->FadeOut();
        Confirm(*placed);
        battle.HeadUps.ShowTimer(*placed);
        // Returning after the first match keeps one answer from naming two characters.
        return battle.RootColosseumEffectController.CreatePlayerEffect(*placed);
    }
}

void Self::CreateNamed(const colosseum_create_character_struct& entry)
{
    // A full map drops the entry silently, whereas a character that can't be shown is logged.
    if (IsFull()) return;
    ColosseumCharacter builder(entry.character);
    if (!builder.CanMake() || !IsOnEarth(entry.position))
        return Log(LogKind::Error, Format("the colosseum can't show character {0}", entry.character.code));
    // The id is given from the start, so messages can find the unit as soon as it is on the list.
    ColosseumObjectData& character = ColosseumCharacter::MakeRoot(entry.objectid, entry.teamid);
    AddCreatedCharacter(character);
    // The cost is left at 0, because the entry doesn't carry one.
    builder.Initialize(character, {.slot_id = entry.slot_id});
    builder.Embody(character);
    character.Place(s3cVector(entry.position), static_cast<float>(entry.position.direction));
    Confirm(character);
    // Units that come from no card appear without a name.
    if (entry.slot_id != 0) battle.HeadUps.ShowName(character, false);
    battle.HeadUps.ShowTimer(character);
    // In a live battle the player's own cards go through BindPlaced, so only a replay brings them
    // here and needs their effect.
    if (battle.IsReplay() && entry.teamid == battle.IDAndFlag.TeamID)
        battle.RootColosseumEffectController.CreatePlayerEffect(character);
    else
        battle.RootColosseumEffectController.CreatePopEnemyEffect(character);
}

void Self::Confirm(ColosseumObjectData& character)
{
    character.IsEnable = true;
    character.SetConfirm(true);
    battle.HeadUps.ShowGauge(character);
}

void Self::StartCharacter(std::uint32_t objectId)
{
    // An unknown id or another kind of unit gives null and is ignored.
    if (auto* character = dynamic_cast<ColosseumObjectData*>(GetRemoteCharacter(objectId)))
        character->IsDeleteTimer = true;
}

// Puts an empty unit on the list at once, so that its id is known and it counts towards the limit,
// and leaves the slow building to the queue.
void Self::PopBattleCharacter(const battle_characterinformation_struct& entry)
{
    if (IsFull()) return;
    const battle_baseinformation_struct& base = entry.baseinformation;
    if (!ColosseumCharacter(entry).CanMake() || !IsOnEarth(base.position))
        return Log(LogKind::Error, Format("the colosseum can't show character {0}", entry.characterinfo.code));
    ColosseumObjectData& character = ColosseumCharacter::MakeRoot(base.battleobjectid, base.teamid);
    AddCreatedCharacter(character);
    CreatePopCharacterFunctions.push_back(Pop(&character, entry));
    // One runner works through the queue, so units are built one at a time in the order of
    // arrival. It is started only when the last one has finished; a running one picks up the new
    // entry itself.
    if (runningPopCharacterFunction.Done()) runningPopCharacterFunction = root->StartRoutine(RunPops());
}

Routine Self::RunPops()
{
    // The entry is removed only after its routine has ended. Entries added meanwhile go to the
    // back and are reached by the same loop.
    for (; !CreatePopCharacterFunctions.empty(); CreatePopCharacterFunctions.pop_front())
        co_await Guarded(unit, std::move(CreatePopCharacterFunctions.front()));
}

Routine Self::Pop(Ref<ColosseumObjectData> character, battle_characterinformation_struct entry)
{
    const battle_baseinformation_struct& base = entry.baseinformation;
    ColosseumCharacter builder(entry);
    co_await builder.PreloadAsync();
    // The unit may have been removed while its resources loaded.
    if (!character) co_return;
    builder.Initialize(*character);
    builder.Embody(*character);
    character->Place(s3cVector(base.position), static_cast<float>(base.position.direction));
    // The HP sent for the unit is set after Initialize, since a unit may join a battle already
    // hurt.
    character->SetNowHp(base.hp);
    Confirm(*character);

    character->RemoteCtrl->Renotify();
    // Both entries are taken out even if only one is used, so that neither is left behind for this
    // id.
    const auto cancel = cancelDictionary.extract(base.battleobjectid);
    const auto move = moveDictionary.extract(base.battleobjectid);
    // A cancel wins over a move: the unit then goes to the cancel's position and the move is
    // dropped.
    if (cancel)
        character->RemoteCtrl->OnRecvMoveCancelNotify(cancel.mapped().position);
    else if (move)
        ColosseumNotices::PlayMove(*character, move.mapped());
}

void Self::PopBattleGimmick(const battle_gimmick_struct& entry, bool isSpecial)
{
    // Returns before the gimmick exists; it appears once its resources have loaded.
    root->StartRoutine(MakeGimmick(entry, isSpecial));
}

// Takes a copy of the entry, since the routine outlives the call that started it.
Routine Self::MakeGimmick(battle_gimmick_struct entry, bool isSpecial)
{
    using enum OBJECT_STATE;
    const auto row = GimmickTableHelper::GetGimmickData(entry.code);
    if (!row || !IsOnEarth(entry.baseinformation.position))
        co_return Log(LogKind::Error, Format("the colosseum can't show gimmick {0}", entry.code));
    BattleGimmickCharacter builder(entry, row);
    co_await builder.PreloadAsync();
    // Checked after the preload, because other units may have filled the map in the meantime.
    if (IsFull()) co_return;
    auto& gimmick = builder.MakeCharacter()->Need<GimmickBattleData>();
    gimmick.object.name = Format("ColosseumGimmick_{0}", gimmick.ObjectID);
    AddObjectStates(gimmick,
        {FAINT, SP_ATK_FAIL, RESURRECTION, STONE, FROZEN, CRYSTAL, SLEEP, INVINCIBLE, VICTORY, ROTATION_REMOTE, STOP});
    CharacterBase::AddHitBattleCollider(gimmick.object, gimmick);
    PutOnMap(gimmick, entry.baseinformation);
    // The gimmick stays hidden at first and has ADVENT as its first state.
    gimmick.StateCtrl->HideStateCharacter(true);
    gimmick.StateCtrl->FirstState = ADVENT;
    // An ordinary gimmick is done once it has its gauge; a special one gets the yondel's kind of
    // gauge instead.
    if (!isSpecial) co_return battle.HeadUps.ShowGauge(gimmick);

    gimmick.ObjectType = ObjectType::SpecialGimmick;
    battle.HeadUps.ShowYondelGauge(gimmick);
    // An opacityType of 0 means no transmission controller; any other value sets one up for the
    // three character layers.
    if (row->opacityType == 0) co_return;
    gimmick.TransmissionObjectCtrl = &gimmick.object.Need<BattleTransmissionObjectController>();
    gimmick.TransmissionObjectCtrl->SetupAndActive(
        LayerUtility::Enemy.Mask | LayerUtility::MyCharacter.Mask | LayerUtility::Friend.Mask, true);
}

} // namespace yondel
