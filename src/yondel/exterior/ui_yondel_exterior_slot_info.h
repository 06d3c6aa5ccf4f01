#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "yondel/exterior/yondel_exterior_slot_model.h"

namespace yondel {

/// One stored exterior, or the one that the yondel wears, which has the number 0.
class UIYondelExteriorSlotInfo : public YondelBehaviour {
public:
    using Action = std::function<void(const YondelExteriorSlotInfo&)>;
    UIYondelExteriorSlotInfo();

    /// Only buttons with an action are shown. An exterior without a body can't be previewed or renamed.
    void SetUp(
        const YondelExteriorSlotInfo& info, Action applyAction, Action previewAction = {}, Action duelAction = {});
    void SetUpCurrent(Action applyAction, Action duelAction);
    void UpdateDescription(const std::string& text);
    /// Marks the exterior that the model shows.
    void PressedButtonSprite(bool isPressed);
    void ShowDuelCheck(bool isUsedInDuels);
    const YondelExteriorSlotInfo& SlotInfo() const { return slotInfo; }

    void OnClickApplyButton() { SafeInvoke(OnUpdateApply, slotInfo); }
    /// The main button. Without a preview action it applies the exterior.
    void OnClickPreviewButton() { SafeInvoke(OnPreview ? OnPreview : OnUpdateApply, slotInfo); }
    void OnClickDuelButton();

private:
    using This = UIYondelExteriorSlotInfo;
    Field<Ref<UILabel>> descriptionLabel{"descriptionLabel"};
    Field<Ref<UIButton>> changeButton{"changeButton"}, descriptionChangeButton{"descriptionChangeButton"},
        duelButton{"duelButton"};
    Field<Ref<SceneObject>> pressedMark{"pressedMark"}, selectedDuelCheckSprite{"selectedDuelCheckSprite"};
    Handlers<&This::OnClickApplyButton, &This::OnClickPreviewButton, &This::OnClickDuelButton> handlers;
    YondelExteriorSlotInfo slotInfo;
    Action OnUpdateApply, OnPreview, OnUpdateDuelYondelParts;
};

} // namespace yondel
