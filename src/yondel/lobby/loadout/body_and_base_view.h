#pragma once
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "yondel/lobby/loadout_presets.h"

namespace yondel {

class UIYondelBattleEquipLoadCharacter;
class UIYondelBattlePartParameterView;

/// A body or a base that the player can choose.
struct LoadoutChoice {
    std::uint64_t code = 0; // a body's serial, or the code of a base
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

/// The bodies or the bases for the loadout. The yondel shows the body that is tapped until the player decides; bases
/// are compared by their values.
class UIYondelBattleExtendInventoryView final : public YondelBehaviour {
public:
    UIYondelBattleExtendInventoryView(); // where the classes of its widgets are known
    void InitView(Shared<UIYondelBattleEquipLoadCharacter> previewCharacter);
    // With the one in use, or 0.
    void OpenAsBodyList(std::uint32_t equipingSerial);
    void OpenAsBaseList(std::uint64_t equipingBaseCode);
    void Close();
    std::function<void(const Shared<YondelBattleBodyExtendInventoryInfo>&)> onBodyInfoConfirm;
    /// A base of another role can't carry the parts: then they all go.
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
    Ref<SceneObject> previewObj; // the body that is shown for the moment
    Running createBodyModelViewRoutine;
};

} // namespace yondel
