#pragma once

#include <boost/json/value.hpp>
#include <map>
#include <memory>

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
    /// Does nothing for an unknown kind.
    void InvokeLinkEvent(int funcId, const boost::json::value& data) const;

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
