#pragma once
#include "engine/error.h"

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace engine {

class Component;
class Scene;
template <class T> class RoutineOf;
/// A routine that goes on once per frame while its component's object is active. It takes arguments by value or Ref.
using Routine = RoutineOf<void>;

namespace detail {
struct RunningState;

enum class WaitKind : std::uint8_t { NextFrame, Seconds, RealSeconds, FixedStep, FrameEnd, Condition, Other };

/// What the outermost routine waits for, and which of the routines inside it goes on.
struct RoutineRoot {
    std::coroutine_handle<> leaf;
    WaitKind kind = WaitKind::NextFrame;
    float seconds = 0;
    const std::function<bool()>* condition = nullptr;
    std::shared_ptr<RunningState> other;
};

struct PromiseBase {
    std::coroutine_handle<> parent;
    RoutineRoot ownRoot;
    RoutineRoot* root = nullptr; // shared down the chain of routines that wait for each other
    std::exception_ptr error;

    struct Final {
        bool await_ready() noexcept { return false; }
        template <class P> std::coroutine_handle<> await_suspend(std::coroutine_handle<P> handle) noexcept
        {
            PromiseBase& promise = handle.promise();
            if (!promise.parent) return std::noop_coroutine();
            promise.root->leaf = promise.parent;
            return promise.parent;
        }
        void await_resume() noexcept {}
    };
    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }
};

template <class T> struct Promise : PromiseBase {
    std::optional<T> value;
    RoutineOf<T> get_return_object();
    template <class U> void return_value(U&& result) { value.emplace(std::forward<U>(result)); }
    T Take()
    {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
        return std::move(*value);
    }
};
template <> struct Promise<void> : PromiseBase {
    RoutineOf<void> get_return_object();
    void return_void() noexcept {}
    void Take()
    {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
    }
};
} // namespace detail

