#pragma once
#include "engine/asset.h"
#include "engine/graphics/shapes.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Texture;

/// A typeface made of several font files: the first one that has a character draws it. Measuring needs no device. Main
/// thread only.
class Font final : public Asset {
public:
    struct File {
        std::string path;
        int face = 0;        // index in a font collection
        std::string bytes{}; // the font itself, when it isn't a file on the disk
    };
    /// Missing files are skipped. Without any file, characters have a width but no picture.
    explicit Font(const std::vector<File>& files);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    /// The system's Latin, Japanese and Chinese letters.
    static const std::shared_ptr<Font>& Standard();
    /// The letters of this font file, and the standard ones for characters that it lacks.
    static std::shared_ptr<Font> Decode(std::string file, std::string path);

    /// The font that labels show instead of this one, from their next text on.
    std::shared_ptr<Font> replacement;

    struct Character {
        std::uint32_t glyph = 0;
        std::uint16_t file = 0;
        float advance = 0; // distance to the next character, as a share of the font size
    };
    const Character& Find(char32_t character);

    /// A letter as a picture: its place relative to the pen, in pixels, and its part of the texture.
    struct Picture {
        std::shared_ptr<const Texture> texture; // none: nothing to draw
        Rect place, region;
    };
    static constexpr float largest = 160;
    /// `pixels` is the font size, up to `largest`. The letter is made thicker by `outline` pixels on each side, and
    /// moved to the right by `shift` quarters of a pixel. The reference is valid until the next call.
    const Picture& Draw(const Character& character, float pixels, float outline = 0, int shift = 0);

private:
    struct Faces;
    std::unique_ptr<Faces> faces;
};

} // namespace engine
