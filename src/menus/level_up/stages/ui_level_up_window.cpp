/*
 * Shows a gauge over each character of the battle result and celebrates those who gained a level.
 * UILevelUpWindow::Init matches results to battle objects, works out the levels each one passed
 * through, and hands them to a gauge, whose routines fill the bar and pop up the gains in stats.
 * Only when all gauges stand over their characters are they spread so that they don't overlap.
 * Effects, talk and the notice of battle power follow only for characters with more than one level
 * in their list.
 */
#include "menus/level_up/stages/ui_level_up_window.h"

#include "battle/battle_manager.h"
#include "battle/formations/battle_power_notification_model.h"
#include "battle/objects/object_kinds.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

constexpr std::uint32_t levelUpTalk = 20;

// Each row belongs to the gain label with the same index, so the order here must match that of
// gainLabels.
constexpr struct {
    std::int32_t CharacterParameterInfo::* stat;
    const char* key;
} gains[] = {
    {&CharacterParameterInfo::Hp, "DIC_PARAM_LEVELUP_HP_ADD_FORMAT"},
    {&CharacterParameterInfo::PhysicsAttack, "DIC_PARAM_LEVELUP_PHYSICS_ATTACK_ADD_FORMAT"},
    {&CharacterParameterInfo::PhysicsDefense, "DIC_PARAM_LEVELUP_PHYSICS_DEFENSE_ADD_FORMAT"},
    {&CharacterParameterInfo::MagicAttack, "DIC_PARAM_LEVELUP_MAGIC_ATTACK_ADD_FORMAT"},
    {&CharacterParameterInfo::MagicDefense, "DIC_PARAM_LEVELUP_MAGIC_DEFENSE_ADD_FORMAT"},
};

// May be null, so callers check it before they use the name or the highest level.
Shared<CharacterInventoryInfo> Owned(const PlayerBattleData& player)
{
    return ItemInventoryModel::Get().GetCharacterFromSerial(player.Serial());
}

} // namespace

// Needs at least one level, since it reads the first and the last; UILevelUpWindow::Init skips
// characters with none. A single level means that none was gained, which hides the second label
// and the arrow.
void UILevelUpCharacterGauge::Init(
    const result_character_param_struct& result, const PlayerBattleData& player, const Levels& levelParams)
{
    const auto owned = Owned(player);
    nameLabel->SetText(owned ? owned->Name : "");
    StandOver(player);
    SetTextKey(beforeLevelLabel, "DIC_PARAM_LEVEL_FORMAT", levelParams.front().Level);
    SetTextKey(afterLevelLabel, "DIC_PARAM_LEVEL_FORMAT", levelParams.back().Level);
    UIUtility::SetActive(afterLevelLabel, levelParams.size() > 1);
    UIUtility::SetActive(arrow, levelParams.size() > 1);
    UIUtility::SetActive(noStaminaObject, player.IsNoStamina());
    StartRoutine(Fill(result, levelParams));
    StartRoutine(PopUpGains(levelParams.front(), levelParams.back()));
}

void UILevelUpCharacterGauge::StandOver(const PlayerBattleData& player)
{
    // The height is scaled with the model, so the gauge clears the head of an enlarged character
    // too.
    const Vec3 head = player.CollisionRootTransform().Position() + Vec3(0, player.UIHeight * player.ModelScale, 0);
    transform.SetPosition(Active3DUIRoot::ConvertPosition3Dto2D(head, 0));
    // The projected point is set as a world position and read back as a local one, so that the
    // offsets and the clamp work in the units of the gauge's parent.
    const Vec3 at = transform.LocalPosition();
    transform.SetLocalPosition(
        Active3DUIRoot::ClampToScreenHeight({at.x + uiOffsetX, at.y + uiOffsetY, 0}, clampOffsetY));
}

