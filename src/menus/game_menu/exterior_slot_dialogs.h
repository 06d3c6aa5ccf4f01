#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/component.h"
#include "engine/scene_object.h"

namespace yondel {

class UIYondelExteriorSlotInfo;
class YondelFieldData;
struct YondelExteriorSlotInfo;

/// In the exterior editor: saves the yondel's exterior in a slot, or loads the exterior of a slot.
class UIYondelExteriorEditSlotSaveLoadDialog : public Component {
public:
    using Slots = std::vector<YondelExteriorSlotInfo>;

    UIYondelExteriorEditSlotSaveLoadDialog();
    void SetUpSave(const Slots& infos, YondelFieldData& data);
    /// `reset` is called as soon as the player has confirmed which exterior to load.
    void SetUpLoad(const Slots& infos, YondelFieldData& data, std::function<void()> reset);
    void SendYondelSlotSave(const YondelExteriorSlotInfo& info);
    void SendYondelSlotLoad(const YondelExteriorSlotInfo& info);
    void OnClickClose();

private:
    void SetUp(const Slots& infos, std::string_view promptKey,
        void (UIYondelExteriorEditSlotSaveLoadDialog::*apply)(const YondelExteriorSlotInfo&));

    Field<std::vector<Ref<UIYondelExteriorSlotInfo>>> exteriorSlotInfos{"exteriorSlotInfos"};
    Field<Ref<UILabel>> saveLoadLabel{"saveLoadLabel"};
    Handlers<&UIYondelExteriorEditSlotSaveLoadDialog::OnClickClose> handlers;
    Ref<YondelFieldData> currentYondelFieldData;
    std::function<void()> resetUI;
};

/// Gives a slot another name.
class UIYondelExteriorEditDescriptionDialog : public Component {
public:
    UIYondelExteriorEditDescriptionDialog();
    void SetUp(const std::string& description, std::uint32_t slot);
    void OnClickSendChangeDescription();
    void OnClickClose() { object.SetActive(false); }

private:
    Field<Ref<UILabel>> currentDescriptionLabel{"currentDescriptionLabel"};
    Field<Ref<UIInput>> descriptionInput{"descriptionInput"};
    Handlers<&UIYondelExteriorEditDescriptionDialog::OnClickSendChangeDescription,
        &UIYondelExteriorEditDescriptionDialog::OnClickClose>
        handlers;
    std::uint32_t slotNo = 0;
};

} // namespace yondel
