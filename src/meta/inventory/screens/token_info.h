#pragma once

#include "core/subscriptions.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

class ButtonPlus;

/// How much the player owns of a currency or material, always as the server has it. A tap tells where to get more.
class TokenInfo : public Component {
    DESCRIBE(TokenInfo, Component, FIELDS(TokenImage, TokenButton, CountText, SignText, MaxCountText, PlusButton))

 public:
    /// The plus leads to the mall, and stands only beside what the mall sells. `counted` is called whenever it has
    /// counted anew.
    void SetData(const std::string& id, bool showPlusButton = false, std::function<void()> counted = {});
    void RefreshUI();

    // For owners that count something of their own. An empty maximum is hidden.
    void SetCountText(const std::string& text);
    void SetMaxCountText(const std::string& text);

    /// To the mall with its premium currency, once the story has come that far.
    static void GoToMobiMine();

 private:
    Ref<Image> TokenImage;
    Ref<ButtonPlus> TokenButton, PlusButton;
    Ref<Label> CountText, SignText, MaxCountText;
    std::string currentTokenGid;
    std::function<void()> onCounted;
    Subscriptions subscriptions{this};
};

}  // namespace client
