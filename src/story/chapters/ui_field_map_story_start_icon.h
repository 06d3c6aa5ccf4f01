#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// An icon on the field map: the portrait of the hero whose story begins there.
class UIFieldMapStoryStartIcon final : public YondelBehaviour {
public:
    /// With the code 0, the placeholder picture is shown.
    void Setup(Transform& target, std::uint32_t iconCode, std::uint32_t iconType);
    void Setup(Transform& target, const IconData& iconData) { Setup(target, iconData.code, iconData.type); }
    void Clear();
    bool IsEmpty() const { return isEmpty; }
    Ref<Transform> targetTrasform;

private:
    void OnDisable() override { Clear(); }

    Field<Ref<UIIcon>> icon{"icon"};
    bool isEmpty = true;
};

} // namespace yondel
