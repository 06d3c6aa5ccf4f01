#pragma once

namespace yondel {

/// Exists while a window is made from its template. The window is active for that moment, but OnAppear isn't called.
class WindowMaking {
public:
    WindowMaking() { ++count; }
    WindowMaking(const WindowMaking&) = delete;
    ~WindowMaking() { --count; }
    static bool IsUnderWay() { return count > 0; }

private:
    static inline int count = 0;
};

} // namespace yondel
