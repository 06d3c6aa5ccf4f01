/*
 * Finds widgets by name, caption or class, looking again at intervals until the wanted one is
 * there, and then operates it once.
 */
#include "tools/debug/automation/screen_steps.h"

#include "engine/text.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"

namespace yondel {

// The root is tested again after each wait, because it may be destroyed in the meantime.
Routine ScreenSteps::PushButton(Ref<Transform> root, std::string buttonName)
{
    while (root) {
        for (UIButton* button : root->object.Below<UIButton>())
            if (button->object.name == buttonName) co_return button->OnClick();
        co_await Seconds(lookInterval);
    }
}

Routine ScreenSteps::PushLabel(Ref<Transform> root, std::string caption)
{
    while (root) {
        for (UIButton* button : root->object.Below<UIButton>()) {
            const UILabel* label = button->object.FirstBelow<UILabel>();
            // Compares only as many characters as the caption has: "login" matches "Login 2", but
            // a label shorter than the caption fails.
            if (label && EqualIgnoringCase(std::string_view(label->Text()).substr(0, caption.size()), caption))
                co_return button->OnClick();
        }
        co_await Seconds(lookInterval);
    }
}

Routine ScreenSteps::EnterText(std::string text)
{
    const Ref<UIInput> input = co_await FindObjectOfTypeAsync<UIInput>();
    input->SetValue(text);
}

} // namespace yondel
