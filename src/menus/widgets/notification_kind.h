#pragma once
namespace yondel {

/// Whose battle power a notice is about.
enum class NotificationKind { None, Character, Team, Yondel };

/// Which battle powers have to be computed anew for a notice. The team's always has to be.
namespace NotificationKindExtensions {

constexpr bool NeedUpdateCharacterEntity(NotificationKind kind)
{
    return kind == NotificationKind::None || kind == NotificationKind::Character;
}
constexpr bool NeedUpdateTeamEntity(NotificationKind) { return true; }
constexpr bool NeedUpdateYondelEntity(NotificationKind kind, bool useSavedYondelBattlePower)
{
    return !useSavedYondelBattlePower && (kind == NotificationKind::None || kind == NotificationKind::Yondel);
}

} // namespace NotificationKindExtensions

} // namespace yondel
