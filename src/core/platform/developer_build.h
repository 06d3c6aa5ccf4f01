#pragma once

namespace yondel {

/// Whether this is a developers' build. Only such a build has debug menus and can bypass the ordinary login.
#ifdef NDEBUG
constexpr bool isDeveloperBuild = false;
#else
constexpr bool isDeveloperBuild = true;
#endif

} // namespace yondel
