#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A title with its emblem.
class UIHonorCell : public YondelBehaviour {
public:
    /// Trophy code 0 has no emblem.
    void Setup(std::uint64_t trophyCode, Row<IconData> iconData, const std::string& name);
    /// Without a title, says that the player wears none.
    void Show(Row<TitleTableData> title);

private:
    Field<Ref<UILabel>> honorName{"honorName"};
    Field<Ref<UISprite>> trophySprite{"trophySprite"};
    Field<Ref<UIIcon>> icon{"icon"};
};

/// A title that can be chosen.
class UIHonorColumn : public YondelBehaviour {
public:
    void Init(Row<TitleTableData> title, bool isNew, std::function<void()> onChoose);
    void OnClickColumn() { SafeInvoke(choose); }

private:
    Field<Ref<SceneObject>> newMark{"newMark"};
    Field<Ref<UIHonorCell>> honorCell{"honorCell"};
    Handlers<&UIHonorColumn::OnClickColumn> handlers;
    std::function<void()> choose;
};

/// The window in which the player chooses the title to wear.
class UIHonorInformationWindow : public FieldWindow {
public:
    static void Show();
    void Setup();
    void OnClickHonorColumn(Row<TitleTableData> title);
    void OnClickDecideButton();

private:
    void OnDisappear() override { columns.Clear(); }

    Field<Template<UIHonorColumn>> honorInfoColumnBase{"honorInfoColumnBase"};
    Field<Ref<CarouselTableView>> honorColumnGrid{"honorColumnGrid"};
    Field<Ref<UIHonorCell>> honorCell{"honorCell"};
    Field<Ref<UILabel>> honorDescription{"honorDescription"};
    Handlers<&UIHonorInformationWindow::OnClickDecideButton> handlers;
    CarouselList<UIHonorColumn, Row<TitleTableData>> columns;
    std::uint64_t selectedHonorTitle = 0;
};

} // namespace yondel
