/*
 * Checks the byte order of local numbers, moves within a buffer and how object fields cope with
 * bad text. Reading advances one shared position, so each read depends on those before it.
 */
#include "net/buffer_tool.h"

#include <gmock/gmock.h>

#include "net/packet_fields.h"

namespace client {
namespace {

using testing::ElementsAre;

TEST(BufferToolTest, LocalNumbersBeginWithTheirLowByte) {
    Bytes bytes;
    BufferTool::PutShort(-2, bytes);
    BufferTool::PutLong(0x01020384, bytes);
    EXPECT_THAT(bytes, ElementsAre(0xFE, 0xFF, 0x84, 3, 2, 1));
    size_t pos = 0;
    EXPECT_EQ(BufferTool::GetShort(bytes, pos), -2);
    EXPECT_EQ(BufferTool::GetLong(bytes, pos), 0x01020384);
    EXPECT_THROW(BufferTool::GetShort(bytes, pos), DecodeError);
    // Bytes 1 to 3, FF 84 03, overwrite the front and the rest stays, hence the second 03. Three
    // bytes from 4 on would end at 7, beyond the six there are.
    BufferTool::BufferDataMoveToFront(bytes, 1, 3);
    EXPECT_EQ(BufferTool::BufferToHexString(ByteView(bytes).first(4)), "FF 84 03 03");
    EXPECT_THROW(BufferTool::BufferDataMoveToFront(bytes, 4, 3), DecodeError);
}

TEST(BufferToolTest, ABrokenObjectStaysEmptyAndTheNextFieldIsRead) {
    Bytes bytes;
    for (const auto* text : {R"({"a":1})", "{", "[]", "", "end"}) BufferTool::PutString(text, bytes);
    boost::json::object object;
    size_t pos = 0;
    PacketFields::Get(object, bytes, pos);
    EXPECT_EQ(object, (boost::json::object{{"a", 1}}));
    // The broken, the non-object and the empty text each leave the object empty, yet the position
    // moves past them.
    for (int i = 0; i < 3; ++i) {
        PacketFields::Get(object, bytes, pos);
        EXPECT_TRUE(object.empty());
    }
    std::string last;
    PacketFields::Get(last, bytes, pos);
    EXPECT_EQ(last, "end");
}

}  // namespace
}  // namespace client
