/*
 * Loads resources and device files as lists of lines, writes texts to files and picks key-value
 * entries out of lines. Lines does the splitting for resources and files alike. Direct and
 * callback loads share LinesOf, so a missing resource gives a warning and an empty list either
 * way, whereas ReadFileData throws.
 */
#include "core/text/control_text.h"

#include "core/text/reading_place.h"
#include "engine/asset.h"
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/routine.h"
#include "engine/text.h"

#include <fstream>

namespace yondel {
namespace {
TextLines LinesOf(const std::string& path, const std::shared_ptr<Asset>& asset)
{
    // The cast also gives null for an asset that isn't a text, which is then treated like a
    // missing one.
    const auto* text = dynamic_cast<const TextAsset*>(asset.get());
    if (!text) Log(LogKind::Warning, "missing text " + path);
    return ControlText::LoadBlockCameraData(text);
}

bool Write(bool isAdd, const std::string& path, const auto& write)
{
    std::ofstream file(path, std::ios::binary | (isAdd ? std::ios::app : std::ios::trunc));
    write(file);
    // Closing flushes the buffer, so a failed write may show only now. The state has to be read
    // after this, and it also covers a failed opening.
    file.close();
    return file.good();
}
} // namespace

TextLines ControlText::ReadData(const std::string& name)
{
    TextLines lines = ReadActionDataFromExternalResources(name);
    std::erase(lines, "");
    return lines;
}

TextLines ControlText::ReadActionDataFromExternalResources(const std::string& name)
{
    const std::string path = name + ".txt";
    return LinesOf(path, LoadAsset(path));
}

void ControlText::ReadBlockPathData(const std::string& name, LinesCallback onResult)
{
    const std::string path = name + ".txt";
    // The path is copied into the callback because the callback may run after this function has
    // returned.
    LoadAssetAsync(path, [path, onResult = std::move(onResult)](
                             const std::shared_ptr<Asset>& asset) { onResult(LinesOf(path, asset)); });
}

// The name and the callback are taken by value, since the coroutine can resume after the caller's
// arguments are gone.
Routine ControlText::LoadBlockCameraData(std::string name, LinesCallback onResult)
{
    Answer<TextLines> lines;
    ReadBlockPathData(name, lines.Callback());
    onResult(co_await lines);
}

TextLines ControlText::LoadBlockCameraData(const TextAsset* data) { return data ? Lines(data->text) : TextLines(); }

TextLines ControlText::Lines(std::string_view text)
{
    // A UTF-8 byte order mark would otherwise become part of the first line.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    TextLines lines;
    for (std::string_view line : Split(text, "\n")) {
        if (line.ends_with('\r')) line.remove_suffix(1);
        lines.emplace_back(line);
    }
    // A final line break leaves an empty last piece: "A\nB\n" splits into "A", "B" and "". Only
    // one is dropped, so blank lines before it stay. back() needs at least one line, even for an
    // empty text.
    if (lines.back().empty()) lines.pop_back();
    return lines;
}

TextLines ControlText::ReadFileData(const std::string& path)
{
    if (const auto text = ReadFile(path)) return Lines(*text);
    throw Error(ErrorKind::Argument, "can't read " + path);
}

bool ControlText::WriteData(bool isAdd, const std::string& path, const TextLines& texts)
{
    return Write(isAdd, path, [&](std::ofstream& file) {
        for (const std::string& text : texts) file << text;
    });
}

bool ControlText::WriteData(bool isAdd, const std::string& path, std::string_view text)
{
    return Write(isAdd, path, [&](std::ofstream& file) { file << text << '\n'; });
}

std::string_view ControlText::GetDefaultActionText()
{
    return R"(#,キャラ名

##,通常攻撃
b,1001,700,0,,1.00,-1
w,0,11,0.1

##,アクティブスキル
b,1101,710,0,,1.00,-1

##,カウンタースキル、クロスカウンタースキル、死亡スキル（モーションIDは要確認）
b,1201,711,0,,1.00,-1

##,アクティブスキル★5
b,1301,710,0,,1.00,-1

##,アクティブスキル★6など特殊な設定がある場合に使用
b,1401,710,0,,1.00,-1

)";
}

std::vector<KeyValue> ReadKeyValues(const TextLines& lines, std::string_view file)
{
    std::vector<KeyValue> entries;
    ReadingPlace place(file);
    for (const std::string& line : lines) {
        // Complain reports the line that the place has reached, so comment lines must be counted
        // too.
        place.NextLine();
        if (line.starts_with("//")) continue;
        // Each piece has lost its ">" and must begin with "<". In "<A=1><B=2> <C=3>" the third
        // piece begins with a space and is passed over.
        for (std::string_view item : Split(line, ">")) {
            if (!item.starts_with('<')) continue;
            item.remove_prefix(1);
            // The first "=" divides the entry, so a value may contain more of them: "<H= a=b <"
            // gives the key "H" and the value " a=b <".
            const auto equals = item.find('=');
            if (equals == std::string_view::npos)
                ReadingPlace::Complain("an entry without \"=\"", item);
            else
                entries.push_back({std::string(item.substr(0, equals)), std::string(item.substr(equals + 1))});
        }
    }
    return entries;
}

} // namespace yondel
