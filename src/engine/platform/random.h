#pragma once
#include <cstddef>
#include <cstdint>
#include <random>
#include <string>

namespace engine {

/// A generator of random numbers; the same seed gives the same numbers everywhere.
class Random {
public:
    explicit Random(std::uint64_t seed) : bits(seed) {}
    /// Excludes `end`. Equal or swapped limits give `first`.
    int Range(int first, int end)
    {
        if (end <= first) return first;
        const auto width = static_cast<std::uint64_t>(std::int64_t{end} - first);
        return static_cast<int>(first + static_cast<std::int64_t>(bits() % width));
    }
    /// Includes both limits.
    float Range(float first, float last) { return static_cast<float>(first + (double{last} - first) * Share()); }
    /// A random number from 0 to 1, both included.
    double Share() { return static_cast<double>(bits() >> 11) / static_cast<double>((std::uint64_t{1} << 53) - 1); }

private:
    std::mt19937_64 bits;
};

/// Random bytes that can't be guessed: for ids and tokens.
std::string SecretBytes(std::size_t count);
/// A random id of 32 hexadecimal digits, in groups of 8, 4, 4, 4 and 12.
std::string NewGuid();

} // namespace engine
