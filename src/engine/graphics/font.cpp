/*
 * Turns characters into pictures of letters, drawn by FreeType and packed into texture pages. Find
 * picks the first open font that has a character and remembers the answer; Draw takes that answer
 * with a size, outline and shift, and when its cache has no picture goes through Faces::Render and
 * Faces::Store. Faces holds the FreeType objects, both caches and the page being filled. When the
 * pages run out, Store empties the picture cache, so no reference to an entry may be kept across
 * Render.
 */
#include "engine/graphics/font.h"

#include "engine/graphics/texture.h"
#include "engine/log.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <unordered_map>

namespace engine {
namespace {

constexpr int pageSide = 1024;
/// When this many pages are full, all letters are drawn anew. Draw lists that still show the old pages keep them alive.
constexpr int mostPages = 8;

/// The standard fonts in order of preference: letters, symbols, emoji, and a coarse font for rare characters that the
/// others lack.
const std::vector<Font::File> regular{{"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc"},
    {"/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"}, {"/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf"},
    {"/usr/share/fonts/opentype/unifont/unifont_upper.otf"}};

/// A texture to which letters are added one by one.
struct Page {
    std::shared_ptr<Texture> texture = std::make_shared<Texture>(Texture::Kind::Mask, pageSide, pageSide);
    stbrp_context packer;
    std::array<stbrp_node, pageSide> nodes;

    // The packer keeps pointers into `nodes`, so a Page must stay where it was built; hence no
    // copies. One node per pixel of width lets it pack without rounding widths up.
    Page() { stbrp_init_target(&packer, pageSide, pageSide, nodes.data(), pageSide); }
    Page(const Page&) = delete;
};

} // namespace

struct Font::Faces {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    // Character::file counts in this list, which lacks the files that couldn't be used, not in the
    // list given to the constructor.
    std::vector<FT_Face> open;
    std::vector<std::unique_ptr<const std::string>> files; // contents of the font files that aren't read from the disk
    std::unordered_map<char32_t, Character> characters;
    std::unordered_map<std::uint64_t, Picture> pictures;
    std::optional<Page> page;
    int pages = 0;

