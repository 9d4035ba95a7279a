#pragma once

#include <boost/json/value.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/pointer.h"

namespace client {

using namespace engine;

/// What a link of the second kind shows, and what it hands to whoever deals with it:
///
///     <link=5>text</link><linkdata>{"team": 3}</linkdata>
struct LinkData {
    boost::json::value data;
    std::string linkText, colorHex = {};
};

/// Writes the links of one kind, and hears of taps on them.
class LinkBase {
 public:
    explicit LinkBase(int kind) : funcId(kind) {}
    virtual ~LinkBase() = default;

    int GetFuncId() const { return funcId; }
    virtual std::string GenerateLink(const LinkData& linkData) const;
    std::vector<std::string> GenerateLinks(const std::vector<LinkData>& links) const;
    virtual void HandleLinkEvent(const boost::json::value&) {}

 private:
    int funcId;
};

/// The kinds of such links that the game knows; none so far.
class LinkCenter {
 public:
    enum { LShareEquipItem = 1, LShareCommonItem = 2, LShareTeam = 5, LAgreementLink = 6, LFollowingPath = 7 };

    static LinkCenter& GetInstance();

    /// Raises for a kind that is there already.
    void Register(std::unique_ptr<LinkBase> link);
    /// Null for an unknown kind; raises when it is of another class.
    template <class Link>
    Link* GetLink(int funcId) const {
        const auto found = dictLinkBase.find(funcId);
        return found == dictLinkBase.end() ? nullptr : &dynamic_cast<Link&>(*found->second);
    }
    /// Does nothing for an unknown kind.
    void InvokeLinkEvent(int funcId, const boost::json::value& data) const;

    // ---- what a text holds. Mails have links without data, too.

    static bool HasValidLinkInText(std::string_view text);
    static bool HasValidLinkInTextForMail(std::string_view text);
    /// The text without the data.
    static std::string GetSeparatedLinkTextFromLink(std::string_view link);
    /// The data, null where it is empty or cannot be read; for mails as it is written.
    static std::vector<boost::json::value> GetSeparatedLinkDataFromLink(std::string_view link);
    static std::vector<std::string> GetSeparatedLinkDataFromLinkForMail(std::string_view link);
    /// The kinds, as they are written.
    static std::vector<std::string> GetTagSeparatedLinkDataFromLink(std::string_view link);
    /// Each link from its first tag to its last.
    static std::vector<std::string> GetSeparatedLinkFullFromLink(std::string_view link);
    /// The text without its links.
    static std::string MakeSuperUrlText(std::string_view text);

 private:
    std::map<int, std::unique_ptr<LinkBase>> dictLinkBase;
};

/// Stands beside a text with such links.
class TMP_LinkText : public Component, public ClickHandler {
    DESCRIBE(TMP_LinkText, Component)

 public:
    /// Shows the text without the data. False, with nothing changed, when it carries none.
    bool ParseLink(std::string_view link);
    void OnPointerClick(PointerEvent& event) override;

 private:
    std::vector<boost::json::value> listLinkData;  // of each link in the text, null for one without
};

}  // namespace client