/// A routine that returns a value to the routine that awaits it. Destroying it ends it and all that it waits for.
template <class T> class [[nodiscard]] RoutineOf {
public:
    using promise_type = detail::Promise<T>;
    using Handle = std::coroutine_handle<promise_type>;
    RoutineOf() = default;
    explicit RoutineOf(Handle handle) : handle(handle) {}
    RoutineOf(RoutineOf&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    RoutineOf& operator=(RoutineOf&& other) noexcept
    {
        if (this != &other) {
            if (handle) handle.destroy();
            handle = std::exchange(other.handle, {});
        }
        return *this;
    }
    ~RoutineOf()
    {
        if (handle) handle.destroy();
    }

    /// Runs one step by hand, whatever the routine waits for. False once it has ended. An exception inside is thrown
    /// here.
    bool Advance()
    {
        if (Done()) return false;
        Root().leaf.resume();
        if (!handle.done()) return true;
        handle.promise().Take();
        return false;
    }
    bool Done() const { return !handle || handle.done(); }
    detail::RoutineRoot& Root()
    {
        auto& promise = handle.promise();
        if (!promise.root) {
            promise.root = &promise.ownRoot;
            promise.ownRoot.leaf = handle;
        }
        return *promise.root;
    }

    struct Awaiter {
        Handle handle;
        bool await_ready() const noexcept { return false; }
        template <class P> std::coroutine_handle<> await_suspend(std::coroutine_handle<P> parent) noexcept
        {
            auto& promise = handle.promise();
            promise.parent = parent;
            promise.root = parent.promise().root;
            promise.root->leaf = handle;
            return handle;
        }
        T await_resume() { return handle.promise().Take(); }
    };
    Awaiter operator co_await() const noexcept { return {handle}; }

private:
    Handle handle;
};

template <class T> RoutineOf<T> detail::Promise<T>::get_return_object()
{
    return RoutineOf<T>(std::coroutine_handle<Promise>::from_promise(*this));
}
inline RoutineOf<void> detail::Promise<void>::get_return_object()
{
    return RoutineOf<void>(std::coroutine_handle<Promise>::from_promise(*this));
}

/// Handle of a started routine; may be empty, which counts as done. Another routine can `co_await` its end.
class Running {
public:
    Running() = default;
    explicit Running(std::shared_ptr<detail::RunningState> state) : state(std::move(state)) {}
    bool Done() const;
    /// Ends the routine with all that it waits for; a step that is running goes on to its next wait.
    void Stop();

    bool await_ready() const { return Done(); }
    template <class P> void await_suspend(std::coroutine_handle<P> handle)
    {
        handle.promise().root->kind = detail::WaitKind::Other;
        handle.promise().root->other = state;
    }
    void await_resume() const {}

private:
    std::shared_ptr<detail::RunningState> state;
};

/// What a routine awaits with `co_await NextFrame();` and the functions below.
struct Wait {
    detail::WaitKind kind;
    float seconds = 0;
    bool await_ready() const { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> handle)
    {
        handle.promise().root->kind = kind;
        handle.promise().root->seconds = seconds;
    }
    void await_resume() const {}
};
inline Wait NextFrame() { return {detail::WaitKind::NextFrame}; }
/// Waits in game time, which the time scale stretches, and at least until the next frame.
inline Wait Seconds(float seconds) { return {detail::WaitKind::Seconds, seconds}; }
inline Wait RealSeconds(float seconds) { return {detail::WaitKind::RealSeconds, seconds}; }
inline Wait FixedStep() { return {detail::WaitKind::FixedStep}; }
/// Waits until the frame has been drawn.
inline Wait FrameEnd() { return {detail::WaitKind::FrameEnd}; }

/// Waits until the condition holds, which is checked at once and then once per frame.
struct Until {
    explicit Until(std::function<bool()> condition) : condition(std::move(condition)) {}
    std::function<bool()> condition;
    bool await_ready() const { return condition(); }
    template <class P> void await_suspend(std::coroutine_handle<P> handle)
    {
        handle.promise().root->kind = detail::WaitKind::Condition;
        handle.promise().root->condition = &condition;
    }
    void await_resume() const {}
};

/// Lets a routine wait for a callback:
///     Answer<Asset> loaded;  store.Load(path, loaded.Callback());  Asset asset = co_await loaded;
/// The first call counts. When all copies of the callback are gone without a call, the waiting routine ends with an
/// error.
template <class T> class Answer {
public:
    std::function<void(T)> Callback() const
    {
        auto open = state->open.lock();
        if (!open) state->open = open = std::make_shared<char>();
        state->isAsked = true;
        return [state = state, open = std::move(open)](T answer) {
            if (!state->value) state->value.emplace(std::move(answer));
        };
    }
    bool Ready() const { return state->value.has_value(); }

    bool await_ready() const { return Ready(); }
    template <class P> void await_suspend(std::coroutine_handle<P> handle)
    {
        handle.promise().root->kind = detail::WaitKind::Condition;
        handle.promise().root->condition = &over;
    }
    T await_resume()
    {
        if (!Ready()) throw Error(ErrorKind::None, "the awaited callback was dropped without being called");
        return std::move(*state->value);
    }

private:
    struct State {
        std::optional<T> value;
        std::weak_ptr<const void> open; // expires when no copy of the callback is left
        bool isAsked = false;
    };
    std::shared_ptr<State> state = std::make_shared<State>();
    std::function<bool()> over = [state = state.get()] {
        return state->value.has_value() || (state->isAsked && state->open.expired());
    };
};

namespace detail {
struct RunningState {
    Routine routine;
    Component* owner = nullptr;
    double due = 0;
    std::uint64_t frame = 0; // the frame in which the current wait began
    bool executing = false;
    bool stopped = false;
};
} // namespace detail

/// Steps the started routines of a scene. Only Scene and Component use it.
class RoutineScheduler {
public:
    explicit RoutineScheduler(Scene& scene) : scene(scene) {}
    Running Start(Component& owner, Routine routine);
    void StopAll(const Component& owner);
    /// Called when a component is destroyed: its routines end and no longer point to it.
    void Forget(const Component& owner);
    enum class Moment { Update, FixedStep, FrameEnd };
    void Step(Moment moment);

private:
    void RunStep(detail::RunningState& state);
    bool Due(const detail::RunningState& state, Moment moment) const;
    Scene& scene;
    std::vector<std::shared_ptr<detail::RunningState>> running;
};

} // namespace engine