    Picture Render(const Character& character, int quarterPixels, int quarterOutline, int shift);
    Picture Store(const FT_BitmapGlyphRec& glyph);
};

Font::Font(const std::vector<File>& files) : faces(std::make_unique<Faces>())
{
    if (FT_Init_FreeType(&faces->library) != 0) return;
    FT_Stroker_New(faces->library, &faces->stroker);
    for (const File& file : files) {
        FT_Face face = nullptr;
        FT_Error error = 0;
        if (file.bytes.empty()) {
            error = FT_New_Face(faces->library, file.path.c_str(), file.face, &face);
        } else {
            // FreeType reads from these bytes as long as the face is open. The unique_ptr keeps
            // the string at its address while `files` grows.
            const std::string& bytes = *faces->files.emplace_back(std::make_unique<const std::string>(file.bytes));
            error = FT_New_Memory_Face(faces->library, reinterpret_cast<const FT_Byte*>(bytes.data()),
                static_cast<FT_Long>(bytes.size()), file.face, &face);
        }
        if (error == 0 && FT_IS_SCALABLE(face))
            faces->open.push_back(face);
        else
            Log(LogKind::Warning, "no usable font: " + file.path);
    }
}

Font::~Font()
{
    // The stroker belongs to the library and goes first. Closing the library also closes the
    // faces, while the bytes in `files` still exist.
    if (faces->stroker) FT_Stroker_Done(faces->stroker);
    if (faces->library) FT_Done_FreeType(faces->library);
}

const std::shared_ptr<Font>& Font::Standard()
{
    static const auto font = std::make_shared<Font>(regular);
    return font;
}

std::shared_ptr<Font> Font::Decode(std::string file, std::string path)
{
    std::vector<File> files = regular;
    files.insert(files.begin(), {path, 0, std::move(file)});
    return std::make_shared<Font>(files);
}

const Font::Character& Font::Find(char32_t code)
{
    const auto [place, isNew] = faces->characters.try_emplace(code);
    Character& character = place->second;
    if (!isNew) return character;
    // Stays when no font is open or the glyph can't be loaded.
    character.advance = 0.5f;
    for (std::size_t i = 0; i < faces->open.size(); ++i) {
        const FT_Face face = faces->open[i];
        const FT_UInt glyph = FT_Get_Char_Index(face, code);
        // A character that no font has is shown as the first font's symbol for missing characters.
        if (glyph == 0 && i + 1 < faces->open.size()) continue;
        character.file = glyph == 0 ? 0 : static_cast<std::uint16_t>(i);
        character.glyph = glyph;
        const FT_Face drawing = faces->open[character.file];
        // Unscaled, the advance is in the font's own units: 600 of 1000 per em give 0.6, whatever
        // the size.
        if (FT_Load_Glyph(drawing, glyph, FT_LOAD_NO_SCALE) == 0)
            character.advance =
                static_cast<float>(drawing->glyph->advance.x) / static_cast<float>(drawing->units_per_EM);
        break;
    }
    return character;
}

const Font::Picture& Font::Draw(const Character& character, float pixels, float outline, int shift)
{
    const auto quarters = [](float number, float most) {
        return static_cast<int>(std::lround(std::clamp(number, 0.0f, most) * 4));
    };
    // Counting in quarters of a pixel lets close sizes share a picture: 12.3 becomes 49 quarters,
    // and one pixel is the least. An outline of at most 60 quarters fits the six bits it has in
    // the key.
    const int size = std::max(quarters(pixels, largest), 4), stroke = quarters(outline, 15);
    const std::uint64_t key = std::uint64_t{character.glyph} << 32 | std::uint64_t{character.file} << 24 |
                              static_cast<std::uint64_t>(size << 8 | stroke << 2 | (shift & 3));
    if (const auto found = faces->pictures.find(key); found != faces->pictures.end()) return found->second;
    // Render may empty the cache, so the picture is held by value and put in afterwards. Empty
    // pictures are kept too, which saves trying again.
    const Picture picture = faces->Render(character, size, stroke, shift & 3);
    return faces->pictures.insert_or_assign(key, picture).first->second;
}

Font::Picture Font::Faces::Render(const Character& character, int quarterPixels, int quarterOutline, int shift)
{
    if (open.empty()) return {};
    const FT_Face face = open[character.file];
    // FreeType measures in 1/64 of a pixel.
    FT_Set_Char_Size(face, 0, quarterPixels * 16, 72, 72);
    if (FT_Load_Glyph(face, character.glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    if (face->glyph->format == FT_GLYPH_FORMAT_OUTLINE) FT_Outline_Translate(&face->glyph->outline, shift * 16, 0);
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (quarterOutline > 0) {
        // The radius is in 1/64 of a pixel: an outline of 1.5 pixels is 6 quarters, so 96. The
        // outer border then replaces the letter and, being filled, shows it thicker.
        FT_Stroker_Set(stroker, quarterOutline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    Picture picture;
    // On success the outline is replaced by a bitmap, which makes the cast valid; on failure
    // `glyph` is still the outline. FT_Done_Glyph frees whichever it is.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0)
        picture = Store(*reinterpret_cast<FT_BitmapGlyph>(glyph));
    FT_Done_Glyph(glyph);
    return picture;
}

Font::Picture Font::Faces::Store(const FT_BitmapGlyphRec& glyph)
{
    const FT_Bitmap& bitmap = glyph.bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    if (width == 0 || height == 0 || bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return {};
    // One empty pixel around each letter, so that smoothing never takes in its neighbour.
    stbrp_rect place{.w = width + 2, .h = height + 2};
    if (!page || !stbrp_pack_rects(&page->packer, &place, 1)) {
        if (pages == mostPages) {
            pictures.clear();
            pages = 0;
        }
        page.emplace();
        ++pages;
        if (!stbrp_pack_rects(&page->packer, &place, 1)) return {};
    }
    std::vector<std::uint8_t> rows(static_cast<std::size_t>(width) * height);
    // FreeType's first row is the top one, the texture's is the bottom one: with 3 rows, y = 0
    // copies row 2. The pitch may exceed the width, so rows are copied singly.
    for (int y = 0; y < height; ++y)
        std::copy_n(
            bitmap.buffer + static_cast<std::ptrdiff_t>(height - 1 - y) * bitmap.pitch, width, &rows[y * width]);
    page->texture->Write(place.x + 1, place.y + 1, width, height, rows);

    // `top` is the height of the upper edge over the baseline: with a `top` of 9 and 12 rows the
    // picture begins 3 pixels below it. The region leaves out the empty border.
    const Vec2 size(width, height);
    return {page->texture, Rect::At(Vec2(glyph.left, glyph.top - height), size),
        Rect::At(Vec2(place.x + 1, place.y + 1) / float{pageSide}, size / float{pageSide})};
}

} // namespace engine
