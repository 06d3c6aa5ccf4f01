#pragma once

namespace yondel {

/// There is one while a window is made from its template. The window is active for that moment, but not opened.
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
