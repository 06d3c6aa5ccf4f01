#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

/// The marker of a warp destination. Usually the template of its map sets its place and its code.
class UIWarpPoint : public YondelBehaviour {
public:
    std::uint32_t Code() const { return warpPointCode; }
    std::uint32_t WarpPointCode() const { return warpPointCode; }
    void SetWarpPointCode(std::uint32_t code) { warpPointCode = code; }
    void SetUp(std::string_view pointName);
    void SetSelectedWarpPoint(bool isSelected);
    void OnClick() { OnClickPoint(*this); }
    Event<UIWarpPoint&> OnClickPoint;

protected:
    Field<Ref<UILabel>> nameLabel{"nameLabel"};

private:
    Field<std::uint32_t> warpPointCode{"warpPointCode"};
    Handlers<&UIWarpPoint::OnClick> handlers;
};

} // namespace yondel
