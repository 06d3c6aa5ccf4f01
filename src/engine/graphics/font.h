#pragma once
#include "engine/asset.h"
#include "engine/graphics/shapes.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Texture;

/// Letters of one look: a row of font files, the first that has a character draws it. Measuring needs no device.
/// Use it on the main thread.
class Font final : public Asset {
public:
    struct File {
        std::string path;
        int face = 0;        // of a collection
        std::string bytes{}; // the file itself, when it doesn't lie on the disk
    };
    /// Files that are missing are left out; with none at all, characters have a width and no picture.
    explicit Font(const std::vector<File>& files);
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    /// Latin, Japanese and Chinese letters, as the system has them.
    static const std::shared_ptr<Font>& Standard();
    static const std::shared_ptr<Font>& Bold();
    /// A font file's letters, and the standard ones where it has none.
    static std::shared_ptr<Font> Decode(std::string file, std::string path);

    /// What labels with this font show instead, from their next text on.
    std::shared_ptr<Font> replacement;

    struct Character {
        std::uint32_t glyph = 0;
        std::uint16_t file = 0;
        float advance = 0; // to the next one, as a share of the font size
    };
    const Character& Find(char32_t character);

    /// A letter as a picture: where it lies about the pen, in pixels, and its part of the texture.
    struct Picture {
        std::shared_ptr<const Texture> texture; // none: nothing to draw
        Rect place, region;
    };
    static constexpr float largest = 160;
    /// `pixels` is the font size, up to `largest`. The letter is swollen by `outline` pixels on each side, and moved to
    /// the right by `shift` quarters of a pixel. The answer holds until the next call.
    const Picture& Draw(const Character& character, float pixels, float outline = 0, int shift = 0);

private:
    struct Faces;
    std::unique_ptr<Faces> faces;
};

} // namespace engine
