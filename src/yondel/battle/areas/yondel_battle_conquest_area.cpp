/*
 * Runs one conquest area: a circle on the ground with a symbol, two effects and a display, owned
 * by a team or by nobody. CheckCharacter and OnCharaDead keep the list of this client's fighters
 * inside and report each change to the server. The server decides who owns or is taking the area,
 * and its messages arrive through the battle's events. UpdateAreaTeamInfo handles the struggle and
 * OnAreaDominated its outcome; both announce the new state through UpdateFieldUI.
 */
#include "yondel/battle/areas/yondel_battle_conquest_area.h"

#include "characters/models/character_object_root_controller.h"
#include "core/game_time.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "resources/resources_manager.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/plates/ui_yondel_battle_conquest_area_info.h"

namespace yondel {

using State = YondelBattleConquestAreaState;

// The radius is the mean of the scale's x and z, so a scale of 20 by 10 gives 15. Like the
// position, it keeps this first value for the area's whole life.
YondelBattleConquestArea::YondelBattleConquestArea(YondelBattleManager& battle, const eventlocation_struct& el)
    : El(el), Position(el.position.x, el.position.y, el.position.z), battle(battle),
      radius((el.scale.x + el.scale.z) / 2)
{
    ResourcesManager::GetInstance().DataLoad(ResourceID::YondelBattleConquestSymbolObj,
        WhileAlive(*this, [this](const std::shared_ptr<const ObjectTemplate>& symbol) {
            // The member has to be named through this, because the constructor's parameter of the
            // same name hides it and isn't captured.
            if (!symbol || !this->battle.CharacterRoot) return;
            SymbolModelObj = &Scene::Current().Make(*symbol);
            SymbolModelObj->transform.SetPosition(Position);
            this->battle.CharacterRoot->AddGimmickCharacter(*SymbolModelObj);
            // Reads the flag when the symbol arrives, so a change made while it was loading is
            // respected.
            SymbolModelObj->SetActive(El.active);
        }));
    // Sets the state and the effects before the display is created for this area.
    UpdateConquestOwnerState();
    battle.CreateConquestUI(*this);
    battle.onRecvObjectDead.Add<&YondelBattleConquestArea::OnCharaDead>(*this);
    battle.onRecvConquestAreaUpdate.Add<&YondelBattleConquestArea::UpdateAreaTeamInfo>(*this);
    battle.onRecvAreaDominated.Add<&YondelBattleConquestArea::OnAreaDominated>(*this);
}

YondelBattleConquestArea::~YondelBattleConquestArea() { UIUtility::DeleteObject(SymbolModelObj); }

// Compares each fighter with the list from the last check and sends only changes. With a radius of
// 15, a step from 16 to 14 away sends one join, and standing at 14 sends nothing more.
void YondelBattleConquestArea::CheckCharacter()
{
    if (!El.active) return;
    battle.ForEachCharacter([&](const YondelBattleFieldCharacterBase& character) {
        if (!character.IsLocalCharacter || character.IsDead() || !character.BattleData) return;
        // Height plays no part, and a fighter exactly on the edge is inside.
        const bool isInside = HorizontalDistance(character.BattleData->Position(), Position) <= radius;
        const bool wasInside = std::ranges::count(ObjListInArea, character.ObjectId) != 0;
        if (isInside == wasInside) return;
        if (isInside)
            ObjListInArea.push_back(character.ObjectId);
        else
            std::erase(ObjListInArea, character.ObjectId);
        battle.SendJoinInConquestArea(isInside, character.ObjectId, El.eventlocid);
    });
}

void YondelBattleConquestArea::OnCharaDead(YondelBattleFieldCharacterBase*, YondelBattleFieldCharacterBase& chara)
{
    // CheckCharacter passes over the dead, so the leave has to be sent here. Only fighters in the
    // list are reported, and those are the ones this client runs. A fighter that lives again
    // inside the area is reported as joining anew.
    if (std::erase(ObjListInArea, chara.ObjectId) > 0)
        battle.SendJoinInConquestArea(false, chara.ObjectId, El.eventlocid);
}

void YondelBattleConquestArea::UpdateConquestOwnerState()
{
    // Team 0 means that nobody owns the area. Blue is the player's own team and red any other, so
    // clients of different teams show the same owner in different colours.
    if (OwnerTeamId == 0) {
        CurrentState = State::None;
        AoEEffectId = EffectID::YondelBattleAoEWhite;
        SymbolEffectId = EffectID::YondelBattleAoESymbolEffectW;
    } else if (OwnerTeamId == battle.SelfTeamID) {
        CurrentState = State::Blue;
        AoEEffectId = EffectID::YondelBattleAoEBlue;
        SymbolEffectId = EffectID::YondelBattleAoeSymbolEffectAlly;
    } else {
        CurrentState = State::Red;
        AoEEffectId = EffectID::YondelBattleAoERed;
        SymbolEffectId = EffectID::YondelBattleSymbolEffectEnemy;
    }
    ChangeSymbolEffect();
}

void YondelBattleConquestArea::ChangeSymbolEffect()
{
    // Released before the check below, so that switching the area off also removes its effects.
    SymbolEffectCtrl.Release();
    AoEEffectCtrl.Release();
    auto* root = EffectRootController::FindEffectRoot();
    if (!El.active || !root) return;
    constexpr float defaultRange = 15; // radius for which the ring effect is made
    root->CreateEffectToController({.id = SymbolEffectId, .loop = true, .pos = Position}, SymbolEffectCtrl.Expect());
    // The ring is scaled to the area's radius: 15 leaves it as made, 30 doubles it.
    root->CreateEffectToController({.id = AoEEffectId, .loop = true, .pos = Position},
        AoEEffectCtrl.Expect(
            [scale = radius / defaultRange](EffectController& ring) { ring.transform.SetLocalScale(Vec3(scale)); }));
}

void YondelBattleConquestArea::UpdateAreaTeamInfo(const yondelbattle_conquest_conquestarea_information& area_info)
{
    if (!El.active || area_info.areaid != El.eventlocid) return;
    // Only the ids change here. CurrentState and the effects keep their colour until
    // OnAreaDominated.
    OwnerTeamId = area_info.ownerteamid;
    AdvantageTeamId = area_info.advantageteamid;
    // Takes the first team with fighters inside that isn't the owner. In an area without an owner,
    // any team present qualifies.
    const auto invader = std::ranges::find_if(
        area_info.teams, [&](const auto& team) { return team.teamid != OwnerTeamId && !team.objects.empty(); });
    InvaderTeamId = invader == area_info.teams.end() ? 0 : invader->teamid;

    const double seconds = (GameTime(area_info.conquesttime) - GameTime::Now()).TotalSeconds();
    // The order of the cases matters: without an invader the area is idle, whatever the advantage
    // says. If the player's team is 1, the owner 2, both are present and team 1 has the advantage,
    // the state is AdvantageBlue.
    UpdateFieldUI(InvaderTeamId == 0                     ? State::Idle
                  : AdvantageTeamId == 0                 ? State::Standing
                  : AdvantageTeamId == battle.SelfTeamID ? State::AdvantageBlue
                                                         : State::AdvantageRed,
        TruncateTo<std::uint64_t>(seconds));
    onAreaBeenTaking(InvaderTeamId);
}

void YondelBattleConquestArea::OnAreaDominated(
    std::uint64_t shield_time, const yondelbattle_conquest_conquestarea_information& area)
{
    if (!El.active || area.areaid != El.eventlocid) return;
    OwnerTeamId = area.ownerteamid;
    AdvantageTeamId = area.advantageteamid;
    InvaderTeamId = 0;
    BarrierRemainTime = static_cast<float>(shield_time);
    // Needs the new OwnerTeamId, and sets the CurrentState that the display and the sound below
    // use.
    UpdateConquestOwnerState();
    UpdateFieldUI(CurrentState, 0);
    // An area that falls back to nobody makes no sound. The sound is played at the camera's
    // position, so it doesn't depend on how far away the area is.
    if (const SceneObject* ears = CameraUtil::FindMainCameraObject(); ears && OwnerTeamId != 0)
        SoundManager::OneShotSE(CurrentState == State::Blue ? Sound::SEID::YondelBattleAllyCapturedArea
                                                            : Sound::SEID::YondelBattleEnemyCapturedArea,
            ears->transform.Position());
    onAreaDominated(OwnerTeamId);
}

void YondelBattleConquestArea::UpdateFieldUI(State state, std::uint64_t seconds)
{
    if (FieldUI) FieldUI->UpdateInfo(state, seconds);
    // Raised even when there is no display, so listeners don't depend on one.
    onStateUpdated(state, seconds);
}

void YondelBattleConquestArea::OnEventLocationUpdate(const eventlocation_struct& el)
{
    if (el.active == El.active) return;
    // Has to come before ChangeSymbolEffect, which reads the active flag from it.
    El = el;
    // With an empty list, fighters who stand inside when the area is switched on again are
    // reported as joining.
    ObjListInArea.clear();
    if (FieldUI) FieldUI->SetUIAcive(El.active);
    ChangeSymbolEffect();
    onAreaActiveUpdated(*this);
    // The symbol may still be loading; in that case the constructor's callback applies the flag.
    if (SymbolModelObj) SymbolModelObj->SetActive(El.active);
}

} // namespace yondel
