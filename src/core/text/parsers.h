#pragma once
#include "core/common.h"

#include <functional>
#include <optional>
#include <tuple>
#include <variant>
#include <vector>

/// Parser combinators over a sequence of elements. A parser returns none when the input doesn't match, and leaves the
/// stream where it stopped. Rollback restores the position, and so do Choice, Many, NotFollowedBy and, for its first
/// parser, Alternate.
namespace yondel::Parseb {

using Unit = std::monostate; // the result of parsers without a value

template <class E> class Stream {
public:
    /// The elements must outlive the stream.
    explicit Stream(const std::vector<E>& elements, std::size_t offset = 0) : elements(&elements), State(offset) {}
    const E& Value() const
    {
        if (State < elements->size()) return (*elements)[State];
        throw Error(ErrorKind::OutOfRange, "read past the end of a stream");
    }
    bool EOI() const { return State >= elements->size(); }
    void Next() { State += EOI() ? 0 : 1; }

private:
    const std::vector<E>* elements;

public:
    std::size_t State; // the position, which callers may save and restore
};

template <class T, class E> struct Parser {
    using Result = T;
    std::function<std::optional<T>(Stream<E>&)> Parse;
};

template <class E, class T> Parser<T, E> Lift(T value)
{
    return {[value = std::move(value)](Stream<E>&) { return std::optional<T>(value); }};
}
template <class T, class E> Parser<T, E> Fail()
{
    return {[](Stream<E>&) { return std::optional<T>(); }};
}
template <class E> Parser<Unit, E> Eps() { return Lift<E>(Unit()); }
/// Returns the next element without consuming it.
template <class E> Parser<E, E> Peek()
{
    return {[](Stream<E>& s) { return s.EOI() ? std::nullopt : std::optional<E>(s.Value()); }};
}
template <class E> Parser<Unit, E> Next()
{
    return {[](Stream<E>& s) {
        const bool any = !s.EOI();
        s.Next();
        return any ? std::optional(Unit()) : std::nullopt;
    }};
}

template <class T, class E> Parser<T, E> Rollback(Parser<T, E> p)
{
    return {[p](Stream<E>& s) {
        const auto state = s.State;
        auto result = p.Parse(s);
        if (!result) s.State = state;
        return result;
    }};
}
/// Runs p, then the parser that f returns for its value.
template <class T, class E, class F, class Second = std::invoke_result_t<F, T>>
Parser<typename Second::Result, E> Seq(Parser<T, E> p, F f)
{
    return {[p, f](Stream<E>& s) {
        auto first = p.Parse(s);
        return first ? f(std::move(*first)).Parse(s) : std::nullopt;
    }};
}
template <class T, class E> Parser<T, E> Alternate(Parser<T, E> p1, Parser<T, E> p2)
{
    return {[p1 = Rollback(p1), p2](Stream<E>& s) {
        auto first = p1.Parse(s);
        return first ? first : p2.Parse(s);
    }};
}
/// Calls f for its parser at every parse, so that grammars can be recursive.
template <class E, class F> auto Lazy(F f)
{
    return Seq(Eps<E>(), [f](Unit) { return f(); });
}
template <class T, class E, class F> auto Select(Parser<T, E> p, F f)
{
    return Seq(p, [f](T x) { return Lift<E>(f(std::move(x))); });
}
/// Runs the parsers in order and passes their values to f.
template <class F, class E, class... A> auto Apply(F f, Parser<A, E>... p) -> Parser<std::invoke_result_t<F, A...>, E>
{
    return {[f, p...](Stream<E>& s) -> std::optional<std::invoke_result_t<F, A...>> {
        std::tuple<std::optional<A>...> values;
        const auto parseAll = [&](auto&... value) { return ((value = p.Parse(s)).has_value() && ...); };
        if (!std::apply(parseAll, values)) return std::nullopt;
        return std::apply([&](auto&... value) { return f(std::move(*value)...); }, values);
    }};
}
/// Runs the parsers in order and passes the values of the others to the function that the first one returns.
template <class F, class E, class... A> auto Apply(Parser<F, E> function, Parser<A, E>... p)
{
    return Seq(function, [p...](F f) { return Apply(f, p...); });
}
template <class L, class R, class E> Parser<L, E> Left(Parser<L, E> l, Parser<R, E> r)
{
    return Apply([](L x, R) { return x; }, l, r);
}
template <class L, class R, class E> Parser<R, E> Right(Parser<L, E> l, Parser<R, E> r)
{
    return Apply([](L, R x) { return x; }, l, r);
}
/// Consumes the next element and returns it.
template <class E> Parser<E, E> Any() { return Left(Peek<E>(), Next<E>()); }

template <class T, class E> Parser<std::optional<T>, E> Maybe(Parser<T, E> p)
{
    return Alternate(Select(p, [](T x) { return std::optional<T>(std::move(x)); }), Lift<E>(std::optional<T>()));
}
/// Repeats p until it fails or consumes nothing.
template <class T, class E> Parser<std::vector<T>, E> Many(Parser<T, E> p)
{
    return {[p = Rollback(p)](Stream<E>& s) {
        std::vector<T> list;
        for (auto state = s.State;; state = s.State) {
            auto next = p.Parse(s);
            if (!next || s.State == state) return std::optional(std::move(list));
            list.push_back(std::move(*next));
        }
    }};
}
template <class T, class E> Parser<std::vector<T>, E> Repeat(Parser<T, E> p, std::uint32_t n)
{
    return {[p, n](Stream<E>& s) -> std::optional<std::vector<T>> {
        std::vector<T> list;
        for (std::uint32_t i = 0; i < n; ++i) {
            auto next = p.Parse(s);
            if (!next) return std::nullopt;
            list.push_back(std::move(*next));
        }
        return list;
    }};
}
template <class T, class E, class C> Parser<T, E> Cond(Parser<T, E> p, C condition)
{
    return Seq(p, [condition](T x) { return condition(x) ? Lift<E>(std::move(x)) : Fail<T, E>(); });
}
template <class T, class E, class C> Parser<T, E> Where(Parser<T, E> p, C condition) { return Cond(p, condition); }
/// Consumes the element also when it doesn't match.
template <class E> Parser<E, E> Elem(E x)
{
    return Cond(Any<E>(), [x](const E& y) { return y == x; });
}
template <class T, class E> Parser<Unit, E> NotFollowedBy(Parser<T, E> p)
{
    return {[p = Rollback(p)](Stream<E>& s) { return p.Parse(s) ? std::nullopt : std::optional(Unit()); }};
}
template <class T, class E> Parser<T, E> Choice(std::vector<Parser<T, E>> ps)
{
    return {[ps](Stream<E>& s) {
        std::optional<T> result;
        for (std::size_t i = 0; i < ps.size() && !result; ++i) result = Rollback(ps[i]).Parse(s);
        return result;
    }};
}
template <class T, class S, class E> Parser<std::vector<T>, E> SepBy1(Parser<T, E> p, Parser<S, E> separator)
{
    const auto join = [](T first, std::vector<T> rest) {
        rest.insert(rest.begin(), std::move(first));
        return rest;
    };
    return Apply(join, p, Many(Right(separator, p)));
}
template <class T, class S, class E> Parser<std::vector<T>, E> SepBy(Parser<T, E> p, Parser<S, E> separator)
{
    return Alternate(SepBy1(p, separator), Lift<E>(std::vector<T>()));
}
template <class T, class E, class F> Parser<T, E> Through(Parser<T, E> p, F action)
{
    return Select(p, [action](T x) {
        action(x);
        return x;
    });
}
/// Runs the parser that p returns.
template <class Inner, class E> Inner Flat(Parser<Inner, E> p)
{
    return Seq(p, [](Inner q) { return q; });
}
template <class T, class E, class P> auto SelectMany(Parser<T, E> p, P projection) { return Seq(p, projection); }
template <class T, class E, class P, class C> auto SelectMany(Parser<T, E> p, P projection, C join)
{
    return Seq(p,
        [projection, join](T x) { return Select(projection(x), [x, join](auto y) { return join(x, std::move(y)); }); });
}

} // namespace yondel::Parseb
