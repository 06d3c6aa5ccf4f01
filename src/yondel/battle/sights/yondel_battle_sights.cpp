/*
 * Shows the player what happens in the battle: which fighters are in view, the effects of shots
 * and broken parts, and the plates and numbers above fighters. The state falls into three groups,
 * each with its own life: a timer for visibility, lists of effect handles emptied by
 * FinalizeEffect, and the plates, which exist only between InitializeUI and FinalizeUI. Calls that
 * need plates do nothing outside that span, so damage may still arrive after the UI has gone.
 */
#include "yondel/battle/sights/yondel_battle_sights.h"

#include "battle/hud/gauges/head_up_cache.h"
#include "core/names.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/locations/block_event_locations.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/fighters/yondel_battle_field_parts.h"
#include "yondel/battle/fighters/yondel_battle_parts_field_data.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/plates/ui_yondel_battle_conquest_area_info.h"
#include "yondel/hud/plates/ui_yondel_battle_yondel_info.h"
#include "yondel/hud/yondel_battle_field_menu.h"

#include "engine/physics/physics.h"

namespace yondel {

struct YondelBattleSights::Plates {
    HeadUpCache<UIBattleDamageNumber> damageNumberCache{
        ResourceID::BattleDamageNumber, Active3DUIRoot::MakeActive3DUIPart2, IsReusedNumber<32>};
    HeadUpCache<UIYondelBattleYondelInfo> yhondelInfoCache{
        ResourceID::YondelBattleYondelInfo, Active3DUIRoot::MakeActiveBillboard};
    HeadUpCache<UIYondelBattleConquestAreaInfo> conquestInfoCache{
        ResourceID::YondelBattleConquestFieldAreaUI, Active3DUIRoot::MakeActiveBillboard};

