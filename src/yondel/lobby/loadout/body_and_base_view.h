#pragma once
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "yondel/lobby/loadout_presets.h"

namespace yondel {

class UIYondelBattleEquipLoadCharacter;
class UIYondelBattlePartParameterView;

/// A body or base that can be chosen.
struct LoadoutChoice {
    std::uint64_t code = 0; // serial of a body, or code of a base
    IconData icon;
    std::string_view name, description;
};

class UIYondelBattleEqiupLoadExtendInventoryCell final : public YondelBehaviour {
public:
    void Setup(const LoadoutChoice& choice, std::function<void()> newOnClick);
    void SetAsSelected(bool flag);
    void SetAsEquiping(bool flag);
    void OnClickCell() { SafeInvoke(onClick); }

private:
    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, description{"description"};
    Field<Ref<SceneObject>> selectedRootObj{"selectedRootObj"}, equipingRootObj{"equipingRootObj"};
    Handlers<&UIYondelBattleEqiupLoadExtendInventoryCell::OnClickCell> handlers;
    std::function<void()> onClick;
};

/// Lists the bodies for the loadout, or the bases, which determine the yondel's role. While the player is choosing, the
/// yondel shows the tapped body; for bases, their values are compared.
class UIYondelBattleExtendInventoryView final : public YondelBehaviour {
public:
    UIYondelBattleExtendInventoryView(); // defined where the classes of its widgets are complete
    void InitView(Shared<UIYondelBattleEquipLoadCharacter> previewCharacter);
    // The argument is the body or base in use, or 0.
    void OpenAsBodyList(std::uint32_t equipingSerial);
    void OpenAsBaseList(std::uint64_t equipingBaseCode);
    void Close();
    std::function<void(const Shared<YondelBattleBodyExtendInventoryInfo>&)> onBodyInfoConfirm;
    /// A base with another role can't carry the present parts. `removeAll` tells that they have to be removed.
    std::function<void(const Shared<YondelBattleBaseExtendInfo>&, bool removeAll)> onBaseInfoConfirm;
    std::function<void()> onCancel;

    void OnClickInventoryConfirm();
    void OnClickSelectInventoryCancel() { SafeInvoke(onCancel); }

private:
    using This = UIYondelBattleExtendInventoryView;
    enum class List { None, Bodies, Bases };
    void Open(List which, std::uint64_t equipingCode, std::vector<LoadoutChoice> choices);
    void Choose(std::uint64_t code);
    void ShowChoice();
    Routine CreateBodyViewModel(Shared<UIYondelBattleEquipLoadCharacter> yondel, Row<YondelTableData> body);
    void ConfirmBase();

    Field<Template<UIYondelBattleEqiupLoadExtendInventoryCell>> cellTemplate{"cellTemplate"};
    Field<Ref<CarouselTableView>> inventoryTableView{"inventoryTableView"};
    Field<Ref<UIYondelBattlePartParameterView>> roleParameterView{"roleParameterView"};
    Handlers<&This::OnClickInventoryConfirm, &This::OnClickSelectInventoryCancel> handlers;

    CarouselList<UIYondelBattleEqiupLoadExtendInventoryCell, LoadoutChoice> cells;
    Shared<UIYondelBattleEquipLoadCharacter> viewYondelCharacter;
    List list = List::None;
    std::uint64_t equipingItemCode = 0, selectedCode = 0;
    Ref<SceneObject> previewObj; // the body that is being previewed
    Running createBodyModelViewRoutine;
};

} // namespace yondel
