/*
 * Runs the parser combinators on short character lists and checks the value together with the
 * stream's position, because a failed parser may still have moved. After joins both into one text:
 * "b2" is the value b at position 2, and "none1" a failure at position 1. A recursive grammar and
 * a long input follow.
 */
#include "core/text/parsers.h"

#include <gtest/gtest.h>

namespace yondel::Parseb {
namespace {

const std::vector<char> abc{'a', 'b', 'c'};

/// The result as text, followed by the position of the stream.
template <class T>
std::string After(const Parser<T, char>& parser, std::size_t offset = 0, const std::vector<char>& elements = abc)
{
    Stream<char> stream(elements, offset);
    const std::optional<T> result = parser.Parse(stream);
    std::string text = "none";
    // An empty list adds no text, so a bare "0" is a success at position 0, unlike "none0".
    if constexpr (std::is_same_v<T, char>) {
        if (result) text = *result;
    } else if constexpr (std::is_same_v<T, std::vector<char>>) {
        if (result) text = std::string(result->begin(), result->end());
    } else if (result) {
        text = "some";
    }
    return text + std::to_string(stream.State);
}

TEST(Parsers, EachParserReturnsItsValueAndPosition)
{
    const auto any = Any<char>();
    const auto a = Elem('a'), b = Elem('b'), c = Elem('c');
    EXPECT_EQ(After(any), "a1");
    EXPECT_EQ(After(Peek<char>()), "a0");
    EXPECT_EQ(After(any, 3), "none3");
    // Elem consumes the element before comparing it, so the failure leaves the stream at 1.
    // Rollback takes that step back.
    EXPECT_EQ(After(b), "none1");
    EXPECT_EQ(After(Rollback(b)), "none0");
    // Left reads a and b before it fails. The second parser succeeds only because Alternate
    // returns to 0 first.
    EXPECT_EQ(After(Alternate(Left(a, c), Right(a, b))), "b2");
    EXPECT_EQ(After(Many(a)), "a1");
    EXPECT_EQ(After(Many(b)), "0");
    EXPECT_EQ(After(Many(Peek<char>())), "0") << "a parser that consumes nothing ends the repetition";
    EXPECT_EQ(After(SepBy(any, b)), "ac3");
    // Many rolls back the separator together with the missing element after it.
    EXPECT_EQ(After(SepBy(any, b), 0, {'a', 'b'}), "a1") << "the last separator stays";
    EXPECT_EQ(After(Repeat(any, 4)), "none3");
    EXPECT_EQ(After(Repeat(any, 0)), "0");
    EXPECT_EQ(After(NotFollowedBy(b)), "some0");
    // Here b matches, which makes NotFollowedBy fail, and the stream stays behind the match.
    EXPECT_EQ(After(NotFollowedBy(b), 1), "none2");
    EXPECT_EQ(After(Choice<char, char>({Elem('x'), a})), "a1");
    EXPECT_EQ(After(Choice<char, char>({})), "none0");
    EXPECT_EQ(After(Maybe(b)), "some0");
    EXPECT_EQ(After(Flat(Select(a, [b](char) { return b; }))), "b2");
    EXPECT_EQ(After(SelectMany(a, [b](char) { return b; }, [](char x, char y) { return std::max(x, y); })), "b2");
}

// A recursive grammar: nested = 'a' nested 'c' | 'b'
Parser<char, char> Nested() { return Alternate(Elem('b'), Left(Right(Elem('a'), Lazy<char>(Nested)), Elem('c'))); }

TEST(Parsers, ReadRecursiveGrammarsAndLongInput)
{
    // Lazy calls Nested only during parsing. A direct call would recurse without end while the
    // grammar is being built.
    EXPECT_EQ(After(Nested(), 0, {'a', 'a', 'b', 'c', 'c'}), "b5");
    // The inner pair closes at 4, where the outer one finds no 'c'.
    EXPECT_EQ(After(Nested(), 0, {'a', 'a', 'b', 'c'}), "none4");
    Stream<char> end(abc, 3);
    EXPECT_THROW(end.Value(), Error);
    // Many must loop here, as one call level for each element could exhaust the stack.
    const std::vector<char> many(200'000, 'a');
    Stream<char> stream(many);
    EXPECT_EQ(Many(Elem('a')).Parse(stream)->size(), many.size());
}

} // namespace
} // namespace yondel::Parseb
