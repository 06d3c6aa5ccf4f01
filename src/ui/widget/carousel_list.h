#pragma once
#include "ui/widget/carousel_table.h"

#include "engine/ui/touch.h"

#include <algorithm>

namespace yondel {

/// The cells of a carousel table; the counterpart of CellList for hundreds of entries:
///     CarouselList<UIMailInfoCell, Shared<MailInfo>> mails;
///     mails.Fill(tableView, cellTemplate, model.GetMailSendList(), &UIMailInfoCell::SetupInfo);
template <class Cell, class T> class CarouselList {
public:
    using SetUp = std::function<void(Cell&, const T&)>;
    /// Identifies an entry.
    using Identity = std::function<std::uint64_t(const T&)>;

    CarouselList() = default;
    /// For entries with a button that acts at once, or whose confirmation doesn't name the entry. After entries have
    /// moved, the list ignores taps for a moment, because the player meant the entry that was there before.
    ///     CarouselList<UIFriendCell, FriendInfo> cells{&FriendInfo::AccountId};
    explicit CarouselList(Identity identity) : identity(std::move(identity)) {}

    /// Shows another list, from its start; `from` may differ from the last call's. `setUp` is called whenever a cell is
    /// to show an entry, also later while the player scrolls. It is destroyed with this list.
    void Fill(const Ref<CarouselTableView>& table, const Template<Cell>& from, std::vector<T> entries, SetUp setUp)
    {
        if (!table || !from) return;
        IgnoreTapsIfMoved(*table, entries);
        if (!Shows(table, from)) Attach(*table, from);
        show = std::move(setUp);
        controller->SetData(std::move(entries));
        table->Reposition();
        if (auto* view = table->object.template Above<UIScrollView>()) view->ResetPosition();
    }
    /// Shows the same list after a change, at the position to which the player has scrolled.
    void Refill(const Ref<CarouselTableView>& table, const Template<Cell>& from, std::vector<T> entries, SetUp setUp)
    {
        if (!Shows(table, from) || Entries().empty()) return Fill(table, from, std::move(entries), std::move(setUp));
        IgnoreTapsIfMoved(*table, entries);
        show = std::move(setUp);
        controller->UpdateData(std::move(entries));
    }
    /// Adds a further page to a list that has been filled.
    void Append(const std::vector<T>& page)
    {
        if (!controller) return;
        std::vector<T> entries = Entries();
        entries.insert(entries.end(), page.begin(), page.end());
        controller->UpdateData(std::move(entries));
    }
    /// The last row has become visible: the moment to request a further page. Called once for each length of the list.
    Event<> OnReachedEnd;
    /// Sets the visible cells up again.
    void Refresh() { Append({}); }
    void Clear()
    {
        if (controller) controller->SetData({});
    }

    const std::vector<T>& Entries() const
    {
        static const std::vector<T> none;
        return controller ? controller->Data() : none;
    }
    /// The cells that the player sees.
    template <class Visit> void ForEachCell(Visit visit) const
    {
        if (!controller) return;
        for (const Ref<SceneObject>& object : controller->ActiveTableCells())
            if (Cell* cell = object ? object->FirstBelow<Cell>(true) : nullptr) std::invoke(visit, *cell);
    }

private:
    void IgnoreTapsIfMoved(const CarouselTableView& table, const std::vector<T>& next) const
    {
        TouchInput& touches = TouchInput::Get();
        if (!identity || touches.Current()) return; // a tap, such as on a tab, has requested other entries
        const std::vector<T>& shown = Entries();
        // New entries at the end don't move the others.
        const bool haveMoved = std::ranges::mismatch(shown, next, {}, identity, identity).in1 != shown.end();
        if (haveMoved) touches.IgnoreQuickTaps(table.object);
    }
    bool Shows(const Ref<CarouselTableView>& table, const Template<Cell>& from) const
    {
        return controller && controller->IsAttachedTo(table) && madeFrom.IsSame(from);
    }
    void Attach(CarouselTableView& table, const Template<Cell>& from)
    {
        auto next = std::make_unique<CarouselTableController<T>>(table, from);
        next->OnRefreshTableCell.Add(*next, [this](const T& entry, SceneObject& object) {
            if (Cell* cell = object.FirstBelow<Cell>(true)) show(*cell, entry);
        });
        next->OnReachedEnd.Add(*next, [this] { OnReachedEnd(); });
        table.AttachController(*next);
        controller = std::move(next);
        madeFrom = from;
    }

    std::unique_ptr<CarouselTableController<T>> controller;
    Template<Cell> madeFrom;
    SetUp show;
    Identity identity;
};

} // namespace yondel
