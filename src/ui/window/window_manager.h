#pragma once
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_base.h"
#include "ui/window/window_generator.h"

#include <array>

namespace yondel {

/// Makes, opens, closes and deletes the windows, each of which exists at most once. The static operations do nothing
/// while no scene has a manager.
class WindowManager : public YondelBehaviour, public MonoInstance<WindowManager> {
public:
    using GeneratorAction = std::function<void(WindowGenerator&)>;
    using WindowOpenAction = std::function<void(WindowBase&)>;

    /// Makes the window if it doesn't exist. `generator_action` is called with the generator if the window is being
    /// made.
    static void Create(WindowIndex index, const GeneratorAction& generator_action = {});
    /// Opens the window and calls `windowOpenCallback`. The window's close button leads back to `previousWindow`.
    static void CreateAndOpen(
        WindowIndex index, std::optional<WindowIndex> previousWindow = {}, WindowOpenAction windowOpenCallback = {});
    /// Opens the window that is registered for the class `T`. Logs an error if there is none, or if the registered
    /// window has another class.
    ///     WindowManager::CreateAndOpen<UIChatConfigWindow>([](UIChatConfigWindow& window) { window.SetUp(); });
    template <class T>
    static void CreateAndOpen(std::function<void(T&)> then = {}, std::optional<WindowIndex> previousWindow = {})
    {
        if (const auto index = IndexToOpen<T>()) CreateAndOpen<T>(*index, std::move(then), previousWindow);
    }
    /// Opens a window whose class several windows use.
    template <class T> static void CreateAndOpen(
        WindowIndex index, std::function<void(T&)> then, std::optional<WindowIndex> previousWindow = {})
    {
        CreateAndOpen(index, previousWindow, [then = std::move(then)](WindowBase& window) {
            if (T* typed = As<T>(&window); typed && then) then(*typed);
        });
    }
    /// Opens the window that has this method, and calls it with copies of the arguments:
    ///     WindowManager::CreateAndOpen<&UIRuneReductionWindow::Setup>(counts);
    template <auto Method, class... A> static void CreateAndOpen(A... arguments)
    {
        CreateAndOpen<methods::ClassOf<Method>>(Calling<Method>(std::move(arguments)...));
    }
    /// Does nothing if the window doesn't exist.
    static void Open(WindowIndex index);
    static void Close(WindowIndex index);
    static void Close(const std::vector<WindowIndex>& index_list);
    static void Close(WindowTag tags);
    static void CloseLastOpenWindow(std::optional<WindowIndex> excludeIndex = {});
    static void OpenLastOpenWindow();
    /// Closes the menus that are remembered as last opened.
    static void CloseHistoryIncludeWindows();
    /// Closes all windows except the field menu.
    static void CloseOpenWindows();
    /// If the window is still being made, that is cancelled, and the requests to open it are dropped.
    static void Delete(WindowIndex index);
    static void Delete(const std::vector<WindowIndex>& index_list);
    static void Delete(WindowTag tags, std::optional<WindowTag> exclusionTags = {});
    static void DeleteInactiveWindowAll();

    static WindowBase* GetWindow(WindowIndex index);
    /// Finds the window whose index has the class's name or was registered for the class.
    template <class T> static T* GetWindow()
    {
        const auto index = ClassToWindowIndex<T>();
        return index ? GetWindow<T>(*index) : nullptr;
    }
    template <class T> static T* GetWindow(WindowIndex index) { return As<T>(GetWindow(index)); }
    template <class T> static std::optional<WindowIndex> ClassToWindowIndex() { return IndexNamed(TypeName<T>()); }
    /// The index of the window with this class. Logs an error if there is none.
    template <class T> static std::optional<WindowIndex> IndexToOpen()
    {
        const auto index = ClassToWindowIndex<T>();
        if (!index) LogUnregistered(TypeName<T>());
        return index;
    }
    /// Finds an index by the window's name, with or without "UI" before it, or by a class that was registered for it.
    static std::optional<WindowIndex> IndexNamed(std::string_view name);
    /// There are two inventory windows; returns the open one.
    static WindowBase* GetOpenedInventoryWindow();
    static WindowBase* GetActiveCharacterWindow();
    /// Calls `result` for each open window that has any of `tags`, but not all of `exclusionTags`.
    static void GetOpenedWindows(WindowTag tags, std::optional<WindowTag> exclusionTags,
        const std::function<void(WindowBase&, WindowIndex)>& result);
    /// Whether the window is open or being made.
    static bool IsActiveWindow(WindowIndex index);
    static bool IsActiveWindow(const std::function<bool(WindowIndex)>& match);

    /// Calls `action` with the window if it exists, or later if it is being made. Doesn't make it.
    template <class T> static void PerformedToWindow(std::function<void(T&)> action)
    {
        if (const auto index = ClassToWindowIndex<T>()) Perform(*index, false, Typed<T>(std::move(action)));
    }
    /// Calls `action` with the window, which is made if necessary but not opened.
    template <class T> static void PerformedToCreateAndWindow(
        std::function<void(T&)> action, std::optional<WindowIndex> index = IndexToOpen<T>())
    {
        if (index) Perform(*index, true, Typed<T>(std::move(action)));
    }
    template <auto Method, class... A> static void PerformedToCreateAndWindow(A... arguments)
    {
        PerformedToCreateAndWindow<methods::ClassOf<Method>>(Calling<Method>(std::move(arguments)...));
    }

