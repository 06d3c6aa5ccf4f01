#pragma once
#include "engine/ui/reporting.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_label.h"

namespace engine {

/// A text field. While it is selected, it gets the keys, finished text, and the text that an input method is composing.
class UIInput : public Component, public TouchListener, public Reporting<UIInput> {
public:
    enum class Return { Submit, NewLine };
    enum class Validation { None, Integer, Alphanumeric };

    Field<Calls> onChange{"onChange"}, onSubmit{"onSubmit"};
    Field<Ref<UILabel>> label{"label"};
    Field<std::string> defaultText{"defaultText"}; // shown while no text has been entered
    Field<int> characterLimit{"characterLimit"};   // in UTF-16 units, as the servers count; 0: none
    Field<Return> onReturn{"onReturn", Return::Submit};
    Field<Validation> validation{"validation", Validation::None};
    Field<bool> isPassword{"isPassword"};
    Field<Color> activeTextColor{"activeTextColor"};

    /// Whether an on-screen keyboard covers a part of the picture.
    static bool KeyboardVisible();

    const std::string& Value() const { return value; }
    /// Removes characters that the field doesn't allow, and cuts the text to the limit.
    void SetValue(std::string_view text);
    void SetDefaultText(std::string text);
    bool IsSelected() const { return selected; }
    void SetSelected(bool on);
    void Submit();
    /// The text that the input method has not finished yet.
    const std::string& Composition() const { return composition; }

    void OnCreate() override;
    void OnDisable() override;
    void OnUpdate() override;
    void OnSelect(bool on) override;

private:
    void Insert(std::string_view text);
    void TakeKey(int key);
    void Show();
    std::string Allowed(std::string_view text) const;
    Field<std::string> value{"value"};
    std::string composition;
    std::size_t caret = 0; // byte of the value
    Color inactiveTextColor;
    bool selected = false;
    std::uint64_t selectedFrame = 0;
};
bool ReadName(std::string_view name, UIInput::Return& what);
bool ReadName(std::string_view name, UIInput::Validation& validation);

} // namespace engine
