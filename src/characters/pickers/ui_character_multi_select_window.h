#pragma once
#include "characters/pickers/ui_character_multi_select_list.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICharacterCellSmall;

/// Beside the list: those who are picked, and what is to be done with them.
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
    /// Whether its preview warns the player.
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

/// Lets monsters go.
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

/// Chooses the heroes whom the player likes to meet at his yondel.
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

/// The player picks several characters for one purpose.
class UICharacterMultiSelectWindow : public FieldWindow {
public:
    void OpenAsBeastDischargeMode();
    void OpenAsHeroTapFavoriteMode();
    void SetupList(std::optional<std::uint32_t> selectableNum, CharacterInfos characterInfo);
    const CharacterInfos& GetSelectedCharaInfo() const { return charaList->GetSelectedInfoList(); }
    void Close() override;

private:
    void OnAppear() override;
    /// The other panel is switched off, and with it its input.
    void Show(const Ref<UIMultiSelectRightLayout>& mode);

    Field<Ref<UICharacterMultiSelectList>> charaList{"charaList"};
    Field<Ref<UICharacterMultiSelectDischarge>> dischargeMode{"dischargeMode"};
    Field<Ref<UICharacterMultiSelectHeroTapFavorite>> heroTapFavoriteMode{"heroTapFavoriteMode"};
};

} // namespace yondel
