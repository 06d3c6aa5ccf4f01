#pragma once

namespace yondel {

/// Ways around the ordinary login exist only in what developers build for themselves, never in what players get.
#ifdef NDEBUG
constexpr bool isDeveloperBuild = false;
#else
constexpr bool isDeveloperBuild = true;
#endif

} // namespace yondel
