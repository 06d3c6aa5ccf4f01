/*
 * Stages a boss's entrance in step with its status: standby brings the enigma, its effects and the
 * raid weather, alive swaps these effects for those of the boss, and destruction plays the
 * enigma's death. The enigma is made by a routine that may finish after the status has changed, so
 * enigmaStatus is the state shared between OnStatus() and Appear(). The enigma stays in the scene
 * until the destructor deletes it.
 */
#include "yondel/battle/fighters/boss_apparition.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/materials/chara_material_control.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/scenery_effects.h"
#include "field/map/block_manager.h"
#include "field/map/weather/weather_manager.h"
#include "modes/raids/raid_presentation.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_character_base.h"
#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

namespace {

constexpr std::uint32_t enigmaCode = 199'990'000;

void ChangeWeather(int type)
{
    const auto& weather = WeatherManager::GetInstance();
    const auto& block = BlockManager::GetInstance();
    if (weather && block) weather->ReloadWeatherData(block->NowAreaID, 0, type);
}

} // namespace

BossApparition::~BossApparition()
{
    // The routine is stopped first, so that it can't make another enigma after this one has been
    // deleted.
    creation.Stop();
    UIUtility::DeleteObject(enigma);
    ChangeWeather(WeatherManager::NORMAL);
}

void BossApparition::OnStatus(enum_yondelbattle_object_status_type::type status)
{
    namespace of = enum_yondelbattle_object_status_type;
    enigmaStatus = status;
    if (status == of::alive) {
        boss.PlayEffect(EffectID::YondelBattleEnigmaAppearMonster1, false, 10, 0, 1, false);
        boss.PlayEffect(EffectID::YondelBattleEnigmaAppearMonster2, false, 10, 4, 1, false);
        boss.StopEffect(EffectID::YondelBattleEnigmaAppear2);
        boss.StopEffect(EffectID::YondelBattleEnigmaAppear3);
        ChangeWeather(WeatherManager::RAIDNORMAL);
    } else if (status == of::destruction) {
        Play(ACTION_ID::F_DEATH, true);
    } else if (status == of::standby) {
        Create();
        ChangeWeather(WeatherManager::RAID);
    }
}

void BossApparition::Create()
{
    // A repeated standby reuses the enigma. While the routine is still at work, the call does
    // nothing, as the callback will run Appear() anyway.
    if (enigma) return Appear();
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle || !battle->CharacterRoot || !creation.Done()) return;
    const Vec3 place = boss.BattleData ? boss.BattleData->Position() : boss.DefaultPos;
    creation = battle->CharacterRoot->StartRoutine(
        RaidPresentation::CreateEnigma(enigmaCode, place, WhileAlive(*this, [this](SceneObject& made) {
            enigma = &made;
            Appear();
        })));
}

void BossApparition::Appear()
{
    // If the boss became alive while the enigma was being made, OnStatus() has already stopped
    // these effects; starting them now would leave them running.
    if (enigmaStatus == enum_yondelbattle_object_status_type::standby) {
        boss.PlayEffect(EffectID::YondelBattleEnigmaAppear2, false, 80, 0, 1, false);
        boss.PlayEffect(EffectID::YondelBattleEnigmaAppear3, true, 70, 5, 1, false);
    }
    // Passing false also undoes the transparent material of an earlier destruction when the enigma
    // is reused.
    Play(ACTION_ID::F_IDLE, false);
}

void BossApparition::Play(std::uint32_t action, bool isTransparent)
{
    if (!enigma) return;
    if (auto* look = enigma->FirstBelow<EnigumaController>(true)) look->ChangeTransparencyMaterial(isTransparent);
    if (auto* materials = enigma->FirstBelow<CharaMaterialControl>(true)) materials->SetupRenderers();
    if (auto* player = enigma->FirstBelow<ActionController>(true)) player->StartAction(action);
}

} // namespace yondel
