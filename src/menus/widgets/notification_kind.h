#pragma once
namespace yondel {

/// Whose battle power a notice is about.
enum class NotificationKind { None, Character, Team, Yondel };

/// Which powers a notice must compute anew. That of the team always is.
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