    // Yondels and monsters share this cache. The last function tells which plates are free: those
    // whose TargetCharacter is gone.
    template <class Character> void Attach(Character& character)
    {
        yhondelInfoCache.WithNext(
            character, [](auto& plate, Character& target) { plate.SetCharacter(target); },
            [](const UIYondelBattleYondelInfo& plate) { return !plate.TargetCharacter; });
    }
    template <class Use> void ShowNumber(YondelBattleBattleData* target, Use use)
    {
        if (target) damageNumberCache.WithNext(*target, std::move(use));
    }
    ~Plates()
    {
        damageNumberCache.Delete();
        yhondelInfoCache.Delete();
        conquestInfoCache.Delete();
    }
};

YondelBattleSights::YondelBattleSights(YondelBattleManager& battle) : battle(battle) {}
YondelBattleSights::~YondelBattleSights() = default;

// Finds the direction in which a shot at `speed` must start to hit `endPos` under `gravity`. Of
// the two possible angles, the minus sign picks the flatter. With speed 20, gravity 10 and a
// target 20 away at equal height, rest is 120000, the tangent (400 - 346.4) / 200 = 0.268 and the
// angle 15 degrees.
std::optional<Vec3> YondelBattleSights::ReversParabolaLine(Vec3 startPos, Vec3 endPos, float speed, float gravity)
{
    const Vec3 way = endPos - startPos;
    const float distance = glm::length(Horizontal(way)), square = speed * speed;
    const float rest = square * square - gravity * (gravity * distance * distance + 2 * way.y * square);
    const float angle = std::atan((square - std::sqrt(rest)) / (gravity * distance));
    // Out of reach, rest is negative and its root NaN: at 50 away in the example it is 160000 -
    // 250000. Gravity 0 also ends here, as 0 / 0.
    if (std::isnan(angle)) return std::nullopt;
    return Normalized(Horizontal(way)) * std::cos(angle) + upAxis * std::sin(angle);
}

// Which fighters the player can see.

void YondelBattleSights::UpdateYondelVisable()
{
    // Without battle data of the player's own, only a visitor gets the check.
    if (!battle.IsVisitor && !battle.SelfBattleData()) return;
    constexpr float next_check_visable_time = 0.5f;
    nextCheckVisabkeTimeLeft -= Scene::Current().time.delta;
    if (nextCheckVisabkeTimeLeft > 0) return;
    // Added, not assigned, so a late frame doesn't stretch the rhythm: at -0.03 the next check is
    // due in 0.47.
    nextCheckVisabkeTimeLeft += next_check_visable_time;
    const SceneObject* camera = CameraUtil::FindMainCameraObject();
    if (!camera) return;
    battle.ForEachCharacter([&](YondelBattleFieldCharacterBase& character) {
        CheckVisableAndBehindCover(character, camera->transform.Position());
    });
}

// The distance is stored even for living fighters out of range, but IsBehindTheCover is renewed
// only for those in view and otherwise keeps its last value. A fighter behind cover still counts
// as visible; one exactly at SelfTargetSearchRange doesn't.
void YondelBattleSights::CheckVisableAndBehindCover(YondelBattleFieldCharacterBase& character, Vec3 cameraPos) const
{
    character.IsVisable = false;
    if (!character.BattleData || character.IsDead()) return;
    const Vec3 eye = character.BattleData->Position() + visable_check_world_offset;
    const float distance = character.BattleData->DistanceToSelfCamera = glm::distance(eye, cameraPos);
    if (distance >= battle.SelfTargetSearchRange) return;
    character.IsVisable = true;
    character.IsBehindTheCover =
        PhysicsOf(Scene::Current()).Line(eye, cameraPos, LayerUtility::MapCollision).has_value();
}

// Effects of hits, starts and broken parts.

void YondelBattleSights::InitializeEffect() { FinalizeEffect(); }

// InitializeEffect runs this too, so effects start from empty lists.
void YondelBattleSights::FinalizeEffect()
{
    bulletHitEffectList.clear();
    groundHitEffectList.clear();
    partsBrokenEffects.clear();
    // Otherwise shots would stay in the air, with their sounds, behind the result window.
    if (const auto& bullets = YondelBattleBulletManager::GetInstance()) bullets->DestroyAll();
}

void YondelBattleSights::CreateStartEffect()
{
    const bool isPvE = battle.CurrentGameData && battle.CurrentGameData->gameType == YondelBattleGameType::PvE;
    auto* root = EffectRootController::FindEffectRoot();
    if (auto* camera = Active3DUIRoot::UICamera(); root && camera)
        root->CreateTransformEffectToController(
            {.id = EffectID::YondelBattleBattleStartCameraEffect}, {.target = &camera->transform});
    // Doesn't depend on the root or the camera found above, so this and the sound are requested
    // even if the camera effect is left out.
    EffectRootController::CreateOneShotUIEffect(
        {.id = isPvE ? EffectID::YondelBattleBattleStartUIEffectPVE : EffectID::YondelBattleBattleStartUIEffectPVP});
    const SceneObject* ears = CameraUtil::FindMainCameraObject();
    SoundManager::OneShotSE(isPvE ? Sound::SEID::YondelBattleRoundStartPvE : Sound::SEID::YondelBattleRoundStartPvP,
        ears ? ears->transform.Position() : Vec3(0));
}

void YondelBattleSights::OnYondelPartBroken(std::uint32_t objectId, std::uint32_t slotId)
{
    const auto* character = battle.GetFieldCharacter(objectId);
    const auto slots = character && character->BattleData ? character->BattleData->FieldPartsController : nullptr;
    const auto slot = static_cast<YondelBattleYondelPartsSlot>(slotId);
    const auto* part = slots ? slots->GetPartCharacter(slot) : nullptr;
    if (!part || !part->fieldPartData) return;
    // Done before the limits below, so a broken part disappears even when no effect is added.
    slots->ShowSlot(slot, false);

    constexpr std::size_t max_part_broken_effect_count = 20;
    auto* root = EffectRootController::FindEffectRoot();
    // Each object gets one effect at a time: a second broken part adds none until
    // RemovePartsBreakEffect has erased the entry.
    if (!root || partsBrokenEffects.size() >= max_part_broken_effect_count || partsBrokenEffects.contains(objectId))
        return;
    // Attached to the part's parent, since an effect is hidden together with the object that it follows, and the part
    // is broken.
    Transform& place = part->fieldPartData->transform;
    root->CreateTransformEffectToController({.id = EffectTransformID::BrokenPartsEffect, .loop = true},
        {.target = place.Parent() ? place.Parent() : &place}, partsBrokenEffects[objectId].Expect());
}

void YondelBattleSights::RemovePartsBreakEffect(std::uint32_t objectID) { partsBrokenEffects.erase(objectID); }

void YondelBattleSights::CreatePopEnemyEffect(BattleObjectData& popEnemy)
{
    BlockEventLocations::CreatePopEnemyEffect(popEnemy.object);
}

void YondelBattleSights::AddHit(Hits& hits, int effectId, float scale, Vec3 pos, Quat turn)
{
    constexpr std::size_t mostEffects = 20;
    // A handle that is still loading can be empty too, so it has to be spared, or its effect would
    // be lost before it appears.
    std::erase_if(hits, [](const EffectHandle& hit) { return !hit && !hit.IsLoading(); });
    // New handles go to the back, so in a burst the oldest effect makes way.
    if (hits.size() > mostEffects) hits.pop_front();
    auto* root = EffectRootController::FindEffectRoot();
    // Effect 0 means that the hit has none.
    if (!root || effectId == 0) return;
    // Scale and turn are captured by value, because the effect may be created after this method
    // has returned.
    root->CreateEffectToController(
        {.id = effectId, .pos = pos}, hits.emplace_back().Expect([scale, turn](EffectController& made) {
            made.transform.SetLocalScale(Vec3(scale));
            made.transform.SetRotation(turn);
        }));
}

// Turns the effect's up axis to the ground's normal; on level ground that is no turn at all.
void YondelBattleSights::CreateGroundHitEffect(int effectId, float scale, Vec3 pos, Vec3 normal)
{
    AddHit(groundHitEffectList, effectId, scale, pos, FromToRotation(upAxis, normal));
}

void YondelBattleSights::CreateBulletHitEffect(int effectId, float scale, Vec3 pos)
{
    AddHit(bulletHitEffectList, effectId, scale, pos, noTurn);
}

// Fighters and areas in the HUD and on plates above them.

void YondelBattleSights::InitializeUI() { plates = std::make_unique<Plates>(); }
void YondelBattleSights::FinalizeUI() { plates = nullptr; }

// Has an effect only while the field menu window exists; nothing is kept here for a window opened
// later.
void YondelBattleSights::SetupSelfYondelHUD(YondelBattleFieldCharacterYondel& character)
{
    if (auto* hud = WindowManager::GetWindow<YondelBattleFieldMenu>()) hud->Setup(&character);
}

void YondelBattleSights::SetupBossCharacterHUD(YondelBattleFieldCharacterBase& character)
{
    if (auto* hud = WindowManager::GetWindow<YondelBattleFieldMenu>()) hud->InitializeHpBossBar(&character);
}

void YondelBattleSights::CreateYhondelUI(YondelBattleFieldCharacterYondel& character)
{
    if (plates) plates->Attach(character);
}

void YondelBattleSights::CreateMobUI(YondelBattleFieldCharacterAIMob& character)
{
    if (plates) plates->Attach(character);
}

void YondelBattleSights::CreateConquestUI(YondelBattleConquestArea& area)
{
    if (!plates) return;
    plates->conquestInfoCache.WithNext(area, [](auto& plate, YondelBattleConquestArea& target) {
        target.FieldUI = &plate;
        plate.InitializeAsFiledUI(target.Position);
        plate.SetUIAcive(target.El.active);
    });
}

bool YondelBattleSights::CreateSituationBar() const
{
    return battle.IsMode(YondelBattleGameMode::Conquest) || battle.IsMode(YondelBattleGameMode::RoomConquestMatch);
}

void YondelBattleSights::MakeDamage(
    const yondelbattle_damage_notifiy_struct& damage, YondelBattleBattleData* to, YondelBattleBattleData* from)
{
    const auto skill = YondelBattleTableHelper::GetYondelBattleSkillData(damage.skillcode);
    // The skill decides between damage and healing, so without its row, or without a source,
    // nothing is shown.
    if (!plates || !from || !skill) return;
    // The amount is compared as unsigned: 3000000000 wouldn't fit an int and is shown as
    // 2147483647.
    const int amount = static_cast<int>(std::min<std::uint32_t>(damage.damage, INT_MAX));
    if (skill->skillType == enum_yondelbattle_skill_type::recover) return MakeRecovery(amount, to);
    plates->ShowNumber(to, [amount, from = Ref(from)](auto& number, const YondelBattleBattleData& target) {
        number.OnDamageYondelBattle(amount, target, from.Get());
    });
}

// The sign tells the kind: 80 is healing by 80, -150 is damage of 150, and 0 is shown as damage of
// 0. No source is passed on for such damage, hence the null.
void YondelBattleSights::MakeConditionDamage(
    const yondelbattle_conditiondamage_notifiy_struct& damage, YondelBattleBattleData* to)
{
    if (damage.damage > 0) return MakeRecovery(damage.damage, to);
    // Widened before the sign is changed, since -2147483648 has no positive counterpart in an int;
    // it becomes 2147483648 and is then capped at 2147483647.
    const int amount = static_cast<int>(std::min<std::int64_t>(-std::int64_t{damage.damage}, INT_MAX));
    if (plates)
        plates->ShowNumber(to, [amount](auto& number, const YondelBattleBattleData& target) {
            number.OnDamageYondelBattle(amount, target, nullptr);
        });
}

void YondelBattleSights::MakeRecovery(int recovery, YondelBattleBattleData* to)
{
    if (plates)
        plates->ShowNumber(to,
            [recovery](auto& number, const YondelBattleBattleData& target) { number.OnRecovery(recovery, target); });
}

} // namespace yondel
