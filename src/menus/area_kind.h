#pragma once
namespace yondel {

/// Dungeons, wars and enigmas are areas in which menus and maps offer other things.
enum class AreaKind { Plain, InstanceDungeon, War, Enigma };

AreaKind CurrentAreaKind();
inline bool IsInSpecialArea() { return CurrentAreaKind() != AreaKind::Plain; }

} // namespace yondel
