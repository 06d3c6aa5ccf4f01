#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/icon.h"
#include "ui/window/field_window.h"

namespace yondel {

/// One piece of advice. Its picture leads to where it can be followed.
class UIInformationFromBattleDefeatCell final : public YondelBehaviour {
public:
    void SetUp(int index);
    void OnClickImage();
    Event<> OnClickImageAction;

private:
    Field<Ref<ReferenceTextureDescription>> picture{"picture"};
    Field<Ref<UILabel>> leftName{"leftName"}, rightName{"rightName"}, massage{"massage"};
    Field<Ref<SceneObject>> buttonCollider{"buttonCollider"};
    Field<int> originId{"originId", 45}; // of the first one's picture
    Handlers<&UIInformationFromBattleDefeatCell::OnClickImage> handlers;
    int cellIndex = 0;
};

/// Advice after a lost battle: page by page, or one page that is made for that battle.
class UIInformationFromBattleDefeat final : public FieldWindow {
public:
    static void Show();
    void SetUp();
    void Open() override;
    void Close() override;
    void OnClickLeftButton() { SetScrollPos(selectPos - 1); }
    void OnClickRightButton() { SetScrollPos(selectPos + 1); }
    void OnClickPagePoint(int page) { SetScrollPos(page); }
    void OnSwitchNeedDisplayValue();

private:
    void SetScrollPos(int select);
    void ShowDescription(int descriptionId);

    Field<Ref<SceneObject>> normalWindow{"normalWindow"}, specificWindow{"specificWindow"},
        checkedSprite{"checkedSprite"};
    Field<Ref<UIInformationFromBattleDefeatCell>> cell{"cell"};
    Field<std::vector<Ref<SceneObject>>> pageMarks{"pageMarks"}; // one for each page
    Field<Ref<UIButton>> leftArrow{"leftArrow"}, rightArrow{"rightArrow"};
    Field<std::vector<std::uint64_t>> specificBattleCode{"specificBattleCode"};
    Field<int> specificOriginId{"specificOriginId", 42}; // of the first of those
    using Self = UIInformationFromBattleDefeat;
    Handlers<&Self::OnClickLeftButton, &Self::OnClickRightButton, &Self::OnClickPagePoint,
        &Self::OnSwitchNeedDisplayValue>
        handlers;
    Ref<SceneObject> dramaDescription, fieldMenuButtonObject;
    int selectPos = 0;
};

} // namespace yondel
