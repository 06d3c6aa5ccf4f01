/*
 * Reads the stamina for a kind of battle and shows it with the time until it recovers. Of takes
 * the count and recovery time from the manager, and MinutesToRecovery turns them into a wait by a
 * rule that differs by type. SetupStamina draws the result and also stores the count and maximum
 * in the manager as the retry values.
 */
#include "colosseum/menus/colosseum_stamina.h"

#include "colosseum/colosseum_manager.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using Type = ColosseumMenuType;
constexpr std::int64_t minute = 60'000;

DateTime NextMidnight(DateTime now)
{
    const Calendar today(now, Zone::Local);
    return Calendar(today.year, today.month, today.day + 1).Instant(Zone::Local);
}

/// When duels open next, after those that are open now.
DateTime NextDuels(DateTime now)
{
    const DuelHours hours = DuelHours::At(now, enum_colosseum_type::duel);
    if (!hours.isOpen) return hours.until;
    // One second past the end of the present opening falls in the following period. If duels are
    // open then too, that moment is itself the next opening.
    const DateTime closed = hours.until + TimeSpan{1000};
    const DuelHours later = DuelHours::At(closed, enum_colosseum_type::duel);
    return later.isOpen ? closed : later.until;
}

} // namespace

ColosseumStamina ColosseumStamina::Of(ColosseumMenuType type)
{
    const auto& manager = ColosseumManager::GetInstance();
    // Without a manager the result is an empty stamina, so callers needn't check for one.
    if (!manager) return {};
    switch (type) {
    case Type::Duel:
        return {manager->DuelStamina, manager->DuelStaminaRecoveryTime};
    case Type::ColosseumEvent:
        return {manager->ColosseumEventStamina, manager->ColosseumEventStaminaRecoveryTime};
    case Type::DuelEvent:
        return {manager->DuelEventStamina, manager->DuelEventStaminaRecoveryTime};
    default:
        return {manager->ColosseumStamina, manager->ColosseumStaminaRecoveryTime};
    }
}

// Only the duel event has its own limit; ordinary duels share the colosseum's.
std::uint32_t ColosseumStamina::Maximum(ColosseumMenuType type)
{
    return GameSettingRows::Read_Num<std::uint32_t>(
        type == Type::DuelEvent ? "DUEL_PLAYABLE_MAX" : "COLOSSEUM_STAMINA_MAX", 0, "0");
}

std::int64_t ColosseumStamina::MinutesToRecovery(ColosseumMenuType type, DateTime now) const
{
    // Stamina of these types returns at local midnight, whatever the recovery time says. Part of a
    // minute is dropped here, so 90 seconds give 1.
    if (type == Type::Colosseum || type == Type::DuelEvent) return (NextMidnight(now) - now).milliseconds / minute;
    // Rounds up instead: 90,000 + 59,999 milliseconds make 2 minutes, so the wait reads 0 only
    // once it is over.
    if (type == Type::Duel) return std::max<std::int64_t>((NextDuels(now) - now).milliseconds + minute - 1, 0) / minute;
    const auto interval = GameSettingRows::Read_Num<std::uint32_t>("COLOSSEUM_STAMINA_RECOVERY_TIME", 0, "0");
    // The cap keeps the sum with the interval far inside 64 bits, however large the stored time
    // is.
    const auto since = static_cast<std::int64_t>(std::min<std::uint64_t>(recoveryTime, UINT32_MAX));
    // A recovery time that has already passed gives 0 rather than a negative wait.
    return std::max<std::int64_t>((UnixTime::ConvertSeconds(since + interval) - now).milliseconds, 0) / minute;
}

ColosseumStaminaView::ColosseumStaminaView() = default;

void ColosseumStaminaView::SetupStamina(ColosseumMenuType type)
{
    const ColosseumStamina stamina = ColosseumStamina::Of(type);
    const std::uint32_t maximum = ColosseumStamina::Maximum(type);
    const bool hasIcons = type == Type::Duel || type == Type::ColosseumEvent;
    // With a count of 2 the first two icons light up. Types without icons hide them all, because
    // the comparison is then skipped.
    for (std::uint32_t n = 1; const auto& icon : staminaIcons)
        UIUtility::SetActive(icon, hasIcons && n++ <= stamina.count);
    // The wait is hidden once the stamina is full, although its label is still filled in below.
    UIUtility::SetActive(
        staminaRecoveryTimeObject, (IsDuelKind(type) || IsColosseumKind(type)) && stamina.count < maximum);
    UIUtility::SetLabelText(
        staminaRecoveryTimeLabel, std::to_string(stamina.MinutesToRecovery(type, GameTime::DateTimeNow())));
    SetTextKey(staminaLabel, "DIC_CMN_FRACTION_FORMAT2", stamina.count, maximum);
    if (const auto& manager = ColosseumManager::GetInstance()) {
        manager->IDAndFlag.RetryStamina = static_cast<std::int32_t>(stamina.count);
        manager->IDAndFlag.RetryMaxStamina = static_cast<std::int32_t>(maximum);
    }
}

} // namespace yondel
