#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

class UIItemDataIcon;

/// A topic about which the player can talk with a character.
class UIYondelFacilitySelectTalkCell : public YondelBehaviour {
public:
    UIYondelFacilitySelectTalkCell();
    /// The cell hides itself if the talk belongs to no story and no quest.
    void Setup(const YondelFacilityTalkData& talk, std::function<void(const YondelFacilityTalkData&, bool)> onClick);
    void OnClick();

private:
    Field<Ref<UILabel>> orderInfoLabel{"orderInfoLabel"}, titleLabel{"titleLabel"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> newCellBadge{"newCellBadge"};
    Handlers<&UIYondelFacilitySelectTalkCell::OnClick> handlers;
    std::function<void(const YondelFacilityTalkData&, bool)> ShowNpcTapEvent;
    Row<YondelFacilityTalkData> talkData;
};

} // namespace yondel
