#pragma once
#include "core/common.h"

#include <functional>
#include <map>
#include <vector>

namespace yondel {

class WindowBase;

/// Counts who wants something hidden, in categories of its own: 0 is the whole thing, others are parts of it. The
/// target is told once per frame, and only when a count has come from 0 or gone back to it.
class TemporarilyHideInfo {
public:
    /// `count` users now want this category.
    using Reaction = std::function<void(int category, int count)>;
    explicit TemporarilyHideInfo(Reaction reaction = {}) : reaction(std::move(reaction)) {}

    void Register(WindowBase& user, int category);
    void Unregister(WindowBase& user, int category);
    void Reset(int category) { categories[category].users.clear(); }
    bool IsRegistererd(int category) { return Count(category) > 0; }
    /// How many want it; a user that is gone doesn't count.
    int Count(int category);
    /// Tells the target now, whatever it has been told before.
    void Refresh(int category) { reaction(category, Count(category)); }
    void RefreshAll();
    void OnUpdate();

private:
    struct Category {
        std::vector<Ref<WindowBase>> users;
        int told = 0;
    };
    std::map<int, Category> categories;
    std::vector<int> order; // in which the categories were first used
    Reaction reaction;
};

} // namespace yondel
