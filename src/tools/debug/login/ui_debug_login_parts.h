/*
 * Declares the developers' login page and the cell that shows one debug account. The cell serves
 * twice: as a row of the account list, where a click opens the details, and as the detail panel,
 * whose stored account is the one that login and deletion use. The page switches between four
 * sections under one object, so Open and Close affect the whole page while ShowOnly affects its
 * parts. The handlers at the end connect the buttons and the filter input to the private methods.
 */
#pragma once
#include "boot/account/account_model.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

#include "engine/ui/ui_button.h"

namespace yondel {

/// Shows an account that the login server keeps for developers.
class UIDebugAccountInfo final : public YondelBehaviour {
public:
    using Account = DebugLoginInfo::Account;
    // Holds the unmasked token. The page reads the id, memo and token of the chosen account from
    // here.
    Account AccountInfo;
    void Setup(const Account& account, std::function<void(const Account&)> onSlotDecision = {});

private:
    void OnClickAccount()
    {
        if (OnSlotDecision) OnSlotDecision(AccountInfo);
    }
    // Empty in the detail panel, which is why OnClickAccount tests it before the call.
    std::function<void(const Account&)> OnSlotDecision;
    Field<Ref<UILabel>> memoLabel{"memoLabel"}, timeLabel{"timeLabel"}, tokenLabel{"tokenLabel"};
    Handlers<&UIDebugAccountInfo::OnClickAccount> handlers;
};

/// For developers: the part of the title on which they log in with one of their debug accounts, or make a new one.
class UIDebugLoginParts final : public UIView {
public:
    using Account = DebugLoginInfo::Account;
    // ReadHistory reads this many keys, with the indices 0 to 9.
    static constexpr int historyKeyLimitCount = 10;
    static constexpr float DEBUG_LOGIN_WAIT = 0.3f; // seconds to wait until a login has started

    /// Set by the title: opens the list of worlds.
    std::function<void()> OnClinkWorldList;

    void Open();
    // Only hides the page. A login under way goes on, which the login routines rely on when they
    // close the page as their last step; OnClickClose cancels it as well.
    void Close() { object.SetActive(false); }
    void OpenTopPage();
    // Shows what the list already holds; it sends no request to the server.
    void OpenDebugAccountListPage() { ShowOnly(debugAccountListRoot); }
    void OpenCreateAccountPage() { ShowOnly(createDebugAccountRoot); }
    void OpenDebugAccountListInfoPage(const Account& account);
    /// Makes an account with the entered memo. Asks first if the device would lose an account.
    void OnClickCreateDebugAccountComplete();

    // The ids of the accounts that were opened here, the latest first.
    void AddHistory(std::uint32_t id) { historyList.insert(historyList.begin(), id); }
    void ReadHistory();
    bool IsHistory(std::uint32_t id) const;
    // Index 3 gives "DebugLoginAccountHistory3". OnDestroy and ReadHistory must build the same
    // keys, so both use this method.
    static std::string GetHistoryKey(int index) { return "DebugLoginAccountHistory" + std::to_string(index); }

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnAppear() override;
    void OnDisappear() override;
    void ShowOnly(const Ref<SceneObject>& section);
    // Hides the four sections while the object itself stays active, unlike Close.
    void Hide() { ShowOnly(nullptr); }

    void OnClickNewGame();
    void OnClickTokenDelete();
    void OnClickCacheClear();
    // Both logins take the same path up to OnDebugLoginReady, where the type separates them.
    void OnClickCreateDebugAccount() { Login(DebugLoginInfo::DebugLoginType::CreateAccount); }
    void OnClickDebugLogin() { Login(DebugLoginInfo::DebugLoginType::AccountList); }
    void OnClickDebugLoginAccountDelete();
    void OnClickDebugLoginAccountStart();
    void OnClickDebugOffline();
    void OnClickClose();
    void InvokeOnClickWorldList()
    {
        // The title may leave the callback unset, and the click is then ignored.
        if (OnClinkWorldList) OnClinkWorldList();
    }

    void Login(DebugLoginInfo::DebugLoginType type);
    Routine ReplaceToken();
    Routine CreateDebugAccount(std::string memo);
    Routine CoDebugLogin();
    void UpdateDebugAccountList();
    void OnLoginCancel();
    void OnDebugLoginReady(AccountModel& account);
    void OnRecvResponceDebugAccount(const L2C_response_debug_account& answer);
    void OnRecvResponceDeleteDebugAccount(const L2C_response_delete_debug_account& answer);

    Field<Ref<SceneObject>> menuRoot{"menuRoot"};
    Field<Ref<UIButton>> newGameButton{"newGameButton"}, continueButton{"continueButton"},
        tokenDeleteButton{"tokenDeleteButton"};
    Field<Ref<UILabel>> tokenLabel{"tokenLabel"};
    Field<Ref<SceneObject>> debugAccountListRoot{"debugAccountListRoot"};
    Field<Ref<UIGrid>> debugAccountListGrid{"debugAccountListGrid"};
    Field<Template<UIDebugAccountInfo>> debugAccountInfoPrefab{"debugAccountInfoPrefab"};
    Field<Ref<UIInput>> debugAccountListFilterInput{"debugAccountListFilterInput"};
    Field<Ref<SceneObject>> debugAccountInfoRoot{"debugAccountInfoRoot"};
    Field<Ref<SceneObject>> debugAccountInfoAttachObject{"debugAccountInfoAttachObject"};
    Field<Ref<SceneObject>> createDebugAccountRoot{"createDebugAccountRoot"};
    Field<Ref<UIInput>> debugAccountMemoInput{"debugAccountMemoInput"};
    // Created in OnCreate, so it must not be used before that. Its AccountInfo is the current
    // choice.
    Ref<UIDebugAccountInfo> selectDebugAccountInfo;
    CellList<UIDebugAccountInfo> debugAccountInfoList;
    // An entry's position is also the index of its key in the player prefs, so the newest id is
    // stored under 0. An id appears again each time its account is opened.
    std::vector<std::uint32_t> historyList;
    Running running; // the request that the developer waits for

    using Self = UIDebugLoginParts;
    // These four give an event name of their own to a method, so continuing runs the same code as
    // a new game.
    Handler<&Self::OnClickNewGame> continueGame{"OnClickContinue"};
    // Each change of the filter refills the list from the accounts already received, without a new
    // request.
    Handler<&Self::UpdateDebugAccountList> filter{"OnChangeInputFilter"};
    Handler<&Self::OpenTopPage> toTop{"OnClickGotoTopPage"};
    Handler<&Self::OpenDebugAccountListPage> toList{"OnClickGotoDebugAccountPage"};
    Handlers<&Self::OnClickNewGame, &Self::OnClickTokenDelete, &Self::OnClickCacheClear,
        &Self::OnClickCreateDebugAccount, &Self::OnClickCreateDebugAccountComplete, &Self::OnClickDebugLogin,
        &Self::OnClickDebugLoginAccountDelete, &Self::OnClickDebugLoginAccountStart, &Self::OnClickDebugOffline,
        &Self::OnClickClose, &Self::InvokeOnClickWorldList>
        handlers;
};

} // namespace yondel
