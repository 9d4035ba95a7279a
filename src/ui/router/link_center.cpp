/*
 * Writes and reads text links that carry JSON data, and passes clicks on to the handler of their
 * kind. GenerateLink puts the data behind the link, and ParseLink takes it out of the shown text
 * into listLinkData. A click finds the link's index, and LinkCenter calls the handler registered
 * under its number.
 */
#include "ui/router/link_center.h"

#include <stdexcept>

#include "core/string_tool.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(TMP_LinkText)

namespace {

constexpr std::string_view linkBegin = "<link=", dataBegin = "<linkdata>", dataEnd = "</linkdata>";

ProcessState<LinkCenter> center;

size_t CountLinks(std::string_view text) {
    size_t count = 0;
    // Counts openings only, so a link that isn't closed counts too.
    for (size_t at = text.find(linkBegin); at != text.npos; at = text.find(linkBegin, at + 1)) ++count;
    return count;
}

}  // namespace

std::string LinkBase::GenerateLink(const LinkData& linkData) const {
    const auto text =
        IsValid(linkData.colorHex) ? StringTool::Color(linkData.linkText, linkData.colorHex) : linkData.linkText;
    return Format("<link={0}>{1}</link><linkdata>{2}</linkdata>", funcId, text, serialize(linkData.data));
}

LinkCenter& LinkCenter::GetInstance() {
    return *center;
}

void LinkCenter::Register(std::unique_ptr<LinkBase> link) {
    // Read before the pointer is moved into the map. The link must not be null.
    const int kind = link->GetFuncId();
    if (!dictLinkBase.try_emplace(kind, std::move(link)).second)
        throw std::logic_error("two kinds of links have the number " + std::to_string(kind));
}

void LinkCenter::InvokeLinkEvent(int funcId, const boost::json::value& data) const {
    const auto found = dictLinkBase.find(funcId);
    // Links of an unregistered kind do nothing when clicked.
    if (found != dictLinkBase.end()) found->second->HandleLinkEvent(data);
}

bool TMP_LinkText::ParseLink(std::string_view link) {
    std::string shown;
    std::vector<boost::json::value> data;
    bool hasData = false;
    for (size_t at = 0; at < link.size();) {
        const size_t begin = link.find(dataBegin, at), end = link.find(dataEnd, begin);
        // Without a complete data block, the whole rest is plain text, even if it holds an opening
        // data mark.
        const auto plain = link.substr(at, end == link.npos ? end : begin - at);
        shown += plain;
        // Each link gets a null slot, so slots and links keep the same index. Two links followed
        // by the data 5 give [null, 5].
        data.resize(data.size() + CountLinks(plain));
        if (end == link.npos) break;
        at = end + dataEnd.size();
        // Data before the first link belongs to nothing and is dropped.
        if (data.empty()) continue;
        const size_t content = begin + dataBegin.size();
        // Goes to the nearest link before it; a second block overwrites the first, and unreadable
        // JSON becomes null.
        data.back() = ParseJson(link.substr(content, end - content)).value_or(nullptr);
        hasData = true;
    }
    // Without data the label and the old list stay untouched, even if the text has links.
    if (!hasData) return false;
    Get<Label>()->SetText(shown);
    listLinkData = std::move(data);
    return true;
}

void TMP_LinkText::OnPointerClick(PointerEvent& event) {
    const auto* label = Get<Label>();
    const auto* link = label ? label->LinkAt(event.position) : nullptr;
    if (!link) return;
    // The pointer's distance from the start of the label's links is the index into listLinkData.
    const auto index = size_t(link - label->Layout().Text().links.data());
    const auto kind = ToNumber<int>(link->id);
    if (kind && index < listLinkData.size()) LinkCenter::GetInstance().InvokeLinkEvent(*kind, listLinkData[index]);
}

}  // namespace client
