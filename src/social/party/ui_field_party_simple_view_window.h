#pragma once
#include <functional>
#include <memory>

namespace yondel {

struct FieldPartyInfo;

/// A party that the player could join.
class UIFieldPartySimpleViewWindow {
public:
    static void Show(const std::shared_ptr<const FieldPartyInfo>& party, std::function<void()> onClose);
};

} // namespace yondel
