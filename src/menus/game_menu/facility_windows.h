#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIImagesViewer;
class UIYondelFacilitySelectTalkCell;

/// Shows pictures that explain a facility or another topic.
class UIYondelFacilityDescriptionWindow final : public FieldWindow {
public:
    UIYondelFacilityDescriptionWindow();
    static void Create(std::uint64_t bundleId, std::function<void()> onCloseButtonAction = {});
    void Initialize(std::uint64_t bundleId);

private:
    Field<Ref<UIImagesViewer>> imagesViewer{"imagesViewer"};
};

/// What a facility says when it is placed for the first time.
class UIYondelFacilityFirstInstalledWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Setup(const YondelFacilityData& data);
    void OnClickButton() { Close(); }

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::FieldMenu}); }

    Field<Ref<UILabel>> messageLabel{"messageLabel"}, buttonLabel{"buttonLabel"};
    Handlers<&UIYondelFacilityFirstInstalledWindow::OnClickButton> handlers;
    BackKey<&UIYondelFacilityFirstInstalledWindow::OnClickButton> backKey;
};

/// Lets the player choose what to talk about with a character in the yondel.
class UIYondelFacilitySelectTalkWindow final : public WindowBase {
public:
    using Talks = std::vector<Row<YondelFacilityTalkData>>;
    using OnClickCell = std::function<void(const YondelFacilityTalkData&, bool)>;

    UIYondelFacilitySelectTalkWindow();
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// The talks of these characters whose conditions are met.
    static Talks GatherTalks(const std::vector<std::uint32_t>& baseCharacterSeriesList);
    void Setup(const std::vector<std::uint32_t>& baseCharacterSeriesList, OnClickCell onClickCell);
    void Setup(const Talks& talkDataList, OnClickCell onClickCell);
    static bool IsQuestOrdered(const List<std::uint32_t>& orderQuestConditionCodeList);
    void Close() override;
    void OnClickClose() { Close(); }

private:
    Field<Template<UIYondelFacilitySelectTalkCell>> cellPrefab{"cellPrefab"};
    Field<Ref<UITable>> table{"table"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Handlers<&UIYondelFacilitySelectTalkWindow::OnClickClose> handlers;
    BackKey<&UIYondelFacilitySelectTalkWindow::OnClickClose> backKey;
    CellList<UIYondelFacilitySelectTalkCell> cells;
};

} // namespace yondel
