#pragma once
#include "core/shared.h"
#include "items/spending/result_effect.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;

/// A stat with its change, or a skill and what it has evolved into.
class UIAnimaEnhanceValueCell : public YondelBehaviour {
public:
    struct Line {
        std::string name, value, change;
        bool isUp = true;
    };
    void Setup(const Line& line);

private:
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, valueLabel{"valueLabel"}, plusLabel{"plusLabel"};
    Field<Color> plusColor{"plusColor"}, minusColor{"minusColor"};
};

/// Lists how anima have changed a character.
class AnimaEnhanceValueList : public FieldWindow {
protected:
    void Show(const CharacterInventoryInfo& character, const std::vector<UIAnimaEnhanceValueCell::Line>& lines);

private:
    Field<Ref<UIItemDataIcon>> charaIcon{"charaIcon"};
    Field<Ref<UILabel>> charaNameLabel{"charaNameLabel"}, nothingLabel{"nothingLabel"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<UIAnimaEnhanceValueCell>> animaEnhanceValueCell{"animaEnhanceValueCell"};
    CellList<UIAnimaEnhanceValueCell> cells;
};

/// Shows how opening a node of the anima board, or choosing another effect for it, has changed the character since
/// BackupCharacterParameterAndSkills was called.
class UIAnimaEnhanceResultWindow : public AnimaEnhanceValueList {
public:
    void Setup(const Shared<CharacterInventoryInfo>& character);

private:
    void OnDisappear() override { effect.Clear(); }

    ResultEffect effect;
};

/// Shows how all opened nodes of the anima board have changed the character, with a button that leads to the board, or
/// to the facility that it needs.
class UIAnimaEnhanceValueWindow : public AnimaEnhanceValueList {
public:
    /// `onOpenOtherPage` is called to close the opener before the inventory opens.
    void Setup(
        const Shared<CharacterInventoryInfo>& character, std::function<void()> onOpenOtherPage, bool ignoreOpenButton);
    void OnClickLinkButton();
    void OnClickHelpButton();

private:
    static constexpr std::uint64_t FacilityID = 22'200'240'001;

    Field<Ref<UIButton>> installedLinkButton{"installedLinkButton"}, notInstalledLinkButton{"notInstalledLinkButton"};
    Field<Ref<SceneObject>> limitRoot{"limitRoot"};
    Handlers<&UIAnimaEnhanceValueWindow::OnClickLinkButton, &UIAnimaEnhanceValueWindow::OnClickHelpButton> handlers;
    Shared<CharacterInventoryInfo> characterInventoryInfo;
    std::function<void()> closeOpener;
};

} // namespace yondel
