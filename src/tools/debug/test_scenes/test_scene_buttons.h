#pragma once
#include "core/yondel_behaviour.h"
#include "ui/layout/cell_list.h"

#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"

namespace yondel {

/// A column of buttons at the edge of a test scene. It is hidden while the screen is being recorded.
class TestSceneButtons final : public YondelBehaviour {
public:
    struct Item {
        std::string caption;
        std::function<void()> press;
    };
    /// The buttons exist as long as `owner`. Null in a scene without an interface.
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
