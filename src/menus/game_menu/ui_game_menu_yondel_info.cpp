/*
 * Shows the yondel's name, level, experience and mana in the game menu and moves the bars towards
 * new values. Events from the field restart one routine for experience and one for mana; workExp
 * and workManaNow keep what is on display, so a restarted routine goes on from there. The
 * experience routine ends at its target, whereas the mana routine keeps polling until the mana is
 * full or the player is gone.
 */
#include "menus/game_menu/ui_game_menu_yondel_info.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/own_player.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/widgets.h"
#include "yondel/parts/yondel_inventory_info.h"

#include "engine/scene.h"

namespace yondel {
namespace {

float Share(std::uint32_t part, std::uint32_t whole)
{
    // An empty whole counts as full, which avoids a division by zero.
    return whole == 0 ? 1 : static_cast<float>(part) / static_cast<float>(whole);
}

/// The experience gained within this level, and the experience that the level takes.
std::pair<std::uint32_t, std::uint32_t> ExpWithin(const YondelLevelTableData& level, std::uint32_t exp)
{
    // Past nextExp there is no next level to measure, so both numbers are equal and the bar is
    // full. Otherwise, with totalExp 100, nextExp 250 and exp 175, the result is 75 of 150, half a
    // bar. exp must not be below totalExp, or the unsigned difference wraps.
    if (level.nextExp < exp) return {level.totalExp, level.totalExp};
    return {exp - level.totalExp, level.nextExp - level.totalExp};
}

} // namespace

UIGameMenuYondelInfo::UIGameMenuYondelInfo() = default;

const YondelMana* UIGameMenuYondelInfo::Mana() { return OwnPlayer() ? &OwnPlayer()->YondelMana : nullptr; }

void UIGameMenuYondelInfo::OnAppear()
{
    if (const auto& field = FieldManager::GetInstance()) {
        Hear<&UIGameMenuYondelInfo::UpdateInfo>(field->NotifyUpdateSelfYondel);
        Hear<&UIGameMenuYondelInfo::UpdateMana>(field->NotifyUpdateSelfYondel);
        Hear<&UIGameMenuYondelInfo::UpdateInfo>(field->NotifyUpdateYondelExp);
        Hear<&UIGameMenuYondelInfo::UpdateMana>(field->NotifyUpdateYondelMana);
    }
    // Starting from the current experience makes the bar appear in place; only later gains are
    // animated.
    if (OwnPlayer()) workExp = OwnPlayer()->YondelExp();
    UpdateInfo();
    UpdateMana();
}

void UIGameMenuYondelInfo::UpdateInfo()
{
    const auto body = FieldManager::YondelBodyInfo();
    const auto level = OwnPlayer() ? OwnPlayer()->YondelLevelData() : nullptr;
    if (!body || !level) return;
    if (beastJoinRarity) beastJoinRarity->SetRarity(level->beastRarityLimit);
    UIUtility::SetLabelText(nameLabel, std::string(OrEmpty(body->Data()).name));
    SetTextKey(levelLabel, "DIC_PARAM_LEVEL_FORMAT", level->level);

    const std::uint32_t exp = OwnPlayer()->YondelExp();
    const auto [gained, width] = ExpWithin(*level, exp);
    if (exp < YondelLevelTableHelper::GetMaxTotalExp())
        SetTextKey(expValueLabel, "DIC_CMN_FRACTION_FORMAT2", gained, width);
    else
        SetTextKey(expValueLabel, "DIC_CMN_MAX");
    // Two routines at once would both advance workExp.
    expAnimation.Stop();
    expAnimation = StartRoutine(AnimateExp(exp));
}

/// The more levels are left to fill, the faster the bar moves.
Routine UIGameMenuYondelInfo::AnimateExp(std::uint32_t exp)
{
    const std::uint32_t lastLevel = OrEmpty(DatabaseAsset::GetInstance().GetYondelLevelData(exp)).level;
    // If the experience has dropped, the bar jumps down at once. This also keeps exp - workExp
    // below from wrapping.
    workExp = std::min(workExp, exp);
    while (const auto level = DatabaseAsset::GetInstance().GetYondelLevelData(workExp)) {
        const auto [gained, width] = ExpWithin(*level, workExp);
        UIUtility::SetProgressBarValue(expBar, Share(gained, width));
        if (workExp == exp) break;
        // From level 3 to level 5 the factor is 3, then 2, then 1. Multiplying by width makes
        // levels of different size fill at the same pace.
        const double speed = double{expGaugeSpeed} * (lastLevel - level->level + 1) * width;
        // At least one point per frame, as a smaller step would be cut to 0 and never arrive.
        const double step = std::max(speed * object.GetScene().time.delta, 1.0);
        workExp += static_cast<std::uint32_t>(std::min<double>(step, exp - workExp));
        co_await NextFrame();
    }
}

void UIGameMenuYondelInfo::UpdateMana()
{
    manaRoutine.Stop();
    manaRoutine = StartRoutine(FollowMana());
}

Routine UIGameMenuYondelInfo::FollowMana()
{
    while (const YondelMana* mana = Mana()) {
        // Read before the waiting below: mana that fills up meanwhile gets one more round, which
        // shows its final value and hides the recovery time.
        const bool isArriveManaMax = mana->IsMax();
        UpdateDisplay(*mana);
        co_await CountManaTo(mana->Now());
        if (isArriveManaMax) break;
        co_await Seconds(manaUpdateIntervalSec);
    }
}

void UIGameMenuYondelInfo::UpdateDisplay(const YondelMana& mana)
{
    workManaMax = mana.Max();
    UIUtility::SetLabelText(manaValueMaxLabel, std::to_string(workManaMax));
    const bool recovers = !mana.IsMax() && mana.RecoveryValue() != 0;
    UIUtility::SetActive(manaRecoveryTimeLabel, recovers);
    if (!recovers) return UIUtility::SetLabelText(manaRecoveryTime, "");
    const TimeSpan left = mana.RecoveryEndTime() - GameTime::Now();
    // Days are turned into hours, so 1 day and 2 hours show as 26.
    SetTextKey(manaRecoveryTime, "DIC_CMN_TIME_HMS_FORMAT", left.Days() * 24 + left.Hours(),
        Format("{0:d2}", left.Minutes()), Format("{0:d2}", left.Seconds()));
}

Routine UIGameMenuYondelInfo::CountManaTo(std::uint32_t end)
{
    // Signed, since mana can also fall. The first time there is no earlier value, so the way is 0
    // and the number appears at once.
    const std::int64_t way = std::int64_t{end} - workManaNow.value_or(end);
    for (std::int64_t left = way; left != 0; co_await NextFrame()) {
        const double perFrame = static_cast<double>(std::abs(way)) * object.GetScene().time.delta / manaAnimTotalSec;
        // From 100 to 40 the way is -60; if perFrame is 1.2, the step is 1, left becomes -59 and
        // 99 is shown. The upper limit makes left end at exactly 0.
        const std::int64_t step = std::clamp<std::int64_t>(static_cast<std::int64_t>(perFrame), 1, std::abs(left));
        left -= left > 0 ? step : -step;
        ShowMana(static_cast<std::uint32_t>(end - left));
    }
    // Needed even when the way is 0, because the maximum may have changed and with it the bar.
    ShowMana(end);
}

void UIGameMenuYondelInfo::ShowMana(std::uint32_t now)
{
    workManaNow = now;
    UIUtility::SetLabelText(manaValueLabel, std::to_string(now));
    UIUtility::SetProgressBarValue(manaBar, Share(now, workManaMax));
    UIUtility::SetProgressBarValue(manaBarAnim, Share(now, workManaMax));
    UIUtility::SetActive(manaBarAnim, now != workManaMax);
}

} // namespace yondel
