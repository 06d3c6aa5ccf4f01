#pragma once
#include "characters/pickers/ui_character_multi_select_list.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellSmall;

/// The panel beside the list, with the selected characters and the button for what to do with them.
class UIMultiSelectRightLayout : public UIView {
public:
    void SetUp(UICharacterMultiSelectList& list);
    void Clear();
    void OnClickCancel();
    virtual void OnClickOK() = 0;

protected:
    virtual std::uint32_t SelectableNum() const = 0;
    virtual std::string TitleText() const = 0;
    virtual std::string OKButtonText() const = 0;
    virtual void OnSetUp() = 0;
    /// Whether the preview of the character shows a warning.
    virtual bool IsPrecious(const CharacterInventoryInfo&) const { return false; }

    Ref<UICharacterMultiSelectList> charaMultiList;

private:
    void OnCellTap(const CharacterInfos& selected);

    Field<Template<UICharacterCellSmall>> cellBase{"cellBase"};
    Field<Ref<UITable>> uiTable{"uiTable"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, okButtonLabel{"okButtonLabel"};
    Handlers<&UIMultiSelectRightLayout::OnClickOK, &UIMultiSelectRightLayout::OnClickCancel> handlers;
    CellList<UICharacterCellSmall> previews;
};

/// Lets the player release monsters.
class UICharacterMultiSelectDischarge : public UIMultiSelectRightLayout {
public:
    void OnClickOK() override;

private:
    std::uint32_t SelectableNum() const override;
    std::string TitleText() const override;
    std::string OKButtonText() const override;
    void OnSetUp() override;
    bool IsPrecious(const CharacterInventoryInfo& monster) const override;
    void OnAppear() override;
    void ListMonsters(const std::vector<std::uint32_t>& gone);
    void OnRecvResponceDischarge(bool success, const std::vector<std::uint32_t>& serials);
    void OnDeleteCharacterInventoryInfo();
};

/// Lets the player select the heroes that they want to meet on the yondel.
class UICharacterMultiSelectHeroTapFavorite : public UIMultiSelectRightLayout {
public:
    void OnClickOK() override;

private:
    std::uint32_t SelectableNum() const override;
    std::string TitleText() const override;
    std::string OKButtonText() const override;
    void OnSetUp() override;
    void OnAppear() override;
    void OnDisappear() override;
    Routine MultiListSetupRoutine();
};

/// Lets the player select several characters for one purpose.
class UICharacterMultiSelectWindow : public FieldWindow {
public:
    void OpenAsBeastDischargeMode();
    void OpenAsHeroTapFavoriteMode();
    void SetupList(std::optional<std::uint32_t> selectableNum, CharacterInfos characterInfo);
    const CharacterInfos& GetSelectedCharaInfo() const { return charaList->GetSelectedInfoList(); }
    void Close() override;

private:
    void OnAppear() override;
    /// Shows the panel `mode` beside the list, and hides the other panel.
    void Show(const Ref<UIMultiSelectRightLayout>& mode);

    Field<Ref<UICharacterMultiSelectList>> charaList{"charaList"};
    Field<Ref<UICharacterMultiSelectDischarge>> dischargeMode{"dischargeMode"};
    Field<Ref<UICharacterMultiSelectHeroTapFavorite>> heroTapFavoriteMode{"heroTapFavoriteMode"};
};

} // namespace yondel
