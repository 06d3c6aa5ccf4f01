#pragma once
#include "masterdata/helpers/string_table_helper.h"
#include "ui/widget/images_viewer.h"
#include "ui/window/field_window.h"

#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"

namespace yondel {

/// A banner that closes when its animation ends.
class UIWarningMessageWindow : public WindowBase {
public:
    enum class Type { Notice, Warning };
    static void OpenWarningMessageWindow(const std::string& message, Type type = Type::Warning);
    WindowTag GetTags() const override { return WindowTag::Field; }
    void SetUp(const std::string& message, Type type);
    void OnAnimationFinished() { Close(); }

private:
    struct SettingData : Record {
        Field<Type> type{"type", Type::Notice};
        Field<Color> color{"color"};
        Field<float> animationSpeed{"animationSpeed", 1};
    };
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
    Field<Ref<AnimationPlayer>> anim{"anim"};
    Field<std::vector<SettingData>> settings{"settings"};
    Handler<&UIWarningMessageWindow::OnAnimationFinished> animationFinished{"OnAnimationFinished"};
};
bool ReadName(std::string_view name, UIWarningMessageWindow::Type& type);

class UIMessageWindow : public FieldWindow {
public:
    static void OpenMessageWindow(const std::string& message);
    void Set(const std::string& text);

private:
    Field<Ref<UILabel>> messageLabel{"messageLabel"};
};
class UILockMessageWindow : public UIMessageWindow {};

/// Opens a dialog with a fixed text when a game button sends its message.
class UIGameButtonDialogMessage : public YondelBehaviour {
public:
    void OnGameButtonDialogMessage();

private:
    Field<std::string> key{"key"};
    Handler<&UIGameButtonDialogMessage::OnGameButtonDialogMessage> message{"OnGameButtonDialogMessage"};
};

/// Asks for one line of text. The caller has to check the text.
class UICommonInputDialog : public WindowBase {
public:
    struct Request {
        std::string title;
        int charaLimit = 0;
        std::string content;                         // the initial text
        std::string defaultContent;                  // the placeholder; empty: a standard text with the limit
        std::string confirmLabelStr, cancelLabelStr; // empty: the standard ones
        std::function<void(const std::string&)> onConfirm;
        std::function<void()> onCancel;
        bool closeOnConfirm = false; // otherwise the caller closes the dialog, once it accepts the text
    };
    static void Open(Request request);
    using WindowBase::Open;
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Setup(Request newRequest);
    void OnClickConfirm();
    void OnClickCancel();

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, confirmLabel{"confirmLabel"}, cancelLabel{"cancelLabel"};
    Field<Ref<UIInput>> uIInput{"uIInput"};
    Handler<&UICommonInputDialog::OnClickConfirm> clickConfirm{"OnClickConfirm"};
    Handler<&UICommonInputDialog::OnClickCancel> clickCancel{"OnClickCancel"};
    BackKey<&UICommonInputDialog::OnClickCancel> backKey;
    Request request;
};

class UICommonDescriptionWindow : public FieldWindow {
public:
    /// Shows the pictures of "UI/Description/Prefab/{0}.asset", where {0} is `scriptObjectPath`.
    static void Create(const std::string& scriptObjectPath);
    void Initialize(const std::string& scriptObjectPath);

private:
    Field<Ref<UIImagesViewer>> imagesViewer{"imagesViewer"};
};

/// A short notice, mostly that something didn't fit into the inventory.
class UIOverflowPopup : public Component {
public:
    enum class Type {
        ITEM_BUY,
        ITEM_GET,
        ITEM_GET_BATTLE_RESULT_GOLD,
        ITEM_GET_BATTLE_RESULT_ITEM,
        ITEM_GET_BATTLE_RESULT_BOTH,
        EQUIP_BUY,
        EQUIP_CREATE,
        EQUIP_MAX_YONDEL_PARTS,
        ACCESSORY_BUY,
        QUEST_REWARD,
        STORY_REWARD,
        MEMORIES_REWARD,
        AUTO_SELL,
        ENIGMA_BATTLE_UNAVAILABLE,
    };
    static void CreateOverflowPopup(SceneObject& parent, Type type);
    void Setup(Type type);
    static std::string GetLabel(Type type);
    void OnDisable() override;

private:
    Routine Vanish();
    Field<Ref<AnimationPlayer>> anim{"anim"};
    Field<Ref<UILabel>> label{"label"};
};

/// Asks for a name by which a list is filtered.
class UINameFilterWindow : public WindowBase {
public:
    /// Called with the entered name when the window closes, except by its close button or the back key.
    Event<const std::string&> OnEndSettingFilter;
    WindowTag GetTags() const override { return WindowTag::Field; }
    void Open() override;
    void Close() override;
    void OnClickCloseButton();
    void OnStart() override;

private:
    Field<Ref<UIInput>> nameInputField{"nameInputField"};
    Handler<&UINameFilterWindow::OnClickCloseButton> clickClose{"OnClickCloseButton"};
    Handler<&UINameFilterWindow::Close> confirm{"Close"};
    BackKey<&UINameFilterWindow::OnClickCloseButton> backKey;
};

} // namespace yondel
