#pragma once
namespace yondel {

/// What a notice of battle power is about.
enum class NotificationKind { None, Character, Team, Yondel };

/// Which powers it has to work out anew. That of the team always is.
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
