#pragma once
#include "core/yondel_behaviour.h"
#include "ui/layout/cell_list.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"

namespace yondel {

/// A column of buttons at the edge of a test scene. It isn't there while the screen is recorded.
class TestSceneButtons final : public YondelBehaviour {
public:
    struct Item {
        std::string caption;
        std::function<void()> press;
    };
    /// For as long as the owner lives. None where the scene has no interface.
    static TestSceneButtons* Create(const Component& owner);
    void Show(const std::string& title, const std::vector<Item>& items);

private:
    void OnUpdate() override;
    Ref<const Component> owner;
    Field<Ref<SceneObject>> content{"content"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UITable>> buttonTable{"buttonTable"};
    Field<Template<UIButton>> buttonPrefab{"buttonPrefab"};
    CellList<UIButton> buttons;
};

} // namespace yondel
