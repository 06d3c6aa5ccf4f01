#pragma once

namespace yondel {

/// There is one while a window is made from its template. For that moment it is active, but nothing of it appears.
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
