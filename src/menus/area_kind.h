#pragma once
namespace yondel {

/// The kinds of areas for which menus and maps offer different things.
enum class AreaKind { Plain, InstanceDungeon, War, Enigma };

AreaKind CurrentAreaKind();
inline bool IsInSpecialArea() { return CurrentAreaKind() != AreaKind::Plain; }

} // namespace yondel
