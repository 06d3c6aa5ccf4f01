#pragma once
#include "engine/ui/reporting.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_label.h"

#include <any>

namespace engine {

/// Lets the player choose one of several texts from a list that opens over everything else.
class UIPopupList : public Component, public TouchListener, public Reporting<UIPopupList> {
public:
    Field<Calls> onChange{"onChange"};
    Field<std::vector<std::string>> items{"items"};
    std::vector<std::any> itemData;     // a value for each item; may be shorter than the list of items
    Field<Ref<UILabel>> label{"label"}; // shows what is chosen
    Field<int> fontSize{"fontSize", 26};

    void Clear();
    void AddItem(std::string text, std::any data = {});
    /// The chosen item; empty until something is chosen.
    const std::string& Value() const { return value; }
    template <class T> const T* Data() const
    {
        const std::any* found = FindData(value);
        return found ? std::any_cast<T>(found) : nullptr;
    }
    void SetValue(const std::string& text, bool notify = true);

    bool IsOpen() const { return bool(opened); }
    void Open();
    void Close();

    void OnClick() override;
    void OnSelect(bool on) override;
    void OnDisable() override { Close(); }

private:
    const std::any* FindData(const std::string& text) const;
    std::string value;
    Ref<SceneObject> opened;
};

} // namespace engine
