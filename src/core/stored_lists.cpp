/*
 * Reads stored settings back as Json, with a warning and null in place of an exception, and packs
 * flags into a string of digits.
 */
#include "core/stored_lists.h"

namespace yondel {

Json detail::ParseStored(std::string_view text)
{
    if (text.empty()) return {};
    try {
        return Json::Parse(text, "stored setting");
    } catch (const Error& error) {
        Log(LogKind::Warning, error.what());
        return {};
    }
}

std::string TzemvoJsonSerializationBitArray::ToJson() const
{
    std::string flags;
    // Going backwards puts the first flag rightmost: {true, false, false} becomes "001". FromJson
    // walks backwards too and so restores the order.
    for (auto bit = m_Target.rbegin(); bit != m_Target.rend(); ++bit) flags += *bit ? '1' : '0';
    return Json(Json::Object{{"m_Flags", flags}}).Dump();
}

std::vector<bool> TzemvoJsonSerializationBitArray::FromJson(std::string_view text)
{
    const std::string flags = detail::ParseStored(text)["m_Flags"].Text();
    std::vector<bool> bits;
    for (auto flag = flags.rbegin(); flag != flags.rend(); ++flag) bits.push_back(*flag == '1');
    return bits;
}

} // namespace yondel
