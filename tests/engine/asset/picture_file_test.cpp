/*
 * Saves a small picture, loads its bytes back from memory and compares the pixels, then tries
 * truncated data, empty data and a path that cannot be written, which must be refused.
 */
#include "engine/asset/picture_file.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/asset/texture.h"

namespace engine {
namespace {

TEST(PictureFile, ComesBackAsSavedAndRefusesHalfAFile) {
    const auto file = std::filesystem::temp_directory_path() / ("picture-" + std::to_string(getpid()) + ".png");
    const std::vector<Color32> pixels{{1, 2, 3, 4}, {5, 6, 7}, {8, 9, 10}, {11, 12, 13}, {14, 15, 16}, {17, 18, 19}};
    ASSERT_TRUE(SavePicture(Texture("saved", 3, 2, pixels), file));
    std::stringstream bytes;
    bytes << std::ifstream(file, std::ios::binary).rdbuf();
    std::filesystem::remove(file);

    const auto read = ReadPicture("read", bytes.str());
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Width(), 3);
    EXPECT_TRUE(std::ranges::equal(read->Pixels(), pixels));
    // The file is already removed, so the forgotten pixels can only come from what the picture
    // itself keeps. Pixel(2, 1) is index 1 * 3 + 2 = 5.
    read->ForgetPixels();
    EXPECT_EQ(read->Pixel(2, 1), pixels[5]) << "comes back when read again";
    EXPECT_FALSE(ReadPicture("half", bytes.str().substr(0, bytes.str().size() / 2)));
    EXPECT_FALSE(ReadPicture("empty", ""));
    EXPECT_FALSE(SavePicture(*read, "/no/such/folder.png"));
}

}  // namespace
}  // namespace engine
