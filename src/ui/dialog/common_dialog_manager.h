#pragma once
#include "ui/dialog/common_dialog.h"

namespace yondel {

/// The text of a question or notice, optionally with the object that asks: when that object is gone, the question
/// closes without an answer.
struct DialogText {
    template <std::convertible_to<std::string> T> DialogText(T&& text) : text(std::forward<T>(text)) {}
    DialogText(std::string text, const Tracked* asker) : text(std::move(text))
    {
        if (asker) this->asker = asker->Life();
    }
    std::string text;
    std::optional<std::weak_ptr<const void>> asker;
};

/// The game's questions and notices to the player. Without a manager in the scene nothing is asked.
///     CommonDialogManager::Open_YesNo(text, WhileAlive(*this, [this] { Leave(); }));
/// All texts are given as the player sees them, not as keys of the string table.
class CommonDialogManager : public YondelBehaviour, public MonoInstance<CommonDialogManager> {
public:
    using ResultAction = std::function<void()>;
    using Se = std::optional<int>; // a sound effect in place of the button's own

    static void Open_Ok(
        const DialogText& text, ResultAction ok_action = {}, bool isDisplayCommonLayer = false, bool useScroll = false);
    static void Open_OkCancel(const DialogText& text, ResultAction ok_action, ResultAction cancel_action = {},
        bool isDisplayCommonLayer = false, Se okSe = {}, Se cancelSe = {}, bool useScroll = false);
    static void Open_YesNo(const DialogText& text, ResultAction yes_action, ResultAction no_action = {},
        bool isDisplayCommonLayer = false, Se yesSe = {}, Se noSe = {}, bool useScroll = false);
    static void Open_TwoEditedText(const DialogText& text, const std::string& leftText, const std::string& rightText,
        ResultAction yes_action, ResultAction no_action = {}, bool isDisplayCommonLayer = false,
        bool useScroll = false);
    static void Open_TwoEditedTextCancel(const DialogText& text, const std::string& choice1, const std::string& choice2,
        ResultAction yes_action, ResultAction ok_action, const std::string& cancelText = {},
        bool isDisplayCommonLayer = false, Se okSe = {}, Se yesSe = {}, Se cancelSe = {}, bool useScroll = false);

    /// Tells the player that they have too few stones; yes leads to where stones are sold.
    static void Open_StoneCharge(const std::string& text = {}, ResultAction yes_action = {},
        ResultAction no_action = {}, bool isDisplayCommonLayer = false, bool isFromLottery = false,
        bool useScroll = false);
    /// Opens the support form in the device's browser, with details of the device filled in.
    static void Open_OfficialMailForm();
    /// Leads the player to a facility that they need: to the inventory if they own it, to the shop if they can buy it.
    static void CheckInstalledYondelFacility(std::uint64_t facilityID, ResultAction onInstalled,
        ResultAction onHasInventory = {}, ResultAction onReleasable = {}, ResultAction onCantRelease = {});

    // The callbacks of these functions must close the dialog.

    static void OpenOk(
        const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, bool useScroll = false);
    static void OpenOkCancel(const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer,
        Se okSe = {}, Se cancelSe = {}, bool useScroll = false);
    static void OpenYesNo(const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, Se yesSe = {},
        Se noSe = {}, bool useScroll = false);
    static void OpenYesNoCancel(const DialogText& text, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer,
        Se okSe = {}, Se noSe = {}, Se cancelSe = {}, bool useScroll = false);
    static void OpenTwoEditedText(const DialogText& text, const std::string& leftText, const std::string& rightText,
        CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, bool useScroll = false);
    static void OpenTwoEditedTextCancel(const DialogText& text, const std::string& yesText, const std::string& okText,
        const std::string& cancelText, CommonDialog::CB_Dialog cb, bool isDisplayCommonLayer, Se okSe = {},
        Se yesSe = {}, Se cancelSe = {}, bool useScroll = false);
    static void Open(CommonDialog::DialogRequest req, bool isDisplayCommonLayer, bool useScroll = false);

    static bool IsCommonDialogOpened();
    /// Closes all questions without an answer. The actions of their buttons don't run.
    static void ForceClose();
    /// Closes the questions about the current scene without an answer, because another scene is about to load. A notice
    /// that no other dialog covers stays: it may explain the change.
    static void LeaveScene();
    /// Adds a callback for the question that is opened next: it is called if that question closes without an answer.
    static void AddForceCloseAction(ResultAction callback);

    bool IsAvailableDialog() const { return bool(made); }
    /// Created on first use.
    CommonDialog& dialog();
    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override;

private:
    Field<Template<CommonDialog>> dialogPrefab{"dialogPrefab"};
    Ref<CommonDialog> made;
    std::vector<ResultAction> forceCloseActions; // actions for the question that is opened next
};

} // namespace yondel
