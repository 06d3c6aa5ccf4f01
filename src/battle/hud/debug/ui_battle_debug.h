/*
 * Declares a window whose buttons work on one chosen fighter. A target is picked first, by
 * stepping through the fighters or taking the focused one; the other buttons then use it together
 * with whatever is typed in the input fields. Creating fighters and the two handlers for all
 * characters need no target.
 */
#pragma once
#include "battle/battle_object_data.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// For developers: makes any fighter act, turn or change colour, and creates further ones. Only the order to move
/// reaches the server.
class UIBattleDebug final : public WindowBase {
public:
    void Open() override;
    // Accepts null, which clears the target and makes the label say so.
    void SetTarget(BattleObjectData* fighter);
    void OnClickClose() { Close(); }
    void OnClickPage(int page);
    void OnClickFindTarget(int step);
    void OnClickSetFocusedCharacter();
    void OnClickSkill(int index);
    void OnClickAllCharacterSkill(int index);
    void OnClickPlayAction();
    /// `index` is the button's place in the list.
    void OnClickPlayState(int index);
    void OnClickStateReset();
    void OnClickRotate(int degrees);
    void OnClickAddColor();
    void OnClickDeleteColor();
    void OnClickCreateCharacter();
    void OnClickCreateMob();
    void OnClickAllCharacterMove();

private:
    // A page's place in this list is the number that OnClickPage expects.
    Field<std::vector<Ref<SceneObject>>> PageItemList{"PageItemList"};
    Field<Ref<UILabel>> targetInfoLabel{"targetInfoLabel"};
    Field<Ref<UIInput>> actionIdInput{"actionIdInput"}, colorCodeInput{"colorCodeInput"},
        createCharacterCodeInput{"createCharacterCodeInput"}, createMobCodeInput{"createMobCodeInput"},
        personal1MoveDistanceInput{"personal1MoveDistanceInput"};
    using Self = UIBattleDebug;
    Handlers<&Self::OnClickClose, &Self::OnClickPage, &Self::OnClickFindTarget, &Self::OnClickSetFocusedCharacter,
        &Self::OnClickSkill, &Self::OnClickAllCharacterSkill, &Self::OnClickPlayAction, &Self::OnClickPlayState,
        &Self::OnClickStateReset, &Self::OnClickRotate, &Self::OnClickAddColor, &Self::OnClickDeleteColor,
        &Self::OnClickCreateCharacter, &Self::OnClickCreateMob, &Self::OnClickAllCharacterMove>
        handlers;
    // The back key runs the same method as the close button.
    BackKey<&Self::OnClickClose> backKey;
    // May be null at any time, so each handler checks it before use.
    Ref<BattleObjectData> target;
};

} // namespace yondel
