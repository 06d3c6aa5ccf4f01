#pragma once
#include "core/shared.h"
#include "items/spending/gold_cost.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class UIStackItemCount;

/// A node (checkpoint) of an anima board, for which the player chooses an effect.
struct CheckPointChoice {
    Shared<CharacterInventoryInfo> character;
    AnimaEnhanceData checkpoint;
    Row<PassiveSkillData> current{}; // none while the node is closed
    std::function<void(std::uint32_t passiveSkillCode)> onChosen{};

    List<AnimaEnhanceSkillGroupData> Offered() const;
};

/// The picture and name of the effect that a node of the anima board has. Without an effect a text takes their place.
class UIAnimaEnhanceEffectView : public YondelBehaviour {
public:
    void Show(const CharacterInventoryInfo& character, Row<PassiveSkillData> effect);

private:
    Field<Ref<UIIcon>> skillIcon{"skillIcon"};
    Field<Ref<UILabel>> skillNameLabel{"skillNameLabel"};
};

/// Asks before a small node of an anima board is opened: shows the price, and what still prevents it.
class UIAnimaEnhanceSmallConfirmWindow : public FieldWindow {
public:
    void Setup(const CheckPointChoice& newChoice);
    void OnClickConfirm();

protected:
    void SetSelectedSkill(std::optional<std::uint32_t> code);

    CheckPointChoice choice;

private:
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override { choice = {}; }
    bool IsLarge() const { return choice.checkpoint.checkpointType == CheckPointType::Large; }
    void CheckCanBeOpened();

    Field<Ref<UIItemDataIcon>> uiItemDataIcon{"uiItemDataIcon"};
    Field<Ref<UIAnimaEnhanceEffectView>> selectedEffect{"selectedEffect"};
    Field<Ref<UILabel>> animaPossessionLabel{"animaPossessionLabel"}, animaCostLabel{"animaCostLabel"},
        goldCostLabel{"goldCostLabel"}, messageLabel{"messageLabel"}, confirmButtonLabel{"confirmButtonLabel"};
    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<UIStackItemCount>> goldInfo{"goldInfo"};
    Field<Color> canOpenColor{"canOpenColor", Color{0.7f, 0.74f, 0.82f}};
    Handlers<&UIAnimaEnhanceSmallConfirmWindow::OnClickConfirm> handlers;
    GoldCost goldCost;
    std::optional<std::uint32_t> SelectedSkillCode;
};

/// Asks before a large node of an anima board is opened. The player has to choose its effect first.
class UIAnimaEnhanceLargeConfirmWindow : public UIAnimaEnhanceSmallConfirmWindow {
public:
    void OnClickSelectSkill();

private:
    Handlers<&UIAnimaEnhanceLargeConfirmWindow::OnClickSelectSkill> handlers;
};

class UIAnimaEnhanceSelectSkillCell : public YondelBehaviour {
public:
    void Setup(const Shared<CharacterInventoryInfo>& character, const AnimaEnhanceSkillGroupData& offer,
        std::function<void()> onSelected);
    void MarkIfItShows(std::uint32_t code);
    void OnToggleSelect() { SafeInvoke(SelectedCallBack); }
    void OnClickDetail();

private:
    Field<Ref<UIAnimaEnhanceEffectView>> effect{"effect"};
    Field<Ref<UILabel>> selectableCountLabel{"selectableCountLabel"};
    Field<Ref<SceneObject>> selectMark{"selectMark"}, disableFilter{"disableFilter"},
        detailButtonObj{"detailButtonObj"};
    Handlers<&UIAnimaEnhanceSelectSkillCell::OnToggleSelect, &UIAnimaEnhanceSelectSkillCell::OnClickDetail> handlers;
    Shared<CharacterInventoryInfo> CharaInventoryInfo;
    Row<PassiveSkillData> AnimaEnhanceSkillData;
    std::function<void()> SelectedCallBack; // none when the player has chosen this effect as often as allowed
};

/// Lists the effects that the player can choose for a node of an anima board instead of the current one.
class UIAnimaEnhanceSelectSkillWindow : public FieldWindow {
public:
    void Setup(const CheckPointChoice& choice, std::function<void(std::uint32_t)> onConfirm);
    void OnClickConfirm();

private:
    void OnSkillSelected(std::optional<std::uint32_t> code);

    Field<Ref<UITable>> table{"table"};
    Field<Template<UIAnimaEnhanceSelectSkillCell>> skillCellPrefab{"skillCellPrefab"};
    Handlers<&UIAnimaEnhanceSelectSkillWindow::OnClickConfirm> handlers;
    CellList<UIAnimaEnhanceSelectSkillCell> cells;
    std::optional<std::uint32_t> selected;
    std::function<void(std::uint32_t)> OnConfirmCallBack;
};

/// Shows the effect of an open large node of an anima board.
class UIAnimaEnhanceCheckPointInfoWindow : public FieldWindow {
public:
    void Setup(const CheckPointChoice& newChoice);
    void OnClickChange();

private:
    Field<Ref<UIAnimaEnhanceEffectView>> effect{"effect"};
    Field<Ref<UILabel>> openedLabel{"openedLabel"}, limitLabel{"limitLabel"};
    Handlers<&UIAnimaEnhanceCheckPointInfoWindow::OnClickChange> handlers;
    CheckPointChoice choice;
};

/// Replaces the effect of an open large node of an anima board, for one item. UIAnimaEnhanceWindow closes this window
/// once the server has agreed.
class UIAnimaEnhanceChangeCheckPointWindow : public FieldWindow {
public:
    void Setup(const CheckPointChoice& newChoice);
    void OnClickSelect();
    void OnClickChange();

private:
    using This = UIAnimaEnhanceChangeCheckPointWindow;
    void OnAppear() override;
    void SetChangeSkill(std::uint32_t code);
    void UpdateCanChangeState();

    Field<Ref<UIAnimaEnhanceEffectView>> currentEffect{"currentEffect"}, changeEffect{"changeEffect"};
    Field<Ref<UIItemDataIcon>> costItemIcon{"costItemIcon"};
    Field<Ref<UILabel>> costItemLabel{"costItemLabel"}, warningLabel{"warningLabel"};
    Field<Ref<UIButton>> changeButton{"changeButton"};
    Handlers<&This::OnClickSelect, &This::OnClickChange> handlers;
    CheckPointChoice choice;
    Row<PassiveSkillData> ChangeSkillData;
};

} // namespace yondel
