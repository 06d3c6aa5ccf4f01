/*
 * Derives bundle names, relative paths and variants from content paths by regular expressions, and
 * keeps the current variant. For a bundle name, the rules are tried in the order of
 * bundle_rules.def, and the named groups of the first match are joined and put in lower case. The
 * other expressions are compiled once, inside the functions that use them. ChangeCurrentVariant
 * sets the variant from a region code; CurrentRootPath and ActiveVariants then follow it.
 */
#include "resources/bundles/asset_bundle_path.h"

#include "engine/log.h"
#include "engine/text.h"

// pcre2.h needs this before it is included. 8 selects the functions for strings of char.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <pcre2.h>

#include <algorithm>
#include <memory>

namespace yondel {
namespace {

// A compiled pattern together with the result of its last search. Find overwrites that result, so
// read the groups before searching again, and don't share an object between threads without a
// lock.
class Expression {
public:
    explicit Expression(std::string_view pattern)
    {
        int error = 0;
        PCRE2_SIZE place = 0;
        // With PCRE2_UTF, pattern and text are read as UTF-8, so the ¥ in the classes below is one
        // character and not two separate bytes.
        code.reset(pcre2_compile(
            reinterpret_cast<PCRE2_SPTR>(pattern.data()), pattern.size(), PCRE2_UTF, &error, &place, nullptr));
        if (!code)
            throw Error(
                ErrorKind::Format, "expression " + std::string(pattern) + ": error at " + std::to_string(place));
        pcre2_jit_compile(code.get(), PCRE2_JIT_COMPLETE); // only speeds up matching
        match.reset(pcre2_match_data_create_from_pattern(code.get(), nullptr));
    }
    /// Searches the whole text. Captured returns the groups of the last search.
    bool Find(std::string_view text)
    {
        // Only a view is kept: the searched text must outlive the use of Captured, whose results
        // point into it.
        searched = text;
        // A match returns the highest matched group plus one; no match and errors, such as invalid
        // UTF-8, are negative.
        return pcre2_match(
                   code.get(), reinterpret_cast<PCRE2_SPTR>(text.data()), text.size(), 0, 0, match.get(), nullptr) > 0;
    }
    /// Empty when the group didn't match or doesn't exist.
    std::string_view Captured(const char* group) const
    {
        const int number = pcre2_substring_number_from_name(code.get(), reinterpret_cast<PCRE2_SPTR>(group));
        if (number < 0) return {};
        // Group n has its start at 2n and its end at 2n + 1. In ToRelativePath, Identifier is the
        // third group, so its places are 6 and 7.
        const PCRE2_SIZE* places = pcre2_get_ovector_pointer(match.get()) + 2 * number;
        return places[0] == PCRE2_UNSET ? std::string_view() : searched.substr(places[0], places[1] - places[0]);
    }

private:
    struct Free {
        void operator()(pcre2_code* code) const { pcre2_code_free(code); }
        void operator()(pcre2_match_data* match) const { pcre2_match_data_free(match); }
    };
    std::unique_ptr<pcre2_code, Free> code;
    std::unique_ptr<pcre2_match_data, Free> match;
    std::string_view searched;
};

struct Rule {
    std::string_view prefix;
    Expression expression;
    std::string_view suffix;
};

std::vector<Rule>& Rules()
{
    // Built on the first call and never destroyed, so the rules remain usable while other static
    // objects are destroyed at exit.
    static auto& rules = *[] {
        auto* all = new std::vector<Rule>;
// Each entry of the included list becomes one push_back, which makes the order in that list the
// priority of the rules.
#define RULE(prefix, expression, suffix) all->push_back({prefix, Expression(expression), suffix});
#include "resources/bundles/bundle_rules.def"
#undef RULE
        return all;
    }();
    return rules;
}

std::string Lower(std::string text)
{
    // Changes A to Z only, whatever the locale, so the bytes of UTF-8 characters stay intact.
    std::ranges::transform(
        text, text.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 'a' - 'A') : c; });
    return text;
}

} // namespace

std::optional<std::string> AssetBundlePath::GetAssetBundleNameFromAssetName(std::string_view assetName)
{
    for (Rule& rule : Rules()) {
        if (!rule.expression.Find(assetName)) continue;
        std::string name(rule.prefix);
        // The slash comes only with a folder. The other groups add nothing when they are empty.
        if (const auto folder = rule.expression.Captured("DirectoryIdentifier"); !folder.empty())
            name.append(folder) += '/';
        name += rule.expression.Captured("PrefixIdentifier");
        name += rule.expression.Captured("Identifier");
        return Lower(name.append(rule.suffix));
    }
    return std::nullopt;
}

std::optional<std::string> AssetBundlePath::ToRelativePath(std::string_view fullPath)
{
    // The pattern isn't anchored, so text before "Assets/" is ignored. The empty alternative makes
    // the variant's folder optional: with or without "_lang-tw/", the result is "UI/a.png".
    static Expression relative("Assets/(ExternalResources|Resources)/(_lang-[a-z¥-]*/|)(?<Identifier>.*)");
    if (relative.Find(fullPath)) return std::string(relative.Captured("Identifier"));
    Log(LogKind::Warning, Format("ToRelativePathに失敗しました。 fullpath:{0}", fullPath));
    return std::nullopt;
}

std::optional<std::string> AssetBundlePath::ToRootPath(std::string_view fullPath)
{
    static Expression root("(?<Identifier>Assets/(ExternalResources|Resources)/).*");
    if (root.Find(fullPath)) return std::string(root.Captured("Identifier"));
    Log(LogKind::Warning, Format("ToRootPathに失敗しました。 fullpath:{0}", fullPath));
    return std::nullopt;
}

std::string AssetBundlePath::GetAssetBundleVariantFromAssetName(std::string_view assetPath)
{
    static Expression variant("Assets/(ExternalResources|Resources)/_lang-(?<Identifier>[a-z¥-]*)");
    return variant.Find(assetPath) ? Lower(std::string(variant.Captured("Identifier"))) : std::string(DefaultVariant);
}

std::string AssetBundlePath::GetAdditiveVariantPath(std::string_view relativePath, std::string_view variant)
{
    return (IsDefaultVariant(variant) ? "" : ToVariantPathName(variant) + "/") + std::string(relativePath);
}

std::string AssetBundlePath::ToVariantPathName(std::string_view variant)
{
    // Adds the prefix to the default variant too, so callers check IsDefaultVariant first, as
    // GetAdditiveVariantPath does.
    return std::string(VariantDirectoryPrefix) + std::string(variant);
}
std::string AssetBundlePath::GetRootPath(std::string_view variant)
{
    return std::string(DefaultRootPath) + GetAdditiveVariantPath("", variant);
}
std::string AssetBundlePath::CurrentRootPath() { return GetRootPath(AssetBundleUtil::CurrentVariant()); }

std::vector<std::string> AssetBundleUtil::ActiveVariants()
{
    if (IsVariantCurrentEqualDefault()) return {currentVariant};
    return {currentVariant, std::string(DefaultVariant)};
}

std::string AssetBundleUtil::ToAssetBundleVariant(PlatformConfigs::ServiceRegionCode code)
{
    return std::string(code == PlatformConfigs::ServiceRegionCode::Taiwan ? TaiwanVariant : DefaultVariant);
}

void AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode code)
{
    // A copy, because the next line overwrites the variant. The event comes last, so handlers that
    // ask for the current variant get the new one.
    const std::string before = currentVariant;
    SetCurrentVariant(ToAssetBundleVariant(code));
    OnChangeCurrentVariant(before, currentVariant);
}

} // namespace yondel