    // Windows call these through BlurWhileOpen and similar functions (window_base.h), which undo them on closing.

    /// While `user` is registered, the picture behind it is blurred and the interface of the 3D world hidden.
    static void SetEffectBlurUser(WindowBase& user, bool isUse);
    static void SetEffectBlurForceOpenUser(WindowBase& user, bool isUse);
    /// The windows that are registered now cause no blur until ClearIgnoreEffectBlurUserList is called.
    static void IgnoreEffectBlurUser();
    static void ClearIgnoreEffectBlurUserList();
    static bool IsActivedMenu();
    static void SetActivedMenu(WindowBase& user, bool isUse);
    /// Whether the player can't touch characters in the field now.
    static bool InvalidTouchCharacter();
    static void SetInvalidTouchCharacterWindow(WindowBase& user, bool isUse);

    /// Hides a window, or a numbered part of it, while any user wants that. Takes effect before the next picture.
    static void SetTemporarilyHideWindow(WindowBase& user, WindowIndex target, bool isRegister, int param = 0);
    /// Hides the windows that are open now and have any of the tags, except the user itself.
    static void SetTemporarilyHideWindow(WindowBase& user, WindowTag tag, bool isRegister);
    static void ResetTemporarilyHideWindow(WindowIndex target, int param = 0);
    static bool IsTemporarilyHidden(WindowIndex target, int param = 0);
    static void SetTemporarilyHide3DUI(WindowBase& user, bool isRegister, int categoryIndex = 0);
    static void SetTemporarilyHideBattleUI(WindowBase& user, bool isRegister, int categoryIndex = 0);
    /// Applies the current requests for hiding to a window that has just become active.
    void RefreshTemporarilyHideWindow(WindowIndex target);
    void RefreshTemporarilyHideWindow(WindowIndex target, int param);
    // The main menus are made if they don't exist yet.

    /// Closes all other menus first.
    static void ShowFieldMenu(WindowOpenAction onOpen = {});
    static void ShowGameMenu(WindowOpenAction onOpen);
    static void ShowCharacterWindow(WindowOpenAction onOpen);
    /// The open menu window for which the game menu shows its bar.
    static WindowBase* GetMainWindowOfGameMenu();
    /// Whether the player can't warp now. In enigma mode, a dialog tells them why.
    static bool InvalidWarp();

    void RemoveTemporarilyHideWindow(WindowIndex target) { temporarilyHideWindowDic.erase(target); }

    /// Anchors the object's sides to its parent at these distances.
    static void SyncParentPosition(
        SceneObject& gameObject, int leftOffset, int rightOffset, int topOffset, int bottomOffset);

    /// Set while the game rather than the player reopens menus.
    static inline bool IsCalledFromInternalProcess = false;
    /// Called when the field menu opens or closes, or shows or hides its elements.
    Event<> OnFieldMenuOpen, OnFieldMenuClose;

    const std::optional<WindowIndex>& LastOpenWindow() const { return lastOpenWindow; }
    const std::array<Ref<WindowBase>, windowCount>& WindowList() const { return windowList; }

    void OnCreate() override;
    /// Hides windows and shows them again. Late in the frame, because the picture that follows the closing of a window
    /// would otherwise lack those that it had hidden.
    void OnLateUpdate() override;
    void OnDestroy() override;

private:
    using Users = std::vector<Ref<WindowBase>>;
    template <class T> static T* As(WindowBase* window)
    {
        T* typed = dynamic_cast<T*>(window);
        if (window && !typed) LogWrongClass(*window, TypeName<T>());
        return typed;
    }
    template <auto Method, class... A> static auto Calling(A... arguments)
    {
        return [... arguments = std::move(arguments)](
                   methods::ClassOf<Method>& window) { (window.*Method)(arguments...); };
    }
    static void LogUnregistered(std::string_view className);
    static void LogWrongClass(const WindowBase& window, std::string_view className);
    template <class T>
    static std::function<void(WindowBase&, std::optional<WindowIndex>)> Typed(std::function<void(T&)> action)
    {
        return [action = std::move(action)](WindowBase& window, std::optional<WindowIndex> index) {
            T* typed = As<T>(&window);
            if (!typed) return;
            if (index) GetInstance()->SetLastOpenWindow(*index);
            if (action) action(*typed);
        };
    }
    static void Perform(
        WindowIndex index, bool create, std::function<void(WindowBase&, std::optional<WindowIndex>)> action);
    void MakeWindow(WindowIndex index, const GeneratorAction& generator_action);
    void WindowOpen(
        WindowBase& window, std::optional<WindowIndex> previousWindow, const WindowOpenAction& windowOpenCallback);
    void SetLastOpenWindow(WindowIndex index);
    void DeleteWindow(WindowIndex index);
    void ApplyBlur();
    static void Register(Users& users, WindowBase& user, bool isUse);
    TemporarilyHideInfo& HideInfoOf(WindowIndex target);
    void OnHideCount(WindowIndex target, int category, int count);

    std::array<Ref<WindowBase>, windowCount> windowList;
    std::optional<WindowIndex> lastOpenWindow;
    Users effectBlurUserList, effectBlurForceOpenUserList, ignoreEffectBlurUserList, activedMenuList,
        invalidTouchCharacterWindowList;
    std::map<WindowIndex, std::unique_ptr<TemporarilyHideInfo>> temporarilyHideWindowDic;
    TemporarilyHideInfo temporarilyHide3DUI, temporarilyHideBattleUI;
};

} // namespace yondel