// Takes its arguments by value, because the routine goes on after Init has returned and the
// caller's list may be gone.
Routine UILevelUpCharacterGauge::Fill(result_character_param_struct result, Levels levels)
{
    const auto within = [](std::uint32_t exp, const CharacterExpData& level) {
        // The signed 64-bit difference keeps experience below the level's start from wrapping; the
        // clamp makes it 0. For a level that begins at 1000 and takes 200, 900 gives 0, 1050 gives
        // 50 and 1300 gives 200.
        return static_cast<float>(std::clamp<std::int64_t>(std::int64_t{exp} - level.totalExp, 0, level.requiredExp));
    };
    for (const CharacterParameterInfo& set : levels) {
        const CharacterExpData level = OrEmpty(set.ExpData());
        if (level.requiredExp == 0) { // there is no higher level
            SetMaxValue(1);
            SetNowValue(1);
            break;
        }
        if (&set != &levels.front()) co_await Seconds(0.1f);
        SetMaxValue(static_cast<float>(level.requiredExp));
        // One pass serves every level: the old experience is clamped to 0 in later levels, and the
        // new one to full in those that were passed. From 150 to 350, with levels that begin at
        // 100 and 300 and take 200 each, the bar runs from 50 to 200, then from 0 to 50.
        SetNowValue(within(result.oldexp, level));
        // The start value stands for a frame before the move to the end value begins.
        co_await NextFrame();
        SetNextValue(within(result.newexp, level));
        co_await Until([this] { return !IsUpdate(); });
    }
}

Routine UILevelUpCharacterGauge::PopUpGains(CharacterParameterInfo before, CharacterParameterInfo after)
{
    for (const auto& label : gainLabels) UIUtility::SetActive(label, false);
    float y = paramStartPosY;
    for (std::size_t i = 0; i < std::min(std::size(gains), gainLabels.size()); ++i) {
        const std::int64_t gain = std::int64_t{after.*gains[i].stat} - before.*gains[i].stat;
        // A stat without a gain is passed over before y moves. If only the first and third stat
        // rose, the third stands one interval below the first.
        if (gain <= 0) continue;
        if (i > 0) y -= paramIntervalY;
        co_await Seconds(0.1f);
        SetTextKey(gainLabels[i], gains[i].key, gain);
        // Runs on its own, so the next label follows after 0.1 seconds instead of waiting for this
        // one to vanish.
        StartRoutine(PopUp(gainLabels[i], y));
    }
}

// The label rises and grows for half a second, rests for paramEraseWaitTime, then swells and fades
// out. It stays active at alpha 0, which is why place, scale and alpha are all reset at the start.
Routine UILevelUpCharacterGauge::PopUp(Ref<UILabel> label, float y)
{
    constexpr float seconds = 0.5f;
    label->object.SetActive(true);
    label->transform.SetLocalPosition({0, -500, 0});
    label->transform.SetLocalScale(Vec3(0));
    label->SetAlpha(1);
    TweenPosition::Begin(label->object, seconds, {0, y, 0});
    TweenScale::Begin(label->object, seconds, Vec3(1));
    co_await Seconds(seconds + paramEraseWaitTime);
    TweenScale::Begin(label->object, seconds, Vec3(1.5f));
    TweenAlpha::Begin(label->object, seconds, 0);
}

// Lists the stats at each level from the old to the new, both included: a rise from 3 to 5 gives
// 3, 4 and 5, and no rise gives one entry. Levels without stats are left out, and without
// character data the list is empty.
UILevelUpCharacterGauge::Levels UILevelUpWindow::GetLevelParams(
    Row<CharacterData> data, std::uint32_t oldexp, std::uint32_t newexp)
{
    const auto levelAt = [&](std::uint32_t exp) {
        return OrEmpty(CharacterExpTableHelper::GetCharacterLevelParamByNowTotalExp(OrEmpty(data).expCode, exp)).level;
    };
    UILevelUpCharacterGauge::Levels levels;
    for (std::uint32_t level = levelAt(oldexp), last = levelAt(newexp); data && level <= last; ++level)
        if (const auto set = CharacterParameterInfo::GetCharacterParameterInfo(data, level)) levels.push_back(*set);
    return levels;
}

