#pragma once
#include <optional>
#include <string_view>

namespace engine {

/// Red, green, blue and alpha, 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    friend bool operator==(const Color&, const Color&) = default;
    /// Multiplies the colours, so that one tints the other.
    friend constexpr Color operator*(const Color& x, const Color& y)
    {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
    friend constexpr Color operator*(const Color& x, float f) { return {x.r * f, x.g * f, x.b * f, x.a * f}; }
    friend constexpr Color operator+(const Color& x, const Color& y)
    {
        return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a};
    }
    static constexpr Color OfBytes(unsigned char r, unsigned char g, unsigned char b, unsigned char a = 255)
    {
        return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
            static_cast<float>(a) / 255};
    }
    /// Reads a colour as web pages write it: "#ff8000", with or without alpha, in short ("#f80"), or a name.
    static std::optional<Color> Parse(std::string_view text);
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

} // namespace engine
