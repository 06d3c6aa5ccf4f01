#pragma once
#include "ui/widget/carousel_table.h"

namespace yondel {

/// The cells of a carousel table, filled in one go; the counterpart of CellList for hundreds of entries:
///     CarouselList<UIMailInfoCell, Shared<MailInfo>> mails;
///     mails.Fill(tableView, cellTemplate, model.GetMailSendList(),
///         [](UIMailInfoCell& cell, const Shared<MailInfo>& mail) { cell.SetupInfo(mail); });
template <class Cell, class T> class CarouselList {
public:
    using SetUp = std::function<void(Cell&, const T&)>;
    /// `setUp` is called whenever a cell is to show an entry, also later, while the player scrolls. It goes with the
    /// list, and so with the window that has it.
    void Fill(const Ref<CarouselTableView>& table, const Template<Cell>& from, std::vector<T> entries, SetUp setUp)
    {
        if (!table || !from) return;
        if (!controller) {
            controller = std::make_unique<CarouselTableController<T>>(*table, from);
            controller->OnRefreshTableCell.Add(*controller, [this](const T& entry, SceneObject& object) {
                if (Cell* cell = object.FirstBelow<Cell>(true)) show(*cell, entry);
            });
            table->AttachController(*controller);
        }
        show = std::move(setUp);
        controller->SetData(std::move(entries));
        table->Reposition();
        if (auto* view = table->object.template Above<UIScrollView>()) view->ResetPosition();
    }
    void Clear()
    {
        if (controller) controller->SetData({});
    }
    /// The cells that the player sees.
    template <class Visit> void ForEachCell(Visit visit) const
    {
        if (!controller) return;
        for (const Ref<SceneObject>& object : controller->ActiveTableCells())
            if (Cell* cell = object ? object->FirstBelow<Cell>(true) : nullptr) visit(*cell);
    }

private:
    std::unique_ptr<CarouselTableController<T>> controller;
    SetUp show;
};

} // namespace yondel
