#pragma once
#include "battle/formations/views/paging.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/icon.h"
#include "ui/window/field_window.h"

namespace yondel {

/// One piece of advice. A tap on its picture leads to the feature that it recommends.
class UIInformationFromBattleDefeatCell final : public YondelBehaviour {
public:
    void SetUp(int index);
    void OnClickImage();
    Event<> OnClickImageAction;

private:
    Field<Ref<ReferenceTextureDescription>> picture{"picture"};
    Field<Ref<UILabel>> leftName{"leftName"}, rightName{"rightName"}, massage{"massage"};
    Field<Ref<SceneObject>> buttonCollider{"buttonCollider"};
    Field<int> originId{"originId", 45}; // id of the first advice's picture
    Handlers<&UIInformationFromBattleDefeatCell::OnClickImage> handlers;
    int cellIndex = 0;
};

/// Shows advice after a defeat: several pages, or a single page made for that battle.
class UIInformationFromBattleDefeat final : public FieldWindow, private Paging {
public:
    static void Show();
    void SetUp();
    void Open() override;
    void Close() override;
    void OnSwitchNeedDisplayValue();

private:
    void OnCreate() override;
    void ShowDescription(int descriptionId);

    Field<Ref<SceneObject>> normalWindow{"normalWindow"}, specificWindow{"specificWindow"},
        checkedSprite{"checkedSprite"};
    Field<Template<UIInformationFromBattleDefeatCell>> baseInformationrCell{"baseInformationrCell"};
    Field<std::vector<std::uint64_t>> specificBattleCode{"specificBattleCode"};
    // number of the UIDramaDescription template for the first battle in specificBattleCode; the next ones follow it
    Field<int> specificOriginId{"specificOriginId", 42};
    using Self = UIInformationFromBattleDefeat;
    Handlers<&Self::OnSwitchNeedDisplayValue> handlers;
    CellList<UIInformationFromBattleDefeatCell> cellList;
    Ref<SceneObject> dramaDescription, fieldMenuButtonObject;
};

} // namespace yondel
