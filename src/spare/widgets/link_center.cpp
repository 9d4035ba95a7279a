/*
 * Writes links, takes texts with links apart, and passes taps on to the kind of link concerned.
 * The text helpers cut pieces out with Between and remove them with Without, working on copies.
 * TMP_LinkText keeps one value for each link it shows, in the order of the text, so the index of a
 * tapped link finds its data. The tap then goes through the shared LinkCenter to the LinkBase
 * registered under the link's number, which must have been registered before.
 */
#include "spare/widgets/link_center.h"

#include <algorithm>
#include <stdexcept>

#include "core/string_tool.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "router/link_handler.h"

namespace client {

REGISTER(TMP_LinkText)

namespace {

constexpr std::string_view linkBegin = "<link=", linkEnd = "</link>";
constexpr std::string_view dataBegin = "<linkdata>", dataEnd = "</linkdata>";

ProcessState<LinkCenter> center;

size_t CountLinks(std::string_view text) {
    size_t count = 0;
    for (size_t at = text.find(linkBegin); at != text.npos; at = text.find(linkBegin, at + 1)) ++count;
    return count;
}

/// What stands between two marks, wherever both are there.
std::vector<std::string> Between(std::string_view text, std::string_view begin, std::string_view end) {
    // The search goes on behind each end mark, so parts never overlap, and an empty part counts
    // too. It stops at the first begin mark that has no end after it, keeping what it has found so
    // far.
    std::vector<std::string> parts;
    for (size_t at = text.find(begin); at != text.npos; at = text.find(begin, at)) {
        at += begin.size();
        const size_t last = text.find(end, at);
        if (last == text.npos) break;
        parts.emplace_back(text.substr(at, last - at));
        at = last + end.size();
    }
    return parts;
}

// The parts must occur in the text in this order. After an erasure the rest moves up to the same
// index, so the search goes on from there. A part that is not found would make erase throw
// std::out_of_range.
std::string Without(std::string text, const std::vector<std::string>& parts) {
    size_t at = 0;
    for (const auto& part : parts) {
        at = text.find(part, at);
        text.erase(at, part.size());
    }
    return text;
}

}  // namespace

std::string LinkBase::GenerateLink(const LinkData& linkData) const {
    const auto text =
        IsValid(linkData.colorHex) ? StringTool::Color(linkData.linkText, linkData.colorHex) : linkData.linkText;
    return Format("<link={0}>{1}</link><linkdata>{2}</linkdata>", funcId, text, serialize(linkData.data));
}

std::vector<std::string> LinkBase::GenerateLinks(const std::vector<LinkData>& links) const {
    std::vector<std::string> texts;
    for (const auto& link : links) texts.push_back(GenerateLink(link));
    // An override may give back an invalid text. Dropping it can make the result shorter than the
    // list of links, so their indices need not match.
    std::erase_if(texts, [](const std::string& text) { return IsInvalid(text); });
    return texts;
}

LinkCenter& LinkCenter::GetInstance() {
    return *center;
}

void LinkCenter::Register(std::unique_ptr<LinkBase> link) {
    const int kind = link->GetFuncId();
    // For a number already taken, try_emplace leaves the map as it was: the earlier link stays,
    // and the new one dies with the parameter.
    if (!dictLinkBase.try_emplace(kind, std::move(link)).second)
        throw std::logic_error("two kinds of links have the number " + std::to_string(kind));
}

void LinkCenter::InvokeLinkEvent(int funcId, const boost::json::value& data) const {
    const auto found = dictLinkBase.find(funcId);
    if (found != dictLinkBase.end()) found->second->HandleLinkEvent(data);
}

bool LinkCenter::HasValidLinkInText(std::string_view text) {
    // A part runs from the start of a link to the next end of data, so it may take in plain links
    // before the one with data. That does no harm, as the closing tag and the data tag are looked
    // for anywhere behind the first bracket. They must touch: a space between them makes the link
    // not count.
    return std::ranges::any_of(Between(text, linkBegin, dataEnd), [](const std::string& part) {
        return part.find("</link><linkdata>", part.find('>')) != part.npos;
    });
}

bool LinkCenter::HasValidLinkInTextForMail(std::string_view text) {
    return !GetSeparatedLinkFullFromLink(text).empty();
}

std::string LinkCenter::GetSeparatedLinkTextFromLink(std::string_view link) {
    auto data = GetSeparatedLinkDataFromLinkForMail(link);
    // The marks go back on so that Without removes them as well, and so that data such as "3" is
    // not found in the ordinary text before it.
    for (auto& block : data) block = std::string(dataBegin) + block + std::string(dataEnd);
    return Without(std::string(link), data);
}

std::vector<boost::json::value> LinkCenter::GetSeparatedLinkDataFromLink(std::string_view link) {
    std::vector<boost::json::value> data;
    // A block that cannot be read still takes a place, so the nth value belongs to the nth block.
    for (const auto& block : GetSeparatedLinkDataFromLinkForMail(link))
        data.push_back(ParseJson(block).value_or(nullptr));
    return data;
}

std::vector<std::string> LinkCenter::GetSeparatedLinkDataFromLinkForMail(std::string_view link) {
    return Between(link, dataBegin, dataEnd);
}

std::vector<std::string> LinkCenter::GetTagSeparatedLinkDataFromLink(std::string_view link) {
    return Between(link, linkBegin, ">");
}

std::vector<std::string> LinkCenter::GetSeparatedLinkFullFromLink(std::string_view link) {
    auto links = Between(link, linkBegin, linkEnd);
    // Without this bracket the opening tag is never finished, so it is no link. The marks that
    // Between cut off are put back afterwards.
    std::erase_if(links, [](const std::string& inside) { return inside.find('>') == inside.npos; });
    for (auto& inside : links) inside = std::string(linkBegin) + inside + std::string(linkEnd);
    return links;
}

std::string LinkCenter::MakeSuperUrlText(std::string_view text) {
    // Data blocks stand behind the closing tag of their link, so they remain in the text.
    return Without(std::string(text), GetSeparatedLinkFullFromLink(text));
}

// Everything is gathered in locals and handed over at the end, which is how a false result leaves
// label and list untouched.
bool TMP_LinkText::ParseLink(std::string_view link) {
    std::string shown;
    std::vector<boost::json::value> data;
    bool hasData = false;
    for (size_t at = 0; at < link.size();) {
        // If no block begins, begin is npos and the search for its end fails too, so one test
        // covers both. A block that is never closed is shown as it stands.
        const size_t begin = link.find(dataBegin, at), end = link.find(dataEnd, begin);
        const auto plain = link.substr(at, end == link.npos ? end : begin - at);
        shown += plain;
        // Each link gets a null first, and a block then fills the last one. Two links followed by
        // one block give null and the data; a second block behind the same link replaces the
        // first.
        data.resize(data.size() + CountLinks(plain));
        if (end == link.npos) break;
        at = end + dataEnd.size();
        // A block before the first link belongs to nobody: it is cut from the shown text and does
        // not count as data.
        if (data.empty()) continue;
        const size_t content = begin + dataBegin.size();
        data.back() = ParseJson(link.substr(content, end - content)).value_or(nullptr);
        hasData = true;
    }
    if (!hasData) return false;
    Get<Label>()->SetText(shown);
    listLinkData = std::move(data);
    return true;
}

void TMP_LinkText::OnPointerClick(PointerEvent& event) {
    const auto* link = LinkAt(*this, event.position);
    if (!link) return;
    // The tapped link points into the label's own array, so the distance from its start is the
    // link's index. The check below covers a label with more links than the list has values.
    const auto index = size_t(link - Get<Label>()->Layout().Text().links.data());
    const auto kind = ToNumber<int>(link->id);
    if (kind && index < listLinkData.size()) LinkCenter::GetInstance().InvokeLinkEvent(*kind, listLinkData[index]);
}

}  // namespace client
