/*
 * Follows a link from the text a link class generates, through a label that parses it, to the tap
 * that hands its data back to that class. The link center is one shared instance, so a class has
 * to be registered there before a tap can reach it. The second test takes the center's static text
 * helpers alone, without any scene.
 */
#include "spare/widgets/link_center.h"

#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

struct TeamLink : LinkBase {
    explicit TeamLink(std::string& into) : LinkBase(LinkCenter::LShareTeam), heard(into) {}
    void HandleLinkEvent(const boost::json::value& data) override { heard += serialize(data); }
    // The link itself is given away to the center, so what it heard is read through the test's own
    // string.
    std::string& heard;
};

class LinkCenterTest : public EngineTest {};

TEST_F(LinkCenterTest, EachLinkHandsOverItsOwnData) {
    std::string heard;
    auto kind = std::make_unique<TeamLink>(heard);
    const auto link = kind->GenerateLink({.data = {{"team", 3}}, .linkText = "二"});
    EXPECT_EQ(link, R"(<link=5>二</link><linkdata>{"team":3}</linkdata>)");
    // This comes after GenerateLink, because the move leaves kind empty.
    LinkCenter::GetInstance().Register(std::move(kind));

    auto& label = SceneObject::Make("text", &TestCanvas()).Add<Label>();
    label.SetSize(100);
    label.Rect().SetSizeDelta({300, 100});
    auto& links = label.Object().Add<TMP_LinkText>();
    // A link without its linkdata part is refused, even when that part would be empty.
    EXPECT_FALSE(links.ParseLink("<link=5>一</link>"));
    ASSERT_TRUE(links.ParseLink("<link=5>一</link><linkdata></linkdata>" + link));
    EXPECT_EQ(label.Text(), "<link=5>一</link><link=5>二</link>");
    const auto bounds = label.Rect().Bounds();
    // The second link is tapped first, so its data comes before the null of the first, whose
    // linkdata is empty.
    for (const float x : {150.0f, 50.0f}) {
        Finger().Tap(CanvasToScreen(label.Rect(), {bounds.x + x, bounds.Top() - 50}));
        Step();
        heard += ";";
    }
    EXPECT_EQ(heard, R"({"team":3};null;)") << "the first one carries nothing";
}

TEST_F(LinkCenterTest, TextsGiveTheirLinksAndTheirDataApart) {
    const std::string text =
        "a <link=5>一</link><linkdata>{\"team\":3}</linkdata> b <link=7>二</link><linkdata></linkdata>!";
    EXPECT_TRUE(LinkCenter::HasValidLinkInText(text));
    EXPECT_FALSE(LinkCenter::HasValidLinkInText("<link=5>一</link>"));
    EXPECT_TRUE(LinkCenter::HasValidLinkInTextForMail("<link=5>一</link>"));
    EXPECT_FALSE(LinkCenter::HasValidLinkInTextForMail("<link=5 一</link>"));
    EXPECT_EQ(LinkCenter::GetSeparatedLinkTextFromLink(text), "a <link=5>一</link> b <link=7>二</link>!");
    EXPECT_EQ(LinkCenter::GetSeparatedLinkDataFromLink(text).at(1), nullptr) << "each link keeps its place";
    EXPECT_THAT(LinkCenter::GetTagSeparatedLinkDataFromLink(text), testing::ElementsAre("5", "7"));
    // Whole links are cut out, tags and words alike: "a " and "b" are what remains.
    EXPECT_EQ(LinkCenter::MakeSuperUrlText("a <link=5>一</link>b<link=6>二</link>"), "a b");
}

}  // namespace
}  // namespace client