void UILevelUpWindow::Init(const std::vector<result_character_param_struct>& resultCharacters)
{
    const auto& battle = BattleManager::GetInstance();
    std::vector<PlayerBattleData*> risen;
    bool isAnyTired = false;
    // Results beyond the number of gauges are not shown. Without a battle the loop is skipped, and
    // the method ends at the check of `risen`.
    for (std::size_t i = 0; battle && i < std::min(resultCharacters.size(), levelUpGaugeList.size()); ++i) {
        const auto& result = resultCharacters[i];
        auto* player = dynamic_cast<PlayerBattleData*>(battle->GetBattleData(result.objectid));
        const auto levels = GetLevelParams(player ? player->charaData : nullptr, result.oldexp, result.newexp);
        // Also catches an object that isn't a player, since it has no character data and thus no
        // levels. Past this point `player` is not null.
        if (levels.empty()) {
            Log(LogKind::Warning, Format("no levels are known of object {0} of the battle's result", result.objectid));
            continue;
        }
        // Called only when there is a gauge to show, so a result without a known character doesn't
        // begin the page.
        Begin();
        if (levels.size() > 1) {
            PlayEffects(*player, levels.back().Level);
            risen.push_back(player);
        }
        // PutSideBySide considers active gauges only, so this also enters the gauge for spreading.
        levelUpGaugeList[i]->object.SetActive(true);
        levelUpGaugeList[i]->Init(result, *player, levels);
        isAnyTired |= player->IsNoStamina();
    }
    UIUtility::SetActive(noStaminaObject, isAnyTired);
    // Has to follow the loop, because Init puts each gauge over its character and would undo the
    // spreading.
    PutSideBySide();
    if (risen.empty()) return;
    if (RealTimeTalkManager::GetInstance()) {
        // One of those who rose speaks for all. The list isn't empty here, so the upper bound is
        // at least 0.
        const int speaker = UIUtility::Random(0, static_cast<int>(risen.size()) - 1);
        RealTimeTalkManager::Request(levelUpTalk, *risen[static_cast<std::size_t>(speaker)], false);
        SoundManager::OneShotSE(Sound::SEID::BattleLevelUp);
    }
    BattlePowerNotificationModel::Instance().NotifyTeamForBattleResult();
}

/// Spreads the gauges if the characters stand closer together than a gauge is wide.
void UILevelUpWindow::PutSideBySide()
{
    std::vector<Transform*> gauges;
    for (const auto& gauge : levelUpGaugeList)
        if (gauge->object.Active()) gauges.push_back(&gauge->transform);
    const auto x = [](const Transform* gauge) { return gauge->LocalPosition().x; };
    // The comparison of neighbours below works only from left to right; the gauges themselves keep
    // their order in levelUpGaugeList.
    std::ranges::sort(gauges, {}, x);
    const auto isCovered = [&](const Transform* left, const Transform* right) {
        return x(right) - x(left) < gaugeWidth;
    };
    // Gauges that are far enough apart stay over their characters. With fewer than two there are
    // no neighbours, so this also guards front() and back() below.
    if (std::ranges::adjacent_find(gauges, isCovered) == gauges.end()) return;
    // The row is centred between the outermost gauges. With a width of 200 and gauges at 0, 50 and
    // 100, it starts at (100 - 400) / 2 = -150 and puts them at -150, 50 and 250.
    float place = (x(gauges.front()) + x(gauges.back()) - gaugeWidth * static_cast<float>(gauges.size() - 1)) / 2;
    for (Transform* gauge : gauges) {
        gauge->SetLocalPosition({place, gauge->LocalPosition().y, 0});
        place += gaugeWidth;
    }
}

void UILevelUpWindow::PlayEffects(const PlayerBattleData& player, std::uint32_t newLevel)
{
    EffectRootController* root = EffectRootController::FindEffectRoot();
    if (!root) return;
    const auto owned = Owned(player);
    // Without an inventory entry the highest level is unknown, and the ordinary effect is used.
    const int head =
        owned && newLevel >= owned->MaxLevel() ? EffectID::LevelMaxHeadEffect : EffectID::LevelUpHeadEffect;
    // The head effect loops, unlike the one for the body, so its handle must be kept to end it.
    root->CreateEffectToController({.id = head, .loop = true, .pos = player.Position() + Vec3(0, levelEffectY, -0.5f)},
        effectObjList.emplace_back().Expect());
    root->CreateEffectToController(
        {.id = EffectID::LevelUpBodyEffect, .pos = player.Position()}, effectObjList.emplace_back().Expect());
}

} // namespace yondel
